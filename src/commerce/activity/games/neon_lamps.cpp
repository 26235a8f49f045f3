#include "commerce/activity/games/neon_lamps.h"

#include "commerce/activity/games/slot_machine.h"

COMPONENT(NeonLampAnimation, Component);

void NeonLampAnimation::SetLightLamps(bool areOn, bool atOnce) {
  for (auto& lamp : lamps_) {
    lamp.isOn = areOn;
    if (atOnce) lamp.light = areOn ? 1.f : 0.f;
  }
}
void NeonLampAnimation::Reset() {
  status_ = Status::Idle;
  SetLightLamps(false, true);
}
void NeonLampAnimation::PlayLightPointMove(bool isSlow) {
  status_ = Status::MoveLightPoint;
  SetLightLamps(false, true);
  lamps_[lit_ = 0].isOn = true;
  sinceStep_ = 0;
  ChangeSpeed(isSlow ? lightPointMoveSlowSpeed : lightPointMoveFastSpeed, 0);
}
void NeonLampAnimation::ChangeSpeed(float speed, float seconds) {
  speedFrom_ = std::exchange(speedTo_, speed);
  change_ = 0;
  changeTime_ = seconds;
}
void NeonLampAnimation::MoveLightPoint(float passed) {
  change_ += passed;
  sinceStep_ += passed;
  if (sinceStep_ <= (change_ < changeTime_ ? glm::mix(speedFrom_, speedTo_, change_ / changeTime_) : speedTo_)) return;
  sinceStep_ = 0;
  lamps_[lit_].isOn = false;
  lit_ = (lit_ + 1) % lamps;
  lamps_[lit_].isOn = true;
}
void NeonLampAnimation::PlayTwinkle(VoidDelegate onFinished) {
  status_ = Status::Twinkle;
  SetLightLamps(true, true);
  blinks_ = 0;
  onTwinkleFinished_ = std::move(onFinished);
}
void NeonLampAnimation::Twinkle(float passed) {
  blinks_ += passed;
  float dark = twinkleLightTime + twinkleDarkTime;
  SetLightLamps(blinks_ < twinkleLightTime || blinks_ >= dark, false);
  if (blinks_ < dark + lightenTime) return;
  status_ = Status::Idle;
  auto finished = std::exchange(onTwinkleFinished_, nullptr);
  if (finished) finished();
}
void NeonLampAnimation::Step() {
  if (std::exchange(testLightPointMove, false)) PlayLightPointMove(true);
  if (std::exchange(testTwinkle, false)) PlayTwinkle(nullptr);
  if (std::exchange(testSpeedUp, false)) LightPointMoveSpeedUp();
  if (std::exchange(testSlowDown, false)) LightPointMoveSlowDown();
  float passed = SlotMachineAnimationCtrl::Passed();
  if (status_ == Status::MoveLightPoint) MoveLightPoint(passed);
  if (status_ == Status::Twinkle) Twinkle(passed);
  for (size_t i = 0; i < lamps; ++i) {
    auto& [isOn, light] = lamps_[i];
    light = std::clamp(light + (isOn ? passed / lightenTime : -passed / darkenTime), 0.f, 1.f);
    lightLampArray[i]->SetAlpha(glm::mix(darkAlpha, 1.f, light));
  }
}
