#include "guidance/guide/idle_tip.h"

#include "engine/clock.h"
#include "engine/input.h"
#include "guidance/guide/beginners_guide.h"
#include "guidance/guide/mount_point.h"
#include "player/role_data_center.h"
#include "staticdata/static_data_center.h"

COMPONENT(IdleTipCtrl, Component);
void IdleTipCtrl::OnEnabled() { touched_ = Clock::RealTime(); }
void IdleTipCtrl::Step() {
  if (Input::PointerHeld()) touched_ = Clock::RealTime();
  auto& constants = StaticDataCenter::GetConstVO()->guide;
  bool isDue = (Clock::RealTime() - touched_) * 1000 >= constants.longTimeNoOperate && BeginnersGuideLogic::IsPlayerFree() &&
               !BeginnersGuideLogic::IsPlaying();
  if (isDue && remindedSince_ != touched_) remindedSince_ = touched_, remind();
  bool isNew = RoleDataCenter::Info().lv < constants.longTimeNoOperate_LevelMax;
  auto* target = isDue && isNew ? BeginnersGuideLogic::GetMountPoint(constants.operateBuildingId) : nullptr;
  instanceEntranceTipObj->SetActive(target);
  if (!target) return;
  constexpr float above = 50, swing = 12;
  auto area = target->Area();
  glm::vec3 at(area.Center().x, area.top + above + swing * std::sin(static_cast<float>(Clock::RealTime()) * 5), 0);
  instanceEntranceTipObj->SetWorldPosition(at);
}
