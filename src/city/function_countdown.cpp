#include "city/function_countdown.h"

#include "net/server_time.h"
#include "player/functions.h"

COMPONENT(FunctionCountdown, UICountDownTimer);

namespace {
struct Count {
  DataType news;
  int64_t (*ends)();
};
std::map<int, Count>& Counts() {
  static std::map<int, Count> counts;
  return counts;
}
}  // namespace

bool FunctionCountdown::EnterCount(int functionID, DataType news, int64_t (*ends)()) {
  return Counts().emplace(functionID, Count{news, ends}).second;
}

void FunctionCountdown::OnStart() {
  SetText("");
  auto count = Counts().find(functionID);
  if (count != Counts().end() && RoleDataCenter::IsFunctionOpened(functionID))
    DynamicDataCenter::RequestData(count->second.news, Bound(this, &FunctionCountdown::OnNews), true);
}
void FunctionCountdown::Refresh() {
  int64_t end = Counts().at(functionID).ends();
  if (end > SystemDataCenter::GetServerTime()) return CountDownTo(end, Bound(this, &FunctionCountdown::Refresh));
  StopCountDown();
  SetText("");
}
void FunctionCountdown::Step() {
  UICountDownTimer::Step();
  constexpr int64_t hour = 3600 * 1000;
  bool isShown = IsTime() && (shownWithin == 0 || Left() <= shownWithin);
  color = !isShown ? Color{0, 0, 0, 0} : Left() < hour ? timelessColor : Color{1, 1, 1, 1};
}
