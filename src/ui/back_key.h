#pragma once
#include <string_view>

namespace ReturnUtil {
// The device's back key leaves the topmost page, screen or pop-up, as its close button does. Returns false if there is nothing
// to leave: in the city, or before the login.
bool AndroidReturnLogic();
// Whether a screen that can lie over any scene is in the way. The guide's may be open with nothing to see.
bool IsSceneCovered(std::string_view except = {});
}  // namespace ReturnUtil
