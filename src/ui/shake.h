#pragma once
#include "core/common_define.h"
#include "engine/scene_object.h"

// Notices that the player shakes the phone. The back key does the same, for devices that nobody can shake.
class Shake : public Component {
 public:
  SETTING(float, shakeThreshold, 2);  // a rise of the acceleration within a frame that counts as shaking
  void SetHandler(VoidDelegate shaken) { shaken_ = std::move(shaken); }
  void SetHandlerAndMsg(SceneObject* handler, const std::string& triggerMsg);  // an operation of an object
  void ShakePhone();                                                           // as if it were shaken
  void OnEnabled() override { ResetShake(); }
  void Step() override;
  void ResetShake();

 private:
  float felt_ = 0;
  double readyAt_ = 0;
  VoidDelegate shaken_;
};
