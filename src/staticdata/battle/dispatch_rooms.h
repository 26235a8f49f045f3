#pragma once
#include "staticdata/shared/reward.h"

// Rooms of the lost battle hymn, to which the player sends heroes for some time. Times are in milliseconds, speed-ups in
// hundredths of a percent, stars as in HeroTemplateVO.

struct elegyAutoHouseTemplateVO {
  int ID = 0;
  int totalStarNum = 0;          // the least sum of the stars of all heroes sent
  std::vector<int> heroStarNum;  // for each entry one of the heroes needs at least this many stars
  int outpostID = 0;             // the outpost that the player must have won
  int mainGroupID = 0;
  std::vector<int> mainTypeID;  // kinds of soul gems that the room yields; mainStar rates the chance for each
  std::vector<int> mainItemID;  // items shown as the room's yield; mainItemType holds their kinds
  std::vector<EItemType> mainItemType;
  int mainTime = 0;
  int viceGroupID = 0;
  int viceTime = 0;
  TextKey unlockTips;
  int maximum = 0;  // the highest number of heroes, at most 8
  TextKey houseName;
  int totalTime = 0;
  int housePicture = 0;
  std::string houseResourcesColorValue;  // colour of the picture: rrggbb
  std::vector<int> mainStar;
  int viceProbability = 0;
};
using elegyAutoHouseTemplateVODataCenter = StaticTable<elegyAutoHouseTemplateVO>;

// What it costs to speed a room up. Only rows 1 and 2 are used.
struct elegyAutoPayTemplateVO {
  int ID = 0;
  Columns<RewardSlot, "PaymentType", "itemID", "num"> price;
  int mainSpeedUp = 0;
  int viceSpeedUp = 0;
  int needVip = 0;
  Columns<RewardSlot, "replaceType", "replaceID", "replaceNum"> replace;  // what is paid instead when the player lacks the item
};
using elegyAutoPayTemplateVODataCenter = StaticTable<elegyAutoPayTemplateVO>;

// An item that a room may yield.
struct elegyAutoPreviewTemplateVO {
  int ID = 0;
  int houseID = 0;
  int itemID = 0;
  EItemType itemType{};
  int main = 0;  // 1: main yield, 0: additional yield
};
using elegyAutoPreviewTemplateVODataCenter = StaticTable<elegyAutoPreviewTemplateVO>;

// The bonus of a day of the week, 1 (Monday) to 7.
struct elegyAutoWeekTemplateVO {
  int ID = 0;
  std::vector<int> typeID;
  int mainSpeedUp = 0;
  std::vector<int> ShowIcon;  // pictures of what the rooms yield more of that day; ShowType holds the kinds
  std::vector<EItemType> ShowType;
};
using elegyAutoWeekTemplateVODataCenter = StaticTable<elegyAutoWeekTemplateVO>;

// Used by the server only.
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
