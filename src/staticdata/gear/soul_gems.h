#pragma once
#include "staticdata/shared/attributes.h"

// Soul gems: YuHun in code and messages, secStone in tables.

// A kind of gem.
struct SecStoneConfigureTemplateVO {
  int id = 0;
  int position = 0;  // where a hero wears it
  int typeID = 0;    // its suit
  int icon = 0;
  int frame = 0;
  int positionFrame = 0;
  int starLv = 0;
  int wareHouseId = 0;
  std::vector<std::vector<int>> mainPro;  // each begins with a row of SecStoneMainProTemplateVO; a single number doesn't count
  std::string assistantProNum;
  TextKey secDescribe;
};
using SecStoneConfigureTemplateVODataCenter = StaticTable<SecStoneConfigureTemplateVO>;

// A suit of gems: two of it give an attribute. What four of it do is told in words only.
struct SecStoneTypeTemplateVO {
  int ID = 0;
  TextKey typeName;
  int system = 0;
  Columns<AttributeBonus, "pro", "type", "value"> two;
  TextKey twoDescribe;
  int fourSuits = 0;
  TextKey fourDescribe;
  int icon = 0;
  TextKey twoDescribeType;  // shorter
  TextKey fourDescribeType;
};
using SecStoneTypeTemplateVODataCenter = StaticTable<SecStoneTypeTemplateVO>;

// A gem of a star at a level: what it takes to the next one, and what it gives and costs when it is fed to another.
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

// A main attribute that gems can have.
struct SecStoneMainProTemplateVO {
  int ID = 0;
  int starLv = 0;
  int system = 0;
  Columns<AttributeBonus, "pro", "type", "value"> base;
  Slots<int, 15, "lv#Add"> add;  // on top of the base at that level
};
using SecStoneMainProTemplateVODataCenter = StaticTable<SecStoneMainProTemplateVO>;

// The server's; nothing reads them.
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
// The kinds of a suit; of one star, or with 0 of all.
std::vector<Row<SecStoneConfigureTemplateVO>> GetSecStoneConfigTmpl(int type, int starLv);
// What the attribute is at a level from 1 to 15, else 0.
int GetSecStoneMainProTempLevelProperty(Row<SecStoneMainProTemplateVO> attribute, int level);
}  // namespace YuHunDataCenter
