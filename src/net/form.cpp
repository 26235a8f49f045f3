/*
 * Cuts a type's name out of the text that PrintName returns: from behind "T = " to the first ';'
 * or ']' outside angle brackets.
 */
#include "net/form.h"

std::string Wire::NameIn(std::string_view printed) {
  constexpr std::string_view before = "T = ";  // ... [with T = LotteryInfo; ...] or ...]
  auto name = printed.substr(printed.find(before) + before.size());
  int depth = 0;
  size_t end = 0;
  for (; end < name.size() && (depth > 0 || (name[end] != ';' && name[end] != ']')); ++end)
    depth += name[end] == '<' ? 1 : name[end] == '>' ? -1 : 0;
  return std::string(name.substr(0, end));
}
