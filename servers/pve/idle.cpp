#include "battle/war_messages.h"
#include "player/role_records.h"
#include "pve/campaign/idle_earnings.h"
#include "servers/draw.h"
#include "servers/game.h"
#include "servers/guidance/red_points.h"
#include "servers/hero/lineups.h"
#include "servers/pve/campaign.h"
#include "staticdata/commerce/idle_earning.h"
#include "staticdata/shared/role.h"
#include "staticdata/static_data_center.h"

// The idle rewards that heroes earn at a wave.

namespace {
constexpr int somethingEarned = 27;  // number of the city's red dot

struct IdleStore {
  int32_t waveId = 0;              // 0: no heroes were sent yet
  int64_t begun = 0, moved = 0;    // when the rewards were last collected, and when the heroes came to this wave
  std::vector<RewardData> earned;  // earned at earlier waves
};

void Add(std::vector<RewardData>& all, const RewardSlot& reward) {
  auto known = std::ranges::find_if(all, [&](auto& one) { return one.rewardKind == reward.kind && one.rewardId == reward.id; });
  if (known != all.end())
    known->rewardCount += reward.count;
  else if (reward && reward.count > 0)
    all.push_back({.rewardKind = reward.kind, .rewardId = reward.id, .rewardCount = reward.count});
}
// Adds what was earned at this wave. The time that counts is limited.
void Settle(IdleStore& store) {
  auto until = std::min(Now(), store.begun + IdleEarnings::Longest());
  for (auto& reward :
       IdleEarnings::Of(store.waveId, (until - store.moved) / IdleEarnings::Interval(), Me().Get<RoleInfoBean>().vipLv))
    Add(store.earned, reward);
  store.moved = Now();
}
// Adds a random item for each full hour.
void Find(std::vector<RewardData>& all, const IdleStore& store) {
  auto wave = BattleNormalSetVODataCenter::GetTemplateVO(store.waveId);
  auto row = wave ? IdleearnTemplateVODataCenter::GetTemplateVO(wave->IdleID) : nullptr;
  std::vector<RewardSlot> may;
  if (row && row->itemDrop) may.push_back(row->itemDrop);  // the rarest item gets a single chance
  for (auto& drop : row ? row->drops : decltype(row->drops)())
    for (int i = 0; drop.item && i < drop.weight; i += 10) may.push_back(drop.item);
  for (auto hours = std::min(Now() - store.begun, IdleEarnings::Longest()) / hour; hours > 0 && !may.empty(); --hours)
    Add(all, Draw(may));
}
// Switches the city's red dot on after the longest time that the map's own mark can take.
void MarkStore() {
  auto& store = Me().Get<IdleStore>();
  bool isEarning = store.waveId != 0;
  SetRedPoint(somethingEarned, isEarning && Now() - store.begun >= StaticDataCenter::GetConstVO()->campaign.idleTimeRedPointCMax);
}
AT_START { timedRedPoints.push_back(MarkStore); }
// Gives the diamonds for new levels of the role. The client shows them with the collected rewards.
void RewardLevels(int32_t before) {
  for (int32_t lv = before + 1; lv <= Me().Get<RoleInfoBean>().lv; ++lv)
    if (auto level = PlayerExpTemplateVODataCenter::GetTemplateVO(lv)) Give({ItemKinds::Diamond, 0, level->getDiamond});
}
}  // namespace

int32_t IdleWave() { return Me().Get<IdleStore>().waveId; }
void MoveIdleWave(int32_t wave) {
  auto& store = Me().Get<IdleStore>();
  if (store.waveId == 0) store.begun = store.moved = Now();
  Settle(store);
  store.waveId = Me().Get<RoleWarBean>().maxOnHookWaveId = wave;
}

AT_LOGIN(IdleStore& store) {
  if (store.waveId == 0) return;
  if (store.begun == 0) store.begun = store.moved = Now();  // for residents who became players with heroes already sent
  MarkStore();
}
ON(WarCGMessage::CG_On_Hook_Info, const IdleStore& store) {
  Reply(GC_On_Hook_Info_Msg{.beginTime = store.begun, .switchTime = store.moved, .waveId = store.waveId, .res = store.earned});
}
ON(WarCGMessage::CG_Get_On_Hook_Reward, IdleStore& store, int32_t) {
  Settle(store);
  auto all = std::exchange(store.earned, {});
  Find(all, store);
  int32_t lv = Me().Get<RoleInfoBean>().lv;
  for (auto& reward : all) Give({static_cast<EItemType>(reward.rewardKind), reward.rewardId, reward.rewardCount});
  RewardLevels(lv);
  store.begun = store.moved = Now();
  SetRedPoint(somethingEarned, false);
  Reply(GC_Get_On_Hook_Reward_Msg{.rewardDataList = all});
}
ON(WarCGMessage::CG_Change_On_Hook_WaveId, const CampaignState& campaign, const LineUps& lineups, int32_t waveId,
   std::vector<int64_t> heroes) {
  auto kept = lineups.heroes.find(CommonFormation::ConvertTag(CommonFormation::HangUpFormationTag));
  if (StillOwned(heroes) != (kept == lineups.heroes.end() ? CommonFormation::HeroKeys() : kept->second))
    throw std::invalid_argument("others than the idle line-up are sent there");
  auto& row = WaveRow(waveId);
  if (!EnumCollection::IsNormal(row) || (row.lastWaveID > 0 && !campaign.IsWon(row.lastWaveID)))
    throw std::runtime_error("the wave isn't open yet");
  Reply(GC_Change_On_Hook_WaveId_Msg{});
  MoveIdleWave(waveId);
}
