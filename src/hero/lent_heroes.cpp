/*
 * Keeps one list of lent heroes for each player. Either setter replaces the whole list, so nothing
 * of an earlier battle remains.
 */
#include "hero/lent_heroes.h"

#include "core/per_player.h"

namespace HeroDataCenter {
static PerPlayer<std::vector<HeroHelpInfo>> heroHelpList;

void SetHeroHelpList(std::vector<HeroHelpInfo> list) { *heroHelpList = std::move(list); }
void SetHeroHelpListInWarhighest(const std::vector<Ptr<HeroAttributeBean>>& list) {
  heroHelpList->clear();
  // The hero's own key fills the place of the lender's.
  for (auto& hero : list) heroHelpList->push_back({.rolekey = hero->key, .heroDetailed = hero});
}
const std::vector<HeroHelpInfo>& GetHeroHelpList() { return *heroHelpList; }
const HeroHelpInfo* GetHeroHelpInfoByHeroId(int heroId) {
  auto lent = std::ranges::find(*heroHelpList, heroId, [](auto& one) { return one.heroDetailed->heroId; });
  // Points into the list, so it mustn't be kept beyond the next setter.
  return lent == heroHelpList->end() ? nullptr : &*lent;
}
}  // namespace HeroDataCenter
