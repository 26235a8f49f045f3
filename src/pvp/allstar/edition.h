#pragma once
#include "pvp/allstar/allstar.h"

// More of the tournament's present edition.
namespace AllStarDataCenter {
struct AllStarEdition {
  int32_t ofRanks = 0;  // whose ranks the first stage's data tell
};
inline PerPlayer<AllStarEdition> edition;

void StartCityAllStarEnterScene();  // from the tournament's own scene back to its entry
// Shows a line-up of the knockout, or of the last edition's best.
void ReceiveChampionOthers(const AllStarRoleInfo& player);
void ReceiveEightStrong(const AllStarEightStrongBean& player);
const ArenaHeroInfo* GetAllStarEightStrongArenaHeroInfo(const AllStarEightStrongBean& player);  // the strongest hero, or null
void BetOnOutcome(int32_t betType, int32_t betResult, int32_t betNum);                          // see amount_pages.h
std::function<void()> LineUpOf(int64_t roleKey);  // opens the card of one who takes part, with his line-up here
}  // namespace AllStarDataCenter
