/*
 * Times a list of 10,000 numbers, both while it scrolls and when the whole list is handed to the
 * grid again. Ranking opens a headless screen and builds the scroll view, the grid and one sample
 * cell by hand; PlayerCell turns its number into texts and a picture. The scene is cleared before
 * the screen is closed.
 */
#include <benchmark/benchmark.h>

#include "engine/frame.h"
#include "ui/super_grid.h"

// A list of 10,000 players that scrolls fast. A frame, including drawing, should take less than 2 ms.
namespace {
class PlayerCell : public UISuperGridCell<int> {
 public:
  CHILD(Label, name);
  CHILD(Label, level);
  CHILD(Sprite, head);
  void Show() override {
    name->SetText("Player " + std::to_string(data));
    level->SetText("Lv. " + std::to_string(data % 150));
    head->spriteName = "head_" + std::to_string(data % 40);
  }
};
COMPONENT(PlayerCell, UISuperGridItemCtrl);

struct Ranking {
  Ranking() {
    Screen::Open({.headless = true});
    auto* list = SceneObject::Create("list");
    auto* panel = list->Add<Panel>();
    panel->clipWidth = 800;
    panel->clipHeight = 900;
    view = list->Add<ScrollView>();
    auto* cells = SceneObject::Create("cells", list);
    cells->position.y = 400;
    grid = cells->Add<UISuperGrid>();
    grid->cellHeight = 110;
    auto* line = SceneObject::Create("line", nullptr, true);
    auto* card = line->Add<Sprite>();
    card->spriteName = "card";
    card->SetSize(780, 100);
    line->Add<Touchable>();
    cell = line->Add<PlayerCell>();
    // Show uses these three fields without a check, so they are set before SetInfoList gets the
    // cell.
    cell->head = Put<Sprite>(line, -330);
    cell->name = Put<Label>(line, -150);
    cell->level = Put<Label>(line, 250);
    for (int i = 0; i < 10000; ++i) players.push_back(i);
    grid->SetInfoList(players, cell);
  }
  ~Ranking() {
    Scene::Clear();
    Screen::Close();
  }
  template <class T>
  T* Put(SceneObject* parent, float x) {
    auto* object = SceneObject::Create("part", parent);
    object->position.x = x;
    return object->Add<T>();
  }
  ScrollView* view;
  UISuperGrid* grid;
  Handle<PlayerCell> cell;
  std::vector<int> players;
};

void ScrollLongList(benchmark::State& state) {
  Ranking ranking;
  float by = 60;  // units per frame; a line is 110 high
  for (auto _ : state) {
    // The list is 10,000 * 110 = 1,100,000 units long, so it turns before its end, after about
    // 16,667 frames. One step back is within the limits again, so the direction doesn't flip
    // twice.
    if (ranking.view->offset.y > 1e6f || ranking.view->offset.y < 0) by = -by;
    ranking.view->MoveBy({0, by});
    Frame::Step(0.016);
    Screen::Draw();
  }
}
BENCHMARK(ScrollLongList)->Unit(benchmark::kMicrosecond);

void RefillLongList(benchmark::State& state) {
  Ranking ranking;
  for (auto _ : state) ranking.grid->SetInfoList(ranking.players, ranking.cell);
}
BENCHMARK(RefillLongList)->Unit(benchmark::kMicrosecond);
}  // namespace
