#pragma once
#include "staticdata/shared/attributes.h"
#include "staticdata/shared/reward.h"

// Where a hero wears things.
enum class EmEquipPosition {
  WUQI = 1,            // weapon
  TOUKUI = 2,          // hat
  KAIJIA = 3,          // armour
  XIEZI = 4,           // shoes
  FABAO = 5,           // the first ornament
  HUFU = 6,            // the second one
  JINGYANSHIPING = 7,  // ornaments that only feed others
  SHENQI = 8,          // the artifact
};
namespace MUtils {
inline bool IsEquip(EmEquipPosition type) { return type >= EmEquipPosition::WUQI && type <= EmEquipPosition::XIEZI; }
}  // namespace MUtils

// A piece of equipment, or the fragments that compose one: their id is the piece's with two zeros.
struct EquipTemplateVO {
  int equipID = 0;
  std::string name;
  TextKey nameID;
  std::string type;
  TextKey typeID;  // the description
  int piture = 0;
  int star = 0;
  int grade = 0;  // the quality; from 2 on a piece can be refined
  EmEquipPosition equipType{};
  int sell = 0;
  int fragment = 0;  // 0: these ARE fragments
  int stack = 0;     // how many fragments compose a piece
  int TDattack = 0;
  int attack = 0;  // at level 0; attackUp is what each level adds, and so on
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
  int isEffect = 0;    // 1: its slot shines
  int evolveID = 0;    // above 0: three of it make a higher piece
  int originalID = 0;  // three of these make this one
  int materialNum = 0;
  int spendMoney = 0;  // silver for each higher piece that is made of this one
  int order = 0;       // in the compound screen; 0: not there
  int equipOrder = 0;  // of two pieces for a slot the higher is the better

  int Power(int level) const;
};
using EquipTemplateVODataCenter = StaticTable<EquipTemplateVO>;

// The silver that a level costs. Each position has columns of its own, which are read across the rows.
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

  // What raising a piece of that grade to a level costs; 0 when no row says.
  static int Of(EmEquipPosition position, int grade, int level);
};
using EquipMoneyTemplateVODataCenter = StaticTable<EquipMoneyTemplateVO>;

enum class EquipMasterType { Strengthen = 1, Refine = 2, OrnamentStrengthen = 3, OrnamentRefine = 4 };
// What a hero gains when all its equipment or ornaments have reached a level. The levels of a type have consecutive ids.
struct EquipMasterTemplateVO {
  struct Bonus {
    EmHeroAttributes attribute{};
    int percentage = 0;  // hundredths of a percent; where there is any, the value doesn't count
    int value = 0;
  };
  int ID = 0;
  EquipMasterType equipMasterType{};
  int equipMasterLv = 0;
  std::string equipMasterName;
  TextKey equipMasterNameId;
  int isEquip = 0;
  int parameter = 0;  // the level
  Slots<Bonus, 4, "propertyType#", "percentage#", "value#"> bonus;
};
using EquipMasterTemplateVODataCenter = StaticTable<EquipMasterTemplateVO>;

// Nothing reads it.
struct EquipScoreTemplateVO {
  int ID = 0;
  int equipType = 0, succinctStage = 0, equipScore = 0;
};
using EquipScoreTemplateVODataCenter = StaticTable<EquipScoreTemplateVO>;

// An offer of the equipment exchange.
struct EquipExchangeTemplateVO {
  int exchangeId = 0;
  int sort = 0;
  int time = 0;
  Columns<RewardSlot, "itemType1", "itemId1", "itemNum1"> price;
  Columns<RewardSlot, "rewardType", "rewardId", "rewardNum"> reward;
};
using EquipExchangeTemplateVODataCenter = StaticTable<EquipExchangeTemplateVO>;

// Four pieces that give more together.
struct SuitTemplateVO {
  struct Bonus {
    EmHeroAttributes attribute{};
    std::string value;  // shown as it is
  };
  int id = 0;
  std::string suitname;
  TextKey namelange;
  Slots<int, 4, "equipid#"> equipid;
  int num1 = 0;
  Slots<Bonus, 4, "property1#", "pronum1#"> two;  // for two pieces, only the first
  int num2 = 0;
  Slots<Bonus, 4, "property2#", "pronum2#"> three;  // for three, the first two
  int num3 = 0;
  Slots<Bonus, 4, "property3#", "pronum3#"> four;
};
using SuitTemplateVODataCenter = StaticTable<SuitTemplateVO>;

// What a piece gains at a stage of its refining.
struct advanceTemplateVO {
  int ID = 0;
  int equipID = 0;
  int grade = 0;  // the stage
  EmHeroAttributes succinct{};
  int value = 0;  // hundredths of a percent
};
using advanceTemplateVODataCenter = StaticTable<advanceTemplateVO>;
