#pragma once
#include "staticdata/table.h"

// The modes that the two hubs lead to, for fights with players and for the others. A hub lists the rows of its type, 1 to 4, and
// ends with row 999: more to come.

struct EntranceLayer {
  int picture = 0;
  std::string effect;  // while the mode is open
};
struct pvpEntranceTemplateVO {
  int ID = 0;
  int functionId = 0;
  Slots<EntranceLayer, 3, "pictureId#", "pictureEffect#"> layers;
  int iconId = 0;
  TextKey nameId;
  TextKey functionDesID;
  std::string reward;
  int type = 0;
};
using pvpEntranceTemplateVODataCenter = StaticTable<pvpEntranceTemplateVO>;

struct CompetiveEntranceTemplateVO {
  int ID = 0;
  int functionId = 0;
  int pictureId = 0;
  int iconId = 0;
  std::string name;
  TextKey nameId;
  std::string functionDes;
  TextKey functionDesID;
  std::string reward;
  int type = 0;
};
using CompetiveEntranceTemplateVODataCenter = StaticTable<CompetiveEntranceTemplateVO>;
