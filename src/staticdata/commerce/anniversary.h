#pragma once
#include "staticdata/world/world_boss.h"

// The anniversary has two parts: the year boss, which all players fight during the day, and the feedback, which rewards a
// player's days in the game, level and VIP level.

// A year boss. Four bosses share one health bar, which sinks during the day.
struct anniversaryBossTemplateVO {
  int ID = 0;
  int theBoss = 0;
  int stage = 0;  // the boss's quarter of the health bar, from 1 (top) to 4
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
  int scale = 0;                                           // size of the model, in ten-thousandths; 0: original size
  int faceID1 = 0, faceID2 = 0, faceID3 = 0, faceID4 = 0;  // textures of its face: idle, attacking, casting, hurt
  int speakLibraryID = 0;
  int uiModel = 0;
  int high = 0;  // height of the model before scaling
};
using anniversaryBossTemplateVODataCenter = StaticTable<anniversaryBossTemplateVO>;

// Which groups of phrases a boss uses.
struct anniversarSpeakdeployTemplateVO {
  int ID = 0;
  int speakLibrary1 = 0;  // phrases when it is hurt
  int speakLibrary2 = 0;  // phrases when it dodges
};
using anniversarSpeakdeployTemplateVODataCenter = StaticTable<anniversarSpeakdeployTemplateVO>;

struct anniversarySpeakTemplateVO {
  int ID = 0;
  int speakLibrary = 0;
  std::string speak;
  TextKey speakID;
  int chance = 0;  // weight within its group
};
using anniversarySpeakTemplateVODataCenter = StaticTable<anniversarySpeakTemplateVO>;

// The price in diamonds of another fight. The id is the number of fights bought before, plus 1.
struct anniversaryBuyTemplateVO {
  int ID = 0;
  int buyNum = 0;  // highest number of fights that can be bought; only the last row's counts
  int price = 0;
};
using anniversaryBuyTemplateVODataCenter = StaticTable<anniversaryBuyTemplateVO>;

struct anniversaryRewardTemplateVO {
  BossRankReward ranks;
};
using anniversaryRewardTemplateVODataCenter = StaticTable<anniversaryRewardTemplateVO>;

// Rewards for each day in the game (activityType 1) and for each of the player's levels (2).
struct AnniversaryTemplateVO {
  int ID = 0;
  int activityType = 0;
  Columns<RewardSlot, "itemType", "itemId", "itemNum"> item;
};
using AnniversaryTemplateVODataCenter = StaticTable<AnniversaryTemplateVO>;

// A prize of the feedback's daily raffle. Only rows with activityType 1 are used.
struct WinAnniversaryTemplateVO {
  int ID = 0;
  int activityType = 0;
  Columns<RewardSlot, "itemType", "itemId", "itemNum"> item;
  int chance = 0;
};
using WinAnniversaryTemplateVODataCenter = StaticTable<WinAnniversaryTemplateVO>;

// The feedback's reward for a VIP level.
struct VIPAnniversaryTemplateVO {
  int ID = 0;
  int VipLevel = 0;
  Slots<RewardSlot, 5, "itemType#", "itemId#", "itemNum#"> items;
};
using VIPAnniversaryTemplateVODataCenter = StaticTable<VIPAnniversaryTemplateVO>;
