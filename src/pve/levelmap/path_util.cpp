/*
 * Runs a smooth curve through a list of points and measures it. InitPath keeps the points as the
 * current road and adds up its length from short straight steps between places that Interp gives.
 * GetPathPosition searches that same road, so InitPath has to run before it.
 */
#include "pve/levelmap/path_util.h"

#include <algorithm>

glm::vec3 PathUtil::Interp(const std::vector<glm::vec3>& points, float t) {
  auto last = static_cast<int>(points.size()) - 1;
  // The curve also needs a point before the first one and one behind the last one.
  auto at = [&](int i) {
    return i < 0 ? 2.f * points[0] - points[1] : i > last ? 2.f * points.at(last) - points[last - 1] : points[i];
  };
  // Stopping at last - 1 leaves a next point even for t = 1: five points then give i = 3 and u =
  // 1, which is exactly points[4].
  int i = std::clamp(static_cast<int>(t * static_cast<float>(last)), 0, last - 1);
  float u = t * static_cast<float>(last) - static_cast<float>(i);
  auto a = at(i - 1), b = at(i), c = at(i + 1), d = at(i + 2);
  return 0.5f * (((-a + 3.f * b - 3.f * c + d) * u + (2.f * a - 5.f * b + 4.f * c - d)) * u * u + (c - a) * u + 2.f * b);
}

static std::vector<glm::vec3> road;

float PathUtil::InitPath(std::vector<glm::vec3> points) {
  constexpr int samples = 20;  // between two points
  pathLength = 0;
  road = std::move(points);
  if (road.size() < 2) return 0;
  pathLengthList.assign(1, 0);
  auto parts = static_cast<float>((road.size() - 1) * samples);
  auto before = road.front();
  for (size_t i = 1; i < road.size(); ++i) {
    for (int k = 1; k <= samples; ++k) {
      auto at = Interp(road, (static_cast<float>((i - 1) * samples) + static_cast<float>(k)) / parts);
      pathLength += glm::distance(before, at);
      before = at;
    }
    pathLengthList.push_back(pathLength);
  }
  return pathLength;
}
glm::vec3 PathUtil::GetPathPosition(int p, float dist) {
  constexpr int halvings = 7;
  if (pathLength <= 0) return glm::vec3(0);
  if (p < 0) return road.front();
  auto from = static_cast<size_t>(p);
  if (from + 1 >= road.size()) return road.back();
  auto sections = static_cast<float>(road.size() - 1);
  float low = static_cast<float>(p) / sections, high = static_cast<float>(p + 1) / sections;
  glm::vec3 at{0};
  // The search relies on the distance from point p growing along the section. Seven halvings
  // narrow it to 1/128 of the section, and a dist beyond the next point ends just short of that
  // point.
  for (int i = 0; i < halvings; ++i) {
    float middle = (low + high) / 2;
    at = Interp(road, middle);
    (glm::distance(at, road[from]) < dist ? low : high) = middle;
  }
  return at;
}
