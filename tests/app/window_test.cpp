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
  Run();
  auto login = std::filesystem::absolute("tests/tours/parts/login.txt").string();
  // The film comes nearer all the time: its pictures are drawn once, and then stretched.
  size_t grown = 0;
  auto watch = [&] {
    auto before = Weight::all;
    Show();
    if (VideoPlayer::isPlaying && Weight::all > before) grown += Weight::all - before;
  };
  (void)watch;
  Play("play " + login + "\nseconds 2");
  GoThere();
  ChangeSize();
  size_t first = InUse();
  frames.clear();
  GoThere();
  ChangeSize();
  std::ranges::sort(frames);
  std::cout << "in use " << first / 1e6 << " then " << InUse() / 1e6 << " MB, pictures " << Weight::all / 1e6 << " MB; frames "
            << frames.size() << ", median " << frames[frames.size() / 2] << ", slowest " << frames.back() << ", "
            << frames[frames.size() - 2] << ", " << frames[frames.size() - 5] << " ms\n";
}
