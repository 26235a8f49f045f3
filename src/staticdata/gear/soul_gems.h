#pragma once
#include "staticdata/shared/attributes.h"

// Soul gems are called YuHun in the code and messages, and secStone in the tables.

// A kind of gem.
struct SecStoneConfigureTemplateVO {
  int id = 0;
  int position = 0;  // the place where a hero wears it
  int typeID = 0;    // the suit that it belongs to
  int icon = 0;
  int frame = 0;
  int positionFrame = 0;
  int starLv = 0;
  int wareHouseId = 0;
  // Each list begins with a row of SecStoneMainProTemplateVO; lists with a single number are ignored.
  std::vector<std::vector<int>> mainPro;
  std::string assistantProNum;
  TextKey secDescribe;
};
using SecStoneConfigureTemplateVODataCenter = StaticTable<SecStoneConfigureTemplateVO>;

// A suit of soul gems. Two gems of it give an attribute. For the effect of four, the table only has a text.
struct SecStoneTypeTemplateVO {
  int ID = 0;
  TextKey typeName;
  int system = 0;
  Columns<AttributeBonus, "pro", "type", "value"> two;
  TextKey twoDescribe;
  int fourSuits = 0;
  TextKey fourDescribe;
  int icon = 0;
  TextKey twoDescribeType;  // a shorter text
  TextKey fourDescribeType;
};
using SecStoneTypeTemplateVODataCenter = StaticTable<SecStoneTypeTemplateVO>;

// A level of gems with a certain star: the experience for the next level, and the experience and price when the gem is used up
// for another one.
struct SecStoneLvlTemplateVO {
  int ID = 0;
  int wareHouseId = 0;
  int starLv = 0;
  int lv = 0;
  int goldCoinsNum = 0;
  int provideExp = 0;
  int currentLvlUpExp = 0;
  int addCombat = 0;
};
using SecStoneLvlTemplateVODataCenter = StaticTable<SecStoneLvlTemplateVO>;

// A main attribute of a gem.
struct SecStoneMainProTemplateVO {
  int ID = 0;
  int starLv = 0;
  int system = 0;
  Columns<AttributeBonus, "pro", "type", "value"> base;
  Slots<int, 15, "lv#Add"> add;  // added to the base value at each level
};
using SecStoneMainProTemplateVODataCenter = StaticTable<SecStoneMainProTemplateVO>;

// Used by the server only.
struct SecStoneAssistantProTemplateVO {
  int ID = 0;
  int system = 0, pro = 0, type = 0, appearOdds = 0, strengthenOdds = 0;
  std::string valueArr;
  Slots<int, 5, "lv#Add"> add;
};
using SecStoneAssistantProTemplateVODataCenter = StaticTable<SecStoneAssistantProTemplateVO>;
struct SecStoneDropTemplateVO {
  int ID = 0;
  int wareHouseId = 0, sStoneID = 0, odds = 0;
};
using SecStoneDropTemplateVODataCenter = StaticTable<SecStoneDropTemplateVO>;

namespace YuHunDataCenter {
Row<SecStoneLvlTemplateVO> GetSecStoneLvTmpl(int star, int lv);
// The gems of a suit with this star; 0: with any star.
std::vector<Row<SecStoneConfigureTemplateVO>> GetSecStoneConfigTmpl(int type, int starLv);
// The attribute's value at a level from 1 to 15; 0 for other levels.
int GetSecStoneMainProTempLevelProperty(Row<SecStoneMainProTemplateVO> attribute, int level);
}  // namespace YuHunDataCenter
