/*
 * Turns drags, inertia, glides and pinches into a view that stays within the background. The first
 * three all end in DragBg, which converts the screen distance with Zoom, clamps it to Reach and
 * hands it to SetCameraPos; that moves the scene and its layers or, on a field, the world camera.
 * Step picks one motion a frame: inertia, else a glide, else an empty drag that only clamps again.
 */
#include "scene/background_drag.h"

#include "core/notices.h"
#include "engine/clock.h"
#include "engine/world/camera.h"
#include "scene/loading_manager.h"

COMPONENT(UIScreenBackgroundDrag, Component, OnDragStart, OnDrag, OnDragEnd, OnZooming);

// On a field, one unit of ground is projected back onto the screen and measured there; without a
// camera or ground, the scene's scale serves instead.
float UIScreenBackgroundDrag::Zoom() const {
  auto* camera = IsField() ? Camera::Tagged("MainCamera") : nullptr;
  auto ground = camera ? camera->ScreenToRay({0, 0}).OnGround() : std::nullopt;
  if (!ground) return Owner().scale.x;
  return camera->WorldToScreen(*ground + glm::vec3(1, 0, 0)).x - camera->WorldToScreen(*ground).x;
}
glm::vec2 UIScreenBackgroundDrag::CameraPos() const {
  // The scene moves against the camera: at scale 2, a scene at x = -100 means a camera at x = 50.
  if (!IsField()) return -glm::vec2(Owner().position) / glm::vec2(Owner().scale);
  auto* camera = Camera::Tagged("MainCamera");
  auto away = camera && fieldMiddle_ ? camera->Owner().position - *fieldMiddle_ : glm::vec3(0);
  return {away.x, away.z};
}

void UIScreenBackgroundDrag::SetCameraPos(glm::vec2 at) {
  if (IsField()) {
    auto* camera = Camera::Tagged("MainCamera");
    if (!camera) return;
    // The first call takes the camera's present place as the middle; until then CameraPos gives 0
    // on a field.
    if (!fieldMiddle_) fieldMiddle_ = camera->Owner().position;
    camera->Owner().position = *fieldMiddle_ + glm::vec3(at.x, 0, at.y);
    return;
  }
  Owner().position = {-at * glm::vec2(Owner().scale), Owner().position.z};
  SetBackgroundPos();
}
void UIScreenBackgroundDrag::SetBackgroundPos() {
  for (auto* layer : Owner().Get<LevelInfo>()->Layers())
    layer->Owner().position = layer->initialLayerPos + glm::vec3(CameraPos().x * layer->moveFactor, 0, 0);
}

glm::vec2 UIScreenBackgroundDrag::Reach() const {
  // Half of what the background has beyond the view: 2000 against 1200 leaves 400 to each side. A
  // background smaller than the view gives 0.
  auto spare = glm::max((Owner().Get<LevelInfo>()->Background() - ViewSize()) / 2.f, 0.f);
  return IsField() ? spare * glm::vec2(1, std::sqrt(2.f)) : glm::vec2(spare.x, 0);
}
bool UIScreenBackgroundDrag::DragBg(glm::vec2 delta) {
  if (!IsField() && sceneType != EmSceneType::MainCity && sceneType != EmSceneType::Club) return false;
  auto reach = Reach();
  auto wanted = CameraPos() - delta / Zoom(), to = glm::clamp(wanted, -reach, reach);
  SetCameraPos(to);
  // One axis with room that wasn't clamped is enough, so reaching an edge sideways doesn't end a
  // motion up or down.
  return (reach.x > 0 && to.x == wanted.x) || (reach.y > 0 && to.y == wanted.y);
}

void UIScreenBackgroundDrag::OnDragStart() {
  if (!IsGliding()) isFingerDown = true;
}
void UIScreenBackgroundDrag::OnDrag(glm::vec2 delta) {
  if (IsGliding() || LoadingManager::IsLoading()) return;
  DragBg(delta);
  sinceStep_ += delta;
  dragInertiaTime = DRAG_INERTIA_TIME;
}

void UIScreenBackgroundDrag::OnZooming(float delta) {
  auto* camera = IsField() ? Camera::Tagged("MainCamera") : nullptr;
  if (!camera || IsGliding() || LoadingManager::IsLoading()) return;
  constexpr float speed = 3;  // fingers that go apart by the screen's width bring the field so much nearer
  auto width = static_cast<float>(Screen::Width());
  auto& limits = *Owner().Get<LevelInfo>();
  if (fieldOfView_ == 0) fieldOfView_ = camera->fieldOfView;
  curZoom = std::clamp(curZoom + speed * delta / (width * width), limits.zoomLowerLimit, limits.zoomUpperLimit);
  // Dividing the tangent, not the angle, makes things curZoom times as large: 60 degrees at zoom 2
  // become about 32.
  camera->fieldOfView = glm::degrees(2 * std::atan(std::tan(glm::radians(fieldOfView_ / 2)) / curZoom));
}

void UIScreenBackgroundDrag::Step() {
  if (sinceStep_ != glm::vec2(0)) dragDir = std::exchange(sinceStep_, {0, 0});
  if (dragInertiaTime > 0 && !isFingerDown) {
    // The step shrinks with the time left: a dragDir of 20 gives 10 at 0.5 seconds and 2 at 0.1.
    auto step = dragDir * dragInertiaTime;
    dragInertiaTime -= Clock::DeltaTime();
    if (!DragBg(step)) dragInertiaTime = 0;
  } else if (IsGliding())
    Glide();
  else
    DragBg({0, 0});  // the window may have changed its shape
}

void UIScreenBackgroundDrag::AutoMove(glm::vec2 by) {
  if (sceneType != EmSceneType::MainCity && sceneType != EmSceneType::PVEBattle) return;
  blocked_ = ForceInputCtrl::ShowForceInputPanel();
  // Zero makes IsGliding true, which shuts out drags and zooming until Glide has counted up to
  // AUTO_MOVE_TIME.
  autoMoveTime = dragInertiaTime = 0;
  autoMoveWay_ = by;
}
void UIScreenBackgroundDrag::Glide() {
  auto share = [](float time) { return 2 * time - time * time; };  // it slows down evenly
  float before = autoMoveTime;
  autoMoveTime = std::min(before + Clock::UnscaledDeltaTime(), AUTO_MOVE_TIME);  // the game may be paused for a lesson
  // The differences add up to the whole way, with 0.75 of it done after half a second. This relies
  // on share reaching 1 at AUTO_MOVE_TIME, which is 1.
  if (!DragBg(-autoMoveWay_ * (share(autoMoveTime) - share(before)))) {
    autoMoveTime = AUTO_MOVE_TIME;
    Log::Info("auto move END");
  }
  if (!IsGliding()) blocked_ = nullptr;
}
// The scene may end during a glide, when the server calls the player away.
void UIScreenBackgroundDrag::OnDisabled() {
  autoMoveTime = AUTO_MOVE_TIME;
  blocked_ = nullptr;
}

std::optional<float> UIScreenBackgroundDrag::IsInCameraView(const Widget::Rect& part) const {
  float half = Screen::Size().x / 2, at = CameraPos().x, end = Reach().x - 2;
  // With half = 500, a part whose left edge is at -600 gives 100, a drag to the right.
  if (part.left < -half - 0.1f) return at <= -end ? std::nullopt : std::optional(-half - part.left);
  if (part.right > half + 0.1f) return at >= end ? std::nullopt : std::optional(half - part.right);
  return std::nullopt;
}
