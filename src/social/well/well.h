#pragma once
#include "net/messages.h"
#include "staticdata/table.h"

// The town's well gives silver for the first coins of a day.
struct WellTemplateVO {
  int ID = 0;  // which coin of the day
  int silver = 0;
};
using WellTemplateVODataCenter = StaticTable<WellTemplateVO>;

struct GC_Well_Msg {
  int32_t feedback = 0;
  int32_t coins = 0;  // thrown today
  Extension extension;
};
class WellCGMessage : CGMessage {
 public:
  static void CG_Show_Well(bool needWait) { Send(24500, needWait); }
  static void CG_Throw_Coin(bool needWait) { Send(24502, needWait); }
};
