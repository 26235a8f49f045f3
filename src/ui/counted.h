#pragma once
#include "ui/rewards.h"

// The rewards without those of which there is nothing.
inline Rewards Counted(Rewards rewards) {
  std::erase_if(rewards, [](auto& reward) { return reward.rewardCount == 0; });
  return rewards;
}
