/*
 * Plays small text scripts against a headless interface and checks whether they end as Done or
 * Failed. The fixture opens the screen, adds a local panel manager and gathers the text of logged
 * errors. Play writes a script to a file and steps frames until the script ends. The tests then
 * compare the end state, a field of the panel and the gathered log.
 */
#include "engine/script.h"

#include <gtest/gtest.h>

#include "engine/clock.h"
#include "engine/files.h"
#include "engine/frame.h"
#include "tests/errors.h"
#include "ui/panel.h"

namespace {
class GreetingPanel : public UIPanelCtrlBase {
 public:
  CHILD(TextInput, inputName);
  CHILD(Label, lblGreeting);
  SETTING(int, times, 0);
  void OnGreetClick() { lblGreeting->text = "[ffd75e]Hello[-] " + inputName->value; }
  // The label changes only after the delay, so the `expect` that follows this press in the script
  // has to wait for it.
  void GreetLater() { CallLater(&GreetingPanel::OnGreetClick, 2); }
  void Repeat(int count) { times = count; }
};
COMPONENT(GreetingPanel, UIPanelCtrlBase, OnGreetClick, GreetLater, Repeat);
PANEL(GreetingPanel, "Test/GreetingPanel");

struct ScriptTest : testing::Test {
  void SetUp() override {
    ASSERT_TRUE(Screen::Open({.headless = true}));
    SceneObject::Create("Ui")->Add<UIPanelManagerLocal>();
    receiver = Log::AddReceiver([this](Severity severity, std::string_view text) {
      if (severity == Severity::Error) log += text;
    });
  }
  void TearDown() override {
    // The receiver captures `this`, so it has to go before the fixture does.
    Log::RemoveReceiver(receiver);
    Scene::Clear();
    Screen::Close();
  }
  Script::State Play(const std::string& text) {
    Files::Write(Files::Data() + "/play.txt", text);
    Script script(Files::Data() + "/play.txt");
    auto state = Script::State::Runs;
    // The script gets one step after each frame, so panels can open and delayed calls can run
    // between its lines.
    while (state == Script::State::Runs) {
      Frame::Step(0.1);
      state = script.Step();
    }
    return state;
  }
  int receiver = 0;
  std::string log;
};

TEST_F(ScriptTest, PlaysLikeAPlayer) {
  auto state = Play(R"(
# a visit
open Test/GreetingPanel
wait Test/GreetingPanel
type GreetingPanel/inputName Ada the Bold
click Test/GreetingPanel/OnGreetClick
expect Test/GreetingPanel/lblGreeting Hello Ada the Bold
type GreetingPanel/inputName Bob
press Test/GreetingPanel GreetLater
expect GreetingPanel Hello Bob
expect-not GreetingPanel/lblGreeting Ada
press Test/GreetingPanel Repeat 3
seconds 1
press Test/GreetingPanel CloseClick
expect-not Test/GreetingPanel Hello
)");
  EXPECT_EQ(state, Script::State::Done) << log;
  // Repeat got the text "3" as an int. The component is still found although CloseClick was
  // pressed before.
  EXPECT_EQ(Scene::FindComponent<GreetingPanel>()->times, 3);
}

TEST_F(ScriptTest, FailuresSayWhatIsThereInstead) {
  // One text for each of the six scripts below that fail.
  ExpectError("there is no action jump");
  ExpectError("wings: it isn't there");
  ExpectError("nothing there has this operation");
  ExpectError("nothing can be typed there");
  ExpectError("Test/OtherPanel: it isn't there");
  ExpectError("it says \"Hello \"");
  EXPECT_EQ(Play("open Test/GreetingPanel\npress GreetingPanel OnGreetClick\nexpect GreetingPanel/lblGreeting Bye"),
            Script::State::Failed);
  // The third line of the script failed. No name was typed, so the label holds "[ffd75e]Hello[-]
  // ", which the message quotes without its colour codes.
  EXPECT_NE(log.find("play.txt:3: expect GreetingPanel/lblGreeting Bye: it says \"Hello \""), std::string::npos) << log;
  EXPECT_NE(log.find("open are Test/GreetingPanel; Test/GreetingPanel shows"), std::string::npos) << log;
  // Nothing is cleared in between, so the panel that the script above opened is still there for
  // these.
  for (std::string wrong : {"wait Test/OtherPanel", "press GreetingPanel Fly", "click GreetingPanel/wings", "jump",
                            "type GreetingPanel/lblGreeting x"})
    EXPECT_EQ(Play(wrong), Script::State::Failed) << wrong;
}
}  // namespace
