#include "commerce/activity/games/slot_machine.h"

#include "engine/clock.h"

COMPONENT(SlotMachineAnimationCtrl, Component);

void SlotMachineAnimationCtrl::Reset() {
  running_.Stop();
  stopped_ = reels;
  for (int i = 0; i < reels; ++i) ShowDigit(i, 0);
}
void SlotMachineAnimationCtrl::Play(VoidDelegate finished) {
  finished_ = std::move(finished);
  value_.reset();
  stopped_ = 0;
  running_ = Run();
}
Routine SlotMachineAnimationCtrl::Run() {
  co_await Seconds(1.2f);
  while (!value_) co_await Seconds(0.05f);
  for (int left = *value_; stopped_ < reels; left /= 10) {
    ShowDigit(stopped_++, left % 10);
    co_await Seconds(stopGap);
  }
  finished_();
}
void SlotMachineAnimationCtrl::Step() {
  bool isRolling = stopped_ < reels;
  double now = Clock::RealTime();
  constexpr double roll = 0.06, fast = 0.08, slow = 0.4;
  if (isRolling && now - sinceRoll_ > roll) {
    sinceRoll_ = now, digit_ = (digit_ + 1) % 10;
    for (int i = stopped_; i < reels; ++i) ShowDigit(i, (digit_ + i * 3) % 10);
  }
  if (now - sinceLamp_ < (isRolling ? fast : slow)) return;
  sinceLamp_ = now, lamp_ = (lamp_ + 1) % lamps;
  for (int i = 0; i < lamps; ++i)
    lightLampArray[static_cast<size_t>(i)]->SetAlpha(i == lamp_ || i == (lamp_ + lamps / 2) % lamps ? 1 : 0.25f);
}
