/*
 * Holds the mode's data for the player and connects it with the server, the screens and the
 * battle. Each answer from the server goes through a setter that stores the data and then raises
 * an event, on which the open screens read it again. A battle begins with the wave chosen on the
 * panel: the server's start message calls Challenge, which hands the battle its map, heroes, posts
 * and result screen.
 */
#include "pvp/highest/war_highest.h"

#include "battle/hud/battle_panel.h"
#include "battle/ids.h"
#include "battle/level/brought_heroes.h"
#include "battle/level/level_manager_battle.h"
#include "battle/level/level_tower_hero.h"
#include "battle/war_messages.h"
#include "core/localization.h"
#include "core/text.h"
#include "hero/lent_heroes.h"
#include "net/data_bus.h"
#include "pvp/highest/ids.h"
#include "scene/game_state.h"
#include "ui/ask_until_told.h"
#include "ui/panel.h"

using DynamicDataCenter::ReceiveData;
using namespace EmDataType;

namespace WarhighestDataCenter {
// Shared by the screens, the stage and the battle. The wave panel writes the level and the wave
// that were chosen, and the functions in Challenge read them later.
PerPlayer<WarHighest> highest;

// Here and in the setters below, the value is stored before the event, because the listeners read
// it from `highest`.
void SetMyRank(int32_t rank) {
  highest->rank = rank;
  ReceiveData(WarHighestMyRank);
}
void SetMyTotalScore(int32_t score) {
  highest->totalScore = score;
  ReceiveData(WarHighestMyScore);
}
void SetWarhighestRankList(const std::vector<WarhighestRankBean>& ranks) {
  highest->warhighestRankList = ranks;
  ReceiveData(WarHighestRankInfo);
}
// Replaces the whole list, so a pointer from the two level lookups below must not be kept beyond
// the next answer.
void SetCurWeekonlist(const std::vector<WarhighestBean>& week) {
  highest->warhighestList = week;
  ReceiveData(WarHighestLevelDataList);
}
// Replaces the waves and the heroes' posts of one level together and leaves the other levels as
// they were.
void UpdateWarhighestWaveList(const GC_WarHighest_Wave_Msg& told) {
  highest->levels[told.levelId] = {told.warhighestWaveList, told.heroXYInfoList};
  ReceiveData(WarHighestWaveDataList);
}
// A changed wave comes without its level, so it is searched for in all levels received so far; one
// that isn't found is passed over. The event is raised once, after all changes.
void UpdateWarhighestWaveData(const GC_WarHighest_Wave_Update_Msg& told) {
  for (auto& changed : told.warhighestWave)
    for (auto& [id, level] : highest->levels)
      for (auto& wave : level.waves)
        if (wave.waveId == changed.waveId) wave = changed;
  ReceiveData(WarHighestWaveDataList);
}

const std::vector<WarhighestBean>& GetCurweekend() { return highest->warhighestList; }
// Takes the place in the week, from 0, and not the level's id. With three levels, 2 gives the last
// and 3 gives null, which is how the stage learns that a place is empty.
const WarhighestBean* GetWarhighestLevelDataByIndex(int index) {
  auto& week = highest->warhighestList;
  return index >= 0 && index < std::ssize(week) ? &week[static_cast<size_t>(index)] : nullptr;
}
const WarhighestBean* GetWarhighestLevelDataByLevelID(int levelID) {
  auto& week = highest->warhighestList;
  auto level = std::ranges::find(week, levelID, &WarhighestBean::levelId);
  return level == week.end() ? nullptr : &*level;
}
const std::vector<WarhighestWaveBean>& GetCurLevelWaveInfo(int levelID) { return highest->levels[levelID].waves; }
const std::vector<HeroXYInfo>& GetHeroXYinfo(int levelID) { return highest->levels[levelID].posts; }
// Builds new heroes at each call, so a change to one doesn't reach later lists. The result is
// empty if the level isn't in this week or has no row of heroes, and shorter than the row if
// places are empty or heroes unknown.
std::vector<Ptr<HeroAttributeBean>> GetHerolist(int levelID) {
  std::vector<Ptr<HeroAttributeBean>> heroes;
  auto* level = GetWarhighestLevelDataByLevelID(levelID);
  auto row = level ? WarhighestHeroIDTemplateVODataCenter::GetTemplateVO(level->heroId) : nullptr;
  if (!row) return heroes;
  for (int id : row->heroes) {
    if (id < 1) continue;  // an empty place of the row
    auto hero = GuideHeroDatas::GetHeroServerData(id);
    if (!hero) {
      Log::Error(Str("通天副本英雄不存在 id=", id));
      continue;
    }
    // A copy, because the key is written to it on the next line and the shared data of the lent
    // hero must stay as it is.
    heroes.push_back(Make<HeroAttributeBean>(*hero));
    // The id serves as the key by which GetHeroBean finds the hero and by which its post is saved.
    heroes.back()->key = id;
  }
  return heroes;
}
// Null if the hero isn't among those lent for this level.
Ptr<HeroAttributeBean> GetHeroBean(int64_t key, int levelID) {
  auto heroes = GetHerolist(levelID);
  auto found = std::ranges::find(heroes, key, &HeroAttributeBean::key);
  return found == heroes.end() ? nullptr : *found;
}
// An unknown level is logged and gets an empty name, so callers can show the result without a
// check.
std::string LevelName(int levelId) {
  auto row = WarhighestTemplateVODataCenter::GetTemplateVO(levelId);
  if (!row) Log::Error(Str("通天副本当前ID不存在 ", levelId));
  return row ? NorvikLocalization::Get(row->levelName) : "";
}
std::string WaveName(int waveIndex) { return NorvikLocalization::Get("warhighest_waveIndex", MUtils::GetUPPERNum(waveIndex)); }

// The battle is the campaign's, with the lent heroes alone, and the monsters grow from wave to wave.
class LevelManagerWarhighestPve : public LevelManagerBattle {
 protected:
  // The base has to set up the waves first; the ratio is then applied on top. It is given in parts
  // of 10000, so 12000 makes the monsters 1.2 times as strong. A wave without a row keeps the
  // ordinary strength.
  void InitWaveData() override {
    LevelManagerBattle::InitWaveData();
    auto row = WarhighestFightRatioTemplateVODataCenter::GetTemplateVO(highest->curEnterWaveData.waveIndex);
    constexpr int whole = 10000;
    if (row) battleRun.enemyRatio.ScaleBy(row->fightRatio, whole);
  }
};
COMPONENT(LevelManagerWarhighestPve, LevelManagerBattle);
LEVEL_MANAGER(LevelManagerWarhighestPve, Main::GS_WARHIGHEST_PVE);

// The lent heroes in the form the battle expects. One key serves both for the hero and for its
// post, so saved posts find their hero again. Heroes without a template are left out.
static std::vector<TowerHeroData> GetCurLevelHeroTowerList() {
  std::vector<TowerHeroData> heroes;
  for (auto& hero : GetHerolist(highest->curEnterLevelID))
    if (auto row = HeroTemplateVODataCenter::GetTemplateVO(hero->heroId))
      heroes.push_back({.roleKey = hero->key, .heroTemp = row, .heroBean = hero, .xyKey = hero->key});
  return heroes;
}
// Stored here as well as sent, so the next wave of this level starts from these posts without
// waiting for the server.
static void SavePosts(const std::vector<HeroXYInfo>& posts) {
  highest->levels[highest->curEnterLevelID].posts = posts;
  WarhighestCGMessage::CG_WarHighest_Hero_In(highest->curEnterLevelID, posts, true);
}
void ReceiveWarEnd(const GC_War_End_Msg& told) {
  // The message can't be changed, so the result screen gets a copy.
  auto result = told;
  result.star = 3;  // the score counts here, not the stars
  OpenPanel(UIPanelDefine::FbJieSuanUIpanel, result);
}
// Called when the server allows the start. The map is read right away, but the names, heroes and
// posts are functions that read the chosen level and wave when the battle calls them, so these
// must stay set until it is over.
FightKind Challenge() {
  return {.battleType = Main::WARHIGHEST_BATTLE,
          .wayBack = Main::StartWarhighestScene,
          .scene = highest->curEnterWaveData.mapId,
          .levelName = [] { return LevelName(highest->curEnterLevelID); },
          .waveName = [] { return WaveName(highest->curEnterWaveData.waveIndex); },
          .heroes = GetCurLevelHeroTowerList,
          .savedPosts = [] { return std::optional(GetHeroXYinfo(highest->curEnterLevelID)); },
          .savePosts = SavePosts,
          .showResult = ReceiveWarEnd};
}
// The heroes must be known to HeroDataCenter on entering the battle; the level comes from the
// scene that was started.
ENTERS(GS_WARHIGHEST_PVE, HeroDataCenter::SetHeroHelpListInWarhighest(GetHerolist(Main::levelID)));
// The lobby asks for its data at each entry, also after a battle. The answer fills rank, score and
// levels, and through the last of these the stage.
ENTERS(GS_WARHIGHEST, AskUntilTold([] { return WarhighestCGMessage::CG_WarHighest_Enter(true); }));
}  // namespace WarhighestDataCenter

