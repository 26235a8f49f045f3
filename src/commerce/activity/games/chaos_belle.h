#pragma once
#include "net/messages.h"
#include "net/reward_data.h"

// An activity in which two guests walk towards each other. One moves with the player's purchases, the other with the diamonds
// that the player spends.
struct BellesAwardInfo {
  int32_t id = 0;
  int32_t recharge = 0, cost = 0;  // purchases or spending that the goal asks for; 0: none of that kind
  int32_t status = 0;              // 1: taken
  std::vector<RewardData> rewardList;
  Extension extension;
};
struct GC_Show_Belles_Msg {
  static constexpr int16_t wireId = 10616;
  int32_t feedback = 0;
  int32_t recharge = 0, cost = 0;  // the player's purchases and spending
  int64_t beginTime = 0, endTime = 0;
  std::vector<BellesAwardInfo> list;
  Extension extension;
};
struct GC_Get_Belles_Award_Msg {
  static constexpr int16_t wireId = 10618;
  int32_t feedback = 0;
  int32_t id = 0;
  Extension extension;
};
class BellesCGMessage : CGMessage {
 public:
  static constexpr Request<10615> CG_Show_Belles{};
  static constexpr Request<10617, int32_t> CG_Get_Belles_Award{"id"};
};
