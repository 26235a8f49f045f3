#pragma once
#include "staticdata/table.h"

// A fate of heroes: complete when for each slot one of its heroes is there, with its equipment.
struct StoryTemplateVO {
  struct Slot {
    std::vector<int> heroID;  // any of them; 0 means none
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
