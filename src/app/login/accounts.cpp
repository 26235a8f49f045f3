// Logs in at the login centre, which keeps the accounts, and remembers the login on this device.
#include "app/download_manager.h"
#include "app/ids.h"
#include "app/login/account_forms.h"
#include "app/login/error_notice.h"
#include "app/login/game_notices.h"
#include "app/login/level_manager_login.h"
#include "core/analytics.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/per_player.h"
#include "core/td_debug.h"
#include "core/text.h"
#include "engine/preferences.h"
#include "engine/routine.h"
#include "host/secrets.h"
#include "platform/platform_manager.h"
#include "player/role_messages.h"
#include "scene/game_state.h"
#include "ui/ids.h"
#include "ui/message_box.h"

using NorvikLocalization::Get, NorvikLocalization::GetGULK;
using Login = LevelManagerLogin;

namespace {
// Splits a reply at "&". "0&10001&CODE" gives code 0, the user ID in fields[1] and the user code
// in fields[2]. A first field that isn't a number gives -1. Split has to return at least one
// field, also for the empty text that GetPhoneVarifyCodeResult passes.
struct Reply {
  int code = -1;
  Login::Texts fields;
  // The reply holds the player's secret code, so only its handler, result code and length are logged.
  Reply(const std::string& text, const char* handler) {
    for (auto& field : MUtils::Split(text, "&")) fields.emplace_back(field);
    code = MUtils::Parse<int>(fields[0]).value_or(-1);
    TDDebug::LogLoad(Str(handler, " resultStr = ", code, ", ", text.size(), " bytes"));
  }
};

// An open form shows the error and keeps what was typed. Without one the player chooses again how to log in.
void Refuse(const std::string& text) {
  if (AccountForms::Tell(text)) return;
  // During the game the login state is left alone, because only the login scene has a choice to go
  // back to.
  if (Main::curState == Main::GS_LOGIN) Login::SetLoginState(LS_CHOOSE_LOGIN_TYPE);
  if (!text.empty()) MUtils::ShowNoticeWithoutCancel(text);
}
// A null or empty text counts as no answer. Refuse("") first brings the form or the login screen
// back to a usable state without a message of its own, then the connection error is shown in a
// box, even when a form is open.
bool HasAnswered(const std::string* text) {
  if (text && !text->empty()) return true;
  Refuse("");
  MUtils::ShowNoticeWithoutCancel(Get("Connect_server_Fail"));
  return false;
}

// SetLoginInfo clears both provider flags, so they are set after it, and saving comes last to
// store the complete login.
void Remember(const LoginAttempt& attempt, const std::string& password) {
  Login::SetLoginInfo(attempt.isGuest, attempt.account, password);
  Login::isGoogleLogin = attempt.by == LoginBy::Google;
  Login::isFacebookLogin = attempt.by == LoginBy::Facebook;
  Login::SavePlayerPrefs();
}

// An ID of up to six characters is shown whole, so "10001" stays as it is; "12345678" becomes
// "1234..".
std::string GuestName(const std::string& id) { return GetGULK("Login_YouKe") + (id.size() < 7 ? id : id.substr(0, 4) + ".."); }

// A player who registers during the game is a guest. The new account gets his role.
void Bind(const LoginAttempt& attempt) {
  RoleCGMessage::CG_Role_Bind(MUtils::Parse<int64_t>(attempt.userID).value_or(0), attempt.userCode, true);
}

// The account is logged in, by a reply like "0&10001&CODE&1|Name|5|1001".
bool LoginLoginServerOK(LoginAttempt& attempt, const Reply& reply, const std::string& passwordToKeep) {
  // Code, user ID and user code are required. On false nothing has been changed, and the caller
  // shows the error.
  if (reply.fields.size() < 3) {
    Log::Error(Str("未收到登录成功的用户码：", reply.code));
    return false;
  }
  if (Login::IsPlaying()) {
    // The guest keeps playing under his own ID for now, so the new one waits in the attempt until
    // AccountBound takes it over. A filled attempt.userID therefore marks an account that was
    // created but not yet bound.
    attempt.userID = reply.fields[1];
    attempt.userCode = reply.fields[2];
    Bind(attempt);
    return true;
  }
  Login::userID = reply.fields[1];
  Login::userCode = reply.fields[2];
  // The guest's name is made from the ID in the reply, so it can't be set earlier, and Remember
  // needs it.
  if (attempt.isGuest) attempt.account = GuestName(Login::userID);
  Remember(attempt, passwordToKeep);
  // Everything from the fourth field on describes a server played before, here "1|Name|5|1001".
  // With exactly three fields the list is empty.
  Login::SetServersPlayed({reply.fields.begin() + 3, reply.fields.end()});
  TerranoGameSdk::SendGameLog(TerranoGameSdk::Halvard_Log::EndLogin, "完成登录");
  LoginAttempt::Succeed();
  Login::SetLoginState(LS_LOGIN_SUCCESS);
  if (Main::curState == Main::GS_LOGIN) Main::OpenGameNotice(true);
  return true;
}

// The message closes after two seconds, unless another one has replaced it.
Routine TellRegistered(std::string text) {
  MUtils::ShowNoticeWithoutCancel(text);
  // The text is a parameter by value, so the coroutine holds its own copy during the wait. A
  // reference could outlive the caller's string.
  co_await RealSeconds(2);
  Login::CloseLogPanel(text);
}
void GetNormalRegistResult(LoginAttempt& attempt, const std::string* text) {
  if (!HasAnswered(text)) return;
  Reply reply(*text, "GetNormalRegistResult");
  if (!ErrorNotice::IsRegistered(reply.code)) return Refuse(ErrorNotice::Text(reply.code));
  // The new password isn't remembered: the player types it once more at the next start.
  if (!LoginLoginServerOK(attempt, reply, "")) return Refuse(Get("Login_OtherCode", reply.code));
  TellRegistered(ErrorNotice::Text(reply.code));
}

// Unlike the other handlers this one goes on without an answer, because the page's button has to
// be released. The empty text then parses as code -1, which counts as not sent. The page is looked
// up now, since it may be gone by the time the reply comes.
void GetPhoneVarifyCodeResult(LoginAttempt&, const std::string* text) {
  auto* page = UIPhoneRegistpanel::UiPhone.Get();
  bool hasAnswered = HasAnswered(text);
  Reply reply(hasAnswered ? *text : "", "GetPhoneVarifyCodeResult");
  bool sent = reply.code == REGISTERFETCHIDENTIFYCODE_SUCC;
  if (page) sent ? page->PhonAuthen_Succ() : page->ResetSendVarifyCodeButton();
  // Refuse is used for success too, as it writes into the open form's line. Without an answer
  // HasAnswered has already told the player.
  if (hasAnswered) Refuse(sent ? Get("Send_VarifyCode_OK") : ErrorNotice::Text(reply.code));
}

void GetFindPasswordResult(LoginAttempt& attempt, const std::string* text) {
  if (!HasAnswered(text)) return;
  Reply reply(*text, "GetFindPasswordResult");
  if (reply.code != FINDPASSWORD_SUCC) return Refuse(ErrorNotice::Text(reply.code));
  // The old password is no longer valid. The new one was sent by mail.
  Login::SetLoginInfo(false, attempt.account, "");
  // Saved after the password was emptied, so the next start doesn't try the old one. The account
  // also moves to the front of the remembered names.
  Login::SavePlayerPrefs();
  Login::SetLoginState(LS_NEW_LOGIN_REGIST);
  MUtils::ShowNoticeWithoutCancel(Get("Password_FindBack_OK"));
}

// True when the account was created, but the game server hasn't accepted the guest's role for it yet.
bool IsRegistered(const std::string& account, const std::string& password) {
  // Both account and password must match what was sent. If the player changes either, it is a new
  // registration.
  auto& attempt = LoginAttempt::Present();
  return attempt && !attempt->userID.empty() && attempt->account == account && attempt->password == password;
}
void Register(const std::string& account, const std::string& password, const std::string& url) {
  // A second try with the same input only repeats the binding; asking the login centre again would
  // try to create an account that already exists.
  if (IsRegistered(account, password)) return Bind(*LoginAttempt::Present());
  LoginAttempt::Begin({.account = account, .password = password}).Ask(url, GetNormalRegistResult);
}
}  // namespace

