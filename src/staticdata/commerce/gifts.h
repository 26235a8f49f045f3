#pragma once
#include "staticdata/shared/reward.h"

struct GiftContent {
  RewardSlot item;
  int odds = 0;
};
// The contents of a gift bag. The bag's useID in ItemTemplateVO is the id of this row.
struct giftTemplateVO {
  int giftID = 0;
  std::string giftName;
  TextKey giftNameID;
  int piture = 0;
  int openType = 0;  // 2: the player chooses one of the contents
  Slots<GiftContent, 30, "itmeType#", "itmeID#", "number#", "odds#"> contents;
  static constexpr int seen = 10;  // the highest number of contents that is shown, unless the player can choose
  int openBoxType = 0;
  int TypeNumber1 = 0;
};
using giftTemplateVODataCenter = StaticTable<giftTemplateVO>;

// A gift that an activity sells.
struct GiftsTemplateVO {
  int ID = 0;
  int TypeID = 0;
  int statusID = 0;  // the product's statusID if the gift costs money, else the id that is sent to buy it
  Slots<RewardSlot, 4, "itemType#", "itemID#", "itemNum#"> items;
  int vipExp = 0;
  int openCondition = 0;  // the level, wave or floor that unlocks the gift
  int recharge = 0;
  int Limit = 0;
  int mode = 0;         // 1: costs money, 2: costs the currency below
  int coinType = 0;     // a row of the currency table
  int costitemNum = 0;  // price in that currency
};
using GiftsTemplateVODataCenter = StaticTable<GiftsTemplateVO>;

// A gift of a chain. The next one is offered once this one was bought.
struct GiftChainGroupTemplateVO {
  int ID = 0;
  int type = 0;
  int groupId = 0;
  int nextGiftChainGroupId = 0;
  int statusID = 0;  // statusID of the product
  double price = 0;
  Slots<RewardSlot, 4, "itemType#", "itemID#", "itemNum#"> items;
  int vipExp = 0;
  int Limit = 0;  // 0: no limit
  TextKey ActivityName;
  std::vector<int> pictureID;  // only the first one is used
};
using GiftChainGroupTemplateVODataCenter = StaticTable<GiftChainGroupTemplateVO>;

// The conditions under which the server starts a chain.
struct GiftChainTemplateVO {
  int ID = 0;
  int groupId = 0;
  int type = 0;
  int week = 0;
  int64_t interval = 0;
};
using GiftChainTemplateVODataCenter = StaticTable<GiftChainTemplateVO>;

// The growth fund. The player buys it once and gets diamonds at each of these levels. Only row 1 is used.
struct FundStep {
  int level = 0;
  int amount = 0;
  int profit = 0;
};
struct GrowthFundTemplateVO {
  int ID = 0;
  int statusID = 0;  // statusID of the product
  int vipLv = 0;
  Slots<FundStep, 12, "receiveLv#", "goldIngot#", "profit#"> steps;  // level and amount 0: unused
};
using GrowthFundTemplateVODataCenter = StaticTable<GrowthFundTemplateVO>;
