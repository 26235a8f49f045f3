#pragma once
#include "engine/hook.h"
#include "net/reward_data.h"
#include "ui/rewards.h"

// Rewards that the server grants without a request, for example at the end of an event.
struct GC_Sys_Reward_Msg {
  static constexpr int16_t wireId = 13400;
  int32_t feedback = 0;
  int32_t type = 0;  // what the reward is for
  std::vector<Ptr<RewardData>> rewardList;
  Extension extension;
};

namespace SystemGCHandler {
// Whether the player opens golden eggs without their animation. Then their rewards aren't shown either.
inline Hook<bool()> isEggShowSkipped;
// Keeps rewards back until new heroes have been presented. Returns false if there are none to present.
inline Hook<bool(const Rewards& rewards)> waitForNewHeroes;
void ShowGranted(const Rewards& rewards);  // at once, or after the new heroes
}  // namespace SystemGCHandler
