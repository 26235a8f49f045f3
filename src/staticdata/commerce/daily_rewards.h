#pragma once
#include "staticdata/shared/reward.h"

// A day of the 7-day sign-in, counted over all its rounds.
struct Days7CheckinsTemplateVO {
  int ID = 0;
  Slots<RewardSlot, 3, "itemType#", "itemId#", "item#"> rewards;
  std::vector<int> Effect;  // 1 lights up the reward at that place
  int showPicture = 0;
  int roundGroup = 0;  // the round, from 1
};
using Days7CheckinsTemplateVODataCenter = StaticTable<Days7CheckinsTemplateVO>;

// A day of the 30-day sign-in. Of each line of rewards the first is given; the luxury line is for those who paid.
struct Days30CheckinsTemplateVO {
  int ID = 0;
  Slots<RewardSlot, 3, "itemType#", "itemId#", "item#"> rewards;
  int luxuryCheckins = 0;
  Slots<RewardSlot, 3, "luxuryItemType#", "luxuryItemId#", "luxuryItem#"> luxuryRewards;
};
using Days30CheckinsTemplateVODataCenter = StaticTable<Days30CheckinsTemplateVO>;

// A reward for being online; the server says which is next and when.
struct timeRewardTemplateVO {
  int ID = 0;
  int nextID = 0;
  int WaitTime = 0;
  std::vector<RewardSlot> TimeReward;
  int isLoop = 0;
};
using timeRewardTemplateVODataCenter = StaticTable<timeRewardTemplateVO>;

// A box that the day's task score opens.
struct dailychestTemplateVO {
  int id = 0;
  int code = 0;  // the score
  Slots<RewardSlot, 4, "type#", "id#", "num#"> rewards;
};
using dailychestTemplateVODataCenter = StaticTable<dailychestTemplateVO>;

// What a daily task gives on top at exactly one role level; RowsBy finds it by the two.
struct dailyrewardTemplateVO {
  int Id = 0;
  int taskId = 0;
  int lv = 0;
  std::vector<RewardSlot> rewardGroup;
};
using dailyrewardTemplateVODataCenter = StaticTable<dailyrewardTemplateVO>;
