// How the story begins: a voice in the dark, eyes that open, a room that becomes clear. Then the first fight.
#include "core/common_define.h"
#include "engine/clock.h"
#include "guidance/dialogue/dialogue_logic.h"
#include "guidance/dialogue/ids.h"
#include "guidance/guide/beginners_guide.h"
#include "ui/panel.h"

// Plays the opening of the story. The screen stays dark during a first dialogue, then the eyes
// open with a blink, and a second dialogue leads to the first fight. Each dialogue's callback
// starts the next stage.
class WakeUpInPalacePanel : public UIPanelCtrlBase {
 public:
  SETTING(int, blackScreenDlgId, 0);
  SETTING(int, wakeUpDlgId, 0);
  SETTING(float, openEyeTime, 1.8f);
  CHILD(Sprite, upperLid);
  CHILD(Sprite, lowerLid);
  CHILD(Sprite, veil);  // what is seen is blurred at first

  void _OnOpen(const Args&) override {
    LookOut(0);
    DialogueLogic::PlayDialog(blackScreenDlgId, false, Call(&WakeUpInPalacePanel::WakeUp));
  }
  void CloseClick() override {}

 private:
  // The handle makes the callback do nothing if the panel is gone when the dialogue ends.
  VoidDelegate Call(void (WakeUpInPalacePanel::*next)()) {
    return [self = Handle(this), next] {
      if (self) (self.Get()->*next)();
    };
  }
  void WakeUp() { OpenEyes(); }
  // They blink once.
  Routine OpenEyes() {
    // Steps are capped at 0.04 seconds, so a slow frame can't swallow the blink.
    for (float time = 0; time < openEyeTime; time += std::min(Clock::DeltaTime(), 0.04f)) {
      float share = time / openEyeTime;
      // Opens to 0.35, sinks towards 0.2, then opens fully: share 0.4 gives 0.3, share 0.65 gives
      // 0.5.
      LookOut(share < 0.35f ? share : share < 0.5f ? 0.7f - share : (share - 0.3f) / 0.7f);
      co_await NextFrame();
    }
    LookOut(1);
    DialogueLogic::PlayDialog(wakeUpDlgId, false, Call(&WakeUpInPalacePanel::Begin));
  }
  void Begin() {
    ClosePanel();
    BeginnersGuideLogic::EnterNewbeWave();
  }
  void LookOut(float open) {
    // At 0 the lids meet in the middle; at 1 each has moved half a screen outwards.
    float from = static_cast<float>(upperLid->height) / 2 + open * Screen::Size().y / 2;
    upperLid->Owner().position.y = from;
    lowerLid->Owner().position.y = -from;
    veil->SetAlpha(0.9f * (1 - open));
  }
};
COMPONENT(WakeUpInPalacePanel, UIPanelCtrlBase);
PANEL(WakeUpInPalacePanel, UIPanelDefine::WakeUpInPalacePanel);
