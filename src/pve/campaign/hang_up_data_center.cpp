/*
 * Requests to collect or to move change no earnings here: their replies make AskAnew fetch a
 * snapshot, and Refresh puts it in place of the old one, compares the rates, tells the screens and
 * restarts the timer. Amounts are worked out afresh from that snapshot and the server's clock, so
 * no running total is kept. Two spans must be kept apart: TimeOnWave begins again when the heroes
 * move and measures what the present wave yields, while HasHangUpTime runs on from the last
 * collection and measures how full the store is.
 */
#include "pve/campaign/hang_up_data_center.h"

#include "core/analytics.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/timer_schedule.h"
#include "hero/lineup/common_formation.h"
#include "net/data_bus.h"
#include "net/server_time.h"
#include "player/notification_manager.h"
#include "player/role_data_center.h"
#include "pve/campaign/idle_earnings.h"
#include "pve/campaign/ids.h"
#include "pve/ids.h"
#include "scene/game_state.h"
#include "staticdata/battle/waves.h"
#include "staticdata/shared/role.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/red_points.h"

namespace HangUpDataCenter {
PerPlayer<HangUp> hangUp;

namespace {
constexpr size_t experience = 1;  // index among the fixed earnings of a wave
constexpr const char* timer = "HangUpDataCenter";

Row<IdleearnTemplateVO> YieldOf(int waveId) {
  auto wave = waveId ? BattleNormalSetVODataCenter::GetTemplateVO(waveId, true) : nullptr;
  return wave ? IdleearnTemplateVODataCenter::GetTemplateVO(wave->IdleID, true) : nullptr;
}
// Pairs rewards by their position in the two rows and skips positions whose kinds differ, as their
// rates can't be compared. If either row is missing, as without an idle wave, the result is empty.
Raises Compare(const Row<IdleearnTemplateVO>& before, const Row<IdleearnTemplateVO>& now) {
  Raises raises;
  for (size_t i = 0; before && now && i < now->fixed.size(); ++i) {
    auto slot = now->fixed[i];
    if (!slot || slot.kind != before->fixed[i].kind) continue;
    slot.count = IdleEarnings::PerHour(slot.count);
    raises.push_back({slot, IdleEarnings::PerHour(before->fixed[i].count)});
  }
  return raises;
}
// How long the heroes have earned on this wave: since they came or since the last collection, until the store is full.
int64_t TimeOnWave() {
  auto& told = hangUp->told;
  int64_t now = SystemDataCenter::Now(), begun = std::clamp<int64_t>(told.beginTime, 0, now),
          came = std::clamp<int64_t>(told.switchTime, begun, now);
  // Time after the store is full doesn't count. With a longest time of 100, a collection at 0 and
  // a move at 30, the result at 120 is 100 - 30 = 70; a move later than 100 gives 0.
  return std::max<int64_t>(std::min(now, begun + IdleEarnings::Longest()) - came, 0);
}
// Refreshes the screens whenever another interval of earnings is complete.
void CountOn() {
  if (LeftTimeToFull() <= 0) return TimerSchedule::RemoveSchedule(timer);
  auto interval = IdleEarnings::Interval();
  // Waits just for the rest of the present interval: with intervals of 60,000 ms and 150,000 ms on
  // the wave, the next refresh is due in 30,000 ms. Each run plans the next one until the store is
  // full.
  TimerSchedule::AddSchedule(
      timer,
      [] {
        DynamicDataCenter::ReceiveData(EmDataType::HangUpRefresh);
        CountOn();
      },
      interval - TimeOnWave() % interval);
}
}  // namespace

void AskAnew() {
  AskUntilTold([] { return WarCGMessage::CG_On_Hook_Info(false); });
}
ENTERS(GS_CITY, if (!hangUp->isInit) AskAnew());
void Refresh(const GC_On_Hook_Info_Msg& snapshot) {
  // The first snapshot is no move. This and the old rates below must be read before isInit and
  // told are overwritten.
  bool isMoved = hangUp->isInit && snapshot.waveId != WaveId();
  if (isMoved) {
    hangUp->hangWaveIDBefore = WaveId();
    hangUp->hangWaveIDAfter = snapshot.waveId;
  }
  auto before = HangData();
  hangUp->isInit = true;
  hangUp->told = snapshot;
  auto raises = Compare(before, HangData());
  // A later snapshot of the same wave leaves the raises of the last move in place.
  if (isMoved) hangUp->raises = raises;
  if (!raises.empty()) DynamicDataCenter::ReceiveData(EmDataType::HangUpRewardAdv, raises);
  DynamicDataCenter::ReceiveData(EmDataType::HangUpRefresh);
  DynamicDataCenter::ReceiveData(EmDataType::HangUpWaveUpdate);
  CountOn();
  NotificationManager::SetHangUpFullNotify(LeftTimeToFull());
}
static Asked Send(int waveId) {
  auto asked = WarCGMessage::CG_Change_On_Hook_WaveId(waveId, CommonFormation::Load(CommonFormation::HangUpFormationTag), true);
  // WaveId still gives the old wave until Refresh takes over the snapshot that is asked for here.
  asked.Then(AskAnew);
  return asked;
}
void ChangeHangId(int waveId) { Send(waveId); }
void SendFirst(int waveId) {
  // Once a snapshot names a wave, an empty Asked is returned instead of another request.
  AskUntilTold([waveId] { return WaveId() == 0 ? Send(waveId) : Asked(); });
}
void GetRes() {
  if (hangUp->wait4Servmessage.IsOpen()) return;
  if (!HasRes()) return Tip("NotEnoughIdleRes");
  // Must be saved before the request, because the collected experience can raise the level.
  hangUp->snap = {RoleDataCenter::Info().lv, RoleDataCenter::Info().curExp};
  SivaroSDK::SendAnalyticsEvt(SivaroSDK::IdleRewards);
  constexpr int resources = 0;
  hangUp->wait4Servmessage = WarCGMessage::CG_Get_On_Hook_Reward(resources, true);
  hangUp->wait4Servmessage.Then(AskAnew);
  RedPointManager::eventDispatcher.DispatchEvent("GUAJI_COPY", Args());
}

void GetItem() {
  constexpr int things = 1, gap = 10'000;
  if (hangUp->itemGap) return Tip("IdleItemCoolDown");
  // The gap runs from the request, not from its reply.
  hangUp->itemGap = true;
  TimerSchedule::AddSchedule(
      "HangUpGetItem", [] { hangUp->itemGap = false; }, gap);
  WarCGMessage::CG_Get_On_Hook_Reward(things, true).Then(AskAnew);
}
bool HasItem() {
  return std::ranges::any_of(hangUp->told.items, [](auto& item) { return item.rewardCount > 0; });
}

Row<IdleearnTemplateVO> HangData() { return YieldOf(WaveId()); }
std::vector<RewardData> AwardRes() {
  // A copy, so that repeated calls don't add the same earnings to the snapshot again. Only
  // complete intervals are added: 150,000 ms at 60,000 ms each count as two.
  auto all = hangUp->told.res;
  for (auto& earned : IdleEarnings::Of(WaveId(), TimeOnWave() / IdleEarnings::Interval(), RoleDataCenter::Info().vipLv)) {
    auto known = std::ranges::find(all, static_cast<int32_t>(earned.kind), &RewardData::rewardKind);
    if (known != all.end())
      known->rewardCount += earned.count;
    else
      all.push_back({.rewardKind = earned.kind, .rewardId = earned.id, .rewardCount = earned.count});
  }
  return all;
}
bool HasRes() {
  return std::ranges::any_of(AwardRes(), [](auto& reward) { return reward.rewardCount > 0; });
}
int GetRewardCount(int rewardKind) {
  auto all = AwardRes();
  auto at = std::ranges::find(all, rewardKind, &RewardData::rewardKind);
  return at == all.end() ? 0 : at->rewardCount;
}
std::string GetCurrentExpSpeed() {
  auto row = HangData();
  return row ? Str('+', IdleEarnings::PerHour(row->fixed[experience].count), " /H") : "";
}
int64_t HasHangUpTime() {
  return hangUp->told.beginTime > 0
             ? std::clamp<int64_t>(SystemDataCenter::Now() - hangUp->told.beginTime, 0, IdleEarnings::Longest())
             : 0;
}
int64_t LeftTimeToFull() { return hangUp->told.beginTime > 0 ? IdleEarnings::Longest() - HasHangUpTime() : 0; }
float CurrentPercent() {
  constexpr float leastSeen = 0.26f;
  auto part = static_cast<float>(HasHangUpTime()) / static_cast<float>(std::max<int64_t>(IdleEarnings::Longest(), 1));
  // With resources waiting, a store that is 5% full gives 0.26; with none it gives 0.05.
  return HasRes() ? std::max(part, leastSeen) : part;
}
int64_t GetLeftTimeToLevel(int toLevel) {
  constexpr int64_t many = 1000;  // intervals counted together, because the VIP bonus of a single one may be less than a point
  auto earned = IdleEarnings::Of(WaveId(), many, RoleDataCenter::Info().vipLv);
  auto points = std::ranges::find(earned, ItemKinds::PlayerExp, &RewardSlot::kind);
  int64_t rate = points == earned.end() ? 0 : points->count,
          wanted = -int64_t{GetRewardCount(ItemKinds::PlayerExp)} - RoleDataCenter::Info().curExp;
  for (int lv = RoleDataCenter::Info().lv; lv < toLevel; ++lv)
    if (auto level = PlayerExpTemplateVODataCenter::GetTemplateVO(lv)) wanted += level->exp;
  // Rounds up to whole intervals. From level 5 to 7, with levels of 100 and 200 points, 30 points
  // owned and 20 waiting, 250 are wanted; at 1500 points per 1000 intervals that takes 166.7, so
  // 167 intervals.
  return rate > 0 && wanted > 0 ? (wanted * many + rate - 1) / rate * IdleEarnings::Interval() : 0;
}
}  // namespace HangUpDataCenter
