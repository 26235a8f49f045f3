/*
 * Shows a bobbing mark over a mount point once the player has touched nothing for the configured
 * time. Each step renews the time of the last touch, checks that the guide is idle, then chooses a
 * mount point by the kind of tip and places the mark above or beside it.
 */
#include "guidance/guide/idle_tip.h"

#include "engine/clock.h"
#include "engine/input.h"
#include "guidance/guide/beginners_guide.h"
#include "guidance/guide/mount_point.h"
#include "player/role_data_center.h"
#include "pve/campaign/wave_detail_panel.h"
#include "staticdata/static_data_center.h"

COMPONENT(IdleTipCtrl, Component);
void IdleTipCtrl::OnEnabled() { touched_ = Clock::RealTime(); }
int IdleTipCtrl::WhereToGo() const {
  auto& constants = StaticDataCenter::GetConstVO()->guide;
  if (tipType == TipType::InstanceEntrance)
    return RoleDataCenter::Info().lv < constants.longTimeNoOperate_LevelMax ? constants.operateBuildingId : 0;
  auto& level = FbWaveDetailPanel::instance;
  return level && level->returnMapEffect->ActiveSelf() ? constants.operateBuildingId01 : 0;
}
void IdleTipCtrl::Step() {
  if (Input::PointerHeld()) touched_ = Clock::RealTime();
  auto& constants = StaticDataCenter::GetConstVO()->guide;
  bool isDue = (Clock::RealTime() - touched_) * 1000 >= constants.longTimeNoOperate && BeginnersGuideLogic::IsPlayerFree() &&
               !BeginnersGuideLogic::IsPlaying();
  // The time of the last touch identifies the idle period, so the reminder stays quiet until a new
  // touch changes it.
  if (isDue && tipType == TipType::InstanceEntrance && remindedSince_ != touched_) {
    remindedSince_ = touched_;
    remind();
  }
  int place = isDue ? WhereToGo() : 0;
  auto* target = place > 0 ? BeginnersGuideLogic::GetMountPoint(place) : nullptr;
  instanceEntranceTipObj->SetActive(target);
  if (!target) return;
  auto area = target->Area();
  // Swings between 38 and 62 units from the edge of the area.
  float away = 50 + 12 * std::sin(static_cast<float>(Clock::RealTime()) * 5);
  glm::vec2 at = beside ? glm::vec2(area.left - away, area.Center().y) : glm::vec2(area.Center().x, area.top + away);
  instanceEntranceTipObj->SetWorldPosition(glm::vec3(at, 0));
}
