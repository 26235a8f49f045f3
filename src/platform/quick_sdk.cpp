// Kits that bring many shops into one build. They log in alike: the shop's kind, the player's id there and a proof.
#include "commerce/payment/ids.h"
#include "core/keys.h"
#include "core/notices.h"
#include "core/text.h"
#include "platform/app_store.h"
#include "player/role_data_center.h"
#include "scene/game_state.h"
#include "ui/panel.h"

namespace {
constexpr const char* proof = "uin|token|type|app|game";
std::string Request(const char* page) {
  return Str(page,
             "?sdkUin={uin}&sdkToken={token}&channelType={type}&gameCode={game}&safeMd5={sign}&sdkAppId={app}&serverShowEnum=2");
}
// What such a kit calls the product.
std::string NameOf(const PlatformOrder& order) {
  switch (order.monthCard) {
    case 1:
      return "月卡";
    case 2:
      return "永久卡";
    case 3:
      return "周卡";
    default:
      return "元宝";
  }
}
bool IsCard(const PlatformOrder& order) { return order.monthCard >= 1 && order.monthCard <= 3; }  // newcomers' cards don't count
}  // namespace

class ManyShopsPlatform : public BasePlatform {
 public:
  ManyShopsPlatform(const char* hostClass, const char* page) : BasePlatform(hostClass) {
    login = {.method = Request(page), .data = "type|uin|token", .isSigned = proof};
    On("InitSDK", &ManyShopsPlatform::OnInitResult);
    On("Login", &ManyShopsPlatform::OnLoginResult);
    On("Pay", &ManyShopsPlatform::OnPayResult);
    On("Logout", &ManyShopsPlatform::OnLogoutResult);
    On("SwitchUser", &ManyShopsPlatform::OnSwitchUserResult);
  }
  void pxPlatformInit() override { sdk.CallMethodReturnVoid("initSDK", {std::string(), std::string()}); }
  void pxPlatformLogin() override { sdk.CallMethodReturnVoid("login"); }
  void pxPlatformLogout() override { sdk.CallMethodReturnVoid("logout"); }
  void pxPlatformExit() override { sdk.CallMethodReturnVoid("exit"); }

 protected:
  void CompleteLogin() override { loginFields["app"] = sdk.CallMethodReturnString("getSDKAppID"); }
  std::string QuickBranch() const {
    return MUtils::Format("{0}_Quick_{1}_{2:D5}", PlatformManager::roof::version(), sdk.CallMethodReturnString("getGameCodeId"),
                          MUtils::Parse<int>(sdk.CallMethodReturnString("getServiceId")).value_or(0));
  }
};

class QuickSDKAndroidSDK : public ManyShopsPlatform {
 public:
  QuickSDKAndroidSDK() : ManyShopsPlatform("com.calderwyn.kelv.qk.QuickSDKGameSdk", "loginQuickSdk.py") { successCode = 1; }
  void OnQuickSDKCallback(const std::string& text) { Receive(text); }

  void pxPlatformCenter() override { sdk.CallMethodReturnVoid("openUserCenter"); }
  void pxPlatformSwitchUser() override { sdk.CallMethodReturnVoid("openSwitchAccount"); }
  void pxPlatformPayRMB(const PlatformOrder& order) override {
    sdk.CallMethodReturnVoid("SetPayUserInfo", Player());
    sdk.CallMethodReturnVoid("pay", {order.paramBillNo, NameOf(order), IsCard(order) ? 1 : order.awardYuanBao,
                                     static_cast<int32_t>(order.amount), order.productID});
    // This shop never tells how a payment ended.
    if (GetServerID() == "330") OpenPanel(UIPanelDefine::RECHRGERESULTPANEL);
  }

  void UploadUserInfo(bool isnew) {
    auto player = Player();
    player.emplace_back(std::string(isnew ? "true" : "false"));
    sdk.CallMethodReturnVoid("UploadUserInfo", player);
  }
  void openCustomerFeedback() { sdk.CallMethodReturnVoid("openCustomerFeedback"); }
  bool IsShowExitDialogSupport() const { return Says("IsShowExitDialogSupport"); }

