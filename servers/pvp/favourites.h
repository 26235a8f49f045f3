#pragma once
#include <cstddef>
#include <cstdint>

// Which of the `best` players a resident bets on or worships, counted from 0. The first ones are chosen more often.
constexpr size_t FavouriteOf(int64_t who, int64_t best) { return static_cast<size_t>(who % (who % best + 1)); }
