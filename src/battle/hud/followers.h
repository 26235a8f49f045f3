#pragma once
#include "engine/scene_object.h"

class Camera;

// Where a place over the ground is seen: as high as on somebody who stands there, for figures are drawn upright, however steeply
// the camera looks down. z is the distance ahead, as in Camera::WorldToScreen.
glm::vec3 SeenUpright(const Camera& camera, glm::vec3 at);

// Keeps its widget over something of the battlefield.
class UIFollowMainCam : public Component {
 public:
  SETTING(bool, checkOverUI, false);  // it may be turned about what it follows, by offetAngle
  SETTING(float, halfWidth, 0);       // with so much on either side it stays on the screen; 0: it may leave it
  void SetFollow(SceneObject* follow, glm::vec3 offset = glm::vec3(0));  // null: it stays where it is
  void SetDeactiveTime(float seconds) { showTimer_ = seconds; }          // seconds until the mark hides by itself; 0: never
  void LateStep() override;

 protected:
  Handle<SceneObject> transFollow;
  float offetAngle = 0;                         // degrees
  static float HandleOffsetAngle(float angle);  // folded into 0 to 90

 private:
  void Place();
  glm::vec3 offset_{0};
  float showTimer_ = 0;
};

// Shows where a place of the battlefield is: over it, or at the edge of the screen with an arrow towards it.
class UIPointToMainCam : public Component {
 public:
  OPTIONAL_CHILD(SceneObject, transArrow);
  // The arrow points to `meant`. Beyond the margin the mark comes a little nearer to the middle of the screen.
  void SetPoint(SceneObject* target, SceneObject* meant, float minDistance = 70, float margin = 70);
  glm::vec3 GetWorldPos() const;  // the place of the ground that lies under the mark
  bool IsOffScreen() const { return isOff_; }
  void LateStep() override;

 private:
  bool isOff_ = false;
  float minDistance_ = 70, margin_ = 70;
  Handle<SceneObject> target_, meant_;
};
