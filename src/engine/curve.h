#pragma once
#include <vector>

// A value over time, by keys: between two of them it is a smooth cubic that leaves and enters with their slopes.
struct Curve {
  struct Key {
    float time, value;
    float in = 0, out = 0;  // slopes before and after it
  };
  enum class Wrap { Clamp, Loop, PingPong };  // what holds before the first key and after the last
  std::vector<Key> keys;                      // in order of time
  Wrap wrap = Wrap::Clamp;

  float At(float time) const;
  // From point to point without overshooting.
  static Curve Through(std::initializer_list<std::pair<float, float>> points);
};
