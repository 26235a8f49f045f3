#pragma once
#include <string>

namespace MUtils {
// What beast souls and the palace's guests add to, by their own numbers, 1 to 14; nothing for any other.
std::string GetAttributeName(int type);
// "Attack +12"; the types from 101 on add hundredths of a percent to the same.
std::string GetBonusText(int type, int value);
}  // namespace MUtils
