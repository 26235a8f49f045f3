#pragma once
#include "pvp/allstar/allstar.h"

// More about the tournament, for its own screens.
namespace AllStarDataCenter {
struct AllStarEdition {
  int32_t ofRanks = 0;  // the edition whose ranks the data of the first stage contain
};
inline PerPlayer<AllStarEdition> edition;

void StartCityAllStarEnterScene();  // from the tournament's own scene back to its entry
// Show the line-up of a player: from the knockout, or of the last edition's best.
void ReceiveChampionOthers(const AllStarRoleInfo& player);
void ReceiveEightStrong(const AllStarEightStrongBean& player);
const ArenaHeroInfo* GetAllStarEightStrongArenaHeroInfo(const AllStarEightStrongBean& player);  // the strongest hero, or null
void BetOnOutcome(int32_t betType, int32_t betResult, int32_t betNum);                          // see amount_pages.h
std::function<void()> LineUpOf(int64_t roleKey);  // opens a participant's card with his line-up for the tournament
}  // namespace AllStarDataCenter
