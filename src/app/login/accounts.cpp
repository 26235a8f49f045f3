// Logs in at the login centre, which knows the accounts, and remembers who did.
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
#include "host/secrets.h"
#include "net/service.h"
#include "platform/platform_manager.h"
#include "player/role_messages.h"
#include "scene/game_state.h"
#include "ui/ids.h"

using NorvikLocalization::Get, NorvikLocalization::GetGULK;
using Login = LevelManagerLogin;

namespace {
struct {
  std::string userID, userCode;
} binding;  // the account that the guest's role goes to, until the game server agrees

struct Reply {
  int code = -1;
  Login::Texts fields;
  // It holds the player's code, so the log hears only what it is about.
  Reply(const std::string& text, const char* handler) {
    for (auto& field : MUtils::Split(text, "&")) fields.emplace_back(field);
    code = MUtils::Parse<int>(fields[0]).value_or(-1);
    TDDebug::LogLoad(Str(handler, " resultStr = ", code, ", ", text.size(), " bytes"));
  }
};

// The blocker goes when the answer comes, and the transport tells the player when there is none.
void Ask(const std::string& url, void (*answered)(const std::string*), float closeAuto = 0) {
  if (url.empty()) return Log::Error("a request to the login centre has no address");
  ForceInputCtrl::ShowForceInputPanel(true, Get("Call_Platform_login"), closeAuto);
  NetService::StartNewCoroutine(url, answered, false, true);
}

LoginBy triedBy = LoginBy::Shop;

// A form that is open keeps what was typed; else the player chooses anew how to log in.
void Refuse(const std::string& text = {}) {
  if (AccountForms::Tell(text)) return;
  if (Main::curState == Main::GS_LOGIN) Login::SetLoginState(LS_CHOOSE_LOGIN_TYPE);
  if (!text.empty()) MUtils::ShowNoticeWithoutCancel(text);
}

// Of an answer that says nothing; when there was none at all, the transport has told the player.
void RefuseEmpty(const std::string* text) { Refuse(text ? Get("Connect_server_Fail") : ""); }

void Remember(const std::string& password) {
  Login::SetLoginInfo(Login::tempisYKLogin, Login::temploginAccount, password);
  Login::isGoogleLogin = triedBy == LoginBy::Google;
  Login::isFacebookLogin = triedBy == LoginBy::Facebook;
  Login::SavePlayerPrefs();
}

std::string GuestName(const std::string& id) { return GetGULK("Login_YouKe") + (id.size() < 7 ? id : id.substr(0, 4) + ".."); }

// A shop may report a login late, when the player already plays as somebody else.
bool IsPlaying() { return Main::curState > Main::GS_LOGIN || Session::roleKey != 0; }

// The account is logged in, by a reply like "0&10001&CODE&1|Name|5|1001".
bool LoginLoginServerOK(const Reply& reply, const std::string& passwordToKeep) {
  if (reply.fields.size() < 3) {
    Log::Error(Str("未收到登录成功的用户码：", reply.code));
    return false;
  }
  if (Login::isBindAccountIng) {
    binding = {reply.fields[1], reply.fields[2]};
    RoleCGMessage::CG_Role_Bind(MUtils::Parse<int64_t>(binding.userID).value_or(0), binding.userCode, true);
    return true;
  }
  if (IsPlaying()) return true;
  Login::userID = reply.fields[1];
  Login::userCode = reply.fields[2];
  if (Login::tempisYKLogin) Login::temploginAccount = GuestName(Login::userID);
  Remember(passwordToKeep);
  Login::SetServersPlayed({reply.fields.begin() + 3, reply.fields.end()});
  TerranoGameSdk::SendGameLog(TerranoGameSdk::Halvard_Log::EndLogin, "完成登录");
  Login::SetLoginState(LS_LOGIN_SUCCESS);
  if (Main::curState == Main::GS_LOGIN) Main::OpenGameNotice(true);
  return true;
}

void GetNormalRegistResult(const std::string* text) {
  if (!text || text->empty()) return RefuseEmpty(text);
  Reply reply(*text, "GetNormalRegistResult");
  if (!ErrorNotice::IsRegistered(reply.code)) return Refuse(ErrorNotice::Text(reply.code));
  // The new password is asked for once more, at the next start.
  if (!LoginLoginServerOK(reply, "")) return Refuse(Get("Login_OtherCode", reply.code));
  if (!Login::isBindAccountIng) UIPopTipsManager::PopText(ErrorNotice::Text(reply.code));
}

void GetPhoneVarifyCodeResult(const std::string* text) {
  auto* page = UIPhoneRegistpanel::UiPhone.Get();
  if (!text || text->empty()) {
    if (page) page->ResetSendVarifyCodeButton();
    return RefuseEmpty(text);
  }
  Reply reply(*text, "GetPhoneVarifyCodeResult");
  bool sent = reply.code == REGISTERFETCHIDENTIFYCODE_SUCC;
  if (page) sent ? page->PhonAuthen_Succ() : page->ResetSendVarifyCodeButton();
  Refuse(sent ? Get("Send_VarifyCode_OK") : ErrorNotice::Text(reply.code));
}

void GetFindPasswordResult(const std::string* text) {
  if (!text || text->empty()) return RefuseEmpty(text);
  Reply reply(*text, "GetFindPasswordResult");
  if (reply.code != FINDPASSWORD_SUCC) return Refuse(ErrorNotice::Text(reply.code));
  // The old password holds no longer, and the new one is in the player's mail.
  Login::SetLoginInfo(false, Login::temploginAccount, "");
  Login::SavePlayerPrefs();
  Login::SetLoginState(LS_NEW_LOGIN_REGIST);
  MUtils::ShowNoticeWithoutCancel(Get("Password_FindBack_OK"));
}
}  // namespace

