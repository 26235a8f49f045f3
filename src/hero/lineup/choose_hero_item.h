#pragma once
#include "hero/hero_portrait.h"
#include "ui/item_info.h"
#include "ui/super_grid.h"

// The cell of lists in which the player chooses heroes.
class UIChooseHeroItem : public UISuperGridCell<ItemInfo> {
 public:
  CHILD(HeroPortraitCtrl, portrait);
  OPTIONAL_CHILD(SceneObject, emptyMark);      // for a free slot
  OPTIONAL_CHILD(SceneObject, formationMark);  // the hero is in the line-up, or chosen
  OPTIONAL_CHILD(SceneObject, materialMark);   // a recipe accepts the hero
  OPTIONAL_CHILD(SceneObject, exploringMark);  // marks a hero who is away in a dispatch room
  OPTIONAL_CHILD(Label, chooseNum);            // how many of a stack were chosen
  void Show() override;
  void SetChooseNum(int count);  // hidden for 0

 private:
  std::string toggleDefauleSpriteName_;  // the tick's picture, unless the entry names another
};
