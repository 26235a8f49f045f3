#pragma once
#include "net/data_bus.h"
#include "player/city_buttons.h"
#include "ui/countdown.h"

// The time that a function's button counts down: what its feature says with COUNTS_DOWN.
class FunctionCountdown : public UICountDownTimer {
 public:
  SETTING(int, functionID, 0);
  SETTING(int64_t, shownWithin, 0);             // ms; when more is left it isn't seen. 0: it always is
  SETTING(Color, timelessColor, {1, 1, 1, 1});  // in the last hour

  void OnStart() override;
  void Step() override;
  void Refresh();

 private:
  void OnNews(const Args&) { Refresh(); }
};
