#pragma once
#include "hero/hero_material_chooser.h"
#include "hero/hero_refund.h"
#include "hero/hero_skill_views.h"
#include "ui/item_icon.h"
#include "ui/super_grid.h"

// What one of a hero's stars brings: attributes, or a skill.
class HeroUpgradeInstructionCtrl : public UISuperGridCell<HeroDataCenter::HeroUpgradeInstruction> {
 public:
  CHILD(Label, title1);
  CHILD(Label, title2);  // the kind of battle that a skill serves
  CHILD(Label, desc);
  CHILD(Sprite, descBg);
  static int GetSkillId(const HeroTemplateVO& hero, int skillOpenSign);
  void Show() override;
};

// The page for a hero's next star: the heroes and things that it uses up, and what it brings.
class HeroInfoPanelUpgradePage : public Component {
 public:
  CHILD(HeroStarQualityCtrl, oldStar);
  CHILD(HeroStarQualityCtrl, newStar);
  CHILD(Label, attributeChange1);  // the attributes that a star adds for every hero
  CHILD(Label, attributeChange2);  // the highest level that the new star allows
  CHILD(UISuperGrid, starGrid);    // the gains of each star
  TEMPLATE(HeroUpgradeInstructionCtrl, starRow);
  CHILD(SceneObject, skillsParent);
  CHILD(UIHeroSkillShowItem, oldSkill);
  CHILD(UIHeroSkillShowItem, newSkill);
  CHILDREN(ChooseHeroNeedMaterialItem, materialItemArray, 3);
  CHILDREN(UIIconCtrl, spendItemImg, 2);
  CHILDREN(Label, spendText, 2);

  void SetData(const Ptr<HeroData>& hero);
  void OnClickMateraialItem(ChooseHeroNeedMaterialItem* item) { item->Choose(*heroData, materialItemArray); }
  void OnUpgradeBtnClicked();
  bool CouldRise() const;  // the player has all that it takes
  void OnComposeRebackMsg(Ptr<GC_Sys_Reward_Msg> message) { composeRebackMsg.Keep(message); }
  void OnShowHeroClose() { composeRebackMsg.Show(); }  // called when the new star has been presented

 private:
  void ShowCosts();
  HeroRefund composeRebackMsg;
  Ptr<HeroData> heroData;
  Row<formulaTemplateVO> heroUpStarSpendTemp;
};