  bool IsAllInOneSDK() const override { return true; }
  bool IsSupportSwitchAccount() const override { return Says("isopenSwitchAccountSupport"); }
  bool IsSupportUserCenter() const override { return Says("isOpenUserCenterSupport"); }
  bool IsSupportLogout() const override { return Says("isopenUserLogoutSupport"); }
  std::string GetServerID() const override { return sdk.CallMethodReturnString("getServiceId"); }
  std::string GetADChannelID() const override { return GetServerID(); }
  std::string GetBranchNum() const override { return QuickBranch(); }

 private:
  void CompleteLogin() override {
    ManyShopsPlatform::CompleteLogin();
    UIN.clear();  // its orders don't name the player
  }
  bool Says(const char* question) const { return sdk.CallMethodReturnString(question) == "1"; }
  static GameCallJavaBridge::Arguments Player() {
    auto& role = RoleDataCenter::Info();
    GameCallJavaBridge::Arguments player{std::to_string(Session::serverID), PlatformManager::roof::serverName(), role.name};
    for (int64_t number : {role.roleKey, int64_t{role.lv}, int64_t{role.vipLv}, int64_t{RoleDataCenter::Resources().diamond},
                           int64_t{role.clubId}, role.creatTime})
      player.push_back(std::to_string(number));
    return player;
  }
};
COMPONENT(QuickSDKAndroidSDK, BasePlatform, OnQuickSDKCallback);
CHANNEL(QuickSDKAndroidSDK, PlatformManager::PLATFORM_QUICKSDK);

class YiJieAndroidSDK : public ManyShopsPlatform {
 public:
  YiJieAndroidSDK() : ManyShopsPlatform("com.calderwyn.kelv.yijie.YiJieGameSdk", "loginYiJieSdk.py") {
    successCode = 1;
    On("Logout", &YiJieAndroidSDK::OnYiJieLogout);
  }
  void OnYiJieSDKCallback(const std::string& text) { Receive(text); }

  void pxPlatformPayRMB(const PlatformOrder& order) override {
    int32_t hundredths = static_cast<int32_t>(order.amount) * 100;
    sdk.CallMethodReturnVoid("pay", {NameOf(order), 1, hundredths, order.paramBillNo, std::string()});
  }
  void UploadUserInfo() { sdk.CallMethodReturnVoid("UploadUserInfo", Player()); }
  // The host shows these by itself.
  void openSwitchAccount() { Log::Info("call openSwitchAccount...."); }
  void openUserCenter() { Log::Info("call openUserCenter...."); }
  void openCustomerFeedback() { Log::Info("call openCustomerFeedback...."); }
  void SetUserData() {
    auto& role = RoleDataCenter::Info();
    auto player = Player();
    for (int64_t number :
         {int64_t{RoleDataCenter::Resources().diamond}, int64_t{role.vipLv}, int64_t{role.clubId}, role.creatTime})
      player.push_back(std::to_string(number));
    player.emplace_back(std::string("0"));
    sdk.CallMethodReturnVoid("SetUserData", player);
  }
  std::string GetBranchNum() const override {
    auto id = sdk.CallMethodReturnString("getServiceId");  // "{1001}"
    auto from = id.find_first_not_of('{');
    id = from == id.npos ? "" : id.substr(from, id.find_last_not_of('}') + 1 - from);
    return PlatformManager::roof::version() + "_YiJie_" + id;
  }

 private:
  static GameCallJavaBridge::Arguments Player() {
    auto& role = RoleDataCenter::Info();
    return {std::to_string(role.roleKey), role.name, std::to_string(role.lv), std::to_string(Session::serverID),
            PlatformManager::roof::serverName()};
  }
  void OnYiJieLogout(int code, const std::string& data) {
    OnLogoutResult(code, data);
    if (code == successCode) pxPlatformLogin();
  }
};
COMPONENT(YiJieAndroidSDK, BasePlatform, OnYiJieSDKCallback);
CHANNEL(YiJieAndroidSDK, PlatformManager::PLATFORM_YIJIE);

class QuickIOSSDK : public ManyShopsPlatform {
 public:
  QuickIOSSDK() : ManyShopsPlatform("com.calderwyn.ios.QuickIOSSDK", "loginIosQuickSdk.py") {}
  void OnInitResult(const std::string& text) { ReceivePlain("InitSDK", text); }
  void OnQuickLoginResult(const std::string& text) { ReceivePlain("Login", text); }
  void OnQuickPayResult(const std::string& text) { ReceivePlain("Pay", text); }
  void OnQuickLogoutResult(const std::string& text) { ReceivePlain("Logout", text); }
  void OnSwitchUserResult(const std::string& text) { ReceivePlain("SwitchUser", text); }

