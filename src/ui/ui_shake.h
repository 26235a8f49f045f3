#pragma once
#include "engine/component.h"
#include "engine/curve.h"

// Rocks its object: a burst of short swings, a pause, and again until it is stopped. Angles are degrees.
class UIShakeCtrl : public Component {
 public:
  SETTING(float, shakeOnceTime, 0.05f);  // seconds of a swing,
  SETTING(float, shakeTime, 0.4f);       // of a burst,
  SETTING(float, shakeDelayTime, 1.5f);  // and of the pause after it
  Curve animationCurve{{{0, 0, 1, 1}, {1, 1, 1, 1}}};
  void StartShake(glm::vec3 from, glm::vec3 to, glm::vec3 stayRotation, float once, float burst, float pause);
  void StartShakeWithResetPos(glm::vec3 from = {0, 0, -3}, glm::vec3 to = {0, 0, 3}, glm::vec3 stayRotation = glm::vec3(0));
  void StopShake();  // the object keeps its angle
  float GetCurveVal(float time) const { return animationCurve.At(time); }
  void Step() override;

 private:
  void Turn(glm::vec3 degrees);
  glm::vec3 from_{0}, to_{0}, stayRotation_{0};
  bool isShakeing_ = false, isTo_ = false;
  float once_ = 0, burst_ = 0, pause_ = 0;
};
