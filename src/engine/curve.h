#pragma once
#include <vector>

// A value that changes over time, given by keys. Between two keys the curve is a cubic with the slopes of the keys.
struct Curve {
  struct Key {
    float time, value;
    float in = 0, out = 0;  // slopes before and after it
  };
  enum class Wrap { Clamp, Loop, PingPong };  // how the curve goes on before the first key and after the last
  std::vector<Key> keys;                      // in order of time
  Wrap wrap = Wrap::Clamp;

  float At(float time) const;
  // A curve through these points that doesn't overshoot between them.
  static Curve Through(std::initializer_list<std::pair<float, float>> points);
};
