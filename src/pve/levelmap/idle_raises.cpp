/*
 * Shows changed reward rates as icons that rise over the map and fade. ShowAll starts one every
 * 0.33 seconds without waiting for the one before, so several can be on their way, each with its
 * own copy of the template and its own routine.
 */
#include "pve/levelmap/idle_raises.h"

#include "ui/anim_center.h"

COMPONENT(HangUpAdvCtrl, Component);
COMPONENT(HangUpAdvMgr, Component);

void HangUpAdvCtrl::Show(const HangUpDataCenter::Raise& raise, size_t place) {
  constexpr std::array<float, 3> starts{-80, -115, -130}, ends{360, 360, 350};
  constexpr float rising = 2;
  // From the fourth on, all raises share the third one's path.
  place = std::min(place, starts.size() - 1);
  // Being active also marks this copy as taken, since CanUse goes by it.
  Owner().SetActive(true);
  icon->SetInfo(raise.now.id, raise.now.kind);
  oldCount->SetText(Str(raise.before, " /H"));
  newCount->SetText(Str(raise.now.count, " /H"));
  newCount->color = raise.now.count >= raise.before ? Color{0.37f, 1, 0.1f, 1} : Color{1, 0.4f, 0.3f, 1};
  newCount->Owner().SetActive(false);
  UIAnimCenter::StartAnim(this, &Owner(), glm::vec3(0, starts[place], 0), glm::vec3(0, ends[place], 0), CurveMethod::Pos_Linear,
                          rising);
  showing_ = DisplayNew();
}
Routine HangUpAdvCtrl::DisplayNew() {
  constexpr float increaseTime = 0.15f, fadesAfter = 1, fading = 1;
  co_await Seconds(increaseTime);
  newCount->Owner().SetActive(true);
  // The new rate appears after 0.15 seconds and fading begins after 1 second in all.
  co_await Seconds(fadesAfter - increaseTime);
  // Once faded out, it can be used again.
  UIAnimCenter::StartAnim(icon.Get(), &Owner(), 1.f, 0.f, CurveMethod::Alpha_Linear, fading);
}

void HangUpAdvMgr::Show(HangUpDataCenter::Raises raises) { showing_ = ShowAll(std::move(raises)); }
Routine HangUpAdvMgr::ShowAll(HangUpDataCenter::Raises raises) {
  constexpr float flowTime = 0.33f;
  for (size_t i = 0; i < raises.size(); ++i) {
    FreeCtrl().Show(raises[i], i);
    co_await Seconds(flowTime);
  }
}
// Clones the template only when every cached copy is still in use.
HangUpAdvCtrl& HangUpAdvMgr::FreeCtrl() {
  for (auto& ctrl : ctrlCache)
    if (ctrl && ctrl->CanUse()) return *ctrl;
  return *ctrlCache.emplace_back(hangUpAdvCtrl->Owner().Clone(&Owner())->Get<HangUpAdvCtrl>());
}
