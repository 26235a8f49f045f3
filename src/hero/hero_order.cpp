// The order of heroes, for leafing through them, and the eight of the highest level.
#include "hero/hero_queries.h"
#include "hero/lineup/pvp_lineup.h"
#include "player/where.h"

// The list is taken by value, so the caller's own order stays as it is.
HeroDataCenter::HeroList MUtils::SortHeroList(HeroDataCenter::HeroList dataList) {
  HeroDataCenter::Sort(dataList, HeroListSortType::SortByNone);
  return dataList;
}
HeroDataCenter::HeroList MUtils::SortHeroListByLevel(HeroDataCenter::HeroList dataList) {
  HeroDataCenter::Sort(dataList, HeroListSortType::SortByLevel);
  return dataList;
}

namespace HeroDataCenter {
// Searches from the front and gives -1 for an unknown key. The index holds only until the list is
// sorted or changed.
int GetHeroIndexByHeroKey(int64_t heroKey) {
  auto at = std::ranges::find(GetAllHero(), heroKey, [](auto& hero) { return hero->heroServerData->key; });
  return at == GetAllHero().end() ? -1 : static_cast<int>(at - GetAllHero().begin());
}
// 1 steps back, any other value steps forward. From index 0 a step back asks for index -1. The
// result is 0 if the key is unknown or no hero is found there.
int64_t GetPreViewHeroKey(int lastOrNext, int64_t curryHeroKey) {
  constexpr int last = 1;
  int at = GetHeroIndexByHeroKey(curryHeroKey);
  auto beside = at < 0 ? nullptr : GetHeroDataByIndex(lastOrNext == last ? at - 1 : at + 1);
  return beside ? beside->heroServerData->key : 0;
}

// Sorts the shared list in place, so indexes taken earlier no longer fit.
static void SortBy(HeroListSortType sortType) {
  static auto CurrySortType = HeroListSortType::SortByNone;
  if (CurrySortType == sortType) return;
  CurrySortType = sortType;
  Sort(heroes->heroDataList, sortType);
}
// Sorting must come first, since the index is a position in that order.
int GetSortedHeroIndexByHeroKey(int64_t heroKey, HeroListSortType sortType) {
  SortBy(sortType);
  return GetHeroIndexByHeroKey(heroKey);
}
int64_t GetSortedPreViewHeroKey(int lastOrNext, int64_t curryHeroKey, HeroListSortType sortType) {
  SortBy(sortType);
  return GetPreViewHeroKey(lastOrNext, curryHeroKey);
}

// Relies on the list having its highest hero in front. Null if it is empty.
Ptr<HeroData> GetMaxLevelHero() {
  auto& eight = heroes->beforeEightHeroDataLists;
  return eight.empty() ? nullptr : eight[0];
}
// Works on a copy and leaves out the hero that GetMaxLevelHero returns: eight heroes give seven.
// Erasing from an empty list would be undefined, hence the check.
HeroList GetMemberHeroList() {
  auto members = heroes->beforeEightHeroDataLists;
  if (!members.empty()) members.erase(members.begin());
  return members;
}

// `star` is a minimum: 5 keeps heroes of 5 and 6 and drops those of 4.
HeroList GetAllCompoundDataStarByCamp(int camp, int star) {
  return Where(GetHeroData(camp), [star](auto& hero) { return hero.heroTmpl->star >= star; });
}
HeroList GetPvPHeroData() { return Where(GetAllHero(), ArenaDataCenter::IsOnPvPFormation); }
}  // namespace HeroDataCenter
