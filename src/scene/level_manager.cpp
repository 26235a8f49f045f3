/*
 * Keeps the building that was pressed until the click, which takes it out and passes its name and
 * function to the scene's own handler.
 */
#include "scene/level_manager.h"

#include "scene/building.h"
#include "scene/level_info.h"

COMPONENT(LevelManagerBase, Component);

void LevelManagerBase::OnBuildingPress(IrregularObject* building, bool isPress) {
  if (isPress) currentPressSceneObj_ = building;
}
void LevelManagerBase::OnBuildingClick() {
  // Emptied first, so that a second click without a new press does nothing.
  auto pressed = std::exchange(currentPressSceneObj_, nullptr);
  if (pressed) OnBuildingFunctionCall(pressed->buldingName, pressed->functionID);
}

LevelInfo* LevelManagerBase::levelInfo() {
  if (!levelInfo_) levelInfo_ = LevelInfo::instance;
  return levelInfo_;
}
