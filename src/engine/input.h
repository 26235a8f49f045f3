#pragma once
#include <glm/glm.hpp>
#include <string>

class SceneObject;

// The player's pointer and keys. A script or a test feeds the same functions as the window.
namespace Input {
void PointerDown(glm::vec2 pixel);
void PointerMove(glm::vec2 pixel);
void PointerUp(glm::vec2 pixel);
void Wheel(glm::vec2 pixel, float lines);
void Text(const std::string& typed);  // to the focused TextInput
enum class Key { Back, Enter, Backspace, Delete, Left, Right };
void KeyDown(Key key);

bool PointerHeld();
glm::vec2 Pointer();
bool TookKey(Key key);                  // whether the key was pressed in this frame
SceneObject* Touched(glm::vec2 pixel);  // the topmost Touchable there
// Whether a tap follows another one so quickly, at the same place, that the player meant the object that was there before, not a
// new panel.
bool IsSecondTap(glm::vec2 pixel);
}  // namespace Input
