#pragma once
#include "net/asked.h"
#include "player/granted_rewards.h"
#include "ui/reward_panel.h"

inline constexpr int heroesComposed = 38;  // the source of rewards that are heroes with a new star

// What the server gives back for heroes that were used up. Often it comes while the hero with the new star is still being
// presented, and is shown after that.
class HeroRefund {
 public:
  void Begin(Asked rise) {
    rise_ = rise;
    isPresenting_ = true;
  }
  void Keep(const Ptr<GC_Sys_Reward_Msg>& message) {  // several messages add up
    if (message)
      for (auto& reward : message->rewardList) kept_.AddItem(reward->rewardKind, reward->rewardId, reward->rewardCount);
    if (!isPresenting_ || rise_.WasRefused()) Show();
  }
  bool IsThere() const { return !kept_.empty(); }
  void Show() {
    isPresenting_ = false;
    auto refund = std::exchange(kept_, {});
    if (!refund.empty()) ShowRewards(refund);
  }

 private:
  Rewards kept_;
  Asked rise_;
  bool isPresenting_ = false;
};
