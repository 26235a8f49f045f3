/*
 * Shakes the main camera by swinging its position about the place where it rested. The static
 * functions find the camera and hand converted values to Shake, which sets the first offset;
 * LateStep then turns the offset over until left_ runs out and Reset puts the camera back. A left_
 * below 0 means that nothing shakes.
 */
#include "show/camera_move_effect.h"

#include "engine/clock.h"
#include "engine/world/camera.h"
#include "staticdata/static_data_center.h"

COMPONENT(CameraMoveEffect, Component);

void CameraMoveEffect::ShakeCamera(int type, int range, int duration, float damping) {
  auto* camera = Camera::Tagged("MainCamera");
  if (!camera) return;
  camera->Owner().GetOrAdd<CameraMoveEffect>()->Shake(static_cast<ShakeType>(type), StaticDataCenter::GetPercent(range),
                                                      StaticDataCenter::GetTime(duration), damping);
}
void CameraMoveEffect::ShakeCamera(const SkillControlTemplateVO& skill) {
  static double lastShake = -1;
  // Of several skills at the same real time only the first shakes. Type 0 is tested before, so it
  // doesn't use up the moment.
  if (skill.type == 0 || std::exchange(lastShake, Clock::RealTime()) == Clock::RealTime()) return;
  ShakeCamera(skill.type, skill.range, skill.duration, static_cast<float>(skill.damping));
}

void CameraMoveEffect::Shake(ShakeType type, float range, float seconds, float damping) {
  // During a shake the position is off its rest and must not be taken for it.
  if (left_ < 0) rest_ = Owner().position;
  if (type == ShakeType::None) return Reset();
  auto& camera = *Owner().Get<Camera>();
  // The height that the camera sees, for a perspective one at a distance of rest_'s length: 60
  // degrees at 10 units give about 11.5.
  float height = camera.orthographic ? 2 * camera.orthographicSize : 2 * std::tan(glm::radians(camera.fieldOfView) / 2) * glm::length(rest_);
  float r = range * height;
  constexpr float diagonal = 0.7071f;
  switch (type) {
    case ShakeType::UpDown: offset_ = {0, r}; break;
    case ShakeType::DownUp: offset_ = {0, -r}; break;
    case ShakeType::LeftRight: offset_ = {-r, 0}; break;
    case ShakeType::Round: offset_ = {diagonal * r, diagonal * r}; break;
    default: offset_ = {r, 0};
  }
  type_ = type, left_ = seconds, damping_ = damping / 100, isFirst_ = true;
}
void CameraMoveEffect::Reset() {
  if (left_ >= 0) Owner().position = rest_;
  left_ = -1;
}
void CameraMoveEffect::LateStep() {
  if (left_ < 0) return;
  float passed = Clock::DeltaTime();
  if (passed <= 0) return void(Owner().position = rest_);
  if (left_ == 0) return Reset();
  if (!std::exchange(isFirst_, false)) {
    left_ = std::max(left_ - passed, 0.f);
    // A negative damping lets the swings fade: -500 at 0.02 seconds a step leaves 0.9 of the last
    // one.
    float grows = std::max(1 + damping_ * passed, 0.f);
    if (type_ != ShakeType::Round) offset_ *= -grows;              // swings to the other side
    else if (offset_.x * offset_.y > 0) offset_.x *= -grows;  // or goes through the corners
    else offset_.y *= -grows;
  }
  // Turned with the camera, so that the shake stays in the plane of the picture.
  Owner().position = rest_ + Owner().rotation * glm::vec3(offset_, 0);
}
