/*
 * Keeps the main line-up as the server last sent it, and a second one for fights that bring their
 * own, and answers questions about both. GetMyFormation chooses between them by the current fight,
 * so what is built on it follows the fight, while functions that read lineups->main don't. The
 * main line-up is requested on entering the city or a campaign battle, and again when a role
 * message shows other heroes. OnMyFormationDataReceived replaces it and sets isTold, which stops
 * RequestArenaEmbattle from asking again.
 */
#include "hero/lineup/my_formation.h"

#include "hero/hero_queries.h"
#include "hero/ids.h"
#include "hero/lineup/ids.h"
#include "hero/lineup/pvp_lineup.h"
#include "player/functions.h"
#include "player/ids.h"
#include "player/lineup_news.h"
#include "player/role_data_center.h"
#include "player/role_messages.h"
#include "scene/game_state.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/shared/role.h"
#include "ui/ask_until_told.h"
#include "ui/ids.h"
#include "ui/red_points.h"

// Keys without a known hero are dropped, and index stays 0, so a caller that needs slots has to
// number the entries.
std::vector<ArenaEmbattleInfo> MUtils::MakeXYInfoToArenaEmbattleInfo(const std::vector<int64_t>& heroKeys) {
  std::vector<ArenaEmbattleInfo> entries;
  for (int64_t key : heroKeys)
    if (auto hero = HeroDataCenter::GetHeroDataByHeroKey(key))
      entries.push_back({.heroKey = key, .heroId = hero->heroTmpl->heroID});
  return entries;
}

namespace ArenaDataCenter {
namespace {
// isTold speaks of main only. It tells an empty line-up from one that hasn't arrived yet.
struct Lineups {
  MyFormation main, other;
  bool isTold = false;
};
PerPlayer<Lineups> lineups;

// A red dot: a hero outside of the arena's line-up is stronger than one in it.
const RedPointRule strongerDot("PvpHaveStrongHero",
                               {EmDataType::HERO_DATA_LIST, EmDataType::ARENA_DATA, EmDataType::PLAYERINFO,
                                EmDataType::NEW_FUNCTION_OPEN},
                               [] { return HeroDataCenter::KeysOf(IsStrongOutside); });
}  // namespace

MyFormation& GetMyFormation() { return Main::fight.kind.hasOwnLineup ? lineups->other : lineups->main; }
bool IsStrongOutside(const HeroData& hero) {
  auto level = PlayerExpTemplateVODataCenter::GetTemplateVO(RoleDataCenter::Info().lv);
  // Before the line-up has arrived main is empty, and every strong hero would seem to be left out.
  if (!level || !lineups->isTold || !RoleDataCenter::IsFunctionOpened(Functions::Arena)) return false;
  // Only as many heroes count as there are open slots. With 3 slots, the fourth strongest is never
  // reported, even if it is outside.
  auto strongest = HeroDataCenter::GetAllHero() | std::views::take(level->pvpPlayer);  // the list begins with them
  int64_t key = hero.heroServerData->key;
  return std::ranges::any_of(strongest, [key](auto& one) { return one->heroServerData->key == key; }) &&
         std::ranges::find(lineups->main, key, &ArenaEmbattleInfo::heroKey) == lineups->main.end();
}
// The result points into the stored list, so it mustn't be kept beyond the next change of the
// line-up. Null means that the hero isn't in it.
const ArenaEmbattleInfo* IsHeroInFormation(int64_t heroKey) {
  auto& all = GetMyFormation();
  auto entry = std::ranges::find(all, heroKey, &ArenaEmbattleInfo::heroKey);
  return entry == all.end() ? nullptr : &*entry;
}
bool IsHeroInPvp_Reincarnation(int heroID) {
  auto forms = HeroDataCenter::GetReincarnationList(heroID);
  // The test for an empty list has to come first, as forms[0] is read right after it. A hero
  // matches if it is the first form itself or has that form as its base.
  return !forms.empty() && std::ranges::any_of(lineups->main, [first = forms[0]](auto& entry) {
    auto hero = HeroDataCenter::GetHeroDataByHeroKey(entry.heroKey);
    return hero && (hero->heroTmpl->heroID == first || hero->heroTmpl->baseheroID == first);
  });
}
static bool IsAmong(const std::vector<RoleHeroBean>& lineup, const HeroData& hero) {
  return std::ranges::count(lineup, hero.heroServerData->key, &RoleHeroBean::heroKey) > 0;
}
bool IsOnPvPFormation(const HeroData& hero) { return IsAmong(RoleDataCenter::role->pvpRoleHeroList, hero); }
bool IsOnPveFormation(const HeroData& hero) { return IsAmong(RoleDataCenter::role->pveRoleHeroList, hero); }
bool HasHeroInFormation() { return !lineups->main.empty(); }
// Here 0 stands for "no cost taken yet", so it is also the answer for an empty line-up. Costs of
// 30, 20 and 25 give 20.
int GetMinSendHeroRes() {
  int least = 0;
  for (auto& entry : GetMyFormation())
    if (auto hero = HeroTemplateVODataCenter::GetTemplateVO(entry.heroId); hero && (least == 0 || hero->buildRes < least))
      least = hero->buildRes;
  return least;
}
void SetOtherMyFormation(const std::vector<int64_t>& heroKeys) {
  lineups->other = MUtils::MakeXYInfoToArenaEmbattleInfo(heroKeys);
  int slot = 0;
  // Numbered after unknown heroes were dropped, so there are no gaps: of three keys with the
  // second unknown, the others get slots 1 and 2.
  for (auto& entry : lineups->other) entry.index = ++slot;
}

void RequestArenaEmbattle(bool wait) {
  // The flag is checked again whenever this runs, so nothing more is sent once the line-up has
  // arrived.
  auto ask = [wait] { return lineups->isTold ? Asked() : LineupCGMessage::CG_Show_Arena_Embattle(wait); };
  if (!lineups->isTold) AskUntilTold(ask);
}
// Unlike RequestArenaEmbattle, this asks even if a line-up is known, because that one may be out
// of date.
void AskForMyFormation() {
  AskUntilTold([] { return LineupCGMessage::CG_Show_Arena_Embattle(false); });
}
void OnMyFormationDataReceived(MyFormation told) {
  lineups->main = std::move(told);
  lineups->isTold = true;
  // The entries name heroes by key, which can't be looked up while the hero list is empty. The
  // line-up is stored all the same.
  if (!HeroDataCenter::GetAllHero().empty()) OnMyFormationUpdated();
}
void OnMyFormationUpdated() { showMyFormation(); }
bool IsMyFormationTold() { return lineups->isTold; }
ENTERS(GS_CITY, if (RoleDataCenter::IsFunctionOpened(Functions::Arena)) RequestArenaEmbattle(false));
ENTERS(GS_BATTLE_PVE, if (!Main::fight.kind.heroes) RequestArenaEmbattle(false));  // the main line-up fights
// This message only has the keys of the heroes. If they differ from the known line-up, the whole one is asked for.
ANSWERS(RoleGCHandler::lineupChanged, [] {
  auto& told = RoleDataCenter::role->pvpRoleHeroList;
  // The order counts too: keys 7, 9 against a stored 9, 7 are a difference and lead to a new
  // request.
  bool isKnown = std::ranges::equal(told, lineups->main, {}, &RoleHeroBean::heroKey, &ArenaEmbattleInfo::heroKey);
  if (lineups->isTold && !isKnown) AskForMyFormation();
});
}  // namespace ArenaDataCenter
