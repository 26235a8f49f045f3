#pragma once
#include "core/per_player.h"
#include "hero/hero_data_center.h"
#include "hero/opponents/arena_records.h"
#include "net/asked.h"

// Another player's line-up, which is looked at hero by hero.
namespace OtherPlayerDataCenter {
struct Opponent {
  std::optional<ArenaInfo> othersInfo;
  HeroDataCenter::HeroList othersHeroDataList;
  std::vector<int64_t> othersFomation;  // heroes' keys, slot by slot; 0: nobody
  std::map<int64_t, std::vector<HeroEquipInfo>> equipment;
  std::map<int64_t, Asked> requiredHeroDatas;
  bool isComplete = false;  // the attributes of all heroes are known
  int heroId = 0;           // the hero that is shown first; 0: the first of the line-up
};
extern PerPlayer<Opponent> opponent;

void RequireOtherPlayInfo(int64_t roleKey, int heroId = 0);  // the answer opens the panel
// Shows a line-up that another feature has received. isComplete: the heroes have their attributes already.
void ShowLineup(const ArenaInfo& player, bool isComplete);
// With `require` the hero's attributes are asked for. An OtherPlayerHeroData event without parameters says that they have come.
Ptr<HeroData> GetOthersHeroData(int64_t heroKey, bool require);
const std::vector<HeroEquipInfo>* GetOthersEquipmentOrnamentData(int64_t heroKey);
}  // namespace OtherPlayerDataCenter
