/*
 * Both widgets turn a point of the battlefield into a place on the screen, measured from its
 * middle, and do so again in every LateStep. SetFollow and SetPoint also place the widget at once.
 * Without a main camera or a target it stays where it is.
 */
#include "battle/hud/followers.h"

#include "engine/clock.h"
#include "engine/screen.h"
#include "engine/world/camera.h"

COMPONENT(UIFollowMainCam, Component);
COMPONENT(UIPointToMainCam, Component);

glm::vec3 SeenUpright(const Camera& camera, glm::vec3 at) {
  glm::vec3 foot{at.x, 0, at.z};
  auto seen = camera.WorldToScreen(foot);
  // One unit to the camera's right shows how large a world unit is at the foot. With a foot at y
  // 100 and a zoom of 1.5, a height of 40 ends at 160.
  float zoom = camera.WorldToScreen(foot + camera.Owner().WorldRotation() * glm::vec3(1, 0, 0)).x - seen.x;
  return {seen.x, seen.y + at.y * zoom, seen.z};
}

void UIFollowMainCam::SetFollow(SceneObject* follow, glm::vec3 offset) {
  transFollow = follow;
  offset_ = offset;
  offetAngle = 0;
  Place();
}
void UIFollowMainCam::Place() {
  auto* camera = Camera::Tagged("MainCamera");
  if (!camera || !transFollow) return;
  auto whom = transFollow->WorldPosition();
  if (!checkOverUI) {
    glm::vec2 place(SeenUpright(*camera, whom + offset_));
    float edge = Screen::Size().x / 2 - halfWidth;
    if (halfWidth > 0) place.x = std::clamp(place.x, -edge, edge);
    return Owner().SetWorldPosition(glm::vec3(place, 0));
  }
  constexpr float longer = 0.3f, right = 90;
  auto offset = offset_;
  // The further the widget is turned, the longer its distance, up to 30 percent at 90 degrees. At
  // 45 degrees an offset of -140 becomes -161.
  offset.y *= 1 + HandleOffsetAngle(std::abs(offetAngle)) / right * longer;
  glm::vec2 center(SeenUpright(*camera, whom)), place(SeenUpright(*camera, whom + offset));
  auto turned = glm::angleAxis(glm::radians(offetAngle), glm::vec3(0, 0, 1)) * glm::vec3(place - center, 0);
  Owner().SetWorldPosition(glm::vec3(center, 0) + turned);
}
// 120 gives 60, and 200 gives 20. Negative angles come back unchanged, so Place passes the
// absolute value.
float UIFollowMainCam::HandleOffsetAngle(float angle) {
  if (angle > 360) angle = std::fmod(angle, 360.f);
  if (angle > 180) angle = std::fmod(angle, 180.f);
  return angle > 90 ? 90 - std::fmod(angle, 90.f) : angle;
}
void UIFollowMainCam::LateStep() {
  if (showTimer_ > 0) {
    showTimer_ -= Clock::DeltaTime();
    if (showTimer_ <= 0) return Owner().SetActive(false);
  }
  Place();
}

void UIPointToMainCam::SetPoint(SceneObject* target, SceneObject* meant, float minDistance, float margin) {
  target_ = target;
  meant_ = meant;
  minDistance_ = minDistance;
  margin_ = margin;
  LateStep();
}
glm::vec3 UIPointToMainCam::GetWorldPos() const {
  auto* camera = Camera::Tagged("MainCamera");
  auto ground = camera ? camera->ScreenToRay(glm::vec2(Owner().WorldPosition())).OnGround() : std::nullopt;
  return ground.value_or(glm::vec3(0));
}
void UIPointToMainCam::LateStep() {
  auto* camera = Camera::Tagged("MainCamera");
  if (!camera || !target_) return;
  constexpr float aside = 0.8f;
  auto edge = Screen::Size() / 2.f - margin_;
  auto seen = camera->WorldToScreen(target_->WorldPosition());
  // Points behind the camera are projected mirrored, so the sign is turned to get the right side.
  glm::vec2 place = glm::vec2(seen) * (seen.z < 0 ? -1.f : 1.f);
  isOff_ = seen.z < 0 || glm::any(glm::greaterThan(glm::abs(place), edge));
  // With an edge of 570, a target at x 600 puts the mark at 530, and one at 1000 puts it at 570.
  if (isOff_) place = glm::clamp(place - glm::normalize(place) * minDistance_, -edge, edge);
  Owner().SetWorldPosition({place, 0});
  Owner().scale = glm::vec3(isOff_ ? aside : 1);
  if (!transArrow || !meant_) return;
  auto way = glm::vec2(camera->WorldToScreen(meant_->WorldPosition())) - place;
  if (glm::length(way) < 1) way = {0, -1};  // the mark lies exactly on the place, so the arrow points down
  // Without rotation the arrow points down. A way to the right gives 90 degrees, counterclockwise.
  transArrow->rotation = glm::angleAxis(std::atan2(way.x, -way.y), glm::vec3(0, 0, 1));
}
