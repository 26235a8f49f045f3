// Shows how long the player may still play today, where the law limits it. The game server ends the game, not the client.
#include "core/per_player.h"
#include "net/messages.h"
#include "player/functions_listed.h"
#include "ui/countdown.h"

static PerPlayer<std::optional<Countdown>> playTime;  // empty: the server has set no limit

// Part of the city's screen, which is created again after each fight.
class WallowUIPanel : public Component {
 public:
  CHILD(SceneObject, objWallow18);  // the sign with the minimum age
  CHILD(UICountDownTimer, wallowCountDownTimer);
  CHILD(Label, labTips);
  static inline Handle<WallowUIPanel> instance;
  void OnCreate() override {
    instance = this;
    ClearStatus();
    if (*playTime) OnWallowRefreshTime((*playTime)->Left());
  }
  void OnWallowRefreshTime(int64_t milliseconds) {
    wallowCountDownTimer->Owner().SetActive(true);
    wallowCountDownTimer->color = {1, 1, 1};
    wallowCountDownTimer->StartCountDown(milliseconds, Bound(this, [this] { wallowCountDownTimer->color = {1, 0, 0}; }));
  }
  void ClearStatus() {
    labTips->Owner().SetActive(false);
    wallowCountDownTimer->Owner().SetActive(false);
    objWallow18->SetActive(false);
  }
  static void OnRefreshWallowIcon() {
    if (instance) instance->ClearStatus();
  }
};
COMPONENT(WallowUIPanel, Component);
ANSWERS(RoleDataCenter::functionsListed, WallowUIPanel::OnRefreshWallowIcon);

struct GC_Get_LoginTime_Msg {
  static constexpr int16_t wireId = 13027;
  int32_t feedback = 0;
  Countdown loginTime;
  Extension extension;
};
static void GC_Get_LoginTime(const GC_Get_LoginTime_Msg& message) {
  *playTime = message.loginTime;
  if (WallowUIPanel::instance) WallowUIPanel::instance->OnWallowRefreshTime(message.loginTime.Left());
}

MESSAGES(PlayTimeGCMessage);
void PlayTimeGCMessage::CollectObservers() { On(GC_Get_LoginTime); }
