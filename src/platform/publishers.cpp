// Publishers with kits of their own for logins and payments. Where the host starts these by itself, the class only receives
// the results.
#include <nlohmann/json.hpp>

#include "commerce/payment/recharge_manager.h"
#include "core/analytics.h"
#include "core/keys.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "platform/platform_manager.h"
#include "platform/publisher_kits.h"
#include "player/role_data_center.h"
#include "social/sharing/share_data_center.h"
#include "ui/panel.h"

using NorvikLocalization::Get;
namespace roof = PlatformManager::roof;

// Passes logins and payments to the kit on Apple's phones. The kit answers in messages to
// OnPlayIOSCallback, and Receive leads each to the handler that the constructor entered under its
// name.
class PlayIOSPlatform : public BasePlatform {
 public:
  PlayIOSPlatform() : BasePlatform("com.calderwyn.ios.PlayIOSSDK") {
    // The words in braces in `method` are filled by field name. `data` names the parts of the
    // kit's login answer in their order, and `isSigned` those that the signature covers, again in
    // order, so neither list may be rearranged alone.
    login = {
        .method = "loginDouble2.py?sdkUin={id}&sdkToken={session}&gameCode={game}&safeMd5={sign}&sdkAppId={app}&serverShowEnum=2",
        .data = "id|session|app",
        .isSigned = "id|session|game|app"};
    On("PlayIOSInit", &PlayIOSPlatform::OnInitResult);
    On("PlayIOSLogin", &PlayIOSPlatform::OnLoginResult);
    On("PlayIOSPay", &PlayIOSPlatform::OnPayResult);
    On("PlayIOSSwitchUser", &PlayIOSPlatform::OnLogoutResult);  // the player then logs in again
  }
  void OnPlayIOSCallback(const std::string& text) { Receive(text); }

  void pxPlatformLogin() override { sdk.CallMethodReturnVoid("PlayIOSLogin"); }
  void pxPlatformSwitchUser() override { sdk.CallMethodReturnVoid("PlayIOSSwitchUser"); }
  // There is no separate logout call: the game goes back to its login screen first, and then the
  // kit is asked to switch the user.
  void pxPlatformLogout() override {
    roof::returnToLogin(false);
    pxPlatformSwitchUser();
  }
  void pxPlatformPayRMB(const PlatformOrder& order) override {
    // The price goes out as text without a fraction, so 6.0 becomes "6".
    auto price = std::to_string(static_cast<int>(order.amount));
    sdk.CallMethodReturnVoid("PlayIOSPay", {order.productID, order.paramBillTitle, price, order.paramBillNo});
  }
  void UpdateRoleInfo(int event) override {
    // A new level isn't reported; the other events all lead to the same call, which doesn't say
    // which event it was.
    if (event != static_cast<int>(RoleDataCenter::RoleEvent::NewLevel)) sdk.CallMethodReturnVoid("UploadUserInfo");
  }
  bool IsSupportSwitchAccount() const override { return true; }
};
COMPONENT(PlayIOSPlatform, BasePlatform, OnPlayIOSCallback);
CHANNEL(PlayIOSPlatform, PlatformManager::PLATFORM_PLAYIOS);

// Sends the event's number first and then the role as it is now, with IDs and levels turned into
// text. The role must be loaded before this is called.
void HalvardGameSDK::SetGameInfo(int type) {
  auto& role = RoleDataCenter::Info();
  bridge.CallMethodReturnVoid(
      "HalvardSetGameInfo", {type, roof::serverName(), std::to_string(Session::serverID), role.name, std::to_string(role.roleKey),
                             std::to_string(role.lv), std::to_string(role.vipLv)});
}

// Here the host does the work, and the class both calls it and receives its answers. Even what the
// shop supports is asked of the kit, not fixed in the code.
class HalvardPlatform : public BasePlatform {
 public:
  HalvardPlatform() : BasePlatform("com.calderwyn.halvard.HalvardGameSDK") {
    login = {.method =
                 "loginAndroidTnNew.py?sdkUin={uin}&sdkToken={token}&serviceId={service}&gameCode={game}&sdkAppId="
                 "&safeMd5={sign}&serverShowEnum=2",
             .data = "uin|token",
             .isSigned = "uin|token|service|game"};
    On("HalvardLogin", &HalvardPlatform::OnLoginResult);
    On("HalvardLogout", &HalvardPlatform::OnLogoutResult);
    On("HalvardCongzi", &HalvardPlatform::OnPayResult);
    On("HalvardSwitchAccount", &HalvardPlatform::OnSwitched);
  }
  void OnHalvardGameCallback(const std::string& text) { Receive(text); }

