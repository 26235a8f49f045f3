/*
 * Times whole frames of the client while it is driven by a script. Played sets a data folder of
 * its own, opens the window and plays the login and the benchmark's own steps, all before the
 * timed loop. Most loops then show one frame per round, while BackAndForth calls GoThere and takes
 * its results from the frames that Watched has noted.
 */
#include <benchmark/benchmark.h>
#include <time.h>

#include "battle/level/level_manager_battle.h"
#include "engine/input.h"
#include "tests/app/in_window.h"

// The time for a frame in the city, in a fight and in a duel, in a window that is drawn without a GPU. The game shows 30 frames
// a second.
namespace {
struct OwnData {
  // The process id in the name keeps two runs at the same time from sharing, and then deleting,
  // one folder.
  OwnData() { Files::SetData(std::filesystem::temp_directory_path() / Str("client_bench.", getpid())); }
  ~OwnData() { std::filesystem::remove_all(Files::Data()); }
};
// OwnData must stay the first base: the data folder is then set before InWindow is constructed and
// removed only after it is destroyed.
struct Played : OwnData, InWindow {
  Played(int width, int height, const std::string& way) {
    SetUp();
    Resize(width, height);
    Play(Str("play ", std::filesystem::absolute("tests/tours/parts/login.txt").string(), '\n', way, "\nseconds 5"));
  }
  ~Played() override { TearDown(); }
  void TestBody() override {}
};

void IdleCity(benchmark::State& state) {
  Played game(1280, 720, "");
  for (auto _ : state) game.Show();
}
BENCHMARK(IdleCity)->Unit(benchmark::kMillisecond);

void DragTheCity(benchmark::State& state) {
  Played game(1280, 720, "");
  glm::vec2 finger(640, 500);
  Input::PointerDown(finger);
  float way = 8;
  for (auto _ : state) {
    // The finger overshoots a limit by one step at most. From 640 it reaches 1208 after 71 moves,
    // turns, and the next move brings it to 1200, which no longer counts as outside, so it doesn't
    // turn twice.
    if (finger.x < 100 || finger.x > 1200) way = -way;
    finger.x += way;
    Input::PointerMove(finger);
    game.Show();
  }
  Input::PointerUp(finger);
}
BENCHMARK(DragTheCity)->Unit(benchmark::kMillisecond);

void Fight(benchmark::State& state) {
  Played game(static_cast<int>(state.range(0)), static_cast<int>(state.range(0)) * 9 / 16,
              "press City/MainCityUIPanel OnInstanceBtnClicked\n"
              "press City/FbWaveDetailPanel OnBtnFightClicked\n"
              "press City/CommonFormationPanel OnSaveFormation\n"
              "wait Battle/UIBattlePanel\nseconds 1\n"
              "click Battle/UIBattlePanel/heroListTable/heroTowerOnItem\nseconds 0.3\n"
              "press Battle/UIBattlePanel onFightBtnClick\nseconds 5");
  auto& level = *LevelManagerBattle::instance;
  constexpr int monsters = 150, kinds[] = {20001, 20002, 20003};
  auto crowd = [&] {
    // Starts at the present size, so only missing monsters are created: with 140 in the list, i
    // runs from 140 to 149.
    for (int i = std::ssize(level.monsterList); i < monsters; ++i)
      level.CreateMonster(kinds[i % 3], 1, static_cast<float>(i * 7), glm::vec3(0), 0);
  };
  crowd();
  game.Show(4);
  for (auto _ : state) {
    state.PauseTiming();
    crowd();
    state.ResumeTiming();
    game.Show();
  }
}
BENCHMARK(Fight)->ArgName("width")->Arg(1280)->Arg(1920)->Unit(benchmark::kMillisecond);

void Duel(benchmark::State& state) {
  Played game(1280, 720,
              "click City/SceneUIPanelCity/2\nclick City/CompetitiveEntrancePVPUIpanel/grid/0\n"
              "wait City/ArenaGoInHigherArenaPanel\npress City/ArenaGoInHigherArenaPanel CloseClick\n"
              "click City/ArenaPanel/playerGrid/bigChallengeBtn\nwait Battle/PvpPanel");
  for (auto _ : state) game.Show();
}
// The fixed count makes a run cover the same number of frames on a fast and on a slow machine.
BENCHMARK(Duel)->Unit(benchmark::kMillisecond)->Iterations(300);

// Goes from the city into fights and back, with everything that is loaded on the way. Tells the slowest frame and the median, in
// milliseconds.
struct Watched : Played {
  using Played::Played;
  std::vector<double> frames;
  void Show() override {
    auto began = Spent();
    Played::Show();
    frames.push_back(Spent() - began);
  }
  // The processor time of this thread alone, so waiting and the work of other threads don't count.
  // 2 s and 500,000 ns give 2000.5.
  static double Spent() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
  }
};
void BackAndForth(benchmark::State& state) {
  Watched game(1280, 720, "");
  game.frames.clear();
  for (auto _ : state) game.GoThere();
  // Sorting puts the slowest frame last and the median in the middle; of four frames the third is
  // taken. At least one frame must have been noted.
  std::ranges::sort(game.frames);
  state.counters["slowest"] = game.frames.back();
  state.counters["half"] = game.frames[game.frames.size() / 2];
}
BENCHMARK(BackAndForth)->Unit(benchmark::kSecond)->Iterations(5);
}  // namespace
