#pragma once
#include <glm/glm.hpp>
#include <vector>

// The road through the waves of a map: a smooth curve.
namespace PathUtil {
glm::vec3 Interp(const std::vector<glm::vec3>& points, float t);  // 0: the first point, 1: the last; there must be two

// One road at a time is measured, and asked at once.
inline std::vector<float> pathLengthList;  // how long it is up to each point
inline float pathLength = 0;
float InitPath(std::vector<glm::vec3> points);
glm::vec3 GetPathPosition(int p, float dist);  // between point p and the next, so far from p in a straight line
}  // namespace PathUtil
