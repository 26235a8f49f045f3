#pragma once
#include <string>

namespace MUtils {
// The name of an attribute that beast souls or the palace's guests raise. They use numbers of their own, 1 to 14. Empty for other
// numbers.
std::string GetAttributeName(int type);
// For example "Attack +12". Types from 101 on are the same attributes in hundredths of a percent.
std::string GetBonusText(int type, int value);
}  // namespace MUtils
