/*
 * Covers the map by widening two cloud pictures frame by frame, holds them closed, then narrows
 * and hides them. The hold ends once canOpen is set from outside and TIME_CLOSE_WAIT has passed,
 * and the panel is refreshed just before the clouds part.
 */
#include "pve/levelmap/cloud_wipe.h"

#include "engine/clock.h"
#include "pve/levelmap/level_map_panel.h"

COMPONENT(FbLevelChangeAnimation, Component, PlayCloseAnimation);

void FbLevelChangeAnimation::SetState(State to) {
  state = to;
  timer = 0;
}
void FbLevelChangeAnimation::SetWidth(int width) {
  for (auto& cloud : {objYunLeft.Get(), objYunRight.Get()}) {
    cloud->width = width;
    cloud->Owner().SetActive(state != STATE_NONE);
  }
}
void FbLevelChangeAnimation::PlayCloseAnimation() {
  canOpen = false;
  SetState(STATE_CLOSE);
  SetWidth(ANIM_WIDTH_MIN);
}
void FbLevelChangeAnimation::Step() {
  if (state == STATE_NONE) return;
  timer += Clock::DeltaTime();
  // A frame of 0.05 seconds would give 300, which the cap cuts to 150.
  int step = std::min(static_cast<int>(Clock::DeltaTime() * ANIM_SPEED), SPEED_WIDTH_MAX_PER_FRAME);
  int width = objYunLeft->width;
  if (state == STATE_CLOSE) {
    if (width + step >= ANIM_WIDTH_MAX) SetState(STATE_CLOSE_WAIT);
    SetWidth(std::min(width + step, ANIM_WIDTH_MAX));
  } else if (state == STATE_CLOSE_WAIT && timer > TIME_CLOSE_WAIT && canOpen) {
    if (UIFbLevelPanel::instance) UIFbLevelPanel::instance->RefreshData();
    SetState(STATE_OPEN);
  } else if (state == STATE_OPEN) {
    // The state changes first because SetWidth hides the clouds in STATE_NONE.
    if (width - step <= ANIM_WIDTH_MIN) SetState(STATE_NONE);
    SetWidth(std::max(width - step, ANIM_WIDTH_MIN));
  }
}
