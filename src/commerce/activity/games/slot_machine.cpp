#include "commerce/activity/games/slot_machine.h"

#include "engine/clock.h"

COMPONENT(SlotMachineNumberCtrl, Label);
COMPONENT(SlotMachineAnimationCtrl, Component);

static float Passed() { return std::min(Clock::DeltaTime(), 0.04f); }  // a long frame doesn't let things jump

void SlotMachineNumberCtrl::Reset(int digit) {
  status_ = Stopped, at_ = static_cast<float>(digit);
  Show();
}
void SlotMachineNumberCtrl::Step() {
  if (!IsPlaying()) return;
  Roll(Passed());
  Show();
}
void SlotMachineNumberCtrl::Roll(float passed) {
  constexpr float speedUpTime = 0.8f;
  constexpr int lastDigits = 9;  // pass while it slows down
  float slowDownTime = 2 * lastDigits / uniformSpeed;
  time_ += passed;
  if (status_ == SlowingDown) {
    float left = std::max(1 - time_ / slowDownTime, 0.f);
    at_ = end_ - lastDigits * left * left;
    if (left == 0) status_ = Stopped;
    return;
  }
  float before = std::floor(at_);
  at_ = std::fmod(at_ + passed * uniformSpeed * std::min(time_ / speedUpTime, 1.f), 10.f);
  float digit = std::floor(at_);
  if (!rewardNumber_ || digit == before || (static_cast<int>(digit) + lastDigits) % 10 != *rewardNumber_) return;
  status_ = SlowingDown, time_ = 0, end_ = digit + lastDigits;
}
void SlotMachineNumberCtrl::Show() {
  constexpr float height = 120;
  float nearest = std::round(at_), away = at_ - nearest;
  SetText(std::to_string(static_cast<int>(nearest) % 10));
  SetAlpha(std::clamp(1.5f - 3 * std::abs(away), 0.f, 1.f));
  Owner().position.y = away * height;
}

void SlotMachineAnimationCtrl::Reset() {
  running_.Stop();
  blink_.reset();
  for (auto& reel : numberCtrlArray) reel->Reset(0);
}
void SlotMachineAnimationCtrl::Play(VoidDelegate finished) {
  finished_ = std::move(finished);
  value_.reset();
  for (auto& reel : numberCtrlArray) reel->BeginPlay();
  running_ = Run();
}
Routine SlotMachineAnimationCtrl::Run() {
  constexpr float atLeast = 1, lit = 1.5f, dark = 0.5f, fade = 0.1f;
  co_await Seconds(atLeast);
  co_await Until([this] { return value_.has_value(); });
  int left = *value_;
  for (auto& reel : numberCtrlArray) {
    reel->SetRewardNumber(left % 10);
    left /= 10;
    co_await Until([&reel] { return !reel->IsRolling(); });
    co_await Seconds(stopGap);
  }
  co_await Until([this] { return !numberCtrlArray.back()->IsPlaying(); });
  for (auto [isLit, seconds] : {std::pair(true, lit), {false, dark}, {true, fade}}) {
    blink_ = isLit;
    co_await Seconds(seconds);
  }
  blink_.reset();
  finished_();
}
void SlotMachineAnimationCtrl::Step() {
  constexpr float fast = 0.08f, slow = 0.4f, fade = 0.1f, dark = 0.25f;
  float passed = Passed();
  sinceLamp_ += passed;
  if (sinceLamp_ > (IsPlaying() ? fast : slow)) sinceLamp_ = 0, lamp_ = (lamp_ + 1) % lamps;
  for (int i = 0; i < lamps; ++i) {
    auto& lamp = *lightLampArray[static_cast<size_t>(i)];
    bool isLit = blink_.value_or(i % (lamps / 2) == lamp_ % (lamps / 2));
    lamp.SetAlpha(std::clamp(lamp.color.a + (isLit ? passed : -passed) / fade, dark, 1.f));
  }
}
