#pragma once
#include "net/reward_data.h"
#include "net/updates.h"

// How the game server describes heroes, their fragments and what happens to them.

struct HeroSkill {
  int64_t key = 0;  // the hero's
  int32_t skillId = 0;
  int32_t lv = 0;
  Extension extension;
};
struct HeroSkin {
  int32_t skinId = 0;
  int32_t status = 0;  // 1: worn; at most one is
  Extension extension;
};

// A hero that the player owns.
struct HeroAttributeBean {
  int64_t key = 0;  // stays the same when the hero changes its form
  int32_t heroId = 0;
  int32_t lv = 0;
  int64_t exp = 0;  // within the level
  int64_t fightPower = 0;
  int32_t lockHero = 0;  // 1: locked by the player, can't be used up
  int32_t stepLv = 0;
  int32_t hp = 0;
  int32_t attack = 0;
  int32_t attackSpeed = 0;
  int32_t armor = 0;
  int32_t armorBreak = 0;
  int32_t magicResistance = 0;
  int32_t hit = 0;
  int32_t dodge = 0;
  int32_t crit = 0;
  int32_t critDamage = 0;
  int32_t tenacity = 0;
  int32_t block = 0;
  int32_t norvik = 0;
  int32_t realDamage = 0;  // added to each hit
  int32_t realAvoid = 0;   // taken off each hit received
  int32_t hoktDamage = 0;
  int32_t holyDefense = 0;
  int32_t tdAttack = 0;       // the server's bonus to the attack in tower battles
  int32_t tavernQuestId = 0;  // above 0: away on this quest
  int32_t elegyAutoId = 0;    // the dispatch room that it is in
  std::string finishFateIds;  // separated by commas
  int32_t equipStrengId = 0;
  int32_t equipSuccinctId = 0;
  int32_t ornamentsStrengId = 0;
  int32_t ornamentsRefineId = 0;
  int32_t stationedWaveId = 0;  // the campaign wave where it is stationed
  int32_t stationedIncome = 0;
  int64_t getTime = 0;
  std::vector<int32_t> battleArrayType;
  int32_t sourceId = 0;
  int32_t isNew = 0;  // 1: just obtained, to be presented
  std::vector<HeroSkin> skinList;
  std::vector<HeroSkill> heroSkillList;
  Extension extension;
};

// One star-up: the recipe and the heroes that each of its materials takes, the rising one first.
struct HeroUpStarBean {
  int32_t id = 0;  // formulaTemplateVO
  std::vector<int64_t> material1Keys;
  std::vector<int64_t> material2Keys;
  std::vector<int64_t> material3Keys;
  std::vector<int64_t> material4Keys;
  Extension extension;
};
// A hero before and after a star-up.
struct HeroNewOldBean {
  std::vector<Ptr<HeroAttributeBean>> heroDetailedList;
  Extension extension;
};
// A hero on a post of a battle level.
struct HeroXYInfo {
  int64_t key = 0;
  int32_t coordId = 0;
  Extension extension;
};
// What another player's hero wears.
struct HeroEquipInfo {
  int32_t templateId = 0;
  int32_t type = 0;  // 1: EquipTemplateVO, 2: OrnamentsTemplateVO, 3: ArtifactTemplateVO
  int32_t lv = 0;
  int32_t traitLv = 0;  // an artifact's grade
  Extension extension;
};
// A hero that another player lends.
struct HeroHelpInfo {
  int64_t rolekey = 0;
  std::string roleName;
  Ptr<HeroAttributeBean> heroDetailed = Make<HeroAttributeBean>();
  std::vector<HeroEquipInfo> heroEquipInfoList;
  Extension extension;
};
struct HeroDecompose {
  int64_t key = 0;
  int32_t heroId = 0;
  Extension extension;
};
struct HeroFateMsgBean {
  int64_t key = 0;
  int32_t fateId = 0;  // StoryTemplateVO
  Extension extension;
};
// A stack of hero fragments.
struct HeroFragmentMsgBean {
  int64_t key = 0;
  int32_t heroFragmentId = 0;
  int32_t count = 0;
  UpdateKind statusType{};  // in an update
  Extension extension;
};
struct AwakenConsumeBase {
  int32_t ConsumptionType = 0;  // 1: a hero, 2: hero fragments, 3: other items
  int32_t Id = 0;
  Extension extension;
};

