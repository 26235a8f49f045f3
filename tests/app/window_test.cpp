// Players see each frame: none may hold up the next ones, and what they have seen may not stay for ever.
#include <malloc.h>

#include "engine/ui/kept.h"
#include "scene/intro_video.h"
#include "tests/app/in_window.h"

#ifdef __SANITIZE_ADDRESS__
extern "C" size_t __sanitizer_get_current_allocated_bytes();
#endif

namespace {
size_t InUse() {
#ifdef __SANITIZE_ADDRESS__
  return __sanitizer_get_current_allocated_bytes();
#else
  return mallinfo2().uordblks;
#endif
}

// What isn't a kept picture: those may stay, up to their limit.
size_t Others() { return InUse() - Weight::all; }

struct Window : InWindow {
  // From the city over the map into a fight, and back.
  void GoThere() {
    Play(R"(
      click City/SceneUIPanelCity/3
      click City/FbWaveDetailPanel/enterBattleBtn
      wait City/CommonFormationPanel
      seconds 0.4
      tap 643,-36
      wait Battle/UIBattlePanel
      seconds 1
      click Battle/UIBattlePanel/heroListTable/heroTowerOnItem
      seconds 0.2
      tap 778,-228
      seconds 6
      back
      wait Battle/UIBattlePausePanel
      seconds 0.4
      tap 235,-110
      wait City/MainCityUIPanel
      seconds 1.5)");
  }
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

TEST_F(Window, FramesComeInTimeAndMemoryComesBack) {
  constexpr size_t megabyte = 1 << 20;
  Run();
  Play(R"(
    press Login/ChooseLoginTypePanel YKLogin
    press Global/GuestRegistNotice OnYKLoginClicked
    wait Login/UILoginServerPanel
    wait Global/Announcement
    press Global/Announcement CloseClick
    press Login/UILoginServerPanel EnterGame)");
  RunUntil([] { return VideoPlayer::isPlaying; });
  drawn = 0;
  Show(5);
  EXPECT_LT(drawn, 100 * megabyte) << "the film comes nearer all the time: its pictures are to be stretched, not made anew";
  Play("tap 820,468\nwait City/MainCityUIPanel\nseconds 2");

  GoThere();
  ChangeSize();
  size_t before = Others();
  frames.clear();
  GoThere();
  ChangeSize();
  EXPECT_LT(Others(), before + before / 20);
  EXPECT_LT(Weight::all, KeptThings::most / 2 * 3);
  // A scene that loads may take a few long frames, but no more than that.
  std::ranges::sort(frames);
  double usual = frames[frames.size() / 2], slowest = frames.back(), slow = frames[frames.size() / 20 * 19];
  EXPECT_LT(slow, 30 * usual) << "one frame in twenty";
  EXPECT_LT(slowest, 500 * usual);
}
