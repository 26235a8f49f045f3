#pragma once
#include "staticdata/shared/reward.h"

// A card that the player turns over after a fight, with its reward.
struct CardTemplateVO {
  int ID = 0;
  Columns<RewardSlot, "itmeType", "itmeID", "itmeNum"> item;
  int weight = 0;
  int dailyLimit = 0;
  int belongbox = 0;
};
using CardTemplateVODataCenter = StaticTable<CardTemplateVO>;

namespace StaticDataCenter {
int GetRandomCardIDByWeight();  // a random card; 0: there are no cards
}

// Not used by the client.
struct CardboxTemplateVO {
  int ID = 0;
  std::string des;
  int weight = 0, dailyLimit = 0, levelLimit = 0;
};
using CardboxTemplateVODataCenter = StaticTable<CardboxTemplateVO>;
