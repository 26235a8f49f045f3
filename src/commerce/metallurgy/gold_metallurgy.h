#pragma once
#include "net/messages.h"

struct GC_Show_Goldmetallurgy_Msg {
  static constexpr int16_t wireId = 14301;
  int32_t feedback = 0;
  int64_t surplusTime = 0;                     // ms until there is free gold again
  int32_t domondTimes2 = 0, domondTimes3 = 0;  // how many times the player can still buy each of the two larger amounts today
  Extension extension;
};
// Replies that bring nothing but their result code.
using GC_Receive_Goldmetallurgy_Msg = BareReply<14303>;

class GoldmetallurgyCGMessage : CGMessage {
 public:
  enum Type { Free = 1, First, Second };
  static constexpr Request<14300> CG_Show_Goldmetallurgy{};
  static constexpr Request<14302, int32_t> CG_Receive_Goldmetallurgy{"type"};
};

// The gold that each type brings at this level and VIP level; 0 if the tables don't know the level.
std::array<int64_t, 3> GoldOf(int level, int vipLevel);
