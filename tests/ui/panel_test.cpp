/*
 * Checks in which order panels are opened, paused, resumed and closed, and what is visible
 * afterwards. The sample panels write their callbacks into one global string, which Expect
 * compares and then empties, so that the next comparison covers just what came since. Panels are
 * opened by id, and the id or further arguments carry the numbers that _OnOpen receives. SetUp
 * mounts the templates before it creates the manager, and clears the string, which would otherwise
 * carry over from the test before.
 */
#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

#include "engine/assets/assets.h"
#include "engine/assets/templates.h"
#include "engine/frame.h"
#include "tests/errors.h"
#include "ui/anim_manager.h"
#include "ui/panel.h"

namespace {
std::string told;  // what the panels went through, in order

class TestPanel : public UIPanelCtrlBase {
 public:
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // Without an argument Get gives 0, so a plain id is noted as open(0).
    told += "open(" + std::to_string(args.Get<int>(0)) + ") ";
    // With 99 the panel closes from inside its own opening, before it could resume.
    if (args.Get<int>(0) == 99) ClosePanel();
  }
  void _OnResume() override { told += "resume "; }
  void _OnPause() override { told += "pause "; }
  void _OnClose() override {
    UIPanelCtrlBase::_OnClose();
    told += "close ";
  }
};
class TestScreen : public TestPanel {
 public:
  TestScreen() { isFullscreen = true; }
};
COMPONENT(TestPanel, UIPanelCtrlBase);
COMPONENT(TestScreen, TestPanel);
PANEL(TestPanel, "Test/Box", "Test/Tip");
PANEL(TestScreen, "Test/City", "Test/Heroes");

struct PanelTest : testing::Test {
  void SetUp() override {
    Assets::Mount("sample/templates", "PanelPrefab");
    manager = SceneObject::Create("Ui")->Add<UIPanelManagerLocal>();
    SceneObject::Create("Black")->Add<UIBlackPanel>();
    told.clear();
  }
  void TearDown() override {
    Scene::Clear();
    Assets::Unmount("sample/templates");
  }
  bool Shown(const char* path) { return manager->TryGetPanel(path)->isUIActive(); }
  void Expect(const std::string& wanted) {
    EXPECT_EQ(told, wanted);
    told.clear();
  }
  UIPanelManagerLocal* manager;
};

TEST_F(PanelTest, AFullScreenPanelHidesWhatIsBelowAndTakesItsPopUpsAlong) {
  OpenPanel("Test/City");
  OpenPanel("Test/Box|3,1");
  // A pop-up doesn't hide the city, so the city isn't paused.
  Expect("open(0) resume open(3) resume ");
  OpenPanel("Test/Heroes", 7);
  // Both are paused before the new screen opens, and neither is closed.
  Expect("pause pause open(7) resume ");
  EXPECT_FALSE(Shown("Test/City") || Shown("Test/Box"));
  OpenPanel("Test/Tip");
  EXPECT_TRUE(Shown("Test/Heroes"));
  told.clear();
  // Tip stands on Heroes and closes with it, though only Heroes is named; then the two below
  // resume.
  manager->ClosePanel("Test/Heroes");
  Expect("pause close pause close resume resume ");
  EXPECT_TRUE(Shown("Test/City") && Shown("Test/Box"));
  EXPECT_TRUE(manager->IsTopPanel("Test/Box"));
  auto drawn = [&](const char* path) { return manager->TryGetPanel(path)->panel()->shown; };
  EXPECT_GT(drawn("Test/Box"), drawn("Test/City")) << "what comes back stands in its old order";
}

