#pragma once
#include "staticdata/shared/reward.h"

// The price of resetting a hero or a piece, and what splitting it gives, by its quality.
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
  // What splitting equipment gives. All rows use the kind and id of row 1.
  Columns<RewardSlot, "equipResolveItemType", "equipResolveItemID", "equipResolve"> equipResolve;
  int heroRebirth = 0;   // price in diamonds
  int equipRebirth = 0;  // price in diamonds, for equipment and ornaments
};
using ResolveTemplateVODataCenter = StaticTable<ResolveTemplateVO>;
