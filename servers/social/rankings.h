#pragma once
#include "player/rankings.h"
#include "servers/game.h"
#include "staticdata/shared/social.h"

// Features tell what they rank their players by, unless it can be seen from the heroes: how far somebody has come in the tower.
void SetRankScore(Player& player, ERankingType type, int64_t score);
std::vector<RankInfo> RankListOf(ERankingType type);  // everybody who has a place
