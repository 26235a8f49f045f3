/*
 * Keeps a club's joining condition, a mode and a lowest level, and shows it in two labels. A form
 * fills it with SetData, the arrows change it through ChangeType and ChangeLevel, and the form
 * reads limitType and limitLevel back. Every change ends in Show, so labels and values agree.
 */
#include "club/hall/join_condition.h"

#include "club/hall/club_data_center.h"
#include "core/localization.h"
#include "core/text.h"
#include "staticdata/shared/functions.h"
#include "staticdata/static_data_center.h"

using namespace ClubDataCenter;
using NorvikLocalization::Get;

COMPONENT(ClubJoinSettingCtrl, Component, OnPrevTypeClick, OnNextTypeClick, OnLocalize);
COMPONENT(ClubLevelArrow, Component, OnClick, OnPress);

namespace {
int LowestLevel() {  // the level at which clubs open for a player
  constexpr int clubs = 47;
  auto row = NewFunctionTemplateVODataCenter::GetTemplateVO(clubs, true);
  // Without a row in the table the range starts at level 1.
  return row ? row->openLv : 1;
}
int HighestLevel() { return StaticDataCenter::GetConstVO()->role.playerEnd; }
}  // namespace

void ClubJoinSettingCtrl::SetData(int type, int level) {
  limitType = type;
  // Anything below the range is raised to its start: if clubs open at level 20, both -1 and 5
  // become 20, while 35 stays.
  limitLevel = level == -2 ? HighestLevel() : std::max(level, LowestLevel());
  Show();
}
void ClubJoinSettingCtrl::SetHints(TextInput* nameInput, TextInput* contentInput) {
  clubNameInput_ = nameInput;
  clubContentInput_ = contentInput;
  OnLocalize();
}
// Also runs when the language changes. The inputs may be missing, since the control works without
// SetHints.
void ClubJoinSettingCtrl::OnLocalize() {
  if (clubNameInput_) clubNameInput_->placeholder = Get("ClubJoinSetting_createNameDef");
  if (clubContentInput_) clubContentInput_->placeholder = Get("ClubJoinSetting_createContentDef");
  Show();
}
void ClubJoinSettingCtrl::ChangeType(int by) {
  constexpr int types = 3;
  // Modes count from 1, so they are shifted to 0 for the remainder. Adding types keeps it from
  // going negative: from 1 a step of -1 gives (0 - 1 + 3) % 3 + 1 = 3.
  limitType = (limitType - 1 + by + types) % types + 1;
  Show();
}
// A step that would pass an end of the range stops there. The next one goes to the other end.
void ClubJoinSettingCtrl::ChangeLevel(int by) {
  if (limitType == FORBIDDEN_ANYONE_ENTER) return;
  int lowest = LowestLevel(), highest = HighestLevel();
  // With a highest level of 100, a step of 10 from 95 stops at 100, and the next one lands on the
  // lowest level.
  if (by > 0)
    limitLevel = limitLevel >= highest ? lowest : std::min(limitLevel + by, highest);
  else
    limitLevel = limitLevel <= lowest ? highest : std::max(limitLevel + by, lowest);
  Show();
}
void ClubJoinSettingCtrl::Show() {
  labelLimitType->SetText(Get(limitType == ALLOW_ANYONE_ENTER ? "ClubJoinSetting_Everybody"
                              : limitType == NEED_APPLY       ? "ClubJoinSetting_Check"
                                                              : "ClubJoinSetting_Nobody"));
  labelLimitLv->SetText(MUtils::Format("Lv.{0}{1}", limitLevel, Get("ID_General_AtLeast")));
}

void ClubLevelArrow::OnPress(bool down) {
  constexpr float pause = 1 / 3.f;
  // Cancelled on press and on release, so repeats can't pile up. A press shorter than the pause
  // leaves just the single step of OnClick.
  CancelCalls(&ClubLevelArrow::OnRepeat);
  if (down) CallLater(&ClubLevelArrow::OnRepeat, pause, pause);
}
void ClubLevelArrow::Change(int by) {
  if (auto* setting = Owner().GetInParents<ClubJoinSettingCtrl>()) setting->ChangeLevel(by);
}
