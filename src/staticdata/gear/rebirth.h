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
  // What splitting equipment gives: its kind and id stand in row 1.
  Columns<RewardSlot, "equipResolveItemType", "equipResolveItemID", "equipResolve"> equipResolve;
  int heroRebirth = 0;   // diamonds
  int equipRebirth = 0;  // the same, for ornaments too
};
using ResolveTemplateVODataCenter = StaticTable<ResolveTemplateVO>;
