#pragma once
#include "staticdata/shared/attributes.h"
#include "staticdata/shared/reward.h"

// The lost battle hymn, called elegy in tables and messages. The player defeats one outpost after another; they are held by
// robots and grouped in chapters.

// A chapter. The ids count from 1 without gaps.
struct elegyPassagesTemplateVO {
  int ID = 0;
  TextKey passagesName;
  int outpostNum = 0;
  int passagesMap = 0;                      // background picture
  std::string passagesResourcesColorValue;  // colour of the background: rrggbb
};
using elegyPassagesTemplateVODataCenter = StaticTable<elegyPassagesTemplateVO>;

// An outpost. The player has won all outposts with smaller ids than his present one.
struct elegyOutpostTemplateVO {
  int ID = 0;
  int passagesID = 0;
  int outpostNum = 0;
  int nextOutpost = 0;  // -1: this is the last outpost
  TextKey outpostName;
  int robotID = 0;   // a row of ElegyRobotTemplateVO
  int rewardID = 0;  // a row of elegyRewardTemplateVO
  int robotHeadID = 0;
  int houseNum = 0;                         // number of dispatch rooms that are open at this outpost
  Slots<TextKey, 2, "describe#"> describe;  // texts before and after the victory
  int outpostResources = 0;                 // background picture
  int heroPicture = 0;
  TextKey heroDescribe;
  int currentOutpostNum = 0;  // the number shown as the player's progress
  std::string outpostResourcesColorValue;
  int unlockNewRoom = 0;  // the dispatch room that this outpost opens

  bool IsLast() const { return nextOutpost == -1; }
};
using elegyOutpostTemplateVODataCenter = StaticTable<elegyOutpostTemplateVO>;

// The reward chest of an outpost.
struct elegyRewardTemplateVO {
  struct Reward {
    RewardSlot item;  // id 0: no reward
    int odds = 0;
  };
  int ID = 0;
  int rewardType = 0;
  int openType = 0;
  Slots<Reward, 8, "Type#", "itemID#", "itemNum#", "odds#"> rewards;
};
using elegyRewardTemplateVODataCenter = StaticTable<elegyRewardTemplateVO>;

// Row 1 holds the help text, row 3 the milestones of the progress and row 4 their icons, both 1|2|3.
struct elegyConstantTemplateVO {
  int id = 0;
  std::string desc;
  std::string value1;
  int value2 = 0;
};
using elegyConstantTemplateVODataCenter = StaticTable<elegyConstantTemplateVO>;

// The robot that holds an outpost. The heroes are rows of RobotHeroTemplateVO; the first one is the leader.
struct ElegyRobotTemplateVO {
  int ID = 0;
  int lv = 0;
  int vipLv = 0;
  Slots<int, 8, "hero#"> hero;
};
using ElegyRobotTemplateVODataCenter = StaticTable<ElegyRobotTemplateVO>;

// Not used by the client.
struct elegyRobotChangeProTemplateVO {
  int ID = 0;
  Slots<AttributeBonus, 8, "pro#", "type#", "value#"> changes;
};
using elegyRobotChangeProTemplateVODataCenter = StaticTable<elegyRobotChangeProTemplateVO>;