// Restores what SavePlayerPrefs wrote. The password comes from the host's secret store, the rest
// from the preferences.
void Login::GetPlayerPrefs() {
  isYKLogin = Preferences::GetInt("QMVD_IsYKLogin") == 1;
  isFacebookLogin = Preferences::GetInt("QMVD_Facebook") == 1;
  isGoogleLogin = Preferences::GetInt("QMVD_Google") == 1;
  loginAccount = Preferences::GetString("QMVD_LoginAccount");
  loginPassword = Host::Secret("QMVD_LoginPassword");
  // Emptied first, so that a repeated call doesn't list accounts twice.
  everLoginAccountLst.clear();
  auto accounts = Preferences::GetString("QMVD_EverLoginAccount");
  // The stored text ends with a separator: "anna|ben|" splits into two names and an empty part,
  // which is skipped.
  for (auto account : MUtils::Split(accounts, "|"))
    if (!account.empty()) everLoginAccountLst.emplace_back(account);
}

void Login::SavePlayerPrefs() {
  Preferences::SetInt("QMVD_IsYKLogin", isYKLogin);
  Preferences::SetInt("QMVD_Facebook", isFacebookLogin);
  Preferences::SetInt("QMVD_Google", isGoogleLogin);
  Preferences::SetString("QMVD_LoginAccount", loginAccount);
  Host::SetSecret("QMVD_LoginPassword", loginPassword);
  // Guests stay out of the list, since their shortened display name can't be used to log in.
  if (!isYKLogin && !loginAccount.empty()) {
    // Erasing before inserting keeps each name once and the latest in front: with "anna, ben" a
    // login as ben gives "ben, anna". GetLastAccount relies on this order.
    std::erase(everLoginAccountLst, loginAccount);
    everLoginAccountLst.insert(everLoginAccountLst.begin(), loginAccount);
  }
  std::string accounts;
  for (auto& account : everLoginAccountLst) accounts += account + '|';
  Preferences::SetString("QMVD_EverLoginAccount", accounts);
  Preferences::Save();
}

