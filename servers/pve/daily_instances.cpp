/*
 * Runs the daily fights, counting them by instance type and keeping the best result by step. A
 * fight takes two messages: the challenge only checks the conditions and notes the step, and the
 * end message pays the stamina, records the result and hands out the rewards. A sweep skips the
 * battle and goes through the same checks and the same payout with an earlier result. Each payout
 * ends by sending the new counts and refreshing the red dot. The counts start again every day,
 * while results and hero positions stay.
 */
#include "battle/war_messages.h"
#include "player/role_records.h"
#include "pve/daily/daily_instance_data_center.h"
#include "servers/game.h"
#include "servers/guidance/red_points.h"
#include "servers/promises.h"
#include "servers/pve/campaign.h"
#include "servers/realm.h"
#include "servers/refused.h"
#include "staticdata/battle/campaign.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/gear/drops.h"
#include "staticdata/static_data_center.h"

COMES_UNASKED(GC_WarDaily_ChallengeTimes_Msg, GC_Update_WarDailyPvp_Msg);

// The daily fights.

namespace {
struct DailyFights {
  // Kept by instance type, so all steps of a type share one allowance.
  struct Kind {
    int32_t fought = 0, bought = 0;  // today
    // Set when a fight of this type has been finished, and not reset with the daily counts. Sweeps
    // depend on it.
    bool isKnown = false;
  };
  std::map<int32_t, Kind> kinds;
  std::map<int32_t, int32_t> best;  // the best result of each step
  // By instance type, the positions as the client last sent them.
  std::map<int32_t, std::vector<HeroXYInfo>> posts;
  // The step whose challenge was accepted last, or 0 if none is waiting for its result.
  int32_t fighting = 0;
};
const DailyInstanceTemplateVO& StepOf(int32_t id) {
  auto row = DailyInstanceTemplateVODataCenter::GetTemplateVO(id, true);
  return row ? *row : throw std::invalid_argument("there is no such daily fight");
}
const VipPrivilegeTemplateVO& Vip() {
  return *StaticDataCenter::GetVipPrivilegeTemplateVOByVipLv(Me().Get<RoleInfoBean>().vipLv);
}
// A step is open if today's weekday is in its list and the player has reached its level. For steps
// with isVip, the privileges of his VIP level must name the instance type as well.
bool IsOpen(const DailyInstanceTemplateVO& step) {
  auto& days = step.openWeek;
  if (step.isVip == 1 && Vip().dailyInstanceVip.find(std::to_string(step.instanceType)) == std::string::npos) return false;
  return std::ranges::count(days, Realm::Running().Weekday()) > 0 && Me().Get<RoleInfoBean>().lv >= step.openLv;
}
// With 2 fights from the VIP level, 1 bought and 3 fought, 0 are left.
int32_t FightsLeft(const DailyFights::Kind& kind) { return Vip().dailyInstance + kind.bought - kind.fought; }
// Updates the red dot of a daily instance, which shows while it can be fought today.
void Light(DailyFights& fights, int32_t type) {
  constexpr int dailyInstance = 19;
  // One open step is enough for the whole type. A type that was never fought gets a fresh entry
  // with zero counts in the next line, so its full allowance counts.
  auto open = DailyInstanceTemplateVODataCenter::First([&](auto& step) { return step.instanceType == type && IsOpen(step); });
  SetRedPoint(dailyInstance, open && FightsLeft(fights.kinds[type]) > 0, type);
}
void LightAll(DailyFights& fights) {
  // Several steps can share a type. The set makes sure that each type is handled once.
  std::set<int32_t> types;
  for (auto* row : DailyInstanceTemplateVODataCenter::Rows()) types.insert(row->instanceType);
  for (auto type : types) Light(fights, type);
}
// Has to run after the counts have changed, because both the dot and the message are calculated
// from them.
void Tell(DailyFights& fights, int32_t type) {
  Light(fights, type);
  auto& kind = fights.kinds[type];
  GC_WarDaily_ChallengeTimes_Msg told{.SubCustoms = {type, FightsLeft(kind), Vip().buyDailyInstance - kind.bought, kind.isKnown}};
  // The list covers the fought steps of all types, not just those of the type in question.
  for (auto& [id, worth] : fights.best) told.WaveInfoList.push_back({StepOf(id).battleID, 1});
  Reply(told);
}
// 0: the fight can begin. Otherwise the reason why not, since the client may still show yesterday's fights.
int32_t Begin(DailyFights& fights, const DailyInstanceTemplateVO& step) {
  auto wave = BattleNormalSetVODataCenter::GetTemplateVO(step.battleID, true);
  // These checks change nothing. The stamina is merely compared here and paid by the callers, and
  // the first reason that applies is the one reported.
  if (!wave || !IsOpen(step)) return Refused::NotNow;
  if (FightsLeft(fights.kinds[step.instanceType]) < 1) return Refused::NoFightsLeft;
  return CanPayFor(*wave) ? 0 : Refused::NoStamina;
}
// For a boss the damage counts, not his remaining health.
int32_t WorthOf(const DailyInstanceTemplateVO& step, int32_t value) {
  constexpr int32_t whole = 10000;
  auto wave = BattleNormalSetVODataCenter::GetTemplateVO(step.battleID, true);
  // A boss value counts down from 10000: if 3000 is left, the result is worth 7000.
  return wave && wave->gameMode == EBattleGameMode::DAILY_BOSS ? whole - value : value;
}
// Pays the rewards for a result, within the promised limits. The fight is used up only now, so a player who leaves the field
// early can try again.
void Judge(DailyFights& fights, const DailyInstanceTemplateVO& step, int32_t worth, bool isFast) {
  ++fights.kinds[step.instanceType].fought;
  GC_War_End_Msg result{.win = 1, .isFast = isFast, .waveId = step.battleID, .num = 1, .star = 3};
  RewardsInfo rewards;
  auto rule = RewardTemplateVODataCenter::GetTemplateVO(step.rewardType, true);
  // The amount of the first reward is calculated. The others follow in proportion.
  int64_t earned = rule ? rule->CalculateScore(worth) : 0;
  auto all = step.Pays();
  for (auto& promised : all) {
    // If 50 was earned, the first reward has a maximum of 100 and this one a maximum of 20, the
    // count is 50 * 20 / 100 = 10. The 64 bits keep the product from overflowing, and the 1
    // prevents a division by zero.
    int64_t count = earned * promised.most / std::max(1, all[0].most);
    // Without a rule nothing was earned, and the player still gets the least amount of each
    // reward.
    auto given = static_cast<int32_t>(std::clamp<int64_t>(count, promised.least, promised.most));
    Give({promised.kind, promised.id, given});
    rewards.rewardDataList.push_back({promised.kind, promised.id, given});
  }
  result.RewardsList.push_back(rewards);
  Reply(result);
  Tell(fights, step.instanceType);
}
// The player's best result on this step. If he has never fought it, his best one on another step of the same instance.
int32_t ShownOn(const DailyFights& fights, const DailyInstanceTemplateVO& step) {
  // The step's own result wins even if another step of the instance has a better one.
  if (auto own = fights.best.find(step.ID); own != fights.best.end()) return own->second;
  int32_t most = 0;
  for (auto& [id, worth] : fights.best)
    if (StepOf(id).instanceType == step.instanceType) most = std::max(most, worth);
  return most;
}
}  // namespace

