#pragma once
#include <glm/glm.hpp>
#include <vector>

class Label;
class SceneObject;
struct PlacedWidget;

// Information for tests that look at the whole screen as a player sees it.
namespace Looks {
// All objects that a touch there reaches: from the top down to the first one that blocks touches.
std::vector<SceneObject*> TouchedAt(glm::vec2 pixel, const std::vector<PlacedWidget>& order);

// The size of a label's letters in its own units, after the text has shrunk to fit, and whether letters were left out.
struct Letters {
  float size = 0;
  bool areCut = false;
};
Letters LettersOf(const Label& label);
}  // namespace Looks