// Changes only the values in memory; they last beyond this run once SavePlayerPrefs is called.
// Both provider flags are reset, so a caller that needs one sets it afterwards.
void Login::SetLoginInfo(bool guest, const std::string& account, const std::string& password) {
  isYKLogin = guest;
  loginAccount = account;
  loginPassword = password;
  isFacebookLogin = isGoogleLogin = false;
}
std::string Login::GetLastAccount() { return everLoginAccountLst.empty() ? "" : everLoginAccountLst.front(); }
void Login::RemoveAccount(const std::string& account) {
  if (std::erase(everLoginAccountLst, account) == 0) return;
  // The current login must be cleared before saving, because SavePlayerPrefs puts a non-empty
  // loginAccount back at the front of the list and would undo the removal.
  if (account == loginAccount) {
    loginAccount.clear();
    loginPassword.clear();
  }
  SavePlayerPrefs();
}

// True past the login scene, or as soon as a role is set. Registration then binds the guest's role
// instead of starting a new login.
bool Login::IsPlaying() { return Main::curState > Main::GS_LOGIN || Session::roleKey != 0; }
void Login::AccountLogin() { PlatformManager::LoginIn(); }
void Login::YKLogin() {
  // The notice comes before any request: this call ends here, and the guest login has to be called
  // again once the notice is no longer due.
  if (IsShowProtectNotice()) {
    OpenPanel(UIPanelDefine::ProtectNoticePanel);
    return;
  }
  // "Guest" is a placeholder that LoginLoginServerOK replaces with a name made from the user ID.
  LoginAttempt::Begin({.isGuest = true, .account = "Guest"}).Ask(GetUrl(E_URL_GUESTLOGINCENTER), GetLoginResult);
}
void Login::AccountLoginCenterServer(const std::string& account, const std::string& password) {
  // The attempt carries the password so that GetLoginResult can remember it on success, or
  // recognise a refused remembered login.
  LoginAttempt::Begin({.account = account, .password = password})
      .Ask(GetUrl(E_URL_NORMALLOGINCENTER, {account, password}), GetLoginResult);
}
// Handles a login reported from outside, which may come at any moment. During the game it is
// dropped, unless the player is leaving. Before the login screen is ready, or while leaving, it is
// kept in toldEarly, where a later one replaces it. Otherwise it is sent at once.
void Login::ShopLoginLoginServer(const std::string& request, LoginBy by) {
  if (IsPlaying() && !leaving) return Log::Info("a login during the game isn't used");
  bool isThere = !leaving && Main::curState == Main::GS_LOGIN && curLoginState != LS_NONE;
  if (!isThere) {
    toldEarly = {request, by};
    return;
  }
  SetLoginInfo(false, "", "");
  // The request is appended as it stands, without the encoding that GetUrl applies to its
  // arguments.
  LoginAttempt::Begin({.by = by}).Ask(DownloadManager::loginServerInfo + request, GetLoginResult);
}
void Login::SDKLoginLoginServer(const std::string& loginMethod, const std::string& uin, const std::string& sessionStr) {
  SetLoginInfo(false, "", "");
  LoginAttempt::Begin().Ask(GetUrl(E_URL_SDKLOGINCENTER, {loginMethod, uin, sessionStr}), GetLoginResult, LoginBlockerSeconds());
}
void Login::RegistAccountNormal(const std::string& account, const std::string& password, const std::string& email) {
  Register(account, password, GetUrl(E_URL_NORMALREGISTER, {account, password, email}));
}
void Login::RegistAccountPhoneNew(const std::string& address, const std::string& password, const std::string& code) {
  Register(address, password, GetUrl(E_URL_NEWPHONEREGISTER, {address, password, code}));
}
void Login::GetPhoneVarifyCode(const std::string& address) {
  // This attempt has no password, so IsRegistered doesn't take it for a finished registration.
  LoginAttempt::Begin({.account = address}).Ask(GetUrl(E_URL_PHONEVARIFYCODE, {address}), GetPhoneVarifyCodeResult);
}
void Login::SendFindPassword(const std::string& account, const std::string& email, const std::string& code) {
  LoginAttempt::Begin({.account = account}).Ask(GetUrl(E_URL_FINDPASSWARD, {account, email, code}), GetFindPasswordResult);
}

