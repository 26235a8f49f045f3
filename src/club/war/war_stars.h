#pragma once
#include "club/war/club_war.h"
#include "hero/hero_portrait.h"
#include "ui/super_grid.h"

// The stars of a city that have been taken.
class ClubWarStarCtrl : public Component {
 public:
  CHILDREN(Sprite, starSpriteArray, 3);
  void SetStar(int star, int firstNew = 0);  // the stars before firstNew were taken earlier and have another colour
};

// A hero who defends a city.
class ClubWarCityHeroCtrl : public UISuperGridCell<ClubFightCityHeroInfo> {
 public:
  CHILD(HeroPortraitCtrl, heroCtrl);
  SETTING(bool, showsGrowth, true);  // whether the hero's stars and steps are shown
  void Show() override;
};
