/*
 * Builds panels from their class declarations alone and checks that the result can be seen and
 * used. The sample classes declare children, lists, templates and operations, which
 * PlainLayout::Build turns into a tree of objects. One test fills the lists and the empty labels,
 * steps a frame and compares the visible rectangles in pairs; the other checks that references and
 * buttons are connected. Both run once for each screen size, and SetUp opens the screen before
 * anything is built.
 */
#include "engine/assets/plain_layout.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "engine/frame.h"
#include "ui/panel.h"
#include "ui/super_grid.h"

// Screens like those of the game. The pictures are for looking at: build/gallery/.
namespace {
class SellPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, lblName);
  CHILD(TextInput, inputCount);
  void OnSellClick() {}
};
COMPONENT(SellPanel, UIPanelCtrlBase, OnSellClick);

class BagCell : public UISuperGridCell<int> {
 public:
  void Show() override { lblCount->text = std::to_string(data); }
  CHILD(Sprite, icon);
  CHILD(Label, lblCount);
  CHILD(SceneObject, redPoint);
};
COMPONENT(BagCell, UISuperGridItemCtrl);
class BagPanel;
// Refers back to the BagPanel that holds it. The two have to be linked; building a new panel for
// this child would go on without end.
class BagDetail : public Component {
 public:
  CHILD(Sprite, icon);
  CHILD(Label, lblName);
  CHILD(Label, description);
  CHILD(Button, useButton);
  CHILD(BagPanel, bag);
  void OnUseClick() { ++used; }
  void OnSellClick() {}
  int used = 0;
};
COMPONENT(BagDetail, Component, OnUseClick, OnSellClick);
class BagPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, items);
  TEMPLATE(BagCell, itemTemplate);
  CHILD(BagDetail, detail);
  CHILD(Toggle, onlyNew);
};
COMPONENT(BagPanel, UIPanelCtrlBase);

class RankLine : public UISuperGridCell<int> {
 public:
  void Show() override { lblValue[0]->text = std::to_string(data); }
  CHILD(Sprite, head);
  CHILDREN(Label, lblValue, 5);
  void OnVisitClick() {}
};
COMPONENT(RankLine, UISuperGridItemCtrl, OnVisitClick);
// The crowded case: 24 labels, 9 icons, a nested detail and a list, with a long name that tries
// how its text fits.
class EverythingPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, lblRefreshCountdownOfTheSeasonRankingAndItsRewards);
  CHILDREN(Label, lblValue, 24);
  CHILDREN(Sprite, icon, 9);
  CHILD(Picture, background);
  CHILDREN(SceneObject, objStar, 5);
  CHILD(BagDetail, hero);
  CHILD(Slider, volume);
  CHILD(UISuperGrid, ranks);
  TEMPLATE(RankLine, line);
  void OnChallengeFiveTimesInARowClicked() {}
  void OnRankingClick() {}
  void OnBuyBtnClicked() {}
  void OnHelpClick() {}
};
COMPONENT(EverythingPanel, UIPanelCtrlBase, OnChallengeFiveTimesInARowClicked, OnRankingClick, OnBuyBtnClicked, OnHelpClick);

struct Size {
  int width, height;
};
struct PlainLayoutTest : testing::TestWithParam<Size> {
  // A failed ASSERT in SetUp keeps the test body from running without a screen.
  void SetUp() override { ASSERT_TRUE(Screen::Open({.width = GetParam().width, .height = GetParam().height, .headless = true})); }
  void TearDown() override {
    Scene::Clear();
    Screen::Close();
  }
};

TEST_P(PlainLayoutTest, NothingCoversAnotherOrLeavesTheScreen) {
  for (std::string name : {"SellPanel", "BagPanel", "EverythingPanel"}) {
    auto* object = PlainLayout::Build(*FindClass(name), name, nullptr);
    std::vector<int> numbers(30, 7);
    // Get gives null for a panel of another class, so only the list that belongs to this one is
    // filled.
    if (auto* bag = object->Get<BagPanel>()) bag->items->SetInfoList(numbers, bag->itemTemplate);
    if (auto* all = object->Get<EverythingPanel>()) all->ranks->SetInfoList(numbers, all->line);
    for (auto* label : object->AllBelow<Label>())
      if (label->text.empty()) label->text = "A value";
    Frame::Step(0.03);

    struct Shown {
      const SceneObject* object;
      Widget::Rect seen;
    };
    std::vector<Shown> shown;
    for (auto& placed : WidgetsInOrder()) {
      auto* widget = placed.widget;
      auto& clip = placed.clip;
      // Only texts and things with a button are compared; icons and backgrounds may lie beneath
      // others.
      if (!dynamic_cast<Label*>(widget) && !widget->Owner().Get<Button>()) continue;
      auto at = widget->WorldRect();
      EXPECT_GT(at.Width(), 60) << name << ": " << widget->Owner().name;
      // The part left inside the clip. A row scrolled out of its list gets a width or height of
      // zero or less and isn't compared.
      Widget::Rect seen{std::max(at.left, clip.left), std::max(at.bottom, clip.bottom), std::min(at.right, clip.right),
                        std::min(at.top, clip.top)};
      if (seen.Width() > 0 && seen.Height() > 0) shown.push_back({&widget->Owner(), seen});
    }
    EXPECT_GE(shown.size(), 3u);
    // Walks up the parents, and is also true for an object and itself. It excuses a caption that
    // lies on its own button.
    auto isBelow = [](const SceneObject* one, const SceneObject* other) {
      while (one && one != other) one = one->Parent();
      return one != nullptr;
    };
    auto whole = object->GetBelow<Widget>()->WorldRect();
    EXPECT_LE(whole.Width(), Screen::Size().x);
    EXPECT_LE(whole.Height(), Screen::Size().y);
    // The inner loop stops at one, so each pair is compared once and nothing with itself.
    for (auto& one : shown)
      for (auto* other = shown.data(); other != &one; ++other) {
        // An overlap has to be more than 1 unit in both directions: if one ends at 100 and the
        // other begins at 99.5, 99.5 < 99 fails and they merely touch.
        bool covers = one.seen.left < other->seen.right - 1 && other->seen.left < one.seen.right - 1 &&
                      one.seen.bottom < other->seen.top - 1 && other->seen.bottom < one.seen.top - 1;
        EXPECT_FALSE(covers && !isBelow(one.object, other->object) && !isBelow(other->object, one.object))
            << name << ": " << one.object->name << " and " << other->object->name;
      }
    EXPECT_TRUE(Screen::Save(Str("build/gallery/plain-", name, "-", GetParam().width, ".png")));
    // WidgetsInOrder isn't limited to one panel, so this one has to go before the next is built.
    Scene::Clear();
  }
}

TEST_P(PlainLayoutTest, IsReadyToUse) {
  auto* bag = PlainLayout::Build(*FindClass("BagPanel"), "UIBagPanel", nullptr)->Get<BagPanel>();
  EXPECT_TRUE(bag->items->Owner().Active());
  // The template is only there to be copied for the rows and must not show up itself.
  EXPECT_FALSE(bag->itemTemplate->Owner().Active());
  EXPECT_EQ(bag->detail->bag.Get(), bag);
  bag->detail->useButton->OnClick();  // calls the operation that its name speaks of
  EXPECT_EQ(bag->detail->used, 1);
}
INSTANTIATE_TEST_SUITE_P(Screens, PlainLayoutTest, testing::Values(Size{1280, 720}, Size{2400, 1080}));
}  // namespace
