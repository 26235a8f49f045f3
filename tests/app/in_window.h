#pragma once
#include <SDL.h>

#include "engine/clock.h"
#include "engine/script.h"
#include "engine/ui/kept.h"
#include "tests/app/whole_game.h"

// The game in a window: each frame is drawn as players have it, though SDL's dummy driver shows it to nobody.
struct InWindow : WholeGame {
  using WholeGame::WholeGame;
  std::vector<size_t> made;  // by each frame: bytes of pictures that weren't there yet, which is what holds frames up

  void SetUp() override {
    WholeGame::SetUp();
    setenv("SDL_VIDEODRIVER", "dummy", true);
    ASSERT_TRUE(Screen::Open({.width = 1280, .height = 720}));
    Game::Start(settings);
  }
  // Players change it while they look; the game learns of it by the window's events.
  static void Resize(int width, int height) {
    for (uint32_t id = 1; id < 100; ++id)
      if (auto* window = SDL_GetWindowFromID(id)) SDL_SetWindowSize(window, width, height);
  }

  virtual void Show() {
    while (Web::OnTheWay() > servers.Held()) Web::Wait(0.001);
    size_t before = Weight::everything;
    Screen::PollEvents();
    Frame::Step(1 / 30.);
    Screen::Present();
    made.push_back(Weight::everything - before);
  }
  void Show(double seconds) {
    for (double until = Clock::RealTime() + seconds; Clock::RealTime() < until;) Show();
  }
  // The actions are those of script.h.
  void Play(const std::string& actions) {
    auto file = Files::Data() + "/script.txt";
    Files::Write(file, actions);
    Script script(file);
    auto state = Script::State::Runs;
    while (state == Script::State::Runs) {
      Show();
      state = script.Step();
    }
    ASSERT_EQ(state, Script::State::Done) << actions;
  }
  // From the city over the map into a fight, and back. One more hero gets a post, while there are some: those of the last time
  // stand on theirs.
  void GoThere() {
    Play(R"(
      click City/SceneUIPanelCity/3
      click City/FbWaveDetailPanel/enterBattleBtn
      wait City/CommonFormationPanel
      click City/CommonFormationPanel/OnSaveFormation
      wait Battle/UIBattlePanel
      seconds 1
      may-click Battle/UIBattlePanel/heroListTable/heroTowerOnItem
      seconds 0.3
      click Battle/UIBattlePanel/onFightBtnClick
      seconds 5
      back
      wait Battle/UIBattlePausePanel
      click Battle/UIBattlePausePanel/OnBackMainCity
      wait City/MainCityUIPanel
      seconds 1.5)");
  }
};
