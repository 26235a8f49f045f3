/*
 * Lets the player choose a game server from pages: first the servers where the account has a role,
 * then all servers in groups of ten. Opening the panel or receiving a new list rebuilds the pages
 * from LevelManagerLogin, and ShowArea fills the grid that belongs to the chosen page. A tap on a
 * server ends in Choose, which stores it, closes the panel and resumes the start screen.
 */
#include "app/login/choose_server_panel.h"

#include "app/login/ids.h"
#include "app/login/level_manager_login.h"
#include "core/localization.h"
#include "ui/head_icons.h"
#include "ui/ids.h"

COMPONENT(UIItemChooseServerArea, UISuperGridItemCtrl);
COMPONENT(UIItemChooseServerDetail, UISuperGridItemCtrl);
COMPONENT(UIItemChooseEverLoginedServerDetail, UISuperGridItemCtrl);
COMPONENT(UIChooseServerPanel, UIPanelCtrlBase, OnClick);
PANEL(UIChooseServerPanel, UIPanelDefine::ChooseServerPanel);

static std::string Number(const GameServerVO& server) { return "S" + std::to_string(server.showServerID); }

// A page is named after its first and last server, such as "S1~S10", or just "S11" if it holds
// one. front() is valid because RefreshServerAreaList creates such a page only together with its
// first server. The page of played servers leaves gameServers empty and gets a fixed title.
void UIItemChooseServerArea::Show() {
  auto& servers = data->gameServers;
  lblArea->text =
      data->areaID == GameServerArea::played ? NorvikLocalization::Get("Login_My_Logind_Servers") : Number(*servers.front());
  if (servers.size() > 1) lblArea->text += "~" + Number(*servers.back());
}
void UIItemChooseServerDetail::Show() {
  if (serverTag) serverTag->SetActive(false);
  lblServerName->text = data->serverName;
  serverStatus->spriteName = LevelManagerLogin::StateSprite(data->serverState);
}
void UIItemChooseEverLoginedServerDetail::Show() {
  if (serverTag) serverTag->SetActive(false);
  auto& server = *data->serverVOInfo;
  lblServerNumber->text = Number(server);
  lblServerName->text = server.serverName;
  // Role names are shown literally, so characters that look like markup don't change the label.
  lblRoleName->markup = false;
  lblRoleName->text = data->name;
  lblRoleLev->text = std::to_string(data->level);
  MUtils::SetHeadIcon(data->headIcon, headIcon);
  serverStatus->spriteName = LevelManagerLogin::StateSprite(server.serverState);
}

void UIChooseServerPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  auto& last = LevelManagerLogin::lastLoginGameServer;
  if (lblLastLoginServerNumber) lblLastLoginServerNumber->text.clear();
  lblLastLoginServerName->text = last ? last->serverName : "–";
  spLastLoginServerStatus->spriteName = LevelManagerLogin::GetLastServerStatus();
  gridServerArea->SetCallBackFunction(this, &UIChooseServerPanel::SelectedOneServerArea);
  gridServerDetail->SetCallBackFunction(this, &UIChooseServerPanel::SelectedOneServerDetail);
  gridEverLoginedServerDetail->SetCallBackFunction(this, &UIChooseServerPanel::SelectedOneEverLoginedServerDetail);
  // Forgets the page of the last visit, so the refresh below picks the default page and scrolls to
  // its top.
  shownArea_.reset();
  RefreshServerAreaList();
}

void UIChooseServerPanel::ServersChanged() {
  auto* screens = UIPanelManagerLocal::instance.Get();
  auto* panel = screens ? screens->TryGetPanelCtrl<UIChooseServerPanel>(UIPanelDefine::ChooseServerPanel) : nullptr;
  // A closed panel needs no refresh, since opening it rebuilds the pages.
  if (panel && panel->isUIActive()) panel->RefreshServerAreaList();
}

void UIChooseServerPanel::RefreshServerAreaList() {
  auto& areas = gmItemServerAreaData;
  areas.clear();
  auto& played = LevelManagerLogin::everLoginedServerList;
  // This page is added even when it is empty, so index 0 exists for ShowArea below.
  areas.push_back(Make<GameServerArea>(GameServerArea{GameServerArea::played, {}, played}));
  auto& servers = LevelManagerLogin::gameServersDataAll;
  for (size_t i = 0; i < servers.size(); ++i) {
    // With 23 servers, indexes 0 to 9 make area 0, 10 to 19 area 1 and 20 to 22 area 2. In the
    // list each stands one place further back, behind the page of played servers.
    int area = static_cast<int>(i) / NUMBER_IN_ONE_PAGE;
    if (i % NUMBER_IN_ONE_PAGE == 0) areas.push_back(Make<GameServerArea>(GameServerArea{area, {}, {}}));
    areas.back()->gameServers.push_back(servers[i]);
  }
  // When a new list of servers comes, the chosen page stays open: the player may be about to tap a server on it.
  auto chosen = std::ranges::find(areas, shownArea_, [](auto& area) { return std::optional(area->areaID); });
  bool isAsBefore = chosen != areas.end();
  gridServerArea->SetInfoList(areas, itemServerArea, false, !isAsBefore);
  // Without an earlier page the played servers come first; if there are none, the first ten of all
  // servers are shown, provided any exist.
  ShowArea(isAsBefore ? static_cast<int>(chosen - areas.begin()) : played.empty() && areas.size() > 1 ? 1 : 0);
}

void UIChooseServerPanel::ShowArea(int index) {
  auto& area = *gmItemServerAreaData.at(static_cast<size_t>(index));
  bool played = area.areaID == GameServerArea::played;
  // The exchange records the page and tells whether it differs from the one before. Only then does
  // the grid scroll to the top; a refresh of the same page keeps its position.
  bool isOther = std::exchange(shownArea_, area.areaID) != area.areaID;
  gridServerArea->SelectItem(index);
  pageOfPlayed->SetActive(played);
  pageOfServers->SetActive(!played);
  if (played)
    gridEverLoginedServerDetail->SetInfoList(area.gameServersEverLogined, itemEverLoginedServerDetail, false, isOther);
  else
    gridServerDetail->SetInfoList(area.gameServers, itemServerDetail, false, isOther);
}

void UIChooseServerPanel::SelectedOneServerArea(UIItemChooseServerArea* area) { ShowArea(area->nDataIndex); }
void UIChooseServerPanel::SelectedOneServerDetail(UIItemChooseServerDetail* server) { Choose(server->data); }
void UIChooseServerPanel::SelectedOneEverLoginedServerDetail(UIItemChooseEverLoginedServerDetail* server) {
  Choose(server->data->serverVOInfo);
}
void UIChooseServerPanel::Choose(const Ptr<GameServerVO>& server) {
  // Stored before the start screen resumes, so that the new choice is already in place by then.
  // The screen may be absent, hence the check.
  LevelManagerLogin::SetSelectedServer(server);
  CloseClick();
  if (auto* startScreen = UIPanelManagerLocal::instance->TryGetPanel(UIPanelDefine::UILoginServerPanel)) startScreen->_OnResume();
}
