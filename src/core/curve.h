#pragma once
#include <algorithm>
#include <vector>

#include <glm/glm.hpp>

// A curve of a template: its values at equal distances, joined by straight lines; without any it rises from 0 to 1 like `share`.
inline float CurveAt(const std::vector<float>& values, float share) {
  if (values.size() < 2) return share;
  float at = share * static_cast<float>(values.size() - 1);
  auto before = std::min(static_cast<size_t>(at), values.size() - 2);
  return glm::mix(values[before], values[before + 1], at - static_cast<float>(before));
}
