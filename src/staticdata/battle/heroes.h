#pragma once
#include "staticdata/shared/reward.h"

// How a hero or monster attacks.
enum class ActorType { MeleePhy = 1, MeleeMag = 2, RangePhy = 3, RangeMag = 4, Transport = 5 };

// One form of a hero. A hero has another row for each star and after its awakening; `baseheroID` is the same in all of them.
// Chances are in ten-thousandths, times in milliseconds, lengths in scene units. The attributes are used for heroes that the
// player doesn't own; for owned heroes the server sends them.
struct HeroTemplateVO {
  int heroID = 0;
  std::string name;  // only for the log
  TextKey nameType;
  std::string type;
  TextKey typeID;  // the description
  int piture = 0;
  int original = 0;
  int model = 0;
  int scale = 0;  // size in battle, in ten-thousandths; 0 means 10000
  int high = 0;
  int colliderRadius = 0;
  int star = 0;  // 10000 for each star, 45000 for four and a half
  float showStar = 0;
  int heroType = 0;  // a number that AttackType and Job take apart
  int resurrection = 0;
  int taunt = 0;  // how many melee enemies can attack the hero at a time
  int tauntPriority = 0;
  int mobile = 0;  // how far the hero can move from its post
  // Distance at which the hero notices enemies: larger than `range` for melee heroes, at most `range` for others.
  int warning = 0;
  int range = 0;
  int moveSpeed = 0;
  int hp = 0;
  int TDattack = 0;  // the attack in battles that the client plays
  int attack = 0;
  int attackSpeed = 0;
  int armor = 0;
  int armorBreak = 0;
  int magicResistance = 0;
  int dodge = 0;
  int hit = 0;
  int crit = 0;
  int critDamage = 0;  // added to the normal damage
  int tenacity = 0;    // lowers the attacker's `crit`
  int block = 0;
  int blockValue = 0;  // share of the damage that still hurts after a block
  int norvik = 0;      // lowers the enemy's `block`
  int pvpAnger = 0;
  std::vector<int> storyID;  // the hero's fates; 0: none
  int baseheroID = 0;
  int reincarnationhero = 0;  // the form after awakening
  int reincarnationstar1 = 0;
  int reincarnationstar2 = 0;
  int canresolve = 0;  // 1: can NOT be split or consumed
  int fragmentID = 0;
  int isRobot = 0;
  int reincarnation = 0;     // not 0: an awakened form
  int buildRes = 0;          // price of putting the hero on a post in battle
  std::vector<int> lvupRes;  // price of each level in battle
  int InitialStar = 0;
  int bubbleGroupID = 0;
  int isPlayerOwn = 0;
  int maxStar = 0;
  int skinOpen = 0;
  int campType = 0;  // 0: none
  int canStar = 0;
  int nextStar = 0;
  int extraTarget = 0;
  int extraInterval = 0;
  int buildEffect = 0;
  int showBirthAction = 0;
  int showNromalAction = 0;
  int PVPscale = 0;     // size in duels, in ten-thousandths; 0 means 10000
  int heroQuality = 0;  // 1 to 3; 3 is legendary
  int allowOneKey = 0;  // whether compounding many heroes at once may use this one up
  int modelShowTime = 0;

  ActorType AttackType() const { return static_cast<ActorType>(heroType < 11 ? heroType : heroType / 10); }
  bool IsMelee() const { return heroType < 30; }
  int Job() const { return heroType % 10; }  // 0 to 4, the number of the job's icon and name
  int64_t TemplatePower() const;             // the power shown while the player doesn't own the hero
};
using HeroTemplateVODataCenter = StaticTable<HeroTemplateVO>;

// The animations, effects and sounds of a hero form in battle. Key frames are frames of the attack animations. `gongji` to
// `jineng` are the sounds of attack, entrance, death, movement and skill.
struct HeroSkillTemplateVO {
  int heroID = 0;
  Slots<int, 3, "keyFrame#"> keyFrame;
  Slots<int, 3, "attackEffects#"> attackEffects;
  Slots<int, 4, "skill#"> skill;  // the active skill, then the passive ones
  Slots<int, 3, "attackSkillPVP#"> attackSkillPVP;
  Slots<int, 3, "skillPVP#"> skillPVP;
  int skillPVP3off = 0;
  Slots<int, 3, "pvpShowId#"> pvpShowId;
  int gongji = 0;
  int chusheng = 0;
  int siwang = 0;
  int yidong = 0;
  int jineng = 0;
  int bubbleGroupID = 0;
};
using HeroSkillTemplateVODataCenter = StaticTable<HeroSkillTemplateVO>;

