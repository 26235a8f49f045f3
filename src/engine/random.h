#pragma once
#include <cstdint>
#include <glm/glm.hpp>
#include <random>

// Random numbers in two streams: sparkles that are only seen never change what is decided. The same seed gives the same game.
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
