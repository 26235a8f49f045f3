#pragma once
#include "staticdata/shared/reward.h"
#include "staticdata/world/repeat_price.h"

// A dan of the ladder. The rows lie from the highest dan down, and the highest has the smallest id.
struct LadderDanTemplateVO {
  int ladderID = 0;
  std::string ladderName;
  TextKey ladderNameID;
  int ladderIntegral = 0;  // the points that reach it
  int ladderReset = 0;
  int ladderPicture = 0;
  int defenderScore = 0;

  static Row<LadderDanTemplateVO> OfPoints(int points);
  Row<LadderDanTemplateVO> Next() const;  // the highest has itself
};
using LadderDanTemplateVODataCenter = StaticTable<LadderDanTemplateVO>;

// What new rivals cost in diamonds, by how often the player paid for them that day: RepeatPrice.
struct LadderDanChangeTemplateVO {
  int num = 0;
  int cost = 0;
};
using LadderDanChangeTemplateVODataCenter = StaticTable<LadderDanChangeTemplateVO>;

// What the conditions of a reward count.
enum class LadderReward {
  Honour = 1,     // medals won today
  Promotion = 2,  // reaching a dan
  Dan = 3,        // a dan, paid by the server
  Rank = 4,       // the last rank that wins it, from the row before on; paid by the server
};
// A reward of the ladder, and what it takes.
struct RankRewardTemplateVO {
  int ladderRewardID = 0;
  LadderReward rewardType{};
  int rewardConditions = 0;
  Slots<RewardSlot, 3, "rewardType#", "rewardID#", "rewardNum#"> rewards;
};
using RankRewardTemplateVODataCenter = StaticTable<RankRewardTemplateVO>;

// The head frames of the ranks 1 to 3.
struct RankPictureTemplateVO {
  int id = 0;  // the rank
  int rankPictureType = 0;
  int rankingID = 0;
  int rankPictureID = 0;
};
using RankPictureTemplateVODataCenter = StaticTable<RankPictureTemplateVO>;

// From which ranks the server takes rivals.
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
