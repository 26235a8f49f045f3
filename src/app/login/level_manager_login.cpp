/*
 * Drives the login scene as a set of states. StartLevel enters LS_LOGIN_START, where LoginStart
 * uses the static flags and the remembered account to choose between logging in by itself and
 * showing the choice. SetLoginState with one argument records the state and opens its panel or
 * sends its request. The form with an operation opens no panel: it records the state and passes
 * the typed texts to CurStateDoSomething, which ignores operations that don't fit. The flags
 * outlive the scene, so LoginStart clears the one-time requests as it uses them.
 */
#include "app/login/level_manager_login.h"

#include "app/ids.h"
#include "app/login/ids.h"
#include "core/analytics.h"
#include "core/localization.h"
#include "core/td_debug.h"
#include "engine/preferences.h"
#include "platform/platform_manager.h"
#include "scene/game_state.h"
#include "scene/loading_panel.h"
#include "ui/ids.h"
#include "ui/panel.h"

COMPONENT(LevelManagerLogin, LevelManagerBase);
LEVEL_MANAGER(LevelManagerLogin, Main::GS_LOGIN);

// LoginStart depends on the remembered account that is loaded here.
void LevelManagerLogin::OnCreate() { GetPlayerPrefs(); }
void LevelManagerLogin::InitUIPanel() { UIPanelManagerLocal::Release(); }
void LevelManagerLogin::StartLevel() {
  SivaroSDK::SendAnalyticsEvt(SivaroSDK::LoginBegins);
  if (Main::prevState == Main::GS_SPLASH) SivaroSDK::SendAnalyticsEvt(SivaroSDK::FirstLogin);
  UIPanelManagerGlobal::instance->ClosePanel(UIPanelDefine::UISplashPanel);
  UIPanelManagerLocal::instance->OpenPanelIndependent(UIPanelDefine::UILoginBgPanel);
  SetLoginState(LS_LOGIN_START);
}

std::string LevelManagerLogin::AccountID() {
  using namespace PlatformManager;
  return platformType == PLATFORM_TERRANO ? GetSDKUin() : loginAccount;  // players of this shop have no account of the game
}

// Logs a remembered player in automatically, once for each visit. If that fails he chooses how to go on.
void LevelManagerLogin::LoginStart() {
  UILoadingPanel::Hide();
  TerranoGameSdk::SendGameLog(TerranoGameSdk::Halvard_Log::BeginLogin, "开始登陆");
  // A login that the shop has already reported comes before everything else.
  if (auto told = std::exchange(toldEarly, std::nullopt)) {
    // The reported login replaces these requests. If they stayed set, they would act on a later
    // start.
    isSwitchUser = hasLeft = entersAtOnce = false;
    return ShopLoginLoginServer(told->request, told->by);
  }
  if (entersAtOnce) {
    entersAtOnce = false;
    // This state opens the panel on which EnterGame is called next, so it has to come first.
    SetLoginState(LS_LOGIN_SUCCESS);
    // EnterGame looks for updates first.
    UIPanelManagerLocal::instance->GetPanel(UIPanelDefine::UILoginServerPanel)->Call("EnterGame");
    return;
  }
  auto* shop = PlatformManager::GetCurrentPlatformController();
  // Read and cleared before the branches below, so that a logout counts for this start only,
  // whichever branch returns.
  bool hasLeftAccount = std::exchange(hasLeft, false);
  if (std::exchange(isSwitchUser, false)) return shop ? shop->pxUserLoginCenterServer() : SetLoginState(LS_CHOOSE_LOGIN_TYPE);
  if (isFacebookLogin || isGoogleLogin) {
    auto by = isGoogleLogin ? LoginBy::Google : LoginBy::Facebook;
    // Entering this state ends the attempt under way, so it comes before the channel is asked to
    // log in. If both flags are set, Google is used.
    SetLoginState(LS_CHOOSE_LOGIN_TYPE);
    return PlatformManager::LoginIn(by);
  }
  if (PlatformManager::PlatformLoginDirectly()) return AccountLogin();
  if (loginAccount.empty()) {
    SetLoginState(LS_CHOOSE_LOGIN_TYPE);
    // A shop's players have no remembered account, so the shop is asked, unless the player has just left his account.
    if (PlatformManager::HasLogin() && !hasLeftAccount) AccountLogin();
    return;
  }
  // Guests and accounts of the game exist in a shop's build too. The shop is asked only for its own players.
  isYKLogin ? YKLogin() : SetLoginState(LS_NEW_LOGIN_REGIST);
}

// The choice of a login and the start screen fill the screen, so all others close.
static void Begin(const char* panel) {
  UIPanelManagerLocal::instance->ClearPanel(false);
  // These two belong to the global manager, which clearing the local panels doesn't touch.
  for (auto* over : {UIPanelDefine::Announcement, UIPanelDefine::UIRegistAccountNoticePanel})
    UIPanelManagerGlobal::instance->ClosePanel(over);
  OpenPanel(panel);
}
void LevelManagerLogin::ChooseLoginType() {
  LoginAttempt::End();
  Begin(UIPanelDefine::ChooseLoginTypePanel);
}

