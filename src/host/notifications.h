#pragma once
#include <cstdint>
#include <map>
#include <string>

// Notifications that the device will show while the game isn't running, by id.
namespace Host {
struct Notification {
  std::string title, content;
  int32_t kind = 0, round = 0;
  int64_t time = 0;  // milliseconds from the request on; for daily notifications the time of day
};
const std::map<int32_t, Notification>& Notifications();
}  // namespace Host
