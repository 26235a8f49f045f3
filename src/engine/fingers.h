#pragma once
#include <vector>

#include <glm/glm.hpp>

// The fingers on a touch screen. The first one is the pointer. A second one cancels what the first was doing, unless the dragged
// object has the operation `OnOtherFinger`.
namespace Input {
void FingerAt(int64_t finger, glm::vec2 pixel);
void FingerUp(int64_t finger);
std::vector<glm::vec2> Fingers();  // their present positions
}  // namespace Input
