#pragma once
#include "scene/game_state.h"
#include "scene/loading_manager.h"
#include "tests/playing_screens.h"

// A player in the city, from where duels begin.
struct PlayingDuels : PlayingScreens {
  void SetUp() override {
    PlayingScreens::SetUp();
    Assets::Mount("sample/Scenes", "Scenes");
    SceneObject::Create("Loading")->Add<LoadingManager>();
    Main::ChangeGameState(Main::GS_CITY);
  }
  void TearDown() override {
    Main::ChangeGameState(Main::GS_NONE);
    PlayingScreens::TearDown();
  }
};