EVERY_DAY(DailyFights& fights) {
  // Purchases expire with the day too. Whether a type is known stays, so sweeps remain possible.
  for (auto& [type, kind] : fights.kinds) kind.fought = kind.bought = 0;
  LightAll(fights);
}
// The dots depend on the weekday, the level and the VIP level, so they are worked out anew at each
// login.
AT_LOGIN(DailyFights& fights) { LightAll(fights); }
ON(WarDailyCGMessage::CG_WarDaily_ChallengeTimes, DailyFights& fights, int32_t type) { Tell(fights, type); }
ON(WarDailyCGMessage::CG_WarDaily_Challenge, DailyFights& fights, int32_t id) {
  if (auto refusal = Begin(fights, StepOf(id))) return Reply(GC_WarDaily_Challenge_Msg{.feedback = refusal});
  // Noted only after all checks have passed. A second challenge replaces the first, and neither
  // has cost anything yet.
  fights.fighting = id;
  Reply(GC_WarDaily_Challenge_Msg{});
}
ON(WarDailyCGMessage::CG_WarDaily_End, DailyFights& fights, WarDailyEnd end) {
  // The 0 has to be excluded separately, because it would match the resting value of fighting.
  if (end.warDailyId == 0 || fights.fighting != end.warDailyId) throw std::invalid_argument("that isn't being fought");
  // Cleared at once, so that one challenge can't bring two results.
  fights.fighting = 0;
  auto& step = StepOf(end.warDailyId);
  PayFor(step.battleID);
  int32_t worth = WorthOf(step, end.warDailyValue);
  // Must come before the next line, which creates the entry. Otherwise the client would never be
  // told of a first result.
  if (!fights.best.contains(end.warDailyId)) Reply(GC_Update_WarDailyPvp_Msg{.WaveInfo = {step.battleID, 1}});
  auto& best = fights.best[end.warDailyId];
  // A worse result doesn't lower the record, but the rewards below are still paid for the present
  // one.
  best = std::max(best, worth);
  fights.kinds[step.instanceType].isKnown = true;
  Judge(fights, step, worth, false);
}
ON(WarDailyCGMessage::CG_WarDaily_Buy, DailyFights& fights, int32_t times, int32_t type) {
  auto& kind = fights.kinds[type];
  // The price depends on how many were bought today: after 2 purchases, row 3 applies.
  auto price = StaticDataCenter::GetBattleResetTemplate(BattleResetType::DailyBuy, kind.bought + 1);
  // The payment comes last in the chain, so diamonds are taken only if everything else allows the
  // purchase.
  if (times != 1 || kind.bought >= Vip().buyDailyInstance || !price || !Pay({ItemKinds::Diamond, 0, price->useUp}))
    return Reply(GC_WarDaily_ChallengeTimes_Msg{.feedback = Refused::NoFightsLeft});
  ++kind.bought;
  Tell(fights, type);
}
ON(WarDailyCGMessage::CG_WarDaily_Hero_In, DailyFights& fights, int32_t type, std::vector<HeroXYInfo> heroes) {
  fights.posts[type] = heroes;
  Reply(GC_WarDaily_Hero_In_Msg{});
}
ON(WarDailyCGMessage::CG_WarDaily_Show_Hero, DailyFights& fights, int32_t type) {
  // A type without saved positions gives an empty list.
  Reply(GC_WarDaily_Show_Hero_Msg{.HeroXYInfoList = fights.posts[type]});
}
ON(WarDailyCGMessage::CG_WarDaily_Info, DailyFights& fights) {
  GC_WarDaily_Info_Msg told;
  // Sends all best results, then the types that are open today. Each type is listed once, even if
  // several of its steps are open.
  for (auto& [id, worth] : fights.best) told.warDailyEnd.push_back({id, worth});
  for (auto* row : DailyInstanceTemplateVODataCenter::Rows())
    if (IsOpen(*row) && std::ranges::find(told.WarDailyTypes, row->instanceType) == told.WarDailyTypes.end())
      told.WarDailyTypes.push_back(row->instanceType);
  Reply(told);
}
ON(WarDailyCGMessage::CG_WarDaily_Sweeps, DailyFights& fights, int32_t id, int32_t times) {
  constexpr int32_t fightItFirst = -13712;
  auto& step = StepOf(id);
  if (times != 1) throw std::invalid_argument("one sweep at a time");
  // Comes before the general checks, so a player who has never finished this type is told to fight
  // it first, whatever else is missing.
  if (!fights.kinds[step.instanceType].isKnown) return Reply(GC_War_End_Msg{.feedback = fightItFirst});
  if (auto refusal = Begin(fights, step)) return Reply(GC_War_End_Msg{.feedback = refusal});
  PayFor(step.battleID);
  // The sweep is paid like a fight with the best known result. It changes neither the records nor
  // a challenge that is still waiting.
  Judge(fights, step, ShownOn(fights, step), true);
}
