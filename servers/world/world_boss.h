#pragma once
#include <map>
#include <vector>

// The boss of all players, and those that fell before.
struct WorldBosses {
  struct One {
    int32_t code = 0;
    int64_t hp = 0;
    int64_t wakesAt = 0;
    int64_t struckAt = 0;             // the last time by those who live here; 0: not yet
    std::map<int32_t, int64_t> hurt;  // by player
  };
  One now;
  std::vector<One> earlier;
};
