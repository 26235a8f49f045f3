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
    for (int i = 0; i < 50 && LoadingManager::IsLoading(); ++i) Run(0.2);  // it would hold up the next test
    Main::ChangeGameState(Main::GS_NONE);
    PlayingScreens::TearDown();
  }
};
