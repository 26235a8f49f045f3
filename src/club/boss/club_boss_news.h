#pragma once
#include "club/boss/level_rewards.h"

// These functions store what the server tells about the club's boss and publish it on the data-event bus.
namespace ClubBossDataCenter {
void RecieveBossList(const GC_Get_Club_BossInfo_Msg& msg);
void RecieveArmyBoss_RankList(const GC_Get_Club_BossRanking_Msg& msg);
void RecieveArmyBoss_BuyCount();  // called when the player has bought one more fight
void RecieveArmyBoss_GetBattleReward(const GC_ClubBoss_battle_reward_Msg& msg);
void RecieveArmyBoss_Warehouse(const GC_ClubBoss_Show_BagInfo_List_Msg& msg);
void RecieveArmyBoss_FenFaItem(const GC_ClubBoss_Send_Item_Msg& msg);
void RemoveWareHouseItem(int64_t key);  // subtracts CurSellCount items
void RecieveClubBoss_RewardList(const GC_ClubBoss_Lv_Reward_List_Msg& msg);
void RecieveArmyBoss_GetReward(int32_t feedback);
void RecieveArmyBoss_TotalRanking(const Ptr<GC_Show_Club_Boss_Rank_Msg>& msg);
void RecieveArmyBoss_Reset(const GC_Club_Boss_reset_Msg& msg);
}  // namespace ClubBossDataCenter
