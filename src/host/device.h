#pragma once
#include <string>

// What the device says of itself.
namespace Host {
std::string DeviceId();  // made once and kept
}
