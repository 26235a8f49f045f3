// The host application of this machine: no shop and no login of one, but the device's own services.
#include "host/application.h"

#include <SDL.h>

#include <cstdlib>

#include "engine/preferences.h"
#include "host/notifications.h"

namespace {
using Arguments = GameCallJavaBridge::Arguments;
std::map<int32_t, Host::Notification> notifications;

bool Provide(const std::string& className, const std::string& method, Host::Answer (*run)(const Arguments&)) {
  return Host::MethodOf(className, method) = run, true;
}
template <class T>
T At(const Arguments& args, size_t index) {
  return std::get<T>(args.at(index));
}

// To try out what a build of another shop does, set its number in the preferences.
Host::Answer PlatformType(const Arguments&) { return Preferences::GetInt("Host.PlatformType"); }
[[maybe_unused]] const bool type = Provide("com.calderwyn.qmvd.GetPlatformTypeHandler", "getPlatformType", PlatformType);
[[maybe_unused]] const bool country = Provide("com.calderwyn.qmvd.common.Utils", "GetCountry", [](auto&) -> Host::Answer {
  auto* environment = std::getenv("LANG");  // en_US.UTF-8
  std::string language = environment ? environment : "";
  auto at = language.find('_');
  return at == language.npos ? "" : language.substr(at + 1, 2);
});
[[maybe_unused]] const bool copy = Provide("com.calderwyn.qmvd.PlatformGameSDK", "SDKCopy", [](auto& args) -> Host::Answer {
  SDL_SetClipboardText(At<std::string>(args, 0).c_str());
  return {};
});

// There is no messenger here, but the link can be pasted anywhere.
[[maybe_unused]] const bool share = Provide("com.calderwyn.qmvd.WeiXinUtil", "SendLinkMessage", [](auto& args) -> Host::Answer {
  SDL_SetClipboardText(At<std::string>(args, 2).c_str());
  return 1;
});

// Nobody has the social network here. To try out what friends there bring, write them into the preferences: "7,Anna" and
// "8,Ben,;9,Cleo,".
constexpr const char* network = "com.calderwyn.ostrel.FaceBookUtil";
[[maybe_unused]] const bool me =
    Provide(network, "FaceBookGetMyInfo", [](auto&) -> Host::Answer { return Preferences::GetString("Host.Facebook.Me"); });
[[maybe_unused]] const bool friends = Provide(
    network, "FaceBookGetFriendList", [](auto&) -> Host::Answer { return Preferences::GetString("Host.Facebook.Friends"); });
[[maybe_unused]] const bool invite = Provide(network, "FaceBookFriendInvite", [](auto&) -> Host::Answer { return {}; });

// Nor has anybody an account at another company. To log in with one, name it in the preferences.
Host::Answer LogIn(const char* entry, const std::string& type, const std::string& account) {
  std::string outcome = account.empty() ? R"("code":1,"data":"")" : R"("code":0,"data":")" + account + R"(|sample-proof")";
  return Host::SendMessage(entry, R"({"callbackType":")" + type + "\"," + outcome + "}"), std::monostate();
}
[[maybe_unused]] const bool google = Provide("com.calderwyn.ostrel.GooglePlayGameSdk", "GoogleLogin", [](auto&) {
  return LogIn("OnGoogleCallback", "GoogleLogin", Preferences::GetString("Host.Google.Account"));
});
[[maybe_unused]] const bool facebook = Provide(network, "FaceBookLogin", [](auto&) {
  return LogIn("OnFaceBookGameSdkCallback", "FacebookLogin", Preferences::GetString("Host.Facebook.Me"));
});

constexpr const char* notifier = "com.calderwyn.qmvd.NotificationUtil";
[[maybe_unused]] const bool notify = Provide(notifier, "SetNotification", [](auto& args) -> Host::Answer {
  notifications[At<int32_t>(args, 0)] = {At<std::string>(args, 1), At<std::string>(args, 2), At<int32_t>(args, 3),
                                         At<int32_t>(args, 4), At<int64_t>(args, 5)};
  return {};
});
[[maybe_unused]] const bool cancel = Provide(notifier, "CancelNotifycation", [](auto& args) -> Host::Answer {
  notifications.erase(At<int32_t>(args, 0));
  return {};
});
}  // namespace

const std::map<int32_t, Host::Notification>& Host::Notifications() { return notifications; }
