#pragma once
#include "staticdata/shared/reward.h"

// A hidden floor of the infinite tower, with its boss.
struct MysticalTemplateVO {
  int ID = 0;
  int lv = 0;
  int heroID = 0;
  int hp = 0, attack = 0, armor = 0, magicResistance = 0, crit = 0, hit = 0, dodge = 0, block = 0;
  int fightingForce = 0;                                                   // recommended power
  Slots<RewardSlot, 5, "rewardType#", "rewardID#", "rewardNum#"> rewards;  // the panel shows the first three
};
using MysticalTemplateVODataCenter = StaticTable<MysticalTemplateVO>;
