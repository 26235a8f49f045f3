#pragma once
#include <string>

class Label;

// What a keyboard does in text fields beyond Input's keys.
namespace Editing {
enum class Key { Next, Home, End, SelectAll };
void Press(Key key);     // Next goes to the next field that can be touched, from the top of the screen down
std::string Selected();  // what can be copied
bool IsSelected(const Label& label);
}  // namespace Editing
