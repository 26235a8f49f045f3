#pragma once
#include "staticdata/table.h"

// A level of the player's role.
struct PlayerExpTemplateVO {
  int lv = 0;
  int exp = 0;  // experience needed for the next level
  int onOff = 0;
  int physical = 0;   // the highest stamina that is regained with time
  int energy = 0;     // the highest energy that is regained with time
  int pvpPlayer = 0;  // number of heroes in a line-up against players
  int giftGiving = 0, giftEnergy = 0;
  int impressPlayerLv = 0;  // factor for the silver of an impression at this level, in ten-thousandths
  int request = 0, donation = 0;
  int Idleteam = 0;
  int getDiamond = 0;                            // given when idle experience lifts the role to this level
  int getGold1 = 0, getGold2 = 0, getGold3 = 0;  // gold from the free, the first and the second paid purchase of gold
  int pvePlayer = 0;
};
using PlayerExpTemplateVODataCenter = StaticTable<PlayerExpTemplateVO>;

// A portrait for the player. ID is that of the picture.
struct PlayerHeadPortraitTemplateVO {
  int imageID = 0;
  int isLimit = 0;  // 1: expires after some time
  int limitTime = 0;
  std::string effectName;
};
using PlayerHeadPortraitTemplateVODataCenter = StaticTable<PlayerHeadPortraitTemplateVO>;

// The price of a new name in diamonds. After the last row the name can't be changed any more.
struct PlayerRenameTemplateVO {
  int num = 0;  // how often the name was changed before
  int cost = 0;
};
using PlayerRenameTemplateVODataCenter = StaticTable<PlayerRenameTemplateVO>;

// A bonus that a skin gives its hero.
struct valueTemplateVO {
  int valueID = 0;
  int attributeType = 0;
  int value = 0;
  int percentage = 0;  // in ten-thousandths; used if `value` is 0
};
using valueTemplateVODataCenter = StaticTable<valueTemplateVO>;
