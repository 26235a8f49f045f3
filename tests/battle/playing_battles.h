#pragma once
#include "battle/level/level_manager_battle.h"
#include "battle/war_messages.h"
#include "engine/random.h"
#include "scene/loading_manager.h"
#include "tests/playing_screens.h"

// A player who goes into battles; luck is the same each time.
struct PlayingBattles : PlayingScreens {
  void SetUp() override {
    PlayingScreens::SetUp();
    Random::Seed(7);
    Assets::Mount("sample/Scenes", "Scenes");
    SceneObject::Create("Loading")->Add<LoadingManager>();
  }
  void TearDown() override {
    Main::ChangeGameState(Main::GS_NONE);
    Main::EndFight();
    PlayingScreens::TearDown();
  }
  void Enter(int wave) {  // of the campaign, as the server lets one in
    WarCGMessage::CG_War_Start(0, wave, 1, true);
    for (int i = 0; i < 200 && !LevelManagerBattle::IsFormation(); ++i) Run(0.1);
    ASSERT_TRUE(LevelManagerBattle::IsFormation());
    Run(0.2);
  }
};
