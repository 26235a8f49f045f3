#pragma once
#include "staticdata/shared/attributes.h"
#include "staticdata/shared/reward.h"

// How much a level or a star adds to a hero's base attributes, in ten-thousandths of them.
struct HeroGrowth {
  int TDattackUp = 0;
  int attackUp = 0;
  int hpUp = 0;
  int armorUp = 0;
  int armorBreakUp = 0;
  int magicResistanceUp = 0;
  int hitUp = 0;
  int dodgeUp = 0;
  int critUp = 0;
  int tenacityUp = 0;
  int blockUp = 0;
  int norvikUp = 0;
};

// The growth of a hero at a certain level.
struct GrowupLvTemplateVO {
  int LvID = 0;
  int star = 0;
  int type = 0;
  HeroGrowth growth;
  int tauntUp = 0;
  int attackSpeedUp = 0;
  int rangeUp = 0;
  int critDamageUp = 0;
  int blockValueUp = 0;
};
using GrowupLvTemplateVODataCenter = StaticTable<GrowupLvTemplateVO>;

struct GrowthStep {
  int ID = 0;
  int star = 0;
  int type = 0;
  int rank = 0;
  int level = 0;  // the level that the hero must have
  HeroGrowth growth;
  int spendMoney = 0;
  Columns<RewardSlot, "materialType1", "materialID1", "material1"> material;
};
// What a star adds to the growth of the level. The key is the star value, 10000 for each star.
struct GrowupNewStarTemplateVO {
  GrowthStep step;
};
using GrowupNewStarTemplateVODataCenter = StaticTable<GrowupNewStarTemplateVO>;
// A step in the advancement of a hero.
struct GrowupAdvanceTemplateVO {
  GrowthStep step;
};
using GrowupAdvanceTemplateVODataCenter = StaticTable<GrowupAdvanceTemplateVO>;

// What a hero gains with the n-th star. The key is hero id x 100 + n. The client reads only the texts and the skill.
struct GrowupStarTemplateVO {
  int ID = 0;
  int heroID = 0;
  int star = 0;
  int tauntUp = 0, attackUp = 0, attack2Up = 0, attackSpeedUp = 0, hpUp = 0, hp2Up = 0, armorUp = 0, armor2Up = 0;
  int magicResistanceUp = 0, magicResistance2Up = 0, rangeUp = 0, hitUp = 0, dodgeUp = 0, critUp = 0, critDamageUp = 0;
  int tenacityUp = 0, blockUp = 0, blockValueUp = 0, norvikUp = 0, addmp = 0, addrecovermp = 0;
  int allattackUp = 0, allattack2Up = 0, allarmorUp = 0, allarmor2Up = 0, allmagicResistanceUp = 0, allmagicResistance2Up = 0;
  int allhpUp = 0, allhp2Up = 0, allhitUp = 0, alldodgeUp = 0, allcritUp = 0, alltenacityUp = 0, allblockUp = 0, allnorvikUp = 0;
  TextKey risingStar;
  TextKey prompt;
  TextKey prompt2;
  int unlockSkill = 0;
  int reincarnationhero = 0;
  int reincarnationstar2 = 0;
  int addfightpower = 0;
};
using GrowupStarTemplateVODataCenter = StaticTable<GrowupStarTemplateVO>;

// The requirements for awakening a hero. The awakened form stands in HeroTemplateVO.
struct GrowupAwakenVO {
  int heroID = 0;
  std::string name;
  int Awaken = 0;
  int stage = 0;  // the advancement step that the hero must have reached
  Slots<int, 5, "Type#"> Type;
  Slots<int, 5, "Material#"> Material;  // a hero's id; below 100: any hero with the same number of stars
  Slots<std::string, 3, "prompt#"> prompt;
  std::string chprompt1;
};
using GrowupAwakenVODataCenter = StaticTable<GrowupAwakenVO>;

// The heroes that a recipe uses up: a certain hero, or any hero with a certain star and camp (0: any camp).
struct HeroMaterial {
  int heroID = 0;
  int heroType = 0;  // the camp
  int heroStar = 0;
  int heroNum = 0;
};
enum class FormulaType { Compound = 1, UpStar = 2 };
// A recipe that makes a new hero of several. The first material is the hero that rises.
struct formulaTemplateVO {
  int ID = 0;
  int heroID = 0;
  FormulaType formulaType{};
  int indexType = 0;  // the camp under which a compound recipe is listed
  int index = 0;      // sorting number; higher ones come first
  Slots<HeroMaterial, 4, "heroID#", "heroType#", "heroStar#", "heroNum#"> heroes;
  Slots<RewardSlot, 2, "materialType#", "materialID#", "material#"> materials;
};
using formulaTemplateVODataCenter = StaticTable<formulaTemplateVO>;

