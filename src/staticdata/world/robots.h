#pragma once
#include "staticdata/table.h"

// Computer players with which the server fills the arenas, the clubs and the mines. None of these tables is used by the client.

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

// For the season arena.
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

// Parts of which the server makes the names of invented clubs.
struct ClubRobotNameTemplateVO {
  int ID = 0;
  std::string beforeName1, middleName, afterName;
};
using ClubRobotNameTemplateVODataCenter = StaticTable<ClubRobotNameTemplateVO>;
