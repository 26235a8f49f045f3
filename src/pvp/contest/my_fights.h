#pragma once
#include "hero/lineup/lineup_messages.h"

// About the player's fights in today's contest.
namespace CompetitionDataCenter {
std::vector<ArenaEmbattleInfo> GetMyCurArenaHeroOn();  // the player's heroes in his last fight
int GetSumOfRoundNum();                                // how many of his fights are over
}  // namespace CompetitionDataCenter
