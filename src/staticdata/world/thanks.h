#pragma once
#include "staticdata/table.h"

// A text with which a player thanks for a red packet. One is chosen at random, so the ids must run from 1 without gaps.
struct ThanksTemplateVO {
  int thanksID = 0;
  TextKey thanksDes;
};
using ThanksTemplateVODataCenter = StaticTable<ThanksTemplateVO>;
