#pragma once
#include <algorithm>
#include <cstdint>

// When a player was last online, and the total time that he has been offline.
struct Presence {
  int64_t seen = 0;  // time of the last request, accurate to some seconds
  int64_t away = 0;  // total milliseconds between his sessions

  void Ask(int64_t now) {
    constexpr int64_t some = 10'000;  // accuracy; each change has to be stored
    if (std::abs(now - seen) >= some) seen = now;
  }
  void Return(int64_t now) {
    if (seen > 0) away += std::max<int64_t>(0, now - seen);
    seen = now;
  }
};
