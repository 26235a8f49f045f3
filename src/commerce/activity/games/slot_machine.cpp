/*
 * Turns a row of reels and stops them one after another on the digits of a number. Step() moves
 * the reels in array order during a play. A reel waits in UniformMotion until it has its digit and
 * preNumber has begun to slow down. Play() must come before SetRewardValue(), because BeginPlay()
 * forgets the digit. When no reel moves any more, finished_ goes to the lamps.
 */
#include "commerce/activity/games/slot_machine.h"

#include "engine/clock.h"

COMPONENT(SlotMachineNumberCtrl, Label);
COMPONENT(SlotMachineAnimationCtrl, Component);

void SlotMachineNumberCtrl::BeginPlay() {
  ChangeStatus(Status::SpeedUp);
  hasSlowdown_ = false;
  rewardNumber_.reset();
}
void SlotMachineNumberCtrl::Reset(int digit) {
  ChangeStatus(Status::None);
  at_ = static_cast<float>(digit);
  Show();
}
void SlotMachineNumberCtrl::ManualUpdate(float passed) {
  using enum Status;
  switch (status_) {
    case None:
      return;
    case SpeedUp:
      time_ += passed;
      Turn(passed * uniformSpeed * std::min(time_ / speedUpTime, 1.f));
      if (time_ >= speedUpTime) ChangeStatus(UniformMotion);
      break;
    case UniformMotion:
      if (rewardNumber_ && (!preNumber || preNumber->hasSlowdown_)) time_ += passed;
      Turn(passed * uniformSpeed);
      if (time_ >= uniformMotionTime && rewardNumber_) ChangeStatus(ForcedUniformMotion);
      break;
    case ForcedUniformMotion: {
      float before = std::round(at_);
      Turn(passed * uniformSpeed);
      float digit = std::round(at_);
      // For a reward of 3 the slowdown starts when a 4 comes nearest, since 4 + 9 = 13 shows a 3.
      // Comparing with before catches the change of digit, about half a digit ahead of its centre.
      if (digit == before || (static_cast<int>(digit) + extraSlowDownNumberCount) % 10 != *rewardNumber_) break;
      ChangeStatus(SlowDown);
      hasSlowdown_ = true;
      end_ = digit + static_cast<float>(extraSlowDownNumberCount);
      break;
    }
    case SlowDown: {
      time_ += passed;
      // The extra 0.5 covers that half digit. The curve starts at 2 * 9.5 / 0.95 = 20 digits a
      // second, equal to uniformSpeed; change one of these settings alone and the speed jumps.
      float left = std::max(1 - time_ / slowDownTime, 0.f), way = static_cast<float>(extraSlowDownNumberCount) + 0.5f;
      at_ = end_ - way * left * left;
      if (left == 0) ChangeStatus(None);
    }
  }
  Show();
}
void SlotMachineNumberCtrl::Turn(float digits) { at_ = std::fmod(at_ + digits, 10.f); }
void SlotMachineNumberCtrl::Show() {
  // Half a digit away alpha is 0, so the text changes unseen; within a sixth of a digit it is 1.
  float nearest = std::round(at_), away = at_ - nearest;
  SetText(static_cast<int>(nearest) % 10);
  SetAlpha(std::clamp(1.5f - 3 * std::abs(away), 0.f, 1.f));
  Owner().position.y = away * numberHeight;
}

// At 20 digits a second, 0.04 s is 0.8 of a digit, so the search for the stopping digit can't skip
// one.
float SlotMachineAnimationCtrl::Passed() { return std::min(Clock::DeltaTime(), 0.04f); }
void SlotMachineAnimationCtrl::OnCreate() {
  for (size_t i = 1; i < reels; ++i) numberCtrlArray[i]->preNumber = numberCtrlArray[i - 1];
}
void SlotMachineAnimationCtrl::Reset() {
  isPlaying_ = false;
  int left = initialNumber;
  for (auto& reel : numberCtrlArray) {
    reel->Reset(left % 10);
    left /= 10;
  }
  neonLampAnima->Reset();
}
void SlotMachineAnimationCtrl::Play(VoidDelegate finished) {
  finished_ = std::move(finished);
  isPlaying_ = true;
  for (auto& reel : numberCtrlArray) reel->BeginPlay();
  neonLampAnima->PlayLightPointMove(false);
}
void SlotMachineAnimationCtrl::SetRewardValue(int value) {
  for (auto& reel : numberCtrlArray) {
    reel->SetRewardNumber(value % 10);
    value /= 10;
  }
}
void SlotMachineAnimationCtrl::Step() {
  if (std::exchange(testBtn, false)) Play(nullptr);
  if (std::exchange(testSetValue, false)) SetRewardValue(123);
  if (!isPlaying_) return;
  for (auto& reel : numberCtrlArray) reel->ManualUpdate(Passed());
  isPlaying_ = std::ranges::any_of(numberCtrlArray, [](auto& reel) { return reel->IsPlaying(); });
  if (!isPlaying_) neonLampAnima->PlayTwinkle(finished_);
}
