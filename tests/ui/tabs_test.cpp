/*
 * Opens a panel with a tab strip from the sample prefabs and checks which tab is lit, which page
 * is active and what the panel hears. The panel fills the strip when it opens and adds each index
 * it is told to one string, so calls and their order compare as text. Each test has a panel of its
 * own.
 */
#include "ui/tabs.h"

#include <gtest/gtest.h>

#include "engine/assets/assets.h"
#include "engine/frame.h"
#include "ui/anim_tabs.h"
#include "ui/panel.h"

namespace {
class TabbedPanel : public UIPanelCtrlBase {
 public:
  CHILD(UIAnimTabCtrl, tabs);
  CHILD(SceneObject, heroes);
  CHILD(SceneObject, skins);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    tabs->SetTabs({{"Heroes", heroes}, {"Skins", skins}, {"Shop"}});
  }
  void OnTabSelected(int index) { told += std::to_string(index); }
  // The question mark keeps a question apart from a selection: "?1" against "1". Nothing here
  // gives permission, so the tab stays shut.
  void CheckTabCanSelected(int index) { told += "?" + std::to_string(index); }
  std::string told;
};
COMPONENT(TabbedPanel, UIPanelCtrlBase, OnTabSelected, CheckTabCanSelected);
PANEL(TabbedPanel, "Test/Tabs");

struct TabsTest : testing::Test {
  void SetUp() override {
    Assets::Mount("sample/templates", "PanelPrefab");
    panel = static_cast<TabbedPanel*>(SceneObject::Create("Ui")->Add<UIPanelManagerLocal>()->OpenPanel("Test/Tabs"));
  }
  void TearDown() override {
    Scene::Clear();
    Assets::Unmount("sample/templates");
  }
  // What the player sees: the tab that is on, and the pages.
  std::string Shown() {
    std::string shown;
    for (auto& cell : panel->tabs->cellList) shown += cell->imgSelected->ActiveSelf() ? '#' : '-';
    if (panel->heroes->Active()) shown += " heroes";
    if (panel->skins->Active()) shown += " skins";
    return shown;
  }
  void Tap(int tab) { panel->tabs->cellList[tab]->Owner().Tell("OnClick"); }
  TabbedPanel* panel;
};

TEST_F(TabsTest, ATapShowsItsPageAndTellsThePanel) {
  EXPECT_EQ(Shown(), "#-- heroes");
  EXPECT_EQ(panel->told, "");
  Tap(1);
  EXPECT_EQ(Shown(), "-#- skins");
  Tap(2);
  EXPECT_EQ(Shown(), "--#");
  panel->tabs->SelectTab(3);
  panel->tabs->SelectTab(-1);
  panel->tabs->ReSelect();
  // The taps tell 1 and 2, the indices 3 and -1 are out of range and tell nothing, and ReSelect
  // tells 2 again.
  EXPECT_EQ(panel->told, "122");
  panel->tabs->CancleAllCheck();
  panel->tabs->ReSelect();
  EXPECT_EQ(Shown(), "---");
}

TEST_F(TabsTest, ATabWithAConditionOpensWhenThePanelAllowsIt) {
  panel->tabs->bConditionTab = true;
  Tap(1);
  EXPECT_EQ(panel->told, "?1");
  EXPECT_EQ(Shown(), "#-- heroes");
}

TEST_F(TabsTest, TheStripCanBeFilledAnew) {
  Tap(1);
  panel->tabs->SetTabs({{"Heroes", panel->heroes}, {"Shop"}});
  EXPECT_FALSE(panel->skins->ActiveSelf()) << "its tab is gone";
  panel->tabs->SetTabs({{"Skins", panel->skins}});
  EXPECT_EQ(Shown(), "# skins");
  panel->tabs->SetTabs({{"Shop"}, {"Heroes", panel->heroes}, {"Skins", panel->skins}, {"More"}});
  // The first tab is on after each filling; Shop has no page, so no name follows.
  EXPECT_EQ(Shown(), "#---");
  EXPECT_GT(panel->tabs->cellList[1]->Owner().position.x, panel->tabs->cellList[0]->Owner().position.x + 100);
}
}  // namespace
