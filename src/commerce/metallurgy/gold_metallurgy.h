#pragma once
#include "net/messages.h"

struct GC_Show_Goldmetallurgy_Msg {
  int32_t feedback = 0;
  int64_t surplusTime = 0;                     // ms until there is free gold again
  int32_t domondTimes2 = 0, domondTimes3 = 0;  // how often the two kinds for diamonds can still be had today
  Extension extension;
};
class GoldmetallurgyCGMessage : CGMessage {
 public:
  enum Type { Free = 1, First, Second };
  static Asked CG_Show_Goldmetallurgy(bool needWait) { return Send(14300, needWait); }
  static Asked CG_Receive_Goldmetallurgy(int32_t type, bool needWait) { return Send(14302, needWait, type); }
};

// The gold that each type yields at a role's level and VIP level; nothing at levels that the tables don't know.
std::array<int64_t, 3> GoldOf(int level, int vipLevel);
