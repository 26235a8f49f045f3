#pragma once
#include "net/messages.h"

// The guide's progress and the open functions in the server's messages.

using GC_Check_OpenFunction_Msg = BareReply<12204>;
struct GC_Load_Newguide_Msg {
  static constexpr int16_t wireId = 12201;
  int32_t feedback = 0;
  int32_t step = 0;  // the last saved group; 0: none
  int32_t detailedStep = 0;
  std::vector<int32_t> eventIdList;  // groups opened by events that were played
  Extension extension;
};
struct GC_Sync_Newguide_Msg {
  static constexpr int16_t wireId = 12209, answers[] = {12200, 12210};
  int32_t feedback = 0;
  int32_t step = 0;
  int32_t detailedStep = 0;
  Extension extension;
};

struct OpenFunctionBean {
  int32_t openFunctionId = 0;
  Extension extension;
};
struct GC_Load_OpenFunction_Msg {
  static constexpr int16_t wireId = 12202;
  int32_t feedback = 0;
  std::vector<OpenFunctionBean> openFunctionList;
  Extension extension;
};
struct GC_Update_OpenFunction_Msg {
  static constexpr int16_t wireId = 12203;
  int32_t feedback = 0;
  std::vector<OpenFunctionBean> openFunctionList;
  Extension extension;
};
