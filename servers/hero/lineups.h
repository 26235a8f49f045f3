#pragma once
#include <map>

#include "hero/lineup/common_formation.h"

// The player's line-ups. The main one is that of the strongest heroes until the player has chosen.
struct LineUps {
  static constexpr int32_t mainType = 2;
  std::map<int32_t, CommonFormation::HeroKeys> heroes;  // by the kind of battle
  bool isChosen = false;
  int32_t slotsTold = 0;  // of the main one

  CommonFormation::HeroKeys& Main() { return heroes[mainType]; }
  int64_t& Slot(int32_t index);  // from 1
};
