#pragma once
#include "hero/hero_skills.h"
#include "ui/images.h"
#include "ui/panel.h"

// A skill of a hero: its slot, and what it is at the hero's level.
struct HeroSkillInfo {
  int heroId = 0;
  int heroLv = 0;
  int slot = 0;  // 1 to 6; 0: the skill alone, open
  int skillId = 0;

  static HeroSkillInfo Of(int heroId, int heroLv, int slot);  // skill 0 when the slot has none
  bool IsOpen() const { return slot == 0 || HeroDataCenter::GetHeroSkillIsOpen(heroId, heroLv, slot); }
};

// One skill. A tap opens the book at it.
class UIHeroSkillShowItem : public Component {
 public:
  CHILD(UIImageCtrl, iconImage);
  OPTIONAL_CHILD(Label, skillLvText);
  OPTIONAL_CHILD(Label, skillNameText);
  OPTIONAL_CHILD(Label, skillDesText);
  OPTIONAL_CHILD(Label, skillOpenConditionsText);
  OPTIONAL_CHILD(SceneObject, lockObg);
  SETTING(bool, canShowSkillInfo, true);
  SETTING(bool, isShowGray, true);  // a closed one
  SETTING(int, addHeroLv, 0);       // by which the book looks ahead

  void SetData(const HeroSkillInfo& info);  // hidden when there is no such skill
  void LockSkill(bool isLock);
  void OnClick();

 private:
  HeroSkillInfo info_;
};

// A skill with all that its levels bring. Opened with one of these: a hero's record, a skill, its slot and levels to add to the
// hero's; a HeroSkillInfo; nothing, and it speaks of skills that are still to come; a skill alone.
class UIHeroSkillBookPanel : public UIPanelCtrlBase {
 public:
  enum Page { OfHero = 1, Info = 2, ToCome = 3, Skill = 4 };
  CHILD(UIHeroSkillShowItem, showSkillObj);
  CHILD(SceneObject, skillDown);
  CHILD(Label, skillDesBottom);  // on it
  CHILD(SceneObject, emptyObj);
  void _OnOpen(const Args& args) override;
};
