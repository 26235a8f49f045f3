#pragma once
#include "servers/game.h"

int32_t KindOfGem(Player& player, int64_t key);  // 0: the player has no such one
