#include "platform/jieshen_pay.h"

#include <nlohmann/json.hpp>

#include "commerce/payment/ids.h"
#include "commerce/payment/recharge_manager.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "host/bridge.h"
#include "platform/platform_manager.h"
#include "ui/panel.h"

namespace {
enum class JieShenPayType { SheJiao, MaiMai };
JieShenPayType payType = JieShenPayType::SheJiao;
}  // namespace

static const GameCallJavaBridge vendor("com.calderwyn.jieshen.JieShenPay");
void JieShenPayGameSdk::InitSDK() { vendor.CallMethodReturnVoid("Init"); }
void JieShenPayGameSdk::Pay(const std::string& orderID, Row<ChargeTemplateVO> product) {
  auto hundredths = std::lround(product->chargeRmb * 100);
  vendor.CallMethodReturnVoid(
      "Pay", {std::to_string(static_cast<int>(payType)), orderID, std::to_string(hundredths),
              NorvikLocalization::Get(product->nameLangId), RechargeManager::login().server + "chargeJshy.py", std::string(),
              PlatformManager::activePlatform ? PlatformManager::activePlatform->GetPayService() : ""});
}

class JieShenPayPanel : public UIPanelCtrlBase {
 public:
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    chargeTemp_ = args.Get<Row<ChargeTemplateVO>>(0);
  }
  void OnPaySheJiaoClick() { PayBy(JieShenPayType::SheJiao); }
  void OnPayMaiMaiClick() { PayBy(JieShenPayType::MaiMai); }

 private:
  void PayBy(JieShenPayType type) {
    payType = type;
    CloseClick();
    if (chargeTemp_) RechargeManager::Recharge(chargeTemp_);
  }
  Row<ChargeTemplateVO> chargeTemp_;
};
COMPONENT(JieShenPayPanel, UIPanelCtrlBase, OnPaySheJiaoClick, OnPayMaiMaiClick);
PANEL(JieShenPayPanel, UIPanelDefine::JieShenPayPanel);

// Receives the vendor's messages: {"callbackType": "JieShenPay", "code": 0, "data": "..."}.
class JieShenPayCallbackMessage : public Component {
 public:
  void OnJieShenCallback(const std::string& text) {
    auto told = nlohmann::json::parse(text, nullptr, false);
    if (!told.is_object()) return Log::Warning("the payment vendor says what can't be read");
    auto type = told.value("callbackType", nlohmann::json()), code = told.value("code", nlohmann::json());
    bool isDone = code.is_number_integer() && code == 0;
    if (type == "JieShenInit") OnInit(isDone, code.dump(), told.value("data", nlohmann::json()).dump());
    if (type == "JieShenPay" && isDone) RechargeManager::OnBuySuccess("JieShenPay");
    if (type == "JieShenPayQuestion") CallLater(&JieShenPayCallbackMessage::AskHowItWent, 1.5f);
  }
  void AskHowItWent() { OpenPanel(UIPanelDefine::RECHRGERESULTPANEL); }

 private:
  static void OnInit(bool isDone, const std::string& code, const std::string& message) {
    if (!isDone) return Log::Error(MUtils::Format("Failed initing JieShenPay game sdk, code={0}, msg={1}", code, message));
    Log::Info("init succeeded");
    if (PlatformManager::activePlatform) PlatformManager::activePlatform->isInit = true;
  }
};
COMPONENT(JieShenPayCallbackMessage, Component, OnJieShenCallback);
CHANNEL(JieShenPayCallbackMessage, PlatformManager::EVERY_PLATFORM);
