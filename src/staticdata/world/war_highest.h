#pragma once
#include "staticdata/shared/reward.h"

// The weekly war-highest: levels that all players fight with the heroes lent to them.

// A level.
struct WarhighestTemplateVO {
  int ID = 0;
  std::string typePool;
  TextKey levelName;
  int levelNum = 0;
};
using WarhighestTemplateVODataCenter = StaticTable<WarhighestTemplateVO>;

// The heroes lent for a level; the server names the row.
struct WarhighestHeroIDTemplateVO {
  int ID = 0;
  Slots<int, 8, "heroID#"> heroes;
};
using WarhighestHeroIDTemplateVODataCenter = StaticTable<WarhighestHeroIDTemplateVO>;

// How strong the enemies of a wave are.
struct WarhighestFightRatioTemplateVO {
  int ID = 0;          // the wave's place, from 1
  int fightRatio = 0;  // ten-thousandths of the wave's own ratios
};
using WarhighestFightRatioTemplateVODataCenter = StaticTable<WarhighestFightRatioTemplateVO>;

// What the ranks from rankUp to rankDown win.
struct WarhighestRewardTemplateVO {
  int ID = 0;
  int rankUp = 0, rankDown = 0;
  Slots<RewardSlot, 5, "itemRewardType#", "itemRewardID#", "itemRewardAmount#"> rewards;  // empty where the count is 0
};
using WarhighestRewardTemplateVODataCenter = StaticTable<WarhighestRewardTemplateVO>;

// From which the server draws a week's heroes and maps.
struct WarhighestHeroPoolTemplateVO {
  int ID = 0;
  int type = 0;
  int heroPoolID = 0;
};
using WarhighestHeroPoolTemplateVODataCenter = StaticTable<WarhighestHeroPoolTemplateVO>;

struct WarhighestMapPoolTemplateVO {
  int ID = 0;
  int type = 0;
  std::string levelPrefab;
};
using WarhighestMapPoolTemplateVODataCenter = StaticTable<WarhighestMapPoolTemplateVO>;
