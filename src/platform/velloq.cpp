#include "platform/platform_manager.h"

// The host logs the player in and starts the payments of this publisher by itself, and tells how they ended.
class VelloqPlatform : public BasePlatform {
 public:
  VelloqPlatform() {
    login = {.method = "loginVQ.py?sdkUin={id}&sdkToken={token}&gameCode={game}&safeMd5={sign}&serverShowEnum=2",
             .data = "id|token|app",
             .isSigned = "id|token|game"};
    On("VelloqInit", &VelloqPlatform::OnInitResult);
    On("VelloqLogin", &VelloqPlatform::OnLoginResult);
    On("VelloqPay", &VelloqPlatform::OnPayResult);
    On("VelloqLogout", &VelloqPlatform::OnLogoutResult);
  }
  void OnVelloqCallback(const std::string& text) { Receive(text); }
  bool IsSupportSwitchAccount() const override { return true; }
};
COMPONENT(VelloqPlatform, BasePlatform, OnVelloqCallback);
CHANNEL(VelloqPlatform, PlatformManager::PLATFORM_VELLOQ);
