#include "app/download_manager.h"
#include "app/ids.h"
#include "app/login/game_notices.h"
#include "app/login/ids.h"
#include "app/login/level_manager_login.h"
#include "app/update_version.h"
#include "core/analytics.h"
#include "core/localization.h"
#include "core/per_player.h"
#include "core/text.h"
#include "engine/clock.h"
#include "engine/routine.h"
#include "platform/platform_manager.h"
#include "resources/resource_manager.h"
#include "scene/level_info.h"
#include "show/display_model_manager.h"
#include "ui/ids.h"
#include "ui/panel.h"
#include "ui/tweens.h"

using NorvikLocalization::GetGULK;
using Login = LevelManagerLogin;

// The background of all login screens. It hides the scene, which is the city's.
class UILoginBgPanel : public UIPanelCtrlBase {
 public:
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    ShowScene(false);
    DisplayModelManager::ShowModel(0, true, EmModelDisplayType::LoginHeroDisplayInfo);
  }
  void _OnClose() override {
    UIPanelCtrlBase::_OnClose();
    ShowScene(true);
    DisplayModelManager::Release();
  }

 private:
  static void ShowScene(bool show) {
    if (LevelInfo::instance) LevelInfo::instance->SetSeen(show);
  }
};
COMPONENT(UILoginBgPanel, UIPanelCtrlBase);
PANEL(UILoginBgPanel, UIPanelDefine::UILoginBgPanel);

static std::string tried;  // the newest version of the files that the client has tried to download before entering the game
AT_START {
  Session::AtLeave().push_back([] { tried.clear(); });
}

