#pragma once
#include "staticdata/table.h"

// A fate gives bonuses to heroes. It is complete when the player has one hero for each slot, wearing the slot's equipment.
struct StoryTemplateVO {
  struct Slot {
    std::vector<int> heroID;  // any one of these heroes; 0: none
    int equipID = 0;
  };
  int ID = 0;
  TextKey storyNameID;
  Slots<Slot, 5, "heroID#", "equipID#"> slots;
  int attribute1 = 0;
  int attributeNum1 = 0;
  int attribute2 = 0;
  int attributeNum2 = 0;
  TextKey storyTipsID;
};
using StoryTemplateVODataCenter = StaticTable<StoryTemplateVO>;
