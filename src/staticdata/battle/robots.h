#pragma once
#include "staticdata/table.h"

// Computer opponents created by the server.

// A hero of a robot. The tables of robot teams refer to these rows.
struct RobotHeroTemplateVO {
  int iD = 0;
  int heroID = 0;  // the hero whose model and name are shown
  int heroLv = 0;
  Slots<int, 4, "equipID#"> equipID;
  Slots<int, 2, "ornamentsID#"> ornamentsID;
  Slots<int, 6, "heroStory#"> heroStory;
};
using RobotHeroTemplateVODataCenter = StaticTable<RobotHeroTemplateVO>;

// Used by the server only.
struct RobotEquipTemplateVO {
  int iD = 0;
  int equipId = 0, equipLv = 0, equipSuccStar = 0, equipSuccSatisfactiondegree = 0;
};
using RobotEquipTemplateVODataCenter = StaticTable<RobotEquipTemplateVO>;

struct RobotConfigTemplateVO {
  int ID = 0;
  std::string robotSystem;
  int minID = 0, maxID = 0;
};
using RobotConfigTemplateVODataCenter = StaticTable<RobotConfigTemplateVO>;

struct RobotDesignatedNameTemplateVO {
  int ID = 0;
  int robotID = 0;
  std::string nameID, chName;
};
using RobotDesignatedNameTemplateVODataCenter = StaticTable<RobotDesignatedNameTemplateVO>;

struct RobotNameTemplateVO {
  int ID = 0;
  std::string surname, name, langsurname, chsurname, langname, chname;
  int type = 0;
};
using RobotNameTemplateVODataCenter = StaticTable<RobotNameTemplateVO>;

struct RobotPVPTemplateVO {
  int id = 0;
  int heroId = 0, heroStar = 0, heroEff = 0;
};
using RobotPVPTemplateVODataCenter = StaticTable<RobotPVPTemplateVO>;

struct RobotTemplateVO {
  int lv = 0;
  int vipLv = 0;
  Slots<int, 8, "hero#"> hero;
  int petid = 0;
};
using RobotTemplateVODataCenter = StaticTable<RobotTemplateVO>;
