#pragma once
#include <cstdint>

namespace MUtils {
// True if a new day of the game has begun since this server time: the date in the server's time zone has changed, or the
// refreshing hour has passed.
bool IsNewDay(int64_t timeLong);
}  // namespace MUtils
