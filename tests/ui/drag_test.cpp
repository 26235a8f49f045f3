/*
 * Drags items with a simulated pointer and scrolls lists on a headless screen, then compares
 * positions, parents and counts. Each test builds its objects below the panel that SetUp makes,
 * mostly with Put. Drag and Drop work as a pair: Drag leaves the pointer down, so a test can look
 * at the state in mid-drag before Drop releases it.
 */
#include <gtest/gtest.h>

#include "engine/frame.h"
#include "ui/drag_item.h"
#include "ui/scroll_views.h"
#include "ui/super_list.h"

namespace {
// Counts the two ways a drop is reported: the item calls OnReleased through SetCallback, while
// OnDrop is named only in the COMPONENT line below.
class Table : public Component {
 public:
  void OnReleased(UIDragItem*) { ++released; }
  void OnDrop(SceneObject*) { ++dropped; }
  int released = 0, dropped = 0;
};
COMPONENT(Table, Component, OnReleased, OnDrop);

struct DragTest : testing::Test {
  void SetUp() override {
    ASSERT_TRUE(Screen::Open({.width = 1920, .height = 1080, .headless = true}));
    top = SceneObject::Create("top");
    top->Add<Panel>();
  }
  void TearDown() override {
    Scene::Clear();
    Screen::Close();
  }
  SceneObject* Put(SceneObject* parent, float x, int size) {
    auto* object = SceneObject::Create("item", parent);
    object->position.x = x;
    object->Add<Widget>()->SetSize(size, size);
    return object;
  }
  // Moves in two stages with a frame between them. No frame follows the last move, so the position
  // checked after Drag comes from the input call itself.
  void Drag(float from, float to) {
    Input::PointerDown(Screen::ToPixel({from, 0}));
    Input::PointerMove(Screen::ToPixel({(from + to) / 2, 0}));
    Frame::Step(0.02);
    Input::PointerMove(Screen::ToPixel({to, 0}));
  }
  void Drop(float at) {
    Input::PointerUp(Screen::ToPixel({at, 0}));
    Frame::Step(0.02);
  }
  SceneObject* top;
};

TEST_F(DragTest, AnItemOrItsCopyIsDraggedOutOfItsListAndComesBack) {
  auto* target = Put(top, 500, 200);
  target->Add<Touchable>();
  auto* table = target->Add<Table>();
  auto* list = SceneObject::Create("list", top);
  auto* clip = list->Add<Panel>();
  clip->clipWidth = clip->clipHeight = 200;
  auto* item = Put(list, 10, 100)->Add<UIDragItem>();
  item->interactable = true;
  item->resetPosition = true;
  item->SetCallback(table, &Table::OnReleased);
  Frame::Step(0.02);
  // In the first round the item itself moves to top, in the second a copy does and the item stays
  // in its list.
  for (bool copy : {false, true}) {
    item->cloneOnDrag = copy;
    Drag(10, 500);
    EXPECT_EQ(item->Owner().Parent(), copy ? list : top);
    EXPECT_NEAR(top->Children().back()->WorldPosition().x, 500, 1);
    Drop(500);
    EXPECT_EQ(item->Owner().Parent(), list);
    EXPECT_EQ(item->Owner().position.x, 10);
    // Only the target and the list are left, so the copy is gone after the drop.
    EXPECT_EQ(top->Children().size(), 2u);
    // The bool counts as 0 or 1, so the totals are 1 after the first round and 2 after the second.
    EXPECT_EQ(table->released, copy + 1);
    EXPECT_EQ(table->dropped, copy + 1);
  }
}

TEST_F(DragTest, AListOfIndicesGrowsAndShrinksAroundItsSelection) {
  auto* view = SceneObject::Create("view", top)->Add<UIScrollViewEx>();
  view->Owner().Get<Panel>()->clipWidth = view->Owner().Get<Panel>()->clipHeight = 500;
  auto* list = SceneObject::Create("list", &view->Owner())->Add<UISuperList>();
  // Half the view's 500 less half a cell of 100 is 200, which puts the top of the first cell at
  // the top of the view.
  list->Owner().position.y = 200;
  list->cellHeight = 100;
  list->InitList(Put(nullptr, 0, 100)->Add<UISuperListItemCtrl>(), list, &UISuperList::ClearList);
  EXPECT_EQ(list->SelectItem(3), -1);
  list->CreateList(20);
  EXPECT_EQ(list->SelectItem(99), 19);
  // Row 4 lies before the selected row 19, so the selection moves down to 18 and stays on the same
  // entry. The row added at the end leaves it alone.
  list->RemoveItem(4);
  list->AddItem();
  EXPECT_EQ(list->selectedIndex, 18);
  EXPECT_EQ(list->Count(), 20);
  list->RemoveItem(18);
  EXPECT_EQ(list->selectedIndex, 18);  // the next one takes its place
  list->AddItem();

  view->SelectItem(-1, {0, 0}, true);  // at once
  EXPECT_EQ(view->offset.y, 0);
  // Row 10 begins at 1000, and a cell of 100 in the middle of 500 leaves 200 above it: 1000 - 200
  // = 800.
  view->SelectItem(10, {0, 0}, false);
  EXPECT_EQ(view->offset.y, 800);  // in the middle
  view->MoveToEnd(true);
  EXPECT_EQ(view->offset.y, 800);
  // The move to the end is gradual and gets two seconds here. Twenty rows of 100 less the view's
  // 500 give 1500.
  for (int i = 0; i < 50; ++i) Frame::Step(0.04);
  EXPECT_NEAR(view->offset.y, 1500, 1);
  view->MoveToFirst(false);
  EXPECT_EQ(view->offset.y, 0);
}

TEST_F(DragTest, AStripRepeatsItsItemsWithoutEnd) {
  auto* view = SceneObject::Create("view", top)->Add<ScrollView>();
  view->Owner().Get<Panel>()->clipWidth = view->Owner().Get<Panel>()->clipHeight = 250;
  view->horizontal = true;
  auto* strip = SceneObject::Create("strip", &view->Owner());
  strip->Add<Grid>()->cellWidth = 100;
  std::vector<SceneObject*> items;
  for (int i = 0; i < 6; ++i) items.push_back(Put(strip, 0, 100));
  strip->Add<LoopScrollView>()->SetItems(items);
  for (int i = 0; i < 4; ++i) Frame::Step(0.04);
  // The strip is 6 * 100 = 600 long, so the last item has gone from 500 to 500 - 600 = -100, to
  // the left of the first.
  EXPECT_EQ(items[5]->position.x, -100);
  // Moves 5000 in all, more than eight lengths of the strip, so the items must have come round
  // many times.
  for (int i = 0; i < 100; ++i) {
    view->MoveBy({-50, 0});
    Frame::Step(0.04);
  }
  float nearest = 1e9f;
  for (auto* item : items) nearest = std::min(nearest, std::abs(item->WorldPosition().x));
  // Half a cell is 50, so some item still covers the middle of the view.
  EXPECT_LE(nearest, 50);
}
}  // namespace
