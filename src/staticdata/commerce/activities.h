#pragma once
#include "staticdata/shared/reward.h"

// An entry of the activity panel, shown while its function is open.
struct ActivityTemplateVO {
  int ID = 0;
  int functionId = 0;
  int pictureId = 0;
  TextKey name;         // the line under the title
  std::string jumpStr;  // the panel that it opens
  TextKey nameId;       // the title
  std::string redPoint;
  int functionType = 0;
  int activityType = 0;
};
using ActivityTemplateVODataCenter = StaticTable<ActivityTemplateVO>;

// What a player wins whose invited friends were active yesterday, if they were from activeNum1 to activeNum2.
struct ActiveTemplateVO {
  int id = 0;
  int activeNum1 = 0, activeNum2 = 0;
  Slots<RewardSlot, 3, "itemRewardType#", "itemRewardID#", "itemRewardAmount#"> rewards;
};
using ActiveTemplateVODataCenter = StaticTable<ActiveTemplateVO>;

// An exchange that an activity offers.
struct ActivityExchangeTemplateVO {
  int exchangeId = 0;
  int activityId = 0;
  int sort = 0;
  int time = 0;  // how often
  Columns<RewardSlot, "rewardType", "rewardId", "rewardNum"> reward;
  Slots<RewardSlot, 4, "itemType#", "itemId#", "itemNum#"> costs;
  int texture = 0;  // the first row's is the panel's picture
};
using ActivityExchangeTemplateVODataCenter = StaticTable<ActivityExchangeTemplateVO>;

// What the server draws in an event.
struct ActivityWonderfulTemplateVO {
  int ID = 0;
  Columns<RewardSlot, "itemType", "itemId", "itemNum"> item;
  int odds = 0;
  int isGold = 0;
};
using ActivityWonderfulTemplateVODataCenter = StaticTable<ActivityWonderfulTemplateVO>;

// A deal of the daily recharge activity.
struct DayRechargeTemplateVO {
  int ID = 0;  // statusID of the product that buys it
  Columns<RewardSlot, "itemType", "itemId", "itemNum"> item;
  std::string dayRechargeDisplay;
  TextKey dayRechargeDisplay1;
};
using DayRechargeTemplateVODataCenter = StaticTable<DayRechargeTemplateVO>;

// What a player of a level can buy with level-offer points, and what the client recommends to get at that level.
struct LevelRecommendTemplateVO {
  int level = 0;
  Columns<RewardSlot, "itemType", "itemID", "itemNum"> offer;  // also the first recommendation
  int chargeID = 0;                                            // a number in the tip to recharge
  int value = 0;                                               // level-offer points
  Columns<RewardSlot, "itemType2", "itemID2", "itemNum2"> second;
  Columns<RewardSlot, "itemType3", "itemID3", "itemNum3"> third;
  Columns<RewardSlot, "itemType4", "itemID4", "itemNum4"> fourth;
};
using LevelRecommendTemplateVODataCenter = StaticTable<LevelRecommendTemplateVO>;
