#pragma once
#include "engine/scene_object.h"

class Camera;

// The place on the screen for a point above the ground. Figures are drawn upright, however steeply the camera looks down, and
// this function treats heights in the same way. z is the distance from the camera, as in Camera::WorldToScreen.
glm::vec3 SeenUpright(const Camera& camera, glm::vec3 at);

// Keeps a widget over an object of the battlefield.
class UIFollowMainCam : public Component {
 public:
  SETTING(bool, checkOverUI, false);  // the widget can be turned around the object by offetAngle
  SETTING(float, halfWidth, 0);  // keeps this much to both sides of the widget's centre on the screen; 0: it may leave the screen
  void SetFollow(SceneObject* follow, glm::vec3 offset = glm::vec3(0));  // null: stays where it is
  void SetDeactiveTime(float seconds) { showTimer_ = seconds; }          // hides the widget after this time; 0: never
  void LateStep() override;

 protected:
  Handle<SceneObject> transFollow;
  float offetAngle = 0;                         // degrees
  static float HandleOffsetAngle(float angle);  // maps any angle to 0 to 90 degrees

 private:
  void Place();
  glm::vec3 offset_{0};
  float showTimer_ = 0;
};

// Marks a place of the battlefield. If the place isn't visible, the mark stands at the edge of the screen with an arrow.
class UIPointToMainCam : public Component {
 public:
  OPTIONAL_CHILD(SceneObject, transArrow);
  // The arrow points to `meant`. Outside the margin the mark moves closer to the middle by `minDistance`.
  void SetPoint(SceneObject* target, SceneObject* meant, float minDistance = 70, float margin = 70);
  glm::vec3 GetWorldPos() const;  // the point of the ground under the mark
  bool IsOffScreen() const { return isOff_; }
  void LateStep() override;

 private:
  bool isOff_ = false;
  float minDistance_ = 70, margin_ = 70;
  Handle<SceneObject> target_, meant_;
};