  void pxPlatformLogout() override {
    ManyShopsPlatform::pxPlatformLogout();
    BasePlatform::pxPlatformLogout();
  }
  void pxPlatformPayRMB(const PlatformOrder& order) override {
    sdk.CallMethodReturnVoid("pxPlatformPayRMB",
                             {static_cast<int32_t>(order.amount), order.paramBillNo, order.paramBillTitle, order.paramRoleId,
                              std::to_string(order.zoneID), order.productID, order.awardYuanBao, order.monthCard});
  }
  // The kit has none of these screens in this build.
  void pxPlatformShowToolsBar() {}
  void pxPlatformHideToolsBar() {}
  void pxPlatformEnterCustomerCenter() {}
  void pxPlatformEnterBBS() {}
  void UploadUserInfo(int) {}
  bool pxCheckPlatformHasFunUsercenter() const { return false; }
  bool pxCheckPlatformHasFunBBS() const { return false; }
  bool pxCheckPlatformHasFunCustomCenter() const { return false; }
  bool pxCheckPlatformHasFunShowToolBar() const { return false; }
  bool pxCheckPlatformHasFunHideToolBar() const { return false; }
  bool pxCheckPlatformHasFunPause() const { return false; }

  bool IsAllInOneSDK() const override { return true; }
  bool IsSupportLogout() const override { return true; }
  bool IsSupportUserCenter() const override { return pxCheckPlatformHasFunUsercenter(); }
  std::string GetBranchNum() const override { return QuickBranch(); }

 private:
  void CompleteLogin() override { loginFields["app"] = Keys::Text("quickIos.appId"); }
};
COMPONENT(QuickIOSSDK, BasePlatform, OnInitResult, OnQuickLoginResult, OnQuickPayResult, OnQuickLogoutResult, OnSwitchUserResult);
CHANNEL(QuickIOSSDK, PlatformManager::PLATFORM_QUICKSDK_IOS);

// Logs in like the others, and pays by Apple's store.
class XMLYIOSSDK : public AppStorePlatform {
 public:
  XMLYIOSSDK() {
    login = {.method = Request("loginXmlyIosSdk.py"), .data = "type|uin|token", .isSigned = proof};
    On("InitSDK", &XMLYIOSSDK::OnInit);
    On("Login", &XMLYIOSSDK::OnLoginResult);
    On("SwitchUser", &XMLYIOSSDK::OnSwitchUser);
    On("Logout", &XMLYIOSSDK::OnLogoutResult);
  }
  void OnXMLYLoginResult(const std::string& text) { ReceivePlain("Login", text); }
  void OnInitResult(const std::string& text) { ReceivePlain("InitSDK", text); }
  void OnSwitchUserResult(const std::string& text) { ReceivePlain("SwitchUser", text); }
  void OnXMLYLogoutResult(const std::string& text) { ReceivePlain("Logout", text); }

  bool HasLogin() const override { return true; }
  void pxPlatformLogin() override { xmly_.CallMethodReturnVoid("pxPlatformLogin"); }
  void pxPlatformLogout() override {
    xmly_.CallMethodReturnVoid("pxPlatformLogout");
    BasePlatform::pxPlatformLogout();
  }

 private:
  void CompleteLogin() override { loginFields["app"] = Keys::Text("xmlyIos.appId"); }
  void OnInit(int code, const std::string& data) { BasePlatform::OnInitResult(code, data); }
  void OnSwitchUser(int code, const std::string& data) { BasePlatform::OnSwitchUserResult(code, data); }
  const GameCallJavaBridge xmly_{"com.calderwyn.ios.XMLYIOSSDK"};
};
COMPONENT(XMLYIOSSDK, AppStorePlatform, OnInitResult, OnXMLYLoginResult, OnSwitchUserResult, OnXMLYLogoutResult);
CHANNEL(XMLYIOSSDK, PlatformManager::PLATFORM_XMLY_IOS);
