#pragma once
#include "net/wire.h"

// The server can switch functions off for all players. The switches belong to the server and not to a player, so they are kept
// when the player returns to the login.

struct OffOnBean {
  int32_t offOnId = 0;    // the id of a function, or of another switch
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
inline bool hideInReview = false;             // true while a store reviews the game: nothing that is for sale shows

void ReceiveFunctionList(const GC_Offon_Msg& msg);
void UpdateFunctionOffon(const OffOnBean& msg);
bool CheckFunctionOffByGM(int functionID);
}  // namespace FunctionOpenMgr
