/*
 * Keeps a tournament screen in line with the current step. Opening it asks for the step, the
 * answer either fills the title and countdown or replaces the screen, and the end of the countdown
 * asks again.
 */
#include "pvp/allstar/step_panel.h"

#include "core/text.h"
#include "pvp/allstar/ids.h"
#include "ui/ask_until_told.h"
#include "ui/red_points.h"

COMPONENT(AllStarStepPanel, UIPanelCtrlBase, OnClickShop);
using namespace AllStarDataCenter;

void AllStarStepPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  lblTime->SetShowTimeFunc(TimeWithDays);
  Follow(EmDataType::ALLSTAR_GETSTEP, &AllStarStepPanel::OnDataReceived, false);
  Ask();
}
void AllStarStepPanel::Ask() {
  AskUntilTold(*this, [] { return AllstarCGMessage::CG_AllStar_GetStep(true); });
}
void AllStarStepPanel::_OnClose() {
  UIPanelCtrlBase::_OnClose();
  RedPointManager::Publish("AllStarOpen", 0);  // the player has seen the tournament, whichever of its screens it was
}
void AllStarStepPanel::OnDataReceived() {
  // The sub-panels close first, then this screen, and then its successor opens. The return keeps
  // the rest from working on a closed screen.
  if (!Stays()) {
    for (auto* panel : SubPanels()) uimgr->ClosePanel(panel);
    ClosePanel();
    OpenPanel(CurrentPanel());
    return;
  }
  lblTitle->SetText(GetCurFightstateDes(allStar->allStarIsOpen->stage));
  constexpr int64_t leastWait = 1000;  // a step may end while its message is on the way
  // Tests the time as it was sent: if 3000 was told and nothing is left by now, the countdown
  // still runs for 1000 ms and then asks again.
  bool goesOn = allStar->allStarIsOpen->countDown.told > 0;
  lblTime->Owner().SetActive(goesOn);
  if (goesOn)
    lblTime->StartCountDown(std::max(allStar->allStarIsOpen->countDown.Left(), leastWait), Bound(this, &AllStarStepPanel::Ask),
                            UICountDownTimer::EngineTime);
}
