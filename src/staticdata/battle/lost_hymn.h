#pragma once
#include "staticdata/shared/attributes.h"
#include "staticdata/shared/reward.h"

// The lost battle hymn, elegy in tables and messages: outposts held by robots, one after the other, in chapters.

// A chapter; they are numbered from 1 without gaps, the last row is the last one.
struct elegyPassagesTemplateVO {
  int ID = 0;
  TextKey passagesName;
  int outpostNum = 0;
  int passagesMap = 0;                      // its background,
  std::string passagesResourcesColorValue;  // and the colour that tints it: rrggbb
};
using elegyPassagesTemplateVODataCenter = StaticTable<elegyPassagesTemplateVO>;

// An outpost. Those with smaller ids than the player's are won.
struct elegyOutpostTemplateVO {
  int ID = 0;
  int passagesID = 0;
  int outpostNum = 0;
  int nextOutpost = 0;  // -1: the last of all
  TextKey outpostName;
  int robotID = 0;   // ElegyRobotTemplateVO
  int rewardID = 0;  // elegyRewardTemplateVO
  int robotHeadID = 0;
  int houseNum = 0;                         // how many dispatch rooms a player may use who has come this far
  Slots<TextKey, 2, "describe#"> describe;  // before and after the win
  int outpostResources = 0;                 // the background
  int heroPicture = 0;
  TextKey heroDescribe;
  int currentOutpostNum = 0;  // the progress that is shown
  std::string outpostResourcesColorValue;
  int unlockNewRoom = 0;  // the dispatch room that opens here

  bool IsLast() const { return nextOutpost == -1; }
};
using elegyOutpostTemplateVODataCenter = StaticTable<elegyOutpostTemplateVO>;

// The chest of an outpost.
struct elegyRewardTemplateVO {
  struct Reward {
    RewardSlot item;  // there only with an id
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

// Who holds an outpost: rows of RobotHeroTemplateVO, the first leads.
struct ElegyRobotTemplateVO {
  int ID = 0;
  int lv = 0;
  int vipLv = 0;
  Slots<int, 8, "hero#"> hero;
};
using ElegyRobotTemplateVODataCenter = StaticTable<ElegyRobotTemplateVO>;

// Nothing reads it.
struct elegyRobotChangeProTemplateVO {
  int ID = 0;
  Slots<AttributeBonus, 8, "pro#", "type#", "value#"> changes;
};
using elegyRobotChangeProTemplateVODataCenter = StaticTable<elegyRobotChangeProTemplateVO>;
