#pragma once
#include "staticdata/table.h"

// What a grabbed mine yields in the n-th hour of its occupation. Row 1 also says what it yields, and how much.
struct produceTemplateVO {
  int ID = 0;
  int fatigue = 0;              // how much weaker the occupant is, in hundredths of a percent
  int produceunittimetype = 0;  // the kind
  int produceunittimeid = 0;    // 0: a currency
  int produceunittimenum = 0;   // a minute
  int rob = 0;

  // The row of so many seconds.
  static int HourOf(int seconds) { return std::max(1, (seconds + 3599) / 3600); }
};
using produceTemplateVODataCenter = StaticTable<produceTemplateVO>;
