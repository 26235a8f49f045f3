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

// The scene in which the player logs in: first to the login centre, which knows accounts, then to a game server. What is known of
// the login stays for the process, so the player finds it again when he comes back.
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
  static void CurStateDoSomething(LoginCenterOpType operation, const Texts& arguments);  // nothing where it doesn't belong
  static void ChooseLoginType();
  static void LoginStart();
  static inline bool isSwitchUser = false;    // the player changed his account in the channel's own screens
  static inline std::optional<bool> leaving;  // he goes once the scene has loaded: with another account (true), or with none
  static inline bool hasLeft = false;         // he has left his account, so nobody is asked for it until he says so
  static inline bool entersAtOnce = false;    // he comes from the game to go on to the chosen server
  struct ShopLogin {
    std::string request;
    LoginBy by = LoginBy::Shop;
  };
  static inline std::optional<ShopLogin> toldEarly;  // by the shop, before this scene stood

  // The remembered login. The password lies in the device's protected store.
  static inline bool isYKLogin = false;  // a guest
  static inline bool isFacebookLogin = false, isGoogleLogin = false;
  static inline std::string loginAccount, loginPassword;
  static inline Texts everLoginAccountLst;  // used on this device, the latest first
  static void GetPlayerPrefs();
  static void SavePlayerPrefs();
  static void SetLoginInfo(bool guest, const std::string& account, const std::string& password);
  static std::string GetLastAccount();
  static void RemoveAccount(const std::string& account);
  static std::string AccountID();  // whom this device remembers things for
  static bool IsShowProtectNotice();
  static void SetShowProtectNotice(bool show);
  static bool IsShowUserAgreenment();  // he has taken back his consent
  static void SetShowUserAgreenment(bool show);

  // Each begins an attempt, which is remembered only when it succeeds.
  static void AccountLogin();  // the shop's login, or the game's own
  static void YKLogin();
  static void AccountLoginCenterServer(const std::string& account, const std::string& password);
  static void ShopLoginLoginServer(const std::string& request, LoginBy by);  // with the shop's proof
  static void SDKLoginLoginServer(const std::string& loginMethod, const std::string& uin, const std::string& sessionStr);
  static void RegistAccountNormal(const std::string& account, const std::string& password, const std::string& email);
  static void RegistAccountPhoneNew(const std::string& address, const std::string& password, const std::string& code);
  static void GetPhoneVarifyCode(const std::string& address);
  static void SendFindPassword(const std::string& account, const std::string& email, const std::string& code);
  static void GetLoginResult(LoginAttempt& attempt, const std::string* reply);  // also of a shop's player
  static void CloseLogPanel(const std::string& text);                           // that tells of a registration
  static inline std::string userID, userCode;  // issued by the login centre, shown to the game server

  // A guest makes his role an account's.
  static inline bool everOpendBindAccountPanel = false;  // it was offered since the last login
  static void AccountBound();                            // the game server agrees

  // The game servers.
  static inline std::vector<Ptr<GameServerVO>> gameServersDataAll;
  static inline std::vector<Ptr<GameServerEverLogedVO>> everLoginedServerList;  // the latest first
  static inline std::list<std::string> currentServerList;                       // their ids, the latest last
  static inline Ptr<GameServerVO> lastLoginGameServer, curSlectedGameServer;
  static bool SetGameServerInfoByStr(const std::string* strResponse);  // the login server's list; false: it said none
  static void SetServersPlayed(const Texts& records);
  static void AddServerPlayed(const GameServerEverLogedVO& played);  // the latest
  static Ptr<GameServerVO> GetGameServers(int32_t ID);
  static Ptr<GameServerVO> GetEffectServerInfo();  // the one that the next login goes to
  static std::string GetEffectServerId();
  static void SetSelectedServer(const Ptr<GameServerVO>& server) { curSlectedGameServer = server; }
  static Ptr<GameServerEverLogedVO> GetEverLogined(int32_t servId);
  static std::string StateSprite(int32_t serverState);
  static std::string GetLastServerStatus();
  static bool IsIOSAuditServer();

  static void LoginGameServer();
  static bool IsPlaying();             // past all this
  static void SetGameServerUrl();      // where the game's messages go from now on
  static float LoginBlockerSeconds();  // how long the player is held at most while he is logged in; 0: until there is an answer
  static void LoginAuthenSucc();       // the game server has handed out its keys

  // The address of a request, with its signature; empty when the arguments are not those that it needs.
  static std::string GetUrl(EURLTYPE type, const Texts& args = {});
  static std::string GetLongUrl(EURLTYPE type);  // of those that tell all about the device
};
