#pragma once
#include <functional>
#include <list>
#include <optional>

#include "app/login/game_servers.h"
#include "app/login/login_attempt.h"
#include "platform/host_receiver.h"
#include "scene/level_manager.h"

enum LoginState {
  LS_NONE,
  LS_LOGIN_START,
  LS_CHOOSE_LOGIN_TYPE,
  LS_LOGIN_SUCCESS,
  LS_CHOOSE_SERVER,
  LS_USER_AGREENMENT,
  LS_USER_NOTICE,
  LS_NEW_LOGIN_REGIST,
  LS_NEW_REGIST,
  LS_FIND_PASSWORD,
  LS_SWITCH_USER,
  LS_LOING_CENTERSERVER,
  LS_LOGIN_GAMESERVER,
  LS_END
};
enum LoginCenterOpType {
  LOGIN_OP_NONE,
  LOGIN_OP_ACCOUTLOGIN,
  LOGIN_OP_GUESTLOGIN,
  LOGIN_OP_USERREGISTER,
  LOGIN_OP_PHONEREGISTER,
  LOGIN_OP_NORMALOGIN,
  LOING_OP_GETPHONECODE,
  LOGIN_OP_FINDPWD
};
enum EURLTYPE {
  E_URL_GUESTLOGINCENTER,
  E_URL_AWAKEGAME,
  E_URL_SDKLOGINCENTER,
  E_URL_NORMALREGISTER,
  E_RUL_PHONEREGISTER,
  E_URL_NEWPHONEREGISTER,
  E_URL_PHONEVARIFYCODE,
  E_URL_NORMALLOGINCENTER,
  E_URL_FINDPASSWARD,
  E_URL_FINDPWDVARIFYCODE,
  E_URL_GAMESERVER
};

// The scene in which the player logs in: first to the login centre, which keeps the accounts, then to a game server. The data of
// the login is static, so it is still there when the player returns to this scene.
//
// Each state opens a panel or sends a request. The forms send what was typed with a state and an operation:
//   LevelManagerLogin::SetLoginState(LS_NEW_LOGIN_REGIST, LOGIN_OP_NORMALOGIN, {account, password});
class LevelManagerLogin : public LevelManagerBase {
 public:
  using Texts = std::vector<std::string>;

  void OnCreate() override;
  void InitUIPanel() override;
  void StartLevel() override;

  static inline LoginState curLoginState = LS_NONE;
  static void SetLoginState(LoginState state);
  static void SetLoginState(LoginState state, LoginCenterOpType operation, const Texts& arguments = {});
  // Does nothing when the operation doesn't belong to the current state.
  static void CurStateDoSomething(LoginCenterOpType operation, const Texts& arguments);
  static void ChooseLoginType();
  static void LoginStart();
  static inline bool isSwitchUser = false;  // the player changed his account in the channel's own screens
  // The player leaves the game once its scene has loaded: true to change the account, false to log out.
  static inline std::optional<bool> leaving;
  static inline bool hasLeft = false;  // the player has logged out, so the shop isn't asked again by itself
  // The player has chosen another server during the game and enters it without touching anything.
  static inline bool entersAtOnce = false;
  struct ShopLogin {
    std::string request;
    LoginBy by = LoginBy::Shop;
  };
  static inline std::optional<ShopLogin> toldEarly;  // a login that the shop reported before this scene was ready

  // The remembered login. The password is kept in the device's protected store.
  static inline bool isYKLogin = false;  // the player is a guest
  static inline bool isFacebookLogin = false, isGoogleLogin = false;
  static inline std::string loginAccount, loginPassword;
  static inline Texts everLoginAccountLst;  // accounts used on this device, the latest first
  static void GetPlayerPrefs();
  static void SavePlayerPrefs();
  static void SetLoginInfo(bool guest, const std::string& account, const std::string& password);
  static std::string GetLastAccount();
  static void RemoveAccount(const std::string& account);
  static std::string AccountID();  // the key under which this device keeps the player's settings
  static bool IsShowProtectNotice();
  static void SetShowProtectNotice(bool show);
  static bool IsShowUserAgreenment();  // the player has withdrawn his consent
  static void SetShowUserAgreenment(bool show);

  // Each of these begins a login attempt. The login is remembered only if it succeeds.
  static void AccountLogin();  // with the shop's login, or with an account of the game
  static void YKLogin();
  static void AccountLoginCenterServer(const std::string& account, const std::string& password);
  static void ShopLoginLoginServer(const std::string& request, LoginBy by);  // `request`: the shop's proof of who the player is
  static void SDKLoginLoginServer(const std::string& loginMethod, const std::string& uin, const std::string& sessionStr);
  static void RegistAccountNormal(const std::string& account, const std::string& password, const std::string& email);
  static void RegistAccountPhoneNew(const std::string& address, const std::string& password, const std::string& code);
  static void GetPhoneVarifyCode(const std::string& address);
  static void SendFindPassword(const std::string& account, const std::string& email, const std::string& code);
  static void GetLoginResult(LoginAttempt& attempt, const std::string* reply);  // also reads the answer for a shop's player
  static void CloseLogPanel(const std::string& text);  // closes the message box if it still shows this text
  static inline std::string userID, userCode;          // given by the login centre, sent to the game server

  // A guest keeps his role in a new account.
  static inline bool everOpendBindAccountPanel = false;  // since the last login the guest has been offered an account
  static void AccountBound();                            // the game server has accepted the account

  // The game servers.
  static inline std::vector<Ptr<GameServerVO>> gameServersDataAll;
  // Servers with a role of the account, the latest first.
  static inline std::vector<Ptr<GameServerEverLogedVO>> everLoginedServerList;
  static inline std::list<std::string> currentServerList;  // the ids of those servers, the latest last
  static inline Ptr<GameServerVO> lastLoginGameServer, curSlectedGameServer;
  // Reads the login server's list; false: the answer held none.
  static bool SetGameServerInfoByStr(const std::string* strResponse);
  static void SetServersPlayed(const Texts& records);
  static void AddServerPlayed(const GameServerEverLogedVO& played);  // puts the server first in the list of played ones
  static Ptr<GameServerVO> GetGameServers(int32_t ID);
  static Ptr<GameServerVO> GetEffectServerInfo();  // the server to which the next login goes
  static std::string GetEffectServerId();
  static void SetSelectedServer(const Ptr<GameServerVO>& server) { curSlectedGameServer = server; }
  static Ptr<GameServerEverLogedVO> GetEverLogined(int32_t servId);
  static std::string StateSprite(int32_t serverState);
  static std::string GetLastServerStatus();
  static bool IsIOSAuditServer();

  static void LoginGameServer();
  static bool IsPlaying();             // the player has entered a game server
  static void SetGameServerUrl();      // sends the game's messages to the chosen server from now on
  static float LoginBlockerSeconds();  // how many seconds the login blocks the screen at most; 0: until the answer comes
  static void LoginAuthenSucc();       // after the game server has sent its keys

  // The address of a request, with its signature. Empty when the number of arguments is wrong.
  static std::string GetUrl(EURLTYPE type, const Texts& args = {});
  static std::string GetLongUrl(EURLTYPE type);  // the address of a request that also describes the device
};
