/*
 * Draws numbers from two separate generators, so that draws from one don't shift the other.
 */
#include "engine/random.h"

#include <cmath>
#include <numbers>

namespace Random {
int Stream::Whole(int from, int to) { return to > from ? std::uniform_int_distribution<int>(from, to - 1)(generator_) : from; }
float Stream::Fraction(float from, float to) {
  constexpr int steps = 1 << 24;  // as fine as a float between 0 and 1
  // Whole excludes steps + 1, so the fraction can be exactly 0 or 1.
  return glm::mix(from, to, static_cast<float>(Whole(0, steps + 1)) / steps);
}
glm::vec2 Stream::InCircle() {
  // Without the root, points would crowd at the center: half of them must lie beyond distance
  // 0.71.
  float angle = Fraction(0, 2 * std::numbers::pi_v<float>), distance = std::sqrt(Fraction(0, 1));
  return {distance * std::cos(angle), distance * std::sin(angle)};
}
Stream& Decided() {
  static Stream stream;
  return stream;
}
Stream& Seen() {
  static Stream stream;
  return stream;
}
void Seed(uint64_t seed) {
  Decided().Seed(seed);
  Seen().Seed(seed + 1);
}
}  // namespace Random
