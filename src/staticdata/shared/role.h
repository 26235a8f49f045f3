#pragma once
#include "staticdata/table.h"

// A level of the player's role.
struct PlayerExpTemplateVO {
  int lv = 0;
  int exp = 0;  // from here to the next level
  int onOff = 0;
  int physical = 0;   // most stamina
  int energy = 0;     // and most energy that come back by themselves
  int pvpPlayer = 0;  // heroes in a lineup against players
  int giftGiving = 0, giftEnergy = 0;
  int impressPlayerLv = 0;  // what an impression yields here, in ten-thousandths of its silver
  int request = 0, donation = 0;
  int Idleteam = 0;
  int getDiamond = 0;                            // for reaching the level by idle experience
  int getGold1 = 0, getGold2 = 0, getGold3 = 0;  // the free, the first and the second paid gold of the metallurgy
  int pvePlayer = 0;
};
using PlayerExpTemplateVODataCenter = StaticTable<PlayerExpTemplateVO>;

// A portrait for the player's head; its id is the picture's.
struct PlayerHeadPortraitTemplateVO {
  int imageID = 0;
  int isLimit = 0;  // 1: owned for a time only
  int limitTime = 0;
  std::string effectName;
};
using PlayerHeadPortraitTemplateVODataCenter = StaticTable<PlayerHeadPortraitTemplateVO>;

// The price in diamonds of one more rename. After the last row there is none.
struct PlayerRenameTemplateVO {
  int num = 0;  // renames made before
  int cost = 0;
};
using PlayerRenameTemplateVODataCenter = StaticTable<PlayerRenameTemplateVO>;

// What a skin adds to an attribute of its hero.
struct valueTemplateVO {
  int valueID = 0;
  int attributeType = 0;
  int value = 0;
  int percentage = 0;  // in ten-thousandths, where value is 0
};
using valueTemplateVODataCenter = StaticTable<valueTemplateVO>;
