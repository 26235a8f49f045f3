#pragma once
#include "engine/world/particles.h"

// What a particle system leaves out on weak devices, each time it is shown.
class ParticleQuality : public Component {
 public:
  SETTING(bool, activeInLow, false);           // else nothing is seen of it there
  SETTING(float, particlesAmountInLow, 0.5f);  // the share of its most particles
  void UpdateQuality();
  void OnEnabled() override { UpdateQuality(); }

 private:
  void SetHalfEmission();
  void SetFullEmission();
  Handle<ParticleSystem> ps;
  int defaultMaxParticles = 0;
  float defaultEmissionRate = 0;
};

// Stands above a group of effects, and makes them follow the player's choice at once.
class ParticleQualityManager : public Component {
 public:
  static inline bool lowQuality = false;  // the player's choice, for the whole game
  static inline Handle<ParticleQualityManager> instance;
  SETTING(bool, showLowQuality, false);  // one-shot requests
  SETTING(bool, showHighQuality, false);
  void OnCreate() override;
  void Step() override;
  static void UpdateChildren(SceneObject& parent, bool canPlay);  // and starts them anew
};
