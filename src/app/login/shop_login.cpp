// What the shop's channel asks of the login.
#include "app/download_manager.h"
#include "app/login/level_manager_login.h"
#include "app/return_to_login.h"
#include "app/set_up_info.h"
#include "commerce/payment/recharge_manager.h"
#include "platform/platform_manager.h"
#include "resources/resource_manager.h"
#include "scene/game_state.h"

[[maybe_unused]] static const bool installed = (PlatformManager::roof = {
                                                    .accountLogin = [] { LevelManagerLogin::SetLoginState(LS_NEW_LOGIN_REGIST); },
                                                    .loginAtCentre = &LevelManagerLogin::ShopLoginLoginServer,
                                                    .loginByPage = &LevelManagerLogin::SDKLoginLoginServer,
                                                    .chooseLogin =
                                                        [] {
                                                          if (Main::curState == Main::GS_LOGIN)
                                                            LevelManagerLogin::SetLoginState(LS_CHOOSE_LOGIN_TYPE);
                                                        },
                                                    .returnToLogin =
                                                        [](bool switchUser) {
                                                          LevelManagerLogin::isSwitchUser = switchUser;
                                                          Main::ReturnTOLogin(true, true);
                                                        },
                                                    .branchNumber = [] { return DownloadManager::setting.branchNumber; },
                                                    .forum = SetUpInfoManager::GetBBSAddress,
                                                    .serverName =
                                                        [] {
                                                          auto server = LevelManagerLogin::GetEffectServerInfo();
                                                          return server ? server->serverName : "";
                                                        },
                                                    .version = [] { return Main::BundleVersion; },
                                                    .resources = [] { return ResourceManager::ResVersioncode; },
                                                    .account = [] { return LevelManagerLogin::loginAccount; },
                                                },
                                                true);
[[maybe_unused]] static const bool knowsWhoPays = (
    RechargeManager::login =
        [] {
          return RechargeManager::Login{DownloadManager::loginServerInfo, LevelManagerLogin::userID, DownloadManager::AppId,
                                        LevelManagerLogin::isYKLogin, DownloadManager::RechargeDirectly};
        },
    true);
