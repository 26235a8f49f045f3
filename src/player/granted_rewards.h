#pragma once
#include "engine/hook.h"
#include "net/reward_data.h"
#include "ui/rewards.h"

// Rewards that the server grants on its own, at the end of something.
struct GC_Sys_Reward_Msg {
  static constexpr int16_t wireId = 13400;
  int32_t feedback = 0;
  int32_t type = 0;  // the occasion
  std::vector<Ptr<RewardData>> rewardList;
  Extension extension;
};

namespace SystemGCHandler {
// Whether the golden eggs are being opened without their show; then their rewards aren't shown either.
inline Hook<bool()> isEggShowSkipped;
// Takes rewards that are to wait until new heroes have been presented; false when there are none.
inline Hook<bool(const Rewards& rewards)> waitForNewHeroes;
void ShowGranted(const Rewards& rewards);  // now, or then
}  // namespace SystemGCHandler
