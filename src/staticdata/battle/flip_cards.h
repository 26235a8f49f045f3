#pragma once
#include "staticdata/shared/reward.h"

// A card that is turned over after a fight, and what it gives.
struct CardTemplateVO {
  int ID = 0;
  Columns<RewardSlot, "itmeType", "itmeID", "itmeNum"> item;
  int weight = 0;
  int dailyLimit = 0;
  int belongbox = 0;
};
using CardTemplateVODataCenter = StaticTable<CardTemplateVO>;

namespace StaticDataCenter {
int GetRandomCardIDByWeight();  // 0: there are no cards
}

// Nothing reads it.
struct CardboxTemplateVO {
  int ID = 0;
  std::string des;
  int weight = 0, dailyLimit = 0, levelLimit = 0;
};
using CardboxTemplateVODataCenter = StaticTable<CardboxTemplateVO>;
