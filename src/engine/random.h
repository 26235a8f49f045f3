#pragma once
#include <cstdint>
#include <glm/glm.hpp>
#include <random>

// Random numbers in two streams: Decided for what changes the game, Seen for effects that are only visible. So effects never
// change the course of the game. The same seed gives the same game.
namespace Random {
class Stream {
 public:
  int Whole(int from, int to);           // at least `from`, less than `to`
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
