#pragma once
#include "engine/hook.h"
#include "hero/lineup/lineup_messages.h"

struct HeroData;

namespace MUtils {
// Entries for those of these heroes that the player owns, without slots.
std::vector<ArenaEmbattleInfo> MakeXYInfoToArenaEmbattleInfo(const std::vector<int64_t>& heroKeys);
}  // namespace MUtils

// The line-up with which the player fights now: the main one, or the one that a daily instance or an elite challenge has put
// together for its fight.
namespace ArenaDataCenter {
using MyFormation = std::vector<ArenaEmbattleInfo>;

MyFormation& GetMyFormation();
const ArenaEmbattleInfo* IsHeroInFormation(int64_t heroKey);  // the hero's entry, or null
bool IsStrongOutside(const HeroData& hero);  // whether he is one of the strongest heroes but not in the main line-up
bool HasHeroInFormation();                   // in the main line-up
int GetMinSendHeroRes();                     // the price of the cheapest of them in tower battles
void SetOtherMyFormation(const std::vector<int64_t>& heroKeys);  // for the kinds of fights that have their own

void RequestArenaEmbattle(bool wait);  // asks for the main line-up, unless it is known
void AskForMyFormation();              // asks again, because the known one is wrong
bool IsMyFormationTold();
void OnMyFormationDataReceived(MyFormation told);
void OnMyFormationUpdated();  // called after each change

// Installed by the arena, whose list shows the player's own heroes.
inline Hook<void()> showMyFormation;
}  // namespace ArenaDataCenter
