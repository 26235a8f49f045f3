#pragma once
#include "engine/world/particles.h"

// Reduces a particle system while the player has chosen low quality. This is updated each time the system is shown.
class ParticleQuality : public Component {
 public:
  SETTING(bool, activeInLow, false);           // whether the effect is visible at all in low quality
  SETTING(float, particlesAmountInLow, 0.5f);  // part of the normal maximum of particles
  void UpdateQuality();
  void OnEnabled() override { UpdateQuality(); }

 private:
  void SetHalfEmission();
  void SetFullEmission();
  Handle<ParticleSystem> ps;
  int defaultMaxParticles = 0;
  float defaultEmissionRate = 0;
};

// Stands above a group of effects and applies a new choice of the player to them at once.
class ParticleQualityManager : public Component {
 public:
  static inline bool lowQuality = false;  // the player's choice, for the whole game
  static inline Handle<ParticleQualityManager> instance;
  SETTING(bool, showLowQuality, false);  // setting one of these to true switches the quality once
  SETTING(bool, showHighQuality, false);
  void OnCreate() override;
  void Step() override;
  static void UpdateChildren(SceneObject& parent, bool canPlay);  // also restarts the effects
};
