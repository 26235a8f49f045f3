#pragma once
#include <array>
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>
#include <string_view>
#include <vector>

// The posture of a figure. With all values 0 it stands upright. Angles are in degrees, lengths in the figure's own units; it is
// 170 of them high.
struct Pose {
  struct Limb {
    float swing = 0;   // forward
    float spread = 0;  // to its side
    float bend = 0;    // of the elbow or knee
  };
  float rise = 0, step = 0;             // up and forward from its place
  float lean = 0, sway = 0, twist = 0;  // of the trunk: forward, to its right, about itself
  float nod = 0, look = 0;              // of the head: down, to its right
  float fall = 0;                       // of the whole figure, backward
  float grip = 90;                      // between forearm and weapon
  float cheer = 0;                      // 1 laughs, -1 has its eyes shut
  Limb rightArm{10, 12, 20}, leftArm{10, 12, 20}, rightLeg{0, 6, 0}, leftLeg{0, 6, 0};
};
// Where the parts of a figure are in a pose, from its feet: x to its right, y up, z ahead. Right limbs come first.
struct Stance {
  struct Bones {
    glm::vec3 from, joint, to;
    glm::quat last;  // rotation of the lower bone
  };
  std::array<Bones, 2> arms, legs;
  glm::quat base, trunk, headTurn;
  glm::vec3 hips, middle, chest, head;
  static Stance Of(const Pose& pose);
};
Pose Mix(const Pose& a, const Pose& b, float share);

// A movement with a name. It consists of poses with their times, and the figure moves smoothly from one to the next.
struct Clip {
  struct Key {
    float time;
    Pose pose;
  };
  std::string_view name;
  float length;  // seconds
  bool loops;
  std::vector<Key> keys;
  bool forArchers = false;  // a version of the movement for archers only
  Pose At(float time) const;

  static const Clip* Find(std::string_view name, bool forArchers = false);  // null: there is no such movement
};
