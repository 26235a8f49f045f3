#pragma once
#include <span>

#include "ui/particle_effects.h"

// Lets its object spring up and come to rest, each time when Init is called.
class BattleBehavior : public Component {
 public:
  OPTIONAL_CHILD(SceneObject, damageTransform);  // the object that springs up, if not the one with this component
  void Init();
  void Step() override;

 protected:
  BattleBehavior(std::span<const float> sizes, float hidesAfter) : sizes_(sizes), hidesAfter_(hidesAfter) {}

 private:
  SceneObject& Scaled() const { return damageTransform ? *damageTransform : Owner(); }
  std::span<const float> sizes_;
  float hidesAfter_;  // seconds; 0: it stays
  float timer_ = 0;
  size_t frame_ = 0;
};
class BattleBehaviorCombo : public BattleBehavior {
 public:
  BattleBehaviorCombo();
  void Init(Label& labelCombo);  // labelCombo: the label that springs up
};
class BattleBehaviorDamage : public BattleBehavior {
 public:
  BattleBehaviorDamage();
};
class BattleBehaviorPlannnerTalk : public BattleBehavior {
 public:
  BattleBehaviorPlannnerTalk();
};

// The damage that a hero has dealt since it entered the fight, and how often it has hit in this round.
class PvpPanelDamageCtrl : public Component {
 public:
  CHILD(Label, DamageLab);
  CHILD(SceneObject, ComboNumWidget);
  CHILD(Label, ComboNum);
  CHILD(BattleBehaviorCombo, combo);
  CHILD(SceneObject, effectRoot);
  TEMPLATE(UIParticleEffect, comboEffectTemp);
  void ShowDamage(int64_t damage, int roundIndex, int64_t battleHeroKey);
  void ResetDamage() {
    hero_ = sum_ = 0;
    round_ = hitTimes_ = 0;
  }

 private:
  void PlayOnceEffect();
  int hitTimes_ = 0, round_ = 0;
  int64_t hero_ = 0, sum_ = 0;
  std::vector<Handle<UIParticleEffect>> effects_;  // used again and again
};

// The fighting hero's skills in a row; the one that is cast springs up.
class PvpPanelSkill : public Component {
 public:
  CHILDREN(SceneObject, skills, 3);
  CHILDREN(SceneObject, arrows, 2);  // before the second and the third skill
  void Init(int skillNum);
  void ScaleSkillIcon(int index);  // index: 1 or 2; all others stand for the third skill

 private:
  void ScaleSkillIconOver();
  Handle<SceneObject> currentCtrl_;
};
