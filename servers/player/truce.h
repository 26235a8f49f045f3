#pragma once
#include <cstdint>

// As long as it lasts, nobody snatches from the player.
struct Truce {
  int64_t ends = 0;
  void Extend(int64_t ms);  // of the player who asks; 0 ends it
};
