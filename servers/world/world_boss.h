#pragma once
#include <map>
#include <vector>

// The present world boss and the earlier ones.
struct WorldBosses {
  struct One {
    int32_t code = 0;
    int64_t hp = 0;
    int64_t wakesAt = 0;
    int64_t struckAt = 0;             // the last attack of a resident; 0: there was none
    std::map<int32_t, int64_t> hurt;  // by player
  };
  One now;
  std::vector<One> earlier;
};
