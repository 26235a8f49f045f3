/*
 * Shows a press on a building by shrinking it, and passes presses and delayed clicks to the
 * current level manager, if any.
 */
#include "scene/building.h"

#include "scene/game_state.h"
#include "scene/level_manager.h"

COMPONENT(IrregularObject, Component, OnPress, OnClick);

void IrregularObject::OnPress(bool down) {
  if (down) Main::SetGameSpeed(1);
  if (auto* level = Main::GetLevelManager()) level->OnBuildingPress(this, down);
  // The release waits a moment, so that even a quick tap is seen.
  if (down)
    SetBorder(1);
  else
    CallLater(&IrregularObject::HideBorder, 0.1f);
}
void IrregularObject::OnFunClick() {
  if (auto* level = Main::GetLevelManager()) level->OnBuildingClick();
}
// Strength 1 gives a scale of 0.97.
void IrregularObject::SetBorder(float strength) { Owner().scale = glm::vec3(1 - 0.03f * strength); }
void IrregularObject::SetLockStatus(bool isLocked) {
  if (auto* picture = Owner().Get<Widget>()) picture->color = isLocked ? Color{0.56f, 0.58f, 0.72f, 1} : Color{};
}
