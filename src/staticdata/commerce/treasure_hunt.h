#pragma once
#include "staticdata/shared/reward.h"

// A treasure of the hunt, with the prices of one draw and of ten, in tickets or diamonds.
struct LotteryTemplateVO {
  int ID = 0;
  int treasureType = 0;
  int picture = 0;
  Columns<RewardSlot, "itemType", "itemID", "itemNum"> ticket;
  int itemTenNum = 0;
  Columns<RewardSlot, "rewardType", "rewardID", "rewardNum"> reward;
  int library = 0;
  int tenTimes = 0;
  int freeType = 0;  // 1: freeNum free draws a day, 2: a free draw whenever the server's count-down has ended
  int freeNum = 0;
  int freeCD = 0;
  int countDown = 0;
  TextKey treasureName;
  int tenNum = 0, oneNum = 0;  // prices in diamonds
  int isDiamond = 0;           // 0: only tickets can pay
  Columns<RewardSlot, "showType", "showID", "showNum"> preview;
};
using LotteryTemplateVODataCenter = StaticTable<LotteryTemplateVO>;

// A prize that the server draws.
struct LotteryBoxTemplateVO {
  int ID = 0;
  int treasureType = 0;
  int boxID = 0, boxOdds = 0;
  int luck = 0, luckLimit = 0;
};
using LotteryBoxTemplateVODataCenter = StaticTable<LotteryBoxTemplateVO>;

// A prize for filling the luck bar.
struct luckyPropsTemplateVO {
  int ID = 0;
  Columns<RewardSlot, "itemType", "itemID", "itemNum"> item;
  int weight = 0;
  int luckyValue = 0;  // the luck that fills the bar
  int isFirst = 0;
  int critValue = 0;
};
using luckyPropsTemplateVODataCenter = StaticTable<luckyPropsTemplateVO>;

// The price in diamonds of changing that prize, by how often the player has paid for it today.
struct luckyRefreshTemplateVO {
  int refreshNum = 0;
  int cost = 0;
};
using luckyRefreshTemplateVODataCenter = StaticTable<luckyRefreshTemplateVO>;

// The text about the luck bar for a range of its filling, in ten-thousandths.
struct luckyValueTemplateVO {
  int ID = 0;
  int treasureType = 0;
  int luckyValue = 0;
  int critRate = 0, criticalStrike = 0;
  int theChosen = 0;
  int isFirst = 0;
  int luckyValuelow = 0, luckyValueup = 0;
  TextKey describe;
};
using luckyValueTemplateVODataCenter = StaticTable<luckyValueTemplateVO>;
