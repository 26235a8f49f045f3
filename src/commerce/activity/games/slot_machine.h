#pragma once
#include "core/common_define.h"
#include "engine/routine.h"
#include "engine/ui/widgets.h"

// A reel. Its digit moves up out of sight while the next one comes from below.
class SlotMachineNumberCtrl : public Label {
 public:
  SETTING(float, uniformSpeed, 20);  // digits a second
  void BeginPlay() { status_ = Rolling, time_ = 0, rewardNumber_.reset(); }
  void SetRewardNumber(int digit) { rewardNumber_ = digit; }  // it slows down once that comes round
  void Reset(int digit);
  bool IsRolling() const { return status_ == Rolling; }
  bool IsPlaying() const { return status_ != Stopped; }
  void Step() override;

 private:
  void Roll(float passed);
  void Show();
  enum { Stopped, Rolling, SlowingDown } status_ = Stopped;
  float time_ = 0, at_ = 0, end_ = 0;  // digits that have passed since the last 0
  std::optional<int> rewardNumber_;
};

// Reels that roll until they are told a number, and then stop on its digits one after another, the last digit first. A light runs
// around them; all lamps blink when the number stands.
class SlotMachineAnimationCtrl : public Component {
 public:
  static constexpr int reels = 6, lamps = 12;
  CHILDREN(SlotMachineNumberCtrl, numberCtrlArray, reels);  // the last digit first
  CHILDREN(Sprite, lightLampArray, lamps);
  SETTING(float, stopGap, 0.3f);  // seconds from one reel to the next, at least

  void Play(VoidDelegate finished);
  void SetRewardValue(int value) { value_ = value; }
  void Reset();
  bool IsPlaying() const { return running_.Running(); }
  void Step() override;

 private:
  Routine Run();
  Routine running_;
  VoidDelegate finished_;
  std::optional<int> value_;
  std::optional<bool> blink_;  // all lamps are lit, or dark
  float sinceLamp_ = 0;
  int lamp_ = 0;
};
