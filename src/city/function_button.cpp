/*
 * Decides which buttons the city offers, arranges them and carries out their clicks. A group
 * compares each button's present state with the one at its last refresh, once a second. If one
 * differs, all are refreshed and Reposition gives out the places anew. The flags isFunctionEnabled
 * and isShowed are what the two classes share: the first reserves a place, the second makes the
 * button visible there. Flights are only noted by FlyTo and carried out by the button's own Step.
 */
#include "city/function_button.h"

#include <set>

#include "engine/clock.h"
#include "player/functions.h"
#include "player/go_to.h"
#include "player/role_data_center.h"
#include "staticdata/shared/functions.h"
#include "ui/audio_mgr.h"

COMPONENT(FunctionBtnCtrl, Component, OnClick);
COMPONENT(FunctionBtnGroupCtrl, Component);

namespace {
// IsEnabled refuses these before it looks at anything else, so an open function doesn't bring them
// back.
const std::set<int> never = {Functions::FirstRecharge, Functions::Recharge, Functions::Vip, 127, 128, 129, 615, 616, 617};
const std::set<int> onlyByRule = {  // buttons that don't depend on an open function
    Functions::Activity, Functions::MaterialExchange, Functions::BestSell,  Functions::GoldList,        Functions::HugeAward,
    Functions::Feedback, Functions::YearBoss,         Functions::ThorPower, Functions::NextNewFunction, Functions::MysteryLand};

// Whether the button gets a place now. That depends on its function and on the player's level.
bool IsOffered(const FunctionBtnCtrl& button) {
  if (FunctionOpenMgr::CheckFunctionOffByGM(button.functionID) || !button.IsEnabled()) return false;
  // Function 0 has no row, and a button without a row has no minimum level. With functionShowLv 20
  // a button is missing at level 19 and offered at 20.
  auto row = button.functionID > 0 ? NewFunctionTemplateVODataCenter::GetTemplateVO(button.functionID) : nullptr;
  return !row || RoleDataCenter::Info().lv >= row->functionShowLv;
}
}  // namespace

bool FunctionBtnCtrl::IsEnabled() const {
  return !never.contains(functionID) && (onlyByRule.contains(functionID) || RoleDataCenter::IsFunctionOpened(functionID)) &&
         CityButtons::HasSomethingToShow(functionID);
}

void FunctionBtnCtrl::Refresh() {
  // wasOffered must be set together with the flags. Otherwise the group's Step would find a
  // difference each second and rearrange everything again.
  isFunctionEnabled = isShowed = wasOffered = IsOffered(*this);
  if (firstRechargeDisplay) firstRechargeDisplay->SetActive(!isFirstChargeDone());
  if (normalDisplay) normalDisplay->SetActive(isFirstChargeDone());
}

void FunctionBtnCtrl::OnCreate() {
  // Checked at creation, so that a mistyped panel appears in the log even if nobody clicks the
  // button.
  if (!opens.empty() && !LeadsSomewhere(opens))
    Log::Error(Str("a button of the city opens ", opens, ", but there is no such panel"));
}
void FunctionBtnCtrl::OnClick() {
  if (!RoleDataCenter::IsFunctionOpenedAndShowTips(functionID)) return;
  AudioMgr::PlaySound(AudioMgr::AUDIOID_BUTTON);
  if (!opens.empty()) return static_cast<void>(GoToPanel(opens));
  // The search begins at the button's own object and goes up to the root. The nearest one that
  // knows the operation takes the click.
  for (auto* above = &Owner(); above; above = above->Parent())
    if (above->Tell(calls)) return;
  Log::Error(Str("no component above the button has the operation ", calls));
}

void FunctionBtnCtrl::FlyTo(glm::vec3 position, bool visibleAtEnd) {
  flyTarget_ = position;
  visibleAtEnd_ = visibleAtEnd;
  flyStartTime_ = Clock::RealTime();
  flying_ = true;
}
void FunctionBtnCtrl::StandAt(glm::vec3 position) {
  flying_ = false;
  Owner().position = position;
}
void FunctionBtnCtrl::Step() {
  if (!flying_) return;
  constexpr float duration = 0.3f;
  auto share = std::min(1.0f, static_cast<float>(Clock::RealTime() - flyStartTime_) / duration);
  // Mixes from the present position, not from the start, so the button is fast at first and slows
  // down. After 0.1 s it has covered 1/3 of the way; after another 0.1 s it covers 2/3 of the
  // rest, which makes 7/9. At share 1 it is exactly at its target.
  Owner().position = glm::mix(Owner().position, flyTarget_, share);
  if (share < 1) return;
  flying_ = false;
  Owner().SetActive(visibleAtEnd_);
}

