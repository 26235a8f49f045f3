#pragma once
#include "club/boss/club_boss_data_center.h"
#include "club/score/contribution.h"

// Besides what a boss's fall brings the club, each member has gifts for it: one for the first time that a level falls, and one
// for each later time. No screen shows them yet.

// What the player's last fight brought him.
struct GC_ClubBoss_battle_reward_Msg {
  static constexpr int16_t wireId = 22008;
  int32_t feedback = 0;
  int32_t honor = 0, hurt = 0, diamond = 0;
  Extension extension;
};
// The levels whose gifts for the first fall and for later ones wait for the player, and how many members have taken which.
struct GC_ClubBoss_Lv_Reward_List_Msg {
  static constexpr int16_t wireId = 22014;
  std::vector<int32_t> fist, repetition;
  int32_t feedback = 0;
  std::vector<BoxInfo> boxInfos;
  Extension extension;
};
struct GC_Club_Boss_reset_Msg {
  static constexpr int16_t wireId = 22020;
  int32_t feedback = 0;
  int32_t resetCount = 0, resetNum = 0;
  uint8_t isReset = 0;
  Extension extension;
};

namespace ClubBossDataCenter {
inline ClubDataCenter::PerMember<GC_ClubBoss_battle_reward_Msg> battleReward;
inline ClubDataCenter::PerMember<GC_ClubBoss_Lv_Reward_List_Msg> clubRewardInfo;

enum ERewardType { EReward_HadGet, EReward_CanGet, EReward_NotCanGet };
struct ArmyBossRewardData {
  int giftID = 0;      // an item
  int lv = 0;          // of the boss
  bool isNew = false;  // whether this reward is for the first time that the boss falls
  ERewardType rwType = EReward_NotCanGet;
  int itemType = 0, iconID = 0;
};
std::vector<ArmyBossRewardData> FirstKillRewards();
std::vector<ArmyBossRewardData> ReKillRewards();
std::vector<ArmyBossRewardData> GetCurLvRewards(int lv, bool isFirst);
int32_t GetClubBossRewardAlreadyCount(int lv);  // how many have taken that level's
bool HasCanGetFirstKillReward(int lv);
bool HasNewRewardByLv(int lv);  // of either kind
}  // namespace ClubBossDataCenter
