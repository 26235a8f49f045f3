#pragma once
#include "net/messages.h"
#include "net/reward_data.h"

// A reward for a player who comes back after a long time.
struct ComebackBean {
  int32_t id = 0;
  int32_t minDay = 0, maxDay = 0;
  std::vector<RewardData> list;
  Extension extension;
};
struct GC_Comeback_Role_Msg {
  static constexpr int16_t wireId = 10070;
  int32_t feedback = 0;
  int32_t status = 0;  // 1: the reward can be taken
  ComebackBean bean;
  Extension extension;
};
namespace OperationActivityDataCenter {
void ReceiveComebackRole(Ptr<GC_Comeback_Role_Msg> message);
}
