#pragma once
#include "net/data_bus.h"
#include "ui/countdown.h"

// The time that a function's button counts down, which its feature knows:
//   COUNTS_DOWN(94, BeastData, PetDataCenter::WishEnds());    // by the server's clock; 0: nothing to count
// It is asked again with each news of that type, and at the end of the count.
class FunctionCountdown : public UICountDownTimer {
 public:
  SETTING(int, functionID, 0);
  SETTING(int64_t, shownWithin, 0);             // ms; when more is left it isn't seen. 0: it always is
  SETTING(Color, timelessColor, {1, 1, 1, 1});  // in the last hour

  void OnStart() override;
  void Step() override;
  void Refresh();

  static bool EnterCount(int functionID, DataType news, int64_t (*ends)());

 private:
  void OnNews(const Args&) { Refresh(); }
};
#define COUNTS_DOWN(functionID, news, ...)                     \
  [[maybe_unused]] static const bool countsDown_##functionID = \
      FunctionCountdown::EnterCount(functionID, EmDataType::news, [] { return int64_t(__VA_ARGS__); })
