// How the player wants to log in, and what a guest is told.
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

// The first thing that a new player decides: to play at once, or with an account.
class UIChooseLoginTypePanel : public UIPanelCtrlBase {
 public:
  CHILD(Button, btnQuickLogin);
  CHILD(Button, btnAccountLogin);
  CHILD(Button, btnGoogleLogin);
  CHILD(Button, btnFacebookLogin);
  // Of shops that have left.
  OPTIONAL_CHILD(SceneObject, btnThirdPlatformLogin);
  OPTIONAL_CHILD(SceneObject, btnQQ);
  OPTIONAL_CHILD(SceneObject, btnWeixin);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // Google's shop has both kinds of login, other channels only their own.
    using namespace PlatformManager;
    int type = platformType;
    bool ownOnly = type == PLATFORM_TERRANO || type == PLATFORM_SIVARO || type == PLATFORM_HALVARD;
    btnQuickLogin->Owner().SetActive(!ownOnly);  // the other stays: who has closed the shop's login needs a way back to it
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

// A guest's role lives on this device alone, so he is asked once more.
class UIRegistAccountNoticePanel : public UIPanelCtrlBase {
 public:
  void OnRegistAccountClicked() {
    CloseClick();
    Login::SetLoginInfo(false, "", "");
    // With an account on this device the form for accounts opens, also where a shop would log the player in: nothing else leads
    // to it.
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

// Offers a guest in the game to keep his role in an account.
class UIBindAccountPanel : public UIPanelCtrlBase {
 public:
  void _OnOpen(const Args&) override {
    Login::everOpendBindAccountPanel = true;
    openedIn_ = Main::curState;
  }
  void Step() override {
    if (isUIActive() && Main::curState != openedIn_) CloseClick();  // it doesn't follow the player into a fight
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

// Shown before a guest's login while the operators ask for it.
class UIProtectNoticePanel : public UIPanelCtrlBase {
 public:
  SETTING(bool, useNewLoginUI, false);  // who goes back gets the form for accounts, not the choice
  void Back() { Login::SetLoginState(useNewLoginUI ? LS_NEW_LOGIN_REGIST : LS_CHOOSE_LOGIN_TYPE); }
  void ContinueExperience() {
    CloseClick();
    Login::SetShowProtectNotice(false);
    Login::YKLogin();
  }
};
COMPONENT(UIProtectNoticePanel, UIPanelCtrlBase, Back, ContinueExperience);
PANEL(UIProtectNoticePanel, UIPanelDefine::ProtectNoticePanel);
