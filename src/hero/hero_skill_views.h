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
  std::string openCondition;      // names the level that opens the skill
  bool IsHideSkillLevel = false;  // levels aren't shown

  static HeroSkillInfo Of(int heroId, int heroLv, int slot);  // the skill that the slot holds at this level
  static HeroSkillInfo OfSkill(int skillId, int heroId = 0, int heroLv = 0, int slot = 0);
};
namespace MUtils {
HeroSkillInfo makeHeroSkillInfo(int heroId, int heroLv, int skillId, int skillIndex, int iconId, int skillLv, bool isOpen,
                                const std::string& nameId, const std::string& desId);
}  // namespace MUtils

// One skill. A tap opens its page in UIHeroSkillBookPanel.
class UIHeroSkillShowItem : public Component {
 public:
  CHILD(UIImageCtrl, iconImage);
  OPTIONAL_CHILD(Label, skillLvText);
  OPTIONAL_CHILD(Label, skillNameText);
  OPTIONAL_CHILD(Label, skillDesText);
  OPTIONAL_CHILD(Label, skillOpenConditionsText);
  OPTIONAL_CHILD(SceneObject, lockObg);
  SETTING(bool, canShowSkillInfo, true);
  SETTING(bool, isShowGray, true);  // a closed skill is grey
  SETTING(int, addHeroLv, 0);       // levels that the skill's page adds to the hero's

  void SetData(const HeroSkillInfo& info);  // hidden when there is no such skill
  void LockSkill(bool isLock);
  void OnClick();

 private:
  HeroSkillInfo info_;
};

// A skill and what its levels bring. Opened with a Page and what belongs to it. OfHero: a hero's record, a skill, its slot, and
// levels to add to the hero's. Info: a HeroSkillInfo. Skill: a skill's id. ToCome: nothing, for a slot that has no skill yet.
class UIHeroSkillBookPanel : public UIPanelCtrlBase {
 public:
  enum Page { OfHero = 1, Info = 2, ToCome = 3, Skill = 4 };
  CHILD(UIHeroSkillShowItem, showSkillObj);
  CHILD(SceneObject, skillDown);
  CHILD(Label, skillDesBottom);  // on skillDown
  CHILD(SceneObject, emptyObj);
  void _OnOpen(const Args& args) override;
};
