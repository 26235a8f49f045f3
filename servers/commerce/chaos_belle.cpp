/*
 * Counts what a player pays and spends during a round and gives a reward once for each goal
 * reached. Payments and spending add to Tasting, and the handlers for the list and for taking
 * rewards read it. These paths go through ThisRound first, which closes an old round and mails the
 * rewards left in it.
 */
#include "commerce/activity/games/chaos_belle.h"

#include "player/role_records.h"
#include "servers/commerce/activities.h"
#include "servers/commerce/payments.h"
#include "servers/guidance/red_points.h"
#include "servers/player/bag.h"
#include "servers/player/spending.h"
#include "servers/refused.h"
#include "servers/social/mail.h"

// The tasting event: purchases and spent diamonds bring rewards.

namespace {
struct Tasting {
  int64_t round = 0;
  int32_t paid = 0, spent = 0;
  int64_t seen = 0;  // the spent diamonds when they were last counted
  std::set<int32_t> taken;
};
// Both amounts must be reached, and a 0 asks for nothing. The last goal needs 149 paid and 1500
// spent. A goal's id is its place in the list, from 1, and taken stores these ids, so reordering
// the list changes what players have already taken.
struct Goal {
  int32_t paid, spent;
  RewardSlot reward;
};
const Goal goals[] = {{9, 0, {ItemKinds::Diamond, 0, 30}},
                      {49, 0, {ItemKinds::Diamond, 0, 100}},
                      {149, 0, {ItemKinds::NormalItem, 50002, 5}},
                      {0, 100, {ItemKinds::Silver, 0, 20000}},
                      {0, 500, {ItemKinds::NormalItem, 50005, 20}},
                      {0, 1500, {ItemKinds::NormalItem, 50002, 3}},
                      {149, 1500, {ItemKinds::HeroGiftBag, 50014, 1}}};
// The range check must come first, because the id may come from a client and is used as an index.
bool CanTake(const Tasting& tasting, int32_t id) {
  bool isGoal = id >= 1 && id <= std::ssize(goals);
  return isGoal && tasting.paid >= goals[id - 1].paid && tasting.spent >= goals[id - 1].spent && !tasting.taken.contains(id);
}
// While no activity runs, the old record stays as it is. Otherwise the untaken rewards are
// collected from the old counts before these are cleared.
Tasting& ThisRound(Tasting& tasting) {
  auto* activity = FindActivity(ActivityTypes::CHAOSBELLE);
  if (!activity || tasting.round == activity->Begins()) return tasting;
  std::vector<RewardSlot> left;
  for (int32_t id = 1; id <= std::ssize(goals); ++id)
    if (CanTake(tasting, id)) AddTo(left, goals[id - 1].reward);
  SendLeft(Me(), "TastingEvent_01", left);
  // Keeps seen, so that diamonds counted in an earlier round aren't counted again.
  return tasting = {.round = activity->Begins(), .seen = tasting.seen};
}
}  // namespace

EVERY_DAY(Tasting& tasting) { ThisRound(tasting); }
CHANGED(const Tasting& tasting) {
  constexpr int dot = 25;
  bool waits = false;
  for (int32_t id = 1; id <= std::ssize(goals); ++id) waits |= CanTake(tasting, id);
  SetRedPoint(dot, waits);
}

CHANGED(const Spending& spending, Tasting& tasting) {
  // Taken before ThisRound may clear the record, then added afterwards, so this amount goes to the
  // new round.
  int32_t spent = spending.Since(tasting.seen);
  ThisRound(tasting).spent += spent;
}
WHEN_PAID(const ChargeTemplateVO& product) { ThisRound(Me().Get<Tasting>()).paid += product.getVIPExp; }
ON(BellesCGMessage::CG_Show_Belles, Tasting& kept) {
  auto& tasting = ThisRound(kept);
  auto* activity = FindActivity(ActivityTypes::CHAOSBELLE);
  if (!activity) return Reply(GC_Show_Belles_Msg{.feedback = Refused::NothingLeft});
  GC_Show_Belles_Msg told{
      .recharge = tasting.paid, .cost = tasting.spent, .beginTime = activity->Begins(), .endTime = activity->Ends()};
  int32_t id = 0;
  for (auto& goal : goals) {
    ++id;
    told.list.push_back({.id = id,
                         .recharge = goal.paid,
                         .cost = goal.spent,
                         .status = tasting.taken.contains(id),
                         .rewardList = Shown({goal.reward})});
  }
  Reply(told);
}
ON(BellesCGMessage::CG_Get_Belles_Award, Tasting& kept, int32_t id) {
  auto& tasting = ThisRound(kept);
  // An unknown id, a goal not yet reached and a reward already taken all get the same refusal.
  if (!CanTake(tasting, id)) return Reply(GC_Get_Belles_Award_Msg{.feedback = Refused::AlreadyTaken});
  tasting.taken.insert(id);
  Give(goals[id - 1].reward);
  Reply(GC_Get_Belles_Award_Msg{.id = id});
}
