// What the game tells the player: message boxes, tips, reply codes, a lost connection.
#include "core/notices.h"

#include <gtest/gtest.h>

#include "core/localization.h"
#include "core/per_player.h"
#include "engine/clock.h"
#include "engine/frame.h"
#include "engine/preferences.h"
#include "engine/screen.h"
#include "host/network.h"
#include "net/server_time.h"
#include "net/service.h"
#include "staticdata/shared/texts.h"
#include "tests/errors.h"
#include "tests/instead.h"
#include "ui/ids.h"
#include "ui/message_box.h"
#include "ui/notices.h"

namespace {
// Takes the answers of a box. OnYes also notes whether the box was still open, so the text in
// answers shows the order of closing and calling as well as the number of calls.
class Asker : public Component {
 public:
  void OnYes() { answers += box()->isUIActive() ? "yes while open " : "yes "; }
  void OnNo() { answers += "no "; }
  static UILogPanel* box() { return UIPanelManagerGlobal::instance->GetPanelCtrl<UILogPanel>(UIPanelDefine::UILogPanel); }
  std::string answers;
};
// ShowNotice gets the methods as the strings OnYes and OnNo, so they have to be registered here by
// name.
COMPONENT(Asker, Component, OnYes, OnNo);

// Sets up just the global panel manager; a test that needs the local one has to create it itself.
struct NoticesTest : testing::Test {
  void SetUp() override {
    screens = SceneObject::Create("Global")->Add<UIPanelManagerGlobal>();
    asker = SceneObject::Create("Asker")->Add<Asker>();
  }
  void TearDown() override { Scene::Clear(); }
  UILogPanelType01& Box() { return Asker::box()->Shown(); }
  bool BoxOpen() { return screens->IsPanelOpen(UIPanelDefine::UILogPanel); }
  // The tips on the screen, and where the first one is.
  std::vector<Label*> Tips() {
    std::vector<Label*> tips;
    // A label inside a panel belongs to a box or a dialog; what is left with a text is a tip.
    for (auto* label : screens->Owner().AllBelow<Label>())
      if (label->Running() && !label->text.empty() && !label->Owner().GetInParents<UIPanelCtrlBase>()) tips.push_back(label);
    return tips;
  }
  void Steps(int count) {
    while (count--) Frame::Step(0.1);
  }
  UIPanelManagerGlobal* screens;
  Asker* asker;
};

TEST_F(NoticesTest, ABoxClosesAndThenCallsOnce) {
  MUtils::ShowNotice("Sell it?", &asker->Owner(), "OnYes", "OnNo", "Sell");
  EXPECT_EQ(Box().logText->text, "Sell it?");
  EXPECT_EQ(Box().OKBtnLabel->text, "Sell");
  EXPECT_TRUE(Box().CancelBtn->Owner().Active());
  // Sure has to close the box before it calls; the other order would be noted as "yes while open".
  Box().Sure();
  EXPECT_FALSE(BoxOpen());
  EXPECT_EQ(asker->answers, "yes ");

  // An answer may ask the next question, which starts without the old answers.
  MUtils::ShowNotice(
      "Buy it?", [&] { MUtils::ShowNoticeWithoutCancel("Bought"); }, nullptr);
  // The first box closes and its answer opens the next one, so a box has to be open afterwards,
  // with the new text.
  Box().Sure();
  EXPECT_TRUE(BoxOpen());
  EXPECT_EQ(Box().logText->text, "Bought");
  EXPECT_FALSE(Box().CancelBtn->Owner().Active());
  Box().Sure();
  EXPECT_FALSE(BoxOpen());
  EXPECT_EQ(asker->answers, "yes ");
}

// A server may say at length why it sends a player away.
TEST_F(NoticesTest, ALongTextLeavesItsButtonOnTheScreen) {
  std::string text;
  // Tries 1, 4, 16, 64 and 256 sentences; the text grows from round to round and has one full stop
  // in each sentence.
  for (int lines = 1; lines <= 256; lines *= 4) {
    while (std::ranges::count(text, '.') < lines) text += "Your account was closed for what has happened. ";
    MUtils::ShowNoticeWithoutCancel(text);
    Frame::Step(0.1);
    auto high = Box().Owner().Get<Widget>()->height;
    EXPECT_LT(static_cast<float>(high), Screen::Size().y) << lines;
    // More than 200 units of the box must remain for what isn't text, such as the button.
    EXPECT_LT(Box().logText->PrintedSize().y + 200, high) << lines;
  }
}

TEST_F(NoticesTest, TheCheckBoxTellsWhoAskedForIt) {
  std::string heard;
  UILogPanelType01::reminderAnswered = [&](const std::string& type, bool ticked) { heard += type + (ticked ? "+" : "-"); };
  MUtils::ShowNotice("Recruit ten?", nullptr, nullptr, LogPanelType::type_02, true, "City/RecruitUIpanel");
  if (!Box().tipBtn) Box().tipBtn = SceneObject::Create("tick", &Box().Owner())->Add<Toggle>();
  Box().tipBtn->Set(true);
  Box().Sure();
  // This box comes without the check box, so its answer must add nothing to heard.
  MUtils::ShowNotice("Other", nullptr, nullptr, LogPanelType::type_02, false, "");
  Box().Sure();
  // The callback is static and refers to the local string, so it has to be dropped before the test
  // returns.
  UILogPanelType01::reminderAnswered = nullptr;
  EXPECT_EQ(heard, "City/RecruitUIpanel+");
}

TEST_F(NoticesTest, EachReplyCodeIsToldInTheWayThatItsTableSays) {
  // The error belongs to the lookup of -5 at the end, a code that the table below doesn't have.
  ExpectError("staticDataCenter's table : -5");
  Table::LoadCsv("ErrorTemplateVO",
                 "errorCode,name,display\n-1020,silent,\n-1842,tip,\n-1841,box,\n-1913,other,\n-1087,to login,\n-1279,club,\n");
  // Static, so that the lambdas can reach it without a capture.
  static std::string actions;
  Instead login(noticeActions::returnToLogin, [] { actions += "login "; });
  Instead club(noticeActions::quitClub, [] { actions += "club "; });
  // -1842, -1841 and -1087 show the name from their row, while -1913 and -1279 show a text key of
  // their own. 1000 is the one code here that isn't taken for an error.
  struct {
    int code;
    std::string tip, box;
  } cases[] = {{1000, "", ""},
               {-1020, "", ""},
               {-1842, "tip", ""},
               {-1913, "club_name_correct_suc", ""},
               {-1841, "", "box"},
               {-1087, "", "to login"},
               {-1279, "", "Club_You_Exited_Club"}};
  for (auto& one : cases) {
    EXPECT_EQ(MUtils::ShowGCMessageError(one.code), one.code != 1000);
    Steps(2);
    EXPECT_EQ(Tips().empty() ? "" : Tips()[0]->text, NorvikLocalization::Get(one.tip)) << one.code;
    EXPECT_EQ(BoxOpen() ? Box().logText->text : "", NorvikLocalization::Get(one.box)) << one.code;
    if (BoxOpen()) Box().Sure();
    // Two more seconds let a tip go, so that it isn't counted for the next code.
    Steps(20);
  }
  EXPECT_EQ(actions, "login club ");

  MUtils::ShowGCMessageError(-5);  // has no text
  EXPECT_TRUE(Box().logText->text.ends_with("-5")) << Box().logText->text;
}

TEST_F(NoticesTest, TipsRiseOneAfterAnother) {
  UIPopTipsManager::PopText("first");
  UIPopTipsManager::PopText("second");
  UIPopTipsManager::PopText("");
  // At 0.2 s the second tip still waits its turn, at 0.5 s both are up, and at 2.5 s both are
  // gone.
  Steps(2);
  EXPECT_EQ(Tips().size(), 1u);
  Steps(3);
  EXPECT_EQ(Tips().size(), 2u);
  Steps(20);
  EXPECT_EQ(Tips().size(), 0u);

  UIPopTipsManager::PopText("one", false);
  // The second tip comes at 1.5 s and is looked for at 3 s: it must still stand then and go by its
  // own time.
  Steps(15);
  UIPopTipsManager::PopText("two", false);
  Steps(15);  // the first one's end doesn't hide the second
  ASSERT_EQ(Tips().size(), 1u);
  EXPECT_EQ(Tips()[0]->text, "two");
  Steps(10);
  EXPECT_EQ(Tips().size(), 0u);

  Clock::SetTimeScale(0);
  UIPopTipsManager::PopText("paused", false);
  // Ten frames with the time scale at 0 must still bring the tip to its full size, so its growth
  // can't depend on scaled time.
  Steps(10);
  // Back to normal before the ASSERT, which returns on failure and would leave the time scale at 0
  // for later tests.
  Clock::SetTimeScale(1);
  ASSERT_EQ(Tips().size(), 1u);
  EXPECT_EQ(Tips()[0]->Owner().Parent()->scale.x, 1);
}

TEST_F(NoticesTest, TheScreenIsBlockedUntilASecondAfterTheLastWaitEnds) {
  // Each handle is one wait, and setting it to nullptr ends that wait.
  auto login = ForceInputCtrl::ShowForceInputPanel("Logging in"), payment = ForceInputCtrl::ShowForceInputPanel();
  Steps(50);
  EXPECT_TRUE(ForceInputCtrl::IsActive());
  login = nullptr;
  Steps(20);
  EXPECT_TRUE(ForceInputCtrl::IsActive()) << "somebody else waits";
  MUtils::ShowNoticeWithoutCancel("No answer. Try again?");
  Steps(1);
  EXPECT_FALSE(ForceInputCtrl::IsActive()) << "the question couldn't be answered";
  Box().Sure();
  Steps(1);
  EXPECT_TRUE(ForceInputCtrl::IsActive());
  payment = nullptr;
  // Half a second after the last wait the block still holds; at 1.1 s it is gone.
  Steps(5);
  EXPECT_TRUE(ForceInputCtrl::IsActive());
  Steps(6);
  EXPECT_FALSE(ForceInputCtrl::IsActive());
  // The limit of 3 seconds frees the screen although the handle is still held.
  payment = ForceInputCtrl::ShowForceInputPanel("", 3);
  Steps(31);
  EXPECT_FALSE(ForceInputCtrl::IsActive());
}

TEST_F(NoticesTest, AReminderCanBeSilencedForADay) {
  SceneObject::Create("Local")->Add<UIPanelManagerLocal>();
  // A date left by an earlier run could already silence the reminder.
  Preferences::Delete("PetPrefs");
  int answers = 0;
  // 3725000 ms are 1 h 2 min 5 s; 0.2 s later the countdown shows 01:02:04.
  auto* reminder =
      static_cast<UILogPromptPanel*>(OpenPanel(UIPanelDefine::UILogPromptPanel, int64_t{3725000}, EMPTYPROMPTTYPE::PetTip));
  reminder->SetClickFunc([&] { ++answers; }, nullptr);
  Steps(2);
  EXPECT_TRUE(reminder->emptyCountDown->text.starts_with("01:02:04")) << reminder->emptyCountDown->text;
  reminder->checkBox->Set(true);
  // With something to animate, the panel takes some frames to close, and the second tap falls into
  // that time. It must not answer again.
  reminder->closeAnim = &reminder->emptyTip->Owner();
  for (int hastyTaps = 0; hastyTaps < 2; ++hastyTaps) reminder->OnClickSure();
  EXPECT_EQ(answers, 1);
  EXPECT_TRUE(UILogPromptPanel::IsSilenced(EMPTYPROMPTTYPE::PetTip));
  EXPECT_FALSE(UILogPromptPanel::IsSilenced(EMPTYPROMPTTYPE::TreasureTip));
  EXPECT_EQ(Preferences::GetString("PetPrefs"), SystemDataCenter::GetServerDateTime().Text("yyyyMMdd"));
}

TEST_F(NoticesTest, AfterThreeReconnectionsThePlayerReturnsToTheLogin) {
  static int returns = 0;
  Instead login(noticeActions::returnToLogin, [] { ++returns; });
  // The count goes on from whatever was tried before.
  while (returns == 0) {
    // Repeats until the login is reached once, which puts the count back to its start.
    NetService::screens::openReconnect();
    screens->TryGetPanel(UIPanelDefine::UIReconnectPanel)->Call("Reconnect");
  }
  returns = 0;
  for (int i = 0; i < 8; ++i) {
    NetService::screens::openReconnect();
    ASSERT_TRUE(NetService::screens::isReconnectOpen());
    auto* dialog = screens->TryGetPanel(UIPanelDefine::UIReconnectPanel);
    if (i == 0) {
      // A try without a network leaves the dialog open and isn't counted; otherwise the login
      // would come one round early.
      Host::SetInternetReachability(Host::Reachability::None);
      dialog->Call("Reconnect");
      EXPECT_TRUE(NetService::screens::isReconnectOpen());  // there is nothing to try
      Host::SetInternetReachability(Host::Reachability::Wifi);
    }
    dialog->Call("Reconnect");
    EXPECT_FALSE(NetService::screens::isReconnectOpen());
    // Three tries are free and the fourth goes to the login: i = 3 gives 1 and i = 7 gives 2.
    EXPECT_EQ(returns, (i + 1) / 4);
  }
}
}  // namespace
