#include "app/game.h"

#include "app/download_manager.h"
#include "app/login/level_manager_login.h"
#include "core/localization.h"
#include "core/td_debug.h"
#include "net/data_bus.h"
#include "net/server_timer.h"
#include "net/system_module.h"
#include "player/role_data_center.h"
#include "player/role_messages.h"
#include "resources/resource_manager.h"
#include "scene/game_state.h"
#include "scene/loading_manager.h"
#include "scene/loading_panel.h"
#include "ui/audio_mgr.h"
#include "ui/panel.h"

namespace {
// Steps what every feature relies on, once a frame.
class StartUp : public Component {
 public:
  void Step() override {
    ServerTimer::UpdateServerTimer();
    DynamicDataCenter::Update();
  }
};
COMPONENT(StartUp, Component);

template <class T>
T* Lasting(const char* name) {
  auto* object = SceneObject::Create(name);
  object->survivesSceneChange = true;
  return object->Add<T>();
}
}  // namespace

void Game::Start(const std::string& settings) {
  Lasting<StartUp>("Main");
  Lasting<TDDebug>("Logger");
  Lasting<AudioMgr>("Audio");
  Lasting<LoadingManager>("LoadingManager");
  Lasting<UIPanelManagerLocal>("SceneUi");
  Lasting<UIPanelManagerGlobal>("GlobalUi");
  Lasting<UIBlackPanel>("DarkBackground");

  SystemGCHandler::LoginAuthenSucc = &LevelManagerLogin::LoginAuthenSucc;
  RoleGCHandler::EnterGame = [] {
    DownloadManager::SetState(DownloadManager::STATE_INGAME);
    Main::StartCityScene();
  };
  RoleGCHandler::OnBindAccountOK = &LevelManagerLogin::AccountBound;
  UILoadingPanel::highestWave = [] { return RoleDataCenter::War().maxWave; };

  NorvikLocalization::findFile = ResourceManager::Find;
  NorvikLocalization::ReloadGameUpdateLanguage();
  UILoadingPanel::Show(false);
  Main::ChangeGameState(Main::GS_SPLASH);
  UIPanelManagerGlobal::instance->OpenPanel(UIPanelDefine::UISplashPanel);
  DownloadManager::settingFile = settings;
  DownloadManager::SetState(DownloadManager::STATE_LOAD_SETTING);
}
