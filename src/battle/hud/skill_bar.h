#pragma once
#include "battle/hud/changed.h"
#include "battle/hud/fly_balls.h"
#include "battle/skills/skill_ai.h"
#include "ui/images.h"
#include "ui/particle_effects.h"

class HeroAI;
struct SkillTargetTemplateVO;

// The card of an active skill. The player drags it onto the battlefield to aim and releases it to cast; releasing it over the bar
// casts nothing. A tap shows the description.
class BattleUISkillCtrl : public Component {
 public:
  // A skill that is ready can be dragged even if its hero is silenced or invisible. The cast is refused afterwards.
  enum class CastState { NoSkill, OK, CD, Die, Dizz, Silence, NoMana };
  static inline Handle<BattleUISkillCtrl> selectedSkillCtrl;
  static bool isAiming() { return dragged_ && dragged_->skills_; }
  CHILD(UIImageCtrl, imageIcon);
  CHILD(Sprite, spriteCooldown);  // covers the icon during the cool-down
  CHILD(Label, labelCoolddown);
  CHILD(Label, cooldownCorner);  // length of the cool-down
  CHILD(Label, labelConstMP);
  CHILD(SceneObject, objFullConstMp);
  CHILD(SceneObject, objNotFullConstMp);  // shown while there isn't enough mana
  CHILD(Label, heroLv);
  CHILD(SceneObject, canCastEffect);  // shines while the skill can be cast
  CHILD(SceneObject, cdOkEffect);     // flashes when the cool-down ends
  CHILD(SceneObject, blackDizz);

  void InitSkillCtrl(SkillAIHero* skills);  // null: an empty card
  void ShowEffectCD();
  SkillAIHero* Skills() const { return skills_; }
  CastState State() const;
  int64_t getOwnHeroKey() const;
  void OnClick();
  void OnDragDizzBg();  // called when the player drags the skill of a stunned hero
  void OnDragStart();
  void OnDrag(glm::vec2 units);
  void OnDragEnd();
  void OnOtherFinger() {}  // a second finger doesn't end the drag
  void OnDisabled() override;
  void Step() override;

 private:
  void SelectSkill(bool sel);
  bool IsDragged() const { return dragged_.Get() == this; }
  const SkillTargetTemplateVO& Shape() const;
  SceneObject* DrawAim(glm::vec2 screen) const;
  static void HideAim();
  void PlaySkill();
  void EndDrag();
  Handle<SkillAIHero> skills_;
  Changed<int> secondsLeft_;
  static inline Handle<BattleUISkillCtrl> dragged_;  // the card that is being dragged; there is only one
  static inline Handle<SceneObject> aim_;            // shows where the dragged skill will hit
  float restHeight_ = 0;
};

// The skills of all heroes on posts, and the mana that pays for them. The strongest skills come first.
class BattleSkillBar : public Component {
 public:
  static inline Handle<BattleSkillBar> instance;
  TEMPLATE(BattleUISkillCtrl, skill);
  CHILD(SceneObject, skillTable);
  CHILD(SceneObject, energyCtrl);      // the mana; hidden if there are no skills
  CHILD(SceneObject, cancleSkillObj);  // the area where a skill can be put back
  CHILD(SceneObject, skillTipFrame);
  CHILD(Label, skillTip);
  CHILD(SceneObject, screenSkillTrans);  // parent of the marks that cover the whole screen while a skill is aimed
  CHILD(FlyBallManager, energyBalls);
  CHILD(Sprite, energy);
  CHILD(Label, energyText);
  CHILD(UIParticleEffect, fullEffect);
  void OnCreate() override;
  void OnEnabled() override;  // slides the bar in
  void FlashAllSkill();
  void Step() override;
  void ShowEnergyBall(glm::vec3 from, int mana);  // the mana is added when the ball arrives

 private:
  void ResetSkillUI();
  void ChangeSkillSlider(int maxMana, int curMana);
  std::vector<Handle<BattleUISkillCtrl>> skills_;
  std::optional<glm::vec3> restPlace_;
  Changed<std::pair<int, int>> mana_;
};
