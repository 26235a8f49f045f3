#pragma once
#include "staticdata/shared/reward.h"
#include "staticdata/world/repeat_price.h"

// A dan (rank class) of the ladder. The rows are sorted from the highest dan down; the highest has the smallest id.
struct LadderDanTemplateVO {
  int ladderID = 0;
  std::string ladderName;
  TextKey ladderNameID;
  int ladderIntegral = 0;  // the points needed for it
  int ladderReset = 0;
  int ladderPicture = 0;
  int defenderScore = 0;

  static Row<LadderDanTemplateVO> OfPoints(int points);
  Row<LadderDanTemplateVO> Next() const;  // the highest dan returns itself
};
using LadderDanTemplateVODataCenter = StaticTable<LadderDanTemplateVO>;

// The price in diamonds of other rivals, by how often the player has paid for them today. Read with RepeatPrice.
struct LadderDanChangeTemplateVO {
  int num = 0;
  int cost = 0;
};
using LadderDanChangeTemplateVODataCenter = StaticTable<LadderDanChangeTemplateVO>;

// What has to be reached for a reward.
enum class LadderReward {
  Honour = 1,     // a number of medals won today
  Promotion = 2,  // a dan, rewarded once
  Dan = 3,        // a dan; the server pays it
  Rank = 4,       // a rank; the range ends here and begins after that of the row before; the server pays it
};
// A reward of the ladder, and its condition.
struct RankRewardTemplateVO {
  int ladderRewardID = 0;
  LadderReward rewardType{};
  int rewardConditions = 0;
  Slots<RewardSlot, 3, "rewardType#", "rewardID#", "rewardNum#"> rewards;
};
using RankRewardTemplateVODataCenter = StaticTable<RankRewardTemplateVO>;

// The portrait frames for ranks 1 to 3.
struct RankPictureTemplateVO {
  int id = 0;  // the rank
  int rankPictureType = 0;
  int rankingID = 0;
  int rankPictureID = 0;
};
using RankPictureTemplateVODataCenter = StaticTable<RankPictureTemplateVO>;

// The ranks from which the server chooses rivals.
struct RankIntervalTemplateVO {
  int intervalID = 0;
  int rankIntervalLow = 0, rankIntervalMax = 0;
};
using RankIntervalTemplateVODataCenter = StaticTable<RankIntervalTemplateVO>;

struct RankNmuTemplateVO {
  int ID = 0;
  Slots<int, 4, "rankNmu#"> ranks;
};
using RankNmuTemplateVODataCenter = StaticTable<RankNmuTemplateVO>;
