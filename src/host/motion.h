#pragma once
#include <glm/glm.hpp>

namespace Host {
// The phone's acceleration sensor, in units of gravity. This machine doesn't move, but tests can change the value.
inline glm::vec3 acceleration{0, -1, 0};
}  // namespace Host
