/*
 * Rebuilds what players typed: PlainName decodes and filters whole letters, while Literal goes
 * through the bytes and only adds to them.
 */
#include "core/players_words.h"

#include <algorithm>

#include "engine/utf8.h"

namespace MUtils {
std::string PlainName(std::string_view text) {
  using Range = std::pair<char32_t, char32_t>;
  constexpr Range spaces[] = {{0x9, 0xD},       {0x20, 0x20},     {0x85, 0x85},     {0xA0, 0xA0},     {0x1680, 0x1680},
                              {0x2000, 0x200A}, {0x2028, 0x2029}, {0x202F, 0x202F}, {0x205F, 0x205F}, {0x3000, 0x3000}};
  constexpr Range unseen[] = {{0, 0x1F},        {0x7F, 0x9F},     {0xAD, 0xAD},     {0x34F, 0x34F},     {0x61C, 0x61C},
                              {0x115F, 0x1160}, {0x17B4, 0x17B5}, {0x180B, 0x180F}, {0x200B, 0x200F},   {0x202A, 0x202E},
                              {0x2060, 0x206F}, {0x2800, 0x2800}, {0x3164, 0x3164}, {0xE000, 0xF8FF},   {0xFE00, 0xFE0F},
                              {0xFEFF, 0xFEFF}, {0xFFA0, 0xFFA0}, {0xFFF0, 0xFFFF}, {0xE0000, 0x10FFFF}};
  std::string name;
  bool isApart = false;
  while (!text.empty()) {
    auto letter = NextLetter(text);
    auto holds = [=](const Range& range) { return range.first <= letter && letter <= range.second; };
    // Spaces are tested first because tabs and line breaks stand in both lists and must part words
    // instead of vanishing. A run of them only sets the mark, and one space is written before the
    // next visible letter, so none is left at either end.
    if (std::ranges::any_of(spaces, holds)) {
      isApart = !name.empty();
    } else if (std::ranges::none_of(unseen, holds)) {
      if (isApart) {
        isApart = false;
        name += ' ';
      }
      AppendLetter(name, letter);
    }
  }
  return name;
}
std::string Literal(std::string_view text) {
  std::string out;
  // Comparing bytes is enough, since in UTF-8 the byte of [ never occurs inside a longer letter.
  for (char one : text) {
    out += one;
    if (one == '[') out += "\u2060";  // an invisible character, so that no tag begins here
  }
  return out;
}
}  // namespace MUtils
