// How long the player may still play today, where the law limits it. Only shown here: the game server ends the game.
#include "core/per_player.h"
#include "engine/clock.h"
#include "net/messages.h"
#include "player/functions_listed.h"
#include "ui/countdown.h"

namespace {
struct PlayTime {
  int64_t endsAt = 0;  // on the clock for intervals; 0: the server has set no limit
};
PerPlayer<PlayTime> playTime;
}  // namespace

// It stands on the city's screen, which is made anew after each fight.
class WallowUIPanel : public Component {
 public:
  CHILD(SceneObject, objWallow18);  // the age mark
  CHILD(UICountDownTimer, wallowCountDownTimer);
  CHILD(Label, labTips);
  static inline Handle<WallowUIPanel> instance;
  void OnCreate() override {
    instance = this;
    ClearStatus();
    if (playTime->endsAt > 0) OnWallowRefreshTime(std::max<int64_t>(playTime->endsAt - Clock::MonotonicMs(), 0));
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
  static void OnRefreshWallowIcon() {
    if (instance) instance->ClearStatus();
  }
};
COMPONENT(WallowUIPanel, Component);
ANSWERS(RoleDataCenter::functionsListed, WallowUIPanel::OnRefreshWallowIcon);

struct GC_Get_LoginTime_Msg {
  static constexpr int16_t wireId = 13027;
  int32_t feedback = 0;
  int64_t loginTime = 0;  // ms that are left
  Extension extension;
};
static void GC_Get_LoginTime(const GC_Get_LoginTime_Msg& message) {
  constexpr int64_t longest = int64_t{1} << 40;
  auto left = std::clamp<int64_t>(message.loginTime, 0, longest);
  playTime->endsAt = Clock::MonotonicMs() + left;
  if (WallowUIPanel::instance) WallowUIPanel::instance->OnWallowRefreshTime(left);
}

MESSAGES(PlayTimeGCMessage);
void PlayTimeGCMessage::CollectObservers() { On(GC_Get_LoginTime); }
