#pragma once
#include "servers/game.h"

int32_t KindOfGem(Player& player, int64_t key);  // 0: the player doesn't own it
int64_t NewestGem(int32_t kind);                 // the present player's newest gem of this kind; 0: he has none

// The effects of a hero's gems in duels: chances and shares, in ten-thousandths.
struct GemPowers {
  int speed = 0, drain = 0, reflection = 0, calm = 0, twice = 0;
  int fourOf = 0;  // the suit of which the hero wears four gems; it has an additional effect
};
GemPowers GemPowersOf(Player& player, int64_t hero);
void TakeOffGems(int64_t hero);  // a hero of the present player
