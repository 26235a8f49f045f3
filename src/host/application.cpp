// The host application on this machine. It offers the device's own services, but no shop and no login.
#include "host/application.h"

#include <SDL.h>

#include <cstdlib>
#include <nlohmann/json.hpp>

#include "engine/hook.h"
#include "engine/preferences.h"
#include "engine/routine.h"
#include "host/notifications.h"

namespace {
using Arguments = GameCallJavaBridge::Arguments;
std::map<int32_t, Host::Notification> notifications;

bool Provide(const std::string& className, const std::string& method, Host::Answer (*run)(const Arguments&)) {
  Host::MethodOf(className, method) = run;
  return true;
}
template <class T>
T At(const Arguments& args, size_t index) {
  return std::get<T>(args.at(index));
}

// To try out what a build of another shop does, set its number in the preferences.
Host::Answer PlatformType(const Arguments&) { return Preferences::GetInt("Host.PlatformType"); }
AT_START { Provide("com.calderwyn.qmvd.GetPlatformTypeHandler", "getPlatformType", PlatformType); }
AT_START {
  Provide("com.calderwyn.qmvd.common.Utils", "GetCountry", [](auto&) -> Host::Answer {
    auto* environment = std::getenv("LANG");  // en_US.UTF-8
    std::string language = environment ? environment : "";
    auto at = language.find('_');
    return at == language.npos ? "" : language.substr(at + 1, 2);
  });
  Provide("com.calderwyn.qmvd.PlatformGameSDK", "SDKCopy", [](auto& args) -> Host::Answer {
    SDL_SetClipboardText(At<std::string>(args, 0).c_str());
    return {};
  });
}

// A host application answers later, by calling an operation by its name.
Routine Speak(std::string method, std::string text) {
  co_await NextFrame();
  Host::SendMessage(method, text);
}
Host::Answer SayLater(const std::string& method, const std::string& text) {
  Speak(method, text);
  return {};
}

// This machine has no messenger app. The link is copied instead, and the player can paste it anywhere.
constexpr const char* messenger = "com.calderwyn.qmvd.WeiXinUtil";
Host::Answer Paste(const std::string& text) {
  SDL_SetClipboardText(text.c_str());
  return SayLater("ONSendWeiXinMessageSuccesCallback", "");
}
AT_START {
  Provide(messenger, "SendTextMessage", [](auto& args) { return Paste(At<std::string>(args, 0)); });
  Provide(messenger, "SendLinkMessage", [](auto& args) { return Paste(At<std::string>(args, 2)); });
}

// This machine has no app of the social network. To test what friends there bring, set the player and his friends in the
// preferences: "7,Anna" and "8,Ben,;9,Cleo,".
constexpr const char* network = "com.calderwyn.ostrel.FaceBookUtil";
AT_START {
  Provide(network, "FaceBookGetMyInfo", [](auto&) -> Host::Answer {
    auto own = Preferences::GetString("Host.Facebook.Me");
    return own.empty() ? Host::Answer() : SayLater("FaceBookGetMyInfoSuccessCallBack", own);
  });
  Provide(network, "FaceBookGetFriendList", [](auto&) -> Host::Answer {
    nlohmann::json told{{"fbname", Preferences::GetString("Host.Facebook.Me")},
                        {"friends", Preferences::GetString("Host.Facebook.Friends")}};
    return SayLater("FaceBookGetFriendListCallback", told.dump());
  });
  Provide(network, "FaceBookFriendInvite",
          [](auto& args) -> Host::Answer { return SayLater("FaceBookInviteSuccessCallBack", At<std::string>(args, 0)); });
}

// Logins with another company's account use the account in the preferences. Without one they fail.
Host::Answer LogIn(const char* entry, const std::string& type, const std::string& account) {
  std::string outcome = account.empty() ? R"("code":1,"data":"")" : R"("code":0,"data":")" + account + R"(|sample-proof")";
  return SayLater(entry, R"({"callbackType":")" + type + "\"," + outcome + "}");
}
AT_START {
  Provide("com.calderwyn.ostrel.GooglePlayGameSdk", "GoogleLogin",
          [](auto&) { return LogIn("OnGoogleCallback", "GoogleLogin", Preferences::GetString("Host.Google.Account")); });
  Provide(network, "FaceBookLogin",
          [](auto&) { return LogIn("OnFaceBookGameSdkCallback", "FacebookLogin", Preferences::GetString("Host.Facebook.Me")); });
}

