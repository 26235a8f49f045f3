#pragma once
#include <glm/glm.hpp>
#include <memory>
#include <string_view>

#include "engine/color.h"

struct Bitmap;

// A text and how it is to look; sizes in pixels.
struct TextStyle {
  std::string_view text;
  std::string_view font = {};  // a font family to try before the game's own
  int size = 30;
  glm::vec2 room{0};                   // 0: any width, any height
  bool shrinks = false, cuts = false;  // what happens when the text is too long for its room; neither: it sticks out
  int maxLines = 0;
  int spacing = 0;
  float align = 0.5f;  // of the lines to each other: 0 left, 1 right
  bool markup = false, bold = false;
  Color color;
  enum class Effect { None, Shadow, Outline } effect = Effect::None;
  Color effectColor;
};

// A text that was laid out: lines in reading order of their script, each character in the first font that has it.
struct PrintedText {
  glm::vec2 size;                         // of the lines, without the margin
  glm::vec2 margin;                       // space around the lines in the picture, for parts of letters that stick out
  std::shared_ptr<const Bitmap> picture;  // null for an empty text
};

namespace Texts {
// Whether the player's language runs from right to left. The game's own sentences then do so too, even if they begin with a name
// in another script.
inline bool fromTheRight = false;
glm::vec2 Measure(const TextStyle& style);
// The size of the letters after the text has shrunk to fit into its room, and whether letters were left out.
struct Fit {
  int size = 0;
  bool isCut = false;
};
Fit FitOf(const TextStyle& style);
const PrintedText& Print(const TextStyle& style);  // kept for as long as it is in use
// The caret's place behind that number of letters: the middle of the line's height, measured from the top left of the text.
glm::vec2 Caret(const TextStyle& style, int lettersBefore);
int CountLetters(std::string_view text);
std::string_view Letters(std::string_view text, int count);  // the first `count` letters
}  // namespace Texts
