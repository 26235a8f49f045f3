#pragma once
#include "staticdata/table.h"

// Opponents with which the server fills up the arenas, the clubs and the mines. The client reads none of these tables.

struct ArenaRobot {
  int ID = 0;
  int rank = 0;
  int lv = 0, vipLv = 0;
  Slots<int, 8, "hero#"> heroes;
  int petid = 0;
  std::string name;
};
struct ArenaRobotTemplateHVO {
  ArenaRobot robot;
};
using ArenaRobotTemplateHVODataCenter = StaticTable<ArenaRobotTemplateHVO>;
struct ArenaRobotTemplateMVO {
  ArenaRobot robot;
};
using ArenaRobotTemplateMVODataCenter = StaticTable<ArenaRobotTemplateMVO>;
struct ArenaRobotTemplateLVO {
  ArenaRobot robot;
};
using ArenaRobotTemplateLVODataCenter = StaticTable<ArenaRobotTemplateLVO>;

// In the season arena.
struct ArenanewRobotTemplateVO {
  int ID = 0;
  int rank = 0;
  int point = 0;
  int lv = 0, vipLv = 0;
  Slots<int, 8, "hero#"> heroes;
};
using ArenanewRobotTemplateVODataCenter = StaticTable<ArenanewRobotTemplateVO>;

struct Robot {
  int ID = 0;
  int lv = 0, vipLv = 0;
  Slots<int, 8, "hero#"> heroes;
};
struct ClubRobotTemplateVO {
  Robot robot;
};
using ClubRobotTemplateVODataCenter = StaticTable<ClubRobotTemplateVO>;
struct MineralRobotTemplateVO {
  Robot robot;
};
using MineralRobotTemplateVODataCenter = StaticTable<MineralRobotTemplateVO>;

// Parts of the names of clubs that don't exist.
struct ClubRobotNameTemplateVO {
  int ID = 0;
  std::string beforeName1, middleName, afterName;
};
using ClubRobotNameTemplateVODataCenter = StaticTable<ClubRobotNameTemplateVO>;
