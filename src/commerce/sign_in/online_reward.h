#pragma once
#include "core/per_player.h"
#include "net/messages.h"
#include "staticdata/commerce/daily_rewards.h"

struct GC_Online_TimeReward_Msg {
  static constexpr int16_t wireId = 12206;
  int32_t feedback = 0;
  int32_t timeRewardId = 0;  // the reward that the player is earning; 0: none is left
  Countdown remainingTime;
  Extension extension;
};

// Rewards for the time that the player has been online, one after another.
namespace OnlineRewardDataCenter {
struct OnlineReward {
  Row<timeRewardTemplateVO> trData;  // the current reward; null: none is left
  Countdown untilEarned;
  Countdown rest;  // pause after a claim
};
extern PerPlayer<OnlineReward> online;

void UpdateData(const Ptr<GC_Online_TimeReward_Msg>& msg);
int64_t timeLeft();  // ms until it is earned; -1: there is none
void OnBtnClick();   // claims it
}  // namespace OnlineRewardDataCenter

class OnlineRewardCGMessage : CGMessage {
 public:
  static constexpr Request<12205> CG_Online_TimeReward{};
};
