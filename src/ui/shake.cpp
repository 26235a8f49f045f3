#include "ui/shake.h"

#include "engine/clock.h"
#include "engine/input.h"
#include "host/motion.h"

COMPONENT(Shake, Component, ResetShake);

void Shake::ResetShake() {
  readyAt_ = 0;
  felt_ = Host::acceleration.x;
}
void Shake::Step() {
  constexpr double pause = 0.5;
  float before = std::exchange(felt_, Host::acceleration.x);
  bool isShaken = felt_ - before > shakeThreshold && Clock::GameTime() >= readyAt_;
  if (!isShaken && !Input::TookKey(Input::Key::Back)) return;
  readyAt_ = Clock::GameTime() + pause;
  if (shaken_) shaken_();
}