// A line-up of the other manager, from where diamonds are bought.
TEST_F(PanelTest, AReappearingPanelStaysBelowTheNewerOneOfTheOtherManager) {
  auto* overAll = SceneObject::Create("Global")->Add<UIPanelManagerGlobal>();
  OpenPanel("Test/City");
  auto* lineUp = overAll->OpenPanel("Test/Box");
  EXPECT_EQ(UIPanelManagerBase::Topmost([](auto&) { return true; }), lineUp);
  auto* shop = OpenPanel("Test/Heroes");
  EXPECT_EQ(UIPanelManagerBase::Topmost([](auto&) { return true; }), shop);
  // City is shown again here. It was opened before the line-up and must not pass it by
  // reappearing.
  manager->ClosePanel("Test/Heroes");
  EXPECT_EQ(UIPanelManagerBase::Topmost([](auto&) { return true; }), lineUp);
}
TEST_F(PanelTest, OpeningAgainMovesToTheTopAndKeepsThePanel) {
  auto* box = OpenPanel("Test/Box");
  OpenPanel("Test/Tip");
  EXPECT_EQ(OpenPanel("Test/Box"), box);
  EXPECT_TRUE(manager->IsTopPanel("Test/Box"));
  EXPECT_EQ(manager->OpenPanels().size(), 2u);
  // A plain close keeps the panel for the next opening; with true it is gone once a frame has
  // passed.
  manager->ClosePanel("Test/Box");
  EXPECT_EQ(manager->GetPanel("Test/Box"), box);
  manager->ClosePanel("Test/Box", true);
  Frame::Step(0.1);
  EXPECT_EQ(manager->TryGetPanel("Test/Box"), nullptr);
}

TEST_F(PanelTest, APanelThatClosesItselfWhileOpeningStaysClosed) {
  OpenPanel("Test/Box|99");
  Expect("open(99) pause close ");
  EXPECT_FALSE(manager->IsPanelOpen("Test/Box"));
  EXPECT_FALSE(Shown("Test/Box"));
}

TEST_F(PanelTest, AnIdCarriesItsNumbers) {
  // Both | and , end the name and part the numbers, in either order. An empty place yields no
  // number: 1,,2 gives two.
  for (auto [id, numbers] : {std::pair("Test/Box", std::vector<int>{}),
                             {"Test/Box|", {}},
                             {"Test/Box|3,1", {3, 1}},
                             {"Test/Box,3|1", {3, 1}},
                             {"Test/Box|1,,2", {1, 2}},
                             {"Test/Box|-5", {-5}}}) {
    PanelNameParser parsed(id);
    std::vector<int> read;
    for (size_t i = 0; i < parsed.paramsLst.size(); ++i) read.push_back(parsed.paramsLst.Get<int>(i));
    EXPECT_EQ(parsed.panelName, "Test/Box") << id;
    EXPECT_EQ(read, numbers) << id;
  }
}

TEST_F(PanelTest, TheCloseButtonShrinksItOnceAndOpeningAgainKeepsIt) {
  auto* box = OpenPanel("Test/Box");
  // With a closeAnim the panel shrinks over some frames before it closes, which leaves time for
  // other calls to come in between.
  box->closeAnim = SceneObject::Create("body", &box->Owner());
  auto run = [](int frames) {
    while (frames--) Frame::Step(0.05);
  };
  run(4);
  told.clear();
  box->CloseClick();
  box->CloseClick();
  run(2);
  EXPECT_LT(box->closeAnim->scale.x, 1);
  OpenPanel("Test/Box");
  run(6);
  EXPECT_TRUE(Shown("Test/Box"));
  EXPECT_EQ(box->closeAnim->scale.x, 1);
  // Opening again called off the unfinished close, so neither pause nor close was noted.
  Expect("open(0) resume ");
  box->CloseClick();
  box->CloseClick();
  run(2);
  manager->ClosePanel("Test/Box");  // by someone else meanwhile
  run(6);
  // Closed just once, though two clicks and another caller asked for it: the shrinking under way
  // must not close it a second time.
  Expect("pause close ");
}

