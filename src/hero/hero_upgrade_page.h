#pragma once
#include "hero/hero_material_chooser.h"
#include "hero/hero_skill_views.h"
#include "ui/item_icon.h"

// The way to a hero's next star: the heroes and things that it uses up, and what it brings.
class HeroInfoPanelUpgradePage : public Component {
 public:
  CHILD(HeroStarQualityCtrl, oldStar);
  CHILD(HeroStarQualityCtrl, newStar);
  CHILD(Label, attributeChange1);  // the highest level before
  CHILD(Label, attributeChange2);  // and after
  CHILD(Label, starTexts);         // what each star brings
  CHILD(SceneObject, skillsParent);
  CHILD(UIHeroSkillShowItem, oldSkill);
  CHILD(UIHeroSkillShowItem, newSkill);
  CHILDREN(ChooseHeroNeedMaterialItem, materialItemArray, 3);
  CHILDREN(UIIconCtrl, spendItemImg, 2);
  CHILDREN(Label, spendText, 2);

  void SetData(const Ptr<HeroData>& hero);
  void OnClickMateraialItem(ChooseHeroNeedMaterialItem* item) { item->Choose(*heroData, materialItemArray); }
  void OnUpgradeBtnClicked();

 private:
  void ShowCosts();
  Ptr<HeroData> heroData;
  Row<formulaTemplateVO> heroUpStarSpendTemp;
};
