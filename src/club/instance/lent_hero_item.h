#pragma once
#include "club/instance/club_battle_data_center.h"
#include "hero/hero_portrait.h"
#include "ui/super_grid.h"

// A hero whom somebody lends, or a place for one. Under it the owner's name and the hero's power take turns, on all of them in
// step.
class ClubFbHeroItem : public UISuperGridCell<Ptr<ClubHeroHelpInfo>> {
 public:
  CHILD(HeroPortraitCtrl, heroPortrait);
  CHILD(SceneObject, emptyMark);
  CHILD(SceneObject, plate);
  CHILD(Label, ownerName);
  CHILD(Label, power);
  CHILD(SceneObject, mySelfMark);  // the player has lent it
  void Show() override;
  void Step() override;
};
using LentHeroes = std::vector<Ptr<ClubHeroHelpInfo>>;
