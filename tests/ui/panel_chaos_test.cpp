// Panels that open and close each other at any moment, hundreds of times: what is seen stays what the stack says.
#include <gtest/gtest.h>

#include "engine/frame.h"
#include "engine/random.h"
#include "ui/back_key.h"
#include "ui/panel.h"

namespace {
const char* const paths[] = {"Chaos/City", "Chaos/Heroes", "Chaos/Bag",    "Chaos/Shop",
                             "Chaos/Box",  "Chaos/Tip",    "Chaos/Notice", "Chaos/Reward"};
int mischief = 0;  // how often panels may still meddle

UIPanelManagerBase& AnyManager() {
  auto& first = *UIPanelManagerLocal::instance;
  // Whole leaves out its upper bound, so the local manager is chosen two times in three.
  return Random::Decided().Whole(0, 3) ? static_cast<UIPanelManagerBase&>(first) : *UIPanelManagerGlobal::instance;
}
// Of nine equal chances, three close a panel, one presses the back key, one names a successor and
// four open a panel.
void DoAnything() {
  auto& chance = Random::Decided();
  auto& manager = AnyManager();
  auto* path = paths[chance.Whole(0, std::size(paths))];
  switch (chance.Whole(0, 9)) {
    case 0:
      return manager.ClosePanel(path, true);
    case 1:
    case 2:
      return manager.ClosePanel(path);
    case 3:
      return static_cast<void>(ReturnUtil::AndroidReturnLogic());
    case 4:
      if (auto* panel = manager.TryGetPanel(path)) panel->OpenWhenClose(paths[chance.Whole(0, std::size(paths))]);
      return;
    default:
      manager.OpenPanel(path);
  }
}

// Notes its state in two counters and may then set off another operation from inside the callback.
// The counters change before Meddle runs, because Meddle can open or close this same panel: a
// reset afterwards would wipe out what the nested call has just noted.
class ChaosPanel : public UIPanelCtrlBase {
 public:
  ChaosPanel() { useBlackBg = true; }
  int resumed = 0, opened = 0;
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    ++opened;
    Meddle();
  }
  void _OnResume() override {
    ++resumed;
    Meddle();
  }
  void _OnPause() override {
    resumed = 0;
    Meddle();
  }
  void _OnClose() override {
    opened = 0;
    UIPanelCtrlBase::_OnClose();
    Meddle();
  }

 private:
  static void Meddle() {
    if (mischief > 0 && Random::Decided().Whole(0, 4) == 0) {
      // Taken off before the call, because DoAnything can lead back here. Without this limit of
      // six a step, the callbacks could go on calling each other.
      --mischief;
      DoAnything();
    }
  }
};
class ChaosScreen : public ChaosPanel {
 public:
  ChaosScreen() {
    isFullscreen = true;
    useBlackBg = false;
  }
};
COMPONENT(ChaosPanel, UIPanelCtrlBase);
COMPONENT(ChaosScreen, ChaosPanel);
PANEL(ChaosScreen, "Chaos/City", "Chaos/Heroes", "Chaos/Bag", "Chaos/Shop");
PANEL(ChaosPanel, "Chaos/Box", "Chaos/Tip", "Chaos/Notice", "Chaos/Reward");

// Compares one manager's stack, listed from the bottom up, with what its panels have noted. With
// City, Box, Heroes and Tip open, ground is 2: City and Box have to be hidden and paused, Heroes
// and Tip seen and resumed.
void Check(UIPanelManagerBase& manager, const std::string& when) {
  auto open = manager.OpenPanels();
  size_t ground = 0;  // the nearest full-screen one from the top: nothing below it is seen
  for (size_t i = 0; i < open.size(); ++i)
    if (open[i]->isFullscreen) ground = i;
  int64_t before = 0;
  for (size_t i = 0; i < open.size(); ++i) {
    auto* panel = static_cast<ChaosPanel*>(open[i]);
    ASSERT_EQ(std::count(open.begin(), open.end(), panel), 1) << when;
    ASSERT_EQ(panel->isUIActive(), i >= ground) << when << panel->_panelID;
    ASSERT_EQ(panel->resumed > 0, i >= ground) << when << panel->_panelID;
    ASSERT_GT(panel->opened, 0) << when << panel->_panelID;
    if (i < ground) continue;
    ASSERT_GT(panel->panel()->shown, before) << when << panel->_panelID << " is drawn below what it covers";
    before = panel->panel()->shown;
  }
  for (auto* path : paths) {
    // A closed panel may be kept for reuse, but must not be visible.
    auto* panel = manager.TryGetPanel(path);
    ASSERT_FALSE(panel && !manager.IsPanelOpen(path) && panel->isUIActive()) << when << path;
  }
}

TEST(PanelChaosTest, AfterAnyOpeningAndClosingExactlyTheOpenPanelsAreSeen) {
  auto* local = SceneObject::Create("Local")->Add<UIPanelManagerLocal>();
  auto* global = SceneObject::Create("Global")->Add<UIPanelManagerGlobal>();
  SceneObject::Create("Dark")->Add<UIBlackPanel>();
  for (uint64_t seed = 1; seed <= 60; ++seed) {
    Random::Seed(seed);
    for (int step = 0; step < 60; ++step) {
      mischief = 6;
      DoAnything();
      auto when = Str("seed ", seed, ", step ", step, ": ");
      // An ASSERT inside Check ends only Check, so the wrapper is what stops the test itself.
      for (UIPanelManagerBase* manager : {static_cast<UIPanelManagerBase*>(local), static_cast<UIPanelManagerBase*>(global)})
        ASSERT_NO_FATAL_FAILURE(Check(*manager, when));
      auto* dark = UIPanelManagerBase::Topmost([](auto& panel) { return panel.useBlackBg; });
      ASSERT_EQ(UIBlackPanel::instance->Owner().Active(), dark != nullptr) << when;
      // Only every third step is followed by a frame, so the changes of several steps also meet
      // within one frame.
      if (step % 3 == 0) Frame::Step(0.03);
    }
    // Without meddling, the back key alone must empty both stacks within 40 presses; a successor
    // that opens takes a press of its own.
    mischief = 0;
    for (int i = 0; i < 40 && ReturnUtil::AndroidReturnLogic(); ++i) {}
    EXPECT_TRUE(local->OpenPanels().empty() && global->OpenPanels().empty()) << "the back key leaves everything";
    // Drops the kept panels, so that the next seed doesn't inherit their successors and counters.
    local->ReleasePanelMap();
    global->ReleasePanelMap();
    Frame::Step(0.03);
  }
  Scene::Clear();
}
}  // namespace
