// Players see each frame: none may hold up the next ones, and what they have seen may not stay for ever.
#include <numeric>

#include "engine/ui/kept.h"
#include "scene/intro_video.h"
#include "tests/app/in_window.h"
#include "tests/app/memory.h"

namespace {
// What isn't a kept picture: those may stay, up to their limit.
size_t Others() { return InUse() - Weight::all; }

struct Window : InWindow {
  using InWindow::InWindow;
  // A player pulls at the window's corner.
  void ChangeSize() {
    for (int i = 0; i <= 10; ++i) {
      Resize(1280 - i * 20, 720 - i * 4);
      Show();
    }
    Resize(1280, 720);
    Show(1);
  }
};
}  // namespace

constexpr size_t megabyte = 1 << 20;
constexpr const char* login = R"(
    press Login/ChooseLoginTypePanel YKLogin
    press Global/GuestRegistNotice OnYKLoginClicked
    wait Login/UILoginServerPanel
    wait Global/Announcement
    press Global/Announcement CloseClick
    press Login/UILoginServerPanel EnterGame)";

struct NewcomersWindow : Window {
  NewcomersWindow() : Window("led") {}
};
TEST_F(NewcomersWindow, TheFilmIsStretchedAsItComesNearer) {
  Run();
  Play(login);
  RunUntil([] { return VideoPlayer::isPlaying; });
  made.clear();
  Show(5);
  EXPECT_LT(std::accumulate(made.begin(), made.end(), size_t{0}), 100 * megabyte) << "its pictures are made anew all the time";
}

TEST_F(Window, WhatWasSeenIsntDrawnAgainAndMemoryComesBack) {
  Run();
  Play(login);
  Play("wait City/MainCityUIPanel\nseconds 2");

  GoThere();
  ChangeSize();
  size_t before = Others();
  made.clear();
  GoThere();
  ChangeSize();
  EXPECT_LT(Others(), before + before / 20);
  EXPECT_LT(Weight::all, KeptThings::most / 2 * 3);
  // What was seen once is still there, and what is new is small.
  EXPECT_LT(std::ranges::max(made), 2 * megabyte);
  EXPECT_LT(std::accumulate(made.begin(), made.end(), size_t{0}), 20 * megabyte);
}
