#pragma once
#include <map>

#include "hero/lineup/common_formation.h"

// The player's line-ups. The main one is that of the strongest heroes until the player has chosen. The arena has its first
// places, as many as the player's level opens; the campaign opens its own by how far he has come.
struct LineUps {
  static constexpr int32_t mainType = 2;
  std::map<int32_t, CommonFormation::HeroKeys> heroes;  // by the kind of battle
  bool isChosen = false;
  int32_t slotsTold = 0;  // of the main one
  int32_t inArena = 0;    // places that it has there; the client is told when they become more

  CommonFormation::HeroKeys& Main() { return heroes[mainType]; }
  int64_t& Slot(int32_t index);  // from 1
};
