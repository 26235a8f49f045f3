#pragma once
#include "core/per_player.h"
#include "net/data_type.h"
#include "net/messages.h"

DATA_TYPE(VipLevelData)  // it has changed, and with it how much is left of what it allows each day

class VipCGMessage : CGMessage {
 public:
  static Asked CG_Show_VipDailyGift(bool needWait);
  static Asked CG_Draw_VipDailyGift(bool needWait);
  static Asked CG_VipSwitch(int32_t vipSwitch, bool needWait);  // 1: others don't see the player's VIP level
};

struct GC_VipSwitch_Msg {
  int32_t vipSwitch = 0;
  int32_t feedback = 0;
  Extension extension;
};
struct GC_VipDailyGift_Msg {
  int32_t feedback = 0;
  uint8_t isDraw = 0;  // today's was taken
  Extension extension;
};

namespace VipDataCenter {
struct VipState {
  bool hasGetDailyVipGifBag = false;
};
extern PerPlayer<VipState> vip;
}  // namespace VipDataCenter
