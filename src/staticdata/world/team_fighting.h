#pragma once
#include "staticdata/table.h"

// A level of an instance that a team fights. The levels of one instance (teamType) lie together, in their order.
struct TeamFightingTemplateVO {
  int id = 0;
  TextKey teamNameId1;  // the instance
  TextKey teamNameId2;  // the level
  int teamType = 0;
  int battleOrder = 0;        // the level's place, from 1
  int battleId = 0;           // wave
  std::vector<int> openWeek;  // days, 1 Monday to 7 Sunday
  TextKey openNameId;
  std::string bonus;  // the gift bags among which the server draws
  std::string targetDes;
  int teamTypePic = 0, battlePic = 0;
  TextKey battleMode;
};
using TeamFightingTemplateVODataCenter = StaticTable<TeamFightingTemplateVO>;