void FunctionBtnGroupCtrl::Step() {
  if (Clock::RealTime() < nextLook_) return;
  nextLook_ = Clock::RealTime() + 1;
  // Buttons that are always shown are left out, because the refresh skips them too and their
  // difference would never vanish. One difference is enough, as the call refreshes the whole
  // group.
  for (auto* button : Buttons())
    if (!button->isAlwaysShow && IsOffered(*button) != button->wasOffered) return SetBtnStatusWithOpenedFunctionData();
}

void FunctionBtnGroupCtrl::Reposition(bool unFloding) {
  using enum Arrangement;
  bool toLeft = arrangeMethod == RightLeftAndTopBottom || arrangeMethod == RightLeftAndBottomTop;
  bool down = arrangeMethod == LeftRightAndTopBottom || arrangeMethod == RightLeftAndTopBottom;
  // With the default sizes, left to right and top to bottom, a step is (120, -130). The third
  // button of the second row then stands at (240, -130).
  glm::vec2 step{(btnWidth + btnGap) * (toLeft ? -1 : 1), (btnHeight + lineGap) * (down ? -1 : 1)};
  size_t row = 0;
  auto ofRow = [&](const std::vector<int>& design, int otherwise) {
    // The last number holds for all further rows: {5, 4} gives rows of 5, 4, 4 and so on. An empty
    // list must be caught first, since size() - 1 would wrap around.
    return design.empty() ? otherwise : design[std::min(row, design.size() - 1)];
  };
  int column = ofRow(rowBegins, 0);
  for (auto* button : Buttons()) {
    bool visible = button->isShowed || button->isAlwaysShow, isAway = isFloded && button->isShowed;
    // A button whose function isn't enabled uses up no place. One that is enabled but not shown
    // goes on and leaves a gap.
    if (!button->isFunctionEnabled && !button->isAlwaysShow) {
      button->Owner().SetActive(false);
      continue;
    }
    glm::vec3 place(step.x * static_cast<float>(column), step.y * static_cast<float>(row), 0);
    if (visible && unFloding)
      button->FlyTo(place, true);
    else
      button->StandAt(isAway ? FoldedPlace() : place);
    button->Owner().SetActive(visible && !isAway);
    constexpr int endless = 1000;
    ++column;
    // The free places at the beginning count towards the row's length: a row of 5 that begins at 2
    // has room for three buttons.
    if (column < ofRow(arrangementDesign, endless)) continue;
    ++row;
    column = ofRow(rowBegins, 0);
  }
}

FunctionBtnCtrl* FunctionBtnGroupCtrl::GetFunctionBtn(int functionID) const {
  for (auto* button : Buttons())
    if (button->functionID == functionID) return button;
  return nullptr;
}
FunctionBtnCtrl* FunctionBtnGroupCtrl::GetFunctionBtnByName(const std::string& name) const {
  for (auto* button : Buttons())
    if (button->btnName == name) return button;
  return nullptr;
}

bool FunctionBtnGroupCtrl::EnableBtn(int functionID, bool enable, bool show) {
  auto* button = GetFunctionBtn(functionID);
  if (!button) return false;
  if (FunctionOpenMgr::CheckFunctionOffByGM(functionID))
    button->isShowed = false;
  else if (enable != button->isFunctionEnabled && !button->isAlwaysShow) {
    button->isFunctionEnabled = enable;
    button->isShowed = show && Enabled();
    Reposition(false);
  }
  // True means that the group has this button, not that something changed.
  return true;
}
bool FunctionBtnGroupCtrl::ShowBtn(int functionID, bool bShow) {
  auto* button = GetFunctionBtn(functionID);
  if (!button) return false;
  if (button->isFunctionEnabled && button->isShowed != bShow) {
    button->isShowed = bShow;
    button->Owner().SetActive(bShow && !isFloded);
  }
  return true;
}
void FunctionBtnGroupCtrl::SetBtnStatusWithOpenedFunctionData() {
  for (auto* button : Buttons()) {
    if (FunctionOpenMgr::CheckFunctionOffByGM(button->functionID))
      button->isShowed = button->wasOffered = false;
    else if (!button->isAlwaysShow)
      button->Refresh();
  }
  Reposition(false);
}
void FunctionBtnGroupCtrl::SetBtnStatusWithOpenedFunctionDataByFunctionID(int functionID) {
  auto* button = GetFunctionBtn(functionID);
  if (!button) return;
  if (FunctionOpenMgr::CheckFunctionOffByGM(functionID))
    button->isShowed = button->wasOffered = false;
  else
    button->Refresh();
  Reposition(false);
}

void FunctionBtnGroupCtrl::Flod(bool fold) {
  if (fold == isFloded) return;
  // Set before Reposition, which reads it to choose between the folded place and the button's own.
  isFloded = fold;
  if (!fold) return Reposition(true);
  for (auto* button : Buttons())
    if (button->isShowed) button->FlyTo(FoldedPlace(), false);
}
