#pragma once
#include <cstdint>
#include <utility>

// What a player has ever paid in diamonds. CHANGED(const Spending& ...) hears of each payment, also when the same request brings
// some back.
struct Spending {
  int64_t diamonds = 0;
  int32_t Since(int64_t& seen) const { return static_cast<int32_t>(diamonds - std::exchange(seen, diamonds)); }
};
