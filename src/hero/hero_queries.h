#pragma once
#include "hero/hero_data_center.h"

// A hero with the values that the tables give it at a level.
struct HeroStaticData {
  Row<HeroTemplateVO> HeroTempl;
  int Lv = 0;
  HeroAttrs attributes;
  int64_t FightPower = 0;
};

// Return the list sorted. Equal heroes keep their order.
namespace MUtils {
HeroDataCenter::HeroList SortHeroList(HeroDataCenter::HeroList dataList);         // by star, power and id
HeroDataCenter::HeroList SortHeroListByLevel(HeroDataCenter::HeroList dataList);  // by level, power and time of arrival
}  // namespace MUtils

// Rarely needed questions about the player's heroes.
namespace HeroDataCenter {
Ptr<HeroData> GetHeroDataByIndex(int index);
// All three return the number of heroes.
inline int GetHeroDataCount() { return static_cast<int>(std::ssize(GetAllHero())); }
inline int GetHeroListCount() { return GetHeroDataCount(); }
inline int GetHeroBagCuryNum() { return GetHeroDataCount(); }
int IsLock(const HeroData& hero);  // ItemInfo::Locked, or 0
// The keys of the heroes that pass a test, for red dots.
std::vector<int64_t> KeysOf(const std::function<bool(const HeroData&)>& test);
int GetHeroCountByHeroId(int heroId, const std::vector<int64_t>& ignoreKeys = {});
int GetHeroCountByStar(int heroStar, const std::vector<int64_t>& ignoreKeys = {});
// The keys of `needNum` heroes of a camp and a star; camp 0: of all heroes of that star.
std::vector<int64_t> GetHeroCountByCampAndStar(int heroCamp, int heroStar, int needNum,
                                               const std::vector<int64_t>& ignoreKeys = {});
bool HasHeroAboveStarAndIsLegendary(int star);
HeroList GetAllCompoundDataStarByCamp(int camp, int star);  // of at least that star; camp 0: of any
HeroList GetPvPHeroData();                                  // the heroes in the line-up for duels

// The eight heroes of the highest level: all, the first, and the other seven.
inline const HeroList& GetBeforeEightHero() { return heroes->beforeEightHeroDataLists; }
Ptr<HeroData> GetMaxLevelHero();
HeroList GetMemberHeroList();
int GetMemberLevelIsReach(int levelLimit);  // how many of the seven have reached this level

// For leafing through all heroes, in their present order or in another one. lastOrNext: 1 for the hero before, 2 for the one
// after.
int GetHeroIndexByHeroKey(int64_t heroKey);  // -1 for none
int64_t GetPreViewHeroKey(int lastOrNext, int64_t curryHeroKey);
int GetSortedHeroIndexByHeroKey(int64_t heroKey, HeroListSortType sortType);
int64_t GetSortedPreViewHeroKey(int lastOrNext, int64_t curryHeroKey, HeroListSortType sortType);
// The sort key of heroes in a battle's lists. The lowest comes first.
std::tuple<int, int64_t, int, int64_t> StortHeroByHeroList(const HeroTemplateVO& row, const HeroAttributeBean& hero);
std::vector<HeroSkill> SkillsOfLevel(const HeroAttributeBean& hero);  // the skills for tower battles that its level has opened

// Fragments.
inline const std::vector<Ptr<HeroDebrisData>>& GetHeroDebrisData() { return heroes->heroDebrisDataList; }
inline int GetHeroDebrisDataCount() { return static_cast<int>(std::ssize(GetHeroDebrisData())); }
Ptr<HeroDebrisData> GetHeroDebrisDataByIndex(int index);     // empty when there is none
void CompoundHero(int64_t fragmentsKey, int count);          // makes heroes of a stack; they aren't presented
void OnPanelOpened();                                        // called by panels about heroes; forgets awaited changes
bool IsComposed();                                           // the next new hero comes from CompoundHero
std::vector<Ptr<HeroDebrisData>> GetCanComposeDebrisData();  // stacks that suffice for a hero with stars
int GetFisrtCompoundableFramentIndex();                      // its place in the list; -1: none
void SortHeroDebrisList();  // fragments that suffice for a hero come first, then the largest stacks
Row<HeroFragmentTemplateVO> GetHeroFragmentID_Reincarnation(int heroID);  // those of the first of the hero's forms that has some

std::optional<HeroStaticData> MakeHeroStaticShowData(int heroId, int lv);  // none for a hero that the tables don't know

// Stars.
int GetHeroStarByHeroId(int heroId);               // 0 for a hero that the tables don't know
std::string GetHeroEmptyStarSPName(int heroStar);  // the places behind the stars of a second row
int GetHeroNextStar(int heroStar);
int GetHeroMaxLevelOfHeroQuality(int heroID);  // once it has all the stars that its quality allows
}  // namespace HeroDataCenter
