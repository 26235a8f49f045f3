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
  bool isComplete = false;  // nothing more can be asked
  int heroId = 0;           // the hero that is shown first; 0: the first of the line-up
};
extern PerPlayer<Opponent> opponent;

void RequireOtherPlayInfo(int64_t roleKey, int heroId = 0);  // the answer opens the panel
// Shows a line-up that a feature knows from elsewhere. One that is complete has its heroes' attributes already.
void ShowLineup(const ArenaInfo& player, bool isComplete);
// Its attributes, if they are wanted, come later as an OtherPlayerHeroData event without parameters.
Ptr<HeroData> GetOthersHeroData(int64_t heroKey, bool require);
const std::vector<HeroEquipInfo>* GetOthersEquipmentOrnamentData(int64_t heroKey);
}  // namespace OtherPlayerDataCenter
