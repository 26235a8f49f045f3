#pragma once
#include "staticdata/shared/reward.h"

struct WeightedReward {
  RewardSlot item;
  int weight = 0;
};

// How the score of a daily instance is converted to items: `itemNum` for each `rewardValues` points.
struct RewardTemplateVO {
  int ID = 0;
  // 3: the score is the defended fighter's remaining hit points in ten-thousandths, and a started unit counts as a whole one.
  int rewardType = 0;
  int rewardValues = 0;
  Columns<RewardSlot, "itemType", "itemID", "itemNum"> item;

  int CalculateScore(int value) const;
};
using RewardTemplateVODataCenter = StaticTable<RewardTemplateVO>;

// Which hints are shown after a lost battle.
struct RandomTemplateVO {
  int ID = 0;
  int judge = 0;   // 1: one hint, shown only once and under a condition; else some random hints
  int typeId = 0;  // the condition. 1: the first defeat at the wave `argument`, 2: the `argument`-th defeat at any one wave
  int argument = 0;
  int battlefailureId = 0;  // the hint
  int randomLimit = 0;      // the least number of random hints
  int randomMax = 0;        // the highest number of random hints
};
using RandomTemplateVODataCenter = StaticTable<RandomTemplateVO>;

// The daily box of the dice tower, for a range of floors.
struct TreasureBoxTemplateVO {
  int ID = 0;
  int minID = 0;
  int maxID = 0;
  Slots<WeightedReward, 3, "rewardsType#", "rewardsID#", "rewardsNum#", "Odds#"> rewards;
};
using TreasureBoxTemplateVODataCenter = StaticTable<TreasureBoxTemplateVO>;

// An offer of the infinite tower's treasure.
struct TreasureTemplateVO {
  int ID = 0;
  Columns<RewardSlot, "itmeType", "itmeID", "itmeNum"> item;
  int price = 0;
  int agioPrice = 0;  // the reduced price, which the player pays
  int weight = 0;
};
using TreasureTemplateVODataCenter = StaticTable<TreasureTemplateVO>;

// The tables below are not used by the client.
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
