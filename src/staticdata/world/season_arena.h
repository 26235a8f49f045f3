#pragma once
#include "staticdata/shared/reward.h"

// The season arena. Players win points during a season. Their rank is rewarded every day and at the end of the season.

// The arena's settings, in the first row.
struct ArenaSeasonTimeTemplateVO {
  int ID = 0;
  int startWeek = 0, startTime = 0;
  int64_t continueTime = 0, settlementTime = 0, seasonCycle = 0;
  Columns<RewardSlot, "costItemType", "costItemId", "costItemNum"> ticket;  // price of a challenge
  int unitPrice = 0;                                                        // price of a ticket in diamonds
  int arenaRevengeCoolDown = 0;
  int initialSeasonPoints = 0;
  int theHighestWeight = 0;
  std::string matchInterval;
};
using ArenaSeasonTimeTemplateVODataCenter = StaticTable<ArenaSeasonTimeTemplateVO>;

// The reward for a range of ranks in the season.
struct SeasonRankReward {
  int ID = 0;
  int seasonRankMinLevel = 0, seasonRankMaxLevel = 0;
  Slots<RewardSlot, 6, "rewardType#", "rewardID#", "rewardNum#"> rewards;
};
struct ArenaSeasonRewardTemplateVO {  // for the end of a season
  SeasonRankReward ranks;
};
using ArenaSeasonRewardTemplateVODataCenter = StaticTable<ArenaSeasonRewardTemplateVO>;
struct ArenaDailyRewardTemplateVO {
  SeasonRankReward ranks;
};
using ArenaDailyRewardTemplateVODataCenter = StaticTable<ArenaDailyRewardTemplateVO>;

// A reward for winning more than taskLevel points. It is given once.
struct ArenaTaskTemplateVO {
  int ID = 0;
  int taskLevel = 0;
  TextKey levelName;
  std::string levelValue;
  Slots<RewardSlot, 6, "rewardType#", "rewardID#", "rewardNum#"> rewards;
  std::string nameIcon;  // a sprite
};
using ArenaTaskTemplateVODataCenter = StaticTable<ArenaTaskTemplateVO>;

struct CardReward {
  EItemType kind{};
  int id = 0;
  int least = 0, most = 0;
  int weight = 0;
  Table::Target Target() const { return RewardSlot{kind, id}.Target(); }
};
// The rewards shown on the cards that the player hasn't turned after a fight.
struct ArenaCardRewardTemplateVO {
  int ID = 0;
  int scoreLevelMin = 0;  // for more season points than this
  int scoreLevelMax = 0;  // up to this number
  Slots<CardReward, 3, "rewardType#", "rewardId#", "rewardNumMin#", "rewardNumMax#", "rewardProb#"> cards;

  static Row<ArenaCardRewardTemplateVO> OfPoints(int points);
};
using ArenaCardRewardTemplateVODataCenter = StaticTable<ArenaCardRewardTemplateVO>;

// Not used by the client: how the server counts points.
struct ArenaScoreTemplateVO {
  int ID = 0;
  int scoreLevel = 0;
  std::string isCalculate;
  int kValue = 0, lValue = 0, sValueWin = 0, sValueLose = 0;
};
using ArenaScoreTemplateVODataCenter = StaticTable<ArenaScoreTemplateVO>;

struct ArenaSpecialScoreTemplateVO {
  int ID = 0;
  int rankDown = 0, rankUp = 0;
  int prob = 0;
};
using ArenaSpecialScoreTemplateVODataCenter = StaticTable<ArenaSpecialScoreTemplateVO>;
