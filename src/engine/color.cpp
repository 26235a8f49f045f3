/*
 * Turns six or eight hexadecimal digits into four parts from 0 to 1.
 */
#include "engine/color.h"

#include <charconv>

Color ParseColor(std::string_view text) {
  if (text.starts_with('[') && text.ends_with(']')) text = text.substr(1, text.size() - 2);
  uint32_t value = 0;
  auto* end = text.data() + text.size();
  // Comparing with `end` also rejects text that only begins with digits.
  if ((text.size() != 6 && text.size() != 8) || std::from_chars(text.data(), end, value, 16).ptr != end) return {};
  // Six digits get full alpha: ff8800 becomes ff8800ff.
  if (text.size() == 6) value = value << 8 | 0xff;
  auto part = [value](int shift) { return static_cast<float>(value >> shift & 0xff) / 255; };
  return {part(24), part(16), part(8), part(0)};
}
