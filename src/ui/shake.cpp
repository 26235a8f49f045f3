/*
 * Compares the acceleration along x with that of the frame before and calls the handler on a sharp
 * rise or the back key.
 */
#include "ui/shake.h"

#include "engine/clock.h"
#include "engine/input.h"
#include "host/motion.h"

COMPONENT(Shake, Component, ResetShake, ShakePhone);

void Shake::ResetShake() {
  readyAt_ = 0;
  felt_ = Host::acceleration.x;
}
void Shake::SetHandlerAndMsg(SceneObject* handler, const std::string& triggerMsg) {
  SetHandler([handler = Handle(handler), triggerMsg] {
    if (handler) handler->Tell(triggerMsg, {});
  });
}
void Shake::ShakePhone() {
  constexpr double pause = 0.5;
  readyAt_ = Clock::GameTime() + pause;
  if (shaken_) shaken_();
}
void Shake::Step() {
  float before = std::exchange(felt_, Host::acceleration.x);
  // The pause after a call holds back shakes only; the back key calls again at once.
  bool isShaken = felt_ - before > shakeThreshold && Clock::GameTime() >= readyAt_;
  if (isShaken || Input::TookKey(Input::Key::Back)) ShakePhone();
}
