#pragma once
#include "staticdata/shared/reward.h"
#include "staticdata/world/repeat_price.h"

// The club's dice game (Dod). The dice show heroes; the more dice show the same hero, the better the throw.

// The reward for a throw.
struct ClubDodHeroTemplateVO {
  int numid = 0;  // number of dice with a hero + 1; the last row is the best throw
  int heroIconNum = 0;
  Slots<int, 7, "change#"> changes;
  Slots<RewardSlot, 3, "rewardType#", "rewardID#", "rewardNum#"> rewards;  // count 0: unused
};
using ClubDodHeroTemplateVODataCenter = StaticTable<ClubDodHeroTemplateVO>;

// The price in diamonds of throwing again, by how often the player has paid for it. Read with RepeatPrice.
struct ClubDodHeroChangeTemplateVO {
  int num = 0;
  int cost = 0;
};
using ClubDodHeroChangeTemplateVODataCenter = StaticTable<ClubDodHeroChangeTemplateVO>;

// The reward for a rank in the club's ranking of throws.
struct ClubDodHeroRankTemplateVO {
  int rank = 0;
  Slots<RewardSlot, 3, "rewardType#", "rewardID#", "rewardNum#"> rewards;
};
using ClubDodHeroRankTemplateVODataCenter = StaticTable<ClubDodHeroRankTemplateVO>;
