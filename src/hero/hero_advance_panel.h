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
  CHILD(SceneObject, propertyObj);                    // all these; in the middle when there is no skill
  CHILD(UIHeroSkillShowItem, skillShowItem);          // the skill that the new level opens or improves
  OPTIONAL_CHILD(UIHeroSkillShowItem, oldSkillItem);  // the skill that the former form had in its place
  void Show(const HeroAttributeBean& from, const HeroAttributeBean& to, bool counts = false);  // up, before the player's eyes
  void OnCreate() override { propertyX_ = propertyObj->position.x; }

 private:
  float propertyX_ = 0;
};

// What a step would make of a hero, and what it costs. Opened with the hero and what it would be.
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

// What a step or a new star has made of a hero. Opened with the hero before and after, and with what is called at the close. Of a
// skill that a step brings it tells the hero's page: HeroAdvanceLockSkill, and HeroAdvancePanelClose once the player has seen it.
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
  // That the step brings: the skill, its place among the three of its kind, and 2 for those of duels; 0 for none.
  std::array<int, 3> changeSkill_{};
  glm::vec3 skillSize_{1};
  Routine opening_;
  VoidDelegate OnCloseEvent;
};

// A hero awakens: it enters as it was, light gathers, and there it stands in its true form. Opened with the hero before and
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
