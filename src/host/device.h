#pragma once
#include <string>

// What the device says of itself.
namespace Host {
std::string DeviceId();         // made once and kept
std::string DeviceModel();      // "x86_64"
std::string OperatingSystem();  // "Linux 6.1"
}  // namespace Host
