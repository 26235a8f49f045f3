#pragma once
#include <glm/glm.hpp>
#include <vector>

class Label;
class SceneObject;
struct PlacedWidget;

// For tests that look at the whole screen as a player sees it.
namespace Looks {
// All that a touch there reaches, the topmost first: down to the first that blocks.
std::vector<SceneObject*> TouchedAt(glm::vec2 pixel, const std::vector<PlacedWidget>& order);

// How large a label's letters come out, in its own units, once the text has shrunk into its room; and whether some were left out.
struct Letters {
  float size = 0;
  bool areCut = false;
};
Letters LettersOf(const Label& label);
}  // namespace Looks
