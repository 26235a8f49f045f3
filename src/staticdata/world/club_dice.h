#pragma once
#include "staticdata/shared/reward.h"
#include "staticdata/world/repeat_price.h"

// The club's dice (Dod): they show heroes, and the more of one, the better.

// What a throw wins.
struct ClubDodHeroTemplateVO {
  int numid = 0;  // the heroes that a throw shows + 1; the last row is the best throw
  int heroIconNum = 0;
  Slots<int, 7, "change#"> changes;
  Slots<RewardSlot, 3, "rewardType#", "rewardID#", "rewardNum#"> rewards;  // empty where the count is 0
};
using ClubDodHeroTemplateVODataCenter = StaticTable<ClubDodHeroTemplateVO>;

// What throwing again costs in diamonds, by how often the player paid for it: RepeatPrice.
struct ClubDodHeroChangeTemplateVO {
  int num = 0;
  int cost = 0;
};
using ClubDodHeroChangeTemplateVODataCenter = StaticTable<ClubDodHeroChangeTemplateVO>;

// What a rank among the club's throwers wins.
struct ClubDodHeroRankTemplateVO {
  int rank = 0;
  Slots<RewardSlot, 3, "rewardType#", "rewardID#", "rewardNum#"> rewards;
};
using ClubDodHeroRankTemplateVODataCenter = StaticTable<ClubDodHeroRankTemplateVO>;