void LevelManagerLogin::SetLoginState(LoginState state) {
  TDDebug::LogLoad(Str("LevelManagerLogin from ", curLoginState, " to ", state));
  // Set before the switch because a state may move on to another one at once: LoginStart can enter
  // LS_CHOOSE_LOGIN_TYPE, and a later assignment would overwrite that with LS_LOGIN_START.
  curLoginState = state;
  switch (state) {
    case LS_LOGIN_START:
      return LoginStart();
    case LS_CHOOSE_LOGIN_TYPE:
      return ChooseLoginType();
    case LS_LOGIN_SUCCESS:
      UILoadingPanel::Hide();
      return Begin(UIPanelDefine::UILoginServerPanel);
    case LS_CHOOSE_SERVER:
      OpenPanel(UIPanelDefine::ChooseServerPanel);
      break;
    case LS_USER_AGREENMENT:
      OpenPanel(UIPanelDefine::UserAgreenmentPanel);
      break;
    case LS_NEW_LOGIN_REGIST:
      // A remembered account with its password is sent without showing the form. If either is
      // empty, or the player is a guest, the form opens.
      if (!isYKLogin && !loginAccount.empty() && !loginPassword.empty())
        return AccountLoginCenterServer(loginAccount, loginPassword);
      OpenPanel(UIPanelDefine::UILoginAndRegistpanel);
      break;
    case LS_NEW_REGIST:
      OpenPanel(UIPanelDefine::UILoginAndRegistpanel, 1);
      break;
    case LS_FIND_PASSWORD:
      OpenPanel(UIPanelDefine::UIFindPasswordpanel);
      break;
    case LS_LOGIN_GAMESERVER:
      return LoginGameServer();
    // Other states, such as LS_LOING_CENTERSERVER, are only recorded.
    default:
      break;
  }
}

void LevelManagerLogin::SetLoginState(LoginState state, LoginCenterOpType operation, const Texts& with) {
  TDDebug::LogLoad(Str("LevelManagerLogin from ", curLoginState, " to ", state, " for ", operation));
  // CurStateDoSomething checks the operation against the current state, so the new state must be
  // in place before the call.
  curLoginState = state;
  CurStateDoSomething(operation, with);
}
void LevelManagerLogin::CurStateDoSomething(LoginCenterOpType operation, const Texts& with) {
  bool isCentre = operation == LOGIN_OP_ACCOUTLOGIN || operation == LOGIN_OP_GUESTLOGIN;
  bool isForm = curLoginState == LS_NEW_LOGIN_REGIST || curLoginState == LS_NEW_REGIST;
  // The two logins need LS_LOING_CENTERSERVER, finding a password needs LS_FIND_PASSWORD, and
  // everything else needs one of the two form states. LOGIN_OP_FINDPWD sent in LS_NEW_REGIST
  // therefore does nothing.
  bool belongs = isCentre                        ? curLoginState == LS_LOING_CENTERSERVER
                 : operation == LOGIN_OP_FINDPWD ? curLoginState == LS_FIND_PASSWORD
                                                 : isForm;
  if (!belongs) return;
  switch (operation) {
    case LOGIN_OP_USERREGISTER:
      // The texts are taken by position, in the order of the called method's parameters. With too
      // few of them at() throws std::out_of_range.
      return RegistAccountNormal(with.at(0), with.at(1), with.at(2));
    case LOGIN_OP_PHONEREGISTER:
      return RegistAccountPhoneNew(with.at(0), with.at(1), with.at(2));
    case LOGIN_OP_NORMALOGIN:
      return AccountLoginCenterServer(with.at(0), with.at(1));
    case LOING_OP_GETPHONECODE:
      return GetPhoneVarifyCode(with.at(0));
    case LOGIN_OP_FINDPWD:
      return SendFindPassword(with.at(0), with.at(1), with.at(2));
    case LOGIN_OP_ACCOUTLOGIN:
      return AccountLogin();
    case LOGIN_OP_GUESTLOGIN:
      return YKLogin();
    default:
      break;
  }
}

// The player's answers are kept on this device.
bool LevelManagerLogin::IsShowProtectNotice() { return Preferences::GetInt("IsShowProtectNotice") == 1; }
void LevelManagerLogin::SetShowProtectNotice(bool show) { Preferences::SetInt("IsShowProtectNotice", show); }
// The stored number is the opposite of the answer: SetShowUserAgreenment(true) writes 0, which
// reads back as true here. Without a stored answer the default 1 gives false.
bool LevelManagerLogin::IsShowUserAgreenment() { return Preferences::GetInt("NewUserShowAgreenment", 1) == 0; }
void LevelManagerLogin::SetShowUserAgreenment(bool show) {
  Preferences::SetInt("NewUserShowAgreenment", !show);
  Preferences::Save();
}
