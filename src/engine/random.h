#pragma once
#include <cstdint>
#include <glm/glm.hpp>
#include <random>

// Chance in two streams, so that what is drawn only to be seen never changes what is decided. A seed repeats a whole game.
namespace Random {
class Stream {
 public:
  int Whole(int from, int to);           // `from` and up to, but not, `to`
  float Fraction(float from, float to);  // both ends included
  glm::vec2 InCircle();                  // anywhere in the circle of radius 1
  void Seed(uint64_t seed) { generator_.seed(seed); }

 private:
  std::mt19937_64 generator_{std::random_device()()};
};
Stream& Decided();
Stream& Seen();
void Seed(uint64_t seed);
}  // namespace Random
