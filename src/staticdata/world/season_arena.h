#pragma once
#include "staticdata/shared/reward.h"

// The season arena: players gather points for a season, and their rank by points pays daily and at its end.

// The first row holds the settings.
struct ArenaSeasonTimeTemplateVO {
  int ID = 0;
  int startWeek = 0, startTime = 0;
  int64_t continueTime = 0, settlementTime = 0, seasonCycle = 0;
  Columns<RewardSlot, "costItemType", "costItemId", "costItemNum"> ticket;  // for a challenge,
  int unitPrice = 0;                                                        // and the diamonds for one
  int arenaRevengeCoolDown = 0;
  int initialSeasonPoints = 0;
  int theHighestWeight = 0;
  std::string matchInterval;
};
using ArenaSeasonTimeTemplateVODataCenter = StaticTable<ArenaSeasonTimeTemplateVO>;

// What the season ranks from the smaller one to the larger one win.
struct SeasonRankReward {
  int ID = 0;
  int seasonRankMinLevel = 0, seasonRankMaxLevel = 0;
  Slots<RewardSlot, 6, "rewardType#", "rewardID#", "rewardNum#"> rewards;
};
struct ArenaSeasonRewardTemplateVO {  // when the season ends
  SeasonRankReward ranks;
};
using ArenaSeasonRewardTemplateVODataCenter = StaticTable<ArenaSeasonRewardTemplateVO>;
struct ArenaDailyRewardTemplateVO {
  SeasonRankReward ranks;
};
using ArenaDailyRewardTemplateVODataCenter = StaticTable<ArenaDailyRewardTemplateVO>;

// What a player wins once for more than taskLevel points.
struct ArenaTaskTemplateVO {
  int ID = 0;
  int taskLevel = 0;
  TextKey levelName;
  std::string levelValue;
  Slots<RewardSlot, 6, "rewardType#", "rewardID#", "rewardNum#"> rewards;
  std::string nameIcon;  // sprite
};
using ArenaTaskTemplateVODataCenter = StaticTable<ArenaTaskTemplateVO>;

struct CardReward {
  EItemType kind{};
  int id = 0;
  int least = 0, most = 0;
  int weight = 0;
  Table::Target Target() const { return RewardSlot{kind, id}.Target(); }
};
// What lies under the cards that the player didn't turn after a fight.
struct ArenaCardRewardTemplateVO {
  int ID = 0;
  int scoreLevelMin = 0;  // season points above this one,
  int scoreLevelMax = 0;  // up to this one
  Slots<CardReward, 3, "rewardType#", "rewardId#", "rewardNumMin#", "rewardNumMax#", "rewardProb#"> cards;

  static Row<ArenaCardRewardTemplateVO> OfPoints(int points);
};
using ArenaCardRewardTemplateVODataCenter = StaticTable<ArenaCardRewardTemplateVO>;

// How the server counts points.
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
