#pragma once
#include "engine/hook.h"
#include "hero/lineup/lineup_messages.h"

struct HeroData;

namespace MUtils {
// The owned ones of these heroes, who have no slots yet.
std::vector<ArenaEmbattleInfo> MakeXYInfoToArenaEmbattleInfo(const std::vector<int64_t>& heroKeys);
}  // namespace MUtils

// The heroes with whom the player fights just now: those of the main line-up, or those that the daily instances and the elite
// challenges have put together for their fight.
namespace ArenaDataCenter {
using MyFormation = std::vector<ArenaEmbattleInfo>;

MyFormation& GetMyFormation();
const ArenaEmbattleInfo* IsHeroInFormation(int64_t heroKey);  // the hero's entry, or null
bool IsStrongOutside(const HeroData& hero);  // whether he is one of the strongest heroes but not in the main line-up
bool HasHeroInFormation();                   // in the main line-up
int GetMinSendHeroRes();                     // the price of the cheapest of them in tower battles
void SetOtherMyFormation(const std::vector<int64_t>& heroKeys);  // for the kinds of fights that have their own

void RequestArenaEmbattle(bool wait);  // unless it is known
void AskForMyFormation();              // because the known one is wrong
bool IsMyFormationTold();
void OnMyFormationDataReceived(MyFormation told);
void OnMyFormationUpdated();  // after somebody has changed it

// Installed by the arena, whose list shows the player's own heroes.
inline Hook<void()> showMyFormation;
}  // namespace ArenaDataCenter
