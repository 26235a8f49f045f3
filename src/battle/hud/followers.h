#pragma once
#include "engine/scene_object.h"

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
  void LateStep() override;

 private:
  Handle<SceneObject> target_;
};
