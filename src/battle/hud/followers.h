#pragma once
#include "engine/scene_object.h"

class Camera;

// Where a place over the ground is seen: as high as on somebody who stands there, for figures are drawn upright, however steeply
// the camera looks down. z is the distance ahead, as in Camera::WorldToScreen.
glm::vec3 SeenUpright(const Camera& camera, glm::vec3 at);

// Keeps its widget over something of the battlefield.
class UIFollowMainCam : public Component {
 public:
  void SetFollow(SceneObject* follow, glm::vec3 offset = glm::vec3(0));  // null: it stays where it is
  void SetDeactiveTime(float seconds) { showTimer_ = seconds; }          // until it hides; 0: never
  void LateStep() override;

 protected:
  Handle<SceneObject> transFollow;

 private:
  void Place();
  glm::vec3 offset_{0};
  float showTimer_ = 0;
};

// Shows where a place of the battlefield is: over it, or at the edge of the screen with an arrow towards it.
class UIPointToMainCam : public Component {
 public:
  OPTIONAL_CHILD(SceneObject, transArrow);
  void SetPoint(SceneObject* target);
  glm::vec3 GetWorldPos() const { return target_ ? target_->WorldPosition() : glm::vec3(0); }
  bool IsOffScreen() const { return isOff_; }
  void LateStep() override;

 private:
  bool isOff_ = false;
  Handle<SceneObject> target_;
};
