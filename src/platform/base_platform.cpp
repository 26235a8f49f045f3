#include "platform/base_platform.h"

#include "core/per_player.h"
#include "host/web_page.h"
#include "platform/platform_manager.h"
#include "scene/game_state.h"

COMPONENT(BasePlatform, HostReceiver);

void BasePlatform::OnInitResult(int code, const std::string& data) {
  isInit |= code == successCode;
  Log::Info(code == successCode ? "init succeeded"
                                : Str("Failed initing ", Class().name, " game sdk, code=", code, ", msg=", data));
}
void BasePlatform::pxPlatformLogin() {
  if (!loginFields.empty()) SendLoginResultToServer();
}
void BasePlatform::pxPlatformCenter() { Host::OpenWebPage(PlatformManager::roof::forum()); }
void BasePlatform::pxPlatformLogout() { PlatformManager::roof::returnToLogin(false); }
void BasePlatform::pxUserLoginCenterServer() {
  loginFields.empty() ? PlatformManager::roof::chooseLogin() : SendLoginResultToServer();
}

void BasePlatform::OnLogoutResult(int code, const std::string&) {
  CancelCalls(&BasePlatform::LeaveUnanswered);
  PlatformManager::awaitingShop = nullptr;
  if (code != successCode) return;
  loginFields.clear();
  PlatformManager::roof::returnToLogin(false);
}
// During the game the player returns to the login, which then takes the new account. At the login it is taken at once.
void BasePlatform::OnSwitchUserResult(int code, const std::string& data) {
  if (code != successCode) Log::Info(Str("Failed SwitchUser ", Class().name, " game sdk, code=", code));
  PlatformManager::awaitingShop = nullptr;
  if (code != successCode || !TakeLogin(data)) return;
  bool isPlaying = Main::curState > Main::GS_LOGIN || Session::roleKey != 0;
  isPlaying ? PlatformManager::roof::returnToLogin(true) : SendLoginResultToServer();
}
