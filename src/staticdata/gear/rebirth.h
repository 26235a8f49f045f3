#pragma once
#include "staticdata/shared/reward.h"

// What rebirth costs and splitting gives, by the grade of what is given up.
struct ResolveTemplateVO {
  int ID = 0;
  int trait = 0;
  int Star = 0;
  EItemType heroResolveItemType{};
  int heroResolveItemID = 0;
  Slots<RewardSlot, 3, "itemType#", "itemId#", "itemNum#"> items;
  int fragmentResolve = 0;
  int feedbackExp = 0;
  int feedbackCoin = 0;
  Columns<RewardSlot, "equipResolveItemType", "equipResolveItemID", "equipResolve"> equipResolve;  // read from row 1
  int heroRebirth = 0;                                                                             // diamonds
  int equipRebirth = 0;                                                                            // the same, for ornaments too
};
using ResolveTemplateVODataCenter = StaticTable<ResolveTemplateVO>;
