#pragma once
#include "staticdata/shared/reward.h"

// The weekly summit war. All players fight the same levels with heroes that are lent to them.

// A level.
struct WarhighestTemplateVO {
  int ID = 0;
  std::string typePool;
  TextKey levelName;
  int levelNum = 0;
};
using WarhighestTemplateVODataCenter = StaticTable<WarhighestTemplateVO>;

// The heroes lent for a level. The server sends the row's id.
struct WarhighestHeroIDTemplateVO {
  int ID = 0;
  Slots<int, 8, "heroID#"> heroes;
};
using WarhighestHeroIDTemplateVODataCenter = StaticTable<WarhighestHeroIDTemplateVO>;

// The strength of the enemies in a wave.
struct WarhighestFightRatioTemplateVO {
  int ID = 0;          // position of the wave, from 1
  int fightRatio = 0;  // multiplies the wave's ratios, in ten-thousandths
};
using WarhighestFightRatioTemplateVODataCenter = StaticTable<WarhighestFightRatioTemplateVO>;

// The reward for the ranks from rankUp to rankDown.
struct WarhighestRewardTemplateVO {
  int ID = 0;
  int rankUp = 0, rankDown = 0;
  Slots<RewardSlot, 5, "itemRewardType#", "itemRewardID#", "itemRewardAmount#"> rewards;  // count 0: unused
};
using WarhighestRewardTemplateVODataCenter = StaticTable<WarhighestRewardTemplateVO>;

// The heroes and maps from which the server chooses for a week.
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
