#pragma once
#include "staticdata/gear/equipment.h"

// An ornament or one of its chips. An ornament is composed of the chips 1 to `stack`; their ids are the ornament's with two
// digits added.
struct OrnamentsTemplateVO {
  int ornamentsID = 0;
  TextKey name;  // used in tips; other screens use nameID
  TextKey nameID;
  TextKey ornamentsType;
  TextKey ornamentsTypeID;  // the description
  int piture = 0;
  int grade = 0;  // the quality; ornaments from 2 on can be refined
  EmEquipPosition equipType{};
  int sell = 0;
  int fragment = 0;
  int stack = 0;
  int attack = 0;  // at level 0; attackUp is added with each level. Hit points work in the same way
  int attackUp = 0;
  int hp = 0;
  int hpUp = 0;
  int hit = 0;  // this and the attributes below are in hundredths of a percent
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
  int exp = 0;     // experience that it gives when it is used up to strengthen another
  int basis = 0;   // 1: chips of it can be snatched even if the player has none
  int robot = 0;   // chance of winning the chip from a robot, in ten-thousandths
  int player = 0;  // chance of winning it from a player
  int gethit = 0;
  float dropcorrect = 0;
  float gethitcorrect = 0;
  int isGold = 0;

  // Attack and hit points at this level, combined into a number for sorting.
  int Power(int level) const { return (attack + attackUp * level) * 10 + hp + hpUp * level; }
};
using OrnamentsTemplateVODataCenter = StaticTable<OrnamentsTemplateVO>;

// A level of ornaments with a certain grade.
struct OrnamentsUpTemplateVO {
  int ID = 0;
  int grade = 0;
  int lv = 0;
  int exp = 0;       // experience from the level before to this one
  int totalExp = 0;  // experience from the start to this level
  int LimitLv = 0;   // the level that the player must have
};
using OrnamentsUpTemplateVODataCenter = StaticTable<OrnamentsUpTemplateVO>;

// The bonuses of an ornament at a refining level, in hundredths of a percent.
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

// The price of refining an ornament of this grade to a level.
struct RefineTemplateVO {
  int ID = 0;
  int grade = 0;
  int refineLv = 0;
  Columns<RewardSlot, "itmeType", "itmeID", "itmeNum"> item;
  int ornaments = 0;  // number of ornaments of the same kind that are used up
  int money = 0;
  int LimitLv = 0;  // the level that the player must have
};
using RefineTemplateVODataCenter = StaticTable<RefineTemplateVO>;

// The two tables below are not used by the client.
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
