#pragma once
#include "staticdata/table.h"

// A level of an instance for teams. The levels of one instance have the same teamType and stand together in their order.
struct TeamFightingTemplateVO {
  int id = 0;
  TextKey teamNameId1;  // name of the instance
  TextKey teamNameId2;  // name of the level
  int teamType = 0;
  int battleOrder = 0;        // position of the level, from 1
  int battleId = 0;           // id of the wave
  std::vector<int> openWeek;  // days of the week, 1 (Monday) to 7
  TextKey openNameId;
  std::string bonus;  // gift bags from which the server chooses one
  std::string targetDes;
  int teamTypePic = 0, battlePic = 0;
  TextKey battleMode;
};
using TeamFightingTemplateVODataCenter = StaticTable<TeamFightingTemplateVO>;
