#pragma once
#include "staticdata/shared/reward.h"

struct WeightedReward {
  RewardSlot item;
  int weight = 0;
};

// How the score of a daily instance counts: each `rewardValues` of what is counted give `itemNum`.
struct RewardTemplateVO {
  int ID = 0;
  int rewardType = 0;  // 3: what the defended has left, in ten-thousandths of its hit points; what has begun counts
  int rewardValues = 0;
  Columns<RewardSlot, "itemType", "itemID", "itemNum"> item;

  int CalculateScore(int value) const;
};
using RewardTemplateVODataCenter = StaticTable<RewardTemplateVO>;

// Which hints the screens of a lost battle show.
struct RandomTemplateVO {
  int ID = 0;
  int judge = 0;   // 1: one hint, once, under a condition; else some at random
  int typeId = 0;  // the condition: 1 the first loss at the wave `argument`, 2 the `argument`-th loss at a wave
  int argument = 0;
  int battlefailureId = 0;  // the hint
  int randomLimit = 0;      // how many at random: at least this
  int randomMax = 0;        // and at most this
};
using RandomTemplateVODataCenter = StaticTable<RandomTemplateVO>;

// The daily box of a floor of the dice tower, by the floor.
struct TreasureBoxTemplateVO {
  int ID = 0;
  int minID = 0;
  int maxID = 0;
  Slots<WeightedReward, 3, "rewardsType#", "rewardsID#", "rewardsNum#", "Odds#"> rewards;
};
using TreasureBoxTemplateVODataCenter = StaticTable<TreasureBoxTemplateVO>;

// What the treasure of the infinite tower offers.
struct TreasureTemplateVO {
  int ID = 0;
  Columns<RewardSlot, "itmeType", "itmeID", "itmeNum"> item;
  int price = 0;
  int agioPrice = 0;  // what is paid
  int weight = 0;
};
using TreasureTemplateVODataCenter = StaticTable<TreasureTemplateVO>;

// The rest is how the server draws; nothing reads it.
struct BasicRewardTemplateVO {
  int ID = 0;
  Slots<WeightedReward, 6, "type#", "itemID#", "itemNum#", "odds#"> drops;
};
using BasicRewardTemplateVODataCenter = StaticTable<BasicRewardTemplateVO>;

struct RandomRewardTemplateVO {
  struct Drop {
    WeightedReward item;
    std::string desc;
  };
  int ID = 0;
  std::string name;
  int rollType = 0;
  Slots<Drop, 6, "type#", "itemID#", "itemNum#", "dropWeight#", "reward#Desc"> drops;
};
using RandomRewardTemplateVODataCenter = StaticTable<RandomRewardTemplateVO>;

struct BoxTemplateVO {
  int ID = 0;
  int boxID = 0, itemType = 0, itemId = 0, item = 0, odds = 0;
};
using BoxTemplateVODataCenter = StaticTable<BoxTemplateVO>;

struct ExchangeDropTemplateVO {
  int spoilsID = 0;
  int activityId = 0, itemType = 0, itemID = 0, itemCount = 0, itemWeight = 0;
};
using ExchangeDropTemplateVODataCenter = StaticTable<ExchangeDropTemplateVO>;
