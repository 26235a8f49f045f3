#pragma once
#include "player/granted_rewards.h"
#include "ui/reward_panel.h"

// What the server gives back for heroes that were used up. It comes while the one who has risen is still being presented, and is
// shown after that.
class HeroRefund {
 public:
  void Keep(const Ptr<GC_Sys_Reward_Msg>& message) { kept_ = message ? Rewards(message->rewardList) : Rewards(); }
  void Show() {
    if (auto refund = std::exchange(kept_, {}); !refund.empty()) ShowRewards(refund);
  }

 private:
  Rewards kept_;
};
