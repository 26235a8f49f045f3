#pragma once
#include "staticdata/shared/reward.h"

enum class MineAreaType { NormalArea = 1, GoldArea = 2 };

// A mine that players take from each other. An area has pages (tab) with places.
struct mineTemplateVO {
  int ID = 0;
  MineAreaType areaid{};
  int tab = 0;
  int position = 0;
  int pictureId = 0, LittlePicID = 0;
  std::string areaname, tabname;
  TextKey name;
  int grade = 0;
  int ratio = 0;  // of the output, in ten-thousandths
  Columns<RewardSlot, "costtype", "costId", "costnum"> cost;
  int helpnum = 0;
};
using mineTemplateVODataCenter = StaticTable<mineTemplateVO>;

// More output for exactly that many members of a club in the mines, in ten-thousandths.
struct mineClubAddTemplateVO {
  int ID = 0;
  int num = 0;
  int add = 0;
};
using mineClubAddTemplateVODataCenter = StaticTable<mineClubAddTemplateVO>;
