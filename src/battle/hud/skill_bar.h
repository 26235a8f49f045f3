#pragma once
#include "battle/hud/changed.h"
#include "battle/hud/fly_balls.h"
#include "battle/skills/skill_ai.h"
#include "ui/images.h"
#include "ui/particle_effects.h"

class HeroAI;
struct SkillTargetTemplateVO;

// The active skill of a hero on a post. Dragged onto the battlefield it is aimed, and let go there it is cast; over the bar it is
// not. A tap tells what it does.
class BattleUISkillCtrl : public Component {
 public:
  // A skill that is ready can be dragged, also while its hero is silenced or unseen: the field refuses it then.
  enum class CastState { NoSkill, OK, CD, Die, Dizz, Silence, NoMana };
  static inline Handle<BattleUISkillCtrl> selectedSkillCtrl;
  static bool isAiming() { return dragged_ && dragged_->skills_; }
  CHILD(UIImageCtrl, imageIcon);
  CHILD(Sprite, spriteCooldown);  // over the icon while the skill rests
  CHILD(Label, labelCoolddown);
  CHILD(Label, cooldownCorner);  // how long it rests
  CHILD(Label, labelConstMP);
  CHILD(SceneObject, objFullConstMp);
  CHILD(SceneObject, objNotFullConstMp);  // while its price isn't there
  CHILD(Label, heroLv);
  CHILD(SceneObject, canCastEffect);  // shines while it can be cast
  CHILD(SceneObject, cdOkEffect);     // flashes once when it can be again
  CHILD(SceneObject, blackDizz);

  void InitSkillCtrl(SkillAIHero* skills);  // null: it is empty
  void ShowEffectCD();
  SkillAIHero* Skills() const { return skills_; }
  CastState State() const;
  int64_t getOwnHeroKey() const;
  void OnClick();
  void OnDragDizzBg();  // called when the player drags the skill of a stunned hero
  void OnDragStart();
  void OnDrag(glm::vec2 units);
  void OnDragEnd();
  void OnOtherFinger() {}  // doesn't end the drag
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
  static inline Handle<BattleUISkillCtrl> dragged_;  // the skill that the player drags; only one at a time
  static inline Handle<SceneObject> aim_;            // shows where the dragged skill would come down
  float restHeight_ = 0;
};

// The skills of all heroes on posts, the mightiest first, and what pays for them.
class BattleSkillBar : public Component {
 public:
  static inline Handle<BattleSkillBar> instance;
  TEMPLATE(BattleUISkillCtrl, skill);
  CHILD(SceneObject, skillTable);
  CHILD(SceneObject, energyCtrl);      // the mana that pays for skills; hidden while there are no skills
  CHILD(SceneObject, cancleSkillObj);  // where a skill is put back
  CHILD(SceneObject, skillTipFrame);
  CHILD(Label, skillTip);
  CHILD(SceneObject, screenSkillTrans);  // the place below the drawings that a skill shows while the player aims it
  CHILD(FlyBallManager, energyBalls);
  CHILD(Sprite, energy);
  CHILD(Label, energyText);
  CHILD(UIParticleEffect, fullEffect);
  void OnCreate() override;
  void OnEnabled() override;  // lets the bar slide in
  void FlashAllSkill();
  void Step() override;
  void ShowEnergyBall(glm::vec3 from, int mana);  // is added when it arrives

 private:
  void ResetSkillUI();
  void ChangeSkillSlider(int maxMana, int curMana);
  std::vector<Handle<BattleUISkillCtrl>> skills_;
  std::optional<glm::vec3> restPlace_;
  Changed<std::pair<int, int>> mana_;
};
