#pragma once
#include "hero/hero_portrait.h"
#include "pve/tavern/tavern.h"
#include "ui/super_grid.h"

// A condition for heroes who are to be sent away. It is lit once one of them meets it.
class TavernConditionItem : public UISuperGridCell<TavernQuestDataCenter::ConditionInfo> {
 public:
  OPTIONAL_CHILD(Sprite, conditionIcon);
  CHILD(HeroStarQualityCtrl, conditionStar);
  CHILD(SceneObject, toggle);
  void Show() override;
  void OnClickCondition();

 private:
  void FitStars();
};
