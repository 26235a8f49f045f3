#pragma once
#include "staticdata/shared/attributes.h"
#include "staticdata/shared/reward.h"

// The places for a hero's equipment.
enum class EmEquipPosition {
  WUQI = 1,            // weapon
  TOUKUI = 2,          // hat
  KAIJIA = 3,          // armour
  XIEZI = 4,           // shoes
  FABAO = 5,           // the first ornament
  HUFU = 6,            // the second one
  JINGYANSHIPING = 7,  // ornaments that can only be used up to strengthen others
  SHENQI = 8,          // the artifact
};
namespace MUtils {
inline bool IsEquip(EmEquipPosition type) { return type >= EmEquipPosition::WUQI && type <= EmEquipPosition::XIEZI; }
}  // namespace MUtils

// A piece of equipment, or the fragments of one. The fragments have the piece's id with two zeros added.
struct EquipTemplateVO {
  int equipID = 0;
  std::string name;
  TextKey nameID;
  std::string type;
  TextKey typeID;  // the description
  int piture = 0;
  int star = 0;
  int grade = 0;  // the quality; pieces from 2 on can be refined
  EmEquipPosition equipType{};
  int sell = 0;
  int fragment = 0;  // 0: this row is for fragments
  int stack = 0;     // number of fragments that make a piece
  int TDattack = 0;
  int attack = 0;  // at level 0; attackUp is added with each level. The other attributes work in the same way
  int attackUp = 0;
  int hp = 0;
  int hpUp = 0;
  int armor = 0;
  int armorUp = 0;
  int armorBreak = 0;
  int magicResistance = 0;
  int magicResistanceUp = 0;
  int statistics = 0;
  int isGold = 0;
  int isEffect = 0;    // 1: its slot is highlighted
  int evolveID = 0;    // above 0: the higher piece that three of these make
  int originalID = 0;  // the lower piece of which three make this one
  int materialNum = 0;
  int spendMoney = 0;  // price in silver of each higher piece made of this one
  int order = 0;       // sorting number in the compound screen; 0: not shown there
  int equipOrder = 0;  // the higher number is the better piece for a slot

  int Power(int level) const;
};
using EquipTemplateVODataCenter = StaticTable<EquipTemplateVO>;

// The price in silver of a level. Each position has its own columns, with their own grades and levels.
struct EquipMoneyTemplateVO {
  struct Cost {
    int grade = 0;
    int level = 0;
    int money = 0;
  };
  int ID = 0;
  Columns<Cost, "weaponsGrade", "theLevel1", "money1"> weapon;
  Columns<Cost, "hatGrade", "theLevel2", "money2"> hat;
  Columns<Cost, "armorGrade", "theLevel3", "money3"> armor;
  Columns<Cost, "shoesGrade", "theLevel4", "money4"> shoes;

  // The price of raising a piece of this grade to `level`; 0: no row has it.
  static int Of(EmEquipPosition position, int grade, int level);
};
using EquipMoneyTemplateVODataCenter = StaticTable<EquipMoneyTemplateVO>;

enum class EquipMasterType { Strengthen = 1, Refine = 2, OrnamentStrengthen = 3, OrnamentRefine = 4 };
// The bonus that a hero gets when all its equipment, or all its ornaments, have reached a level. The levels of one type have
// consecutive ids.
struct EquipMasterTemplateVO {
  struct Bonus {
    EmHeroAttributes attribute{};
    int percentage = 0;  // in hundredths of a percent; not 0: the value isn't used
    int value = 0;
  };
  int ID = 0;
  EquipMasterType equipMasterType{};
  int equipMasterLv = 0;
  std::string equipMasterName;
  TextKey equipMasterNameId;
  int isEquip = 0;
  int parameter = 0;  // the level that all pieces must have
  Slots<Bonus, 4, "propertyType#", "percentage#", "value#"> bonus;
};
using EquipMasterTemplateVODataCenter = StaticTable<EquipMasterTemplateVO>;

// Not used by the client.
struct EquipScoreTemplateVO {
  int ID = 0;
  int equipType = 0, succinctStage = 0, equipScore = 0;
};
using EquipScoreTemplateVODataCenter = StaticTable<EquipScoreTemplateVO>;

// An offer for exchanging equipment.
struct EquipExchangeTemplateVO {
  int exchangeId = 0;
  int sort = 0;
  int time = 0;
  Columns<RewardSlot, "itemType1", "itemId1", "itemNum1"> price;
  Columns<RewardSlot, "rewardType", "rewardId", "rewardNum"> reward;
};
using EquipExchangeTemplateVODataCenter = StaticTable<EquipExchangeTemplateVO>;

// Four pieces that give a bonus when a hero wears several of them.
struct SuitTemplateVO {
  struct Bonus {
    EmHeroAttributes attribute{};
    std::string value;  // the text that is shown
  };
  int id = 0;
  std::string suitname;
  TextKey namelange;
  Slots<int, 4, "equipid#"> equipid;
  int num1 = 0;
  Slots<Bonus, 4, "property1#", "pronum1#"> two;  // the bonus for two pieces; only the first is used
  int num2 = 0;
  Slots<Bonus, 4, "property2#", "pronum2#"> three;  // the bonus for three pieces; only the first two are used
  int num3 = 0;
  Slots<Bonus, 4, "property3#", "pronum3#"> four;
};
using SuitTemplateVODataCenter = StaticTable<SuitTemplateVO>;

// The bonus of a piece at a refining stage.
struct advanceTemplateVO {
  int ID = 0;
  int equipID = 0;
  int grade = 0;  // the stage
  EmHeroAttributes succinct{};
  int value = 0;  // hundredths of a percent
};
using advanceTemplateVODataCenter = StaticTable<advanceTemplateVO>;
