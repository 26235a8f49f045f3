/*
 * Shows the device's settings and the account and help buttons. Handlers for the four switches
 * change the stored setting and then call Refresh, which redraws the whole page from the current
 * state, so the widgets hold no state of their own. Whether the platform is an all-in-one SDK
 * decides which buttons appear, what they are called and whether they open the game's pages or the
 * platform's.
 */
#include "app/download_manager.h"
#include "app/ids.h"
#include "app/login/game_notices.h"
#include "app/login/level_manager_login.h"
#include "app/return_to_login.h"
#include "app/set_up_info.h"
#include "app/settings/ids.h"
#include "app/tools/developer_tools.h"
#include "core/game_settings.h"
#include "core/localization.h"
#include "core/text.h"
#include "host/web_page.h"
#include "host/web_view_manager.h"
#include "platform/platform_manager.h"
#include "player/function_switches.h"
#include "player/functions.h"
#include "scene/game_state.h"
#include "staticdata/shared/function_ids.h"
#include "ui/audio_mgr.h"
#include "ui/buttons.h"
#include "ui/panel.h"

using NorvikLocalization::Get;
using Login = LevelManagerLogin;

// Settings of this device, and buttons for news, help and another account.
class SettingDevicePage : public Component {
 public:
  CHILD(UIButtonOnOff, buttonMusic);
  CHILD(UIButtonOnOff, buttonSound);
  CHILD(UIButtonOnOff, buttonGraphics);
  CHILD(UIButtonOnOff, gameObjectTogglePushMessage);
  CHILD(SceneObject, buttons);  // the buttons below, arranged without gaps
  CHILD(Button, SwitchUserButton);
  CHILD(Button, BbsButton);
  CHILD(Button, BugButton);
  CHILD(Button, LogoutButton);
  CHILD(SceneObject, AccountBindButton);  // shown to guests instead of LogoutButton
  CHILD(SceneObject, contractInfoGroup);  // links to the game's communities
  CHILD(SceneObject, operationButton);    // shown to developers only
  CHILD(Label, gameVersion);
  CHILD(Label, qqAdress);

  void OnEnabled() override {
    // The page is drawn at once with the addresses or texts at hand, and again when the answer has
    // arrived.
    SetUpInfoManager::RequestSetupInfo(Bound(this, [this] { Refresh(); }));
    Refresh();
  }
  void OnLocalize() { Refresh(); }
  void Step() override {  // a guest may get an account while the page is open
    // Refresh makes the button active exactly for guests, so a difference means that the login has
    // changed since. After one Refresh they agree again, and later steps only compare.
    if (AccountBindButton->ActiveSelf() != Login::isYKLogin) Refresh();
  }

  void SetMusic() {
    AudioMgr::SetMusicOnOff(!AudioMgr::GetMusicOnOff());
    Refresh();
  }
  void SetSound() {
    AudioMgr::SetVoiceOnOff(!AudioMgr::GetVoiceOnOff());
    Refresh();
  }
  void SetGameGraphics() {
    // Switches between two values: HIGH becomes LOW, and whatever isn't HIGH becomes HIGH.
    GameSettingData::SetGraphicsType(IsRich() ? GameGraphicsType::LOW : GameGraphicsType::HIGH);
    Refresh();
  }
  void OnPushMessageValueChange() {
    GameSettingData::SetPushMesageType(IsPushed() ? PushMessageStatus::DISABLE : PushMessageStatus::ENABLE);
    Refresh();
  }

  void OnSetLanguage() { OpenPanel(UIPanelDefine::UIMutilanguagePanel); }
  void ShowTeam() { OpenPanel(UIPanelDefine::UITeamPanel); }
  // Links to the game's communities. The addresses are texts of the language.
  void OnUserCenter() { Host::OpenWebPage(Get("Setting_Discord_Address")); }
  void OnWhatsupappBtnClick() { Host::OpenWebPage(Get("Setting_Whatsapp_Address")); }
  void OnFacebookBtnClick() { Host::OpenWebPage(Get("Setting_Facebook_Address")); }
  void OnLunTanBtnClick() { Host::OpenWebPage(Get("Setting_LunTan_Address")); }
  void OnXinLangBtnClick() { Host::OpenWebPage(Get("Setting_Sina_Address")); }

