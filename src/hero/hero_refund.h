#pragma once
#include "player/granted_rewards.h"
#include "ui/reward_panel.h"

inline constexpr int heroesComposed = 38;  // the source of rewards that are heroes with a new star

// What the server gives back for heroes that were used up. It comes while the one who has risen is still being presented, and is
// shown after that.
class HeroRefund {
 public:
  void Keep(const Ptr<GC_Sys_Reward_Msg>& message) {  // several add up
    if (message)
      for (auto& reward : message->rewardList) kept_.AddItem(reward->rewardKind, reward->rewardId, reward->rewardCount);
  }
  bool IsThere() const { return !kept_.empty(); }
  void Show() {
    auto refund = std::exchange(kept_, {});
    if (!refund.empty()) ShowRewards(refund);
  }

 private:
  Rewards kept_;
};
