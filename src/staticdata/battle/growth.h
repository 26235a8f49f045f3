#pragma once
#include "staticdata/shared/attributes.h"
#include "staticdata/shared/reward.h"

// What a level or a star adds to a hero's base attributes, in ten-thousandths of them.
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

// The growth that a hero has at a level.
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
  int level = 0;  // the hero's level that it takes
  HeroGrowth growth;
  int spendMoney = 0;
  Columns<RewardSlot, "materialType1", "materialID1", "material1"> material;
};
// The growth that a star adds to that of the level. The key is the star value, 10000 for each star.
struct GrowupNewStarTemplateVO {
  GrowthStep step;
};
using GrowupNewStarTemplateVODataCenter = StaticTable<GrowupNewStarTemplateVO>;
// A step of a hero's advance.
struct GrowupAdvanceTemplateVO {
  GrowthStep step;
};
using GrowupAdvanceTemplateVODataCenter = StaticTable<GrowupAdvanceTemplateVO>;

// What a hero's n-th star brings; the key is the hero id x 100 + n. The screens read the texts and the skill only.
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

// What it takes to awaken a hero. HeroTemplateVO says into whom.
struct GrowupAwakenVO {
  int heroID = 0;
  std::string name;
  int Awaken = 0;
  int stage = 0;  // the step that the hero must have reached
  Slots<int, 5, "Type#"> Type;
  Slots<int, 5, "Material#"> Material;  // a hero id; below 100 any hero of the same star will do
  Slots<std::string, 3, "prompt#"> prompt;
  std::string chprompt1;
};
using GrowupAwakenVODataCenter = StaticTable<GrowupAwakenVO>;

// Heroes that a recipe uses up: a given one, or any of a star and a camp (0: of every camp).
struct HeroMaterial {
  int heroID = 0;
  int heroType = 0;  // the camp
  int heroStar = 0;
  int heroNum = 0;
};
enum class FormulaType { Compound = 1, UpStar = 2 };
// A recipe that makes a hero of others. The first material is the hero that rises.
struct formulaTemplateVO {
  int ID = 0;
  int heroID = 0;
  FormulaType formulaType{};
  int indexType = 0;  // the camp that lists a compound recipe
  int index = 0;      // higher comes first
  Slots<HeroMaterial, 4, "heroID#", "heroType#", "heroStar#", "heroNum#"> heroes;
  Slots<RewardSlot, 2, "materialType#", "materialID#", "material#"> materials;
};
using formulaTemplateVODataCenter = StaticTable<formulaTemplateVO>;

// The level that the player's eighth-best hero must have before any hero may rise to level ID.
struct LevelConfineTemplateVO {
  int ID = 0;
  int minLevel = 0;
};
using LevelConfineTemplateVODataCenter = StaticTable<LevelConfineTemplateVO>;

// What the player's eight best heroes gain by the level of the eighth. The first bonus is added to their attack in battle, the
// others are only shown.
struct LevelPropertyTemplateVO {
  int ID = 0;  // the level
  Slots<AttributeBonus, 3, "pro#", "type#", "value#"> bonus;
  int next = 0;  // the stage, counted from 1, that the level belongs to
  Slots<TextKey, 3, "typeDes#"> typeDes;
};
using LevelPropertyTemplateVODataCenter = StaticTable<LevelPropertyTemplateVO>;

// The halo of a line-up whose heroes share camps. Of those that a line-up reaches, the highest id holds.
struct AuroraTemplateVO {
  int ID = 0;
  std::vector<int> campNum;  // for each camp that the halo wants: how many different heroes of it
  Slots<AttributeBonus, 3, "pro#", "type#", "value#"> bonus;  // the third is unused
  std::string auroraIcon;
  Slots<TextKey, 2, "auroraDes#"> bonusDes;
  TextKey auroraDes;
  std::vector<int> darkNum;  // how many different heroes of camp 5 make it darker, step by step

  int DarkLevel(int heroesOfCamp5) const;
};
using AuroraTemplateVODataCenter = StaticTable<AuroraTemplateVO>;

// Halos that the list of halos shows after the others; no line-up brings them.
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

// The hours at which the player is given stamina.
struct strengthResumeTemplateVO {
  int ID = 0;
  int resumeNum = 0;
  int64_t resumeStartTime = 0;  // milliseconds of the day
  int64_t resumeEndTime = 0;
};
using strengthResumeTemplateVODataCenter = StaticTable<strengthResumeTemplateVO>;

// What a hero is worth by the tables alone, as it is shown to players who don't own it.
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
// A base attribute as a level and a star have raised it, before it is rounded. Without a row they add nothing.
double Grown(int base, int HeroGrowth::*up, Row<GrowupLvTemplateVO> level, Row<GrowupNewStarTemplateVO> star);
// All 0 when there is no such hero.
HeroAttrs GetHeroAttrs(int heroId, int heroStar, int heroLv);

// The recipe by which a hero rises, among those of its camp.
Row<formulaTemplateVO> GetCompoundFormulaTempDataByMainMaterial(int heroId, int camp);
Row<formulaTemplateVO> GetUpstarFormulaTempData(int heroId);
// The recipes that the compound screen lists for a camp, in its order.
std::vector<Row<formulaTemplateVO>> GetAllCompoundDataByCamp(int camp);
}  // namespace HeroDataCenter
