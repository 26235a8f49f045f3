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
  EItemType rewardType{};
  int rewardId = 0;
  int rewardNum = 0;
  Slots<RewardSlot, 4, "itemType#", "itemId#", "itemNum#"> costs;
  int texture = 0;  // the first row's is the panel's picture
};
using ActivityExchangeTemplateVODataCenter = StaticTable<ActivityExchangeTemplateVO>;

// What the server draws in an event.
struct ActivityWonderfulTemplateVO {
  int ID = 0;
  EItemType itemType{};
  int itemId = 0;
  int itemNum = 0;
  int odds = 0;
  int isGold = 0;
};
using ActivityWonderfulTemplateVODataCenter = StaticTable<ActivityWonderfulTemplateVO>;

// A deal of the daily recharge activity.
struct DayRechargeTemplateVO {
  int ID = 0;  // statusID of the product that buys it
  EItemType itemType{};
  int itemId = 0;
  int itemNum = 0;
  std::string dayRechargeDisplay;
  TextKey dayRechargeDisplay1;
};
using DayRechargeTemplateVODataCenter = StaticTable<DayRechargeTemplateVO>;

// What a player of a level can buy with level-offer points, and what the client recommends to get at that level.
struct LevelRecommendTemplateVO {
  int level = 0;
  EItemType itemType{};  // the offer, which is also the first recommendation
  int itemID = 0;
  int itemNum = 0;
  int chargeID = 0;  // a number in the tip to recharge
  int value = 0;     // level-offer points
  EItemType itemType2{};
  int itemID2 = 0;
  int itemNum2 = 0;
  EItemType itemType3{};
  int itemID3 = 0;
  int itemNum3 = 0;
  EItemType itemType4{};
  int itemID4 = 0;
  int itemNum4 = 0;
};
using LevelRecommendTemplateVODataCenter = StaticTable<LevelRecommendTemplateVO>;
