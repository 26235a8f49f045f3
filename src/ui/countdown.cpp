/*
 * Counts down in labels by comparing a fixed end with a clock, so uneven frames add no error. The
 * ways to start a count lead to BeginCountDown, which sets the end from the stored duration; Step
 * then renews the text, gives the warning once and reports the end. The derived labels change the
 * wording, fetch the end from the server, or show themselves only while they count.
 */
#include "ui/countdown.h"

#include "core/bounds.h"
#include "core/localization.h"
#include "core/text.h"
#include "core/time.h"
#include "engine/clock.h"
#include "net/data_bus.h"
#include "net/ids.h"
#include "net/server_time.h"
#include "net/system_module.h"
#include "ui/ask_until_told.h"

COMPONENT(UICountDownTimer, Label);
COMPONENT(UITextAndCountDownCtrl, UICountDownTimer);
COMPONENT(UIRefreshTimeCountDownCtrl, UICountDownTimer);
COMPONENT(ShowCountDownCtrl, UICountDownTimer);

namespace {
int64_t TimeOf(UICountDownTimer::TimerType type) {
  return type == UICountDownTimer::SystemTime ? Clock::MonotonicMs() : static_cast<int64_t>(Clock::GameTime() * 1000);
}
}  // namespace

void UICountDownTimer::CountDownTo(int64_t serverTime, VoidDelegate ended) {
  // A time already past gives a negative duration: the label shows zero and the next Step reports
  // the end.
  StartCountDown(serverTime - SystemDataCenter::GetServerTime(), std::move(ended));
}
void UICountDownTimer::StartCountDown(int64_t milliseconds, VoidDelegate ended, TimerType type) {
  type_ = type;
  time_ = milliseconds;
  ended_ = std::move(ended);
  BeginCountDown();
}
void UICountDownTimer::BeginCountDown() {
  // time_ stays unchanged, so a restart runs the full duration again.
  end_ = MUtils::Sum(TimeOf(type_), time_);
  counts_ = true;
  SetText(TextOf(Left()));
}
void UICountDownTimer::SetWarning(int64_t millisecondsLeft, VoidDelegate warning) {
  warningTime_ = millisecondsLeft;
  warning_ = std::move(warning);
}
int64_t UICountDownTimer::Left() const { return std::max<int64_t>(0, end_ - TimeOf(type_)); }

std::string UICountDownTimer::TextOf(int64_t left) const {
  if (text_) return text_(left);
  constexpr int64_t second = 1000, minute = 60 * second, hour = 60 * minute;
  // 3,723,000 ms gives 1, 2 and 3, shown as 01:02:03 by default. Hours aren't capped at a day: 25
  // hours stay 25.
  return FormatTimeLabel(left / hour, left % hour / minute, left % minute / second);
}
std::string UICountDownTimer::FormatTimeLabel(int64_t h, int64_t m, int64_t s) const {
  return MUtils::Format(formatStringKey.empty() ? "{0:00}:{1:00}:{2:00}" : NorvikLocalization::Get(formatStringKey), h, m, s);
}
std::string UITextAndCountDownCtrl::FormatTimeLabel(int64_t h, int64_t m, int64_t s) const {
  return useFormatString ? UICountDownTimer::FormatTimeLabel(h, m, s) : MUtils::Format(formatStringKey, h, m, s);
}

void UICountDownTimer::Step() {
  if (!counts_) return;
  auto left = Left();
  SetText(TextOf(left));
  if (warning_ && !isWarning_ && left <= warningTime_ && left > 0) {
    isWarning_ = true;
    // A copy is called, since the callback may itself replace warning_.
    auto call = warning_;
    call();
  }
  if (left > 0) return;
  // Cleared before the call, or it would stop a count that the callback starts. ended_ is kept for
  // BeginCountDown.
  counts_ = false;
  auto call = ended_;
  if (call) call();  // it may start the next count
}

void UIRefreshTimeCountDownCtrl::OnEnabled() {
  isAsked_ = false;
  DynamicDataCenter::RequestData(EmDataType::SYSTEM_TIME, Bound(this, &UIRefreshTimeCountDownCtrl::RefreshCountDown));
}
void UIRefreshTimeCountDownCtrl::OnDisabled() {
  DynamicDataCenter::RemoveCallBack(EmDataType::SYSTEM_TIME, Bound(this, &UIRefreshTimeCountDownCtrl::RefreshCountDown));
}
void UIRefreshTimeCountDownCtrl::Step() {
  UICountDownTimer::Step();
  // Before the first answer Left() is 0 too, so the first Step already asks. isAsked_ limits this
  // to one request until time is left again.
  if (Left() > 0)
    isAsked_ = false;
  else if (!std::exchange(isAsked_, true))
    AskUntilTold(*this, [] { return SystemCGMessage::CG_Sys_GetTime(true); });
}
void UIRefreshTimeCountDownCtrl::RefreshCountDown(const Args&) {
  // The remaining time is counted from when the message came: with 60 s left then and 5 s passed
  // since, the label starts at 55 s.
  CountDownTo(SystemDataCenter::receiveSerTimeMsgSerTime + SystemDataCenter::refreshCountDown);
}

void ShowCountDownCtrl::StartCountDown(int seconds, VoidDelegate ended) {
  Owner().SetActive(true);
  // Rounds up, so 2001 ms still shows 3 and 0 appears only at the end. It is set before the start,
  // which writes the text at once.
  SetShowTimeFunc([](int64_t left) { return std::to_string((left + 999) / 1000); });
  UICountDownTimer::StartCountDown(
      seconds * 1000,
      [this, ended = std::move(ended)] {
        // Hidden before ended runs, so a count started there stays visible.
        Owner().SetActive(false);
        if (ended) ended();
      },
      EngineTime);
}

std::string TimeWithDays(int64_t milliseconds) {
  constexpr int64_t day = 86400;
  auto seconds = milliseconds / 1000;
  auto time = MUtils::GetTimeString(static_cast<float>(seconds % day));
  // 176,461 seconds are 2 days and 3,661 seconds; only that rest is formatted as a time.
  return seconds < day ? time : Str(seconds / day, NorvikLocalization::Get("Id_General_Day"), " ", time);
}
