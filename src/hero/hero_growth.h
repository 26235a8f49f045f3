#pragma once
#include "hero/hero_data_center.h"

// Whether a growth step is possible now, with what the player has: for red dots and buttons.
namespace HeroDataCenter {
bool CouldStrength(const HeroData& hero);       // from the role's pool of experience
bool CouldLevelUp(const HeroData& hero);        // with items and gold
bool HeroCanSpecialLvUp(int heroLv);            // the same for a level that is a step
bool CouldAwaken(const HeroData& hero);
bool DoesHeroHasAwaken(const HeroTemplateVO& hero);
bool IsHeroTrained(const HeroData& hero);       // raised at all
}  // namespace HeroDataCenter
