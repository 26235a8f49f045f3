// Where each way through the game leads, and what may not interrupt it.
#include <gtest/gtest.h>

#include "engine/clock.h"
#include "engine/frame.h"
#include "engine/runner.h"
#include "engine/screen.h"
#include "scene/frames.h"
#include "scene/game_state.h"
#include "scene/level_manager.h"
#include "scene/loading_manager.h"
#include "scene/loading_panel.h"
#include "staticdata/table.h"
#include "tests/errors.h"
#include "ui/panel.h"

using namespace Main;

namespace {
// Starts are tried with real managers but hardly any tables: wave 1203 on the map Meadow is the
// one battle that exists. The states are globals of Main, so TearDown resets them after the last
// load has ended.
struct SceneStarts : testing::Test {
  void SetUp() override {
    for (auto* table : {"in LoadingTipsTemplateVO", "in TextureData"}) ExpectError(table);  // what a loading screen shows
    ASSERT_TRUE(Screen::Open({.headless = true}));
    SceneObject::Create("Global")->Add<UIPanelManagerGlobal>();
    SceneObject::Create("Local")->Add<UIPanelManagerLocal>();
    SceneObject::Create("Loading")->Add<LoadingManager>();
    Table::Load(
        {{"BattleNormalSetVO", "waveID,isXtreme,mapID,gameMode\n1203,3,Meadow,5\n"},
         {"LoadingShowTemplateVO", "ID,tipID,advertisingID,weight,WaveMin,WaveMax,modeType\n1,1,1,1,0,99,1\n2,1,1,1,0,99,2\n"}});
    LoadingManager::onFailure = nullptr;
    Settle();
  }
  void TearDown() override {
    // A load that is still running could otherwise reach into a scene that is being cleared.
    Settle();
    LeaveLevel();
    CancelChangeScenePanel();
    Scene::Clear();
    Screen::Close();
    Table::Load({});
    curState = prevState = GS_NONE;
    EndFight();
  }
  // Sixty frames of 0.03 are 1.8 seconds of game time, in which loads and changes of panels come
  // to their end.
  void Settle() {
    for (int i = 0; i < 60; ++i) Frame::Step(0.03);
  }
};

TEST_F(SceneStarts, EachLeadsToItsState) {
  ExpectAnyErrors();  // the scenes of 18 features are entered without their tables
  struct Way {
    void (*start)();
    GameState from, to;
    bool loads;  // a scene, not only panels
  };
  // The first row alone spells out Way: the type of the list is deduced from it, and the braces of
  // the other rows follow. The lambdas capture nothing, so they fit the plain function pointer.
  for (auto [start, from, to, loads] : {
           Way{StartCityScene, GS_LOGIN, GS_CITY, false},
           {StartCityScene, GS_CLUB, GS_CITY, true},
           {StartArenaScene, GS_CITY, GS_CITY, false},
           {StartArenaScene, GS_CLUB, GS_ARENA, false},
           {[] { StartOrnamentScene(true, false); }, GS_CITY, GS_CITY, false},
           {StartTowerScene, GS_CITY, GS_TOWER, true},
           {StartWarhighestScene, GS_CITY, GS_WARHIGHEST, true},
           {StartClubScene, GS_CITY, GS_CLUB, true},
           {StartClubScene, GS_CLUB, GS_CLUB, false},
           {StartClubBattleScene, GS_CLUB, GS_CLUB_BATTLE, false},
           {StartTeamFightingScene, GS_TEAMFIGHTING_PVE, GS_CITY, true},
           {[] { StartLevelMapScene(-1, 0, false); }, GS_BATTLE_PVE, GS_LEVELMAP, false},
           {[] { StartBattleScene({}, 1203); }, GS_CITY, GS_BATTLE_PVE, true},
           {[] { StartBattleScene({}, 9); }, GS_CITY, GS_CITY, false},  // there is no such wave
           {[] { StartEliteCopyBattleScene({}, 1203); }, GS_CITY, GS_ELITECOPY_PVE, true},
           {[] { StartClubPVEScene({}, 1203); }, GS_CLUB, GS_CLUB_PVE, true},
           {[] { StartPvpBattleScene({}); }, GS_CITY, GS_BATTLE_PVP, true},
           {[] { StartClubPVPScene({}); }, GS_CLUB_BATTLE, GS_CLUB_PVP, true},
       }) {
    curState = from;
    start();
    // The state changes within the start itself, before the scene is loaded. A start that is
    // refused, like that of wave 9, leaves it as it was.
    EXPECT_EQ(curState, to);
    EXPECT_EQ(LoadingManager::IsLoading(), loads) << to;
    EXPECT_EQ(Runner::frameRate, loads ? FPS_LOADING : FPS_DEFAULT) << to;
    if (loads) {
      // While a scene loads, other starts must be ignored, or two loads would compete for the
      // state. Ways that load nothing aren't tried, since nothing there stands against a new
      // start.
      StartCityScene();
      StartLoginScene();
    }
    EXPECT_EQ(curState, to) << "it isn't interrupted";
    Settle();
    EXPECT_FALSE(LoadingManager::IsLoading()) << to;
    EXPECT_EQ(Runner::frameRate, FPS_DEFAULT) << to;
  }
}

TEST_F(SceneStarts, StartingABattleSetsItsWaveAndLevel) {
  ExpectError("The scene Meadow can't be loaded");
  ExpectError("in CompetitionConstantsTemplateVO");
  ExpectError("in coinTemplateVO");
  curState = GS_CITY;
  StartBattleScene({.battleType = DAILY_BATTLE}, 1203);
  EXPECT_EQ(waveID, 1203);
  // The level is the wave without its last two digits: 1203 gives 12. Difficulty and mode come
  // from the wave's row in the table.
  EXPECT_EQ(levelID, 12);
  EXPECT_EQ(isXtreme, ELITE);
  EXPECT_EQ(gameMode, 5);
  Settle();
  // The same call led to GS_LEVELMAP from an ordinary battle in the test above; here the kind of
  // battle sends the player to the city.
  StartLevelMapScene(-1, 0, false);
  EXPECT_EQ(curState, GS_CITY) << "daily battles are begun in the city";
  EXPECT_TRUE(HasChangeScenePanel());
  Settle();
  EXPECT_EQ(battleType, NORMAL_BATTLE) << "nothing is left of it";
  EXPECT_EQ(waveID, 0);
}

TEST_F(SceneStarts, TimeFollowsPauseAndSpeed) {
  ExpectError("SetGameSpeed = 0.5");
  ExpectError("SetGameSlow = 1.5");
  // Time stands still as long as somebody holds a pause. Two are held, so giving up the first must
  // not set it going.
  auto lesson = Pause(), menu = Pause();
  EXPECT_EQ(Clock::TimeScale(), 0);
  lesson = nullptr;
  SetGameSpeed(0.5f);
  SetGameSlow(true, 1.5f);
  EXPECT_EQ(Clock::TimeScale(), 0) << "both are refused, and the menu is still open";
  menu = nullptr;
  // With no pause left the plain 1 shows that neither 0.5 nor 1.5 was taken over; together they
  // would have given 0.75.
  EXPECT_EQ(Clock::TimeScale(), 1);
  SetGameSpeed(2);
  SetGameSlow(true, 0.25f);
  // Speed and slowness are multiplied: 2 * 0.25 = 0.5.
  EXPECT_EQ(Clock::TimeScale(), 0.5f);
  // Switched off, the slowness doesn't count, so its 7 has no effect.
  SetGameSlow(false, 7);
  SetGameSpeed(1);
  EXPECT_EQ(Clock::TimeScale(), 1);
}
}  // namespace
