#pragma once
#include "staticdata/shared/reward.h"

struct IdleDrop {
  RewardSlot item;
  int weight = 0;
  std::string rate, description;
};

// The idle earnings at a campaign wave. The wave's IdleID is the id of this row.
struct IdleearnTemplateVO {
  int ID = 0;
  // Given in each idle interval (the constants' idleTime). The second one is the player's experience.
  Slots<RewardSlot, 3, "rewardType0#", "rewardId0#", "rewardCount0#"> fixed;
  int itemDropRate1 = 0;
  Columns<RewardSlot, "itemDropType1", "itemDropId1", "itemDropReward1"> itemDrop;
  int itemDropRate2 = 0;
  std::string WeightTotal;
  int nodropWeight = 0;
  std::string NoDropRate;
  Slots<IdleDrop, 10, "rewardType#", "rewardId#", "reward#", "dropWeight#", "DropRate#", "reward#Desc"> drops;
};
using IdleearnTemplateVODataCenter = StaticTable<IdleearnTemplateVO>;
