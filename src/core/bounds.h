#pragma once
#include <cstdint>
#include <limits>

// Sums of numbers from a server, which may be absurdly large: they stop at the ends of the type instead of overflowing.
namespace MUtils {
inline int64_t Sum(int64_t a, int64_t b) {
  int64_t sum = 0;
  if (!__builtin_add_overflow(a, b, &sum)) return sum;
  return b < 0 ? std::numeric_limits<int64_t>::min() : std::numeric_limits<int64_t>::max();
}
// A sort key that puts the greatest number first.
template <class T>
constexpr T Falling(T number) {
  return static_cast<T>(~number);
}
}  // namespace MUtils
