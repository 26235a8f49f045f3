#include "app/login/level_manager_login.h"
#include "app/return_to_login.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "player/role_data_center.h"
#include "scene/loading_manager.h"
#include "ui/head_icons.h"
#include "ui/super_grid.h"

class ServGridItemCtrl : public UISuperGridCell<Ptr<GameServerVO>> {
 public:
  CHILD(Label, serName);
  CHILD(Sprite, bg);
  CHILD(SceneObject, isNew);
  CHILD(SceneObject, userGroup);  // the player's role on that server, if he has one
  CHILD(UIImageCtrl, icon);
  CHILD(Label, lv);
  CHILD(Label, playerName);
  void Show() override {
    constexpr Color normalNameColor{0.537f, 0.411f, 0.764f}, selectNameColor{1, 0.866f, 0.709f};
    bool isPresent = nDataIndex == 0;
    serName->text = data->serverName;
    serName->color = isPresent ? selectNameColor : normalNameColor;
    bg->spriteName = isPresent ? "server_select" : "server_nomal";
    isNew->SetActive(data->serverState == 1);

    auto played = LevelManagerLogin::GetEverLogined(data->serverID);
    auto& role = RoleDataCenter::Info();
    userGroup->SetActive(played || isPresent);
    if (isPresent)
      ShowRole(role.image, role.lv, role.name);
    else if (played)
      ShowRole(played->headIcon, played->level, played->name);
  }

 private:
  void ShowRole(int image, int level, const std::string& name) {
    MUtils::SetHeadIcon(image, icon);
    lv->text = Str("Lv.", level);
    playerName->markup = false;
    playerName->text = name;
  }
};
COMPONENT(ServGridItemCtrl, UISuperGridItemCtrl);

// Lets the player change to another game server. He returns to the login screen, which stays open if that server refuses him.
class SettingServerPage : public Component {
 public:
  CHILD(UISuperGrid, servGrid);
  TEMPLATE(ServGridItemCtrl, servItem);
  void OnEnabled() override {
    auto servers = LevelManagerLogin::gameServersDataAll;
    auto rank = [](const Ptr<GameServerVO>& server) {
      return std::tuple(!IsPresent(*server), !LevelManagerLogin::GetEverLogined(server->serverID), -server->serverID);
    };
    std::ranges::sort(servers, {}, rank);
    servGrid->SetCallBackFunction(this, &SettingServerPage::OnServSelected);
    servGrid->SetInfoList(servers, servItem, false, true);
    servGrid->SelectItem(0);  // the server on which the player is
  }
  void OnServSelected(ServGridItemCtrl* chosen) {
    if (IsPresent(*chosen->data)) return;
    MUtils::ShowNotice(
        NorvikLocalization::Get("ConfirmSwitchServer"),
        [server = chosen->data] {
          if (LoadingManager::IsLoading()) return;  // a fight has begun meanwhile, and the player stays
          // The login centre isn't asked again for the servers with roles, so the client adds this role itself.
          auto& role = RoleDataCenter::Info();
          LevelManagerLogin::AddServerPlayed({LevelManagerLogin::GetEffectServerInfo(), role.lv, role.image, role.name});
          LevelManagerLogin::SetSelectedServer(server);
          LevelManagerLogin::entersAtOnce = true;
          Main::ReturnTOLogin(true, false);
        },
        nullptr);
  }

 private:
  // Compares the ids: the list of servers may have been loaded again since the player chose.
  static bool IsPresent(const GameServerVO& server) {
    auto present = LevelManagerLogin::GetEffectServerInfo();
    return present && present->serverID == server.serverID;
  }
};
COMPONENT(SettingServerPage, Component);
