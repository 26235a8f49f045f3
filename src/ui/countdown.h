#pragma once
#include "core/common_define.h"
#include "engine/ui/widgets.h"

// A label that counts down: 01:59:59, or in a sentence of its own.
//   timer->CountDownTo(activity.endTime, Bound(this, &UIShopPanel::Refresh));
class UICountDownTimer : public Label {
 public:
  enum TimerType { SystemTime, EngineTime };  // EngineTime stands still while the game is paused
  static constexpr int64_t DayTime = 24 * 3600 * 1000;
  // A text of the language with places for hours, minutes and seconds.
  SETTING(std::string, formatStringKey, "");

  void CountDownTo(int64_t serverTime, VoidDelegate ended = nullptr);
  void StartCountDown(int64_t milliseconds, VoidDelegate ended = nullptr, TimerType type = SystemTime);
  void SetWarning(int64_t millisecondsLeft, VoidDelegate warning);  // called only once, even if the countdown starts again
  void SetShowTimeFunc(std::function<std::string(int64_t millisecondsLeft)> text) { text_ = std::move(text); }
  void BeginCountDown();  // starts the same countdown again
  void StopCountDown() { counts_ = false; }
  bool IsTime() const { return counts_; }
  int64_t Left() const;
  void Step() override;

 protected:
  virtual std::string FormatTimeLabel(int64_t h, int64_t m, int64_t s) const;

 private:
  std::string TextOf(int64_t left) const;
  TimerType type_ = SystemTime;
  bool counts_ = false, isWarning_ = false;
  int64_t time_ = 0, end_ = 0;  // the duration, and the end on the clock of type_
  int64_t warningTime_ = 0;
  VoidDelegate ended_, warning_;
  std::function<std::string(int64_t)> text_;
};

// A countdown in a sentence, which the template itself may contain.
class UITextAndCountDownCtrl : public UICountDownTimer {
 public:
  SETTING(bool, useFormatString, true);  // true: formatStringKey is the key of a text; false: it is the text

 protected:
  std::string FormatTimeLabel(int64_t h, int64_t m, int64_t s) const override;
};

std::string TimeWithDays(int64_t milliseconds);  // for SetShowTimeFunc: "2d01:01:01"

// Counts down to the daily reset.
class UIRefreshTimeCountDownCtrl : public UICountDownTimer {
 public:
  void OnEnabled() override;
  void OnDisabled() override;
  void Step() override;  // asks for the server's time once the countdown is over

 private:
  void RefreshCountDown(const Args&);
  bool isAsked_ = false;
};

// 3, 2, 1: whole seconds of game time, seen only while they run.
class ShowCountDownCtrl : public UICountDownTimer {
 public:
  void StartCountDown(int seconds, VoidDelegate ended);
};
