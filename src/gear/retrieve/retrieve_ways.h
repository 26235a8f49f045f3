#pragma once
#include "gear/retrieve/smelter.h"
#include "staticdata/battle/heroes.h"
#include "ui/item_info.h"
#include "ui/rewards.h"

// What the altar does, a tab each: what can be chosen for it, how much of it at once, and what it costs. Texts are keys.
struct RetrieveWay {
  const char* name;
  ERetrieveType type;
  ERetrieveItemType itemType;
  int most;
  const char *title, *help;
  const char* nothingToAdd;   // for filling the places by one press
  const char* nothingChosen;  // yet
  std::vector<ItemInfo> (*candidates)(int camp);
  std::string (*refusal)(const ItemInfo& item);  // why this one can't be chosen, as a text; empty when it can
  bool (*isSpare)(const ItemInfo& item);         // the press takes it
  int (*cost)(const ItemInfo& item);             // diamonds
  bool isReset = false;                          // the heroes' own way, which needs no smelter
};
const std::vector<RetrieveWay>& RetrieveWays();

int64_t GetHeroSortValue(const HeroTemplateVO& row, const ItemInfo& entry);  // for lists of heroes, the lowest first
std::vector<int> GetPvpStoryHeroList();                                      // the heroes that are named by fates of the line-up

namespace HeroDataCenter {
Rewards SpentOnLevels(int lv, const std::set<int32_t>& learnt = {});  // by the tables; the learnt ones took experience
Rewards GetHeroResetGain(int64_t heroKey);
}  // namespace HeroDataCenter
