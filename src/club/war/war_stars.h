#pragma once
#include "engine/ui/widgets.h"

// The stars of a city, as far as they are taken.
class ClubWarStarCtrl : public Component {
 public:
  CHILDREN(Sprite, starSpriteArray, 3);
  void SetStar(int star, int firstNew = 0);  // those before firstNew were taken earlier
};

// A hero who defends a city; null: nobody stands there.
class HeroPortraitCtrl;
struct ClubFightCityHeroInfo;
void ShowDefender(HeroPortraitCtrl& card, const ClubFightCityHeroInfo* hero);
