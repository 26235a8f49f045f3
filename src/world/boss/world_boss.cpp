/*
 * Keeps the player's world boss data, fills it from the server's messages and starts fights. The
 * receivers of boss news and rankings store a message before they announce it on the bus, so
 * listeners can read the new state from worldBoss. A fight's reward is only stored, and
 * ShowResult, which Fight hands to PvpDataCenter, opens the screen for it.
 */
#include "world/boss/world_boss.h"

#include "battle/duel/pvp_data_center.h"
#include "net/data_bus.h"
#include "player/functions.h"
#include "player/role_data_center.h"
#include "player/vip_privileges.h"
#include "pvp/replay/pvp_actor.h"
#include "scene/game_state.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "world/boss/ids.h"

namespace WorldBossDataCenter {
PerPlayer<WorldBoss> worldBoss;

namespace {
void ReceivePreBossFightInfoFromServer(const GC_Get_BossList_Msg& info) {
  worldBoss->preWorldBossInfo = info;
  DynamicDataCenter::ReceiveData(EmDataType::WORLDBOSS_PRE_INFO, info);
}
void ReceiveBossFightInfoFromServer(const GC_Get_CrrBoss_Msg& info) {
  auto& before = worldBoss->curWorldBossInfo;
  // The former boss is dead and now belongs to the list of earlier ones.
  if (before && before->code != info.code) BossCGMessage::CG_Get_BossList(true);
  // The reference above points to this same field, so the codes have to be compared before it is
  // overwritten.
  worldBoss->curWorldBossInfo = info;
  DynamicDataCenter::ReceiveData(EmDataType::WORLDBOSS_INFO, info);
}
void ReceiveRoleRanking(const GC_Get_BossRoleRanking_Msg& ranking) {
  worldBoss->roleRankList = ranking.roleRankList;
  DynamicDataCenter::ReceiveData(EmDataType::WORLDBOSS_ROLERANKINFO, ranking.roleRankList);
}
void ReceiveClubRanking(const GC_Get_BossClubRanking_Msg& ranking) {
  worldBoss->clubRankList = ranking.clubList;
  DynamicDataCenter::ReceiveData(EmDataType::WORLDBOSS_CLUBRANK_INFO, ranking.clubList);
}
void ReceiveResult(const GC_Boss_battle_reward_Msg& result) { worldBoss->worldBossBattleResult = result; }
}  // namespace

bool CanBeFought() {
  auto& boss = worldBoss->curWorldBossInfo;
  // Looks at the wait as the server told it, not at the time left now. A boss whose countdown has
  // run out here counts as asleep until new information arrives.
  return boss && boss->openBossBattle == GC_Get_CrrBoss_Msg::IsFought && boss->openCdTime.told <= 0;
}
int64_t PercentOf(int64_t amount, int64_t whole) {
  if (amount <= 0 || whole <= 0) return 0;
  // 5 of 1000 would round down to 0 and becomes 1, while 999 of 1000 stays 99. A whole of 0, as
  // for a boss without a table row, has already given 0.
  return std::max<int64_t>(amount * 100 / whole, 1);
}
static BossLook LookOfBoss() {
  auto row = WorldBossTemplateVODataCenter::GetTemplateVO(worldBoss->fought, true);
  if (!row) return {};
  // The table holds the scale in ten-thousandths: 15000 becomes 1.5. A scale of 0 or less counts
  // as 1.
  return {
      .model = row->model, .scale = row->scale > 0 ? static_cast<float>(row->scale) / 10000 : 1, .portrait = row->headPortrait};
}
static bool ShowResult() {
  if (worldBoss->worldBossBattleResult) OpenPanel(UIPanelDefine::WorldBossResultPanel);
  return worldBoss->worldBossBattleResult.has_value();
}
void Fight() {
  auto& boss = worldBoss->curWorldBossInfo;
  if (!boss) return;
  // Lowers the number at once for the display. The request after the battle's reply brings the
  // server's own number.
  if (boss->surplustimes > 0) --boss->surplustimes;
  // Set before Await, because LookOfBoss, which is handed over there, finds its table row by this
  // code.
  worldBoss->fought = boss->code;
  PvpDataCenter::Await({.pvpType = EmPVPType::WorldBoss, .bossLook = LookOfBoss, .showDuelResult = ShowResult});
  BossCGMessage::CG_Boss_battle(boss->code, true).Then([] { BossCGMessage::CG_Get_CrrBoss(true); });
}
BossFightsCtrl::Offer Offer() {
  auto& boss = worldBoss->curWorldBossInfo;
  BossFightsCtrl::Offer offer{.isOpen = CanBeFought(),
                              .daily = StaticDataCenter::GetConstVO()->world.worldBossBattleCount,
                              .reminder = EMPTYPROMPTTYPE::worldbossBuyFightTimes,
                              .fight = Fight,
                              .buy = Fight};
  if (!boss) return offer;
  offer.left = boss->surplustimes;
  if (auto vip = RoleDataCenter::GetVipPrivilegeTemplateVo()) offer.mostPurchases = vip->bossBuyCount;
  // With 5 purchases allowed and 2 made, 3 remain and the price comes from row 3. With 5 made,
  // none remain and the price stays -1. The lower bound keeps the number from going negative when
  // more were made than the limit allows.
  offer.purchases = std::max(offer.mostPurchases - boss->vipbuytimes, 0);
  auto purchase = offer.purchases > 0 ? WorldBossBuyDataCenter::GetTemplateVO(boss->vipbuytimes + 1, true) : nullptr;
  if (purchase) offer.price = purchase->price;
  return offer;
}
}  // namespace WorldBossDataCenter

using namespace WorldBossDataCenter;
MESSAGES(BossGCMessage);
void BossGCMessage::CollectObservers() {
  On(ReceivePreBossFightInfoFromServer);
  On(ReceiveBossFightInfoFromServer);
  On(ReceiveRoleRanking);
  On(ReceiveClubRanking);
  On<GC_Boss_battle_Msg>();
  On(ReceiveResult);
}
FETCH(WORLDBOSS_INFO, BossCGMessage::CG_Get_CrrBoss(true));
FETCH(WORLDBOSS_PRE_INFO, BossCGMessage::CG_Get_BossList(true));
FETCH(WORLDBOSS_ROLERANKINFO, BossCGMessage::CG_Get_BossRanking(BossCGMessage::Players, true));
FETCH(WORLDBOSS_CLUBRANK_INFO, BossCGMessage::CG_Get_BossRanking(BossCGMessage::Clubs, true));

WHEN_OPENED(Functions::WorldBoss, AskUntilTold([] { return BossCGMessage::CG_Get_BossList(true); }));
