#pragma once
#include "net/wire.h"

// The server's switches: a function that is off is closed for everyone, however far the player has come. They hold for the
// server, not for a player, so they outlast the return to the login.

struct OffOnBean {
  int32_t offOnId = 0;    // a function, or a switch of another kind
  int32_t offOnFlag = 0;  // 0: off
  Extension extension;
};
struct GC_Offon_Msg {
  static constexpr int16_t wireId = 12300;
  int32_t feedback = 0;
  std::vector<OffOnBean> offOnDataList;
  Extension extension;
};
struct GC_Update_Offon_Msg {
  static constexpr int16_t wireId = 12301;
  int32_t feedback = 0;
  OffOnBean offOnDataList;
  Extension extension;
};

namespace FunctionOpenMgr {
inline std::vector<OffOnBean> offOnDataList;  // functions that aren't listed are on
inline bool hideInReview = false;             // while a store reviews the game, it doesn't show what is sold

void ReceiveFunctionList(const GC_Offon_Msg& msg);
void UpdateFunctionOffon(const OffOnBean& msg);
bool CheckFunctionOffByGM(int functionID);
}  // namespace FunctionOpenMgr
