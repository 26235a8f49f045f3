#pragma once
#include "hero/hero_data_center.h"

// A hero of a level by the tables alone, which nobody need own.
struct HeroStaticData {
  Row<HeroTemplateVO> HeroTempl;
  int Lv = 0;
  HeroAttrs attributes;
  int64_t FightPower = 0;
};

// The list in another order; heroes that are equal in it stay as they stood.
namespace MUtils {
HeroDataCenter::HeroList SortHeroList(HeroDataCenter::HeroList dataList);         // by star, power and id: who is picked from
HeroDataCenter::HeroList SortHeroListByLevel(HeroDataCenter::HeroList dataList);  // by level, power and time of arrival
}  // namespace MUtils

// What only few want to know of the player's heroes.
namespace HeroDataCenter {
Ptr<HeroData> GetHeroDataByIndex(int index);
// How many there are, under three names.
inline int GetHeroDataCount() { return static_cast<int>(std::ssize(GetAllHero())); }
inline int GetHeroListCount() { return GetHeroDataCount(); }
inline int GetHeroBagCuryNum() { return GetHeroDataCount(); }
int IsLock(const HeroData& hero);  // ItemInfo::Locked, or 0
// The keys of the heroes that pass: what a red dot is about.
std::vector<int64_t> KeysOf(const std::function<bool(const HeroData&)>& test);
int GetHeroCountByHeroId(int heroId, const std::vector<int64_t>& ignoreKeys = {});
int GetHeroCountByStar(int heroStar, const std::vector<int64_t>& ignoreKeys = {});
// The keys of so many heroes of a camp and a star; of no camp in particular, all.
std::vector<int64_t> GetHeroCountByCampAndStar(int heroCamp, int heroStar, int needNum,
                                               const std::vector<int64_t>& ignoreKeys = {});
bool HasHeroAboveStarAndIsLegendary(int star);
HeroList GetAllCompoundDataStarByCamp(int camp, int star);  // of at least that star; camp 0: of any
HeroList GetPvPHeroData();                                  // the heroes in the line-up for duels

// The eight of the highest level: all, their first, and those behind.
inline const HeroList& GetBeforeEightHero() { return heroes->beforeEightHeroDataLists; }
Ptr<HeroData> GetMaxLevelHero();
HeroList GetMemberHeroList();
int GetMemberLevelIsReach(int levelLimit);  // how many of those behind have that level

// Leafing through all heroes, in their present order or first sorted anew. 1 asks for the one before, 2 for the one after.
int GetHeroIndexByHeroKey(int64_t heroKey);  // -1 for none
int64_t GetPreViewHeroKey(int lastOrNext, int64_t curryHeroKey);
int GetSortedHeroIndexByHeroKey(int64_t heroKey, HeroListSortType sortType);
int64_t GetSortedPreViewHeroKey(int lastOrNext, int64_t curryHeroKey, HeroListSortType sortType);
// The place of a hero in a battle's lists: of those who can be posted, and of their skills. The lowest stands first.
std::tuple<int, int64_t, int, int64_t> StortHeroByHeroList(const HeroTemplateVO& row, const HeroAttributeBean& hero);
std::vector<HeroSkill> SkillsOfLevel(const HeroAttributeBean& hero);  // the skills for tower battles that its level has opened

// Fragments.
inline const std::vector<Ptr<HeroDebrisData>>& GetHeroDebrisData() { return heroes->heroDebrisDataList; }
inline int GetHeroDebrisDataCount() { return static_cast<int>(std::ssize(GetHeroDebrisData())); }
Ptr<HeroDebrisData> GetHeroDebrisDataByIndex(int index);     // empty when there is none
void CompoundHero(int64_t fragmentsKey, int count);          // makes so many heroes of a stack, whom nobody presents
void OnPanelOpened();                                        // of heroes: what was under way before is forgotten
bool IsComposed();                                           // the next new hero is one of those
std::vector<Ptr<HeroDebrisData>> GetCanComposeDebrisData();  // for a hero with stars
int GetFisrtCompoundableFramentIndex();                      // in the list, -1 for none
void SortHeroDebrisList();  // fragments that suffice for a hero come first, then the largest stacks
Row<HeroFragmentTemplateVO> GetHeroFragmentID_Reincarnation(int heroID);  // of the first of its forms that has some

std::optional<HeroStaticData> MakeHeroStaticShowData(int heroId, int lv);  // none for a hero that the tables don't know

// Stars.
int GetHeroStarByHeroId(int heroId);               // 0 for a hero that the tables don't know
std::string GetHeroEmptyStarSPName(int heroStar);  // the places behind the stars of a second row
int GetHeroNextStar(int heroStar);
int GetHeroMaxLevelOfHeroQuality(int heroID);  // once it has all the stars that its quality allows
}  // namespace HeroDataCenter
