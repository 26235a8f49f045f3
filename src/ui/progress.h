#pragma once
#include <algorithm>
#include <cstdint>

// How full a bar is, from 0 to 1, when it counts up to a goal. Without a goal it is `withoutGoal`.
inline float ShareOf(int64_t value, int64_t goal, float withoutGoal = 0) {
  return goal > 0 ? std::min(1.f, static_cast<float>(value) / static_cast<float>(goal)) : withoutGoal;
}
