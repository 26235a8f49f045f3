/*
 * Gives other code a copy of a player's friend list, so changing the result doesn't change the
 * friendships.
 */
#pragma once
#include "servers/game.h"

std::vector<int64_t> FriendsOf(Player& player);
