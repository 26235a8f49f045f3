#include "core/notices.h"
#include "platform/platform_manager.h"
#include "social/facebook/facebook_util.h"
#include "social/sharing/share_data_center.h"

// The log-in with an account of the social network, beside that of the shop, and what its host tells of friends.
class FaceBookCallback : public HostReceiver {
 public:
  FaceBookCallback() : HostReceiver("com.calderwyn.ostrel.FaceBookUtil") {
    login = {.method = "loginFaceBookyx.py?sdkToken={id}&gameCode={game}&safeMd5={sign}&sdkAppId={token}&serverShowEnum=2",
             .data = "id|token",
             .isSigned = "token|game|id",
             .by = LoginBy::Facebook};
    On("FacebookLogin", &FaceBookCallback::OnLoginResult);
  }
  void OnFaceBookGameSdkCallback(const std::string& text) { Receive(text); }
  void FaceBookShareSuccessCallback() { FaceBookUtil::ShareMessageSuccesCallback(); }
  void FaceBookGetFriendListCallback(const std::string& friendList) { FaceBookUtil::FBGetFriendListCallback(friendList); }
  void FaceBookInviteSuccessCallBack(const std::string& friendList) { FaceBookUtil::FBFriendInviteCallback(friendList); }
  void FaceBookGetMyInfoSuccessCallBack(const std::string& info) { FaceBookUtil::FBGetMyInfoCallback(info); }
  void FaceBookLogin() { sdk.CallMethodReturnVoid("FaceBookLogin"); }
};
COMPONENT(FaceBookCallback, HostReceiver, OnFaceBookGameSdkCallback, FaceBookShareSuccessCallback, FaceBookGetFriendListCallback,
          FaceBookInviteSuccessCallBack, FaceBookGetMyInfoSuccessCallBack, FaceBookLogin);
CHANNEL(FaceBookCallback, PlatformManager::PLATFORM_GOOGLEPLAY, PlatformManager::PLATFORM_CORVALE,
        PlatformManager::PLATFORM_VELLOQ, PlatformManager::PLATFORM_RUVEL);

// The messenger says that a message was sent.
class WeiXinCallback : public Component {
 public:
  void ONSendWeiXinMessageSuccesCallback() { WeiXinUtil::SendMessageSuccesCallback(); }
};
COMPONENT(WeiXinCallback, Component, ONSendWeiXinMessageSuccesCallback);
CHANNEL(WeiXinCallback, PlatformManager::EVERY_PLATFORM);
