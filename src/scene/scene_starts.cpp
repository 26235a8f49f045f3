// How each game state is entered: what is asked for, what is shown afterwards, and which scene is loaded.
#include "core/analytics.h"
#include "scene/game_state.h"
#include "scene/ids.h"
#include "scene/loading_manager.h"
#include "scene/loading_panel.h"
#include "staticdata/battle/waves.h"
#include "staticdata/static_data_center.h"
#include "ui/ids.h"
#include "ui/panel.h"

namespace Main {
namespace {
// Made on first use, so that AtEntering can be called while the globals of other files are still
// being initialised.
std::multimap<GameState, void (*)()>& Requests() {
  static std::multimap<GameState, void (*)()> requests;
  return requests;
}
// Calls all functions registered for the state, in the order in which they were registered.
void AskFor(GameState state) {
  auto [ask, last] = Requests().equal_range(state);
  for (; ask != last; ++ask) ask->second();
}

// The state changes first, because Show chooses its picture by the present and the previous state.
void Load(GameState state, const std::string& scene, bool withPicture = true) {
  ChangeGameState(state);
  LoadingManager::StartLoad(scene);
  UILoadingPanel::Show(withPicture);
}
// These states only lay a panel over what is there. In the city it opens at once, and the city stays.
void Overlay(GameState state, int tag) {
  // The caller must have set the panel with SetChangeScenePanel before, as it may open right here.
  if (IsInCity()) return OpenChangeScenePanel();
  ChangeGameState(state);
  LoadingManager::FastLoad(tag);
}

void CloseGlobal(const char* panel) {
  if (UIPanelManagerGlobal::instance) UIPanelManagerGlobal::instance->ClosePanel(panel);
}

void LoadWave(GameState state, const FightKind& kind, int wave, int level = 0) {
  constexpr int wavesInLevel = 100;
  // During another load the row counts as missing, so the fight that is under way isn't replaced.
  auto row = LoadingManager::IsLoading() ? nullptr : StaticDataCenter::GetBattleNormalTemplate(wave);
  if (!row) return;
  // Without a level the wave's number gives it: wave 1203 belongs to level 12.
  BeginFight({.kind = kind,
              .waveID = wave,
              .levelID = level != 0 ? level : wave / wavesInLevel,
              .isXtreme = static_cast<BattleXtreme>(row->isXtreme),
              .gameMode = static_cast<int>(row->gameMode)});
  AskFor(state);
  // A scene named by the kind of fight goes before the map of the wave.
  Load(state, kind.scene.empty() ? row->mapID : kind.scene);
}
void LoadDuel(GameState state, const Fight& duel) {
  BeginFight(duel);
  constexpr int pvp = 4;
  // Set after BeginFight, so it holds whatever mode the caller's duel carried.
  Present::fight.gameMode = pvp;
  Load(state, duel.kind.scene.empty() ? "PVPBattle" : duel.kind.scene);
  AskFor(GS_BATTLE_PVP);  // all duels are shown alike
}
}  // namespace

// Returns true so that the call can stand as the initialiser of a global.
bool AtEntering(GameState state, void (*ask)()) {
  Requests().emplace(state, ask);
  return true;
}

void StartLoginScene() {
  if (LoadingManager::IsLoading() || curState == GS_LOGIN) return;
  Load(GS_LOGIN, "City", false);
  SivaroSDK::SendAnalyticsEvt(SivaroSDK::ToLogin);
}
void StartCityScene() {
  if (LoadingManager::IsLoading()) return;
  startingCity();
  AskFor(GS_CITY);
  // The login already stands in the City scene, so from there only the level manager is changed
  // and no scene is loaded.
  if (curState != GS_LOGIN) return Load(GS_CITY, "City");
  ChangeGameState(GS_CITY);
  LoadingManager::FastSwitch();
}

void StartArenaScene() {
  if (LoadingManager::IsLoading()) return;
  AskFor(GS_ARENA);
  SetChangeScenePanel(UIPanelDefine::ArenaPanel);
  Overlay(GS_ARENA, 2);
}
void StartOrnamentScene(bool isReturn, bool gotDebris) {
  if (LoadingManager::IsLoading()) return;
  // On a return the panel gets one argument, true if no debris was gained; otherwise it gets none.
  SetChangeScenePanel(UIPanelDefine::UIOrnamentPickPanel, isReturn ? Args::Of(!gotDebris) : Args());
  Overlay(GS_ORNAMENT, 5);
}
void StartTowerScene() {
  if (LoadingManager::IsLoading()) return;
  AskFor(GS_TOWER);
  Load(GS_TOWER, "InfiniteTower");
}
void StartWarHighestBattleScene() {
  if (LoadingManager::IsLoading()) return;
  Load(GS_WARHIGHEST, "EnhanceBattle");
  AskFor(GS_WARHIGHEST);
}
void StartWarhighestScene() { StartWarHighestBattleScene(); }

void StartClubScene() {
  // The club isn't loaded again from within itself.
  if (LoadingManager::IsLoading() || curState == GS_CLUB) return;
  Load(GS_CLUB, "Club");
}
void StartClubBattleScene() {
  if (LoadingManager::IsLoading()) return;
  SetGameSpeed(1);
  AskFor(GS_CLUB_BATTLE);
  SetChangeScenePanel(UIPanelDefine::ClubFbEntrancePanel);
  ChangeGameState(GS_CLUB_BATTLE);
  // Doesn't go through Overlay: the old scene is removed even when the player comes from the city.
  LoadingManager::FastLoad(7);
}

// Panel and arguments are captured by value, so the function can be kept and called long after
// this one has returned.
std::function<void()> BackTo(const std::string& panel, const Args& args) {
  return [=] {
    SetChangeScenePanel(panel, args);
    StartCityScene();
  };
}
// Always a full Load with the loading screen, while StartCityScene may only switch. If the City
// scene is still the loaded one, its objects are kept.
static void ReturnToCity(const char* panel) {
  if (LoadingManager::IsLoading()) return;
  startingCity();
  SetChangeScenePanel(panel);
  AskFor(GS_CITY);
  Load(GS_CITY, "City");
}
void StartTeamFightingScene() { ReturnToCity(UIPanelDefine::TeamFightingMainPanel); }
void StartEliteCopyScene() { ReturnToCity(UIPanelDefine::EliteCopyPanel); }
void StartLevelMapScene(int wave, int arrowWaveID, bool showDetail) {
  if (LoadingManager::IsLoading()) return;
  startingCity();
  SetGameSpeed(1);
  // Daily battles have no place on the level map, so they lead to their own panel in the city.
  if (battleType == DAILY_BATTLE) return ReturnToCity(UIPanelDefine::DailyInstance);
  // A wave of -1 stands for the wave of the present fight; LeaveFight uses it.
  SetChangeScenePanel(UIPanelDefine::UIFbLevelPanel, Args::Of(wave == -1 ? waveID : wave, arrowWaveID, showDetail));
  ChangeGameState(GS_LEVELMAP);
  LoadingManager::FastLoad(6);
}

void StartBattleScene(const FightKind& kind, int wave) {
  // Closed only if LoadWave won't refuse for a running load; otherwise the player would lose the
  // panel and get no battle.
  if (!LoadingManager::IsLoading()) CloseGlobal(UIPanelDefine::BattleFormationPanel);
  LoadWave(GS_BATTLE_PVE, kind, wave);
}
void StartEliteCopyBattleScene(const FightKind& kind, int wave) { LoadWave(GS_ELITECOPY_PVE, kind, wave); }
void StartTeamFightingPveScene(const FightKind& kind, int wave) { LoadWave(GS_TEAMFIGHTING_PVE, kind, wave); }
void StartClubPVEScene(const FightKind& kind, int wave) { LoadWave(GS_CLUB_PVE, kind, wave); }
// Mind the order: level comes before wave here, but after it in LoadWave.
void StartWarHighestPVEScene(const FightKind& kind, int level, int wave) { LoadWave(GS_WARHIGHEST_PVE, kind, wave, level); }
void StartPvpBattleScene(const Fight& duel) {
  if (LoadingManager::IsLoading()) return;
  CloseGlobal(UIPanelDefine::MineralFormationPanel);
  LoadDuel(GS_BATTLE_PVP, duel);
}
void StartClubPVPScene(Fight duel) {
  if (LoadingManager::IsLoading()) return;
  // The duel is a copy, so the default way back doesn't reach the caller's own.
  if (!duel.kind.wayBack) duel.kind.wayBack = StartClubBattleScene;
  LoadDuel(GS_CLUB_PVP, duel);
}
void LeaveFight() {
  auto wayBack = fight.kind.wayBack;  // the fight may end on the way
  if (wayBack) return wayBack();
  // Without a way back of its own, a duel leads to the city and other fights to the level map.
  IsInPvpBattle() ? StartCityScene() : StartLevelMapScene(-1, -1, false);
}
}  // namespace Main