namespace WarhighestGCHandler {
using namespace WarhighestDataCenter;

// The list comes last, so rank and score are already new when the stage is rebuilt.
static void GC_WarHighest_Enter(const GC_WarHighest_Enter_Msg& message) {
  SetMyRank(message.rank);
  SetMyTotalScore(message.totleScore);
  SetCurWeekonlist(message.warhighestList);
}
// Brings no levels, so the bosses aren't loaded again for a new score.
static void GC_WarHighest_Update(const GC_WarHighest_Update_Msg& message) {
  SetMyRank(message.rank);
  SetMyTotalScore(message.totleScore);
}
static void GC_WarHighest_Wave(const GC_WarHighest_Wave_Msg& message) { UpdateWarhighestWaveList(message); }
static void GC_WarHighest_Wave_Update(const GC_WarHighest_Wave_Update_Msg& message) { UpdateWarhighestWaveData(message); }
// The message names the level and the wave; everything else comes from the wave that was stored at
// the click.
static void GC_WarHighest_Start(const GC_WarHighest_Start_Msg& message) {
  Main::StartWarHighestPVEScene(Challenge(), message.levelId, message.waveId);
}
// The list and the player's own rank raise separate events, and the ranking panel has a method for
// each.
static void GC_WarHighest_Rank(const GC_WarHighest_Rank_Msg& message) {
  SetWarhighestRankList(message.warhighestRank);
  SetMyRank(message.rank);
}
}  // namespace WarhighestGCHandler

MESSAGES(WarhighestGCMessage);
void WarhighestGCMessage::CollectObservers() {
  using namespace WarhighestGCHandler;
  On(GC_WarHighest_Enter);
  On(GC_WarHighest_Update);
  On(GC_WarHighest_Wave);
  On(GC_WarHighest_Wave_Update);
  On(GC_WarHighest_Start);
  On(GC_WarHighest_Rank);
  // This answer is taken without a handler of its own, as SavePosts has already stored the posts.
  On<GC_WarHighest_Hero_In_Msg>();
}
