#pragma once
#include "staticdata/table.h"

// The game modes that two overview panels lead to: one for fights with players, one for the others. A panel lists the rows of its
// type, 1 to 4, and at the end row 999, which says that more will come.

struct EntranceLayer {
  int picture = 0;
  std::string effect;  // shown while the mode is open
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
