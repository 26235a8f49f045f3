#pragma once
#include "engine/ui/widgets.h"
#include "engine/world/camera.h"

// Lets the player move a scene's camera with one finger, and zoom with two fingers or the mouse wheel.
class CameraChange : public Component {
 public:
  CHILD(Camera, MyCamera);
  OPTIONAL_CHILD(SceneObject, objTrans);  // its position is the displacement of the camera
  SETTING(float, backTime, 0);
  // Moves the camera there within a second, and back after `backtime` seconds.
  void ChangCameraPosition(SceneObject* trans, float backtime);
  static bool IsEnLarge(glm::vec2 oP1, glm::vec2 oP2, glm::vec2 nP1, glm::vec2 nP2) {
    return glm::distance(oP1, oP2) < glm::distance(nP1, nP2);
  }
  void OnScroll(float lines) { Zoom(lines > 0); }
  void OnDrag(glm::vec2 units);
  void Step() override;

 private:
  bool Slide(float direction);  // moves for a second; false: the time is over
  void Zoom(bool isNearer);
  bool moveTo_ = false, moveBack_ = false;
  float time_ = 0;
  glm::vec2 one_{0}, other_{0};  // positions of the two fingers
};
