#include "club/boss/club_boss_data_center.h"

#include "battle/duel/pvp_data_center.h"
#include "club/boss/ids.h"
#include "club/boss/level_rewards.h"
#include "core/localization.h"
#include "core/notices.h"
#include "engine/clock.h"
#include "net/bare_reply.h"
#include "net/data_bus.h"
#include "pvp/replay/pvp_actor.h"
#include "scene/game_state.h"

namespace ClubBossDataCenter {
int64_t GetAdjustCountDown(int64_t countdown) { return countdown - (Clock::MonotonicMs() - boss->toldAt); }
const ClubBossBean* Current() {
  if (!boss->clubBossInfo) return nullptr;
  auto& floors = boss->clubBossInfo->clubBossBeanList;
  auto now = std::ranges::find(floors, boss->clubBossInfo->nowBarrierId, &ClubBossBean::barrierId);
  return now == floors.end() ? nullptr : &*now;
}
// It looks as its floor says.
static BossLook LookOfBoss() {
  auto* floor = Current();
  auto row = floor ? clubBossTemplateVODataCenter::GetTemplateVO(floor->barrierId) : nullptr;
  return row ? BossLook{row->model, static_cast<float>(row->modelSize) / 10000} : BossLook();
}
void Fight() {
  auto* floor = Current();
  if (!floor) return;
  PvpDataCenter::Await({.battleType = Main::CLUBBOSS_BATTLE,
                        .pvpType = EmPVPType::ClubBoss,
                        .wayBack = Main::BackTo("Club/ClubWorldBossUIPanel"),
                        .scene = "PVPBattle01",
                        .bossLook = LookOfBoss});
  ClubbossCGMessage::CG_ClubBoss_battle(floor->barrierId, true);
}
void SendItem(int64_t key, int count, int64_t uid) {
  boss->CurSellCount = count;
  ClubbossCGMessage::CG_ClubBoss_Send_Item(key, count, uid, true);
}
}  // namespace ClubBossDataCenter

using namespace ClubBossDataCenter;
using DynamicDataCenter::ReceiveData;

namespace ClubbossGCHandler {
static void GC_Get_Club_BossInfo(const GC_Get_Club_BossInfo_Msg& msg) {
  boss->clubBossInfo = msg;
  boss->toldAt = Clock::MonotonicMs();
  ReceiveData(EmDataType::ARMY_BOSS_INFOLIST);
}
static void GC_Get_Club_BossRanking(const GC_Get_Club_BossRanking_Msg& msg) {
  boss->roleList = msg.roleList;
  ReceiveData(EmDataType::ARMY_BOSS_HURTRANKLIST);
}
static void GC_ClubBoss_Buy_BattleCount() {
  if (boss->clubBossInfo) ++boss->clubBossInfo->surplustimes;
}
static void GC_ClubBoss_battle_reward(const GC_ClubBoss_battle_reward_Msg& msg) {
  *battleReward = msg;
  ReceiveData(EmDataType::ARMY_BOSS_GETBattleREWARD);
}
static void GC_ClubBoss_Lv_Reward_List(const GC_ClubBoss_Lv_Reward_List_Msg& msg) {
  *clubRewardInfo = msg;
  ReceiveData(EmDataType::ARMY_BOSS_REWARDLIST);
}
static void GC_Get_ClubBoss_Lv_Reward(const BareReply& msg) { ReceiveData(EmDataType::ARMY_BOSS_GETREWARD, msg.feedback); }
static void GC_ClubBoss_Show_BagInfo_List(const GC_ClubBoss_Show_BagInfo_List_Msg& msg) {
  boss->canSentItem = msg.issend == 1;
  boss->wareHouseList = msg.showClubBossBagList;
  ReceiveData(EmDataType::ARMY_BOSS_WAREHOUSE);
}
static void GC_ClubBoss_Send_Item(const GC_ClubBoss_Send_Item_Msg& msg) {
  int sent = std::exchange(boss->CurSellCount, 0);
  for (auto& item : boss->wareHouseList)
    if (item.key == msg.key) item.count -= sent;
  std::erase_if(boss->wareHouseList, [](auto& item) { return item.count < 1; });
  ReceiveData(EmDataType::ARMY_BOSS_FENFAITEM);
  if (sent > 0) UIPopTipsManager::PopText(NorvikLocalization::Get("Club_SendItemSuccess"));
}
static void GC_Club_Boss_reset(const GC_Club_Boss_reset_Msg&) {}  // the new bosses come by themselves
static void GC_Show_Club_Boss_Rank(const Ptr<GC_Show_Club_Boss_Rank_Msg>& msg) {
  ReceiveData(EmDataType::ARMY_BOSS_RANKING, msg);
}
}  // namespace ClubbossGCHandler

MESSAGES(ClubbossGCMessage);
void ClubbossGCMessage::CollectObservers() {
  using namespace ClubbossGCHandler;
  On(22001, GC_Get_Club_BossInfo);
  On(22003, GC_Get_Club_BossRanking);
  On(22005, Bare<GC_ClubBoss_Buy_BattleCount>);
  On(22007);  // the duel follows
  On(22008, GC_ClubBoss_battle_reward);
  On(22010, GC_ClubBoss_Show_BagInfo_List);
  On(22012, GC_ClubBoss_Send_Item);
  On(22014, GC_ClubBoss_Lv_Reward_List);
  On(22016, GC_Get_ClubBoss_Lv_Reward);
  On(22018, GC_Show_Club_Boss_Rank);
  On(22020, GC_Club_Boss_reset);
}
