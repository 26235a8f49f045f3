#pragma once
#include "core/common_define.h"
#include "hero/hero_data_center.h"
#include "hero/hero_portrait.h"
#include "hero/hero_skill_views.h"
#include "ui/item_icon.h"
#include "ui/text_effects.h"

// A hero's main values before and after a change.
class HeroComparisonCtrl : public Component {
 public:
  CHILDREN(Label, before, 6);  // level, power, hit points, attack, defence, attack in tower battles
  CHILDREN(NumberEffect, after, 6);
  CHILD(SceneObject, propertyObj);                    // holds these values; centred if no skill is shown
  CHILD(UIHeroSkillShowItem, skillShowItem);          // the skill that the new level opens or improves
  OPTIONAL_CHILD(UIHeroSkillShowItem, oldSkillItem);  // the skill that the former form had in its place
  void Show(const HeroAttributeBean& from, const HeroAttributeBean& to, bool counts = false);  // `counts`: from the old ones up
  void OnCreate() override { propertyX_ = propertyObj->position.x; }

 private:
  float propertyX_ = 0;
};

// Shows what the next step would make of a hero, and what it costs. Opened with the hero, and its record after the step.
class HeroAdvanceUI : public UIPanelCtrlBase {
 public:
  CHILD(HeroComparisonCtrl, comparison);
  CHILDREN(UIIconCtrl, spentItemIcon, 3);
  CHILDREN(Label, needSpendItemNum, 3);
  void _OnOpen(const Args& args) override;
  void OnClickSureBtn();

 private:
  void ShowCosts();
  Ptr<HeroData> heroData;
  std::vector<RewardSlot> costs_;
};

// Shows what a step or a new star has made of a hero. Opened with the hero's record before and after, and a function to call at
// the close. If the step opens a skill, the hero's page gets HeroAdvanceLockSkill now and HeroAdvancePanelClose at the close.
class HeroAdvanceSuccessPanel : public UIPanelCtrlBase {
 public:
  CHILD(HeroComparisonCtrl, comparison);
  OPTIONAL_CHILD(HeroPortraitCtrl, oldHeroPortrait);
  OPTIONAL_CHILD(HeroPortraitCtrl, newHeroPortrait);
  void _OnOpen(const Args& args) override;
  void _OnClose() override;
  void OnClick();
  void OnCreate() override { skillSize_ = comparison->skillShowItem->Owner().scale; }

 private:
  Routine PresentSkill();
  // The skill that the step opens, its place among the three of its kind, and the kind (2: for duels). All 0: none.
  std::array<int, 3> changeSkill_{};
  glm::vec3 skillSize_{1};
  Routine opening_;
  VoidDelegate OnCloseEvent;
};

// Shows how a hero awakens: first the old form, then an effect, then the new form. Opened with the hero's record before and
// after.
class UIAwakeModelShowPanel : public UIPanelCtrlBase {
 public:
  CHILD(HeroPortraitCtrl, hero);
  CHILD(UIParticleEffect, awakeEffect);
  CHILD(SceneObject, confirmBtn);
  SETTING(float, awakeEffectPlayDuration, 1);  // seconds
  void _OnOpen(const Args& args) override;
  void _OnClose() override;

 private:
  Routine Awaken(Ptr<HeroAttributeBean> before, Ptr<HeroAttributeBean> after);
  Routine awakening_;
  float entrance_ = 1;  // seconds
};
