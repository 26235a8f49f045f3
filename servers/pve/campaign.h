#pragma once
#include "battle/war_messages.h"
#include "staticdata/battle/waves.h"

// A player's campaign: the waves that he has fought, and the boxes that he has taken.
struct CampaignState {
  std::map<int32_t, WaveInfo> waves;
  std::map<int32_t, std::set<int32_t>> boxesTaken, eliteBoxesTaken, hardBoxesTaken;  // boxesTaken by level, the others by chapter
  std::set<int32_t> starRewardsTaken;                                                // rows of BattleStarRewardTemplateVO
  std::set<int32_t> levelsWithBoxes;    // levels with a box that can be opened; the city's red dot depends on them
  std::set<int32_t> chaptersWithBoxes;  // the same for chapters, rows of BattleChapterTemplateVO
  std::map<int32_t, std::vector<HeroXYInfo>> posts, elitePosts;  // the heroes' posts, by level
  int32_t fighting = 0;                                          // the wave that the player has entered
  int64_t lastFight = 0;                                         // the number of the last fight
  int32_t unpaid = 0;                                            // the wave whose stamina hasn't been paid yet
  std::string knownAs;                                           // the player's name in the lists of first winners

  WaveInfo& Wave(int32_t id);
  bool IsWon(int32_t id) const;
  int32_t StarsOf(int levelId) const;  // of the level's normal waves
};
const BattleNormalSetVO& WaveRow(int32_t id);  // throws if there is none
void TellSpecialWave(const WaveInfo& wave);    // called when an elite or nightmare wave has changed
RewardsInfo RewardOf(const BattleNormalSetVO& row, bool isFirst,
                     std::span<const RewardSlot> more = {});  // further rewards of the fight

// The stamina for a fight is paid when it begins. A player who leaves the field before that, for example to change his line-up,
// keeps it.
bool CanPayFor(const BattleNormalSetVO& row);  // called when a player enters the field; false: he has too little stamina
void PayFor(int32_t waveId);                   // does nothing if it was paid before

// Fights of other modes end with the same report. Their features add functions here, which return true if the fight was theirs.
inline std::vector<bool (*)(const BattleNormalSetVO& wave, int32_t stars)> otherFights;

// Moves the heroes who earn idle rewards to another wave. What they have earned before is kept.
void MoveIdleWave(int32_t wave);
int32_t IdleWave();
