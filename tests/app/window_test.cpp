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
  // How bright each field of 40 pixels' width is in the window: scaled pictures may stand a pixel beside their place.
  static std::vector<int> Seen() {
    std::vector<int> fields(32 * 18);
    for (uint32_t id = 1; id < 100; ++id)
      if (auto* window = SDL_GetWindowFromID(id)) {
        auto* shown = SDL_GetWindowSurface(window);
        std::vector<uint8_t> pixels(1280 * 720 * 3);
        SDL_ConvertPixels(shown->w, shown->h, shown->format->format, shown->pixels, shown->pitch, SDL_PIXELFORMAT_RGB24,
                          pixels.data(), 1280 * 3);
        for (size_t i = 0; i < pixels.size(); ++i) fields[i / 3 / 1280 / 40 * 32 + i / 3 % 1280 / 40] += pixels[i];
      }
    for (auto& field : fields) field /= 40 * 40 * 3;
    return fields;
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
TEST_F(NewcomersWindow, TheIntroFilmDoesntDrawItsPicturesAnewEachFrame) {
  Run();
  Play(login);
  RunUntil([] { return VideoPlayer::isPlaying; });
  made.clear();
  Show(5);
  EXPECT_LT(std::accumulate(made.begin(), made.end(), size_t{0}), 100 * megabyte) << "its pictures are made anew all the time";
  VideoPlayer::isPlaying = false;  // the next test has a film of its own
}

TEST_F(Window, PicturesAreKeptForTheNextVisitAndMemoryStaysBounded) {
  Run();
  Play(login);
  Play("wait City/MainCityUIPanel\nseconds 2");

  for (int times = 0; times < 2; ++times) {  // the first ones bring what stays
    GoThere();
    ChangeSize();
  }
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

// Only what changes is painted, over a picture of what stands still.
TEST_F(NewcomersWindow, PaintingOnlyWhatChangesGivesTheSamePictureAsPaintingAll) {
  Run();
  Play(login);
  Play(R"(
      wait Global/StorytellingPanel
      seconds 3
      tap 0,0
      seconds 1
      tap 0,0
      wait Battle/WakeUpInPalacePanel
      seconds 6
      click Global/DialoguePanel/OnWordsClicked
      seconds 6
      click Global/DialoguePanel/OnWordsClicked
      seconds 8
      click Global/DialoguePanel/OnWordsClicked
      wait Battle/UIBattlePanel
      seconds 6
      click Global/DialoguePanel/OnWordsClicked)");
  for (int times = 0; times < 4; ++times) {
    Show(1);
    auto inParts = Seen();
    Screen::Draw();
    auto whole = Seen();
    for (size_t i = 0; i < whole.size(); ++i) ASSERT_NEAR(inParts[i], whole[i], 3) << "field " << i % 32 << ", " << i / 32;
  }
}
