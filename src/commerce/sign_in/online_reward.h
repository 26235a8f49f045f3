#pragma once
#include "core/per_player.h"
#include "net/messages.h"
#include "staticdata/commerce/daily_rewards.h"

struct GC_Online_TimeReward_Msg {
  static constexpr int16_t wireId = 12206;
  int32_t feedback = 0;
  int32_t timeRewardId = 0;   // the reward that the player is earning; 0: none is left
  int64_t remainingTime = 0;  // ms until it is earned
  Extension extension;
};

// A reward for the time that the player has been online, and then the next one.
namespace OnlineRewardDataCenter {
struct OnlineReward {
  Row<timeRewardTemplateVO> trData;  // none is left without one
  int64_t reachTime = 0;             // on the monotonic clock
  int64_t restsUntil = 0;            // likewise, after a claim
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
