#pragma once
#include <cstddef>
#include <cstdint>

// Those whom nobody plays bet, cheer and pay their respects too. Which of the best somebody favours, from 0: the first ones
// are liked more often.
constexpr size_t FavouriteOf(int64_t who, int64_t best) { return static_cast<size_t>(who % (who % best + 1)); }
