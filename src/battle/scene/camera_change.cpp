/*
 * Turns drags, two-finger distances and the wheel into moves and zoom of MyCamera, and slides it
 * by a given displacement. ChangCameraPosition only sets the state; Step then runs the slide,
 * counts `backTime` down and runs the slide again with the opposite sign.
 */
#include "battle/scene/camera_change.h"

#include "engine/clock.h"
#include "engine/fingers.h"

COMPONENT(CameraChange, Component, OnDrag, OnScroll);

void CameraChange::ChangCameraPosition(SceneObject* trans, float backtime) {
  objTrans = trans;
  backTime = backtime;
  moveTo_ = true;
}
void CameraChange::OnDrag(glm::vec2 units) {
  constexpr float speed = 5 * 0.02f;
  // Moves against the drag, so that the scene follows the finger.
  MyCamera->Owner().position -= glm::vec3(units * speed, 0);
}
void CameraChange::Step() {
  if (auto fingers = Input::Fingers(); fingers.size() > 1 && (fingers[0] != one_ || fingers[1] != other_)) {
    Zoom(IsEnLarge(one_, other_, fingers[0], fingers[1]));
    one_ = fingers[0];
    other_ = fingers[1];
  }
  if (moveTo_) moveTo_ = Slide(1);
  if (backTime > 0) {
    // Counts from the request, not from the end of the first slide: with 3, the way back begins
    // after about 3 s.
    backTime -= Clock::DeltaTime();
    moveBack_ = backTime <= 0;
  }
  if (moveBack_) moveBack_ = Slide(-1);
}
bool CameraChange::Slide(float direction) {
  if (!objTrans) return false;
  float passed = Clock::DeltaTime();
  auto& camera = MyCamera->Owner();
  // Each frame adds its share of the displacement, along the camera's own axes; in one second this
  // comes to about the whole.
  camera.position += camera.rotation * objTrans->WorldPosition() * (passed * direction);
  time_ += passed;
  if (time_ < 1) return true;
  time_ = 0;
  return false;
}
void CameraChange::Zoom(bool isNearer) {
  constexpr float narrowest = 30, widest = 50;
  if (isNearer && MyCamera->fieldOfView >= narrowest) --MyCamera->fieldOfView;
  if (!isNearer && MyCamera->fieldOfView <= widest) ++MyCamera->fieldOfView;
}

namespace {
// Copies the position and the field of view of the main camera.
class CameraFollowCamera : public Component {
 public:
  void LateStep() override {
    auto *own = Owner().Get<Camera>(), *main = Camera::Tagged("MainCamera");
    if (!own || !main || own == main) return;
    Owner().SetWorldPosition(main->Owner().WorldPosition());
    own->orthographicSize = main->orthographicSize;
  }
};
COMPONENT(CameraFollowCamera, Component);
}  // namespace
