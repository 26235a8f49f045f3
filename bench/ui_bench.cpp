#include <benchmark/benchmark.h>

#include "engine/frame.h"
#include "engine/ui/widgets.h"

// Limits for the engine: 10,000 components with a Step should take less than 1 ms per frame, and opening and drawing a panel with
// 100 widgets less than 2 ms.
namespace {
class Walker : public Component {
 public:
  void Step() override { Owner().position.x += 0.01f; }
};
COMPONENT(Walker, Component);

void StepObjects(benchmark::State& state) {
  for (int i = 0; i < state.range(0); ++i) SceneObject::Create("walker")->Add<Walker>();
  Frame::Step(0.03);
  for (auto _ : state) Frame::Step(0.03);
  Scene::Clear();
}
BENCHMARK(StepObjects)->Arg(10000)->Unit(benchmark::kMicrosecond);

// A panel with 20 lines. Each has a background, a picture, two texts, and a button with a text.
SceneObject* OpenPanel(int round) {
  auto* top = SceneObject::Create("panel", nullptr, true);
  top->Add<Panel>();
  auto put = [](SceneObject* parent, auto* kind, float x, float y, int width, int height) {
    auto* object = SceneObject::Create("item", parent);
    object->position = {x, y, 0};
    auto* made = object->Add<std::remove_pointer_t<decltype(kind)>>();
    made->SetSize(width, height);
    return made;
  };
  Sprite* sprite = nullptr;
  Label* label = nullptr;
  for (int i = 0; i < 20; ++i) {
    auto* card = put(top, sprite, i % 4 * 460.f - 690, 400 - i / 4 * 200.f, 450, 180);
    card->spriteName = "card";
    put(&card->Owner(), sprite, -160, 0, 100, 100)->spriteName = "head_" + std::to_string(i);
    put(&card->Owner(), label, 20, 50, 200, 40)->text = "Hero " + std::to_string(i);
    put(&card->Owner(), label, 20, 10, 200, 30)->text =
        "Level " + std::to_string((i * 7 + round) % 500);  // other texts each time, so that they must be drawn anew
    auto* button = put(&card->Owner(), sprite, 120, -50, 180, 66);
    button->spriteName = "btn_gold";
    button->Owner().Add<Button>();
    put(&button->Owner(), label, 0, 0, 150, 40)->text = "Choose";
  }
  top->SetActive(true);
  return top;
}

void OpenAndDrawPanel(benchmark::State& state) {
  Screen::Open({.headless = true});
  int round = 0;
  for (auto _ : state) {
    auto* panel = OpenPanel(++round);
    Frame::Step(0.03);
    Screen::Draw();
    state.PauseTiming();
    Destroy(panel);
    Frame::Step(0.03);
    state.ResumeTiming();
  }
  Screen::Close();
}
BENCHMARK(OpenAndDrawPanel)->Unit(benchmark::kMicrosecond);

// The cost of a frame in which nothing changes: the widgets are listed, but nothing is drawn.
void LookThroughPanel(benchmark::State& state) {
  Screen::Open({.headless = true});
  auto* panel = OpenPanel(0);
  for (auto _ : state) benchmark::DoNotOptimize(WidgetsInOrder().size());
  Destroy(panel);
  Scene::Clear();
  Screen::Close();
}
BENCHMARK(LookThroughPanel)->Unit(benchmark::kMicrosecond);

void DrawPanel(benchmark::State& state) {
  Screen::Open({.headless = true});
  OpenPanel(0);
  for (auto _ : state) Screen::Draw();
  Scene::Clear();
  Screen::Close();
}
BENCHMARK(DrawPanel)->Unit(benchmark::kMicrosecond);
}  // namespace