// The level that the player's hero with the eighth-highest level must have before any hero can rise to level ID.
struct LevelConfineTemplateVO {
  int ID = 0;
  int minLevel = 0;
};
using LevelConfineTemplateVODataCenter = StaticTable<LevelConfineTemplateVO>;

// The bonus for the player's eight heroes with the highest levels. It depends on the lowest of these levels. The first bonus is
// added to the heroes' attack in battle; the others are only shown.
struct LevelPropertyTemplateVO {
  int ID = 0;  // the level
  Slots<AttributeBonus, 3, "pro#", "type#", "value#"> bonus;
  int next = 0;  // the stage that the level belongs to, from 1
  Slots<TextKey, 3, "typeDes#"> typeDes;
};
using LevelPropertyTemplateVODataCenter = StaticTable<LevelPropertyTemplateVO>;

// The halo of a line-up with heroes of the same camps. If a line-up fulfils several rows, the highest id counts.
struct AuroraTemplateVO {
  int ID = 0;
  std::vector<int> campNum;                                   // the number of different heroes required of each camp
  Slots<AttributeBonus, 3, "pro#", "type#", "value#"> bonus;  // the third bonus isn't used
  std::string auroraIcon;
  Slots<TextKey, 2, "auroraDes#"> bonusDes;
  TextKey auroraDes;
  std::vector<int> darkNum;  // numbers of different heroes of camp 5; each number reached makes the halo one step darker

  int DarkLevel(int heroesOfCamp5) const;
};
using AuroraTemplateVODataCenter = StaticTable<AuroraTemplateVO>;

// More halos for the end of the list. No line-up activates them.
struct AuroraFixedCampTemplateVO {
  int ID = 0;
  std::vector<int> campNum;
  Slots<AttributeBonus, 3, "pro#", "type#", "value#"> bonus;
  std::string auroraIcon;
  Slots<TextKey, 2, "auroraDes#"> bonusDes;
  TextKey auroraDes;
  TextKey auroraAddDes;
};
using AuroraFixedCampTemplateVODataCenter = StaticTable<AuroraFixedCampTemplateVO>;

// The stars that a tower's attribute bonus costs.
struct AttributeBonusTemplateVO {
  int ID = 0;
  int useStar = 0;
  int attributeType = 0;
  int attribute = 0;
};
using AttributeBonusTemplateVODataCenter = StaticTable<AttributeBonusTemplateVO>;

// The hours at which stamina is served for free.
struct strengthResumeTemplateVO {
  int ID = 0;
  int resumeNum = 0;
  int64_t resumeStartTime = 0;  // milliseconds since midnight
  int64_t resumeEndTime = 0;
};
using strengthResumeTemplateVODataCenter = StaticTable<strengthResumeTemplateVO>;

// A hero's attributes according to the tables, shown for heroes that the player doesn't own.
struct HeroAttrs {
  int hp = 0;
  int tdAttack = 0;
  int attack = 0;
  int armor = 0;
  int magicResistance = 0;
  int hit = 0;
  int dodge = 0;
  int crit = 0;
  int critDamage = 0;
  int tenacity = 0;
  int block = 0;
  int norvik = 0;
  int realDamage = 0;
  int realAvoid = 0;
};

namespace HeroDataCenter {
// A base attribute raised by level and star, not rounded yet. An empty row adds nothing.
double Grown(int base, int HeroGrowth::*up, Row<GrowupLvTemplateVO> level, Row<GrowupNewStarTemplateVO> star);
// All values are 0 if the hero doesn't exist.
HeroAttrs GetHeroAttrs(int heroId, int heroStar, int heroLv);

// The recipe that has this hero as its main material, among the recipes of the camp.
Row<formulaTemplateVO> GetCompoundFormulaTempDataByMainMaterial(int heroId, int camp);
Row<formulaTemplateVO> GetUpstarFormulaTempData(int heroId);
// The recipes that the compound screen lists for a camp, in its order.
std::vector<Row<formulaTemplateVO>> GetAllCompoundDataByCamp(int camp);
}  // namespace HeroDataCenter