void Login::GetPlayerPrefs() {
  isYKLogin = Preferences::GetInt("QMVD_IsYKLogin") == 1;
  isFacebookLogin = Preferences::GetInt("QMVD_Facebook") == 1;
  isGoogleLogin = Preferences::GetInt("QMVD_Google") == 1;
  loginAccount = Preferences::GetString("QMVD_LoginAccount");
  loginPassword = Host::Secret("QMVD_LoginPassword");
  everLoginAccountLst.clear();
  auto accounts = Preferences::GetString("QMVD_EverLoginAccount");
  for (auto account : MUtils::Split(accounts, "|"))
    if (!account.empty()) everLoginAccountLst.emplace_back(account);
}

void Login::SavePlayerPrefs() {
  Preferences::SetInt("QMVD_IsYKLogin", isYKLogin);
  Preferences::SetInt("QMVD_Facebook", isFacebookLogin);
  Preferences::SetInt("QMVD_Google", isGoogleLogin);
  Preferences::SetString("QMVD_LoginAccount", loginAccount);
  Host::SetSecret("QMVD_LoginPassword", loginPassword);
  if (!isYKLogin && !loginAccount.empty()) {
    std::erase(everLoginAccountLst, loginAccount);
    everLoginAccountLst.insert(everLoginAccountLst.begin(), loginAccount);
  }
  std::string accounts;
  for (auto& account : everLoginAccountLst) accounts += account + '|';
  Preferences::SetString("QMVD_EverLoginAccount", accounts);
  Preferences::Save();
}

void Login::SetLoginInfo(bool guest, const std::string& account, const std::string& password) {
  isYKLogin = guest;
  loginAccount = account;
  loginPassword = password;
  isFacebookLogin = isGoogleLogin = false;
}
void Login::SetLoginInfoTemp(bool guest, const std::string& account, const std::string& password) {
  tempisYKLogin = guest;
  temploginAccount = account;
  temploginPassword = password;
  triedBy = LoginBy::Shop;
}
std::string Login::GetLastAccount() { return everLoginAccountLst.empty() ? "" : everLoginAccountLst.front(); }
void Login::RemoveAccount(const std::string& account) {
  if (std::erase(everLoginAccountLst, account) == 0) return;
  if (account == loginAccount) {
    loginAccount.clear();
    loginPassword.clear();
  }
  SavePlayerPrefs();
}

