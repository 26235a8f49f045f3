#pragma once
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
  CHILD(SceneObject, propertyObj);            // all these; in the middle when there is no skill
  CHILD(UIHeroSkillShowItem, skillShowItem);  // that the new level opens or improves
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

// What a step, a new star or its awakening has made of a hero. Opened with the hero before and after.
class HeroAdvanceSuccessPanel : public UIPanelCtrlBase {
 public:
  CHILD(HeroComparisonCtrl, comparison);
  OPTIONAL_CHILD(HeroPortraitCtrl, oldHeroPortrait);
  OPTIONAL_CHILD(HeroPortraitCtrl, newHeroPortrait);
  void _OnOpen(const Args& args) override;
  void _OnClose() override;
  void OnClick() {
    if (!opening_.Running()) CloseClick();
  }
  void OnCreate() override { skillSize_ = comparison->skillShowItem->Owner().scale; }

 private:
  Routine PresentSkill();
  glm::vec3 skillSize_{1};
  Routine opening_;
};
