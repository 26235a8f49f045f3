#pragma once
#include "platform/host_receiver.h"
#include "staticdata/commerce/products.h"

// A product that the game server has entered an order for, as the shop's payment needs it.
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
  virtual void pxPlatformLogin();   // a host that logs the player in by itself isn't asked: what it has said counts again
  virtual void pxPlatformCenter();  // the player's page at the shop, or the forum where it has none
  // Back to the login, also where the host has nothing to say to it.
  virtual void pxPlatformLogout();
  virtual void pxPlatformSwitchUser() { pxPlatformLogout(); }
  virtual void ForgetAccount() {}  // that the kit would log in again by itself: the player wants another one
  virtual void pxPlatformExit() {}
  virtual void pxPlatformPayRMB(const PlatformOrder&) {}
  virtual std::string GetRequestOrdIDURL(const ChargeTemplateVO&) const { return ""; }  // empty: orders are entered as usual
  virtual void InitChargeData() {}                                                      // at the start
  virtual void EnterServiceQuestion() {}
  virtual void pxSaveRoleInfo() {}
  virtual void pxPlatformLogoff() {}                       // the player is back at the login
  virtual void pxUserLoginCenterServer();                  // he changed his account in the shop's own screens
  virtual void UpdateRoleInfo(int event) { (void)event; }  // a RoleDataCenter::RoleEvent

  // What this channel can do.
  virtual bool HasLogin() const { return true; }          // false: its players have accounts of the game
  virtual bool IsLoginDirectly() const { return false; }  // without the choice of a login
  virtual bool IsAllInOneSDK() const { return false; }    // with screens of its own for accounts and support
  virtual bool IsSupportSwitchAccount() const { return false; }
  virtual bool IsSupportUserCenter() const { return false; }
  virtual bool IsSupportLogout() const { return false; }
  virtual bool ShowExitDialog() { return false; }  // true: it asks in the game's place

  // How the servers know the channel.
  virtual std::string GetBranchNum() const { return ""; }  // empty: as the settings say
  virtual std::string GetADChannelID() const { return "0"; }
  virtual std::string GetServerID() const { return "0"; }
  virtual std::string GetServiceCode() const { return ""; }
  virtual std::string GetPayService() const { return ""; }  // for the payment vendor

  // What a kit may keep of the player beside his id. Only the game hall has something to say here.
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
