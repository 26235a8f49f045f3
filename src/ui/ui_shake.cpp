/*
 * Swings the object's rotation between two angles in bursts and holds a resting angle in the
 * pauses. The start methods store the angles, and Step moves the timers on by the frame time.
 */
#include "ui/ui_shake.h"

#include "engine/clock.h"
#include "engine/scene_object.h"

COMPONENT(UIShakeCtrl, Component, StopShake);

void UIShakeCtrl::Turn(glm::vec3 degrees) { Owner().rotation = glm::quat(glm::radians(degrees)); }
void UIShakeCtrl::StartShake(glm::vec3 from, glm::vec3 to, glm::vec3 stayRotation, float once, float burst, float pause) {
  shakeOnceTime = once;
  shakeTime = burst;
  shakeDelayTime = pause;
  StartShakeWithResetPos(from, to, stayRotation);
}
void UIShakeCtrl::StartShakeWithResetPos(glm::vec3 from, glm::vec3 to, glm::vec3 stayRotation) {
  // Clears the timers, so a restart in mid-swing or mid-pause begins at the first angle.
  StopShake();
  from_ = from;
  to_ = to;
  stayRotation_ = stayRotation;
  isShakeing_ = true;
}
void UIShakeCtrl::StopShake() {
  isShakeing_ = false;
  isTo_ = true;
  once_ = burst_ = pause_ = 0;
}
void UIShakeCtrl::Step() {
  float passed = Clock::DeltaTime();
  if (!isShakeing_) return;
  if (pause_ > 0) {
    pause_ -= passed;
    if (pause_ > 0) return;
    isTo_ = true;
    once_ = burst_ = 0;
  }
  burst_ += passed;
  // With the default times, a burst holds at most eight swings (0.4 / 0.05), then the resting
  // angle stays for 1.5 seconds.
  if (burst_ >= shakeTime) {
    pause_ = shakeDelayTime;
    return Turn(stayRotation_);
  }
  once_ += passed;
  float share = GetCurveVal(once_ / shakeOnceTime);
  Turn(isTo_ ? glm::mix(from_, to_, share) : glm::mix(to_, from_, share));
  if (once_ < shakeOnceTime) return;
  once_ = 0;
  isTo_ = !isTo_;
}
