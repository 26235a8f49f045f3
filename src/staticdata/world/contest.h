#pragma once
#include "staticdata/shared/reward.h"

// The daily contest (Competition). Players sign up, fight 11 rounds, and bet on the best eight.

// The contest's settings, in row 1. Times are in milliseconds since midnight, server time.
struct CompetitionConstantsTemplateVO {
  int ID = 0;
  int signupStart = 0, signupEnd = 0;
  int auditionStart = 0, auditionEnd = 0;
  int bettingStart = 0;
  int startOfTheFinal = 0, endOfTheFinal = 0;
  int delay = 0;
  int roundTime = 0;  // milliseconds
  int satisfyCount = 0;
  int minHeroCount = 0, maxHeroCount = 0;
  int bettingCount = 0;
  int ordinaryBettingGold = 0;  // price of a normal bet, in gold
  int seniorBettingGold = 0;    // price of a higher bet, in diamonds
  int bettingTimes = 0;
};
using CompetitionConstantsTemplateVODataCenter = StaticTable<CompetitionConstantsTemplateVO>;

// A buff for one of the best eight players. It can help or hinder him.
struct CompetitionBuffTemplateVO {
  int ID = 0;
  int libraryId = 0;  // 1: helps, else hinders
  int buffId = 0;     // its strength, in hundredths
  int weight = 0;
  int buffImageID = 0;
};
using CompetitionBuffTemplateVODataCenter = StaticTable<CompetitionBuffTemplateVO>;

// The reward for the ranks from topLimit to lowerLimit.
struct CompetitionRankRewardTemplateVO {
  int ID = 0;
  int awardPrizes = 0;
  int topLimit = 0, lowerLimit = 0;
  Slots<RewardSlot, 5, "itemType#", "itemID#", "itemNum#"> items;
  int tapLimit = 0;
};
using CompetitionRankRewardTemplateVODataCenter = StaticTable<CompetitionRankRewardTemplateVO>;

// Not used by the client, like the next one: the reward for a fight.
struct CompetitionRewardTemplateVO {
  int comRewardID = 0;
  int comType = 0, comFrequency = 0, comResult = 0;
  Columns<RewardSlot, "rewardType", "rewardID", "rewardNum"> reward;
};
using CompetitionRewardTemplateVODataCenter = StaticTable<CompetitionRewardTemplateVO>;

// The reward for a bet.
struct CompetitionbettingTemplateVO {
  int ID = 0;
  int bettingType = 0;
  Columns<RewardSlot, "itemType", "itemID", "itemNum"> item;
  int bonusTimes = 0;
  int handout = 0;
};
using CompetitionbettingTemplateVODataCenter = StaticTable<CompetitionbettingTemplateVO>;
