/*
 * Builds the objects that outlive scene changes, connects the features to each other through
 * hooks, and starts the way to the login. Game::Start runs this once, from top to bottom: objects
 * first, then hooks, then texts, settings and splash screen, and last the platform and the user
 * agreement, whose callback hands control to DownloadManager. From then on StartUp works frame by
 * frame, and the hooks carry events back here: a finished role login, a scene that failed to load,
 * a change of the app's presence. What they decide mostly depends on Main::curState, above all on
 * whether the player is still at the login.
 */
#include "app/game.h"

#include "app/download_manager.h"
#include "app/enter_game.h"
#include "app/ids.h"
#include "app/login/level_manager_login.h"
#include "app/login/user_agreement.h"
#include "app/return_to_login.h"
#include "app/settings/ids.h"
#include "commerce/payment/recharge_manager.h"
#include "core/analytics.h"
#include "core/game_settings.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/td_debug.h"
#include "engine/input.h"
#include "engine/preferences.h"
#include "engine/runner.h"
#include "engine/screen.h"
#include "guidance/guide/beginners_guide.h"
#include "host/android_intraction.h"
#include "net/data_bus.h"
#include "net/server_timer.h"
#include "net/system_module.h"
#include "platform/platform_manager.h"
#include "player/role_data_center.h"
#include "player/role_messages.h"
#include "pvp/contest/contest.h"
#include "resources/asset_bundle_loader.h"
#include "resources/asset_bundle_path.h"
#include "resources/download_condition.h"
#include "scene/game_state.h"
#include "scene/intro_video.h"
#include "scene/loading_manager.h"
#include "scene/loading_panel.h"
#include "show/ar_viewer.h"
#include "ui/audio_mgr.h"
#include "ui/back_key.h"
#include "ui/ids.h"
#include "ui/notices.h"
#include "ui/panel.h"

using NorvikLocalization::GetGULK;

namespace {
// Updates once a frame what all features rely on.
class StartUp : public Component {
 public:
  void Step() override {
    // Once true this stays true: STATE_PREENTERGAME gives way to later states, but the login has
    // been shown by then. It is noted before the back key is handled, so a press in the same frame
    // already counts.
    canUpdate_ |= DownloadManager::state == DownloadManager::STATE_PREENTERGAME;
    // The back key closes the screens one after another. When none is left it asks whether to end the game.
    if (Input::TookKey(Input::Key::Back) && !LoadingManager::IsLoading() && !ReturnUtil::AndroidReturnLogic()) AndroidEscape();
    ServerTimer::UpdateServerTimer();
    DynamicDataCenter::Update();
  }
  // Message boxes call these operations by name.
  void SendMessageCallReturnTOLogin() { noticeActions::returnToLogin(); }
  void SendMessageCallQuitClub() { noticeActions::quitClub(); }

 private:
  // Asks whether to end the game, but not before the login has been shown nor while the beginner's guide leads the player.
  void AndroidEscape() {
    // At the login the guide isn't consulted at all. A player counts as led only in the states
    // after GS_LOGIN.
    bool isLed = Main::curState > Main::GS_LOGIN && !BeginnersGuideLogic::IsPlayerFree();
    // ShowExitDialog comes last because it may put up the platform's own dialog, which must not
    // happen while the other conditions forbid asking. Our panel opens only if it returns false.
    if (canUpdate_ && !isLed && !PlatformManager::ShowExitDialog()) OpenPanel(UIPanelDefine::UIGameExit);
  }
  bool canUpdate_ = false;
};
COMPONENT(StartUp, Component, SendMessageCallReturnTOLogin, SendMessageCallQuitClub);

// LoadingManager calls this through onFailure. While curState is still GS_LOGIN the scene that
// failed is taken to be the city, so the player may load it again or quit. In other states he goes
// back to the login and is told why.
void SceneFailed() {
  if (Main::curState == Main::GS_LOGIN) {
    auto retry = [] {
      LoadingManager::StartLoad("City");
      UILoadingPanel::Show(false);
    };
    return MUtils::ShowNotice(GetGULK("StaticDataMissing"), retry, DownloadManager::QuitGame, GetGULK("Retry"), GetGULK("Quit"));
  }
  Main::ReturnTOLogin(false, false);
  MUtils::ShowNoticeWithoutCancel(NorvikLocalization::Get("Scene_Missing"));
}

// Creates an object with one component that stays when scenes change. The flag is set before the
// component is added, so it already holds when T is created.
template <class T>
T* Lasting(const char* name) {
  auto* object = SceneObject::Create(name);
  object->survivesSceneChange = true;
  return object->Add<T>();
}
}  // namespace

