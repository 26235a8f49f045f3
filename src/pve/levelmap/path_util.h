#pragma once
#include <glm/glm.hpp>
#include <vector>

// The road through the waves of a map: a smooth curve.
namespace PathUtil {
glm::vec3 Interp(const std::vector<glm::vec3>& points, float t);  // 0: the first point, 1: the last; there must be two

// InitPath measures a road. All that follows is about the road that was measured last.
inline std::vector<float> pathLengthList;  // length of the road up to each point
inline float pathLength = 0;
float InitPath(std::vector<glm::vec3> points);
glm::vec3 GetPathPosition(int p, float dist);  // the place between point p and the next whose straight distance from p is dist
}  // namespace PathUtil
