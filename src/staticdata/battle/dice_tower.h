#pragma once
#include "staticdata/shared/reward.h"

// The dice tower: its floors are held by other players, and a die gives a buff for the fight.

// A floor. The ids count from 1 without gaps.
struct EndlessTowerTemplateVO {
  int ID = 0;
  int robotID = 0;
  int openTime = 0;
  std::string loseTime;
  int advicePower = 0;
  Slots<RewardSlot, 3, "rewardsType#", "rewardsID#", "rewardsNum#"> rewards;
  int modelShow = 0;  // the picture in the list of floors
  int scaling = 0;
  int atkRatioB = 0, hpRatioB = 0, armorRatioB = 0, magicResRatioB = 0;
};
using EndlessTowerTemplateVODataCenter = StaticTable<EndlessTowerTemplateVO>;

// A buff that the die can give.
struct EndlessTowerBuffTemplateVO {
  int ID = 0;
  int buffGroup = 0;
  int groupOdds = 0;
  int pro = 0;
  int type = 0;
  int value = 0;  // hundredths of a percent
  TextKey buffName;
};
using EndlessTowerBuffTemplateVODataCenter = StaticTable<EndlessTowerBuffTemplateVO>;

// Used by the server only.
struct EndlessTowerBuffLevelTemplateVO {
  struct Group {
    int buffGroup = 0;
    int odds = 0;
  };
  int ID = 0;
  int minID = 0;
  int maxID = 0;
  Slots<Group, 6, "buffGroup#", "odds#"> groups;
};
using EndlessTowerBuffLevelTemplateVODataCenter = StaticTable<EndlessTowerBuffLevelTemplateVO>;

struct EndlessTowerRobotTemplateVO {
  int ID = 0;
  int lv = 0;
  int vipLv = 0;
  Slots<int, 8, "hero#"> hero;
};
using EndlessTowerRobotTemplateVODataCenter = StaticTable<EndlessTowerRobotTemplateVO>;

struct ChallengeBattleRobotTemplateVO {
  int ID = 0;
  int lv = 0;
  int vipLv = 0;
  Slots<int, 8, "hero#"> hero;  // rows of RobotHeroTemplateVO; negative: no hero
};
using ChallengeBattleRobotTemplateVODataCenter = StaticTable<ChallengeBattleRobotTemplateVO>;
