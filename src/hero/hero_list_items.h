#pragma once
#include "hero/hero_portrait.h"
#include "hero/hero_skill_views.h"
#include "ui/collapsible_list.h"
#include "ui/super_grid.h"

// A hero of the tables, or fragments of one, for lists of heroes that the player need not own. The item is a Ptr<HeroData> or a
// Ptr<HeroDebrisData>.
class HeroListItemTmpCtrl : public UISuperGridItemCtrl {
 public:
  CHILD(HeroPortraitCtrl, portrait);
  CHILD(Label, labelLevel);
  CHILD(Label, labelName);
  CHILD(Label, powerValue);
  CHILD(HeroStarQualityCtrl, stars);
  void SetInfo(const UISuperGridItemInfo& info) override;
};

// A skill's name and description. The cell is as high as the texts.
class HeroSkillDesCtrl : public UISuperGridCell<HeroSkillInfo> {
 public:
  CHILD(Label, nameLabel);
  CHILD(Label, descLabel);
  void Show() override;
};

// A skill as a section that can be folded. The list gets a std::vector<HeroSkillInfo>.
class UIHeroSkillItemDetail : public UICollapsibleListItemCtrlBase {
 public:
  CHILD(UIImageCtrl, iconImage);
  CHILD(Label, nameLabel);
  CHILD(Label, pvppve);  // in which battles it works
  CHILD(Label, openCondition);
  CHILD(Label, cooldownTime);
  CHILD(Label, descTitle);
  CHILD(Label, descLabel);
  CHILD(Sprite, contenBg);
  SETTING(float, contentGap, 8);
  void SetData(int itemIndex, const Value& userData) override;
};
