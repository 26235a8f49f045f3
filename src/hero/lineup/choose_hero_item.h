#pragma once
#include "hero/hero_portrait.h"
#include "ui/item_info.h"
#include "ui/super_grid.h"

// The cell of the lists in which the player picks heroes.
class UIChooseHeroItem : public UISuperGridCell<ItemInfo> {
 public:
  CHILD(HeroPortraitCtrl, portrait);
  OPTIONAL_CHILD(SceneObject, emptyMark);      // of a free slot
  OPTIONAL_CHILD(SceneObject, formationMark);  // the hero stands in the line-up, or is ticked
  OPTIONAL_CHILD(SceneObject, materialMark);   // a recipe would take it
  OPTIONAL_CHILD(SceneObject, exploringMark);  // marks a hero who is away in a dispatch room
  OPTIONAL_CHILD(Label, chooseNum);            // how many of a stack were chosen
  void Show() override;
  void SetChooseNum(int count);  // none for 0

 private:
  std::string toggleDefauleSpriteName_;  // of the tick, unless the entry has another
};
