#include <benchmark/benchmark.h>

#include "engine/assets/assets.h"
#include "engine/frame.h"
#include "hero/hero_list_panel.h"

namespace {
// A player with 500 heroes, of all that there are.
struct ManyHeroes {
  ManyHeroes() {
    Session::Leave();
    Table::LoadAll("sample/tables");
    std::vector<int> ids;
    for (auto* row : HeroTemplateVODataCenter::Rows()) ids.push_back(row->heroID);
    for (int i = 0; i < 500; ++i) {
      auto hero = Make<HeroAttributeBean>();
      hero->key = i + 1, hero->heroId = ids[static_cast<size_t>(i) % ids.size()], hero->lv = i % 80 + 1,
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

void OpenHeroList(benchmark::State& state) {
  ManyHeroes heroes;
  HeroDataCenter::OnHeroDetailedListReceived(heroes.list);
  Assets::Mount("sample/templates", "PanelPrefab");
  auto* manager = SceneObject::Create("Ui")->Add<UIPanelManagerLocal>();
  for (auto _ : state) {
    manager->OpenPanel(UIPanelDefine::HeroPanel);
    Frame::Step(0.02);
    state.PauseTiming();
    manager->ClosePanel(UIPanelDefine::HeroPanel, true);
    Frame::Step(0.02);
    state.ResumeTiming();
  }
  Scene::Clear();
  Assets::Unmount("sample/templates");
}
BENCHMARK(OpenHeroList)->Unit(benchmark::kMillisecond);
}  // namespace
