#pragma once
#include <string>

#include "core/held.h"
#include "engine/hook.h"
#include "engine/value.h"
#include "scene/fight.h"

class LevelManagerBase;
class SceneObject;

// The game states, the scene that each has, and the speed at which they run. Several floors add to this namespace: what starts a
// battle or an arena stands with that feature.
namespace Main {
enum GameState {
  GS_NONE,
  GS_SPLASH,
  GS_LOGIN,
  GS_CITY,
  GS_BATTLE_PVE,
  GS_BATTLE_PVP,
  GS_ARENA,
  GS_TOWER,
  GS_ORNAMENT,
  GS_LEVELMAP,
  GS_CLUB,
  GS_CLUB_BATTLE,
  GS_CLUB_PVE,
  GS_CLUB_PVP,
  GS_ELITECOPY_PVE,
  GS_ELITECOPY_PVP,
  GS_WARHIGHEST,
  GS_WARHIGHEST_PVE,
  GS_CLUB_ARMY_BOSS,
  GS_LADDER_MATCH,
  GS_TEAMFIGHTING_PVE,
  GS_ALLSTAR
};

inline GameState curState = GS_NONE, prevState = GS_NONE;
void ChangeGameState(GameState state);

bool IsInCity();
bool IsInLevelMap();
bool IsInClub();
bool IsInClubBattle();
bool IsInArena();
bool IsInTower();
bool IsInOrnamentPic();
bool IsInWarhighest();
bool IsInPVPCity();
bool IsInBattle();
bool IsInPveBattle();
bool IsInPvpBattle();
bool IsInClubPveBattle();
bool IsInClubPvpBattle();
bool IsInWarHighestPveBattle();
bool IsInTeamFightingPveBattle();

// Whether testers' controls are shown. It is kept in the preferences as "MyIcon".
inline int myIcon = 0;

// Time runs at 0 while anybody holds a pause, else at the game's speed (1 and more) times the slow motion's (1 and less).
inline bool isPause = false;
inline float gameTimeScale = 1, slowTimeScale = 1;
[[nodiscard]] Held Pause();
void SetGameSpeed(float timeScale);
void SetGameSlow(bool slow, float timeScale);

// The panel to open when the next scene change is over.
void SetChangeScenePanel(const std::string& id, const Args& args = {});
void SetChangeScenePanel(const std::string& id, const std::string& openWhenCloseID, const Args& args);
void CancelChangeScenePanel();
std::function<void()> BackTo(const std::string& panel, const Args& args = {});  // enters the city and opens that panel
bool HasChangeScenePanel();
void OpenChangeScenePanel();

// Scene changes. Each is dropped while a scene loads. What a feature has to ask its server for on the way stands with the
// feature:
//   ENTERS(GS_ARENA, ArenaDataCenter::RequestArenaList(true));
void StartLoginScene();
void StartCityScene();
void StartArenaScene();
void StartOrnamentScene(bool isReturn, bool gotDebris);
void StartTowerScene();
void StartWarHighestBattleScene();
void StartWarhighestScene();
void StartClubScene();
void StartClubBattleScene();
void StartTeamFightingScene();
void StartEliteCopyScene();
void StartLevelMapScene(int waveID, int arrowWaveID, bool showDetail);  // -1: the wave that is fought
// Fights take their scene from the wave's row, and don't begin if there is no such row. Duels name their scene.
void StartBattleScene(const FightKind& kind, int waveID);
void StartEliteCopyBattleScene(const FightKind& kind, int waveID);
void StartTeamFightingPveScene(const FightKind& kind, int waveID);
void StartClubPVEScene(const FightKind& kind, int waveID);
void StartWarHighestPVEScene(const FightKind& kind, int levelID, int waveID);
void StartPvpBattleScene(const Fight& duel);
void StartClubPVPScene(Fight duel);  // at a club's castle, to which the player returns
void LeaveFight();                   // leads back to where the fight was chosen

bool AtEntering(GameState state, void (*ask)());
#define ENTERS(state, ...) [[maybe_unused]] static const bool enters_##state = Main::AtEntering(Main::state, [] { __VA_ARGS__; })

// The level manager of the scene: one component of the state's class on one lasting object.
LevelManagerBase* GetLevelManager();
LevelManagerBase* GetLevelManager(GameState state);
void CreateLevelManager();
void DestroyLevelManager();  // destroys those that the present state doesn't use
void LeaveLevel();           // releases all of them, before the player's data goes
bool EnterLevelManager(const char* className, std::initializer_list<GameState> states);
#define LEVEL_MANAGER(T, ...) [[maybe_unused]] static const bool levelManager_##T = Main::EnterLevelManager(#T, {__VA_ARGS__})

// Called at these moments. Higher floors install them.
inline Hook<void()> leavingCity;   // remember the camera's place
inline Hook<void()> startingCity;  // count the red dots anew
inline Hook<void(int event, int value)> guideEvent;
}  // namespace Main
