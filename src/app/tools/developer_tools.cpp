#include "app/tools/developer_tools.h"

#include "app/tools/gm_command.h"
#include "engine/clock.h"
#include "engine/runner.h"
#include "scene/frames.h"
#include "ui/overlay.h"

namespace {
constexpr int depth = 950;  // over everything else

// Shows how many frames are drawn each second.
class FPSTest : public Component {
 public:
  CHILD(Label, fpsLabel);
  static inline Handle<FPSTest> instance;
  // While it is visible the game draws as many frames as the machine can, up to 100.
  void OnEnabled() override { Runner::frameRate = 100; }
  void OnDisabled() override { Main::ChangeFPS(false); }
  void Step() override {
    constexpr double m_UpdateShowDeltaTime = 0.3;
    ++m_FrameUpdate;
    double passed = Clock::RealTime() - m_LastUpdateShowTime;
    if (passed < m_UpdateShowDeltaTime) return;
    fpsLabel->text = Str("FPS: ", static_cast<int>(m_FrameUpdate / passed + 0.5));
    m_LastUpdateShowTime = Clock::RealTime();
    m_FrameUpdate = 0;
  }

 private:
  double m_LastUpdateShowTime = 0;
  int m_FrameUpdate = 0;
};
COMPONENT(FPSTest, Component);

// A console: sends typed commands to the game server and has buttons for the most frequent ones.
class GMControl : public Component {
 public:
  CHILD(SceneObject, objGmPanel);
  CHILD(TextInput, inputSendMsg);
  static inline Handle<GMControl> instance;
  void OnGmBtnClicked() { objGmPanel->SetActive(!objGmPanel->ActiveSelf()); }
  void OnSendMsgBtnClicked() {
    auto& command = inputSendMsg->value;
    if (command.empty()) return Log::Error("Please Input content");
    GMCommand::Send(command);
  }
  void ShowFrameRate() {
    auto& overlay = Overlay(FPSTest::instance, "Global/FrameRate", depth)->Owner();
    overlay.SetActive(!std::exchange(showsRate_, !showsRate_));
  }

 private:
  bool showsRate_ = false;
};
COMPONENT(GMControl, Component, OnGmBtnClicked, OnSendMsgBtnClicked, ShowFrameRate);
}  // namespace

void DeveloperTools::Show() { Overlay(GMControl::instance, "Global/DeveloperConsole", depth); }
