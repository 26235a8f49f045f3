#pragma once
#include "staticdata/table.h"

// What a mine yields in the n-th hour that a player holds it. Row 1 also holds the item and the amount.
struct produceTemplateVO {
  int ID = 0;
  int fatigue = 0;              // how much weaker the holder is in a fight, in hundredths of a percent
  int produceunittimetype = 0;  // kind of the item
  int produceunittimeid = 0;    // id of the item; 0: a currency
  int produceunittimenum = 0;   // amount a minute
  int rob = 0;

  // The row that applies after this number of seconds.
  static int HourOf(int seconds) { return std::max(1, (seconds + 3599) / 3600); }
};
using produceTemplateVODataCenter = StaticTable<produceTemplateVO>;
