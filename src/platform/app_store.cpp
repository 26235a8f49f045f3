#include "platform/app_store.h"

#include "core/notices.h"
#include "core/text.h"
#include "platform/juhe.h"

COMPONENT(AppStorePlatform, BasePlatform, OnAppStoreCallBack, OnAppStoreInitChargeSuccess, OnAppStoreInitChargeFail,
          OnSendBuyProductSendSuccess, OnSendBuyProductSendFailed, OnSendBuyProductSendFinish, OnSendBuyProductSendFinishFailed,
          OnSendBuyProductSendResult);
CHANNEL(AppStorePlatform, PlatformManager::PLATFORM_APPSTORE);

void AppStorePlatform::InitChargeData() { sdk.CallMethodReturnVoid("SDKInitCharge"); }
void AppStorePlatform::pxPlatformPayRMB(const PlatformOrder& order) {
  if (Juhe::IsChosen(order)) return Juhe::PayByCode(order);
  sdk.CallMethodReturnVoid("SDKBuyProduct", {order.paramBillNo, MUtils::Format("{0}", order.amount), order.productID});
}

void AppStorePlatform::OnAppStoreInitChargeSuccess(const std::string&) { receipts_.SendWhatIsLeft(); }
void AppStorePlatform::OnAppStoreInitChargeFail(const std::string& text) { Log::Info("OnAppStoreInitChargeFail " + text); }
void AppStorePlatform::OnSendBuyProductSendFailed(const std::string&) { OnPayResult(1, ""); }
void AppStorePlatform::OnSendBuyProductSendFinishFailed(const std::string&) { OnPayResult(1, ""); }
void AppStorePlatform::OnSendBuyProductSendResult(const std::string& text) {
  if (DoneReceipts::Has(text)) return;  // its order was found before
  auto parts = MUtils::Split(text, "#");
  if (parts.size() < 2) return Log::Error("the store sends no receipt");
  // The receipt names no order, so it belongs to the last order of its product.
  auto order = RechargeManager::TakeOrderByProductId(std::string(parts[0]));
  if (!order) return Log::Error("a receipt for what nobody ordered");
  receipts_.Take(Str(order->number, '#', order->price, '#', parts[1]));
  DoneReceipts::Add(text);
}
