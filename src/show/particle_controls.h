#pragma once
#include "engine/world/particles.h"

// Scales a whole effect, its places, sizes and speeds, always from what they were at first.
class ParticleSize : public Component {
 public:
  SETTING(float, particlesSize, 1);
  void Resize(float size, bool init = false);  // init: it plays anew
  void UpdateSize(bool init);

 private:
  struct Part {
    Handle<SceneObject> object;
    glm::vec3 position, scale;
    Handle<ParticleSystem> system;
    std::vector<float> size, speed;
  };
  std::vector<Part> parts_;
};

// Turns particles at their start.
class ParticleRotate : public Component {
 public:
  SETTING(float, angle, 0);  // radians
  void Rotate(float by);
  void OnEnabled() override { Rotate(angle); }

 private:
  std::optional<std::vector<float>> originRotate_;
};
