#pragma once
#include "servers/game.h"

// Whether the player is a resident. Residents belong to the sample world and have no account. Nobody plays them, so the features
// act for them.
bool LivesHere(Player& player);
Player* AccountOf(int64_t key);        // the player, if he has an account; null: a resident or a computer player
int64_t SincePlaying(Player& player);  // milliseconds since he was last online
