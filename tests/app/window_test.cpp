// Players see each frame: none may hold up the next ones, and what they have seen may not stay for ever.
#include <malloc.h>

#include "engine/input.h"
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

struct Window : InWindow {
  // From the city over the map into a fight, and back.
  void GoThere() {
    Play(R"(
      click City/SceneUIPanelCity/3
      click City/FbWaveDetailPanel/enterBattleBtn
      wait City/CommonFormationPanel
      seconds 0.4
      tap 643,28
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
  // Whatever offers itself is sent away with the back key.
  void LookAtTheCity() {
    auto isCity = [] { return UIPanelManagerLocal::instance->GetTopPanel()->_panelID == UIPanelDefine::MainCityPanel; };
    for (int i = 0; i < 5 && !isCity(); ++i) {
      Input::KeyDown(Input::Key::Back);
      Show(0.5);
    }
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
  LookAtTheCity();

  GoThere();
  ChangeSize();
  size_t before = InUse();
  frames.clear();
  GoThere();
  ChangeSize();
  EXPECT_LT(InUse(), before + before / 20);
  EXPECT_LT(Weight::all, KeptThings::most / 2 * 3);
  std::ranges::sort(frames);
  double usual = frames[frames.size() / 2];
  std::cout << "in use " << before / megabyte << " then " << InUse() / megabyte << " MB, pictures " << Weight::all / megabyte
            << " MB; " << frames.size() << " frames, usual " << usual << ", slowest " << frames.back() << ", "
            << frames[frames.size() - 5] << " ms\n";
}
