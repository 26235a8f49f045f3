#pragma once
#include "staticdata/shared/reward.h"

// An entry of the activity panel, shown while its function is open.
struct ActivityTemplateVO {
  int ID = 0;
  int functionId = 0;
  int pictureId = 0;
  TextKey name;         // the line below the title
  std::string jumpStr;  // the panel that opens
  TextKey nameId;       // the title
  std::string redPoint;
  int functionType = 0;
  int activityType = 0;
};
using ActivityTemplateVODataCenter = StaticTable<ActivityTemplateVO>;

// A reward for having invited friends: the number of them who were active yesterday lies between activeNum1 and activeNum2.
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
  int time = 0;  // how often it can be exchanged
  Columns<RewardSlot, "rewardType", "rewardId", "rewardNum"> reward;
  Slots<RewardSlot, 4, "itemType#", "itemId#", "itemNum#"> costs;
  int texture = 0;  // picture of the panel; only the first row's counts
};
using ActivityExchangeTemplateVODataCenter = StaticTable<ActivityExchangeTemplateVO>;

// A prize that the server draws in an event.
struct ActivityWonderfulTemplateVO {
  int ID = 0;
  Columns<RewardSlot, "itemType", "itemId", "itemNum"> item;
  int odds = 0;
  int isGold = 0;
};
using ActivityWonderfulTemplateVODataCenter = StaticTable<ActivityWonderfulTemplateVO>;

// A deal of the daily recharge activity.
struct DayRechargeTemplateVO {
  int ID = 0;  // also the statusID of the product that the player pays for
  Columns<RewardSlot, "itemType", "itemId", "itemNum"> item;
  std::string dayRechargeDisplay;
  TextKey dayRechargeDisplay1;
};
using DayRechargeTemplateVODataCenter = StaticTable<DayRechargeTemplateVO>;

// The offer for players of a certain level, paid with level-offer points, and the items that the client recommends at that level.
struct LevelRecommendTemplateVO {
  int level = 0;
  Columns<RewardSlot, "itemType", "itemID", "itemNum"> offer;  // also shown as the first recommendation
  int chargeID = 0;                                            // a number shown in the tip about recharging
  int value = 0;                                               // price in level-offer points
  Columns<RewardSlot, "itemType2", "itemID2", "itemNum2"> second;
  Columns<RewardSlot, "itemType3", "itemID3", "itemNum3"> third;
  Columns<RewardSlot, "itemType4", "itemID4", "itemNum4"> fourth;
};
using LevelRecommendTemplateVODataCenter = StaticTable<LevelRecommendTemplateVO>;