// Fragments of which a hero is composed. A hero's own fragment has the hero's id with two zeros added; other fragments serve all
// heroes of a camp.
struct HeroFragmentTemplateVO {
  int heroID = 0;  // the fragment's own id
  std::string heroName;
  TextKey nameID;
  std::string type;
  TextKey typeID;  // the description
  int heroType = 0;
  int star = 0;
  int piture = 0;
  int thePrice = 0;
  int synthesis = 0;  // how many fragments make a hero
  int statistics = 0;
  int canresolve = 0;  // 1: can NOT be consumed
  int Donation = 0;    // how many fragments fill a request for donations in the club
  Columns<RewardSlot, "ItemType", "itmeID", "number"> donorReward;
  int campType = 0;
  int herocampType = 0;  // not 0: for all heroes of this camp
  int displayBackpack = 0;
};
using HeroFragmentTemplateVODataCenter = StaticTable<HeroFragmentTemplateVO>;

// The highest level of a hero. The key is the star value, or star x 1000 + step x 100 for an advancement step.
struct heroLimitTemplateVO {
  int id = 0;
  int nextStar = 0;
  int star = 0;
  int grades = 0;
  int levelLimit = 0;
};
using heroLimitTemplateVODataCenter = StaticTable<heroLimitTemplateVO>;

// The price of raising a hero from this level to the next. A row with a second material is an advancement step.
struct heroExpTemplateVO {
  int lv = 0;
  Columns<RewardSlot, "materialType", "materialID", "material"> material;
  int spendMoney = 0;
  Columns<RewardSlot, "materialType2", "materialID2", "material2"> material2;
};
using heroExpTemplateVODataCenter = StaticTable<heroExpTemplateVO>;

// Extensions of the room for heroes, in the order in which the player buys them.
struct HeroBagNumTemplateVO {
  int ID = 0;
  int buyTimes = 0;
  Columns<RewardSlot, "itemType", "itemID", "itemNum"> price;  // in diamonds
  int addBagNum = 0;

  // The row that the player has reached with the places bought so far; the first one if he has bought none. The next row is for
  // sale.
  static int Reached(int boughtRoom);
};
using HeroBagNumTemplateVODataCenter = StaticTable<HeroBagNumTemplateVO>;

// An entry of the heroes' handbook.
struct heroCollectTemplateVO {
  int ID = 0;
  int campType = 0;
  int heroID = 0;
  int order = 0;  // sorting number; higher ones come first
};
using heroCollectTemplateVODataCenter = StaticTable<heroCollectTemplateVO>;

// A skin for a hero.
struct skinTemplateVO {
  int skinID = 0;
  int skinType = 0;                 // 1: the hero's normal look, which uses no other column
  Slots<int, 2, "heroID#"> heroID;  // the hero forms that can wear the skin
  std::string name;
  TextKey nameType;
  std::string obtainType;
  TextKey obtainTypeID;
  int model = 0;
  int scale = 0;
  int high = 0;
  int colliderRadius = 0;
  int piture = 0;
  Slots<int, 3, "keyFrame#"> keyFrame;
  Slots<int, 3, "attackEffects#"> attackEffects;  // replace the effects of the first, second and third part of a skill
  Slots<int, 3, "effectId#"> effectId;
  Slots<int, 3, "valueID#"> valueID;  // the skin's bonuses, rows of valueTemplateVO

  bool IsFor(int hero) const { return heroID[0] == hero || heroID[1] == hero; }
};
using skinTemplateVODataCenter = StaticTable<skinTemplateVO>;

struct HeroQualityTemplateVO {
  int ID = 0;
  int starLimit = 0;  // the highest star of heroes with this quality
};
using HeroQualityTemplateVODataCenter = StaticTable<HeroQualityTemplateVO>;

// The three tables below are not used by the client.
struct HeroCardTemplateVO {
  int ID = 0;
  int boxID = 0, itemType = 0, itemId = 0, item = 0, odds = 0;
};
using HeroCardTemplateVODataCenter = StaticTable<HeroCardTemplateVO>;

struct HeroLocationTemplateVO {
  int heroID = 0;
  std::string heroName, nameType, heroLocation, heroLocationID, coreSkills, coreSkillsID, coreSkillsTips, coreSkillsTipsID;
  std::string unlockLv, unlockLvID, heroTips, heroTipsID;
};
using HeroLocationTemplateVODataCenter = StaticTable<HeroLocationTemplateVO>;

struct HeroSyntheticTemplateVO {
  int itemID = 0;
  int type = 0;
  std::string synthetic, name;
  int displayBackpack = 0;
};
using HeroSyntheticTemplateVODataCenter = StaticTable<HeroSyntheticTemplateVO>;

namespace HeroDataCenter {
// The hero's base form and its awakened forms, in order. Empty if the hero doesn't exist.
std::vector<int> GetReincarnationList(int heroID);
// The highest level of a hero form; 0: unknown.
int GetHeroMaxLevel(int heroID);
// The number of advancement steps of a hero form.
int GetHeroMaxStep(int heroID);
// The first row whose limit applies to this level and star.
Row<heroLimitTemplateVO> GetHeroLvUpLimitTemp(int level, int star);
// The handbook's entries for a camp, in the order shown; 0: for all camps.
std::vector<Row<heroCollectTemplateVO>> GetAllHandBookHeroTempListByCamp(int camp);
}  // namespace HeroDataCenter
