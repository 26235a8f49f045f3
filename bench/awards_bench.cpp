/*
 * Times AwardGridCtrl::ShowAwards with a hundred rewards, first on a grid built anew in each round
 * and then on one grid that is filled repeatedly. Both load the sample tables first and clear the
 * scene.
 */
#include <benchmark/benchmark.h>

#include "engine/assets/plain_layout.h"
#include "engine/frame.h"
#include "ui/awards.h"

namespace {
AwardGridCtrl& MakeGrid() {
  auto* view = PlainLayout::Build(ClassOf(typeid(AwardGridCtrl)), "Awards", nullptr);
  return *view->GetBelow<AwardGridCtrl>();
}
Rewards Hundred() {
  Rewards all;
  // The ids run through 50001 to 50009 again and again, and the counts go from 1 to 100.
  for (int i = 0; i < 100; ++i) all.NewItem(ItemKinds::NormalItem, 50001 + i % 9, i + 1);
  return all;
}

// The first opening of a list, when all its cells must be created.
void MakeHundredAwards(benchmark::State& state) {
  Table::LoadAll("sample/tables");
  for (auto _ : state) {
    MakeGrid().ShowAwards(Hundred());
    state.PauseTiming();
    Scene::Clear();
    state.ResumeTiming();
  }
}
BENCHMARK(MakeHundredAwards)->Unit(benchmark::kMicrosecond);

void RefillHundredAwards(benchmark::State& state) {
  Table::LoadAll("sample/tables");
  auto& grid = MakeGrid();
  auto rewards = Hundred();
  for (auto _ : state) grid.ShowAwards(rewards);
  Scene::Clear();
}
BENCHMARK(RefillHundredAwards)->Unit(benchmark::kMicrosecond);
}  // namespace
