/*
 * Links the game to one payment kit in three roles: code payment beside a store, the platform of a
 * channel, and receivers for the kit's messages. An order comes from the chooser panel's recharge
 * or from the platform's pay call and goes to the kit through a bridge. When the kit wants a
 * signature, a receiver fetches it from the login centre and hands it back so that the payment can
 * go on. The panel and IsChosen share one flag, which holds the way the player picked.
 */
#include "platform/juhe.h"

#include "commerce/payment/charge_data_center.h"
#include "commerce/payment/ids.h"
#include "core/keys.h"
#include "core/notices.h"
#include "core/text.h"
#include "engine/web.h"
#include "platform/platform_manager.h"
#include "player/function_switches.h"
#include "player/role_data_center.h"
#include "ui/panel.h"

static const GameCallJavaBridge kit("com.calderwyn.kelvz.official.JuheGameSdk");
// Holds the last button pressed in JuheChoosePanel and keeps it until the next press.
static bool isChooseJuhe = false;

// An order without a product counts as not hidden, so the pointer is tested before its platform is
// read.
static bool IsHidden(const PlatformOrder& order) {
  return order.product && order.product->platform == ChargeDataCenter::TempAppId;
}
bool Juhe::IsChosen(const PlatformOrder& order) {
  constexpr int store = 10001, code = 10002;
  if (IsHidden(order)) return true;
  // A true answer for 10001 rules the code out. Otherwise a true answer for 10002 is enough by
  // itself, and without it the player's choice decides.
  return !FunctionOpenMgr::CheckFunctionOffByGM(store) && (FunctionOpenMgr::CheckFunctionOffByGM(code) || isChooseJuhe);
}
void Juhe::PayByCode(const PlatformOrder& order) {
  constexpr int directRecharge = 20000;
  if (IsHidden(order) && FunctionOpenMgr::CheckFunctionOffByGM(directRecharge)) return;
  // The kit takes these by position, so their order must stay. The amount loses its fraction: 6.5
  // would go out as 6.
  kit.CallMethodReturnVoid("SDKBuyProduct",
                           {static_cast<int32_t>(order.amount), order.paramBillNo, order.paramBillTitle, order.paramRoleId,
                            order.zoneID, order.productID, order.awardYuanBao, order.monthCard});
}

// Asks the player how to pay: at the store or by scanning a code.
class JuheChoosePanel : public UIPanelCtrlBase {
 public:
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    if (!args.empty()) SetChargeTmpl(args.Get<Row<ChargeTemplateVO>>(0));
  }
  void SetChargeTmpl(Row<ChargeTemplateVO> product) { chargeTmpl_ = product; }
  void OnIAPBtnClick() { Buy(false); }
  void OnThreeTypeCLick() { Buy(true); }
  void OnClick() { CloseClick(); }

 private:
  void Buy(bool byCode) {
    // Stored before SDKRecharge starts the payment, so that IsChosen, asked on the way, sees this
    // press and not the one before.
    isChooseJuhe = byCode;
    CloseClick();
    if (chargeTmpl_) RechargeManager::SDKRecharge(chargeTmpl_);
  }
  Row<ChargeTemplateVO> chargeTmpl_;
};
COMPONENT(JuheChoosePanel, UIPanelCtrlBase, OnIAPBtnClick, OnThreeTypeCLick, OnClick);
PANEL(JuheChoosePanel, UIPanelDefine::JuheChoosePanel);

// The kit pays only with a signature, which SignPayment asks of the login centre.
struct SigningPage {
  const char* name;
  int accepted;        // the code of success
  const char* faults;  // how the texts for the codes after it begin
  const char* secondFault;
};
// Returns at once; `use` runs later, and only if the reply holds the accepted code and a
// signature. With 6500 accepted, "6500&abc" calls use("abc").
static void SignPayment(SigningPage page, std::function<void(const std::string& signature)> use) {
  auto centre = RechargeManager::login();
  // The page's name is joined directly to the server's address, which must therefore end with its
  // slash. The signature covers the raw appId followed by the game code; only the copy in the
  // address is encoded.
  auto address = Str(centre.server, page.name, "?appId=", MUtils::UrlEncode(centre.appId), "&gameCode=", Keys::gameCode,
                     "&safeMd5=", Keys::Sign(centre.appId + Keys::gameCode));
  Web::Send({.url = address}, [=](const Web::Reply& reply) {
    auto parts = MUtils::Split(reply.body, "&");
    // A failed request or an unreadable number becomes 0, which matches no accepted code of the
    // two pages used here.
    int code = reply.error.empty() ? MUtils::Parse<int>(parts[0]).value_or(0) : 0;
    if (code == page.accepted && parts.size() > 1) return use(std::string(parts[1]));
    const char* names[] = {"FAIL", page.secondFault, "GAMECODE_CANNOT_NULL", "SAFEMD5_CANNOT_NULL", "SAFEMD5_ERROE"};
    // Codes right after the accepted one pick a text: 6502 - 6500 - 1 = 1 gives the page's second
    // fault. Smaller codes turn negative and wrap to a huge size_t, so the one comparison below
    // also keeps them out of the table, and no notice is shown.
    size_t fault = static_cast<size_t>(code - page.accepted - 1);
    if (fault < std::size(names)) MUtils::ShowNoticeWithoutCancel(Str(page.faults, names[fault]));
  });
}

