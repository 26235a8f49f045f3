#pragma once
#include "battle/war_messages.h"

// What the server keeps of a player's campaign: all waves that were fought, and the boxes that were taken.
struct CampaignState {
  std::map<int32_t, WaveInfo> waves;
  std::map<int32_t, std::set<int32_t>> boxesTaken;  // by level or chapter
  std::set<int32_t> starRewardsTaken;               // BattleStarRewardTemplateVO
  int32_t fighting = 0;                             // the wave that was entered
  int64_t lastFight = 0;                            // its number
  int32_t StarsOf(int levelId) const;
};