void Login::AccountLogin() { PlatformManager::LoginIn(); }
void Login::YKLogin() {
  if (IsShowProtectNotice()) {
    OpenPanel(UIPanelDefine::ProtectNoticePanel);
    return;
  }
  SetLoginInfoTemp(true, "Guest", "");
  Ask(GetUrl(E_URL_GUESTLOGINCENTER), GetLoginResult);
}
void Login::AccountLoginCenterServer(const std::string& account, const std::string& password) {
  SetLoginInfoTemp(false, account, password);
  Ask(GetUrl(E_URL_NORMALLOGINCENTER, {account, password}), GetLoginResult);
}
void Login::ShopLoginLoginServer(const std::string& request, LoginBy by) {
  if (IsPlaying()) return Log::Info("a login during the game isn't used");
  SetLoginInfo(false, "", "");
  SetLoginInfoTemp(false, "", "");
  triedBy = by;
  Ask(DownloadManager::loginServerInfo + request, GetLoginResult);
}
void Login::SDKLoginLoginServer(const std::string& loginMethod, const std::string& uin, const std::string& sessionStr) {
  SetLoginInfoTemp(false, "", "");
  Ask(GetUrl(E_URL_SDKLOGINCENTER, {loginMethod, uin, sessionStr}), GetLoginResult, LoginBlockerSeconds());
}
void Login::RegistAccountNormal(const std::string& account, const std::string& password, const std::string& email) {
  SetLoginInfoTemp(false, account, password);
  Ask(GetUrl(E_URL_NORMALREGISTER, {account, password, email}), GetNormalRegistResult);
}
void Login::RegistAccountPhoneNew(const std::string& address, const std::string& password, const std::string& code) {
  SetLoginInfoTemp(false, address, password);
  Ask(GetUrl(E_URL_NEWPHONEREGISTER, {address, password, code}), GetNormalRegistResult);
}
void Login::GetPhoneVarifyCode(const std::string& address) {
  Ask(GetUrl(E_URL_PHONEVARIFYCODE, {address}), GetPhoneVarifyCodeResult);
}
void Login::SendFindPassword(const std::string& account, const std::string& email, const std::string& code) {
  SetLoginInfoTemp(false, account, "");
  Ask(GetUrl(E_URL_FINDPASSWARD, {account, email, code}), GetFindPasswordResult);
}

void Login::GetLoginResult(const std::string* text) {
  if (!text || text->empty()) return RefuseEmpty(text);
  Reply reply(*text, "GetLoginResult");
  if (ErrorNotice::IsLogin(reply.code)) {
    if (!LoginLoginServerOK(reply, temploginPassword)) Refuse(Get("Login_OtherCode", reply.code));
    return;
  }
  if (reply.code == FINDPASSWORD_SUCC) {  // a new password is in the player's mail
    SetLoginInfo(false, temploginAccount, "");
    return SetLoginState(LS_NEW_LOGIN_REGIST);
  }
  // A remembered password that is wrong must not be tried for ever. A slip of the finger costs nothing that was remembered.
  bool remembered = !tempisYKLogin && temploginAccount == loginAccount && temploginPassword == loginPassword;
  if (reply.code == LOGIN_PASSWORD_ERROR && remembered) {
    loginPassword.clear();
    SavePlayerPrefs();
    if (!AccountForms::Tell("")) SetLoginState(LS_NEW_LOGIN_REGIST);
  }
  Refuse(ErrorNotice::Text(reply.code));
}

void Login::AccountBound() {
  if (binding.userID.empty()) return;
  userID = binding.userID;
  userCode = binding.userCode;
  binding = {};
  isBindAccountIng = false;
  Remember("");
  UIPopTipsManager::PopText(GetGULK("Login_bindAccountSuccess"));
  UIPanelManagerLocal::instance->ClosePanel(UIPanelDefine::UIBindAccountRegistpanel);
}