  void pxPlatformLogin() override { sdk.CallMethodReturnVoid("HalvardLogin"); }
  void pxPlatformLogout() override { sdk.CallMethodReturnVoid("HalvardLogout"); }
  void pxPlatformSwitchUser() override { sdk.CallMethodReturnVoid("HalvardSwitchAccount"); }
  void pxPlatformCenter() override { HalvardGameSDK::OpenUserCenter(); }
  // Leaving the game also logs the player out of the shop.
  void pxPlatformExit() override { pxPlatformLogout(); }
  bool ShowExitDialog() override {
    // The kit is asked to show its own exit dialog, and true tells the caller that one has been
    // asked for.
    sdk.CallMethodReturnVoid("HalvardExit");
    return true;
  }
  void pxPlatformPayRMB(const PlatformOrder& order) override {
    auto& product = *order.product;
    auto& role = RoleDataCenter::Info();
    auto name = Get(product.nameLangId);
    // The amount is multiplied by 100 and sent as text, so 6 becomes "600". The order number ends
    // with a bar, after which TerranoPlatform, in its own payment, puts an app ID.
    sdk.CallMethodReturnVoid(
        "HalvardCongzi", {order.productID, MUtils::Format("{0}", order.amount * 100), "1", name, Get(product.rewardContent), name,
                          RechargeManager::login().server + "chargeAndroidTnNew.py", order.paramBillNo + "|",
                          std::to_string(role.lv), std::to_string(role.vipLv)});
  }
  // A new role is told of twice: as created, and as having entered the game.
  void UpdateRoleInfo(int event) override {
    using enum RoleDataCenter::RoleEvent;
    if (event == static_cast<int>(NewLevel)) return;
    // FirstEntry sends its own number and then Entry. Any other event that gets this far sends
    // Entry alone.
    if (event == static_cast<int>(FirstEntry)) HalvardGameSDK::SetGameInfo(event);
    HalvardGameSDK::SetGameInfo(static_cast<int>(Entry));
  }

  bool IsSupportSwitchAccount() const override { return Says("isopenSwitchAccountSupport"); }
  bool IsSupportUserCenter() const override { return Says("isOpenUserCenterSupport"); }
  bool IsSupportLogout() const override { return Says("isopenUserLogoutSupport"); }
  // In builds that pay through the other vendor the branch number stands in for the server ID;
  // elsewhere it is "0".
  std::string GetServerID() const override { return PlatformManager::UseJieShenPay() ? roof::branchNumber() : "0"; }
  std::string GetPayService() const override { return sdk.CallMethodReturnString("GetServiceId"); }

 private:
  // Only the answer 1 means yes. The kit is asked anew each time, so a button's state can change
  // while the game runs.
  bool Says(const char* question) const { return sdk.CallMethodReturnInt(question) == 1; }
  // The kit's login data has only uin and token, but the address and the signature also need the
  // service, so it is added here before the request.
  void CompleteLogin() override { loginFields["service"] = GetPayService(); }
  void OnSwitched(int code, const std::string& data) {  // token|uin|name
    // The kit gives the token first here, while the login data are read as uin|token. "T|U|N" is
    // therefore passed on as "U|T", without the name. Data with fewer than two parts become empty,
    // and the code still goes to the common handler.
    auto parts = MUtils::Split(data, "|");
    OnSwitchUserResult(code, parts.size() < 2 ? "" : Str(parts[1], '|', parts[0]));
  }
};
COMPONENT(HalvardPlatform, BasePlatform, OnHalvardGameCallback);
CHANNEL(HalvardPlatform, PlatformManager::PLATFORM_HALVARD);

void TerranoGameSdk::SendServerShareResult() {
  // Reports the task of the shared template to the game server. Without a template there is no
  // task to name, so nothing is sent.
  if (shareTemplateVO) ShareCGMessage::CG_Share(shareTemplateVO->taskID, true);
}
std::string TerranoGameSdk::Halvard_GetChannelId(const std::string& serviceId) {
  auto channels = Keys::Text("terrano.channels");
  // The setting is a list like "a=1,b=2": for "b" the result is "2". Entries that don't split into
  // exactly two parts are passed over, and the first match wins.
  for (auto one : MUtils::Split(channels, ","))
    if (auto parts = MUtils::Split(one, "="); parts.size() == 2 && parts[0] == serviceId) return std::string(parts[1]);
  return "0";
}
// Reports which screens a new player opens and closes.
static void CommondUILog(const std::string& UIName, bool isOpen) {
  constexpr int lastLevel = 15;
  // Nothing is reported before a role is chosen. Level 15 still counts, level 16 no longer does.
  if (Session::roleKey == 0 || RoleDataCenter::Info().lv > lastLevel) return;
  // The ending tells the direction: a screen called Bag gives "Bag_1" when opened and "Bag_0" when
  // closed.
  TerranoGameSdk::SendGameLog(TerranoGameSdk::Halvard_Log::CommondUI, Str(UIName, '_', isOpen ? 1 : 0));
}
// Hooks the report into the panel manager, so that the UI code needn't know this publisher.
ANSWERS(UIPanelManagerBase::reportPanel, CommondUILog);

