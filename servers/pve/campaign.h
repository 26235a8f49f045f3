#pragma once
#include "battle/war_messages.h"
#include "staticdata/battle/waves.h"

// What the server keeps of a player's campaign: all waves that were fought, and the boxes that were taken.
struct CampaignState {
  std::map<int32_t, WaveInfo> waves;
  std::map<int32_t, std::set<int32_t>> boxesTaken, eliteBoxesTaken, hardBoxesTaken;  // by level; by chapter
  std::set<int32_t> starRewardsTaken;                                                // BattleStarRewardTemplateVO
  std::set<int32_t> levelsWithBoxes;                                                 // that wait, as the city's dot says;
  std::set<int32_t> chaptersWithBoxes;                                               // rows of BattleChapterTemplateVO
  std::map<int32_t, std::vector<HeroXYInfo>> posts, elitePosts;                      // where the heroes stood, by level
  int32_t fighting = 0;                                                              // the wave that was entered
  int64_t lastFight = 0;                                                             // its number
  int32_t unpaid = 0;                                                                // the wave whose stamina is still due
  std::string knownAs;                                                               // where first winners are named

  WaveInfo& Wave(int32_t id);
  bool IsWon(int32_t id) const;
  int32_t StarsOf(int levelId) const;  // of its normal waves
};
const BattleNormalSetVO& WaveRow(int32_t id);  // throws when there is none
void TellSpecialWave(const WaveInfo& wave);    // after an elite or a nightmare one has changed
RewardsInfo RewardOf(const BattleNormalSetVO& row, bool isFirst,
                     std::span<const RewardSlot> more = {});  // which the player who asks has then

// The stamina of a fight is taken when it begins: whoever leaves the field before, for another line-up, keeps it.
bool CanPayFor(const BattleNormalSetVO& row);  // who enters the field; false: there isn't enough
void PayFor(int32_t waveId);                   // once

// Fights of other modes end with the same report. Their features take it: true when the fight was theirs.
inline std::vector<bool (*)(const BattleNormalSetVO& wave, int32_t stars)> otherFights;

// Heroes earn on another wave from now on; what they have earned so far stays in the store.
void MoveIdleWave(int32_t wave);
int32_t IdleWave();
