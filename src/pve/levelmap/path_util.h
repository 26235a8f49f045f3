#pragma once
#include <glm/glm.hpp>
#include <vector>

// The road through the waves of a map: a smooth curve.
namespace PathUtil {
glm::vec3 Interp(const std::vector<glm::vec3>& points, float t);  // 0: the first point, 1: the last; there must be two
}
