#include "pve/levelmap/path_util.h"

#include <algorithm>

glm::vec3 PathUtil::Interp(const std::vector<glm::vec3>& points, float t) {
  auto last = static_cast<int>(points.size()) - 1;
  // The curve leans on a point before the first one and behind the last one.
  auto at = [&](int i) {
    return i < 0 ? 2.f * points[0] - points[1] : i > last ? 2.f * points.at(last) - points[last - 1] : points[i];
  };
  int i = std::clamp(static_cast<int>(t * static_cast<float>(last)), 0, last - 1);
  float u = t * static_cast<float>(last) - static_cast<float>(i);
  auto a = at(i - 1), b = at(i), c = at(i + 1), d = at(i + 2);
  return 0.5f * (((-a + 3.f * b - 3.f * c + d) * u + (2.f * a - 5.f * b + 4.f * c - d)) * u * u + (c - a) * u + 2.f * b);
}
