#pragma once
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
};
