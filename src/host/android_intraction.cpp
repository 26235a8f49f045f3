/*
 * Asks the Android side about the device and passes requests to it, through one bridge for each
 * Java class. The answers come back as numbers or strings and are turned into plain C++ values
 * here; for the calls that return bool, 1 means success.
 */
#include "host/android_intraction.h"

#include <nlohmann/json.hpp>

#include "engine/log.h"
#include "host/bridge.h"

static const GameCallJavaBridge platform("com.calderwyn.qmvd.GetPlatformTypeHandler"), copy("com.calderwyn.qmvd.PlatformGameSDK"),
    utils("com.calderwyn.qmvd.common.Utils"), notch("com.calderwyn.notchcompat.NotchCompat");

namespace AndroidIntraction {
int getPlatformType() { return platform.CallMethodReturnInt("getPlatformType"); }
std::string getMacAddress() { return utils.CallMethodReturnString("getPhoneMAC"); }
std::string GetCountryCode() {
  auto code = utils.CallMethodReturnString("GetCountry");
  // Callers get "default" instead of an empty code.
  return code.empty() ? "default" : code;
}
void CopyText(const std::string& text) {
  Guard("copying a text", [&] { copy.CallMethodReturnVoid("SDKCopy", {text}); });
}
bool OpenWeiXin() { return utils.CallMethodReturnInt("OpenWeiXin") == 1; }
bool OpenWebViewJump(const std::string& url, int left, int top, int right, int bottom) {
  return utils.CallMethodReturnInt("OpenWebView", {url, left, top, right, bottom}) == 1;
}
bool CloseWebViewJump() { return utils.CallMethodReturnInt("CloseWebView") == 1; }
bool ReturnWebViewJump() { return utils.CallMethodReturnInt("ReturnWebView") == 1; }
}  // namespace AndroidIntraction

bool NotchCompat::hasDisplayCutout() {
  auto answer = notch.CallMethodReturnString("hasDisplayCutout");
  // Accepts both spellings of true; another answer, an empty one included, counts as no cutout.
  return answer == "true" || answer == "True";
}
int NotchCompat::getDisplayCutoutSize() {
  // Expects a JSON array and reads only its first entry: [{"bottom": 80}] gives 80. An empty
  // array, a missing field or text that isn't JSON throws.
  return nlohmann::json::parse(notch.CallMethodReturnString("getDisplayCutoutSize")).at(0).at("bottom");
}