// The start screen: the account, the game server that was chosen, and the way into the game.
class UILoginServerPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, lblUserID);
  CHILD(Label, lblServerName);
  CHILD(Sprite, serverStatus);
  CHILD(Label, tapToLogin);
  CHILD(SceneObject, selectServBtn);
  CHILD(SceneObject, AnnouncementBtn);
  CHILD(SceneObject, changeAccountBtn);
  OPTIONAL_CHILD(SceneObject, userCenterBtn);
  OPTIONAL_CHILD(SceneObject, BtnChooseAccount);
  OPTIONAL_CHILD(SceneObject, switchAcountLabel);
  OPTIONAL_CHILD(SceneObject, chineseMainlandShowObj);
  SETTING(float, enterGameDelay, 1);  // seconds until another tap counts

  void OnCreate() override {
    UIPanelCtrlBase::OnCreate();
    if (chineseMainlandShowObj) chineseMainlandShowObj->SetActive(true);
  }
  void _OnOpen(const Args&) override {
    CancelCalls(&UILoginServerPanel::ResetLoginState);
    ResetLoginState();
    if (BtnChooseAccount) BtnChooseAccount->SetActive(PlatformManager::IsNeedRegistUser());
    selectServBtn->SetActive(DownloadManager::ShowServerList);
    AnnouncementBtn->SetActive(!Login::IsIOSAuditServer());
    tapToLogin->text = GetGULK("Tap_To_Login");
  }
  void _OnResume() override {
    auto server = Login::GetEffectServerInfo();
    lblServerName->text = server ? server->serverName : "";
    serverStatus->spriteName = server ? Login::StateSprite(server->serverState) : "";
    // Channels don't report the names of their accounts.
    bool hasName = !Login::loginAccount.empty() && (Login::isYKLogin || !PlatformManager::HasLogin());
    lblUserID->markup = false;
    lblUserID->text = hasName ? GetGULK("Login_Success", Login::loginAccount) : GetGULK("Login_Default_Account");
    Greet();
  }

  void _OnClose() override { ResetLoginState(); }

  void OnLocalize() {
    if (isUIActive()) _OnResume();
  }

  void ChooseServer() {
    LoginAttempt::Begin();
    Login::SetLoginState(LS_CHOOSE_SERVER);
    DownloadManager::RequestGameServer(LoginAttempt::Mine([](const std::string* reply) {
      if (UIPanelManagerLocal::instance->IsPanelOpen(UIPanelDefine::ChooseServerPanel)) Login::SetGameServerInfoByStr(reply);
    }));
  }
  void ChangeAccount() {
    Login::SetLoginInfo(false, "", "");
    Login::SavePlayerPrefs();
    Login::SetLoginState(LS_CHOOSE_LOGIN_TYPE);
    PlatformManager::ChangeAccount();
  }
  void EnterUserCenter() { PlatformManager::EnterUserCenter(); }
  void OnChangeArea() {
    LoginAttempt::End();
    TerranoGameSdk::SendGameLog(TerranoGameSdk::Halvard_Log::CustumEnterArea, "手动进入大区选择");
    OpenPanel(UIPanelDefine::UISelectAreaPanel);
  }
  void OnShowAnnouncement() {
    if (GameSettingData::AnnouncementSave) OpenPanel(UIPanelDefine::Announcement);
  }

  // Asks the center server again, because the game may have been updated while this screen was open.
  void EnterGame() {
    constexpr float patience = 6;  // seconds to wait for its answer
    if (entering_ || Clock::RealTime() < nextTap_) return;
    nextTap_ = Clock::RealTime() + enterGameDelay;
    entering_ = UIPanelManagerGlobal::ShowFlower();
    ShowAccountButtons();
    CancelCalls(&UILoginServerPanel::ResetLoginState);
    CallLater(&UILoginServerPanel::ResetLoginState, patience);
    // If the wait is too long the player may tap again or do something else. Then the answer to this request is ignored.
    LoginAttempt::Begin();
    DownloadManager::RequestCenterServer(
        LoginAttempt::Mine(Bound(this, [this](const std::string* reply) { GetResourchBanchVersion(reply); })));
  }
  void GetResourchBanchVersion(const std::string* reply) {
    ResetLoginState();
    LoginAttempt::End();
    if (!DownloadManager::SetServerInfos(reply) || UpdateVersionManager::CheckIfAppShouldUpdate()) return;
    // Newer files are downloaded only once. If that fails the player enters the game with the files that are here.
    auto &files = DownloadManager::resoruceBanch, &own = ResourceManager::ResVersioncode;
    if (!own.empty() && files > own && tried != files) {
      tried = files;
      Login::entersAtOnce = true;
      return DownloadManager::StartAgain(DownloadManager::STATE_CHECKDOWNLOAD);
    }
    Login::SetLoginState(LS_LOGIN_GAMESERVER);
  }
  void ResetLoginState() {
    entering_ = nullptr;
    ShowAccountButtons();
  }

 private:
  // The account can't be changed while the player enters the game.
  void ShowAccountButtons() {
    using namespace PlatformManager;
    if (userCenterBtn) userCenterBtn->SetActive(!entering_ && IsSupportUserCenter());
    bool isOfGame = !HasLogin() || !Login::loginAccount.empty();  // a guest also gets the button, as his way to the shop's login
    bool canChange = isOfGame || IsSupportSwitchAccount() || IsSupportLogout();
    changeAccountBtn->SetActive(!entering_ && canChange);
    if (switchAcountLabel) switchAcountLabel->SetActive(canChange);
  }
  // The account's name slides in from the side, and out again after some seconds.
  void Greet() {
    auto* line = &lblUserID->Owner();
    glm::vec3 inside(0), outside(-800, 0, 0);
    line->position = outside;
    TweenArray::Begin(line, {{line, 0.5f, inside}, {line, 3}, {line, 0.5f, outside}});
  }
  Held entering_;  // the waiting sign while the player enters the game
  double nextTap_ = 0;
};
COMPONENT(UILoginServerPanel, UIPanelCtrlBase, OnLocalize, ChooseServer, ChangeAccount, EnterUserCenter, OnChangeArea,
          OnShowAnnouncement, EnterGame);
PANEL(UILoginServerPanel, UIPanelDefine::UILoginServerPanel);
