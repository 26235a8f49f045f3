#pragma once
#include <string>

// Information about the device.
namespace Host {
std::string DeviceId();         // made once and kept
std::string DeviceModel();      // "x86_64"
std::string OperatingSystem();  // "Linux 6.1"

struct Hardware {
  int processors = 0;
  int megabytes = 0;  // of memory
};
Hardware GetHardware();
}  // namespace Host
