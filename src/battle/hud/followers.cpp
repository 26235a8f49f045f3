#include "battle/hud/followers.h"

#include "engine/clock.h"
#include "engine/screen.h"
#include "engine/world/camera.h"

COMPONENT(UIFollowMainCam, Component);
COMPONENT(UIPointToMainCam, Component);

glm::vec3 SeenUpright(const Camera& camera, glm::vec3 at) {
  glm::vec3 foot{at.x, 0, at.z};
  auto seen = camera.WorldToScreen(foot);
  float zoom = camera.WorldToScreen(foot + camera.Owner().WorldRotation() * glm::vec3(1, 0, 0)).x - seen.x;
  return {seen.x, seen.y + at.y * zoom, seen.z};
}

void UIFollowMainCam::SetFollow(SceneObject* follow, glm::vec3 offset) {
  transFollow = follow, offset_ = offset;
  Place();
}
void UIFollowMainCam::Place() {
  auto* camera = Camera::Tagged("MainCamera");
  if (!camera || !transFollow) return;
  auto at = SeenUpright(*camera, transFollow->WorldPosition() + offset_);
  Owner().SetWorldPosition({at.x, at.y, 0});
}
void UIFollowMainCam::LateStep() {
  if (showTimer_ > 0 && (showTimer_ -= Clock::DeltaTime()) <= 0) return Owner().SetActive(false);
  Place();
}

void UIPointToMainCam::SetPoint(SceneObject* target) {
  target_ = target;
  LateStep();
}
void UIPointToMainCam::LateStep() {
  auto* camera = Camera::Tagged("MainCamera");
  if (!camera || !target_) return;
  constexpr float margin = 110, aside = 0.8f;
  auto edge = Screen::Size() / 2.f - margin;
  auto seen = camera->WorldToScreen(target_->WorldPosition());
  glm::vec2 place = glm::clamp(glm::vec2(seen) * (seen.z < 0 ? -1.f : 1.f), -edge, edge);
  isOff_ = seen.z < 0 || place != glm::vec2(seen);
  Owner().SetWorldPosition({place, 0});
  Owner().scale = glm::vec3(isOff_ ? aside : 1);
  if (!transArrow) return;
  auto way = isOff_ ? glm::vec2(seen) - place : glm::vec2(0, -1);  // the arrow's picture points down
  transArrow->rotation = glm::angleAxis(std::atan2(way.x, -way.y), glm::vec3(0, 0, 1));
}
