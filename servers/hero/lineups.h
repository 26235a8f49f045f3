#pragma once
#include <map>

#include "hero/lineup/common_formation.h"

// The player's line-ups. The formation is that of the strongest heroes until the player has chosen. The arena has its first
// places, as many as the player's level opens; the campaign opens its own by how far he has come.
struct LineUps {
  std::map<int32_t, CommonFormation::HeroKeys> heroes;  // by the kind of battle; told at login, and changed by the player alone
  CommonFormation::HeroKeys formation;
  bool isChosen = false;
  int32_t slotsTold = 0;  // of the formation
  int32_t inArena = 0;    // places that it has there; the client is told when they become more

  int64_t& Slot(int32_t index);  // of the formation, from 1
};
constexpr int32_t campaignLineup = 2;
// The client's line-ups still name heroes who were used up; their places are empty.
CommonFormation::HeroKeys StillOwned(CommonFormation::HeroKeys heroes);
