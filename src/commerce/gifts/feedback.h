#pragma once
#include "net/messages.h"
#include "net/reward_data.h"

// An activity that thanks the players. It has rewards for the days since the role was made, for the level and for the VIP level,
// a draw for each day, and a box after the last draw.
namespace Feedback {
enum Kind : int32_t { Time = 1, Level, Vip, Draw, Box };
constexpr int draws = 7;
}  // namespace Feedback
struct GC_Show_FeedBack_Data_Msg {
  static constexpr int16_t wireId = 10072;
  int32_t feedback = 0;
  int32_t timeDay = 0;  // days since the role was made
  int32_t drawNum = 0;
  int32_t timeStatus = 0, levelStatus = 0, vipStatus = 0;  // 0: it can be taken
  int32_t drawStatus = 0;                                  // 1: today's draw was made
  int32_t giftStatus = 0;                                  // 1: the box was taken
  Countdown lastTime;
  std::vector<RewardData> drawRewardList;  // the reward of each day
  Extension extension;
};
struct GC_Get_FeedBack_Award_Msg {
  static constexpr int16_t wireId = 10074;
  int32_t feedback = 0;
  int32_t type = 0;
  std::vector<RewardData> drawRewardList;
  Extension extension;
};
namespace FeedbackDataCenter {
void ReceiveFeedbackShowData(const Ptr<GC_Show_FeedBack_Data_Msg>& msg);
void ReceiveFeedbackAwardData(const Ptr<GC_Get_FeedBack_Award_Msg>& msg);
}  // namespace FeedbackDataCenter
