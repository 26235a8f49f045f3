/*
 * Turns the place of an imagined camera into the position and scale of the map. Step does at most
 * one thing a frame: a focus, its cancelling, or the fitting to a changed screen. Both movements
 * go through SetCameraPos, which holds the camera at the edges and may make the panel change the
 * chapter. Drags aren't applied here but sent to evtReceiver. Init reads maxChapterID, so the
 * panel must have set it before.
 */
#include "pve/levelmap/map_camera.h"

#include "engine/clock.h"
#include "engine/input.h"
#include "engine/screen.h"
#include "pve/levelmap/level_map_panel.h"
#include "ui/anim_center.h"

COMPONENT(FbLevelMapCameraControl, Component, OnDragStart, OnDrag, OnDragEnd);
COMPONENT(FbMouseHover, Component);
COMPONENT(FbMapScreenAdapttion, Component, AdapteToScreen);

// Picks the distance at which the view is exactly one map wide: a 1920 x 1080 screen gives a half
// height of 540 and z = -540 * 2.41421, about -1304.
void FbLevelMapCameraControl::AdaptToScreen(float) {
  lastScreen_ = Screen::Size();
  mapViewSize = {mapSize.x, mapSize.x * lastScreen_.y / lastScreen_.x};
  cameraPos.z = -0.5f * mapViewSize.y * DIST_TO_VIEW_HEIGHT;
  cameraDefaultPos = cameraPos;
  Show();
}
Widget::Rect FbLevelMapCameraControl::CalculateCameraViewRect(glm::vec3 at) const {
  float halfHeight = -at.z * VIEW_HEIGHT_TO_DIST, halfWidth = halfHeight * lastScreen_.x / std::max(lastScreen_.y, 1.f);
  return {at.x - halfWidth, at.y - halfHeight, at.x + halfWidth, at.y + halfHeight};
}
// Moves and scales the map as a camera would show it.
void FbLevelMapCameraControl::Show() {
  // Before the first fitting z is 0 and would divide by zero. Nearer means larger: at 0.8 of the
  // usual distance the scale is 1.25.
  if (!map || cameraPos.z == 0) return;
  float scale = cameraDefaultPos.z / cameraPos.z;
  map->position = glm::vec3(-cameraPos.x * scale, -cameraPos.y * scale, 0);
  map->scale = glm::vec3(scale, scale, 1);
}

void FbLevelMapCameraControl::Init() {
  if (lastScreen_.x == 0) AdaptToScreen();
  SetMapView(0, false, false);
  // Map 0 is centred at 0, so its left edge is also that of the whole row: 3 chapters of width
  // 1920 reach from -960 to 4800.
  totalMapViewRect = curMapViewRect;
  totalMapViewRect.right = totalMapViewRect.left + static_cast<float>(FbLevelMapView::view->maxChapterID) * mapViewSize.x;
}
void FbLevelMapCameraControl::SetMapView(int curIndex, bool left, bool right) {
  float middle = static_cast<float>(curIndex) * mapViewSize.x;
  curMapViewRect = {middle - mapViewSize.x / 2, -mapViewSize.y / 2, middle + mapViewSize.x / 2, mapViewSize.y / 2};
  leftMapViewRect = left ? curMapViewRect.Moved({-mapViewSize.x, 0}) : Widget::Rect{};
  rightMapViewRect = right ? curMapViewRect.Moved({mapViewSize.x, 0}) : Widget::Rect{};
}
void FbLevelMapCameraControl::ResetCameraPos() {
  cameraPos = glm::vec3(curMapViewRect.Center(), cameraPos.z);
  Show();
}
int FbLevelMapCameraControl::SetCameraPos(glm::vec3 pos, bool clampAtLocal) {
  auto& limit = clampAtLocal ? curMapViewRect : totalMapViewRect;
  // This is the view asked for, before any correction. The chapter change below needs it, as the
  // corrected view may never get that far.
  auto seen = CalculateCameraViewRect(pos);
  int held = Nowhere;
  cameraPos = pos;
  if (seen.left < limit.left) {
    cameraPos.x = limit.left + seen.Width() / 2;
    held = Left;
  } else if (seen.right > limit.right) {
    cameraPos.x = limit.right - seen.Width() / 2;
    held = Right;
  }
  if (seen.top > limit.top) {
    cameraPos.y = limit.top - seen.Height() / 2;
    held |= Top;
  } else if (seen.bottom < limit.bottom) {
    cameraPos.y = limit.bottom + seen.Height() / 2;
    held |= Bottom;
  }
  Show();
  // When the player has dragged the map until the neighbouring chapter fills the view, the map changes to that chapter.
  constexpr float near = 10;
  auto* panel = UIFbLevelPanel::instance.Get();
  // An absent neighbour has an empty rect and fails the width test. Beside map 0 the next one
  // begins at 960: a left edge at 951 changes the chapter, one at 949 doesn't yet.
  if (panel && rightMapViewRect.Width() > 1 && std::abs(seen.left - rightMapViewRect.left) < near) panel->OnBtnNextUnitClicked();
  if (panel && leftMapViewRect.Width() > 1 && std::abs(seen.right - leftMapViewRect.right) < near) panel->OnBtnPreUnitClicked();
  return held;
}
bool FbLevelMapCameraControl::MoveCamera(glm::vec2 delta) {
  int held = SetCameraPos(cameraPos + glm::vec3(delta, 0), false);
  return !((held & (Left | Right)) && (held & (Top | Bottom)));
}

