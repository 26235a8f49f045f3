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
std::map<GameState, void (*)()>& Requests() {
  static std::map<GameState, void (*)()> requests;
  return requests;
}

void Load(GameState state, const std::string& scene, bool withPicture = true) {
  ChangeGameState(state);
  LoadingManager::StartLoad(scene);
  UILoadingPanel::Show(withPicture);
}
// These states only lay a panel over what is there. In the city it opens at once, and the city stays.
void Overlay(GameState state, int tag) {
  if (IsInCity()) return OpenChangeScenePanel();
  ChangeGameState(state);
  LoadingManager::FastLoad(tag);
}

void CloseGlobal(const char* panel) {
  if (UIPanelManagerGlobal::instance) UIPanelManagerGlobal::instance->ClosePanel(panel);
}

bool TakeWave(BattleType type, int wave) {
  auto row = StaticDataCenter::GetBattleNormalTemplate(wave);
  if (!row) return false;
  constexpr int wavesInLevel = 100;
  battleType = type, waveID = wave, levelID = wave / wavesInLevel;
  isXtreme = static_cast<BattleXtreme>(row->isXtreme), gameMode = static_cast<int>(row->gameMode);
  return true;
}
void LoadWave(GameState state, BattleType type, int wave, bool needsLevelInfo) {
  if (LoadingManager::IsLoading() || !TakeWave(type, wave)) return;
  if (needsLevelInfo && type != DAILY_BATTLE && type != ELITE_BATTLE && hooks.needLevelInfo) hooks.needLevelInfo(levelID);
  Load(state, StaticDataCenter::GetBattleNormalTemplate(wave)->mapID);
}
}  // namespace

bool AtEntering(GameState state, void (*ask)()) { return Requests()[state] = ask, true; }

void StartLoginScene() {
  if (LoadingManager::IsLoading() || curState == GS_LOGIN) return;
  Load(GS_LOGIN, "City", false);
  SivaroSDK::SendAnalyticsEvt(SivaroSDK::ToLogin);
}
void StartCityScene() {
  if (LoadingManager::IsLoading()) return;
  if (hooks.startingCity) hooks.startingCity();
  if (curState != GS_LOGIN) return Load(GS_CITY, "City");
  ChangeGameState(GS_CITY);
  LoadingManager::FastSwitch();
}

void StartArenaScene() {
  if (LoadingManager::IsLoading()) return;
  Requests().at(GS_ARENA)();
  SetChangeScenePanel(UIPanelDefine::ArenaPanel);
  Overlay(GS_ARENA, 2);
}
void StartOrnamentScene(bool isReturn, bool gotDebris) {
  if (LoadingManager::IsLoading()) return;
  SetChangeScenePanel(UIPanelDefine::UIOrnamentPickPanel, isReturn ? Args::Of(!gotDebris) : Args());
  Overlay(GS_ORNAMENT, 5);
}
void StartTowerScene() {
  if (LoadingManager::IsLoading()) return;
  Requests().at(GS_TOWER)();
  Load(GS_TOWER, "InfiniteTower");
}
void StartWarHighestBattleScene() {
  if (LoadingManager::IsLoading()) return;
  Load(GS_WARHIGHEST, "EnhanceBattle");
  Requests().at(GS_WARHIGHEST)();
}
void StartWarhighestScene() { StartWarHighestBattleScene(); }

void StartClubScene() {
  if (LoadingManager::IsLoading() || curState == GS_CLUB) return;
  Load(GS_CLUB, "Club");
}
void StartClubBattleScene() {
  if (LoadingManager::IsLoading()) return;
  SetGameSpeed(1);
  Requests().at(GS_CLUB_BATTLE)();
  SetChangeScenePanel(UIPanelDefine::ClubFbEntrancePanel);
  ChangeGameState(GS_CLUB_BATTLE);
  LoadingManager::FastLoad(7);
}

static void ReturnToCity(const char* panel) {
  if (LoadingManager::IsLoading()) return;
  SetChangeScenePanel(panel);
  Load(GS_CITY, "City");
}
void StartTeamFightingScene() { ReturnToCity(UIPanelDefine::TeamFightingMainPanel); }
void StartEliteCopyScene() { ReturnToCity(UIPanelDefine::EliteCopyPanel); }
void StartLevelMapScene(int wave, int arrowWaveID, bool showDetail) {
  if (LoadingManager::IsLoading()) return;
  if (hooks.startingCity) hooks.startingCity();
  SetGameSpeed(1);
  if (battleType == DAILY_BATTLE) return ReturnToCity(UIPanelDefine::DailyInstance);
  SetChangeScenePanel(UIPanelDefine::UIFbLevelPanel, Args::Of(wave == -1 ? waveID : wave, arrowWaveID, showDetail));
  ChangeGameState(GS_LEVELMAP);
  LoadingManager::FastLoad(6);
}

void StartBattleScene(BattleType type, int wave) {
  if (!LoadingManager::IsLoading()) CloseGlobal(UIPanelDefine::BattleFormationPanel);
  LoadWave(GS_BATTLE_PVE, type, wave, true);
}
void StartEliteCopyBattleScene(BattleType type, int wave) { LoadWave(GS_ELITECOPY_PVE, type, wave, true); }
void StartTeamFightingPveScene(BattleType type, int wave) { LoadWave(GS_TEAMFIGHTING_PVE, type, wave, false); }
void StartClubPVEScene(int wave) { LoadWave(GS_CLUB_PVE, CLUB_BATTLE, wave, false); }
void StartWarHighestPVEScene(int level, int wave) {
  if (LoadingManager::IsLoading() || !TakeWave(WARHIGHEST_BATTLE, wave)) return;
  levelID = level;
  Requests().at(GS_WARHIGHEST_PVE)();
  Load(GS_WARHIGHEST_PVE, hooks.warHighestMap());
}
void StartPvpBattleScene() {
  if (LoadingManager::IsLoading()) return;
  CloseGlobal(UIPanelDefine::MineralFormationPanel);
  constexpr int pvp = 4;
  gameMode = pvp;
  Load(GS_BATTLE_PVP, hooks.pvpScene());
  Requests().at(GS_BATTLE_PVP)();
}
}  // namespace Main
