#pragma once
#include <algorithm>
#include <vector>

#include <glm/glm.hpp>

// A curve as templates give it: its values at even moments. Without them it is even itself. `share` is from 0 to 1.
inline float CurveAt(const std::vector<float>& values, float share) {
  if (values.size() < 2) return share;
  float at = share * static_cast<float>(values.size() - 1);
  auto before = std::min(static_cast<size_t>(at), values.size() - 2);
  return glm::mix(values[before], values[before + 1], at - static_cast<float>(before));
}
