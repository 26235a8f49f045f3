#include "player/go_to.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "player/functions.h"
#include "scene/game_state.h"
#include "staticdata/shared/tasks.h"
#include "ui/panel.h"

using NorvikLocalization::Get;

COMPONENT(UIEmptyGoToCtrl, Component, SetData, ClickGoToBtn);

namespace {
// Panels that only their own feature can open; the others simply open.
struct Lead {
  const char* panel;
  int function;
  const char* how;
};
constexpr Lead leads[] = {
    {"City/ArenaPanel", 12, "Main.StartArenaScene"},
    {"City/InfiniteTowerPanel", 29, "Main.StartTowerScene"},
    {"Competition/CompetitionPanel", 0, "CompetitionDataCenter.HasDataInfo"},
    {"City/ActivityPanel", 0, "OperationActivityDataCenter.IsShowActivityBtn"},
    {"City/UILimitRecruitPanel", 72, "OperationActivityDataCenter.IsActivityOpen"},
    {"City/OperationLimitGodHeroPanel", 114, "OperationActivityDataCenter.IsActivityOpen"},
};
// The function that a page of the combined shop belongs to.
int ShopFunction(int page) {
  constexpr int functions[] = {12, 27, 47, 93, 47, 101, 106, 115, 131};
  return page >= 0 && page < static_cast<int>(std::size(functions)) ? functions[page] : functions[1];
}
}  // namespace

bool GoToPanel(const std::string& link, int functionID) {
  auto parts = MUtils::Split(link, ",");
  std::string panel(parts[0]);
  int page = parts.size() > 1 ? MUtils::PraseInt(parts[1], -1) : -1;
  auto* scene = UIPanelManagerLocal::instance.Get();
  auto isOpen = [](int function) { return RoleDataCenter::IsFunctionOpenedAndShowTips(function); };
  if (panel.empty() || !scene || !isOpen(functionID)) return false;
  for (auto& lead : leads)
    if (panel == lead.panel) {
      if (isOpen(lead.function)) UIPopTipsManager::PopText(Get("desID104")), NotBuiltYet(lead.how);
      return false;
    }
  if (panel == UIPanelDefine::CombineShopPanel ? !isOpen(ShopFunction(page)) : !scene->IsPanelFunctionOpen(panel, true)) return false;
  constexpr int clubs = 47;
  if (scene->IsClubPanel(panel) && !Main::IsInClub()) {
    if (isOpen(clubs)) NotBuiltYet("ClubCGMessage.CG_Get_Club_Id");
    return false;
  }

  auto args = page < 0 ? Args() : Args::Of(page);
  if (Main::IsInPVPCity() || (panel == UIPanelDefine::FriendPanel && !Main::IsInCity())) {
    Main::SetChangeScenePanel(panel, args);
    Main::StartCityScene();
    return true;
  }
  if (panel == UIPanelDefine::FriendPanel) scene->ClearPanelWithoutMainCity();
  return scene->OpenPanel(panel, args);
}

void UIEmptyGoToCtrl::SetData() {
  auto row = EmptyGoToTemplateVODataCenter::GetTemplateVO(goToID, true);
  if (!row) return;
  emptyTip->SetText(Get(row->textContent));
  photoTexture->SetTexture(row->imageID);
}
void UIEmptyGoToCtrl::ClickGoToBtn() {
  if (auto row = EmptyGoToTemplateVODataCenter::GetTemplateVO(goToID, true))
    GoToPanel(row->gotoId, MUtils::PraseInt(row->goTo1Argument, 0));
}
