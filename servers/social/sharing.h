#pragma once
#include "servers/game.h"

std::string InviterOf(GameServer::Player& player);  // the name of the player who has invited him; usually empty
