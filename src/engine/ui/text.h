#pragma once
#include <glm/glm.hpp>
#include <memory>
#include <string_view>

#include "engine/color.h"

struct Bitmap;

// A text and how it is to look; sizes in pixels.
struct TextStyle {
  std::string_view text;
  std::string_view font = {};  // a family that comes before the game's own
  int size = 30;
  glm::vec2 room{0};                   // 0: any width, any height
  bool shrinks = false, cuts = false;  // where it is too long for its room; else it runs over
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
  glm::vec2 size;                         // of the lines alone
  glm::vec2 margin;                       // what the picture has around them, for what hangs over
  std::shared_ptr<const Bitmap> picture;  // null for an empty text
};

namespace Texts {
// How the player's language runs. A sentence of the game's own goes with it, though a name of another script begins it.
inline bool fromTheRight = false;
glm::vec2 Measure(const TextStyle& style);
// How large the letters come out once the text has shrunk into its room, and whether some had to be left out.
struct Fit {
  int size = 0;
  bool isCut = false;
};
Fit FitOf(const TextStyle& style);
const PrintedText& Print(const TextStyle& style);  // kept for as long as it is in use
// Where the next letter would stand after some: from the top left of the lines to the middle of one.
glm::vec2 Caret(const TextStyle& style, int lettersBefore);
int CountLetters(std::string_view text);
std::string_view Letters(std::string_view text, int count);  // the first ones
}  // namespace Texts