// The player's friends on the network, a page at a time.
struct FriendData {
  // The field names are also the keys in the host's JSON, so renaming one changes what is read. A
  // missing key leaves its field empty and is no error.
  std::string name, id, Halvard_ID;
  NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(FriendData, name, id, Halvard_ID)
};
struct FriendDataList {
  std::vector<FriendData> friendList;
  bool next = false, previous = false;  // there are more pages
  NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(FriendDataList, friendList, next, previous)
};

// Its host sends `status` in place of `code`, and 1 means success.
class TerranoPlatform : public BasePlatform {
 public:
  // No Java class is named for the base here, because the calls go through the functions of
  // TerranoGameSdk.
  TerranoPlatform() {
    // The kit's data begin with the token, yet the signature begins with the uin; the two lists
    // are ordered separately. `app` and `service` aren't in the data and come from CompleteLogin.
    login = {.method =
                 "loginEaTN.py?app_id={app}&sdkUin={uin}&sdkToken={token}&serviceId={service}&gameCode={game}&safeMd5={sign}"
                 "&serverShowEnum=2",
             .data = "token|uin|name",
             .isSigned = "uin|token|service|game"};
    // Receive is told to read "status", and this sets the value that the handlers compare it with.
    successCode = 1;
    On("Init", &TerranoPlatform::OnTerranoInit);
    On("Login", &TerranoPlatform::OnTerranoLogin);
    On("Pay", &TerranoPlatform::OnPayResult);
    On("Logout", &TerranoPlatform::OnTerranoLogout);
    On("SwitchAccount", &TerranoPlatform::OnSwitchUserResult);
    On("FaceBook_GetFriendList", &TerranoPlatform::OnGetFriendList);
    On("FaceBook_Friend_Invitation", &TerranoPlatform::OnFBFriendInvitation);
    On("FaceBook_Share", &TerranoPlatform::OnFBShare);
  }
  void OnTerranoGameSdkCallback(const std::string& text) { Receive(text, "status"); }

  void pxPlatformInit() override { TerranoGameSdk::Halvard_Init(); }
  void pxPlatformLogin() override {
    TerranoGameSdk::Halvard_Login();
    BasePlatform::pxPlatformLogin();
  }
  void pxPlatformCenter() override { TerranoGameSdk::Halvard_GoCenter(); }
  void pxPlatformLogout() override { TerranoGameSdk::Halvard_Logout(); }
  void pxPlatformSwitchUser() override { TerranoGameSdk::Halvard_SwitchAccount(); }
  void EnterServiceQuestion() override { TerranoGameSdk::EnterServiceQuestion(); }
  void pxPlatformPayRMB(const PlatformOrder& order) override {
    auto& role = RoleDataCenter::Info();
    // The amount goes out as text, multiplied by 100, so 6 becomes "600". The order number and the
    // app ID travel as one argument joined by a bar.
    TerranoGameSdk::Halvard_Pay(order.productID, MUtils::Format("{0}", order.amount * 100), Get(order.product->nameLangId), "1",
                                Get(order.product->rewardContent), RechargeManager::login().server + "chargeEaTN.py",
                                order.paramBillNo + "|" + Keys::Text("terrano.appId"), std::to_string(role.lv),
                                std::to_string(role.vipLv));
  }
  // A new role is told of twice: as created, and a moment later as having entered the game.
  void UpdateRoleInfo(int event) override {
    using enum RoleDataCenter::RoleEvent;
    if (event == static_cast<int>(NewLevel)) return;
    TerranoGameSdk::Halvard_SetGameInfo(event);
    // The second report waits 1.5 seconds so that it follows the first as a separate step.
    // TellEntry takes no argument, which lets CallLater run it.
    if (event == static_cast<int>(FirstEntry)) CallLater(&TerranoPlatform::TellEntry, 1.5f);
  }
  void TellEntry() { TerranoGameSdk::Halvard_SetGameInfo(static_cast<int>(RoleDataCenter::RoleEvent::Entry)); }

