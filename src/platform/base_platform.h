#pragma once
#include "platform/host_receiver.h"
#include "staticdata/commerce/products.h"

// An order that the game server has entered, with all that the shop's payment needs.
struct PlatformOrder {
  float amount = 0;  // the price
  std::string paramBillNo, paramBillTitle;
  std::string paramRoleId;
  int zoneID = 0;  // the game server
  std::string productID;
  int awardYuanBao = 0;  // diamonds
  int monthCard = 0;     // 0: an ordinary product
  Row<ChargeTemplateVO> product;
};

// The shop or publisher that a build of the game came from, with a login and a payment of its own. One class a channel: the game
// calls the virtual functions, which hand on to the host's SDK; the host answers with a text to the channel's entry operation.
//
//   class VelloqPlatform : public BasePlatform {
//    public:
//     VelloqPlatform() : BasePlatform("com.calderwyn.velloq.VelloqSDK") {
//       login = {.method = "loginVQ.py?sdkUin={id}&sdkToken={token}&gameCode={game}&safeMd5={sign}&serverShowEnum=2",
//                .data = "id|token|app", .isSigned = "id|token|game"};
//       On("VelloqLogin", &VelloqPlatform::OnLoginResult);
//       On("VelloqPay", &VelloqPlatform::OnPayResult);
//     }
//     void pxPlatformLogin() override { sdk.CallMethodReturnVoid("Login"); }
//     void OnVelloqCallback(const std::string& text) { Receive(text); }
//   };
//   COMPONENT(VelloqPlatform, BasePlatform, OnVelloqCallback);
//   CHANNEL(VelloqPlatform, PlatformManager::PLATFORM_VELLOQ);
class BasePlatform : public HostReceiver {
 public:
  using HostReceiver::HostReceiver;

  virtual void pxPlatformInit() {}
  virtual void pxPlatformLogin();   // a host that logs in by itself isn't asked: its last login is sent again
  virtual void pxPlatformCenter();  // the player's page at the shop, or the forum where it has none
  // Returns to the login, also if the host has no logout.
  virtual void pxPlatformLogout();
  void LeaveUnanswered() { OnLogoutResult(successCode, ""); }  // returns to the login though the host hasn't answered a logout
  virtual void pxPlatformSwitchUser() { pxPlatformLogout(); }
  virtual void ForgetAccount() {}  // that the kit remembers, because the player wants another one
  virtual void pxPlatformExit() {}
  virtual void pxPlatformPayRMB(const PlatformOrder&) {}
  virtual std::string GetRequestOrdIDURL(const ChargeTemplateVO&) const { return ""; }  // empty: orders are entered as usual
  virtual void InitChargeData() {}                                                      // at the start
  virtual void EnterServiceQuestion() {}
  virtual void pxSaveRoleInfo() {}
  virtual void pxPlatformLogoff() {}                       // called when the player is back at the login
  virtual void pxUserLoginCenterServer();                  // the player has changed his account in the shop's screens
  virtual void UpdateRoleInfo(int event) { (void)event; }  // a RoleDataCenter::RoleEvent

  // What this channel can do.
  virtual bool HasLogin() const { return true; }          // false: its players have accounts of the game
  virtual bool IsLoginDirectly() const { return false; }  // without the choice of a login
  virtual bool IsAllInOneSDK() const { return false; }    // with screens of its own for accounts and support
  virtual bool IsSupportSwitchAccount() const { return false; }
  virtual bool IsSupportUserCenter() const { return false; }
  virtual bool IsSupportLogout() const { return false; }
  virtual bool ShowExitDialog() { return false; }  // true: the shop asks in the game's place

  // How the servers know the channel.
  virtual std::string GetBranchNum() const { return ""; }  // empty: as the settings say
  virtual std::string GetADChannelID() const { return "0"; }
  virtual std::string GetServerID() const { return "0"; }
  virtual std::string GetServiceCode() const { return ""; }
  virtual std::string GetPayService() const { return ""; }  // for the payment vendor

  // What a kit may know of itself and the player. Nothing in the game asks for it.
  virtual void pxPlatformUserID() {}
  virtual void pxPlatformUserName() {}
  virtual void pxPlatformIsLog() {}
  virtual bool GetInitState() const { return isInit; }
  virtual bool GetLoginState() const { return isLogin; }
  virtual bool GetCheckLogin() const { return false; }
  virtual bool GetExitState() const { return isExit; }
  std::string loginMethod, payMethod, sdkVersion = "0", userName, sessionStr, Externs;
  bool isLogin = false, isInit = false, isExit = false, IsSwitchAcount = false;

 protected:
  void OnInitResult(int code, const std::string& data);
  void OnLogoutResult(int code, const std::string& data);
  void OnSwitchUserResult(int code, const std::string& data);
};
