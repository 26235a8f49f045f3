#pragma once
#include "core/per_player.h"
#include "core/quality.h"
#include "hero/hero_records.h"
#include "staticdata/battle/fates.h"
#include "staticdata/battle/growth.h"
#include "staticdata/battle/heroes.h"

// The heroes and hero fragments that the player owns, as the game server last told them. Only the replies' handlers change them.

struct HeroData {
  Row<HeroTemplateVO> heroTmpl;  // changes when the hero's star rises
  Ptr<HeroAttributeBean> heroServerData;

  static Ptr<HeroData> Of(Ptr<HeroAttributeBean> hero);  // empty when the tables don't know the hero
};

// A stack of fragments. The row is missing when the tables don't know it.
struct HeroDebrisData {
  HeroFragmentMsgBean heroDebrisServerData;
  Row<HeroFragmentTemplateVO> heroDebrisTmpl;

  explicit HeroDebrisData(HeroFragmentMsgBean told);
  int64_t Key() const { return heroDebrisServerData.key; }
  bool CouldCompound() const;  // there are enough for a hero
};

enum class HeroListSortType { SortByNone = 0, SortByPower = 1, SortByLevel = 2, SortByStar = 3, SortByTime = 4, SortById = 10 };

namespace HeroDataCenter {
using HeroList = std::vector<Ptr<HeroData>>;

struct HeroState {
  HeroList heroDataList;              // the strongest first
  HeroList beforeEightHeroDataLists;  // the highest levels, highest first
  std::vector<Ptr<HeroDebrisData>> heroDebrisDataList;
  std::set<int32_t> everOwned;  // forms that the player has had at some time

  int newHaremHeroId = 0;  // a new hero that can live in the palace; the city presents it
  // The heroes that the player is changing. The next hero list brings the change, and the open screens show it.
  int64_t advancedHeroHeorKey = 0;  // by a step
  int64_t awakenHeroKey = 0;
  int64_t equipmentChangedHeroKey = 0;
  int equipmentChangedHeroTDAtk = 0;                      // the hero's attack in tower battles before the change
  std::vector<Ptr<HeroAttributeBean>> newHeroFromBattle;  // presented when the battle is won
  std::vector<Row<StoryTemplateVO>> newEnabledFateList;   // complete fates that the player hasn't been told of
};
extern PerPlayer<HeroState> heroes;

// Handlers of the server's messages.
void OnHeroDetailedListReceived(const GC_HeroDetailedList_Show_Msg& message);
void OnHeroDecomposeListReceived(const GC_HeroDecomposeList_Msg& message);
void OnHeroResetListReceived(const GC_Hero_reset_Msg& message);
void OnHeroSkillDataReceived(const GC_HeroSkill_Show_Msg& message);
void OnReceiveHeroWearSkinData(const GC_Wear_Skin_Msg& message);
void OnHeroDebrisListReceived(const std::vector<HeroFragmentMsgBean>& stacks);
void OnUpdateDebrisList(const GC_Update_HeroFragment_Info_Msg& message);

// Heroes. Where nothing is found the answer is empty.
inline const HeroList& GetAllHero() { return heroes->heroDataList; }
HeroList GetHeroData(int camp);  // 0: all
Ptr<HeroData> GetHeroDataByHeroKey(int64_t heroKey);
Ptr<HeroData> GetHeroDataByHeroId(int heroId);
HeroList GetHerosByHeroId(int heroId);
HeroList GetHerosByBaseHeroId(int baseHeroId);
HeroList GetHerosByStar(int star);
Ptr<HeroData> GetHighestStarHeroDataByBaseID(int baseHeroID);
bool IsHeroOwned_Reincarnation(int heroID);  // in any form

// Sorting.
bool Before(HeroListSortType order, const HeroData& a, const HeroData& b);
void Sort(HeroList& list, HeroListSortType order);

// The eight heroes of the highest level. From a level on they fight better, and they limit how far the others may rise.
int IsInBeforeEight(int64_t heroKey);  // the hero's place among the eight highest; -1: he isn't there
int GetBeforeEightLastLevel();
bool HeroIsUpgrade(int heroLv);  // the lowest of the eight allows the next level
int CalculateHeroAttackAddition(const HeroAttributeBean& hero);

// Fragments.
Ptr<HeroDebrisData> GetHeroDebrisDataByID(int fragmentId);
int GetHeroDebrisCountByID(int fragmentId);

// The model and the look that a hero shows, by the skin that it wears.
Row<skinTemplateVO> GetSkinTemplateVOBySkinList(const std::vector<HeroSkin>& skinList);
int GetHeroModel(const HeroData& hero);

// By the tables, for heroes that the player doesn't own.
int64_t GetHeroPower(const HeroAttrs& attributes);

using MUtils::GetHeroStarSPName;
}  // namespace HeroDataCenter
