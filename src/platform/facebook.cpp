#include "core/notices.h"
#include "platform/platform_manager.h"

// The log-in with an account of the social network, beside that of the shop.
class FaceBookCallback : public HostReceiver {
 public:
  FaceBookCallback() : HostReceiver("com.calderwyn.ostrel.FaceBookUtil") {
    login = {.method = "loginFaceBookyx.py?sdkToken={id}&gameCode={game}&safeMd5={sign}&sdkAppId={token}&serverShowEnum=2",
             .data = "id|token",
             .isSigned = "token|game|id",
             .by = LoginBy::Facebook};
    On("FacebookLogin", &FaceBookCallback::OnFacebookLogin);
  }
  void OnFaceBookGameSdkCallback(const std::string& text) { Receive(text); }
  void FaceBookLogin() { sdk.CallMethodReturnVoid("FaceBookLogin"); }

 private:
  void OnFacebookLogin(int code, const std::string& data) {
    OnLoginResult(code, data);
    if (code != successCode) PlatformManager::roof.chooseLogin();
  }
};
COMPONENT(FaceBookCallback, HostReceiver, OnFaceBookGameSdkCallback, FaceBookLogin);
CHANNEL(FaceBookCallback, PlatformManager::PLATFORM_GOOGLEPLAY, PlatformManager::PLATFORM_CORVALE,
        PlatformManager::PLATFORM_VELLOQ, PlatformManager::PLATFORM_RUVEL);