void Login::GetLoginResult(LoginAttempt& attempt, const std::string* text) {
  if (!HasAnswered(text)) return;
  Reply reply(*text, "GetLoginResult");
  if (ErrorNotice::IsLogin(reply.code)) {
    if (!LoginLoginServerOK(attempt, reply, attempt.password)) Refuse(Get("Login_OtherCode", reply.code));
    return;
  }
  if (reply.code == FINDPASSWORD_SUCC) {  // a new password was sent by mail
    SetLoginInfo(false, attempt.account, "");
    return SetLoginState(LS_NEW_LOGIN_REGIST);
  }
  // A remembered login that is refused isn't tried again before the next start, since another region doesn't know the account. A
  // mistyped password doesn't delete the remembered one.
  bool isRemembered = !attempt.password.empty() && attempt.account == loginAccount && attempt.password == loginPassword;
  // Only the copy in memory is cleared and nothing is saved here, so the stored password is still
  // there at the next start unless a later save overwrites it.
  if (isRemembered) {
    loginPassword.clear();
    // The empty text serves to find out whether a form is open; if not, the state for typing a
    // login is set.
    if (!AccountForms::Tell("")) SetLoginState(LS_NEW_LOGIN_REGIST);
  }
  Refuse(ErrorNotice::Text(reply.code));
}

// Completes what Bind began. Without an attempt that holds a user ID there is nothing to take
// over, so a stray call does nothing. The attempt is copied, so its values don't depend on what
// Succeed does with the original.
void Login::AccountBound() {
  auto attempt = LoginAttempt::Present();
  if (!attempt || attempt->userID.empty()) return;
  userID = attempt->userID;
  userCode = attempt->userCode;
  // The empty password means that the player types it at the next start, as after a registration
  // outside the game.
  Remember(*attempt, "");
  LoginAttempt::Succeed();
  UIPopTipsManager::PopText(GetGULK("Login_bindAccountSuccess"));
  UIPanelManagerLocal::instance->ClosePanel(UIPanelDefine::UIBindAccountRegistpanel);
}
void Login::CloseLogPanel(const std::string& text) {
  auto* box = UIPanelManagerGlobal::instance->TryGetPanelCtrl<UILogPanel>(UIPanelDefine::UILogPanel);
  // Comparing the text is what tells the expected message from a newer one in the same box.
  if (box && box->isUIActive() && box->Shown().logText->text == text) box->ClosePanel();
}