struct GC_HeroFragment_ShowList_Msg {
  static constexpr int16_t wireId = 11301;
  int32_t feedback = 0;
  std::vector<HeroFragmentMsgBean> showHeroFragmentList;
  Extension extension;
};
struct GC_HeroDetailedList_Show_Msg {
  static constexpr int16_t wireId = 11302;
  int32_t feedback = 0;
  int32_t isInit = 0;  // not 0: all heroes, told at the login
  std::vector<Ptr<HeroAttributeBean>> showHeroDetailedList;
  Extension extension;
};
struct GC_HeroDecomposeList_Msg {
  static constexpr int16_t wireId = 11303;
  int32_t feedback = 0;
  std::vector<HeroDecompose> heroDecomposeList;
  Extension extension;
};
struct GC_HeroSkill_Show_Msg {
  static constexpr int16_t wireId = 11304;
  int32_t feedback = 0;
  int64_t heroKey = 0;
  std::vector<HeroSkill> heroSkillList;
  Extension extension;
};
struct GC_Update_HeroFragment_Info_Msg {
  static constexpr int16_t wireId = 11308;
  int32_t feedback = 0;
  std::vector<HeroFragmentMsgBean> updateHeroFragmentList;
  Extension extension;
};
struct GC_Convert_HeroFragment_Msg {
  static constexpr int16_t wireId = 11310;
  int32_t feedback = 0;
  Extension extension;
};
struct GC_Awaken_Hero_Show_Reward_Msg {
  static constexpr int16_t wireId = 11317;
  int32_t feedback = 0;
  std::vector<Ptr<RewardData>> ItemData;  // the things that the awakening would give back
  Extension extension;
};
struct GC_Wear_Skin_Msg {
  static constexpr int16_t wireId = 11322;
  int32_t feedback = 0;
  int32_t skinId = 0;
  int64_t key = 0;
  Extension extension;
};
struct GC_Open_Hero_Index_Msg {
  static constexpr int16_t wireId = 11324;
  int32_t feedback = 0;
  std::vector<int32_t> indexs;  // slots of the line-up, from 1
  Extension extension;
};
struct GC_Hero_Up_Star_Msg {
  static constexpr int16_t wireId = 11326;
  int32_t feedback = 0;
  std::vector<HeroNewOldBean> heroNewOldBeanList;
  Extension extension;
};
struct GC_Preview_HeroDetail_Msg {
  static constexpr int16_t wireId = 11330;
  int32_t feedback = 0;
  Ptr<HeroAttributeBean> showHeroDetailedList;  // a preview of one hero
  Extension extension;
};
struct GC_Show_Obtain_HeroIds_Msg {
  static constexpr int16_t wireId = 11332;
  int32_t feedback = 0;
  std::vector<int32_t> heroIds;  // all heroes that the player has ever had
  Extension extension;
};
struct GC_Hero_Bag_Dilatation_Msg {
  static constexpr int16_t wireId = 11336;
  int32_t feedback = 0;
  int32_t heroBagDilatationCount = 0;  // room bought so far
  Extension extension;
};
struct GC_Hero_Info_Msg {
  static constexpr int16_t wireId = 11338;
  int32_t feedback = 0;
  Ptr<HeroAttributeBean> showHeroDetailed;
  Extension extension;
};
struct GC_Hero_reset_Msg {
  static constexpr int16_t wireId = 11340;
  int32_t feedback = 0;
  std::vector<Ptr<HeroAttributeBean>> showHeroDetailedList;
  Extension extension;
};
struct GC_Update_HeroFate_Info_Msg {
  static constexpr int16_t wireId = 11100;
  int32_t feedback = 0;
  std::vector<HeroFateMsgBean> updateHeroFateList;
  Extension extension;
};
