#pragma once
#include <cstdint>

// While it lasts, nobody can snatch chips from the player.
struct Truce {
  int64_t ends = 0;
  void Extend(int64_t ms);  // for the present player; 0 ends the truce
};
