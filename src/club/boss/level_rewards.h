#pragma once
#include "club/boss/club_boss_data_center.h"
#include "club/score/contribution.h"

// Each member also gets a gift when the club beats a boss: one for the first victory at a boss level, another for each later one.
// No screen shows these gifts yet.

// The rewards of the player's last fight against the boss.
struct GC_ClubBoss_battle_reward_Msg {
  static constexpr int16_t wireId = 22008;
  int32_t feedback = 0;
  int32_t honor = 0, hurt = 0, diamond = 0;
  Extension extension;
};
// The boss levels whose gifts the player can take (for the first victory, for later ones), and how many members have taken each.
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
  int giftID = 0;      // the gift's item id
  int lv = 0;          // the boss's level
  bool isNew = false;  // true: for the first victory at this level, false: for a later one
  ERewardType rwType = EReward_NotCanGet;
  int itemType = 0, iconID = 0;
};
std::vector<ArmyBossRewardData> FirstKillRewards();
std::vector<ArmyBossRewardData> ReKillRewards();
std::vector<ArmyBossRewardData> GetCurLvRewards(int lv, bool isFirst);
int32_t GetClubBossRewardAlreadyCount(int lv);  // how many members have taken the gift of that level
bool HasCanGetFirstKillReward(int lv);
bool HasNewRewardByLv(int lv);  // a gift for the first victory or for a later one
}  // namespace ClubBossDataCenter
