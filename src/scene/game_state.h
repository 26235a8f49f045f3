#pragma once
#include <string>

#include "engine/value.h"

class LevelManagerBase;
class SceneObject;

// The game states, the scene that each has, and the speed at which they run. Several floors add to this namespace: what starts a
// battle or an arena stands with that feature.
namespace Main {
enum GameState {
  GS_NONE, GS_SPLASH, GS_LOGIN, GS_CITY, GS_BATTLE_PVE, GS_BATTLE_PVP, GS_ARENA, GS_TOWER, GS_ORNAMENT, GS_LEVELMAP, GS_CLUB,
  GS_CLUB_BATTLE, GS_CLUB_PVE, GS_CLUB_PVP, GS_ELITECOPY_PVE, GS_ELITECOPY_PVP, GS_WARHIGHEST, GS_WARHIGHEST_PVE,
  GS_CLUB_ARMY_BOSS, GS_LADDER_MATCH, GS_TEAMFIGHTING_PVE, GS_ALLSTAR
};
enum BattleType {
  NORMAL_BATTLE, DAILY_BATTLE, CLUB_BATTLE, WARHIGHEST_BATTLE, TEAMFIGHTING_BATTLE, ELITE_BATTLE, MINERAL_BATTLE, ARENANEW_BATTLE,
  CLIMBTOWER_BATTLE, ALLSRAR_BATTLE, LOSTBATTLEHYMN, CLUBBOSS_BATTLE
};
enum BattleXtreme { NORMAL, NORMAL_BOSS, CLUB, ELITE, NIGHTMARE, BOX };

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

// The battle last started.
inline BattleType battleType = NORMAL_BATTLE;
inline BattleXtreme isXtreme = NORMAL;
inline int gameMode = 0;
inline int waveID = 0, levelID = 0;

// Time runs at 0 while paused, else at the game's speed (1 and more) times the slow motion's (1 and less).
inline bool isPause = false;
inline float gameTimeScale = 1, slowTimeScale = 1;
void Pause();
void Resume();
void SetGameSpeed(float timeScale);
void SetGameSlow(bool slow, float timeScale);
constexpr int FPS_DEFAULT = 30, FPS_LOADING = 10;
void ChangeFPS(bool low);
inline int targetFrameRate = FPS_DEFAULT;

// The panel to open when the next scene change is over.
void SetChangeScenePanel(const std::string& id, const Args& args = {});
void SetChangeScenePanel(const std::string& id, const std::string& openWhenCloseID, const Args& args);
void CancelChangeScenePanel();
bool HasChangeScenePanel();
void OpenChangeScenePanel();

// Scene changes that need nothing of a feature. Each is dropped while a scene loads.
void StartLoginScene();
void StartCityScene();

// The level manager of the scene: one component of the state's class on one lasting object.
LevelManagerBase* GetLevelManager();
LevelManagerBase* GetLevelManager(GameState state);
void CreateLevelManager();
void DestroyLevelManager();
bool EnterLevelManager(const char* className, std::initializer_list<GameState> states);
#define LEVEL_MANAGER(T, ...) [[maybe_unused]] static const bool levelManager_##T = Main::EnterLevelManager(#T, {__VA_ARGS__})

// Installed by higher floors.
struct Hooks {
  std::function<void()> leavingCity;      // remembers the camera's place
  std::function<void()> startingCity;     // red dots are counted anew
  std::function<void(int event, int value)> guideEvent;
};
inline Hooks hooks;
}  // namespace Main
