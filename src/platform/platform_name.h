#pragma once
#include <string>

namespace PlatformName {
std::string GetPlatformName();                                 // as the device says it
std::string GetIOSPlatformName(const std::string& platform);  // as players know it: "iPhone7,2" is the iPhone 6
}  // namespace PlatformName
