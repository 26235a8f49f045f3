#pragma once
#include <map>

#include "hero/lineup/common_formation.h"

// The player's line-ups. Until he chooses heroes, the formation consists of the strongest ones. The arena uses its first places,
// as many as the player's level opens. The campaign opens further places with the player's progress.
struct LineUps {
  // By the kind of battle; sent at the login, and changed only by the player.
  std::map<int32_t, CommonFormation::HeroKeys> heroes;
  CommonFormation::HeroKeys formation;
  bool isChosen = false;
  int32_t slotsTold = 0;  // number of places that the client knows
  int32_t inArena = 0;    // number of places in the arena; the client is told when it rises

  int64_t& Slot(int32_t index);  // a place of the formation, counted from 1
};
constexpr int32_t campaignLineup = 2;
// The client's line-ups may still name heroes who were used up. Their places become empty.
CommonFormation::HeroKeys StillOwned(CommonFormation::HeroKeys heroes);
