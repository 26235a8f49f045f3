#pragma once
#include <string>

class Label;

// Keys for text fields that Input doesn't have.
namespace Editing {
enum class Key { Next, Home, End, SelectAll };
void Press(Key key);     // Next goes to the next field that can be touched, from the top of the screen down
std::string Selected();  // the selected text, which can be copied
bool IsSelected(const Label& label);
}  // namespace Editing
