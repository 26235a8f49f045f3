#pragma once
#include "staticdata/shared/reward.h"

// A task that rewards the player for sharing the game.
struct ShareTemplateVO {
  int taskID = 0;
  int conditions = 0;
  int value = 0;
  Slots<RewardSlot, 3, "itemRewardType#", "itemRewardID#", "itemRewardAmount#"> rewards;
  TextKey shareDes;   // title and text of the shared message
  TextKey shareName;  // the task as the player reads it
  int sharepic = 0;
  TextKey sharelink;  // the link that is shared if no download address is known
};
using ShareTemplateVODataCenter = StaticTable<ShareTemplateVO>;

// A reward for inviting a number of friends.
struct InviteTemplateVO {
  int id = 0;
  int inviteNum = 0;
  Slots<RewardSlot, 3, "itemRewardType#", "itemRewardID#", "itemRewardAmount#"> rewards;
};
using InviteTemplateVODataCenter = StaticTable<InviteTemplateVO>;

// Rules for inviting friends from a social network and for sending them stamina. Only row 1 is used.
struct FBInvitationTemplateVO {
  int ID = 0;
  int dayMaxNum = 0;   // the most stamina that a player can receive in a day
  int dayMaxNum1 = 0;  // the most stamina that a player can send in a day
  int friendMaxNum = 0;
  int oneGiveNum = 0;            // stamina in a gift
  int oneInvitationGiveNum = 0;  // stamina for an invited friend
  int invitationSuccessNum = 0;
};
using FBInvitationTemplateVODataCenter = StaticTable<FBInvitationTemplateVO>;

// The price and the yield of the n-th impression on a day. An impression is a favour done for another player.
struct ImpressTemplateVO {
  int impress = 0;              // number of the impression, from 1
  int gold = 0;                 // price in diamonds
  int silver = 0;               // yield in gold
  int frequencyCorrection = 0;  // how much each earlier impression of the day raises the yield, in ten-thousandths
};
using ImpressTemplateVODataCenter = StaticTable<ImpressTemplateVO>;

namespace Rankings {
enum ERankingType : int {
  None = 0,
  LevelRanking = 2,
  TowerRanking = 6,
  WorldBossRanking = 7,
  TowerStarRanking = 11,
  // The arena's rankings: lower, middle and higher arena.
  PvpLowRanking = 12,
  PvpMiddleRanking = 13,
  PvpAdvanceRanking = 14,
  CompetitionRanking = 15,
  ArmyBossRanking = 16,
  PveStarsLowRanking = 17,
  PveStarsMiddleRanking = 18,
  PveStarsAdvanceRanking = 19,
  FightPowerLowRanking = 20,
  FightPowerMiddleRanking = 21,
  FightPowerAdvanceRanking = 22,
  HeroFightLowRanking = 23,
  HeroFightMiddleRanking = 24,
  HeroFightAdvanceRanking = 25,
  EquipLowRanking = 26,
  EquipMiddleRanking = 27,
  EquipAdvanceRanking = 28,
  OrnamentLowRanking = 29,
  OrnamentMiddleRanking = 30,
  OrnamentAdvanceRanking = 31,
  PowerRanking = 32,
  EliteCopyRanking = 33,
  ArenaNewRanking = 34,
  HeroCampRanking_1 = 35,
  HeroCampRanking_2 = 36,
  HeroCampRanking_3 = 37,
  ClimbTowerRanking = 38,
  ClubRanking = 99,
  FbRanking = 102,
};
}
using Rankings::ERankingType;

// A tab of the rankings' panel.
struct RankTemplateVO {
  int rankID = 0;  // 7 is visible only while function 29 is open
  std::string rankName;
  TextKey rankNameID;
  int priority = 0;
  ERankingType rankType{};
  int rankTAG = 0;  // 1: has no tab
};
using RankTemplateVODataCenter = StaticTable<RankTemplateVO>;

// A score in a ranking that brings rewards once a player has reached it.
struct RankTaskRewardsTemplateVO {
  int ID = 0;
  ERankingType type{};
  int minScore = 0, maxScore = 0;
  Slots<RewardSlot, 3, "rewardType#", "rewardID#", "rewardNum#"> rewards;  // only the first one is shown
};
using RankTaskRewardsTemplateVODataCenter = StaticTable<RankTaskRewardsTemplateVO>;

struct CommentTemplateVO {
  int id = 0;
  Slots<RewardSlot, 3, "itemRewardType#", "itemRewardID#", "itemRewardAmount#"> rewards;
};
using CommentTemplateVODataCenter = StaticTable<CommentTemplateVO>;
