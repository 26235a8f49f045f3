#pragma once
#include "servers/game.h"

int32_t KindOfGem(Player& player, int64_t key);  // 0: the player has no such one
int64_t NewestGem(int32_t kind);                 // of the player who asks; 0: he has none

// What those that a hero wears do in duels: chances and parts, in ten-thousandths.
struct GemPowers {
  int speed = 0, drain = 0, reflection = 0, calm = 0, twice = 0;
  int fourOf = 0;  // a suit that is complete, with a gift of its own
};
GemPowers GemPowersOf(Player& player, int64_t hero);
void TakeOffGems(int64_t hero);  // of the player who asks
