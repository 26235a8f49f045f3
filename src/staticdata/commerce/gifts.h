#pragma once
#include "staticdata/shared/reward.h"

struct GiftContent {
  RewardSlot item;
  int odds = 0;
};
// What lies in a gift bag. The item of a gift bag names the row by its useID.
struct giftTemplateVO {
  int giftID = 0;
  std::string giftName;
  TextKey giftNameID;
  int piture = 0;
  int openType = 0;  // 2: the player chooses one of the contents
  Slots<GiftContent, 30, "itmeType#", "itmeID#", "number#", "odds#"> contents;
  static constexpr int seen = 10;  // of them at most; the others are there to choose from
  int openBoxType = 0;
  int TypeNumber1 = 0;
};
using giftTemplateVODataCenter = StaticTable<giftTemplateVO>;

// A gift that an activity sells.
struct GiftsTemplateVO {
  int ID = 0;
  int TypeID = 0;
  int statusID = 0;  // of the product, where money pays; else the id to buy it by
  Slots<RewardSlot, 4, "itemType#", "itemID#", "itemNum#"> items;
  int vipExp = 0;
  int openCondition = 0;  // the level, wave or floor that opened it
  int recharge = 0;
  int Limit = 0;
  int mode = 0;         // 1 costs money, 2 the currency below
  int coinType = 0;     // row of the currency table,
  int costitemNum = 0;  // and how much of it
};
using GiftsTemplateVODataCenter = StaticTable<GiftsTemplateVO>;

// One of a chain of gifts, each offered after the last.
struct GiftChainGroupTemplateVO {
  int ID = 0;
  int type = 0;
  int groupId = 0;
  int nextGiftChainGroupId = 0;
  int statusID = 0;  // of the product
  double price = 0;
  Slots<RewardSlot, 4, "itemType#", "itemID#", "itemNum#"> items;
  int vipExp = 0;
  int Limit = 0;  // 0: none
  TextKey ActivityName;
  std::vector<int> pictureID;  // the first one counts
};
using GiftChainGroupTemplateVODataCenter = StaticTable<GiftChainGroupTemplateVO>;

// When the server starts a chain.
struct GiftChainTemplateVO {
  int ID = 0;
  int groupId = 0;
  int type = 0;
  int week = 0;
  int64_t interval = 0;
};
using GiftChainTemplateVODataCenter = StaticTable<GiftChainTemplateVO>;

// The growth fund: bought once, it pays at each of these role levels. Row 1 counts.
struct FundStep {
  int level = 0;
  int amount = 0;
  int profit = 0;
};
struct GrowthFundTemplateVO {
  int ID = 0;
  int statusID = 0;  // of the product
  int vipLv = 0;
  Slots<FundStep, 12, "receiveLv#", "goldIngot#", "profit#"> steps;  // level and amount 0: no step
};
using GrowthFundTemplateVODataCenter = StaticTable<GrowthFundTemplateVO>;
