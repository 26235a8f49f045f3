/*
 * Turns a wave's table row into earnings for a number of intervals, with the VIP bonus, and
 * supplies the interval and the limit that the store's time is measured by.
 */
#include "pve/campaign/idle_earnings.h"

#include "staticdata/battle/waves.h"
#include "staticdata/commerce/idle_earning.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/static_data_center.h"

namespace IdleEarnings {
std::vector<RewardSlot> Of(int waveId, int64_t intervals, int vipLevel) {
  auto wave = BattleNormalSetVODataCenter::GetTemplateVO(waveId);
  auto row = wave ? IdleearnTemplateVODataCenter::GetTemplateVO(wave->IdleID) : nullptr;
  if (!row) return {};
  constexpr int64_t whole = 10000;
  auto vip = StaticDataCenter::GetVipPrivilegeTemplateVOByVipLv(vipLevel);
  std::vector<RewardSlot> earned;
  for (auto slot : row->fixed) {
    // Multiplies before dividing, so that small bonuses add up: 3 a time with a ratio of 1000
    // gives 66 after 20 intervals, but a single one gives 3.
    slot.count =
        static_cast<int>(slot.count * std::max<int64_t>(intervals, 0) * (whole + (vip ? vip->hangupRewardRatio : 0)) / whole);
    if (slot) earned.push_back(slot);
  }
  return earned;
}
// At least 1, because callers divide by it.
int64_t Interval() { return std::max(StaticDataCenter::GetConstVO()->campaign.idleTime, 1); }
int64_t Longest() { return StaticDataCenter::GetConstVO()->campaign.idleMustTime; }
int PerHour(int perInterval) { return static_cast<int>(perInterval * (3'600'000 / Interval())); }
}  // namespace IdleEarnings
