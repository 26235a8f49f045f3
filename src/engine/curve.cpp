/*
 * Evaluates a keyed curve as cubic Hermite pieces, and builds such a curve from bare points by
 * choosing a slope for the keys between the ends.
 */
#include "engine/curve.h"

#include <algorithm>
#include <cmath>

float Curve::At(float time) const {
  if (keys.empty()) return 0;
  float first = keys.front().time, length = keys.back().time - first;
  if (length <= 0) return keys.front().value;
  if (wrap != Wrap::Clamp) {
    float turns = (time - first) / length, part = turns - std::floor(turns);
    // PingPong runs odd turns backwards: with keys from 0 to 2, time 2.5 is turn 1.25, so part
    // 0.25 becomes 0.75 and the time 1.5.
    if (wrap == Wrap::PingPong && static_cast<int64_t>(std::floor(turns)) % 2 != 0) part = 1 - part;
    time = first + part * length;
  }
  time = std::clamp(time, first, first + length);
  // The search leaves out the first and last key, so `from` and `to` both exist even at the ends.
  auto to = std::upper_bound(keys.begin() + 1, keys.end() - 1, time, [](float at, const Key& key) { return at < key.time; });
  auto from = to - 1;
  float span = to->time - from->time;
  if (span <= 0) return to->value;
  float t = (time - from->time) / span, t2 = t * t, t3 = t2 * t;
  return (2 * t3 - 3 * t2 + 1) * from->value + (t3 - 2 * t2 + t) * span * from->out + (3 * t2 - 2 * t3) * to->value +
         (t3 - t2) * span * to->in;
}

Curve Curve::Through(std::initializer_list<std::pair<float, float>> points) {
  Curve curve;
  for (auto& [time, value] : points) curve.keys.push_back({time, value});
  for (size_t i = 1; i + 1 < curve.keys.size(); ++i) {
    auto &before = curve.keys[i - 1], &key = curve.keys[i], &after = curve.keys[i + 1];
    // The harmonic mean leans towards the gentler side: slopes 1 and 3 give 1.5.
    float rises = (key.value - before.value) / (key.time - before.time),
          goesOn = (after.value - key.value) / (after.time - key.time);
    // At a peak or in a valley the slope stays 0.
    if (rises * goesOn > 0) key.in = key.out = 2 * rises * goesOn / (rises + goesOn);
  }
  return curve;
}
