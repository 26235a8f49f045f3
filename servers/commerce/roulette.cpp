/*
 * Runs a wheel on which players draw weighted prizes for tickets or a free turn. Diamond prizes
 * come out of one pool that all players share, and each turn puts a little back into it. Opening
 * the panel first lets the residents take their daily turns, so the pool and the common list have
 * already moved when they are shown. A turn draws with Spin, gives the prize, and enters it in
 * both the player's own list and the common one.
 */
#include "commerce/activity/games/roulette.h"
#include "player/role_records.h"
#include "servers/commerce/activities.h"
#include "servers/draw.h"
#include "servers/realm.h"
#include "servers/refused.h"
#include "servers/social/residents.h"

// The roulette: its prizes, its pool of diamonds, and the list of winners.

using namespace ItemKinds;

namespace {
constexpr int ticket = 50020, score = 10, givesPool = 5;
// For diamonds the item's count is a share of the pool in ten-thousandths, not an amount.
struct Prize {
  RewardItemData item;
  int weight;
};
// The weights add up to 87, so a prize of weight 20 has 20 chances in 87. The client gets the
// items in this same order.
const std::vector<Prize>& Ring() {
  static const std::vector<Prize> ring = {{{1, Diamond, 0, 1000}, 1},      {{0, Silver, 0, 2000}, 20},
                                          {{0, NormalItem, 50005, 5}, 15}, {{0, NormalItem, 50001, 1}, 12},
                                          {{0, Diamond, 0, 100}, 6},       {{0, NormalItem, 50004, 50}, 15},
                                          {{0, Silver, 0, 10000}, 10},     {{1, HeroGiftBag, 50014, 1}, 1},
                                          {{0, NormalItem, 50002, 1}, 5},  {{0, Diamond, 0, 300}, 2}};
  return ring;
}
struct Pool {
  int32_t diamonds = 5000;
  std::vector<TurnTableRewardData> log;
  int64_t day = 0;  // the last day on which residents have played
};
struct RouletteState {
  int64_t freeAt = 0;
  std::vector<TurnTableRewardData> log;
};
// The newest line stands first, so cutting the list at 30 drops the oldest.
void Enter(std::vector<TurnTableRewardData>& log, const TurnTableRewardData& won) {
  constexpr size_t most = 30;
  log.insert(log.begin(), won);
  if (log.size() > most) log.resize(most);
}
int32_t UntilFree(const RouletteState& state) { return static_cast<int32_t>(std::max<int64_t>(0, state.freeAt - Now())); }
// 0 means that no event runs, and the play request refuses on that value.
int64_t UntilEnd() {
  auto* activity = FindActivity(ActivityTypes::ROULETTE_ACTIVITY);
  return activity ? activity->Ends() - Now() : 0;
}
// Diamonds are paid as a share of the pool, as it was before this turn.
RewardItemData Spin(Pool& pool, int32_t before) {
  // This is a copy, so working out the amount below leaves the ring as it is.
  auto won = Draw(Ring(), [](auto& prize) { return prize.weight; }).item;
  if (won.rewardKind == Diamond) {
    // With 5000 diamonds in the pool, a count of 300 pays 5000 * 300 / 10000 = 150.
    won.rewardCount = before * won.rewardCount / 10000;
    pool.diamonds = std::max(0, pool.diamonds - won.rewardCount);
  }
  return won;
}
TurnTableRewardData LineOf(const RoleInfoBean& role, const RewardItemData& won) {
  return {.humanName = role.name, .rewardKind = won.rewardKind, .rewardId = won.rewardId, .rewardCount = won.rewardCount};
}
// Residents use their free turn each day.
void LetResidentsTurn(Pool& pool) {
  int64_t today = Realm::Running().Day();
  // Stores today at once, so only the first opening of the panel on a day gets past this line.
  if (std::exchange(pool.day, today) == today) return;
  for (auto& [id, player] : Players()) {
    if (!LivesHere(player)) continue;
    // Residents' prizes are only listed, not given, but their diamonds do leave the pool. Each
    // resident's turn is measured by the pool as the one before left it.
    Enter(pool.log, LineOf(player.Get<RoleInfoBean>(), Spin(pool, pool.diamonds)));
    pool.diamonds += givesPool;
  }
}
}  // namespace

ON(TurntableCGMessage::CG_Show_TurnTable, const RouletteState& state, const RoleResBean& purse, Shared<Pool> pool) {
  LetResidentsTurn(*pool);
  GC_Show_TurnTable_Msg told{.trurnTableScore = purse.turntableEssence,
                             .freeTime = UntilEnd(),
                             .poolDiamond = pool->diamonds,
                             .remainFreeTime = UntilFree(state),
                             .oneTurnCost = 1,
                             .tenTurnCost = 9,
                             .oneTurnScore = score,
                             .oneTurnGivePool = givesPool,
                             .personRecordList = state.log,
                             .serverRecordList = pool->log};
  for (auto& prize : Ring()) told.rewardItemDataList.push_back(prize.item);
  Reply(told);
}
ON(TurntableCGMessage::CG_Play_TurnTable, RouletteState& state, RoleResBean& purse, const RoleInfoBean& role, Shared<Pool> pool,
   int32_t count) {
  // Only a single turn can be free; ten turns cost 9 tickets.
  bool isFree = count == 1 && state.freeAt <= Now();
  // Pay stands last, so no tickets are taken when the event is over, the count is wrong or the
  // turn is free.
  if (UntilEnd() == 0 || (count != 1 && count != 10) || !(isFree || Pay({NormalItem, ticket, count == 1 ? 1 : 9})))
    return Reply(GC_Play_TurnTable_Msg{.feedback = Refused::ItemMissing});
  // The next free turn comes 24 hours after this one, not when the day changes.
  if (isFree) state.freeAt = Now() + 24 * hour;
  GC_Play_TurnTable_Msg told;
  // All turns of one request are paid by this amount, so an early diamond prize doesn't make the
  // later ones smaller.
  int32_t before = pool->diamonds;
  for (int i = 0; i < count; ++i) {
    auto won = Spin(*pool, before);
    Give({static_cast<EItemType>(won.rewardKind), won.rewardId, won.rewardCount});
    auto line = LineOf(role, won);
    Enter(state.log, line);
    Enter(pool->log, line);
    told.rewardItemDataList.push_back(won);
  }
  // Added after the draws, so the player's own turns don't raise his prizes. Ten turns add 50.
  pool->diamonds += givesPool * count;
  told.trurnTableScore = purse.turntableEssence += score * count;
  told.freeTime = UntilEnd();
  told.poolDiamond = pool->diamonds;
  told.remainFreeTime = UntilFree(state);
  told.personRecordList = state.log;
  told.serverRecordList = pool->log;
  Reply(told);
}
