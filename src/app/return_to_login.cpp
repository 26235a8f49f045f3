#include "app/return_to_login.h"

#include "app/login/level_manager_login.h"
#include "core/per_player.h"
#include "net/system_module.h"
#include "scene/game_state.h"
#include "scene/loading_manager.h"
#include "ui/notices.h"
#include "ui/panel.h"

void Main::ReturnTOLogin(bool sendToServer, bool clearPreUser) {
  if (LoadingManager::IsLoading() || curState == GS_SPLASH || curState == GS_LOGIN) return;
  if (sendToServer) SystemCGMessage::CG_Sys_Exit(false);
  UIPanelManagerGlobal::Release();
  if (clearPreUser) {
    LevelManagerLogin::SetLoginInfo(false, "", "");
    LevelManagerLogin::SavePlayerPrefs();
  }
  LevelManagerLogin::isBindAccountIng = false;
  ChangeGameState(GS_LOGIN);
  prevState == GS_CITY ? LoadingManager::FastSwitch() : LoadingManager::StartLoad("City");
  Session::Leave();
  SetGameSlow(false, 1);
  SetGameSpeed(1);
  Resume();
}

[[maybe_unused]] static const bool installed = (noticeActions.returnToLogin = [] { Main::ReturnTOLogin(false, false); }, true);
