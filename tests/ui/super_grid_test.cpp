/*
 * Checks a grid that shows long lists with few cells, by filling, scrolling and selecting, then
 * reading back which items the cells hold. The fixture hangs the grid into a clipped scroll view
 * and makes a cell template; SetInfoList takes a list and that template. ShownAt moves the view,
 * and Shown collects the items while it checks the place of their cells. A long random walk at the
 * end of the vertical tests mixes the same calls and checks that what is in view has a cell.
 */
#include "ui/super_grid.h"

#include <gtest/gtest.h>

#include <numeric>
#include <random>

#include "engine/frame.h"
#include "tests/errors.h"

namespace {
class NumberCell : public UISuperGridCell<int> {
 public:
  void Show() override {
    // Leaves `shown` at its old value, for the test in which one item fails.
    if (data < 0) throw std::runtime_error("a bad item");
    shown = data;
  }
  void SetSelectedState(bool tf) override { selected = tf; }
  int shown = -1;
  bool selected = false;
};
COMPONENT(NumberCell, UISuperGridItemCtrl);

class WordCell : public UISuperGridCell<std::string> {
 public:
  // Ten units for each character, so a text of 20 is 200 high.
  void Show() override { Owner().Get<Widget>()->height = static_cast<int>(data.size()) * 10; }
};
COMPONENT(WordCell, UISuperGridItemCtrl);

class Listener : public Component {
 public:
  void OnPicked(NumberCell* cell) { picked = cell->data; }
  int picked = -1;
};
COMPONENT(Listener, Component, OnPicked);

std::vector<int> UpTo(int count) {
  std::vector<int> all(count);
  std::iota(all.begin(), all.end(), 0);
  return all;
}

// A view 450 high over cells of 100.
struct SuperGridTest : testing::Test {
  void SetUp() override {
    auto* list = SceneObject::Create("list");
    auto* panel = list->Add<Panel>();
    panel->clipWidth = 400;
    panel->clipHeight = 450;
    view = list->Add<ScrollView>();
    grid = SceneObject::Create("cells", list)->Add<UISuperGrid>();
    grid->cellWidth = grid->cellHeight = 100;
    number = Template<NumberCell>();
  }
  void TearDown() override { Scene::Clear(); }
  template <class T>
  T* Template() {
    auto* object = SceneObject::Create("template", nullptr, true);
    object->Add<Widget>();
    return object->Add<T>();
  }
  // What its cells show, once the view was moved to this offset.
  std::vector<int> ShownAt(float offset) {
    // MoveBy takes a distance, so the wanted offset is turned into the difference from the present
    // one.
    view->MoveBy({0, offset - view->offset.y});
    return Shown();
  }
  std::vector<int> Shown() {
    std::vector<int> all;
    for (auto* cell : grid->Cells()) {
      auto* shows = static_cast<NumberCell*>(cell);
      EXPECT_EQ(shows->shown, shows->nDataIndex);
      EXPECT_EQ(shows->Owner().position.y, -100.f * static_cast<float>(shows->nDataIndex / grid->maxPerLine));
      all.push_back(shows->shown);
    }
    return all;
  }
  // Both ends are included: Range(13, 19) has seven items.
  static std::vector<int> Range(int first, int last) {
    auto all = UpTo(last + 1);
    return {all.begin() + first, all.end()};
  }
  ScrollView* view;
  UISuperGrid* grid;
  Handle<NumberCell> number;
};

TEST_F(SuperGridTest, FewCellsShowALongListWhereverItIsScrolled) {
  grid->SetInfoList(UpTo(20), number);
  EXPECT_EQ(Shown(), Range(0, 6));
  // The expected ranges begin one cell before the offset rounded to whole cells: 249 gives 2 - 1 =
  // 1, and 260 gives 3 - 1 = 2. Seven cells are the five that fill 450 and two to spare.
  EXPECT_EQ(ShownAt(249), Range(1, 7));
  EXPECT_EQ(ShownAt(260), Range(2, 8));
  EXPECT_EQ(ShownAt(120), Range(0, 6));
  // 20 * 100 - 450 = 1550 is as far as the list goes, so the last seven items are shown.
  EXPECT_EQ(ShownAt(1550), Range(13, 19));
  EXPECT_EQ(ShownAt(1600), Range(13, 19));  // pulled over the end

  // The last argument begins the list anew, hence the offset of 0 although the view stood beyond
  // the end.
  grid->SetInfoList(UpTo(10000), number, false, true);
  EXPECT_EQ(view->offset.y, 0);
  for (float offset : {3010.f, 999000.f, 500000.f, 499400.f, 60.f, 0.f}) {
    auto shown = ShownAt(offset);
    EXPECT_EQ(shown.size(), 7u);
    // The first cell begins no later than the view, and the last ends no earlier than the view or,
    // near the end, than the list of 10000 * 100.
    EXPECT_LE(shown.front() * 100, offset);
    EXPECT_GE(shown.back() * 100 + 100, std::min(offset + 450, 1e6f));
  }
}

TEST_F(SuperGridTest, ARefreshStaysInPlaceAndAShorterListIsSeenToItsEnd) {
  grid->SetInfoList(UpTo(20), number);
  grid->SelectItem(9);
  ShownAt(700);
  grid->SetInfoList(UpTo(20), number);
  EXPECT_EQ(view->offset.y, 700);
  EXPECT_TRUE(grid->GetItemObjectByDataIndex(9)->Get<NumberCell>()->selected);
  grid->SetInfoList(UpTo(20), number, false, true);
  grid->SetInfoList(UpTo(20), number);
  ShownAt(700);
  EXPECT_FALSE(grid->GetItemObjectByDataIndex(9)->Get<NumberCell>()->selected) << "that was before it began anew";
  grid->SetInfoList(UpTo(10), number);
  // Ten items are 1000 long, and 1000 - 450 = 550 is now the furthest offset. Three items fit into
  // the view, which brings it back to 0.
  EXPECT_EQ(view->offset.y, 550);
  EXPECT_EQ(Shown(), Range(3, 9));
  grid->SetInfoList(UpTo(3), number);
  EXPECT_EQ(view->offset.y, 0);
  EXPECT_EQ(Shown(), Range(0, 2));
  grid->SetInfoList(std::vector<int>(), number);
  EXPECT_TRUE(Shown().empty());
  // The cells leave the grid's own list at once, their objects only with the next frame.
  Frame::Step(0.1);
  EXPECT_TRUE(grid->Owner().Children().empty());
}

TEST_F(SuperGridTest, AScreenThatOpensStartsItsListAnewUnlessThePlayerIsFaster) {
  grid->SetInfoList(UpTo(20), number);
  ShownAt(700);
  // Takes effect with the next SetInfoList. If the view is moved in between, as in the second half
  // of this test, the wish is dropped and the offset stays.
  grid->StartAnew();
  grid->SetInfoList(UpTo(20), number);
  EXPECT_EQ(view->offset.y, 0);
  grid->StartAnew();
  ShownAt(300);  // what he still sees, before the answer comes
  grid->SetInfoList(UpTo(20), number);
  EXPECT_EQ(view->offset.y, 300);
}

TEST_F(SuperGridTest, AListInACellLeavesTheViewToTheListAround) {
  grid->SetInfoList(UpTo(20), number);
  auto* inner = SceneObject::Create("inner", &grid->Cells()[0]->Owner())->Add<UISuperGrid>();
  auto* below = SceneObject::Create("below", &view->Owner())->Add<UISuperGrid>();  // a second one follows as well
  for (auto* other : {inner, below}) other->cellWidth = other->cellHeight = 100;
  below->SetInfoList(UpTo(20), number);
  ShownAt(700);
  // Three items would fit into the view and pull it back to 0 if the inner grid had a say in it.
  inner->SetInfoList(UpTo(3), number);
  EXPECT_EQ(view->offset.y, 700);
  EXPECT_EQ(ShownAt(1550), Range(13, 19));
  EXPECT_EQ(below->Cells()[0]->nDataIndex, 13);
}

TEST_F(SuperGridTest, AListBelowAHeaderIsSeenToItsEnd) {
  grid->contentOffsetHeight = 600;
  grid->SetInfoList(UpTo(30), number);
  EXPECT_EQ(ShownAt(600), Range(0, 6));
  // 600 for the header and 3000 for the items, less 450 of view. Item 10 begins at 600 + 1000 =
  // 1600, so selecting it from below moves the view up to just there.
  EXPECT_EQ(ShownAt(3150), Range(23, 29));
  grid->SetInfoList(UpTo(30), number);
  EXPECT_EQ(view->offset.y, 3150);
  grid->SelectItem(10);
  EXPECT_EQ(view->offset.y, 1600) << "just far enough to see it whole";
}

TEST_F(SuperGridTest, WhatIsSeenHasItsItemAlsoWhileTheListChangesUnderTheFinger) {
  constexpr int header = 150;
  grid->contentOffsetHeight = header;
  // Puts the middle of the first cell half a cell below the header: 225 - 150 - 50 = 25.
  grid->Owner().position.y = 450 / 2 - header - 50;
  // The fixed seed gives the same walk on each run. The remainder is used in `roll` because the
  // standard leaves the results of its distributions to the library.
  std::mt19937 chance(1);
  auto roll = [&chance](int below) { return static_cast<int>(chance() % static_cast<uint32_t>(below)); };
  auto pass = [](int frames) {
    for (int i = 0; i < frames; ++i) Frame::Step(0.03);
  };
  int count = 0;
  for (int step = 0; step < 5000; ++step) {
    if (int deed = roll(5); deed == 0) {
      // One time in three the list gets 0 to 2 items, otherwise up to 39, so short and empty lists
      // come up often.
      count = roll(3) == 0 ? roll(3) : roll(40);
      grid->SetInfoList(UpTo(count), number, false, roll(4) == 0);
    } else if (deed == 1 && count > 0) {
      grid->SelectItem(roll(count));
    } else if (deed == 2) {
      view->OnDragStart();
      view->OnDrag({0, roll(1000) - 450});
    } else if (deed == 3) {
      view->OnDragEnd();
      // Two times in three the next deed comes while the view is still moving after the finger has
      // left it.
      if (roll(3) > 0) continue;
      // Nine seconds for the view to come to rest before its place is checked.
      pass(300);
      float end = std::max(0.f, static_cast<float>(header + 100 * count - 450));
      // A value equals its clamped self only if it lies within the bounds, here with one unit to
      // spare on both sides.
      ASSERT_EQ(std::clamp(view->offset.y, -1.f, end + 1), view->offset.y) << "it rests beyond its end in step " << step;
    } else {
      pass(roll(10));
    }
    for (int i = 0; i < count; ++i) {
      float top = static_cast<float>(header + 100 * i) - view->offset.y;
      // An item 100 high touches the view of 450 while its top lies between -100 and 450. One unit
      // less on both sides leaves out those that barely touch it.
      bool isSeen = top > -99 && top < 449;
      ASSERT_TRUE(!isSeen || grid->GetItemObjectByDataIndex(i)) << "item " << i << " of " << count << " in step " << step;
    }
  }
}

TEST_F(SuperGridTest, SeveralColumnsMoveALineAtATime) {
  grid->maxPerLine = 4;
  view->Owner().Get<Panel>()->clipHeight = 100;
  grid->SetInfoList(UpTo(18), number);
  EXPECT_EQ(Shown(), Range(0, 11));
  // Three lines of four cells are twelve, so at the end the last twelve items are shown, beginning
  // in the middle of a line.
  EXPECT_EQ(ShownAt(400), Range(6, 17));  // the last line is short
  EXPECT_EQ(ShownAt(230), Range(4, 15));
  EXPECT_EQ(grid->GetItemObjectByDataIndex(6)->position.x, 200);
  // Items 4 to 15 have cells now; one without a cell gives null.
  EXPECT_EQ(grid->GetItemObjectByDataIndex(3), nullptr);
  grid->SelectItem(17, true);
  EXPECT_EQ(view->offset.y, 350);
}

TEST_F(SuperGridTest, AStripScrollsToTheSide) {
  grid->isHorizontally = true;
  grid->SetInfoList(UpTo(20), number);
  EXPECT_EQ(grid->Cells().size(), 6u);  // the view is 400 wide
  view->OnDrag({-700, 50});
  // The sideways part of the drag counts, the 50 upwards are dropped. Offsets to the side are
  // negative: the end below is 400 - 20 * 100 = -1600.
  EXPECT_EQ(view->offset, glm::vec2(-700, 0));
  EXPECT_EQ(grid->GetItemObjectByDataIndex(7)->position, glm::vec3(700, 0, 0));
  grid->SelectItem(19);
  EXPECT_EQ(view->offset.x, -1600);
}

TEST_F(SuperGridTest, AnItemIsBroughtIntoViewAndMarked) {
  ExpectError("SelectItem(20) failed, out of range 0-20");
  grid->SetInfoList(UpTo(20), number);
  struct {
    int item;
    bool center;
    float offset;
  } cases[] = {{1, false, 100}, {9, false, 550}, {4, false, 300}, {9, true, 850}, {19, true, 1550}, {0, true, 0}};
  for (auto& [item, center, offset] : cases) {
    ShownAt(300);
    grid->SelectItem(item, center);
    EXPECT_EQ(view->offset.y, offset) << item;
    for (auto* cell : grid->Cells()) EXPECT_EQ(static_cast<NumberCell*>(cell)->selected, cell->nDataIndex == item);
  }
  // The mark belongs to the item, not to the cell that happens to show it.
  ShownAt(1500);
  for (auto* cell : grid->Cells()) EXPECT_FALSE(static_cast<NumberCell*>(cell)->selected);
  grid->SelectItem(20);
  // Item 0 was the last one selected above; the refused 20 leaves it so.
  EXPECT_EQ(grid->selectedIndex, 0);
}

TEST_F(SuperGridTest, ATapTellsThePanelWhichItemItWas) {
  auto* listener = SceneObject::Create("panel")->Add<Listener>();
  grid->SetCallBackFunction(listener, &Listener::OnPicked);
  grid->SetInfoList(UpTo(20), number);
  ShownAt(1000);
  // Twelve must come from the item that the cell shows now, after scrolling, not from the one it
  // was first made for.
  grid->GetItemObjectByDataIndex(12)->Tell("OnClick");
  EXPECT_EQ(listener->picked, 12);
}

TEST_F(SuperGridTest, ABadItemCostsOnlyItsOwnCell) {
  ExpectError("NumberCell: a bad item");
  grid->SetInfoList(std::vector{0, -1, 2}, number);
  // The error of the second item is logged and the third is still filled.
  EXPECT_EQ(static_cast<NumberCell*>(grid->Cells()[2])->shown, 2);
}

TEST_F(SuperGridTest, CellsOfDifferentSizesStandBelowEachOther) {
  Handle<WordCell> word = Template<WordCell>();
  grid->SetInfoList(std::vector<std::string>{"0123456789", "01234567890123456789", "01234", std::string(40, 'x')}, word, true);
  // The middle of the first place is 0, so with a cellHeight of 100 the first cell begins at 50.
  // From there each cell has to begin where the one before ends.
  float next = 50;
  for (auto* cell : grid->Cells()) {
    auto rect = cell->Owner().Get<Widget>()->LocalRect().Moved(cell->Owner().position);
    EXPECT_EQ(rect.top, next);
    next = rect.bottom;
  }
  grid->SelectItem(3);
  // The heights 100, 200, 50 and 400 add up to 750, and 750 - 450 = 300 shows the last one whole.
  EXPECT_EQ(view->offset.y, 300);  // 750 long
}
}  // namespace
