#pragma once
#include "staticdata/shared/reward.h"

// A day of the 7-day sign-in. The ids go on over all rounds.
struct Days7CheckinsTemplateVO {
  int ID = 0;
  Slots<RewardSlot, 3, "itemType#", "itemId#", "item#"> rewards;
  std::vector<int> Effect;  // 1: the reward with this index is highlighted
  int showPicture = 0;
  int roundGroup = 0;  // number of the round, from 1
};
using Days7CheckinsTemplateVODataCenter = StaticTable<Days7CheckinsTemplateVO>;

// A day of the 30-day sign-in. Only the first reward of each line is given. The luxury line is for players who have paid for it.
struct Days30CheckinsTemplateVO {
  int ID = 0;
  Slots<RewardSlot, 3, "itemType#", "itemId#", "item#"> rewards;
  int luxuryCheckins = 0;
  Slots<RewardSlot, 3, "luxuryItemType#", "luxuryItemId#", "luxuryItem#"> luxuryRewards;
};
using Days30CheckinsTemplateVODataCenter = StaticTable<Days30CheckinsTemplateVO>;

// A reward for time spent online. The server says which one comes next, and when.
struct timeRewardTemplateVO {
  int ID = 0;
  int nextID = 0;
  int WaitTime = 0;
  std::vector<RewardSlot> TimeReward;
  int isLoop = 0;
};
using timeRewardTemplateVODataCenter = StaticTable<timeRewardTemplateVO>;

// A box that opens at a certain score of the daily tasks.
struct dailychestTemplateVO {
  int id = 0;
  int code = 0;  // the score that opens it
  Slots<RewardSlot, 4, "type#", "id#", "num#"> rewards;
};
using dailychestTemplateVODataCenter = StaticTable<dailychestTemplateVO>;

// An additional reward for a daily task at one certain level of the role. RowsBy finds it by task and level.
struct dailyrewardTemplateVO {
  int Id = 0;
  int taskId = 0;
  int lv = 0;
  std::vector<RewardSlot> rewardGroup;
};
using dailyrewardTemplateVODataCenter = StaticTable<dailyrewardTemplateVO>;
