#pragma once
#include "commerce/activity/games/neon_lamps.h"

// A reel. Its digit moves up out of sight while the next one comes from below. It speeds up, turns evenly until it knows its
// digit and the reel before it slows down, and then slows down itself.
class SlotMachineNumberCtrl : public Label {
 public:
  SETTING(float, speedUpTime, 0.8f);          // seconds
  SETTING(float, uniformMotionTime, 0.3f);    // least seconds at full speed, counted once the reel may stop
  SETTING(float, slowDownTime, 0.95f);        // seconds
  SETTING(int, extraSlowDownNumberCount, 9);  // digits that pass while it slows down
  SETTING(float, uniformSpeed, 20);           // digits a second
  SETTING(float, numberHeight, 120);          // distance from one digit to the next
  Handle<SlotMachineNumberCtrl> preNumber;    // the reel that slows down before; none for the first

  void BeginPlay();
  void SetRewardNumber(int digit) { rewardNumber_ = digit; }
  void Reset(int digit);
  bool IsPlaying() const { return status_ != Status::None; }
  void ManualUpdate(float passed);

 private:
  enum class Status { None, SpeedUp, UniformMotion, ForcedUniformMotion, SlowDown };
  void ChangeStatus(Status status) {
    status_ = status;
    time_ = 0;
  }
  void Turn(float digits);
  void Show();
  Status status_ = Status::None;
  float time_ = 0;  // seconds since the reel has come into this status
  float at_ = 0;    // digits that have passed since a 0
  float end_ = 0;
  bool hasSlowdown_ = false;
  std::optional<int> rewardNumber_;
};

// Reels that turn until SetRewardValue() names a number. Then they stop on its digits one after another, the last digit first,
// and the lamps around them blink.
class SlotMachineAnimationCtrl : public Component {
 public:
  static constexpr int reels = 6;
  CHILDREN(SlotMachineNumberCtrl, numberCtrlArray, reels);  // the last digit first
  CHILD(NeonLampAnimation, neonLampAnima);
  SETTING(int, initialNumber, 0);  // shown before the first play
  // For designers of templates: the reels turn, and stop at 123.
  SETTING(bool, testBtn, false);
  SETTING(bool, testSetValue, false);

  static float Passed();  // seconds of this frame; a long one counts as a short one, so that nothing jumps
  void Play(VoidDelegate finished);
  void SetRewardValue(int value);  // call it while the reels turn
  void Reset();
  bool IsPlaying() const { return isPlaying_; }
  void OnCreate() override;
  void Step() override;

 private:
  bool isPlaying_ = false;
  VoidDelegate finished_;
};
