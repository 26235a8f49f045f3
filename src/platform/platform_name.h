#pragma once
#include <string>

namespace PlatformName {
std::string GetPlatformName();                                // the model of the device
std::string GetIOSPlatformName(const std::string& platform);  // "iPhone7,2" is an "iPhone 6"; others are called as they are
}  // namespace PlatformName
