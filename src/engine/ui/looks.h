#pragma once
#include <glm/glm.hpp>
#include <vector>

class Label;
class SceneObject;
struct PlacedWidget;

// For who looks at the screen as a player does, at all of it at once.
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
