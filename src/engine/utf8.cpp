/*
 * Converts between UTF-8 bytes and code points, one character at a time.
 */
#include "engine/utf8.h"

char32_t NextLetter(std::string_view& text) {
  auto first = static_cast<unsigned char>(text[0]);
  size_t length = first < 0x80 ? 1 : first < 0xe0 ? 2 : first < 0xf0 ? 3 : 4;
  // Masks off the length bits: for the bytes C3 A9 this leaves 3, and the loop then makes 3 << 6 |
  // 0x29, which is E9.
  char32_t letter = length == 1 ? first : first & (0x7f >> length);
  bool whole = length <= text.size() && (first & 0xc0) != 0x80;
  for (size_t i = 1; whole && i < length; ++i) {
    auto next = static_cast<unsigned char>(text[i]);
    whole = (next & 0xc0) == 0x80;
    letter = letter << 6 | (next & 0x3f);
  }
  // Only one byte of a damaged character is dropped, so that an intact one after it is still read.
  text.remove_prefix(whole ? length : 1);
  return whole ? letter : U'\uFFFD';
}

void AppendLetter(std::string& text, char32_t letter) {
  int more = letter < 0x80 ? 0 : letter < 0x800 ? 1 : letter < 0x10000 ? 2 : 3;
  constexpr unsigned char leads[] = {0, 0xc0, 0xe0, 0xf0};
  text += static_cast<char>(leads[more] | letter >> (6 * more));
  while (more--) text += static_cast<char>(0x80 | (letter >> (6 * more) & 0x3f));
}
