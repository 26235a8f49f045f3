#pragma once
#include "staticdata/shared/reward.h"

// A task to share the game.
struct ShareTemplateVO {
  int taskID = 0;
  int conditions = 0;
  int value = 0;
  Slots<RewardSlot, 3, "itemRewardType#", "itemRewardID#", "itemRewardAmount#"> rewards;
  TextKey shareDes;   // title and text of what is shared
  TextKey shareName;  // what the player is asked to do
  int sharepic = 0;
  TextKey sharelink;  // shared where no download address is known
};
using ShareTemplateVODataCenter = StaticTable<ShareTemplateVO>;

// What inviting so many friends wins.
struct InviteTemplateVO {
  int id = 0;
  int inviteNum = 0;
  Slots<RewardSlot, 3, "itemRewardType#", "itemRewardID#", "itemRewardAmount#"> rewards;
};
using InviteTemplateVODataCenter = StaticTable<InviteTemplateVO>;

// Row 1 holds the rules for inviting friends of the social network and sending them stamina.
struct FBInvitationTemplateVO {
  int ID = 0;
  int dayMaxNum = 0;   // most stamina received in a day,
  int dayMaxNum1 = 0;  // and sent
  int friendMaxNum = 0;
  int oneGiveNum = 0;            // stamina of a gift,
  int oneInvitationGiveNum = 0;  // and of an invited friend
  int invitationSuccessNum = 0;
};
using FBInvitationTemplateVODataCenter = StaticTable<FBInvitationTemplateVO>;

// What the next impression of the day costs and yields. An impression is a favour done to another player.
struct ImpressTemplateVO {
  int impress = 0;              // its number in the day
  int gold = 0;                 // cost in diamonds
  int silver = 0;               // yield in gold,
  int frequencyCorrection = 0;  // which each earlier one of the day raises by so many ten-thousandths
};
using ImpressTemplateVODataCenter = StaticTable<ImpressTemplateVO>;

namespace Rankings {
enum ERankingType : int {
  None = 0,
  LevelRanking = 2,
  TowerRanking = 6,
  WorldBossRanking = 7,
  TowerStarRanking = 11,
  // By arena tier: low, middle, advanced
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

// A tab of the rankings.
struct RankTemplateVO {
  int rankID = 0;  // 7 shows once function 29 is open
  std::string rankName;
  TextKey rankNameID;
  int priority = 0;
  ERankingType rankType{};
  int rankTAG = 0;  // 1: no tab
};
using RankTemplateVODataCenter = StaticTable<RankTemplateVO>;

// A score that the first players to reach it win something for.
struct RankTaskRewardsTemplateVO {
  int ID = 0;
  ERankingType type{};
  int minScore = 0, maxScore = 0;
  Slots<RewardSlot, 3, "rewardType#", "rewardID#", "rewardNum#"> rewards;  // the first one is shown
};
using RankTaskRewardsTemplateVODataCenter = StaticTable<RankTaskRewardsTemplateVO>;

struct CommentTemplateVO {
  int id = 0;
  Slots<RewardSlot, 3, "itemRewardType#", "itemRewardID#", "itemRewardAmount#"> rewards;
};
using CommentTemplateVODataCenter = StaticTable<CommentTemplateVO>;