  bool IsAllInOneSDK() const override { return true; }
  std::string GetServerID() const override { return TerranoGameSdk::getServiceId(); }
  std::string GetServiceCode() const override { return serviceCode_; }

 private:
  void OnTerranoInit(int status, const std::string& data) {
    OnInitResult(status, data);
    auto parts = MUtils::Split(data, "|");
    // On success the data are "code|id" of the service. With a failure or fewer than two parts the
    // earlier values stay, empty at first. The ID goes into the login request, so this answer has
    // to arrive before the player logs in.
    if (status != successCode || parts.size() < 2) return;
    serviceCode_ = parts[0];
    serviceId_ = parts[1];
  }
  void OnTerranoLogin(int status, const std::string& data) {
    OnLoginResult(status, data);
    // The common handler has already dealt with the result; only a success is counted as a login.
    if (status == successCode) HalvardLogUtil::logLoginEvent();
  }
  void OnTerranoLogout(int status, const std::string& data) {
    // A logout that failed changes nothing. After a successful one the common handler runs first,
    // and then the kit's login opens again at once, without the player asking.
    if (status != successCode) return;
    SivaroSDK::SendAnalyticsEvt(SivaroSDK::TerranoLogout);
    OnLogoutResult(status, data);
    pxPlatformLogin();
  }
  // The list is only logged.
  void OnGetFriendList(int, const std::string& data) {
    // Broken JSON and values of the wrong type both throw a kind of nlohmann's exception. It is
    // caught here, so a bad list costs one warning and doesn't disturb the handling of messages.
    try {
      auto page = nlohmann::json::parse(data).get<FriendDataList>();
      Log::Info(Str("friends on the network: ", page.friendList.size(), page.next ? " and more" : ""));
    } catch (const nlohmann::json::exception&) { Log::Warning("can't read the friends on the network"); }
  }
  // Has a handler so that the message is a known one, but nothing follows from it.
  void OnFBFriendInvitation(int, const std::string&) {}
  void OnFBShare(int status, const std::string&) {
    // Only a share that succeeded is reported, since the report tells the server that the task is
    // done.
    if (status == successCode) TerranoGameSdk::SendServerShareResult();
  }
  void CompleteLogin() override {
    // Fills the two placeholders that the kit's login data leave open; both are needed before the
    // address is built.
    loginFields["app"] = Keys::Text("terrano.appId");
    loginFields["service"] = serviceId_;
  }
  std::string serviceCode_, serviceId_;
};
COMPONENT(TerranoPlatform, BasePlatform, OnTerranoGameSdkCallback);
CHANNEL(TerranoPlatform, PlatformManager::PLATFORM_TERRANO);

// Links the start of a payment with its end, because the report of success brings only the order's
// number.
static Row<ChargeTemplateVO> paying;  // what the player is paying for
// The charge must not be null: its event for the request is sent right here, before any payment
// begins.
void SivaroSDK::SaveRevenue(Row<ChargeTemplateVO> charge) {
  paying = charge;
  SendAnalyticsEvt(charge->chargeRequst);
}
void SivaroSDK::SendRevenue(int64_t orderId) {
  // Empties `paying` while reading it, so one purchase is counted once, even if success is
  // reported twice.
  auto charge = std::exchange(paying, {});
  if (!charge) return;
  auto price = MUtils::Format("{0}", charge->chargeRmb);
  SendAnalyticsEvt(
      charge->chargeScuess,
      {{"InAppPurchaseOrderID", std::to_string(orderId)}, {"InAppPurchasePrice", price}, {"InAppPurchaseCurrency", "USD"}});
  SendAnalyticsLog("recharge", {{"value", price}, {"unit", "USD"}});
}

// Serves both kinds of phone with the same handlers. Most calls to the kit only log a line,
// because the host starts the work itself, so the messages coming in carry the real results.
class SivaroPlatform : public BasePlatform {
 public:
  SivaroPlatform() {
    login = {
        .method = "loginSivaro.py?sdkUin={id}&sdkToken={session}&sdkAppId={app}&gameCode={game}&safeMd5={sign}&serverShowEnum=2",
        .data = "id|session|app",
        .isSigned = "id|session|game|app"};
    On("SivaroInit", &SivaroPlatform::OnInitResult);
    On("SivaroLogin", &SivaroPlatform::OnSivaroLogin);
    On("SivaroPay", &SivaroPlatform::OnPayResult);
    On("SivaroLogout", &SivaroPlatform::OnSivaroLogout);
  }
  void OnSivaroCallback(const std::string& text) { Receive(text); }
  // This host names the result "status" where the other says "code"; after that both go the same
  // way.
  void OnSivaroAndroidCallback(const std::string& text) { Receive(text, "status"); }

