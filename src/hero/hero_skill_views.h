#pragma once
#include "hero/hero_skills.h"
#include "ui/images.h"
#include "ui/panel.h"

// A skill as it is shown.
struct HeroSkillInfo {
  int heroId = 0, heroLv = 0;
  int skillId = 0;     // 0: there is none
  int skillIndex = 0;  // the hero's slot, 1 to 6; 0: the skill alone, open
  int iconID = 0;
  int skillLv = 0;
  bool isOpen = false;
  std::string skillName, skillDesc;
  std::string openCondition;      // the level that it waits for
  bool IsHideSkillLevel = false;  // nothing is said of levels

  static HeroSkillInfo Of(int heroId, int heroLv, int slot);  // the skill that the slot holds at this level
  static HeroSkillInfo OfSkill(int skillId, int heroId = 0, int heroLv = 0, int slot = 0);
};
namespace MUtils {
HeroSkillInfo makeHeroSkillInfo(int heroId, int heroLv, int skillId, int skillIndex, int iconId, int skillLv, bool isOpen,
                                const std::string& nameId, const std::string& desId);
}  // namespace MUtils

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
