#pragma once
#include "staticdata/shared/reward.h"

// The daily contest (Competition): players sign up, fight 11 rounds and bet on the best eight.

// Row 1 holds the settings. Times are of the server's day, in ms after midnight.
struct CompetitionConstantsTemplateVO {
  int ID = 0;
  int signupStart = 0, signupEnd = 0;
  int auditionStart = 0, auditionEnd = 0;
  int bettingStart = 0;
  int startOfTheFinal = 0, endOfTheFinal = 0;
  int delay = 0;
  int roundTime = 0;  // ms
  int satisfyCount = 0;
  int minHeroCount = 0, maxHeroCount = 0;
  int bettingCount = 0;
  int ordinaryBettingGold = 0;  // gold for a common bet
  int seniorBettingGold = 0;    // diamonds for an advanced one
  int bettingTimes = 0;
};
using CompetitionConstantsTemplateVODataCenter = StaticTable<CompetitionConstantsTemplateVO>;

// What may help or hinder one of the best eight.
struct CompetitionBuffTemplateVO {
  int ID = 0;
  int libraryId = 0;  // 1 helps, others hinder
  int buffId = 0;     // by how much, in hundredths
  int weight = 0;
  int buffImageID = 0;
};
using CompetitionBuffTemplateVODataCenter = StaticTable<CompetitionBuffTemplateVO>;

// What the ranks from topLimit to lowerLimit win.
struct CompetitionRankRewardTemplateVO {
  int ID = 0;
  int awardPrizes = 0;
  int topLimit = 0, lowerLimit = 0;
  Slots<RewardSlot, 5, "itemType#", "itemID#", "itemNum#"> items;
  int tapLimit = 0;
};
using CompetitionRankRewardTemplateVODataCenter = StaticTable<CompetitionRankRewardTemplateVO>;

// What a fight gives, for the server; so the next one.
struct CompetitionRewardTemplateVO {
  int comRewardID = 0;
  int comType = 0, comFrequency = 0, comResult = 0;
  Columns<RewardSlot, "rewardType", "rewardID", "rewardNum"> reward;
};
using CompetitionRewardTemplateVODataCenter = StaticTable<CompetitionRewardTemplateVO>;

// What a bet gives.
struct CompetitionbettingTemplateVO {
  int ID = 0;
  int bettingType = 0;
  Columns<RewardSlot, "itemType", "itemID", "itemNum"> item;
  int bonusTimes = 0;
  int handout = 0;
};
using CompetitionbettingTemplateVODataCenter = StaticTable<CompetitionbettingTemplateVO>;
