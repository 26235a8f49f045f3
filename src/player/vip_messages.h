#pragma once
#include "net/messages.h"

class VipCGMessage : CGMessage {
 public:
  static void CG_VipSwitch(int32_t vipSwitch, bool needWait);  // 1: others don't see the player's VIP level
};

struct GC_VipSwitch_Msg {
  int32_t vipSwitch = 0;
  int32_t feedback = 0;
  Extension extension;
};
