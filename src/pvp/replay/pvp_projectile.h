#pragma once
#include "engine/component.h"
#include "show/effect_data.h"

class PvpActorAI;

// Carries a blow to the place where its target stood. The record already says that it hits.
class PvpAttackAI : public Component {
 public:
  static bool ShootBulletPVP(EffectData& effect, PvpActorAI& from, PvpActorAI* to);  // false: there is no target
  void Step() override;

 private:
  Handle<PvpActorAI> actorFrom_;
  Handle<EffectData> effectData_;
  glm::vec3 posTo_{0};
  float moveSpeed_ = 0;
};
