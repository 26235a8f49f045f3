#pragma once
#include "servers/game.h"

std::string InviterOf(GameServer::Player& player);  // the name of whose code he came with; none for most
