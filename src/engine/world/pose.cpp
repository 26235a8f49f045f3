/*
 * Blends postures and turns them into joint positions. Clip::At picks the two keys around a time
 * and mixes their poses; Stance::Of then builds the body from the hips upward, each part resting
 * on the one before it.
 */
#include "engine/world/pose.h"

#include <algorithm>
#include <cmath>
#include <cstring>

Pose Mix(const Pose& a, const Pose& b, float share) {
  // Both poses are treated as plain rows of floats, so Pose may hold nothing but floats.
  constexpr size_t count = sizeof(Pose) / sizeof(float);
  float from[count], to[count];
  std::memcpy(from, &a, sizeof a);
  std::memcpy(to, &b, sizeof b);
  for (size_t i = 0; i < count; ++i) from[i] += (to[i] - from[i]) * share;
  Pose mixed;
  std::memcpy(&mixed, from, sizeof mixed);
  return mixed;
}

Stance Stance::Of(const Pose& pose) {
  using glm::vec3;
  constexpr vec3 right{1, 0, 0}, up{0, 1, 0}, ahead{0, 0, 1};
  auto about = [](vec3 axis, float degrees) { return glm::angleAxis(glm::radians(degrees), axis); };
  Stance at;
  at.base = about(right, -pose.fall);
  at.hips = at.base * vec3(0, 50 + pose.rise, 0) + vec3(0, 0, pose.step);
  at.trunk = at.base * about(up, pose.twist) * about(right, pose.lean) * about(ahead, -pose.sway);
  at.chest = at.hips + at.trunk * vec3(0, 36, 0);
  at.middle = glm::mix(at.hips, at.chest, 0.6f);
  at.headTurn = at.base * about(up, pose.twist * 0.5f + pose.look) * about(right, pose.lean * 0.4f + pose.nod) *
                about(ahead, -pose.sway * 0.5f);
  at.head = at.chest + at.trunk * vec3(0, 8, 0) + at.headTurn * vec3(0, 31, 2);
  for (int i : {0, 1}) {
    float side = i ? -1 : 1;
    auto& arm = i ? pose.leftArm : pose.rightArm;
    auto& leg = i ? pose.leftLeg : pose.rightLeg;
    auto limb = [&](Bones& bones, vec3 from, glm::quat hangs, float swing, float bend, float upper, float lower) {
      bones.from = from;
      // A bone hangs down at 0, and a swing of 90 points it straight ahead. The bend is added to
      // the swing for the lower bone.
      bones.joint = from + hangs * about(right, -swing) * vec3(0, -upper, 0);
      bones.last = hangs * about(right, -swing - bend);
      bones.to = bones.joint + bones.last * vec3(0, -lower, 0);
    };
    limb(at.arms[i], at.chest + at.trunk * vec3(19 * side, -5, 0), at.trunk * about(ahead, arm.spread * side), arm.swing,
         arm.bend, 18, 17);
    // The bend of a leg is negated, so that a knee folds backward where an elbow folds forward.
    limb(at.legs[i], at.hips + at.base * about(up, pose.twist * 0.4f) * vec3(9 * side, 2, 0),
         at.base * about(ahead, leg.spread * side), leg.swing, -leg.bend, 23, 20);
  }
  return at;
}

Pose Clip::At(float time) const {
  // The keys must be in order of time, and there must be at least one. Before the first key and
  // after the last, that key's pose holds.
  auto after = std::find_if(keys.begin(), keys.end(), [&](auto& key) { return key.time > time; });
  if (after == keys.begin()) return keys.front().pose;
  auto& before = after[-1];
  if (after == keys.end()) return before.pose;
  float share = (time - before.time) / (after->time - before.time);
  // The curve starts and ends each stretch gently: a quarter of the way in time is about 0.16 of
  // the way in posture.
  return Mix(before.pose, after->pose, share * share * (3 - 2 * share));
}
