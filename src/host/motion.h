#pragma once
#include <glm/glm.hpp>

namespace Host {
// What the phone's sensor feels, in units of gravity. This machine lies still; a test may shake it.
inline glm::vec3 acceleration{0, -1, 0};
}  // namespace Host
