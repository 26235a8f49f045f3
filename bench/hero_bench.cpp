/*
 * Times the hero list of a player with 500 heroes: reading and merging the message, opening the
 * panel and scrolling it. ManyHeroes keeps the message both as an object and as bytes.
 * HeroListScreen merges the object before any panel opens, then mounts the templates and opens a
 * headless screen; its destructor clears the scene before it closes the screen and unmounts the
 * templates.
 */
#include <benchmark/benchmark.h>

#include "engine/assets/assets.h"
#include "engine/frame.h"
#include "engine/screen.h"
#include "hero/hero_list_panel.h"
#include "ui/ids.h"

namespace {
// A player with 500 heroes of all kinds.
struct ManyHeroes {
  ManyHeroes() {
    Session::Leave();
    Table::LoadAll("sample/tables");
    std::vector<int> ids;
    for (auto* row : HeroTemplateVODataCenter::Rows()) ids.push_back(row->heroID);
    for (int i = 0; i < 500; ++i) {
      auto hero = Make<HeroAttributeBean>();
      hero->key = i + 1;
      // Goes through the kinds in turn. The hero table must have at least one row, or this divides
      // by zero.
      hero->heroId = ids[static_cast<size_t>(i) % ids.size()];
      hero->lv = i % 80 + 1;
      // Gives 0, 7919, 5831 and so on: 500 different values in no order, as 10007 is a prime.
      hero->fightPower = i * 7919 % 10007;
      hero->heroSkillList.resize(6);
      list.showHeroDetailedList.push_back(hero);
    }
    BytesWriter writer;
    writer.Write(list);
    bytes = writer.Bytes();
  }
  GC_HeroDetailedList_Show_Msg list{.isInit = 1};
  std::string bytes;
};

void ReadAndMergeHeroes(benchmark::State& state) {
  ManyHeroes heroes;
  for (auto _ : state) HeroDataCenter::OnHeroDetailedListReceived(MsgReader(heroes.bytes).Read<GC_HeroDetailedList_Show_Msg>());
}
BENCHMARK(ReadAndMergeHeroes)->Unit(benchmark::kMillisecond);

// The panel with the list of heroes, drawn with its real template.
struct HeroListScreen : ManyHeroes {
  HeroListScreen() {
    HeroDataCenter::OnHeroDetailedListReceived(list);
    Assets::Mount("sample/templates", "PanelPrefab");
    Screen::Open({.headless = true});
    manager = SceneObject::Create("Ui")->Add<UIPanelManagerLocal>();
  }
  ~HeroListScreen() {
    Scene::Clear();
    Screen::Close();
    Assets::Unmount("sample/templates");
  }
  void Step() {
    Frame::Step(0.016);
    Screen::Draw();
  }
  UIPanelManagerLocal* manager;
};

void OpenHeroList(benchmark::State& state) {
  HeroListScreen screen;
  for (auto _ : state) {
    OpenPanel(UIPanelDefine::HeroPanel);
    screen.Step();
    state.PauseTiming();
    // Closing isn't timed, but it has to happen in each round so that the next one opens the panel
    // again.
    screen.manager->ClosePanel(UIPanelDefine::HeroPanel, true);
    screen.Step();
    state.ResumeTiming();
  }
}
BENCHMARK(OpenHeroList)->Unit(benchmark::kMillisecond);

void ScrollHeroList(benchmark::State& state) {
  HeroListScreen screen;
  auto* panel = OpenPanel(UIPanelDefine::HeroPanel)->Owner().Get<UIHeroPanel>();
  auto* view = panel->heroListGrid->Owner().GetInParents<ScrollView>();
  screen.Step();
  for (auto _ : state) {
    // Moves 30 units per frame, and after 300 frames jumps back by 9000 to start over. The jump is
    // timed too.
    view->MoveBy({0, view->offset.y < 9000 ? 30.f : -9000.f});
    screen.Step();
  }
}
BENCHMARK(ScrollHeroList)->Unit(benchmark::kMillisecond);
}  // namespace