// The official channel's kit. It logs in and pays by itself; players also have accounts of the game.
class JuheAndroidSDK : public BasePlatform {
 public:
  JuheAndroidSDK() : BasePlatform("com.calderwyn.kelvz.official.JuheGameSdk") {}
  // Makes PlatformManager::LoginIn open the game's own account login by default, and LogOut return
  // false.
  bool HasLogin() const override { return false; }
  void pxPlatformInit() override {
    sdk.CallMethodReturnVoid("initSDK", {Keys::Text("juhe.appId"), Keys::Text("juhe.appKey"), 0, std::string()});
  }
  void pxPlatformLogin() override { sdk.CallMethodReturnVoid("login"); }
  void pxPlatformPayRMB(const PlatformOrder& order) override {
    if (order.product->zhifuType != 0) return Juhe::PayByCode(order);
    sdk.CallMethodReturnVoid("pay", {"1222", std::to_string(static_cast<int>(order.amount)), 1000, order.paramBillNo,
                                     order.paramBillTitle, order.productID, order.paramRoleId, RoleDataCenter::Info().name,
                                     "appName", RechargeManager::login().server + "chargeAndroidJuHe.py"});
  }
};
COMPONENT(JuheAndroidSDK, BasePlatform);
CHANNEL(JuheAndroidSDK, PlatformManager::PLATFORM_JUHE);

// Receives the kit's messages, also in other builds.
class JuheCallbackMessage : public HostReceiver {
 public:
  JuheCallbackMessage() : HostReceiver("com.calderwyn.kelvz.official.JuheGameSdk") {
    login = {.method = "loginAndroidRealMi.py?sdkUin={id}&sdkToken={session}&gameCode={game}&safeMd5={sign}&serverShowEnum=2",
             .isSigned = "id|session|game"};
    successCode = 1;
    On("InitSDK", &JuheCallbackMessage::OnJuheInit);
    On("Login", &JuheCallbackMessage::OnJuheLogin);
    On("Pay", &JuheCallbackMessage::OnJuhePay);
  }
  void OnJuheGameSdkCallback(const std::string& text) { Receive(text); }

 private:
  void OnJuheInit(int code, const std::string& data) {
    constexpr int done = 2;
    if (code != done) return Log::Info(Str("Failed initing JUHE game sdk, code=", code, ", msg=", data));
    // This receiver is not the platform itself, so it marks the live one, if the build has any.
    if (PlatformManager::activePlatform) PlatformManager::activePlatform->isInit = true;
  }
  void OnJuheLogin(int code, const std::string& data) {
    if (code != successCode) return OnLoginResult(code, data);
    if (!PlatformManager::activePlatform) return;
    // The login message doesn't bring the player's id and session here; both are asked of the kit
    // before the request to the server is built from them.
    loginFields["id"] = sdk.CallMethodReturnString("getUID");
    loginFields["session"] = sdk.CallMethodReturnString("getSessionID");
    SendLoginResultToServer();
  }
  void OnJuhePay(int code, const std::string& data) {
    constexpr int asksForSignature = 1;
    // Code 1 is a question, not an outcome: the kit waits for realPay with the signature. With any
    // other code the data tells the outcome, and only "00" is success.
    if (code == asksForSignature)
      return SignPayment({"juHeAndroidSignature.py", 6500, "JUHEANDROIDSIGNATURE_", "SIGNATURECONTEXT_CANNOT_NULL"},
                         [this](auto& signature) { sdk.CallMethodReturnVoid("realPay", {signature}); });
    constexpr int failed = 0;
    OnPayResult(data == "00" ? successCode : failed, data);
  }
};
COMPONENT(JuheCallbackMessage, HostReceiver, OnJuheGameSdkCallback);
CHANNEL(JuheCallbackMessage, PlatformManager::EVERY_PLATFORM);

// The same on Apple's phones.
class JuheIosCallback : public Component {
 public:
  void JuheIosSendToServerSign(const std::string& originStr) {
    // originStr is captured by value because the reply comes after this method has returned. The
    // kit gets it back unchanged beside the signature.
    SignPayment({"juHeIosSignature.py", 7400, "JUHEIOSSIGNATURE_", "APPID_CANNOT_NULL"}, [originStr](auto& signature) {
      kit.CallMethodReturnVoid("RealPay", {signature, originStr});
    });
  }
  void JuheIosPayOver(const std::string& result) {
    if (result == "1") RechargeManager::OnBuySuccess("JuheIos");
  }
};
COMPONENT(JuheIosCallback, Component, JuheIosSendToServerSign, JuheIosPayOver);
CHANNEL(JuheIosCallback, PlatformManager::PLATFORM_APPSTORE, PlatformManager::PLATFORM_XMLY_IOS);
