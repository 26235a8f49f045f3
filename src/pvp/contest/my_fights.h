#pragma once
#include "hero/lineup/lineup_messages.h"

// Of the player's fights in today's contest.
namespace CompetitionDataCenter {
std::vector<ArenaEmbattleInfo> GetMyCurArenaHeroOn();  // with whom he fights the last one
int GetSumOfRoundNum();                                // those that are over
}  // namespace CompetitionDataCenter
