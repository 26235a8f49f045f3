#pragma once
#include "staticdata/table.h"

// What a player may say for a red packet; one is drawn by its id, so the ids run from 1 without gaps.
struct ThanksTemplateVO {
  int thanksID = 0;
  TextKey thanksDes;
};
using ThanksTemplateVODataCenter = StaticTable<ThanksTemplateVO>;
