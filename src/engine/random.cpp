#include "engine/random.h"

namespace Random {
int Stream::Whole(int from, int to) {
  return to > from ? std::uniform_int_distribution<int>(from, to - 1)(generator_) : from;
}
float Stream::Fraction(float from, float to) {
  return to > from ? std::uniform_real_distribution<float>(from, to)(generator_) : from;
}
Stream& Decided() {
  static Stream stream;
  return stream;
}
Stream& Seen() {
  static Stream stream;
  return stream;
}
void Seed(uint64_t seed) { Decided().Seed(seed), Seen().Seed(seed + 1); }
}  // namespace Random
