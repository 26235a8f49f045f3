#pragma once
#include "servers/game.h"

// Some players of the sample world have no account: nobody plays them, so their features answer for them.
bool LivesHere(Player& player);
Player* AccountOf(int64_t key);        // who is played by somebody; null: he isn't, or the server has made him up
int64_t SincePlaying(Player& player);  // ms since he was there
