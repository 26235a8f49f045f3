#pragma once
#include <cstdint>
#include <map>
#include <string>

// What the device will tell the player while the game isn't running, by the notification's id.
namespace Host {
struct Notification {
  std::string title, content;
  int32_t kind = 0, round = 0;
  int64_t time = 0;  // ms from when it was asked for; of daily ones, of the day
};
const std::map<int32_t, Notification>& Notifications();
}  // namespace Host
