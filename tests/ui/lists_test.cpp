/*
 * Drives the list widgets through simulated frames and compares what stands where with the
 * expected rows. The fixture puts a list and an item template into the scene, and the small item
 * classes keep what the list hands them so that a test can read it back. Movement needs Wait,
 * because time passes only in Frame::Step; two calls without a step between them meet the list in
 * mid-movement. TearDown empties the scene, so no list lives on into the next test.
 */
#include <gtest/gtest.h>

#include "engine/frame.h"
#include "ui/circle_loop.h"
#include "ui/collapsible_list.h"
#include "ui/dynamic_list.h"
#include "ui/grid_adapter.h"
#include "ui/rolling_list.h"
#include "ui/scroll_picker.h"

namespace {
using Numbers = std::vector<int>;

struct ListsTest : testing::Test {
  void TearDown() override { Scene::Clear(); }
  // Rounds to whole frames of 0.04 s: Wait(0.12f) makes 3 steps and Wait(5) makes 125.
  void Wait(float seconds) {
    for (int i = 0; i < std::lround(seconds / 0.04f); ++i) Frame::Step(0.04);
  }
  template <class T>
  Handle<T> Template() {
    auto* object = SceneObject::Create("template", nullptr, true);
    object->Add<Widget>();
    return object->Add<T>();
  }
  template <class T>
  T* List() {
    return SceneObject::Create("list")->Add<T>();
  }
};

// --- a ticker ---

class Line : public UICirculationRollingListItemBase {
 public:
  void SetData(int index, const Value& rows) override { shown = Load<Numbers>(rows)[index]; }
  int shown = -1;
};

TEST_F(ListsTest, ATickerRollsOnlyWhenThereIsMoreThanFits) {
  auto* ticker = List<UICirculationRollingList>();
  ticker->line = Template<Line>();
  auto shown = [&] {  // from the top down
    // The map sorts by height, greatest first. Two lines at the same height would share one entry
    // and shorten the result.
    std::map<float, int, std::greater<>> lines;
    for (auto* line : ticker->Owner().AllBelow<Line>())
      if (line->Owner().ActiveSelf()) lines[line->Owner().position.y] = line->shown;
    Numbers all;
    for (auto& [y, number] : lines) all.push_back(number);
    return all;
  };
  // Four rows fit, so they still stand in place after five seconds.
  ticker->SetList(Numbers{1, 2, 3, 4});
  Wait(5);
  EXPECT_EQ(shown(), (Numbers{1, 2, 3, 4}));
  ticker->SetList(Numbers{1, 2, 3, 4, 5, 6, 7});
  EXPECT_EQ(shown(), (Numbers{1, 2, 3, 4, 5}));
  Wait(1.3f);  // the first leaves after 40 units, at 40 a second
  EXPECT_EQ(shown(), (Numbers{2, 3, 4, 5, 6}));
  // 3.9 s in all are about 156 units: the third line left at 120, the fourth would go at 160, and
  // row 1 follows row 7 at the bottom.
  Wait(2.6f);
  EXPECT_EQ(shown(), (Numbers{4, 5, 6, 7, 1}));
  ticker->SetList(Numbers{});
  EXPECT_EQ(shown(), Numbers{});
}

// --- sections ---

class Section : public UICollapsibleListItemCtrlBase {};
class Sections : public Component {
 public:
  void OnSection(Section* section) { tapped = section->myIndex; }
  int tapped = -1;
};
COMPONENT(Section, UICollapsibleListItemCtrlBase);
COMPONENT(Sections, Component, OnSection);

TEST_F(ListsTest, ASectionFoldsAndTheNextOnesFollow) {
  auto* list = List<UICollapsibleListCtrl>();
  auto section = Template<Section>();
  section->content = SceneObject::Create("content", &section->Owner());
  section->titleBarHeight = 50;
  section->contentHeight = 100;
  list->listItemPrefab = section;
  auto* panel = SceneObject::Create("panel")->Add<Sections>();
  list->SetCallBackFunction(panel, &Sections::OnSection);
  auto places = [&] {
    Numbers all;
    for (auto& item : list->itemList)
      if (item->Owner().ActiveSelf()) all.push_back(static_cast<int>(std::round(item->Owner().position.y)));
    return all;
  };
  // A section's place is the centre of its title bar: -25 is half of 50. A folded section takes
  // 60, its bar and a gap of 10, and an open one 160, so with section 1 open the third stands at
  // -85 - 160 = -245.
  list->Set(3, {}, 1);
  EXPECT_EQ(places(), (Numbers{-25, -85, -245}));
  list->itemList[1]->OnTitleBarClicked();
  list->itemList[0]->OnTitleBarClicked();  // not while another moves
  // Three frames in, the third section has risen by 60 of the 100 units of content. The panel
  // isn't told before the fold is over.
  Wait(0.12f);
  EXPECT_EQ(places(), (Numbers{-25, -85, -185}));
  EXPECT_EQ(panel->tapped, -1);
  Wait(0.2f);
  EXPECT_EQ(places(), (Numbers{-25, -85, -145}));
  EXPECT_FALSE(list->itemList[1]->content->ActiveSelf());
  EXPECT_EQ(panel->tapped, 1);
  list->itemList[2]->ClickTitleBar();
  Wait(0.3f);
  list->Set(2, {}, UICollapsibleListCtrl::asBefore);
  EXPECT_EQ(places(), (Numbers{-25, -85}));
  list->Set(3, {}, UICollapsibleListCtrl::allExpanded);
  EXPECT_EQ(places(), (Numbers{-25, -185, -345}));

  // News that fill the list anew while a section folds don't swallow the tap.
  list->itemList[0]->OnTitleBarClicked();
  Wait(0.1f);
  list->Set(3, {}, UICollapsibleListCtrl::asBefore);
  Wait(0.3f);
  // Section 0 has finished folding (60 to the next), and section 1 has kept its open state from
  // allExpanded (160).
  EXPECT_EQ(places(), (Numbers{-25, -85, -245}));
  EXPECT_EQ(panel->tapped, 0);
}

// --- a carousel and a drum ---

class Card : public UIScrollLoopItemCtrlBase {
 public:
  void SetSelectState(bool to) override { selected = to; }
  bool selected = false;
};
class Pick : public UIScrollPickerItemCtrlBase {};
class Picked : public Component {
 public:
  void OnPicked(UIScrollPickerItemCtrlBase*, int index) { all.push_back(index); }
  Numbers all;
};
COMPONENT(Card, UIScrollLoopItemCtrlBase);
COMPONENT(Pick, UIScrollPickerItemCtrlBase);

TEST_F(ListsTest, ACarouselGoesRound) {
  auto* loop = List<UIScrollLoopCtrl>();
  loop->Set(Numbers{0, 1, 2, 3, 4}, Template<Card>(), 4);
  auto cards = loop->Owner().AllBelow<Card>();
  // Only the card with this index may be selected, and it stands in the middle at full size. The
  // next index, wrapped from 4 to 0, must stand to its right.
  auto expectCenter = [&](int index) {
    EXPECT_EQ(loop->CenterIndex(), index);
    for (auto* card : cards) EXPECT_EQ(card->selected, card->OffsetIndex == index);
    EXPECT_NEAR(cards[index]->Owner().position.x, 0, 0.1f);
    EXPECT_NEAR(cards[index]->Owner().scale.x, 1, 0.001f);
    EXPECT_GT(cards[(index + 1) % 5]->Owner().position.x, 50);
  };
  expectCenter(4);
  loop->OnRightBtnClick();
  Wait(0.4f);
  expectCenter(0);
  cards[3]->OnClick();
  loop->OnDragStart();  // it is held while it turns, and stands where it was to end
  expectCenter(3);
  loop->OnDragStart();
  // Five cards share the 1000 units, 200 each, so -470 is 2.35 cards and settles on 2: from 3 over
  // 4 to 0.
  loop->OnDrag({-470, 0});  // 1000 for the whole way round
  loop->OnDragEnd();
  Wait(0.4f);
  expectCenter(0);
}

TEST_F(ListsTest, ADrumReportsEachItemThatADragBringsToTheMiddle) {
  auto* picker = List<UIScrollPickerCtrl>();
  auto* picked = List<Picked>();
  picker->pickedItemScale = 2;
  // The starting index 1 isn't reported: the reports below begin with 2.
  picker->Set(Numbers{0, 1, 2, 3, 4}, Template<Pick>(), 1, Bound(picked, &Picked::OnPicked));
  auto picks = picker->Owner().AllBelow<Pick>();
  EXPECT_EQ(picks[1]->Owner().scale.x, 2);
  picker->OnDragStart();
  // 600 units in small pulls, so that 2 and 3 are reported on the way and not just the last item.
  for (int i = 0; i < 20; ++i) picker->OnDrag({-30, 5});
  EXPECT_EQ(picked->all, (Numbers{2, 3, 4}));
  EXPECT_EQ(picks[4]->Owner().position.x, 0);  // it ends there
  picker->OnDrag({130, 0});
  picker->OnDragEnd();
  Wait(1.1f);
  EXPECT_EQ(picks[3]->Owner().position.x, 0);
  // A tap turns the drum without a report: the list still ends with the 3 from the drag back.
  picks[0]->OnClick();
  Wait(1.1f);
  EXPECT_EQ(picker->curSelectIndex, 0);
  EXPECT_EQ(picked->all, (Numbers{2, 3, 4, 3}));
  picks[4]->OnClick();
  // The new target replaces item 4, towards which the drum is turning.
  picker->Select(2, false);  // while it still turns
  Wait(1.1f);
  EXPECT_EQ(picks[2]->Owner().position.x, 0);
}

// --- a ring ---

class Floor : public UICircleScrollLoopItemBase {
 public:
  void SetInfo(const UICircleGridItemInfo& info) override { shown = Load<int>(info.mDataBase); }
  int shown = -1;
};

TEST_F(ListsTest, ARingTurnsUntilTheWantedOneIsInFront) {
  auto* ring = List<UICircleScrollLoopCtrl>();
  ring->places = SceneObject::Create("places");
  for (int i = 0; i < 5; ++i) SceneObject::Create("place", ring->places)->position.x = static_cast<float>(i) * 100;
  ring->SetInfoList(Numbers{10, 11, 12, 13, 14, 15, 16}, Template<Floor>());
  auto shown = [&] {
    Numbers all;
    for (int place = 0; place < 5; ++place) {
      auto* floor = static_cast<Floor*>(ring->GetItem(place));
      all.push_back(floor ? floor->shown : 0);
      if (floor) { EXPECT_EQ(floor->Owner().position.x, static_cast<float>(place) * 100); }
    }
    return all;
  };
  // Place 1 is the front, so the first number stands there and place 0 is empty, which is read as
  // 0.
  EXPECT_EQ(shown(), (Numbers{0, 10, 11, 12, 13}));
  ring->MoveDown();  // nothing is before the first
  // Place 4 holds 13, so the ring has three steps to go until 13 stands at place 1. If the
  // MoveDown before or the MoveUp after it were obeyed, the result could be off by one.
  ring->ScrollTo(ring->GetItem(4), {});
  ring->MoveUp();  // not while it turns
  Wait(2);
  EXPECT_EQ(shown(), (Numbers{12, 13, 14, 15, 16}));
  ring->MoveDown();
  Wait(1);
  EXPECT_EQ(shown(), (Numbers{11, 12, 13, 14, 15}));
}

// --- a selection that stays ---

class Shelf : public Component {
 public:
  void OnGoods(UISuperGridItemCtrl* cell) { told.push_back(cell->nDataIndex); }
  Numbers told;
};
class Goods : public UISuperGridCell<int> {
  void Show() override {}
};
COMPONENT(Shelf, Component, OnGoods);
COMPONENT(Goods, UISuperGridItemCtrl);

TEST_F(ListsTest, TheSameGoodsStaySelectedWhenTheShopIsFilledAnew) {
  auto* shelf = List<Shelf>();
  auto* adapter = List<GridAdapter>();
  // Equality goes by the number and not by the place, which lets the adapter find the selected
  // goods again in a new list.
  adapter->Init(List<UISuperGrid>(), [](auto& a, auto& b) { return Load<int>(a) == Load<int>(b); });
  auto goods = Template<Goods>();
  auto fill = [&](const Numbers& all) { adapter->SetInfoList(all, goods, shelf, &Shelf::OnGoods); };
  // The reports in order: 0, as the first is selected by itself; 1 for the 8; 3, where the 8
  // stands in the new list; 0, as the 8 is gone. The empty list reports nothing.
  fill({7, 8, 9});
  adapter->SelectIndex(1);
  fill({5, 6, 7, 8});
  fill({5, 6});
  fill({});
  EXPECT_EQ(shelf->told, (Numbers{0, 1, 3, 0}));
}
}  // namespace
