#pragma once
#include "engine/ui/widgets.h"

// A number that jumps up when it changes. Some go after a while.
class BattleBehaviorCombo : public Component {
 public:
  SETTING(float, lifeTime, 0);  // seconds; 0: it stays
  void Init();
  void Step() override;

 private:
  float timer_ = -1;
  size_t frame_ = 0;
};

// What a hero has dealt since it came into the fight, and how often it hit in this round.
class PvpPanelDamageCtrl : public Component {
 public:
  CHILD(Label, DamageLab);
  CHILD(SceneObject, ComboNumWidget);
  CHILD(Label, ComboNum);
  CHILD(BattleBehaviorCombo, combo);
  void ShowDamage(int64_t damage, int roundIndex, int64_t battleHeroKey);

 private:
  int hitTimes_ = 0, round_ = 0;
  int64_t hero_ = 0, sum_ = 0;
};

// The fighting hero's skills; the one that is cast springs up.
class PvpPanelSkill : public Component {
 public:
  CHILDREN(SceneObject, skills, 3);
  void Init(int skillNum);
  void ScaleSkillIcon(int index);  // from 1
};
