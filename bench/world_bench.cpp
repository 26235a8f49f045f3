/*
 * Times the drawing of a crowd of animated figures on a headless screen, seen through a WorldView
 * and its camera. The figures are set up once; each round then steps the time by a sixtieth of a
 * second and draws.
 */
#include <benchmark/benchmark.h>

#include "engine/frame.h"
#include "engine/random.h"
#include "engine/screen.h"
#include "engine/world/animation.h"
#include "engine/world/camera.h"
#include "engine/world/figure.h"

// The crowd of a battle. Each round draws a whole frame of the screen, with all pictures of figures that aren't kept yet.
static void DrawsACrowd(benchmark::State& state) {
  Screen::Open({.width = 1280, .height = 720, .headless = true});
  auto* eye = SceneObject::Create("camera");
  eye->position = {0, 1200, -1700};
  eye->rotation = glm::quat(glm::radians(glm::vec3(35, 0, 0)));
  auto* screen = SceneObject::Create("screen");
  screen->Add<Panel>();
  auto* view = screen->Add<WorldView>();
  view->SetSize(1920, 1080);
  view->camera = eye->Add<Camera>();
  const char* clips[] = {"PaoBu01", "GongJi01", "DaiJi01", "ZhanDouDaiJi01"};
  for (int i = 0; i < state.range(0); ++i) {
    auto* object = SceneObject::Create("figure");
    // Rows of 15: with 150 figures, x goes from -800 to 740 and z from -500 to 490.
    object->position = {i % 15 * 110 - 800, 0, i / 15 * 110 - 500};
    object->rotation = glm::quat(glm::radians(glm::vec3(0, i % 2 ? 90 : -90, 0)));
    // Gives 40 different models. As 20 is a multiple of 4, figures with the same model also play
    // the same clip.
    object->Add<Figure>()->model = (i % 3 ? "Monster_" : "Hero_") + std::to_string(i % 20);
    auto* animation = object->Add<Animation>();
    animation->clip = clips[i % 4];
    (*animation)[clips[i % 4]]->wrap = Animation::Wrap::Loop;
    animation->Play();
  }
  auto frame = [] {
    Frame::Step(1 / 60.);
    Screen::Draw();
  };
  // With "warm", 900 frames or 15 seconds pass before the timing starts.
  if (state.range(1))
    for (int i = 0; i < 900; ++i) frame();
  for (auto _ : state) frame();
  Scene::Clear();
  Screen::Close();
}
BENCHMARK(DrawsACrowd)->ArgNames({"figures", "warm"})->Args({150, 0})->Args({150, 1})->Unit(benchmark::kMillisecond);
