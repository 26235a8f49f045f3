#pragma once
#include "core/per_player.h"
#include "net/data_type.h"
#include "net/messages.h"

DATA_TYPE(VipLevelData)  // sent when the VIP level or today's remaining privileges have changed

class VipCGMessage : CGMessage {
 public:
  static constexpr Request<13642> CG_Show_VipDailyGift{};
  static constexpr Request<13644> CG_Draw_VipDailyGift{};
  static constexpr Request<13678, int32_t> CG_VipSwitch{"vipSwitch"};  // 1: hides the player's VIP level from others
};

struct GC_VipSwitch_Msg {
  static constexpr int16_t wireId = 13679;
  int32_t vipSwitch = 0;
  int32_t feedback = 0;
  Extension extension;
};
template <int16_t number>
struct VipGiftMsg {
  static constexpr int16_t wireId = number;
  int32_t feedback = 0;
  uint8_t isDraw = 0;  // today's gift was taken
  Extension extension;
};
using GC_Show_VipDailyGift_Msg = VipGiftMsg<13643>;
using GC_Draw_VipDailyGift_Msg = VipGiftMsg<13645>;

namespace VipDataCenter {
struct VipState {
  bool hasGetDailyVipGifBag = false;
};
extern PerPlayer<VipState> vip;
}  // namespace VipDataCenter
