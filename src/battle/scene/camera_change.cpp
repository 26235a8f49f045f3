// What a scene's cameras may carry. Only scenes name it.
#include "engine/clock.h"
#include "engine/ui/widgets.h"
#include "engine/world/camera.h"

namespace {
// Lets the player move a camera with one finger and zoom with two, or with the wheel.
class CameraChange : public Component {
 public:
  CHILD(Camera, MyCamera);
  OPTIONAL_CHILD(SceneObject, objTrans);  // how far it slides, as a place
  SETTING(float, backTime, 0);
  void ChangCameraPosition(SceneObject* trans, float backtime) {
    objTrans = trans;
    backTime = backtime;
    moveTo_ = true;
  }
  static bool IsEnLarge(glm::vec2 oP1, glm::vec2 oP2, glm::vec2 nP1, glm::vec2 nP2) {
    return glm::distance(oP1, oP2) < glm::distance(nP1, nP2);
  }
  void Pinch(glm::vec2 one, glm::vec2 other) {
    Zoom(IsEnLarge(vecOnePoint_, vecTwoPoint_, one, other));
    vecOnePoint_ = one;
    vecTwoPoint_ = other;
  }
  void OnScroll(float lines) { Zoom(lines > 0); }
  void OnDrag(glm::vec2 units) {
    constexpr float speed = 5 * 0.02f;
    MyCamera->Owner().position -= glm::vec3(units * speed, 0);
  }
  void Step() override {
    if (moveTo_) moveTo_ = Slide(1);
    if (backTime > 0) {
      backTime -= Clock::DeltaTime();
      moveBack_ = backTime <= 0;
    }
    if (moveBack_) moveBack_ = Slide(-1);
  }

 private:
  bool Slide(float direction) {  // for a second; false when it is over
    if (!objTrans) return false;
    float passed = Clock::DeltaTime();
    auto& camera = MyCamera->Owner();
    camera.position += camera.rotation * objTrans->WorldPosition() * (passed * direction);
    time_ += passed;
    if (time_ < 1) return true;
    time_ = 0;
    return false;
  }
  void Zoom(bool isNearer) {
    constexpr float narrowest = 30, widest = 50;
    if (isNearer && MyCamera->fieldOfView >= narrowest) --MyCamera->fieldOfView;
    if (!isNearer && MyCamera->fieldOfView <= widest) ++MyCamera->fieldOfView;
  }
  bool moveTo_ = false, moveBack_ = false;
  float time_ = 0;
  glm::vec2 vecOnePoint_{0}, vecTwoPoint_{0};
};
COMPONENT(CameraChange, Component, OnDrag, OnScroll);

// Goes where the main camera goes, and sees as much.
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
