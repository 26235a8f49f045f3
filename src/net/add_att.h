#pragma once
#include "net/wire.h"

// What the servers add to an attribute. Features number `attid` and `atttype` in their own ways.
struct AddAtt {
  int32_t attid = 0;
  int32_t atttype = 0;
  int32_t attvalue = 0;
  Extension extension;
};
