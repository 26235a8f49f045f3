#include "app/return_to_login.h"

#include "app/enter_game.h"
#include "app/login/level_manager_login.h"
#include "core/notices.h"
#include "core/per_player.h"
#include "net/service.h"
#include "net/system_module.h"
#include "platform/platform_manager.h"
#include "resources/asset_bundle_loader.h"
#include "scene/game_state.h"
#include "scene/loading_manager.h"
#include "scene/loading_panel.h"
#include "ui/notices.h"
#include "ui/panel.h"

void Main::ClearLastUserData() {
  PlatformManager::LogOff();
  Session::Leave();
  ForceInputCtrl::Hide();
}

// Not yet in the game: the story before the first fight is told over the login, to a player who has entered.
static bool IsAtLogin() { return Main::curState == Main::GS_LOGIN && Session::roleKey == 0; }

void Main::ReturnTOLogin(bool sendToServer, bool clearPreUser) {
  if (LoadingManager::IsLoading() || curState == GS_SPLASH || IsAtLogin()) return;
  if (sendToServer) SystemCGMessage::CG_Sys_Exit(false);
  UIPanelManagerGlobal::Release();
  if (clearPreUser) {
    LevelManagerLogin::SetLoginInfo(false, "", "");
    LevelManagerLogin::SavePlayerPrefs();
  }
  LevelManagerLogin::hasLeft = clearPreUser;
  LevelManagerLogin::curLoginState = LS_NONE;  // until the login stands
  CancelChangeScenePanel();
  ChangeGameState(GS_LOGIN);
  // The screens go before what they show, and the login begins after both.
  LeaveLevel();
  UIPanelManagerLocal::Release();
  UIPanelManagerGlobal::Release();  // what the others have told while they went
  ClearLastUserData();
  SetGameSlow(false, 1);
  SetGameSpeed(1);
  AssetBundleLoader::CancelLoadAsset();  // what the screens still waited for would hold up the login
  if (LoadingManager::IsSameLevel("City")) return LoadingManager::FastSwitch();  // the login shares its scene
  LoadingManager::StartLoad("City");
  UILoadingPanel::Show(false);
}

// For a player who is at the login already: only the connection to the game server is given up, which may not answer any more. He
// may be logging in anew by now.
static void LeaveServer() {
  auto& attempt = LoginAttempt::Present();
  if (attempt && attempt->server) LoginAttempt::End();
  NetService::ClearAllData();
}
ANSWERS(noticeActions::returnToLogin, [] {
  bool isThere = IsAtLogin() && !LoadingManager::IsLoading();
  isThere ? LeaveServer() : Main::ReturnTOLogin(false, false);
});
