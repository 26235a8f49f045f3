#include "player/go_to.h"

#include "core/localization.h"
#include "core/text.h"
#include "player/functions.h"
#include "scene/game_state.h"
#include "staticdata/shared/tasks.h"
#include "ui/panel.h"

COMPONENT(UIEmptyGoToCtrl, Component, SetData, ClickGoToBtn);

bool GoToPanel(const std::string& link, int functionID) {
  constexpr int club = 47;
  auto parts = MUtils::Split(link, ",");
  std::string panel(parts[0]);
  int page = parts.size() > 1 ? MUtils::PraseInt(parts[1], 0) : 0;
  if (panel.empty() || !UIPanelManagerLocal::instance) return false;
  if (!RoleDataCenter::IsFunctionOpenedAndShowTips(functionID) || !UIPanelManagerBase::IsPanelFunctionOpen(panel, true)) return false;
  if (UIPanelManagerBase::IsClubPanel(panel) && !Main::IsInClub()) {
    if (RoleDataCenter::IsFunctionOpenedAndShowTips(club)) NotBuiltYet("ClubCGMessage.CG_Get_Club_Id");
    return false;
  }
  return UIPanelManagerLocal::instance->OpenPanel(panel, page > 0 ? Args::Of(page) : Args());
}

void UIEmptyGoToCtrl::SetData() {
  auto row = EmptyGoToTemplateVODataCenter::GetTemplateVO(goToID, true);
  if (!row) return;
  emptyTip->SetText(NorvikLocalization::Get(row->textContent));
  photoTexture->SetTexture(row->imageID);
}
void UIEmptyGoToCtrl::ClickGoToBtn() {
  if (auto row = EmptyGoToTemplateVODataCenter::GetTemplateVO(goToID, true))
    GoToPanel(row->gotoId, MUtils::PraseInt(row->goTo1Argument, 0));
}
