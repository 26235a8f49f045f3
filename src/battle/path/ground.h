#pragma once
#include <vector>

#include "engine/scene_object.h"

// Battles take place on the x-z plane; y points up.
namespace Ground {
inline float Distance2(glm::vec3 a, glm::vec3 b) {
  glm::vec2 between{a.x - b.x, a.z - b.z};
  return glm::dot(between, between);
}
// Reads a list of places, x, z, x, z ..., relative to the component's object.
std::vector<glm::vec3> Points(const Component& beside, const std::vector<float>& xz);
}  // namespace Ground
