// How long the player may still play today, where the law limits it. Only shown here: the game server ends the game.
#include "net/messages.h"
#include "ui/countdown.h"

class WallowUIPanel : public Component {
 public:
  CHILD(SceneObject, objWallow18);  // the age mark
  CHILD(UICountDownTimer, wallowCountDownTimer);
  CHILD(Label, labTips);
  static inline Handle<WallowUIPanel> instance;
  void OnCreate() override {
    instance = this;
    ClearStatus();
  }
  void OnWallowRefreshTime(int64_t milliseconds) {
    wallowCountDownTimer->Owner().SetActive(true);
    wallowCountDownTimer->color = {1, 1, 1};
    wallowCountDownTimer->StartCountDown(milliseconds, [self = Handle(this)] {
      if (self) self->wallowCountDownTimer->color = {1, 0, 0};
    });
  }
  void ClearStatus() {
    labTips->Owner().SetActive(false);
    wallowCountDownTimer->Owner().SetActive(false);
    objWallow18->SetActive(false);
  }
};
COMPONENT(WallowUIPanel, Component);

struct GC_Get_LoginTime_Msg {
  int32_t feedback = 0;
  int64_t loginTime = 0;  // ms that are left
  Extension extension;
};
static void GC_Get_LoginTime(const GC_Get_LoginTime_Msg& message) {
  if (WallowUIPanel::instance) WallowUIPanel::instance->OnWallowRefreshTime(message.loginTime);
}

MESSAGES(PlayTimeGCMessage);
void PlayTimeGCMessage::CollectObservers() { On(13027, GC_Get_LoginTime); }