// The app stores of phones. Here, each payment succeeds at once.
AT_START {
  Provide("com.calderwyn.ostrel.GooglePlayGameSdk", "GooglePay", [](auto& args) -> Host::Answer {
    auto receipt = Str(At<std::string>(args, 0), "|signature|", At<float>(args, 2), "|GPA.1|client|", At<std::string>(args, 1),
                       "|1|0||token");
    return SayLater("OnGoogleCallback", R"({"callbackType":"GooglePay","code":0,"data":")" + receipt + "\"}");
  });
  Provide("com.calderwyn.ios.AppStoreGameSDK", "SDKBuyProduct", [](auto& args) -> Host::Answer {
    return SayLater("OnSendBuyProductSendResult", Str(At<std::string>(args, 2), "#AAAA", At<std::string>(args, 0)));
  });
  Provide("com.calderwyn.ios.AppStoreGameSDK", "SDKInitCharge",
          [](auto&) -> Host::Answer { return SayLater("OnAppStoreInitChargeSuccess", ""); });
}

// The publishers' login and payment kits. Their methods accept each call and do nothing. To test such a build, send the answers
// yourself, for example from a script (src/engine/script.h).
struct Kit {
  const char* name;
  std::vector<const char*> methods;
};
const Kit kits[] = {
    {"com.calderwyn.ostrel.GooglePlayGameSdk", {"GoogleLogout"}},
    {"com.calderwyn.ios.PlayIOSSDK", {"PlayIOSLogin", "PlayIOSSwitchUser", "PlayIOSPay", "UploadUserInfo"}},
    {"com.calderwyn.ios.QuickIOSSDK", {"initSDK", "login", "logout", "exit", "pxPlatformPayRMB"}},
    {"com.calderwyn.ios.XMLYIOSSDK", {"pxPlatformLogin", "pxPlatformLogout"}},
    {"com.calderwyn.kelvz.official.JuheGameSdk", {"initSDK", "login", "pay", "realPay", "RealPay", "SDKBuyProduct"}},
    {"com.calderwyn.halvard.HalvardGameSDK",
     {"HalvardInit", "HalvardLogin", "HalvardLogout", "HalvardSwitchAccount", "HalvardCongzi", "HalvardGoCenter", "HalvardExit",
      "HalvardSetGameInfo", "HalvardEnterServiceQuestion"}},
    {"com.calderwyn.halvard.RangersAppLogSDK", {"RangersAppLogInit", "EventRegister", "EventCharge"}},
    {"com.calderwyn.kelv.qk.QuickSDKGameSdk",
     {"initSDK", "login", "logout", "exit", "openUserCenter", "openSwitchAccount", "openCustomerFeedback", "SetPayUserInfo",
      "pay", "UploadUserInfo"}},
    {"com.calderwyn.kelv.yijie.YiJieGameSdk", {"initSDK", "login", "logout", "exit", "pay", "SetUserData", "UploadUserInfo"}},
    {"com.calderwyn.jieshen.JieShenPay", {"Init", "Pay"}},
};
AT_START {
  for (auto& kit : kits)
    for (auto* method : kit.methods) Provide(kit.name, method, [](auto&) { return Host::Answer(); });
}

constexpr const char* notifier = "com.calderwyn.qmvd.NotificationUtil";
AT_START {
  Provide(notifier, "SetNotification", [](auto& args) -> Host::Answer {
    notifications[At<int32_t>(args, 0)] = {At<std::string>(args, 1), At<std::string>(args, 2), At<int32_t>(args, 3),
                                           At<int32_t>(args, 4), At<int64_t>(args, 5)};
    return {};
  });
  Provide(notifier, "CancelNotifycation", [](auto& args) -> Host::Answer {
    notifications.erase(At<int32_t>(args, 0));
    return {};
  });
}
}  // namespace

const std::map<int32_t, Host::Notification>& Host::Notifications() { return notifications; }
