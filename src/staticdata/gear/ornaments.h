#pragma once
#include "staticdata/gear/equipment.h"

// An ornament, or a chip of one. The chips 1 to `stack` that compose an ornament have its id with two more digits.
struct OrnamentsTemplateVO {
  int ornamentsID = 0;
  TextKey name;  // in tips; nameID elsewhere
  TextKey nameID;
  TextKey ornamentsType;
  TextKey ornamentsTypeID;  // the description
  int piture = 0;
  int grade = 0;  // the quality; from 2 on it can be refined
  EmEquipPosition equipType{};
  int sell = 0;
  int fragment = 0;
  int stack = 0;
  int attack = 0;  // at level 0; attackUp is what each level adds, and so on
  int attackUp = 0;
  int hp = 0;
  int hpUp = 0;
  int hit = 0;  // this and all below in hundredths of a percent
  int hitUp = 0;
  int crit = 0;
  int critUp = 0;
  int dodge = 0;
  int dodgeUp = 0;
  int tenacity = 0;
  int tenacityup = 0;
  int block = 0;
  int blockup = 0;
  int norvik = 0;
  int norvikup = 0;
  int exp = 0;     // what it gives another as material
  int basis = 0;   // 1: can be snatched without any of its chips
  int robot = 0;   // the chance, in ten-thousandths, to snatch the chip from a robot
  int player = 0;  // and from a player
  int gethit = 0;
  float dropcorrect = 0;
  float gethitcorrect = 0;
  int isGold = 0;

  // The attack and hit points at a level, as one number to sort by.
  int Power(int level) const { return (attack + attackUp * level) * 10 + hp + hpUp * level; }
};
using OrnamentsTemplateVODataCenter = StaticTable<OrnamentsTemplateVO>;

// A level of the ornaments of a grade.
struct OrnamentsUpTemplateVO {
  int ID = 0;
  int grade = 0;
  int lv = 0;
  int exp = 0;       // from the level before
  int totalExp = 0;  // from the start
  int LimitLv = 0;   // the player's level that it takes
};
using OrnamentsUpTemplateVODataCenter = StaticTable<OrnamentsUpTemplateVO>;

// What an ornament gains at a level of its refining, in hundredths of a percent.
struct OrnamentsRefineTemplateVO {
  int id = 0;
  int ornamentsid = 0;
  int lv = 0;
  int attackUp2 = 0;
  int hpUp2 = 0;
  int critUp2 = 0;
  int tenacityup2 = 0;
  int hitUp2 = 0;
  int dodgeUp2 = 0;
  int blockUp2 = 0;
  int norvikUp2 = 0;
};
using OrnamentsRefineTemplateVODataCenter = StaticTable<OrnamentsRefineTemplateVO>;

// What refining an ornament of a grade to a level costs.
struct RefineTemplateVO {
  int ID = 0;
  int grade = 0;
  int refineLv = 0;
  Columns<RewardSlot, "itmeType", "itmeID", "itmeNum"> item;
  int ornaments = 0;  // of the same kind
  int money = 0;
  int LimitLv = 0;  // the player's level that it takes
};
using RefineTemplateVODataCenter = StaticTable<RefineTemplateVO>;

// Nothing reads these two.
struct OrnamentsScoreTemplateVO {
  int ID = 0;
  int grade = 0, refineLv = 0, ornamentsScore = 0;
};
using OrnamentsScoreTemplateVODataCenter = StaticTable<OrnamentsScoreTemplateVO>;
struct OrnamentTemplateVO {
  int iD = 0;
  int ornamentsId = 0, ornamentsLv = 0, ornamentsStar = 0;
};
using OrnamentTemplateVODataCenter = StaticTable<OrnamentTemplateVO>;
