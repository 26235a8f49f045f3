#pragma once
#include <vector>

#include <glm/glm.hpp>

// What a touch screen tells besides the pointer, which is its first finger. A second one ends what the first was doing, unless
// what it drags takes `OnOtherFinger`.
namespace Input {
void FingerAt(int64_t finger, glm::vec2 pixel);
void FingerUp(int64_t finger);
std::vector<glm::vec2> Fingers();  // where they are now
}  // namespace Input
