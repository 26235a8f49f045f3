#include "app/download_manager.h"

#include "app/login/level_manager_login.h"
#include "app/splash_panel.h"
#include "app/update_version.h"
#include "core/analytics.h"
#include "core/game_settings.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/per_player.h"
#include "core/td_debug.h"
#include "core/text.h"
#include "engine/routine.h"
#include "engine/runner.h"
#include "host/network.h"
#include "net/service.h"
#include "net/system_module.h"
#include "platform/platform_manager.h"
#include "resources/resource_manager.h"
#include "scene/game_state.h"
#include "scene/loading_panel.h"
#include "staticdata/static_data_center.h"
#include "ui/ids.h"

using NorvikLocalization::GetGULK;

namespace DownloadManager {
namespace {
// An answer counts only while the client is still in the state that asked for it: the player may have started again meanwhile.
int64_t stay = 0;
template <class F>
auto WhileHere(F run) {
  return [own = stay, run](auto&&... answer) {
    if (own == stay) run(std::forward<decltype(answer)>(answer)...);
  };
}
void AskCenterServer() {
  RequestCenterServer(WhileHere([](const std::string* reply) {
    if (SetServerInfos(reply)) SetState(STATE_UPDATEVERSION);
  }));
}
void AskForGameServers() {
  RequestGameServer(WhileHere([](const std::string* reply) {
    if (LevelManagerLogin::SetGameServerInfoByStr(reply)) SetState(STATE_CHECKDOWNLOAD);
  }));
}

void CheckDevice() { SetState(GameSettingData::CheckDevicesSupport() ? STATE_LOAD_SETTING : STATE_DEVICE_NOTICE); }
void RefuseDevice() {
  UILoadingPanel::Hide();
  MUtils::ShowNoticeWithoutCancel(GetGULK("Notice_Refuse_login"), QuitGame);
}

// If a newer client is offered, the start ends here, with the player's answer.
void CheckUpdateOffer() {
  if (!UpdateVersionManager::CheckIfAppShouldUpdate()) SetState(STATE_LOADVERSIONFILE);
}

void LoadVersionFile() {
  ResourceManager::LoadLocalVersions();
  NorvikLocalization::ReloadGameUpdateLanguage();  // a download may have brought newer texts than the package has
  UISplashPanel::SetBundleVersion();
  SetState(STATE_REQUEST_GAME_SERVER);
}

bool agreesToDownload = false;  // the player is asked only once
void UpdateNewResource() {
  agreesToDownload = true;
  SetState(STATE_DOWNLOAD);
}

// A large download over the mobile network may cost money, so the player is asked first.
void CheckDownload() {
  ResourceManager::CheckServer(resouceServer, resoruceBanch, WhileHere([](int count) {
                                 UISplashPanel::SetBundleVersion();
                                 if (count == 0) return SetState(STATE_LOAD_RES);
                                 auto megabytes = static_cast<double>(ResourceManager::downloadSizeTotal) / (1024 * 1024);
                                 if (agreesToDownload || MUtils::HaveWifi() || megabytes <= 1) return SetState(STATE_DOWNLOAD);
                                 MUtils::ShowNotice(
                                     GetGULK("UpdateVersion_NoWifi_Des", count, MUtils::Format("{0:0.00}", megabytes)),
                                     UpdateNewResource, QuitGame);
                               }));
}
ANSWERS(ResourceManager::showProgress, UILoadingPanel::ShowDownload);
// A file that can't be downloaded now is tried again at the next start. Until then the old copy is used.
void Download() {
  using enum ResourceManager::Mishap;
  UILoadingPanel::SetLoadingPercent(0);
  ResourceManager::ToDownloadResource(WhileHere([](ResourceManager::Mishap mishap) {
    if (mishap == None) return SetState(STATE_LOAD_RES);
    auto* why = mishap == NoRoom ? "Download_NoRoom" : mishap == Damaged ? "Download_Damaged" : "Download_NoAnswer";
    MUtils::ShowNotice(
        GetGULK(why), [] { SetState(STATE_DOWNLOAD); }, [] { SetState(STATE_LOAD_RES); }, GetGULK("Retry"),
        GetGULK("Download_Later"));
  }));
}

// Downloaded code is never run, whoever publishes it.
void LoadPatch() {
  for (auto& name : ResourceManager::Patches()) Log::Warning(Str("the patch ", name, " is here and is left alone"));
}

void LoadRes() {
  NorvikLocalization::ReloadGameUpdateLanguage();  // the download may have brought newer texts
  NorvikLocalization::LoadLanguageAsset([](bool success) {
    if (success) NorvikLocalization::Init();
  });
  if (!StaticDataCenter::Load()) return TellFailure(GetGULK("StaticDataMissing"), STATE_LOAD_RES);
  LoadPatch();
  SetState(STATE_INITIALIZE);
}

// Tells the login centre that the game was started. The player doesn't wait for the answer and doesn't hear of a failure.
void MarkGameAwake() {
  NetService::StartNewCoroutine(LevelManagerLogin::GetUrl(E_URL_AWAKEGAME), [](auto*) {});
}

void Initialize() {
  SivaroSDK::SendAnalyticsEvt(SivaroSDK::InitializeBegins);
  MarkGameAwake();
  SetState(STATE_PREENTERGAME);
  PlatformManager::InitChargeData();
}

void EnterLogin() {
  UILoadingPanel::Hide();
  Main::StartLoginScene();
}

// A state's part of the loading bar, the text shown meanwhile, and its work.
struct Stage {
  float from, to;
  const char* tip;
  void (*run)();
};
const std::map<State, Stage> stages{
    {STATE_LOAD_GAMEUPDATE_LANG, {0, 0, "PreLoadStaticDataCenterFile", CheckDevice}},
    {STATE_DEVICE_NOTICE, {0, 0, "PreLoadStaticDataCenterFile", RefuseDevice}},
    {STATE_LOAD_SETTING,
     {0, 10, "PreLoadStaticDataCenterFile",
      [] {
        LoadSetting();
        SetState(STATE_REQUEST_CENTER_SERVER);
      }}},
    {STATE_REQUEST_CENTER_SERVER, {10, 25, "LoadServerInfo", AskCenterServer}},
    {STATE_UPDATEVERSION, {25, 45, "LoadServerInfo", CheckUpdateOffer}},
    {STATE_LOADVERSIONFILE, {45, 70, "CheckNativeResource", LoadVersionFile}},
    {STATE_REQUEST_GAME_SERVER, {70, 90, "ConnectToServer", AskForGameServers}},
    {STATE_CHECKDOWNLOAD, {90, 90, "CheckResourceUpdate", CheckDownload}},
    {STATE_DOWNLOAD, {90, 95, "DownloadUpdate", Download}},
    {STATE_LOAD_RES, {95, 95, "LoadData", LoadRes}},
    {STATE_INITIALIZE, {100, 100, "LoadData", Initialize}},
    {STATE_PREENTERGAME, {100, 100, "LoadData", EnterLogin}},
};

// The work begins a frame later, so that the screen shows its text first.
Routine Run(State entered, int64_t own) {
  co_await NextFrame();
  if (own == stay) stages.at(entered).run();
}
}  // namespace

void SetState(State newState) {
  state = newState;
  ++stay;
  TDDebug::LogLoad(Str("DownloadManager State=", static_cast<int>(state)));
  if (state == STATE_ERROR) UILoadingPanel::Hide();
  auto stage = stages.find(state);
  if (stage == stages.end()) return;
  UILoadingPanel::UpdateLoadingPercent(stage->second.from, stage->second.to);
  UILoadingPanel::SetText(GetGULK(stage->second.tip));
  Run(state, stay);
}

void StartAgain(State from) {
  LoginAttempt::End();
  LevelManagerLogin::curLoginState = LS_NONE;
  Main::ChangeGameState(Main::GS_SPLASH);
  UIPanelManagerLocal::instance->ClearPanel(false);  // the login's screens close, so that nobody enters the game meanwhile
  OpenPanel(UIPanelDefine::UISplashPanel);
  UILoadingPanel::Show(false);
  SetState(from);
}

void TellFailure(const std::string& text, State again) {
  if (state >= STATE_PREENTERGAME) return MUtils::ShowNoticeWithoutCancel(text);
  auto retry = [again] {
    UILoadingPanel::SetLoadingPercent(0);
    SetState(again);
  };
  MUtils::ShowNotice(text, retry, QuitGame, GetGULK("Retry"), GetGULK("Quit"));
}
void QuitGame() {
  if (Session::roleKey != 0) {
    SystemCGMessage::CG_Sys_Exit(true);
    NetService::ClearAllData();  // drops the request if it still waits in the queue
  }
  Runner::Quit();
}
}  // namespace DownloadManager