void Game::Start(const std::string& settings) {
  auto* startUp = Lasting<StartUp>("Main");
  // Added by name, since the class exists only inside its own source file. It shares StartUp's
  // object and so lives as long.
  startUp->Owner().Add("ErrorReport");
  auto* logger = BuildView("Global/Logger", &ClassOf(typeid(TDDebug)), nullptr);  // its template sets which messages are logged
  // This object comes from a view and not from Lasting, so it has to be marked by hand.
  logger->survivesSceneChange = true;
  TDDebug::ReadAllLine(TDDebug::lookedUp);
  Lasting<AudioMgr>("Audio");
  Lasting<LoadingManager>("LoadingManager");
  Lasting<UIPanelManagerLocal>("SceneUi");
  Lasting<UIPanelManagerGlobal>("GlobalUi");
  Lasting<UIBlackPanel>("DarkBackground");
  Lasting<DownloadCondition>("Downloads");

  SystemGCHandler::LoginAuthenSucc = &LevelManagerLogin::LoginAuthenSucc;
  VideoPlayer::accountID = &LevelManagerLogin::AccountID;
  // Both branches end in Main::EnterGame. A player who has finished the first fight, or has seen
  // the film on this device, gets there directly; for others the video panel plays the film first
  // and then calls it itself.
  RoleGCHandler::EnterGame = [] {
    RechargeManager::AskForOpenOrders();
    if (BeginnersGuideLogic::IsNewbeWaveFinished() || VideoPlayer::CanPlay() == VideoPlayer::seenHere)
      Main::EnterGame();
    else
      OpenPanel(UIPanelDefine::PlayIntroVideoPanel);
  };
  RoleGCHandler::OnBindAccountOK = &LevelManagerLogin::AccountBound;
  LoadingManager::onFailure = SceneFailed;
  // While a scene loads, each change of presence is logged with the loading step reached, which
  // shows where players leave. What follows that runs only for Presence::Back.
  Runner::onPresence = [](Runner::Presence presence) {
    if (LoadingManager::IsLoading())
      BeginnersGuideLogic::SendTerranoLogLoading(LoadingManager::loadingStep(), static_cast<int>(presence));
    if (presence != Runner::Presence::Back) return;
    SystemCGMessage::CG_Sys_GetTime(false);
    CompetitionDataCenter::AskWhetherOpen();
    ArGameManager::OnPause(true);
  };
  // Some phones only say that they have a cut-out, not where it is.
  if (Screen::CutOut() == glm::vec4(0) && NotchCompat::hasDisplayCutout()) {
    // The width is in interface units, and the division turns it into pixels: at 0.5 units per
    // pixel, 40 units become 80 pixels. Only the first and third components get it; the other two
    // stay zero.
    constexpr float wide = 40;
    Screen::SetCutOut(glm::vec4(wide, 0, wide, 0) / Screen::UnitsPerPixel());
  }
  UILoadingPanel::highestWave = [] { return RoleDataCenter::War().maxWave; };

  // In place before ReloadGameUpdateLanguage below, so that the texts loaded there can be found
  // through it.
  NorvikLocalization::findFile = AssetBundlePath::GetLanguageAssetPath;
  // The splash screen counts as login here. This hook and isPlaying evaluate curState at each
  // call, so they follow later changes. The second relies on the order of the enum: whatever comes
  // after GS_LOGIN counts as playing.
  AssetBundleLoader::isAtLogin = [] { return Main::curState == Main::GS_SPLASH || Main::curState == Main::GS_LOGIN; };
  DownloadCondition::isPlaying = [] { return Main::curState > Main::GS_LOGIN; };
  NorvikLocalization::ReloadGameUpdateLanguage();
  UILoadingPanel::Show(false);
  SivaroSDK::SendAnalyticsEvt(SivaroSDK::DownloadBegins);
  GameSettingData::PrintSystemInfo();
  GameSettingData::LoadData();
  Main::myIcon = Preferences::GetInt("MyIcon");
  Main::ChangeGameState(Main::GS_SPLASH);
  OpenPanel(UIPanelDefine::UISplashPanel);
  SivaroSDK::SendAnalyticsEvt(SivaroSDK::SplashBegins);
  // The platform is given StartUp's object, which survives scene changes.
  PlatformManager::CreatePlatform(startUp->Owner());
  PlatformManager::InitPlatform();
  // Must be set before the first state begins, as the states after it read the settings from this
  // file.
  DownloadManager::settingFile = settings;
  // Nothing is loaded until the agreement calls back. The first state is 1010 although
  // STATE_LOAD_SETTING is 1000: the numbers don't give the order.
  UserAgreement::Begin([] { DownloadManager::SetState(DownloadManager::STATE_LOAD_GAMEUPDATE_LANG); });
}