  void pxPlatformLogin() override {
    // The wait begins anew with each request: after presses at 0 and 1 second RealLogin runs once,
    // at 2.5 seconds. Cancelling has to come before the new call is set, or it would remove that
    // one too.
    CancelCalls(&SivaroPlatform::RealLogin);  // of several requests only the last one counts
    CallLater(&SivaroPlatform::RealLogin, 1.5f);
    BasePlatform::pxPlatformLogin();
  }
  void RealLogin() {
    SivaroSDK::SendAnalyticsEvt(SivaroSDK::ChannelLogin);
    SivaroSDK::SivaroLogin();
  }
  void pxPlatformInit() override { SivaroSDK::SivaroSDKInit(); }
  void pxPlatformSwitchUser() override { SivaroSDK::SivaroUserCenter(); }
  void pxPlatformLogout() override {
    // The game shows its login screen without waiting for the kit's answer. OnSivaroLogout handles
    // that answer when it comes.
    roof::returnToLogin(false);
    SivaroSDK::SivaroLogout();
  }
  void pxPlatformPayRMB(const PlatformOrder& order) override {
    // The amount is passed as a number multiplied by 100: 6 becomes 600.
    SivaroSDK::SivaroPay(order.productID, order.paramBillTitle, order.amount * 100, order.paramBillNo);
  }
  void UpdateRoleInfo(int) override { SivaroSDK::UploadUserInfo(); }
  bool IsSupportSwitchAccount() const override { return true; }

 private:
  void OnSivaroLogin(int code, const std::string& data) {
    OnLoginResult(code, data);
    // Counted after the common handling, and only for a success, so failed tries don't appear in
    // the statistics.
    if (code == successCode) SivaroSDK::SendAnalyticsLogin();
  }
  void OnSivaroLogout(int code, const std::string&) {
    if (code != successCode) return;
    // The kit's own data are dropped and an empty text is passed on. Afterwards the player is
    // offered the ways to log in again; a failed logout does neither.
    OnLogoutResult(code, "");
    roof::chooseLogin();
  }
};
COMPONENT(SivaroPlatform, BasePlatform, OnSivaroCallback, OnSivaroAndroidCallback);
CHANNEL(SivaroPlatform, PlatformManager::PLATFORM_SIVARO);

// Mostly receives results: it has no login or payment calls of its own and leaves those to the
// base class. What it adds is whether the player is a guest, which is known from the login and
// changed by binding an account.
class CorvalePlatformSDK : public BasePlatform {
 public:
  CorvalePlatformSDK() {
    // The fourth part of the data, `guest`, is neither sent in the address nor signed. It is read
    // only in CompleteLogin.
    login = {
        .method =
            "loginCorvaleSdk.py?sdkUin={uin}&sdkToken={token}&channelType={type}&gameCode={game}&safeMd5={sign}&serverShowEnum=2",
        .data = "uin|token|type|guest",
        .isSigned = "uin|token|type|game"};
    On("UserLogin", &CorvalePlatformSDK::OnLoginResult);
    On("CorvalePay", &CorvalePlatformSDK::OnPayResult);
    On("SwitchUser", &CorvalePlatformSDK::OnSwitched);
    On("BindUser", &CorvalePlatformSDK::OnBindUserResult);
  }
  void OnCorvaleCallback(const std::string& text) { Receive(text); }
  bool IsCorvaleYKLogin = false;  // the player is a guest there
  std::string GetADChannelID() const override { return CorvaleGameSdk::getChannelID(); }
  bool IsSupportUserCenter() const override { return true; }
  bool IsSupportSwitchAccount() const override { return true; }

 private:
  // "0" marks a guest, and any other value a full account. Each login sets the flag afresh, so
  // nothing remains from the player before.
  void CompleteLogin() override { IsCorvaleYKLogin = loginFields["guest"] == "0"; }
  // A successful binding clears the flag, and a failed one leaves it as it was. The &= can never
  // turn a full account into a guest.
  void OnBindUserResult(int code, const std::string&) { IsCorvaleYKLogin &= code != successCode; }
  // The host shows its login next, whatever the code.
  void OnSwitched(int, const std::string&) { OnLogoutResult(successCode, ""); }
};
COMPONENT(CorvalePlatformSDK, BasePlatform, OnCorvaleCallback);
CHANNEL(CorvalePlatformSDK, PlatformManager::PLATFORM_CORVALE);
