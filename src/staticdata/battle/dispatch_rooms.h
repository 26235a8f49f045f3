#pragma once
#include "staticdata/shared/reward.h"

// The rooms of the lost battle hymn into which the player sends heroes for a time. Times are in milliseconds, speed-ups in
// hundredths of a percent, stars as in HeroTemplateVO.

struct elegyAutoHouseTemplateVO {
  int ID = 0;
  int totalStarNum = 0;          // what the stars of the heroes must add up to
  std::vector<int> heroStarNum;  // and for each of these one of them must have as many
  int outpostID = 0;             // the outpost that must be won
  int mainGroupID = 0;
  std::vector<int> mainTypeID;  // kinds of soul gems that it yields; mainStar rates how well, at the same places
  std::vector<int> mainItemID;  // what it yields, shown; mainItemType holds the kinds, at the same places
  std::vector<EItemType> mainItemType;
  int mainTime = 0;
  int viceGroupID = 0;
  int viceTime = 0;
  TextKey unlockTips;
  int maximum = 0;  // of heroes, up to 8
  TextKey houseName;
  int totalTime = 0;
  int housePicture = 0;
  std::string houseResourcesColorValue;  // tints the picture: rrggbb
  std::vector<int> mainStar;
  int viceProbability = 0;
};
using elegyAutoHouseTemplateVODataCenter = StaticTable<elegyAutoHouseTemplateVO>;

// A speed-up: rows 1 and 2.
struct elegyAutoPayTemplateVO {
  int ID = 0;
  Columns<RewardSlot, "PaymentType", "itemID", "num"> price;
  int mainSpeedUp = 0;
  int viceSpeedUp = 0;
  int needVip = 0;
  Columns<RewardSlot, "replaceType", "replaceID", "replaceNum"> replace;  // what pays when the item is short
};
using elegyAutoPayTemplateVODataCenter = StaticTable<elegyAutoPayTemplateVO>;

// One thing that a room may yield.
struct elegyAutoPreviewTemplateVO {
  int ID = 0;
  int houseID = 0;
  int itemID = 0;
  EItemType itemType{};
  int main = 0;  // 1: the main output, 0: what comes with it
};
using elegyAutoPreviewTemplateVODataCenter = StaticTable<elegyAutoPreviewTemplateVO>;

// What is special on a day of the week, 1 (Monday) to 7.
struct elegyAutoWeekTemplateVO {
  int ID = 0;
  std::vector<int> typeID;
  int mainSpeedUp = 0;
  std::vector<int> ShowIcon;  // images of what there is more of; ShowType holds the kinds, at the same places
  std::vector<EItemType> ShowType;
};
using elegyAutoWeekTemplateVODataCenter = StaticTable<elegyAutoWeekTemplateVO>;

// The server's; nothing reads them.
struct elegyAutoDropTemplateVO {
  int ID = 0;
  int wareHouseId = 0, typeID = 0, itemID = 0, itemNum = 0, odds = 0, Type = 0;
};
using elegyAutoDropTemplateVODataCenter = StaticTable<elegyAutoDropTemplateVO>;
struct elegyAutoGroupTemplateVO {
  int ID = 0;
  int wareHouseId = 0;
};
using elegyAutoGroupTemplateVODataCenter = StaticTable<elegyAutoGroupTemplateVO>;
