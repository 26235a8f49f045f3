#pragma once
#include "staticdata/world/world_boss.h"

// The anniversary has two sides: a boss that all players fight by day, and feedback, which gives back for the player's days,
// level and VIP level.

// A year boss. Four of them share a health bar that falls with the day.
struct anniversaryBossTemplateVO {
  int ID = 0;
  int theBoss = 0;
  int stage = 0;  // its quarter of the bar, 1 to 4 from the top
  int bossLv = 0;
  int heroId = 0;
  std::string bossName;
  TextKey bossNameId;
  int model = 0;
  int headPortrait = 0;
  int attack = 0;
  int64_t hp = 0;
  int skill1 = 0;
  int hit = 0, dodge = 0, crit = 0, critDamage = 0, tenacity = 0, block = 0, blockValue = 0, norvik = 0;
  int bosstype = 0;  // picture
  int dropId = 0;
  int scale = 0;                                           // of the model, in ten-thousandths; 0 is its own size
  int faceID1 = 0, faceID2 = 0, faceID3 = 0, faceID4 = 0;  // textures: idle, attacking, casting, hurt
  int speakLibraryID = 0;
  int uiModel = 0;
  int high = 0;  // of the model, before scaling
};
using anniversaryBossTemplateVODataCenter = StaticTable<anniversaryBossTemplateVO>;

// The libraries of what a boss shouts.
struct anniversarSpeakdeployTemplateVO {
  int ID = 0;
  int speakLibrary1 = 0;  // when hurt
  int speakLibrary2 = 0;  // when dodging
};
using anniversarSpeakdeployTemplateVODataCenter = StaticTable<anniversarSpeakdeployTemplateVO>;

struct anniversarySpeakTemplateVO {
  int ID = 0;
  int speakLibrary = 0;
  std::string speak;
  TextKey speakID;
  int chance = 0;  // weight within the library
};
using anniversarySpeakTemplateVODataCenter = StaticTable<anniversarySpeakTemplateVO>;

// What one more fight costs in diamonds, by how many were bought.
struct anniversaryBuyTemplateVO {
  int ID = 0;
  int buyNum = 0;  // most fights to buy; the last row's counts
  int price = 0;
};
using anniversaryBuyTemplateVODataCenter = StaticTable<anniversaryBuyTemplateVO>;

struct anniversaryRewardTemplateVO {
  BossRankReward ranks;
};
using anniversaryRewardTemplateVODataCenter = StaticTable<anniversaryRewardTemplateVO>;

// Feedback for the days counted (activityType 1) and for the player's level (2): itemNum for each.
struct AnniversaryTemplateVO {
  int ID = 0;
  int activityType = 0;
  Columns<RewardSlot, "itemType", "itemId", "itemNum"> item;
};
using AnniversaryTemplateVODataCenter = StaticTable<AnniversaryTemplateVO>;

// A prize of the feedback's daily raffle, where activityType is 1.
struct WinAnniversaryTemplateVO {
  int ID = 0;
  int activityType = 0;
  Columns<RewardSlot, "itemType", "itemId", "itemNum"> item;
  int chance = 0;
};
using WinAnniversaryTemplateVODataCenter = StaticTable<WinAnniversaryTemplateVO>;

// Feedback for a VIP level.
struct VIPAnniversaryTemplateVO {
  int ID = 0;
  int VipLevel = 0;
  Slots<RewardSlot, 5, "itemType#", "itemId#", "itemNum#"> items;
};
using VIPAnniversaryTemplateVODataCenter = StaticTable<VIPAnniversaryTemplateVO>;
