#pragma once
#include "core/common_define.h"
#include "engine/routine.h"
#include "engine/ui/widgets.h"

// Reels that roll until they are told a number, and then stop on its digits one after another, the last digit first. A light runs
// around them.
class SlotMachineAnimationCtrl : public Component {
 public:
  static constexpr int reels = 6, lamps = 12;
  CHILDREN(Label, numberCtrlArray, reels);  // the last digit first
  CHILDREN(Sprite, lightLampArray, lamps);
  SETTING(float, stopGap, 0.45f);  // seconds from one reel's stop to the next

  void Play(VoidDelegate finished);
  void SetRewardValue(int value) { value_ = value; }
  void Reset();
  bool IsPlaying() const { return running_.Running(); }
  void Step() override;

 private:
  Routine Run();
  void ShowDigit(int reel, int digit) { numberCtrlArray[static_cast<size_t>(reel)]->SetText(std::to_string(digit)); }
  Routine running_;
  VoidDelegate finished_;
  std::optional<int> value_;
  int stopped_ = reels;  // so many stand still
  double sinceRoll_ = 0, sinceLamp_ = 0;
  int digit_ = 0, lamp_ = 0;
};
