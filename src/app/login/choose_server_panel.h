#pragma once
#include <optional>

#include "app/login/game_servers.h"
#include "ui/images.h"
#include "ui/panel.h"
#include "ui/super_grid.h"

// A page of the server list: either the servers on which the account has a role, or ten of all servers.
class UIItemChooseServerArea : public UISuperGridCell<Ptr<GameServerArea>> {
 public:
  CHILD(Label, lblArea);
  void Show() override;
};

class UIItemChooseServerDetail : public UISuperGridCell<Ptr<GameServerVO>> {
 public:
  CHILD(Label, lblServerName);
  CHILD(Sprite, serverStatus);
  OPTIONAL_CHILD(SceneObject, serverTag);  // templates may leave it out: no server has a tag
  void Show() override;
};

class UIItemChooseEverLoginedServerDetail : public UISuperGridCell<Ptr<GameServerEverLogedVO>> {
 public:
  CHILD(Label, lblServerNumber);
  CHILD(Label, lblServerName);
  CHILD(Label, lblRoleName);
  CHILD(Label, lblRoleLev);
  CHILD(UIImageCtrl, headIcon);
  CHILD(Sprite, serverStatus);
  OPTIONAL_CHILD(SceneObject, serverTag);  // templates may leave it out: no server has a tag
  void Show() override;
};

// Where the player chooses the game server. A tap on one chooses it and closes the panel.
class UIChooseServerPanel : public UIPanelCtrlBase {
 public:
  static constexpr int NUMBER_IN_ONE_PAGE = 10;
  OPTIONAL_CHILD(Label, lblLastLoginServerNumber);  // templates may leave it out: the server's name is shown
  CHILD(Label, lblLastLoginServerName);
  CHILD(Sprite, spLastLoginServerStatus);
  CHILD(UISuperGrid, gridServerArea);
  TEMPLATE(UIItemChooseServerArea, itemServerArea);
  CHILD(SceneObject, pageOfServers);  // shown in turn with the page of played servers
  CHILD(SceneObject, pageOfPlayed);
  CHILD(UISuperGrid, gridServerDetail);
  TEMPLATE(UIItemChooseServerDetail, itemServerDetail);
  CHILD(UISuperGrid, gridEverLoginedServerDetail);
  TEMPLATE(UIItemChooseEverLoginedServerDetail, itemEverLoginedServerDetail);

  void _OnOpen(const Args& args) override;
  void OnClick() { CloseClick(); }
  void RefreshServerAreaList();
  void SelectedOneServerArea(UIItemChooseServerArea* area);
  void SelectedOneServerDetail(UIItemChooseServerDetail* server);
  void SelectedOneEverLoginedServerDetail(UIItemChooseEverLoginedServerDetail* server);

  static void ServersChanged();  // refreshes the open panel with a new list

 private:
  void ShowArea(int index);
  void Choose(const Ptr<GameServerVO>& server);
  std::vector<Ptr<GameServerArea>> gmItemServerAreaData;
  std::optional<int32_t> shownArea_;  // none: no page has been shown since the panel opened
};
