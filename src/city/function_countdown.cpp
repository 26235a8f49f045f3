/*
 * Shows the time left on a function's button. OnStart asks for the feature's news if the function
 * is open, the news leads to Refresh, which starts or ends the count, and Step chooses the colour.
 */
#include "city/function_countdown.h"

#include "net/server_time.h"
#include "player/functions.h"

COMPONENT(FunctionCountdown, UICountDownTimer);

void FunctionCountdown::OnStart() {
  SetText("");
  auto* count = CityButtons::CountOf(functionID);
  if (count && RoleDataCenter::IsFunctionOpened(functionID))
    DynamicDataCenter::RequestData(count->news, Bound(this, &FunctionCountdown::OnNews), true);
}
void FunctionCountdown::Refresh() {
  int64_t end = CityButtons::CountOf(functionID)->ends();
  if (end > SystemDataCenter::GetServerTime()) return CountDownTo(end, Bound(this, &FunctionCountdown::Refresh));
  StopCountDown();
  SetText("");
}
void FunctionCountdown::Step() {
  UICountDownTimer::Step();
  constexpr int64_t hour = 3600 * 1000;
  bool isShown = IsTime() && (shownWithin == 0 || Left() <= shownWithin);
  // Hides the text by making it transparent, so the count goes on unseen.
  color = !isShown ? Color{0, 0, 0, 0} : Left() < hour ? timelessColor : Color{1, 1, 1, 1};
}
