#pragma once
#include "gear/retrieve/smelter.h"
#include "staticdata/battle/heroes.h"
#include "ui/item_info.h"
#include "ui/rewards.h"

// One thing that the altar can do, with a tab of its own: what can be chosen for it, how many at once, and what it costs. Texts
// are keys.
struct RetrieveWay {
  const char* name;
  ERetrieveType type;
  ERetrieveItemType itemType;
  int most;
  const char *title, *help;
  const char* nothingToAdd;   // tip when one touch should fill the places, but nothing is spare
  const char* nothingChosen;  // tip when nothing is chosen yet
  std::vector<ItemInfo> (*candidates)(int camp);
  std::string (*refusal)(const ItemInfo& item);  // why this one can't be chosen, as a text; empty when it can
  bool (*isSpare)(const ItemInfo& item);         // one touch may fill a place with this
  int (*cost)(const ItemInfo& item);             // diamonds
  bool isReset = false;                          // resets a hero by CG_Hero_reset instead of a smelter request
};
const std::vector<RetrieveWay>& RetrieveWays();

int64_t GetHeroSortValue(const HeroTemplateVO& row, const ItemInfo& entry);  // for lists of heroes, the lowest first
std::vector<int> GetPvpStoryHeroList();                                      // the heroes that are named by fates of the line-up

namespace HeroDataCenter {
Rewards SpentOnLevels(int lv, const std::set<int32_t>& learnt = {});  // the learnt levels took experience
Rewards GetHeroResetGain(int64_t heroKey);
}  // namespace HeroDataCenter
