#pragma once
#include <cstdint>
#include <utility>

// The diamonds that a player has ever spent. CHANGED(const Spending& ...) runs after each payment, even if the same request also
// gives diamonds.
struct Spending {
  int64_t diamonds = 0;
  int32_t Since(int64_t& seen) const { return static_cast<int32_t>(diamonds - std::exchange(seen, diamonds)); }
};
