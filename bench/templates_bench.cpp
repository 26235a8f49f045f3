#include <benchmark/benchmark.h>

#include "engine/assets/assets.h"
#include "engine/assets/plain_layout.h"
#include "engine/ui/widgets.h"

// A screen of about 100 widgets is built from its kept plan in well under 2 ms; the first time takes a few more.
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
      Assets::Unmount("sample/templates");  // forgets all plans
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
