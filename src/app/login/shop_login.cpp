// Answers the requests that the shop's channel makes to the login.
#include "app/download_manager.h"
#include "app/login/level_manager_login.h"
#include "app/return_to_login.h"
#include "app/set_up_info.h"
#include "commerce/payment/recharge_manager.h"
#include "engine/hook.h"
#include "engine/routine.h"
#include "platform/platform_manager.h"
#include "resources/resource_manager.h"
#include "scene/game_state.h"
#include "scene/loading_manager.h"
#include "ui/ids.h"
#include "ui/panel.h"

using Login = LevelManagerLogin;

static bool StandsAtLogin() { return Main::curState == Main::GS_LOGIN && Login::curLoginState != LS_NONE; }
static void LeaveGame() {
  auto switchUser = std::exchange(Login::leaving, std::nullopt);
  if (!switchUser || !Login::IsPlaying()) return;
  Login::isSwitchUser = *switchUser;
  Main::ReturnTOLogin(true, true);
}
static bool HasLoaded() { return !LoadingManager::IsLoading(); }
static Routine LeaveOnceLoaded() {
  co_await Until(HasLoaded);
  LeaveGame();
}
// When the shop's account ends, only a login that came from the shop ends too.
static bool IsOfShop() { return Login::loginAccount.empty() && !Login::isYKLogin && !Login::isFacebookLogin; }
static void LeaveLogin() {
  auto& attempt = LoginAttempt::Present();
  bool isIn = UIPanelManagerLocal::instance && UIPanelManagerLocal::instance->IsPanelOpen(UIPanelDefine::UILoginServerPanel);
  bool isOther = attempt && (!attempt->account.empty() || attempt->by == LoginBy::Facebook);
  if (!isOther && IsOfShop() && (attempt || isIn)) Login::SetLoginState(LS_CHOOSE_LOGIN_TYPE);
}
// The player has logged out in the shop's own screens, or changed his account there.
static void LeaveAccount(bool switchUser) {
  Login::toldEarly.reset();
  if (Login::IsPlaying()) {
    Login::leaving = switchUser;
    HasLoaded() ? LeaveGame() : void(LeaveOnceLoaded());
  } else if (StandsAtLogin()) {
    LeaveLogin();
  } else if (Login::entersAtOnce && IsOfShop()) {  // the client is still loading new files or the login scene
    Login::entersAtOnce = false;
    Login::hasLeft = true;
  }
}

namespace roof = PlatformManager::roof;
ANSWERS(roof::accountLogin, [] { Login::SetLoginState(LS_NEW_LOGIN_REGIST); });
ANSWERS(roof::loginAtCentre, Login::ShopLoginLoginServer);
ANSWERS(roof::loginByPage, Login::SDKLoginLoginServer);
ANSWERS(roof::chooseLogin, [] {
  if (StandsAtLogin()) Login::SetLoginState(LS_CHOOSE_LOGIN_TYPE);
});
ANSWERS(roof::returnToLogin, LeaveAccount);
ANSWERS(roof::branchNumber, [] { return DownloadManager::setting.branchNumber; });
ANSWERS(roof::forum, SetUpInfoManager::GetBBSAddress);
ANSWERS(roof::serverName, [] {
  auto server = Login::GetEffectServerInfo();
  return server ? server->serverName : "";
});
ANSWERS(roof::version, [] { return Main::BundleVersion; });
ANSWERS(roof::resources, [] { return ResourceManager::ResVersioncode; });
ANSWERS(roof::account, [] { return Login::loginAccount; });
ANSWERS(RechargeManager::login, [] {
  return RechargeManager::Login{DownloadManager::loginServerInfo, Login::userID, DownloadManager::AppId, Login::isYKLogin,
                                DownloadManager::RechargeDirectly};
});
