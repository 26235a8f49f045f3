#pragma once
#include "net/data_bus.h"
#include "player/city_buttons.h"
#include "ui/countdown.h"

// A countdown on a function's button. The feature provides the time with COUNTS_DOWN.
class FunctionCountdown : public UICountDownTimer {
 public:
  SETTING(int, functionID, 0);
  SETTING(int64_t, shownWithin, 0);  // milliseconds; the countdown is hidden while more time is left. 0: it is always visible
  SETTING(Color, timelessColor, {1, 1, 1, 1});  // colour in the last hour

  void OnStart() override;
  void Step() override;
  void Refresh();

 private:
  void OnNews(const Args&) { Refresh(); }
};
