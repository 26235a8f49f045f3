#pragma once
#include "club/instance/club_battle_data_center.h"
#include "hero/hero_portrait.h"
#include "ui/super_grid.h"

// A lent hero, or an empty slot. The text below alternates between the owner's name and the hero's power, at the same time on all
// slots.
class ClubFbHeroItem : public UISuperGridCell<Ptr<ClubHeroHelpInfo>> {
 public:
  CHILD(HeroPortraitCtrl, heroPortrait);
  CHILD(SceneObject, emptyMark);
  CHILD(SceneObject, plate);
  CHILD(Label, ownerName);
  CHILD(Label, power);
  CHILD(SceneObject, mySelfMark);  // shown on the player's own hero
  void Show() override;
  void Step() override;
};
using LentHeroes = std::vector<Ptr<ClubHeroHelpInfo>>;
