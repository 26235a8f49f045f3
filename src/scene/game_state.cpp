/*
 * Keeps the game's state and what depends on it: the fight, the time scale, the panel to open
 * after a scene change, and the level managers. ChangeGameState records both the new and the
 * former state; the managers are looked up by these, through the class names that
 * EnterLevelManager has registered. CreateLevelManager finds or adds the one for curState, and
 * DestroyLevelManager removes the others and then lets EndFight clear the fight, unless the state
 * is a battle.
 */
#include "scene/game_state.h"

#include "engine/clock.h"
#include "resources/asset_bundle_loader.h"
#include "scene/level_manager.h"
#include "ui/panel.h"

namespace {
template <class... S>
bool Is(S... states) {
  return ((Main::curState == states) || ...);
}

// A static inside the function exists from its first use, so LEVEL_MANAGER lines can register
// during static initialization in whatever order they run.
std::map<Main::GameState, std::string>& LevelManagers() {
  static std::map<Main::GameState, std::string> classes;
  return classes;
}
std::vector<Handle<LevelManagerBase>> attached;
Handle<LevelManagerBase> current;
SceneObject* LevelManagerObject() {
  static Handle<SceneObject> object;
  if (!object) {
    object = SceneObject::Create("LevelManagers");
    object->survivesSceneChange = true;
  }
  return object;
}

struct {
  std::string id, openWhenClose;
  Args args;
  bool wanted = false;
} nextPanel;
}  // namespace

namespace Main {
void ChangeGameState(GameState state) {
  prevState = std::exchange(curState, state);
  // Called after the switch, so the hook already sees the new curState.
  if (prevState == GS_CITY) leavingCity();
}

bool IsInCity() { return Is(GS_CITY); }
ANSWERS(UIPanelManagerBase::isInCity, IsInCity);
bool IsInLevelMap() { return Is(GS_LEVELMAP); }
bool IsInClub() { return Is(GS_CLUB); }
bool IsInClubBattle() { return Is(GS_CLUB_BATTLE); }
bool IsInArena() { return Is(GS_ARENA); }
bool IsInTower() { return Is(GS_TOWER); }
bool IsInOrnamentPic() { return Is(GS_ORNAMENT); }
bool IsInWarhighest() { return Is(GS_WARHIGHEST); }
bool IsInPVPCity() { return Is(GS_ARENA, GS_TOWER, GS_ORNAMENT); }
bool IsInBattle() { return IsInPveBattle() || IsInPvpBattle(); }
bool IsInPveBattle() { return Is(GS_BATTLE_PVE, GS_CLUB_PVE, GS_ELITECOPY_PVE, GS_WARHIGHEST_PVE, GS_TEAMFIGHTING_PVE); }
bool IsInPvpBattle() { return Is(GS_BATTLE_PVP, GS_CLUB_PVP, GS_ELITECOPY_PVP); }
bool IsInClubPveBattle() { return Is(GS_CLUB_PVE); }
bool IsInClubPvpBattle() { return Is(GS_CLUB_PVP); }
bool IsInWarHighestPveBattle() { return Is(GS_WARHIGHEST_PVE); }
bool IsInTeamFightingPveBattle() { return Is(GS_TEAMFIGHTING_PVE); }

ANSWERS(UIPanelManagerBase::downloadedPanels, []() -> UIPanelManagerBase::Source {
  if (IsInBattle()) return AssetBundleLoader::LoadBattleUIPanel;
  return IsInCity() ? AssetBundleLoader::LoadMainCityUIPanel : nullptr;
});

void BeginFight(Fight next) { Present::fight = std::move(next); }
void EndFight() {
  // A fight that has begun for the coming battle must outlast the removal of the old managers,
  // which ends here too.
  if (!IsInBattle()) Present::fight = {};
}

Held Pause() {
  // The weak pointer lets all holders share one pause without keeping it alive. When the last Held
  // goes, its deleter sets the time running again.
  static std::weak_ptr<const void> pause;
  Held held = pause.lock();
  if (held) return held;
  isPause = true;
  Clock::SetTimeScale(0);
  UIPanelManagerGlobal::ClearClickEffect();
  // The address only gives the deleter something to hang on; nothing is freed.
  held = Held(&isPause, [](const void*) {
    isPause = false;
    Clock::SetTimeScale(gameTimeScale * slowTimeScale);
  });
  pause = held;
  return held;
}
void SetGameSpeed(float timeScale) {
  if (timeScale < 1) return Log::Error(Str("SetGameSpeed = ", timeScale));
  gameTimeScale = timeScale;
  Clock::SetTimeScale(gameTimeScale * slowTimeScale);
}
void SetGameSlow(bool slow, float timeScale) {
  if (slow && timeScale > 1) return Log::Error(Str("SetGameSlow = ", timeScale));
  // Both factors multiply: speed 2 with slow motion at 0.5 gives a time scale of 1, and ending the
  // slow motion brings back 2.
  slowTimeScale = slow ? timeScale : 1;
  Clock::SetTimeScale(gameTimeScale * slowTimeScale);
}

void SetChangeScenePanel(const std::string& id, const Args& args) {
  nextPanel = {.id = id, .openWhenClose = "", .args = args, .wanted = true};
}
void SetChangeScenePanel(const std::string& id, const std::string& openWhenCloseID, const Args& args) {
  SetChangeScenePanel(id, args);
  // Set after the call above, which empties it.
  nextPanel.openWhenClose = openWhenCloseID;
}
void CancelChangeScenePanel() { nextPanel.wanted = false; }
bool HasChangeScenePanel() { return nextPanel.wanted; }
void OpenChangeScenePanel() {
  if (!nextPanel.wanted) return;
  // Emptied before the panel opens, so that a request made while it opens isn't lost.
  auto next = std::exchange(nextPanel, {});
  auto* panel = OpenPanel(next.id, next.args);
  if (panel) panel->OpenWhenClose(next.openWhenClose);
}

bool EnterLevelManager(const char* className, std::initializer_list<GameState> states) {
  for (auto state : states) LevelManagers()[state] = className;
  return true;
}
LevelManagerBase* GetLevelManager() { return current; }
LevelManagerBase* GetLevelManager(GameState state) {
  auto name = LevelManagers().find(state);
  if (name == LevelManagers().end()) return nullptr;
  // Managers are matched by class name, so states registered with the same class share one
  // manager. Handles whose object is gone are skipped.
  auto at = std::ranges::find_if(attached, [&](auto& level) { return level && level->Class().name == name->second; });
  return at == attached.end() ? nullptr : at->Get();
}
void CreateLevelManager() {
  current = GetLevelManager(curState);
  // A manager that is still attached is used again, and InitUIPanel runs for it too. A state
  // without a registered class leaves current null.
  if (!current) {
    auto name = LevelManagers().find(curState);
    if (name == LevelManagers().end()) return;
    current = dynamic_cast<LevelManagerBase*>(LevelManagerObject()->Add(name->second));
    attached.push_back(current);
  }
  current->InitUIPanel();
}
void DestroyLevelManager() {
  // A manager that also served the former state is released but stays attached.
  if (current && GetLevelManager(prevState) == current) current->Release(false);
  for (auto& level : std::exchange(attached, {current})) {
    if (!level || level == current) continue;
    Guard(level->Class().name, [&] { level->Release(false); });
    Destroy(level.Get());
  }
  EndFight();
}
void LeaveLevel() {
  // With no current manager, the loop in DestroyLevelManager spares none.
  current = nullptr;
  DestroyLevelManager();
}
}  // namespace Main
