// What the shop's channel asks of the login.
#include "app/download_manager.h"
#include "app/login/level_manager_login.h"
#include "app/return_to_login.h"
#include "app/set_up_info.h"
#include "commerce/payment/recharge_manager.h"
#include "platform/platform_manager.h"
#include "resources/resource_manager.h"
#include "scene/game_state.h"

namespace roof = PlatformManager::roof;
ANSWERS(roof::accountLogin, [] { LevelManagerLogin::SetLoginState(LS_NEW_LOGIN_REGIST); });
ANSWERS(roof::loginAtCentre, LevelManagerLogin::ShopLoginLoginServer);
ANSWERS(roof::loginByPage, LevelManagerLogin::SDKLoginLoginServer);
ANSWERS(roof::chooseLogin, [] {
  if (Main::curState == Main::GS_LOGIN) LevelManagerLogin::SetLoginState(LS_CHOOSE_LOGIN_TYPE);
});
ANSWERS(roof::returnToLogin, [](bool switchUser) {
  LevelManagerLogin::isSwitchUser = switchUser;
  Main::ReturnTOLogin(true, true);
});
ANSWERS(roof::branchNumber, [] { return DownloadManager::setting.branchNumber; });
ANSWERS(roof::forum, SetUpInfoManager::GetBBSAddress);
ANSWERS(roof::serverName, [] {
  auto server = LevelManagerLogin::GetEffectServerInfo();
  return server ? server->serverName : "";
});
ANSWERS(roof::version, [] { return Main::BundleVersion; });
ANSWERS(roof::resources, [] { return ResourceManager::ResVersioncode; });
ANSWERS(roof::account, [] { return LevelManagerLogin::loginAccount; });
ANSWERS(RechargeManager::login, [] {
  return RechargeManager::Login{DownloadManager::loginServerInfo, LevelManagerLogin::userID, DownloadManager::AppId,
                                LevelManagerLogin::isYKLogin, DownloadManager::RechargeDirectly};
});
