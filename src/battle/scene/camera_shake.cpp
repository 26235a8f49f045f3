/*
 * Shakes the camera tagged MainCamera through a component that is added to it on first use.
 * ShakeCamera sets the state, LateStep changes the offset from frame to frame, and Show places the
 * camera at `rest_` plus this offset until End puts it back to `rest_`.
 */
#include "battle/scene/camera_shake.h"

#include "engine/clock.h"
#include "engine/world/camera.h"
#include "staticdata/battle/skills.h"
#include "staticdata/static_data_center.h"
#include "staticdata/world/pvp_show.h"

COMPONENT(CameraMoveEffect, Component);

void CameraMoveEffect::ShakeCamera(int type, int range, int duration, float damping) {
  auto* camera = Camera::Tagged("MainCamera");
  if (!camera) return;
  auto& shake = *camera->Owner().GetOrAdd<CameraMoveEffect>();
  if (type == None) return shake.End();
  constexpr float percent = 0.01f, half = 0.7071f;
  float most = StaticDataCenter::GetPercent(range) * 2 * camera->orthographicSize;
  // A shake that starts during another keeps the old `rest_`; the current position contains an
  // offset and would leave the camera displaced at the end.
  if (!shake.isRunning_) shake.rest_ = shake.shownAt_ = shake.Owner().position;
  shake.isRunning_ = shake.isFirst_ = true;
  shake.time_ = StaticDataCenter::GetTime(duration);
  shake.damping_ = damping * percent;
  shake.isRound_ = type == Round;
  shake.offset_ = most * (type == UpDown      ? glm::vec2(0, 1)
                          : type == DownUp    ? glm::vec2(0, -1)
                          : type == LeftRight ? glm::vec2(-1, 0)
                          : type == Round     ? glm::vec2(half, half)
                                              : glm::vec2(1, 0));
}
void CameraMoveEffect::ShakeCamera(const PvpShowTemplateVO& show) {
  if (show.shockType != None)
    ShakeCamera(show.shockType, show.shockRange, show.shockDuration, static_cast<float>(show.shockDamping));
}
void CameraMoveEffect::ShakeCamera(const SkillControlTemplateVO& skill) {
  static int lastFrame = -1;
  // `lastFrame` is shared by all skills: if several ask in one frame, the first one shakes.
  if (skill.type == None || lastFrame == Clock::FrameCount()) return;
  lastFrame = Clock::FrameCount();
  ShakeCamera(skill.type, skill.range, skill.duration, static_cast<float>(skill.damping));
}
void CameraMoveEffect::SetOffset(glm::vec3 offset) {
  auto* camera = Camera::Tagged("MainCamera");
  if (!camera) return;
  auto& self = *camera->Owner().GetOrAdd<CameraMoveEffect>();
  self.beforeOffset_ = self.Owner().position;
  self.Owner().position += offset;
}
void CameraMoveEffect::ResetOffset() {
  auto* camera = Camera::Tagged("MainCamera");
  auto* self = camera ? camera->Owner().Get<CameraMoveEffect>() : nullptr;
  if (!self || !self->beforeOffset_) return;
  self->End();
  self->Owner().position = *self->beforeOffset_;
  self->beforeOffset_.reset();
}
void CameraMoveEffect::End() {
  if (!isRunning_) return;
  Show({0, 0});
  isRunning_ = false;
}
void CameraMoveEffect::Show(glm::vec2 offset) {
  if (Owner().position != shownAt_) rest_ = Owner().position;  // something else has moved the camera since the last frame
  shownAt_ = rest_ + Owner().rotation * glm::vec3(offset, 0);
  Owner().position = shownAt_;
}
// Moves the camera to the other side in each frame, or along a circle.
void CameraMoveEffect::LateStep() {
  if (!isRunning_) return;
  float passed = Clock::DeltaTime();
  // While time stands still the camera rests, but the remaining time and the offset are kept, and
  // the shake goes on afterwards.
  if (passed <= 0) return Show({0, 0});
  if (time_ <= 0) return End();
  if (!isFirst_) {
    time_ = std::max(time_ - passed, 0.f);
    // `damping_` is a change per second, negative for a weakening shake: -2 and a frame of 0.05 s
    // give 0.9, so an offset of 1 becomes -0.9, then 0.81. The limit of 0 keeps a long frame from
    // turning the sign.
    float grown = std::max(1 + damping_ * passed, 0.f);
    // Round changes the sign of one axis at a time: from (+, +) to (-, +), (-, -), (+, -) and
    // back.
    if (!isRound_)
      offset_ *= -grown;
    else if ((offset_.x > 0) == (offset_.y > 0))
      offset_.x *= -grown;
    else
      offset_.y *= -grown;
  }
  isFirst_ = false;
  Show(offset_);
}
