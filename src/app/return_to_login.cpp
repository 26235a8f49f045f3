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

// False once the player has entered a game server, though the story before the first fight still plays over the login.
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
  LevelManagerLogin::curLoginState = LS_NONE;  // until the login scene has loaded
  CancelChangeScenePanel();
  ChangeGameState(GS_LOGIN);
  // Screens are released before the data that they show, and the login begins after both.
  LeaveLevel();
  UIPanelManagerLocal::Release();
  UIPanelManagerGlobal::Release();  // also closes messages that the other screens have opened while closing
  ClearLastUserData();
  SetGameSlow(false, 1);
  SetGameSpeed(1);
  AssetBundleLoader::CancelLoadAsset();  // otherwise the login would wait for assets that the closed screens have requested
  if (LoadingManager::IsSameLevel("City")) return LoadingManager::FastSwitch();  // the login uses the city's scene
  LoadingManager::StartLoad("City");
  UILoadingPanel::Show(false);
}

// For a player who is already at the login. The connection to the game server is dropped, because it may not answer any more. A
// new login that hasn't reached the game server goes on.
static void LeaveServer() {
  auto& attempt = LoginAttempt::Present();
  if (attempt && attempt->server) LoginAttempt::End();
  NetService::ClearAllData();
}
ANSWERS(noticeActions::returnToLogin, [] {
  bool isThere = IsAtLogin() && !LoadingManager::IsLoading();
  isThere ? LeaveServer() : Main::ReturnTOLogin(false, false);
});
