// Lets the player choose how to log in, and tells guests about accounts.
#include "app/ids.h"
#include "app/login/ids.h"
#include "app/login/level_manager_login.h"
#include "city/level_manager_city.h"
#include "commerce/payment/ids.h"
#include "platform/platform_manager.h"
#include "player/role_data_center.h"
#include "scene/game_state.h"
#include "staticdata/static_data_center.h"
#include "ui/ids.h"
#include "ui/panel.h"

using Login = LevelManagerLogin;

// The first choice of a new player: to play at once as a guest, or with an account.
class UIChooseLoginTypePanel : public UIPanelCtrlBase {
 public:
  CHILD(Button, btnQuickLogin);
  CHILD(Button, btnAccountLogin);
  CHILD(Button, btnGoogleLogin);
  CHILD(Button, btnFacebookLogin);
  // Buttons of shops that no longer exist. Templates may leave them out.
  OPTIONAL_CHILD(SceneObject, btnThirdPlatformLogin);
  OPTIONAL_CHILD(SceneObject, btnQQ);
  OPTIONAL_CHILD(SceneObject, btnWeixin);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // Google's shop offers guest and account logins. These channels offer only their own.
    using namespace PlatformManager;
    int type = platformType;
    bool ownOnly = type == PLATFORM_TERRANO || type == PLATFORM_SIVARO || type == PLATFORM_HALVARD;
    // The account button stays: it leads back to the shop's login after the player has closed that.
    btnQuickLogin->Owner().SetActive(!ownOnly);
    btnGoogleLogin->Owner().SetActive(type == PLATFORM_GOOGLEPLAY);
    btnFacebookLogin->Owner().SetActive(type == PLATFORM_GOOGLEPLAY);
    for (auto* button : {btnThirdPlatformLogin.Get(), btnQQ.Get(), btnWeixin.Get()})
      if (button) button->SetActive(false);
  }
  void AccountLogin() { Login::AccountLogin(); }
  void YKLogin() { OpenPanel(UIPanelDefine::UIRegistAccountNoticePanel); }
  void GoogleLogin() { PlatformManager::LoginIn(LoginBy::Google); }
  void FacebookLogin() { PlatformManager::LoginIn(LoginBy::Facebook); }
};
COMPONENT(UIChooseLoginTypePanel, UIPanelCtrlBase, AccountLogin, YKLogin, GoogleLogin, FacebookLogin);
PANEL(UIChooseLoginTypePanel, UIPanelDefine::ChooseLoginTypePanel);

// Warns a guest, whose role exists on this device only, and offers an account.
class UIRegistAccountNoticePanel : public UIPanelCtrlBase {
 public:
  void OnRegistAccountClicked() {
    CloseClick();
    Login::SetLoginInfo(false, "", "");
    // If accounts were used on this device, the form for accounts opens, even where the shop would log the player in, because no
    // other button leads to that form.
    Login::everLoginAccountLst.empty() ? Login::AccountLogin() : Login::SetLoginState(LS_NEW_LOGIN_REGIST);
  }
  void OnYKLoginClicked() {
    CloseClick();
    Login::YKLogin();
  }
  void OnClick() { CloseClick(); }
};
COMPONENT(UIRegistAccountNoticePanel, UIPanelCtrlBase, OnRegistAccountClicked, OnYKLoginClicked, OnClick);
PANEL(UIRegistAccountNoticePanel, UIPanelDefine::UIRegistAccountNoticePanel);

// Offers a guest an account during the game, so that he keeps his role.
class UIBindAccountPanel : public UIPanelCtrlBase {
 public:
  void _OnOpen(const Args&) override {
    Login::everOpendBindAccountPanel = true;
    openedIn_ = Main::curState;
  }
  void Step() override {
    // Closes when the player goes elsewhere, for example into a fight.
    if (isUIActive() && Main::curState != openedIn_) CloseClick();
  }
  void OnBindAccountClicked() {
    CloseClick();
    OpenPanel(UIPanelDefine::UIBindAccountRegistpanel);
  }
  void OnClick() { CloseClick(); }

 private:
  Main::GameState openedIn_ = Main::GS_NONE;
};
COMPONENT(UIBindAccountPanel, UIPanelCtrlBase, OnBindAccountClicked, OnClick);
PANEL(UIBindAccountPanel, UIPanelDefine::UIBindAccountPanel);
ANSWERS(LevelManagerCity::remindGuest, [] {
  bool isGrown = RoleDataCenter::Info().lv >= StaticDataCenter::GetConstVO()->role.bindAccountRoleLev;
  if (Login::isYKLogin && !Login::everOpendBindAccountPanel && isGrown)
    LevelManagerCity::ShowInTurn(UIPanelDefine::UIBindAccountPanel);
});

// Shown before a guest logs in, as long as the operators want it.
class UIProtectNoticePanel : public UIPanelCtrlBase {
 public:
  SETTING(bool, useNewLoginUI, false);  // true: closing the panel leads to the form for accounts instead of the choice of a login
  void Back() { Login::SetLoginState(useNewLoginUI ? LS_NEW_LOGIN_REGIST : LS_CHOOSE_LOGIN_TYPE); }
  void ContinueExperience() {
    CloseClick();
    Login::SetShowProtectNotice(false);
    Login::YKLogin();
  }
};
COMPONENT(UIProtectNoticePanel, UIPanelCtrlBase, Back, ContinueExperience);
PANEL(UIProtectNoticePanel, UIPanelDefine::ProtectNoticePanel);
