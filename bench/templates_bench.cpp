#include <benchmark/benchmark.h>

#include "engine/assets/assets.h"
#include "engine/assets/plain_layout.h"
#include "engine/ui/widgets.h"

// Building a panel with about 100 widgets from a prepared template should take far less than 2 ms. The first time takes a few
// milliseconds more.
namespace {
class BenchScreen : public Component {
 public:
  CHILDREN(Label, lblValue, 30);
  CHILDREN(Sprite, icon, 10);
  CHILDREN(Button, btn, 10);
};
COMPONENT(BenchScreen, Component);

void Build(benchmark::State& state) {
  for (auto _ : state) {
    if (state.range(0)) {
      state.PauseTiming();
      Assets::Mount("sample/templates", "Other");
      Assets::Unmount("sample/templates");  // drops all prepared templates
      state.ResumeTiming();
    }
    PlainLayout::Build(*FindClass("BenchScreen"), "BenchScreen", nullptr);
    state.PauseTiming();
    Scene::Clear();
    state.ResumeTiming();
  }
}
BENCHMARK(Build)->ArgName("firstTime")->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);
}  // namespace
