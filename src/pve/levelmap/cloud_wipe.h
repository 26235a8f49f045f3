#pragma once
#include "engine/ui/widgets.h"

// Two clouds close over the map, which changes behind them, and part again.
class FbLevelChangeAnimation : public Component {
 public:
  static constexpr int ANIM_WIDTH_MAX = 4700, ANIM_WIDTH_MIN = 2048, SPEED_WIDTH_MAX_PER_FRAME = 150;
  static constexpr float TIME_CLOSE_WAIT = 0.4f, ANIM_SPEED = 6000;
  enum State { STATE_NONE, STATE_CLOSE, STATE_OPEN, STATE_CLOSE_WAIT };

  CHILD(Widget, objYunLeft);
  CHILD(Widget, objYunRight);
  bool canOpen = false;  // the clouds stay closed until this is set
  void PlayCloseAnimation();
  void SetState(State to);
  void AnimOpenOver() { SetState(STATE_NONE); }
  void Step() override;

  State state = STATE_NONE;

 private:
  void SetWidth(int width);
  float timer = 0;
};