TEST_F(PanelTest, APanelThatSlidesInWholeStaysAwayWhenItIsLeftMeanwhile) {
  // GetPanel makes the panel without opening it, so the animation is in place before the first
  // slide.
  auto* panel = manager->GetPanel("Test/Box");
  panel->Owner().Add<UIAnimManager>();
  panel->Owner().Add<UIAnimInfo>()->animType = UIAnimType::LeftIn;
  auto wait = [](int frames) {
    for (int i = 0; i < frames; ++i) Frame::Step(0.05);
  };
  for (auto* leave : {"by its button", "by another screen"}) {
    OpenPanel("Test/Box");
    wait(6);
    EXPECT_LT(panel->Owner().position.x, 0) << "it is on its way";
    // The std::string makes this compare the text; two char pointers would compare addresses.
    leave == std::string("by its button") ? panel->ClosePanel() : static_cast<void>(OpenPanel("Test/City"));
    wait(30);
    EXPECT_FALSE(Shown("Test/Box")) << leave;
  }
  // In the second round Box stayed open below City, so it comes back now and must finish its slide
  // at 0.
  manager->ClosePanel("Test/City");
  wait(30);
  EXPECT_EQ(panel->Owner().position.x, 0);
}

TEST_F(PanelTest, APanelsSuccessorOpensExceptWhenAllPanelsClose) {
  OpenPanel("Test/Box")->OpenWhenClose("Test/Tip|4");
  manager->ClosePanel("Test/Box");
  EXPECT_TRUE(manager->IsPanelOpen("Test/Tip"));
  OpenPanel("Test/Box")->OpenWhenClose("Test/City");
  // Releasing closes Box as well, but its successor must not open then, or a panel would be left
  // in the emptied map.
  manager->ReleasePanelMap();
  EXPECT_TRUE(manager->OpenPanels().empty());
  EXPECT_EQ(manager->TryGetPanel("Test/City"), nullptr);

  // A template can name it, too.
  auto layout = nlohmann::ordered_json::parse(R"({"Panel": {}, "TestPanel": {"openWhenClose": "Test/Heroes"}})");
  auto* box = Templates::Instantiate("(box)", layout, &manager->Owner(), false)->Get<UIPanelCtrlBase>();
  // A panel built by hand has to get its id and be entered in the map; OpenPanel then finds it
  // instead of making another.
  box->_panelID = "Test/Box";
  manager->AddPanelToMap(box);
  OpenPanel("Test/Box");
  // There is no closeAnim, so the panel closes at once and its successor is open without a frame.
  box->CloseClick();
  EXPECT_TRUE(manager->IsPanelOpen("Test/Heroes"));
}

TEST_F(PanelTest, TheDarkBackgroundFollowsTheTopmostThatAsksForIt) {
  OpenPanel("Test/Box")->useBlackBg = true;
  OpenPanel("Test/Tip")->useBlackBg = true;
  // The flags were set after the panels had opened; this opening comes after both.
  OpenPanel("Test/Tip");
  EXPECT_TRUE(UIBlackPanel::instance->Owner().Active());
  UIBlackPanel::instance->OnClick();  // closes the topmost
  EXPECT_FALSE(manager->IsPanelOpen("Test/Tip"));
  EXPECT_TRUE(UIBlackPanel::instance->Owner().Active());
  UIBlackPanel::instance->OnClick();
  EXPECT_FALSE(UIBlackPanel::instance->Owner().Active());
}

// Also those that stand over any scene: this manager is the only one here.
TEST_F(PanelTest, EveryRegisteredIdOpens) {
  // The panels open without arguments or prepared data, so error messages are let through.
  ExpectAnyErrors();
  for (auto& [path, type] : PanelClasses()) {
    auto* panel = manager->OpenPanel(path);
    ASSERT_TRUE(panel) << path;
    EXPECT_TRUE(panel->Class().Is(type)) << path << " leads elsewhere";
    manager->ClosePanel(path, true);
  }
  EXPECT_EQ(OpenPanel("City/Nothing"), nullptr);
  EXPECT_EQ(OpenPanel(""), nullptr);
}
}  // namespace
