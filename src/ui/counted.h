#pragma once
#include "ui/rewards.h"

// The rewards without those whose count is 0.
inline Rewards Counted(Rewards rewards) {
  std::erase_if(rewards, [](auto& reward) { return reward.rewardCount == 0; });
  return rewards;
}
