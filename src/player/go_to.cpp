/*
 * Follows links from the tables to panels. GoToPanel passes a link through checks of the function,
 * the panel and the club, stops at the first that fails, and then takes one way: a lead that a
 * feature has entered, the club, a change to the city scene, or simply opening the panel. The
 * leads are entered during static initialization and looked up by panel id. The component for
 * empty lists builds its link from a table row and takes the same path.
 */
#include "player/go_to.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "engine/assets/templates.h"
#include "player/functions.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "scene/game_state.h"
#include "scene/ids.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/shared/tasks.h"
#include "ui/ids.h"
#include "ui/panel.h"

using NorvikLocalization::Get;

COMPONENT(UIEmptyGoToCtrl, Component, SetData, ClickGoToBtn);

namespace {
// Panels that don't open by themselves: their feature leads there. With the function that has to be open.
struct OwnWay {
  const char* panel;
  int function;
  const char* closed = "desID104";  // the text that the player reads if the feature can't lead there
};
// A function of 0 requires nothing: isOpen lets it pass, and only the panel's own check remains.
constexpr OwnWay ownWays[] = {{"City/ArenaPanel", Functions::Arena},
                              {"City/InfiniteTowerPanel", Functions::InfiniteTower},
                              {"Competition/CompetitionPanel", 0},
                              {"City/UILadderMatchPanel", Functions::LadderMatch, "LadderMatch_DontOpen"},
                              {"City/ActivityPanel", 0},
                              {"City/OperationLevelPreferentialPanel", 0},
                              {"City/UILimitRecruitPanel", Functions::LimitRecruit},
                              {"City/OperationLimitGodHeroPanel", Functions::NewLimitRecruit}};
std::map<std::string, Lead>& Leads() {
  static std::map<std::string, Lead> leads;
  return leads;
}
bool Follow(const OwnWay& way, const Args& args) {
  bool arrives = FollowLead(way.panel, args);
  // FollowLead gives the player no reason, so the text comes from here.
  if (!arrives) Tip(way.closed);
  return arrives;
}
// The function that a page of the combined shop belongs to.
int ShopFunction(int page) {
  // Pages count from 0, so page 3 belongs to LeiTaiSai. A link without a page (-1) or with 9 and
  // above falls back to MysteryShop.
  constexpr int functions[] = {Functions::Arena,       Functions::MysteryShop, Functions::Club,
                               Functions::LeiTaiSai,   Functions::Club,        Functions::Roulette,
                               Functions::GrabMineral, Functions::ClubWar,     Functions::LadderMatch};
  return page >= 0 && page < static_cast<int>(std::size(functions)) ? functions[page] : functions[1];
}
// Tells a member if his club is still too small for the panel. The club war depends on its dates instead.
bool HasClubReached(const std::string& panel) {
  // A player without a club passes, so that GoToPanel can go on and lead him to one.
  return RoleDataCenter::Info().clubId < 1 || panel == UIPanelDefine::ClubWarMainPanel ||
         UIPanelManagerBase::IsClubPanelFunctionOpen(panel, true);
}
}  // namespace

bool EnterLead(const std::string& panel, Lead lead) { return Leads().emplace(panel, lead).second; }

bool FollowLead(const std::string& panel, const Args& page) {
  if (auto lead = Leads().find(panel); lead != Leads().end()) return lead->second(page);
  Log::Error("No way leads to " + panel);
  return false;
}
bool GoToClub(const std::string& panel, const Args& args) {
  if (!RoleDataCenter::IsFunctionOpenedAndShowTips(Functions::Club)) return false;
  *wantedInClub = {panel, args, {}};
  // The wish has to be stored first, because the lead receives only the arguments and not the
  // panel.
  return FollowLead("Club", args);
}

bool GoToPanel(const std::string& link, int functionID, bool useNotice) {
  auto parts = MUtils::Split(link, ",");
  std::string panel(parts[0]);
  // "City/UIFbLevelPanel,3" gives page 3; without a comma the page is -1, and the panel gets no
  // arguments.
  int page = parts.size() > 1 ? MUtils::PraseInt(parts[1], -1) : -1;
  auto* scene = UIPanelManagerLocal::instance.Get();
  auto isOpen = [useNotice](int function) { return RoleDataCenter::IsFunctionOpenedAndShowTips(function, useNotice); };
  // The function is checked last, so an empty link or a missing panel manager fails without a
  // message.
  if (panel.empty() || !scene || !isOpen(functionID)) return false;
  // The campaign's map also takes the wave as its second argument and points an arrow at it.
  auto args = page < 0 ? Args() : panel == UIPanelDefine::UIFbLevelPanel ? Args::Of(page, page) : Args::Of(page);
  // For these panels the decision falls here: if the lead fails, the panel isn't opened in the
  // ordinary way either.
  for (auto& way : ownWays)
    if (panel == way.panel) return scene->IsPanelFunctionOpen(panel, true) && isOpen(way.function) && Follow(way, args);
  bool isShop = panel == UIPanelDefine::CombineShopPanel;
  // The shop's pages belong to different functions, so the page's function is checked in place of
  // the panel's own condition.
  if (isShop ? !isOpen(ShopFunction(page)) : !scene->IsPanelFunctionOpen(panel, true)) return false;
  // Pages 2 and 4 are the club's. Without a club the player is led to find one, and the shop isn't
  // remembered as the wanted panel.
  if (isShop && ShopFunction(page) == Functions::Club && RoleDataCenter::Info().clubId < 1) return GoToClub();
  // Comes before the way into the club, so that a member isn't taken there for a panel that his
  // club can't open yet.
  if (scene->IsClubPanel(panel) && !HasClubReached(panel)) return false;
  if (scene->IsClubPanel(panel) && !Main::IsInClub()) return GoToClub(panel, args);

  if (Main::IsInPVPCity() || (panel == UIPanelDefine::FriendPanel && !Main::IsInCity())) {
    // The panel is handed over before the scene changes. The result is true although the panel
    // isn't open yet.
    Main::SetChangeScenePanel(panel, args);
    Main::StartCityScene();
    return true;
  }
  if (panel == UIPanelDefine::FriendPanel) scene->ClearPanelWithoutMainCity();
  return OpenPanel(panel, args);
}

bool LeadsSomewhere(const std::string& link) {
  // Without a comma, find returns npos and substr takes the whole link.
  auto panel = link.substr(0, link.find(','));
  return Leads().contains(panel) || PanelClass(panel) || Templates::Exists(UIPanelDefine::PathPanelPrefab + panel);
}

void UIEmptyGoToCtrl::SetData() {
  auto row = EmptyGoToTemplateVODataCenter::GetTemplateVO(goToID, true);
  if (!row) return Log::Error("EmptyGoToTemplateVO is Null!");
  emptyTip->SetText(Get(row->textContent));
  photoTexture->SetTexture(row->imageID);
}
void UIEmptyGoToCtrl::ClickGoToBtn() {
  auto row = EmptyGoToTemplateVODataCenter::GetTemplateVO(goToID, true);
  if (!row) return;
  auto link = row->gotoId;
  // Works on a copy, so the table's row stays unchanged. "City/ArenaPanel,0" loses its ending,
  // while a link ending in ",10" keeps it.
  if (link.ends_with(",0")) link.resize(link.size() - 2);  // pages are counted from 1, so 0 means no page
  GoToPanel(link, MUtils::PraseInt(row->goTo1Argument, 0), true);
}
