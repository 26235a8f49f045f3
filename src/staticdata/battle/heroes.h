#pragma once
#include "staticdata/shared/reward.h"

// How a hero or monster attacks.
enum class ActorType { MeleePhy = 1, MeleeMag = 2, RangePhy = 3, RangeMag = 4, Transport = 5 };

// One form of a hero: at each star and after its awakening a hero is another row; `baseheroID` says whose form it is.
// Chances are in ten-thousandths, times in milliseconds, lengths in scene units. The base attributes hold for heroes that the
// player doesn't own; an owned hero brings the server's.
struct HeroTemplateVO {
  int heroID = 0;
  std::string name;  // for log lines
  TextKey nameType;
  std::string type;
  TextKey typeID;  // the description
  int piture = 0;
  int original = 0;
  int model = 0;
  int scale = 0;  // in battle, in ten-thousandths; 0 means 10000
  int high = 0;
  int colliderRadius = 0;
  int star = 0;  // 10000 for each star, 45000 for four and a half
  float showStar = 0;
  int heroType = 0;  // read with AttackType and Job
  int resurrection = 0;
  int taunt = 0;  // how many melee enemies may lock onto the hero at a time
  int tauntPriority = 0;
  int mobile = 0;   // how far it leaves its post
  int warning = 0;  // where it notices enemies: above `range` for melee heroes, at most `range` for the others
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
  int critDamage = 0;  // on top of the whole
  int tenacity = 0;    // against `crit`
  int block = 0;
  int blockValue = 0;  // the share of the damage that a block lets through
  int norvik = 0;      // against `block`
  int pvpAnger = 0;
  std::vector<int> storyID;  // its fates; 0 means none
  int baseheroID = 0;
  int reincarnationhero = 0;  // the form that it awakens to
  int reincarnationstar1 = 0;
  int reincarnationstar2 = 0;
  int canresolve = 0;  // 1: can NOT be split or consumed
  int fragmentID = 0;
  int isRobot = 0;
  int reincarnation = 0;     // not 0: an awakened form
  int buildRes = 0;          // what posting it costs in battle
  std::vector<int> lvupRes;  // what each level costs in battle
  int InitialStar = 0;
  int bubbleGroupID = 0;
  int isPlayerOwn = 0;
  int maxStar = 0;
  int skinOpen = 0;
  int campType = 0;  // 0 means none
  int canStar = 0;
  int nextStar = 0;
  int extraTarget = 0;
  int extraInterval = 0;
  int buildEffect = 0;
  int showBirthAction = 0;
  int showNromalAction = 0;
  int PVPscale = 0;     // as `scale`
  int heroQuality = 0;  // 1 to 3; 3 is legendary
  int allowOneKey = 0;  // may be used up by the one-key compound
  int modelShowTime = 0;

  ActorType AttackType() const { return static_cast<ActorType>(heroType < 11 ? heroType : heroType / 10); }
  bool IsMelee() const { return heroType < 30; }
  int Job() const { return heroType % 10; }  // 0 to 4, as the job icons and names count
  int64_t TemplatePower() const;             // what is shown while the player doesn't own the hero
};
using HeroTemplateVODataCenter = StaticTable<HeroTemplateVO>;

// What a hero form does in battle. Key frames are frames of the attack animations; `gongji` to `jineng` are the sounds of its
// attack, entrance, death, move and skill.
struct HeroSkillTemplateVO {
  int heroID = 0;
  Slots<int, 3, "keyFrame#"> keyFrame;
  Slots<int, 3, "attackEffects#"> attackEffects;
  Slots<int, 4, "skill#"> skill;  // the active one, then the passive ones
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

// Fragments that compose a hero. The id of a hero's own fragment is the hero's with two zeros; the others serve a whole camp.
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
  int synthesis = 0;  // how many compose the hero
  int statistics = 0;
  int canresolve = 0;  // 1: can NOT be consumed
  int Donation = 0;    // how many fill a donation request in the club
  Columns<RewardSlot, "ItemType", "itmeID", "number"> donorReward;
  int campType = 0;
  int herocampType = 0;  // not 0: serves a camp
  int displayBackpack = 0;
};
using HeroFragmentTemplateVODataCenter = StaticTable<HeroFragmentTemplateVO>;

// The highest level of a hero, by star (the key is the star value) and by step (star x 1000 + step x 100).
struct heroLimitTemplateVO {
  int id = 0;
  int nextStar = 0;
  int star = 0;
  int grades = 0;
  int levelLimit = 0;
};
using heroLimitTemplateVODataCenter = StaticTable<heroLimitTemplateVO>;

// What it takes to leave a level. Where there is a second material the level is a step.
struct heroExpTemplateVO {
  int lv = 0;
  Columns<RewardSlot, "materialType", "materialID", "material"> material;
  int spendMoney = 0;
  Columns<RewardSlot, "materialType2", "materialID2", "material2"> material2;
};
using heroExpTemplateVODataCenter = StaticTable<heroExpTemplateVO>;

// The player's purchases of room for heroes, in order.
struct HeroBagNumTemplateVO {
  int ID = 0;
  int buyTimes = 0;
  Columns<RewardSlot, "itemType", "itemID", "itemNum"> price;  // in diamonds
  int addBagNum = 0;

  // The purchase that so much room comes from; who has bought none stands at the first. The next one is on offer.
  static int Reached(int boughtRoom);
};
using HeroBagNumTemplateVODataCenter = StaticTable<HeroBagNumTemplateVO>;

// An entry of the handbook.
struct heroCollectTemplateVO {
  int ID = 0;
  int campType = 0;
  int heroID = 0;
  int order = 0;  // higher comes first
};
using heroCollectTemplateVODataCenter = StaticTable<heroCollectTemplateVO>;

// A look that a hero can wear.
struct skinTemplateVO {
  int skinID = 0;
  int skinType = 0;                 // 1: the hero's own look, the rest of the row isn't used
  Slots<int, 2, "heroID#"> heroID;  // the forms that can wear it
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
  Slots<int, 3, "attackEffects#"> attackEffects;  // in place of the effect of a skill's first, second and third part
  Slots<int, 3, "effectId#"> effectId;
  Slots<int, 3, "valueID#"> valueID;  // its attribute bonuses, rows of valueTemplateVO

  bool IsFor(int hero) const { return heroID[0] == hero || heroID[1] == hero; }
};
using skinTemplateVODataCenter = StaticTable<skinTemplateVO>;

struct HeroQualityTemplateVO {
  int ID = 0;
  int starLimit = 0;  // the highest star of heroes of this quality
};
using HeroQualityTemplateVODataCenter = StaticTable<HeroQualityTemplateVO>;

// The three below are the server's, or of screens that are gone; nothing reads them.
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
// The hero's base form and what it awakens to, in order; empty when there is no such hero.
std::vector<int> GetReincarnationList(int heroID);
// The highest level of a hero form, 0 when the tables don't say.
int GetHeroMaxLevel(int heroID);
// How many steps a hero form can make.
int GetHeroMaxStep(int heroID);
// The first limit that holds for a level and a star.
Row<heroLimitTemplateVO> GetHeroLvUpLimitTemp(int level, int star);
// A camp's entries of the handbook as it shows them; 0 gives all camps.
std::vector<Row<heroCollectTemplateVO>> GetAllHandBookHeroTempListByCamp(int camp);
}  // namespace HeroDataCenter
