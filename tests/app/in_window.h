#pragma once
#include <SDL.h>
#include <time.h>

#include "engine/clock.h"
#include "engine/script.h"
#include "engine/ui/kept.h"
#include "tests/app/whole_game.h"

// The game in a window: each frame is drawn as players have it, though SDL's dummy driver shows it to nobody.
struct InWindow : WholeGame {
  std::vector<double> frames;  // milliseconds of this thread's own time, whatever else the machine does
  size_t drawn = 0;            // bytes of pictures that were made since somebody looked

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

  void Show() {
    while (Web::OnTheWay() > servers.Held()) Web::Wait(0.001);
    double began = Spent();
    size_t pictures = Weight::all;
    Screen::PollEvents();
    Frame::Step(1 / 30.);
    Screen::Present();
    frames.push_back(Spent() - began);
    if (Weight::all > pictures) drawn += Weight::all - pictures;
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

 private:
  static double Spent() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
  }
};
