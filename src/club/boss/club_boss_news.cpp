/*
 * Takes the server's messages about the club's boss, stores what they bring and then publishes an
 * event for the screens. CollectObservers ties each message to a handler, and the handler passes
 * it to the matching Recieve function. Listeners read the shared data when the event reaches them,
 * so storing has to come before ReceiveData. The total ranking and the reward's result code aren't
 * stored here but travel with their events.
 */
#include "club/boss/club_boss_news.h"

#include "club/boss/ids.h"
#include "core/localization.h"
#include "core/notices.h"
#include "net/data_bus.h"
#include "net/messages.h"

using DynamicDataCenter::ReceiveData;

namespace ClubBossDataCenter {
void RecieveBossList(const GC_Get_Club_BossInfo_Msg& msg) {
  boss->clubBossInfo = msg;
  boss->untilRelive = msg.bossReliveTime;
  ReceiveData(EmDataType::ARMY_BOSS_INFOLIST);
}
void RecieveArmyBoss_RankList(const GC_Get_Club_BossRanking_Msg& msg) {
  boss->roleList = msg.roleList;
  ReceiveData(EmDataType::ARMY_BOSS_HURTRANKLIST);
}
void RecieveArmyBoss_BuyCount() {
  // Counts the bought fight locally; without stored info there is no number to raise.
  if (boss->clubBossInfo) ++boss->clubBossInfo->surplustimes;
}
void RecieveArmyBoss_GetBattleReward(const GC_ClubBoss_battle_reward_Msg& msg) {
  *battleReward = msg;
  ReceiveData(EmDataType::ARMY_BOSS_GETBattleREWARD);
}
void RecieveArmyBoss_Warehouse(const GC_ClubBoss_Show_BagInfo_List_Msg& msg) {
  boss->canSentItem = msg.issend == 1;
  auto& held = boss->wareHouseList;
  // The message is merged by key into the held list, and held items that it doesn't mention stay.
  // With 3 of key 7 and 1 of key 8 held, a message with 0 of key 8 and 2 of key 9 leaves 3 of key
  // 7 and 2 of key 9.
  for (auto& told : msg.showClubBossBagList) {
    auto known = std::ranges::find(held, told.key, &ClubBossItem::key);
    // The cast to void gives both branches the same type, since push_back returns nothing.
    known == held.end() ? held.push_back(told) : void(*known = told);
  }
  std::erase_if(held, [](auto& item) { return item.count < 1; });  // remove items that are used up
  ReceiveData(EmDataType::ARMY_BOSS_WAREHOUSE);
}
void RemoveWareHouseItem(int64_t key) {
  // Of 5 items, sending 2 leaves 3; sending all 5 brings the count to 0, and the entry is erased
  // below.
  for (auto& item : boss->wareHouseList)
    if (item.key == key) item.count -= boss->CurSellCount;
  std::erase_if(boss->wareHouseList, [](auto& item) { return item.count < 1; });
}
void RecieveArmyBoss_FenFaItem(const GC_ClubBoss_Send_Item_Msg& msg) {
  RemoveWareHouseItem(msg.key);
  ReceiveData(EmDataType::ARMY_BOSS_FENFAITEM);
  // A count of 0 means that no gift of this player is pending, so no success is announced.
  if (boss->CurSellCount > 0) Tip("Club_SendItemSuccess");
  // Cleared last, because the removal and the tip both need the count.
  boss->CurSellCount = 0;
}
void RecieveClubBoss_RewardList(const GC_ClubBoss_Lv_Reward_List_Msg& msg) {
  *clubRewardInfo = msg;
  ReceiveData(EmDataType::ARMY_BOSS_REWARDLIST);
}
void RecieveArmyBoss_GetReward(int32_t feedback) { ReceiveData(EmDataType::ARMY_BOSS_GETREWARD, feedback); }
// The message is passed on as a shared pointer, so the event's receivers get the whole ranking
// without a stored copy.
void RecieveArmyBoss_TotalRanking(const Ptr<GC_Show_Club_Boss_Rank_Msg>& msg) { ReceiveData(EmDataType::ARMY_BOSS_RANKING, msg); }
void RecieveArmyBoss_Reset(const GC_Club_Boss_reset_Msg&) {}  // the server sends the new bosses in a message of their own
}  // namespace ClubBossDataCenter

using namespace ClubBossDataCenter;

namespace ClubbossGCHandler {
static void GC_Get_Club_BossInfo(const GC_Get_Club_BossInfo_Msg& msg) { RecieveBossList(msg); }
static void GC_Get_Club_BossRanking(const GC_Get_Club_BossRanking_Msg& msg) { RecieveArmyBoss_RankList(msg); }
static void GC_ClubBoss_Buy_BattleCount() { RecieveArmyBoss_BuyCount(); }
static void GC_ClubBoss_battle_reward(const GC_ClubBoss_battle_reward_Msg& msg) { RecieveArmyBoss_GetBattleReward(msg); }
static void GC_ClubBoss_Show_BagInfo_List(const GC_ClubBoss_Show_BagInfo_List_Msg& msg) { RecieveArmyBoss_Warehouse(msg); }
static void GC_ClubBoss_Send_Item(const GC_ClubBoss_Send_Item_Msg& msg) { RecieveArmyBoss_FenFaItem(msg); }
static void GC_ClubBoss_Lv_Reward_List(const GC_ClubBoss_Lv_Reward_List_Msg& msg) { RecieveClubBoss_RewardList(msg); }
static void GC_Get_ClubBoss_Lv_Reward(const GC_Get_ClubBoss_Lv_Reward_Msg& msg) { RecieveArmyBoss_GetReward(msg.feedback); }
static void GC_Show_Club_Boss_Rank(const Ptr<GC_Show_Club_Boss_Rank_Msg>& msg) { RecieveArmyBoss_TotalRanking(msg); }
static void GC_Club_Boss_reset(const GC_Club_Boss_reset_Msg& msg) { RecieveArmyBoss_Reset(msg); }
}  // namespace ClubbossGCHandler

MESSAGES(ClubbossGCMessage);
void ClubbossGCMessage::CollectObservers() {
  using namespace ClubbossGCHandler;
  On(GC_Get_Club_BossInfo);
  On(GC_Get_Club_BossRanking);
  On<GC_ClubBoss_Buy_BattleCount_Msg>(GC_ClubBoss_Buy_BattleCount);
  // Registered without a handler, since a successful start changes nothing in the boss data.
  On<GC_ClubBoss_battle_Msg>();  // the duel's own message follows
  On(GC_ClubBoss_battle_reward);
  On(GC_ClubBoss_Show_BagInfo_List);
  On(GC_ClubBoss_Send_Item);
  On(GC_ClubBoss_Lv_Reward_List);
  On(GC_Get_ClubBoss_Lv_Reward);
  On(GC_Show_Club_Boss_Rank);
  On(GC_Club_Boss_reset);
}
