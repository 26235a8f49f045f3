#pragma once
#include <algorithm>
#include <cstdint>

// When a player was last online, and how long he has been offline altogether.
struct Presence {
  int64_t seen = 0;  // when he last asked for something, to some seconds
  int64_t away = 0;  // ms between his sessions, all together

  void Ask(int64_t now) {
    constexpr int64_t some = 10'000;  // each change is written down
    if (std::abs(now - seen) >= some) seen = now;
  }
  void Return(int64_t now) {
    if (seen > 0) away += std::max<int64_t>(0, now - seen);
    seen = now;
  }
};
