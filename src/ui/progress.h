#pragma once
#include <algorithm>
#include <cstdint>

// How full a bar is that counts up to a goal; without a goal it is as full as the last argument says.
inline float ShareOf(int64_t value, int64_t goal, float withoutGoal = 0) {
  return goal > 0 ? std::min(1.f, static_cast<float>(value) / static_cast<float>(goal)) : withoutGoal;
}
