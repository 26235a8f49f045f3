#pragma once
#include <cstdint>

namespace MUtils {
// Whether the game's day has changed since that server time: it is another day in the server's zone, or the hour of refreshing
// lies between.
bool IsNewDay(int64_t timeLong);
}  // namespace MUtils