void FbLevelMapCameraControl::FocusTo(glm::vec3 focusPos, VoidDelegate callback) {
  // hasFocused stays set after the movement has ended, until StepCancel clears it, so a second
  // focus can't start from the nearer place.
  if (hasFocused) return;
  hasFocused = true;
  isFocusTo = true;
  startPos = cameraPos;
  moveDelta = {focusPos.x - startPos.x, focusPos.y - startPos.y, 0};
  timer = 0;
  moveToFocusEndCallback = std::move(callback);
}
void FbLevelMapCameraControl::CancelFocus(VoidDelegate callback) {
  isCancelFocus = true;
  timer = 0;
  cancelFocusEndCallback = std::move(callback);
}
void FbLevelMapCameraControl::StepFocus(float seconds) {
  timer += seconds;
  auto at = startPos + moveDelta * moveCurve.At(std::min(timer / moveTime, 1.f));
  at.z = cameraDefaultPos.z * (1 - (1 - nearFocus) * focusCurve.At(std::min(timer / focusTime, 1.f)));
  SetCameraPos(at, true);
  if (timer < moveTime || timer < focusTime) return;
  // Taken out before the call, so that a callback set meanwhile isn't lost. The callback may call
  // CancelFocus: isFocusTo is cleared right after it, and the way back starts with the next frame.
  auto done = std::exchange(moveToFocusEndCallback, nullptr);
  if (done) done();
  isFocusTo = false;
}
void FbLevelMapCameraControl::StepCancel(float seconds) {
  timer += seconds;
  float back = focusCurve.At(std::min(timer / cancelFocusTime, 1.f));
  // Halfway back, z is 0.8 + 0.2 * 0.5 = 0.9 of the usual distance. As the view widens, the limits
  // push it back inside the chapter.
  SetCameraPos({cameraPos.x, cameraPos.y, cameraDefaultPos.z * (nearFocus + (1 - nearFocus) * back)}, true);
  if (timer < cancelFocusTime) return;
  auto done = std::exchange(cancelFocusEndCallback, nullptr);
  if (done) done();
  isCancelFocus = hasFocused = false;
}
// A changed screen waits until a movement has ended, because the fitting resets the distance that
// the movement works with. lastScreen_ keeps the difference until then.
void FbLevelMapCameraControl::Step() {
  constexpr float longest = 0.04f;  // a slow frame slows the movement down, so that it doesn't jump
  float seconds = std::min(Clock::DeltaTime(), longest);
  if (isFocusTo)
    StepFocus(seconds);
  else if (isCancelFocus)
    StepCancel(seconds);
  else if (lastScreen_ != Screen::Size())
    AdaptToScreen();
}

bool FbLevelMapCameraControl::MayDrag() const { return evtReceiver && enableDrag && !RoleDataCenter::isGuided(); }
void FbLevelMapCameraControl::OnDragStart() {
  if (evtReceiver && !RoleDataCenter::isGuided()) evtReceiver->Tell("OnDragStartEvent");
}
void FbLevelMapCameraControl::OnDrag(glm::vec2 units) {
  // Negated because pulling the map to the right moves the camera to the left.
  if (MayDrag() && !isFocusTo && !isCancelFocus) evtReceiver->Tell("OnDragEvent", Store(-units));
}
void FbLevelMapCameraControl::OnDragEnd() {
  if (MayDrag()) evtReceiver->Tell("OnDragEndEvent");
}

void FbMouseHover::Step() {
  auto* widget = Owner().Get<Widget>();
  bool isHover = widget && widget->WorldRect().Contains(Screen::ToUi(Input::Pointer()));
  if (mIsHover != isHover) {
    mIsHover = isHover;
    OnHoverStateChange(isHover);
  }
}
void FbMouseHover::OnHoverStateChange(bool isHover) {
  // Remembered once, before the first rise, so that leaving halfway returns to the real place and
  // repeated hovering doesn't add up.
  if (!home_) home_ = Owner().position;
  UIAnimCenter::StartAnim(this, &Owner(), *home_ + glm::vec3(0, isHover ? rise : 0, 0), CurveMethod::Pos_EaseOut,
                          UIAnimCenter::DEFAULT_ANIM_TIME);
}

void FbMapScreenAdapttion::AdapteToScreen() {
  auto width = static_cast<int>(Screen::Size().x);
  // Multiplied before dividing, since 3 / 4 alone is 0 in whole numbers: a width of 1920 gives a
  // height of 1440.
  mapTex->SetSize(width, width * 3 / 4);
}
