#pragma once
#include "staticdata/shared/reward.h"

enum class MineAreaType { NormalArea = 1, GoldArea = 2 };

// A mine that players can take from each other. Mines lie on the pages (tab) of an area.
struct mineTemplateVO {
  int ID = 0;
  MineAreaType areaid{};
  int tab = 0;
  int position = 0;
  int pictureId = 0, LittlePicID = 0;
  std::string areaname, tabname;
  TextKey name;
  int grade = 0;
  int ratio = 0;  // factor for the yield, in ten-thousandths
  Columns<RewardSlot, "costtype", "costId", "costnum"> cost;
  int helpnum = 0;
};
using mineTemplateVODataCenter = StaticTable<mineTemplateVO>;

// The bonus when exactly this number of a club's members hold mines, in ten-thousandths of the yield.
struct mineClubAddTemplateVO {
  int ID = 0;
  int num = 0;
  int add = 0;
};
using mineClubAddTemplateVODataCenter = StaticTable<mineClubAddTemplateVO>;