  void OnPravicy() { OpenPanel(UIPanelDefine::UserAgreenmentPanel, true); }
  void OpenAnnouncement() { Main::OpenGameNotice(true, true); }
  void OpenBBS() {
    // Both branches of the conditional operator must have the same type, hence the cast that drops
    // OpenWebPage's result.
    PlatformManager::IsAllInOneSDK() ? PlatformManager::OpenBBS()
                                     : static_cast<void>(Host::OpenWebPage(SetUpInfoManager::GetBBSAddress()));
  }
  void CloseBBS() { WebViewManager::GetInstance()->CloseWebViewCall(); }
  void ReturnBBS() { WebViewManager::GetInstance()->ReturnWebViewCall(); }
  void FeedBackBug() {
    // The web page is the fallback for when the platform reports that it opened no feedback screen
    // of its own.
    if (!PlatformManager::OpenCustomerFeedback()) Host::OpenWebPage(SetUpInfoManager::GetBugReportAddress());
  }
  void AccountBind() {
    if (Login::isYKLogin) OpenPanel(UIPanelDefine::UIBindAccountRegistpanel);
  }
  void SwitchUser() {
    // Forgets the saved account as well, unlike LogoutAccount; otherwise the login could enter the
    // old account again before the player has chosen another.
    Main::ReturnTOLogin(true, true);
    PlatformManager::ChangeAccount();
  }
  void LogoutAccount() {
    bool isOfGame = !Login::loginAccount.empty();  // otherwise the account belongs to the shop that this build is made for
    // For an account of the game, LogOut isn't called here and the player goes straight to the
    // login. For a shop's account, this returns to the login only if LogOut yields false. The
    // second argument keeps the saved login data.
    if (isOfGame || !PlatformManager::LogOut()) Main::ReturnTOLogin(true, false);
  }
  void ShowDeveloperTools() { DeveloperTools::Show(); }

 private:
  static bool IsRich() { return GameSettingData::gameGraphicsType == GameGraphicsType::HIGH; }
  static bool IsPushed() { return GameSettingData::enablePushMessage == PushMessageStatus::ENABLE; }

  // Must run after a change of any value it reads, since nothing else here updates the widgets. It
  // ends with the buttons' layout, which depends on the same state.
  void Refresh() {
    buttonMusic->Switch(AudioMgr::GetMusicOnOff());
    buttonSound->Switch(AudioMgr::GetVoiceOnOff());
    buttonGraphics->Switch(IsRich());
    gameObjectTogglePushMessage->Switch(IsPushed());
    gameVersion->text = Get("GAME_VERSION", " " + Main::BundleVersion);
    qqAdress->text = Get("GAME_QQ", " " + SetUpInfoManager::GetQQAddress());
    qqAdress->Owner().SetActive(!PlatformManager::IsAllInOneSDK());
    contractInfoGroup->SetActive(RoleDataCenter::IsFunctionOpened(Functions::Contact));
    operationButton->SetActive(Main::myIcon != 0);
    refreshButtonPosition();
  }
  void refreshButtonPosition() {
    // Sets the text even on a hidden button, so that it is right once the button appears.
    auto show = [](Button& button, const std::string& key, bool isShown) {
      button.Owner().GetBelow<Label>()->text = Get(key);
      button.Owner().SetActive(isShown);
    };
    using namespace PlatformManager;
    bool own = !IsAllInOneSDK();
    // Hidden only on an all-in-one SDK that supports neither switching accounts nor logging out.
    SwitchUserButton->Owner().SetActive(own || IsSupportSwitchAccount() || IsSupportLogout());
    // The forum switch hides this button in both variants, even where the platform has a user
    // center.
    show(*BbsButton, own ? "OPEN_BBS" : "GAME_usercenter",
         (own || IsSupportUserCenter()) && !FunctionOpenMgr::CheckFunctionOffByGM(Functions::Forum));
    show(*BugButton, own ? "GAME_FEEDBACK" : "GAME_service", true);
    // Never shown to guests, who get AccountBindButton in its place. With an account, an
    // all-in-one SDK must also support logging out.
    show(*LogoutButton, own ? "OUT_ACCOUNT" : "GAME_cancellation", !Login::isYKLogin && (own || IsSupportLogout()));
    AccountBindButton->SetActive(Login::isYKLogin);
    // Comes last, because the grid closes the gaps according to which buttons are active by now.
    buttons->Get<Grid>()->Reposition();
  }
};
COMPONENT(SettingDevicePage, Component, OnLocalize, SetMusic, SetSound, SetGameGraphics, OnPushMessageValueChange, OnSetLanguage,
          ShowTeam, OnPravicy, OpenAnnouncement, OpenBBS, CloseBBS, ReturnBBS, OnUserCenter, OnWhatsupappBtnClick,
          OnFacebookBtnClick, OnLunTanBtnClick, OnXinLangBtnClick, FeedBackBug, AccountBind, SwitchUser, LogoutAccount,
          ShowDeveloperTools);
