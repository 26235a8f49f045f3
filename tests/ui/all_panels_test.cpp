// Every screen of the game, in a random order and over each other.
#include <random>

#include "core/localization.h"
#include "engine/ui/text.h"
#include "tests/errors.h"
#include "tests/playing_screens.h"
#include "ui/back_key.h"
#include "ui/sight.h"

namespace {
TEST_F(PlayingScreens, AnyScreenOpensAndTheBackKeyLeavesIt) {
  ExpectAnyErrors();
  std::vector<std::string> paths;
  for (auto& [path, type] : PanelClasses()) paths.push_back(path);
  ASSERT_GT(paths.size(), 350u);
  std::mt19937 chance(417);
  std::shuffle(paths.begin(), paths.end(), chance);
  int backs = 0;
  auto goBack = [] {
    bool went = true;
    Guard("the back key", [&] { went = ReturnUtil::AndroidReturnLogic(); });  // some lead to another scene, which isn't there
    return went;
  };
  for (auto& path : paths) {
    OpenPanel(path);
    auto* panel = ManagerOf(path)->TryGetPanel(path);
    ASSERT_TRUE(panel) << path;
    if (chance() % 2) Run(0.05);
    while (chance() % 2 && goBack()) ++backs;
  }
  EXPECT_GT(backs, 100);
  Run(0.5);
  // What the player has to see to its end is left by its own end only.
  for (int i = 0; i < 1000 && !manager->OpenPanels().empty(); ++i) {
    size_t before = manager->OpenPanels().size() + UIPanelManagerGlobal::instance->OpenPanels().size();
    goBack();
    Run(0.25);
    if (manager->OpenPanels().size() + UIPanelManagerGlobal::instance->OpenPanels().size() < before) continue;
    auto* top = UIPanelManagerBase::Topmost([](auto&) { return true; });
    ASSERT_TRUE(top);
    top->uimgr->ClosePanel(top->_panelID);
  }
  EXPECT_TRUE(manager->OpenPanels().empty());
  Session::Leave();
}

// A text shrinks until it fits its label, but not to nothing: then its end is left out.
void ExpectWholeTexts(SceneObject& below, const std::string& path) {
  if (!below.ActiveSelf()) return;
  if (auto* label = below.Get<Label>(); label && label->overflow == Label::Overflow::Shrink) {
    auto room = label->LocalRect();
    int smallest = std::max(8, label->fontSize * 2 / 5);
    auto needed = Texts::Measure(
        {.text = label->text, .size = smallest, .room = {room.Width(), 0}, .markup = label->markup, .bold = label->bold});
    EXPECT_LE(needed.y, room.Height() + 1) << path << " has no room for: " << label->text;
  }
  for (auto& child : below.Children()) ExpectWholeTexts(*child, path);
}
TEST_F(PlayingScreens, EachScreenHasRoomForItsTexts) {
  ExpectAnyErrors();
  NorvikLocalization::curLanguage = "English";
  NorvikLocalization::LoadLanguageAsset([](bool) { NorvikLocalization::Init(); });
  for (auto& [path, type] : PanelClasses()) {
    OpenPanel(path);
    Run(0.1);
    auto* panel = ManagerOf(path)->TryGetPanel(path);
    if (!panel) continue;
    ExpectWholeTexts(panel->Owner(), path);
    panel->uimgr->ClosePanel(path, true);
  }
}

// Nothing that only an answer can tell is there before it, so buttons don't lie over each other.
TEST_F(PlayingScreens, ScreensCanBeReadWhileTheyWaitForTheirFirstAnswer) {
  NorvikLocalization::curLanguage = "English";
  NorvikLocalization::LoadLanguageAsset([](bool) { NorvikLocalization::Init(); });
  Run(0.5);
  servers.Fail("", Fault::Hold, 1000);
  for (std::string path : {"Club/ClubWarMainPanel", "Club/ClubWorldBossUIPanel", "City/ArenaPanel", "City/OperationHappyGoPanel",
                           "City/OperationLimitedTimeOffersPanel", "City/HitDesignerPanel"}) {
    OpenPanel(path);
    Run(0.3);
    for (auto& fault : Sight::Look())
      if (fault.path.panel == path) ADD_FAILURE() << fault.Line();
    manager->ClosePanel(path, true);
  }
  // What is on its way isn't called missing.
  for (auto [path, note] : {std::pair("City/MailPanel", "You have no mail."),
                            {"City/FriendPanel", "You have no friends yet. Find some on the next page."}}) {
    auto labels = OpenPanel(path)->Owner().AllBelow<Label>();
    Run(1);
    auto told = std::ranges::find(labels, note, [](auto* label) { return label->text; });
    ASSERT_NE(told, labels.end()) << path;
    EXPECT_EQ((*told)->color.a, 0) << path;
    manager->ClosePanel(path, true);
  }
  servers.LetGo();
}
}  // namespace
