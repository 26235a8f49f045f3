#include "platform/app_store.h"

#include "core/notices.h"
#include "core/text.h"
#include "platform/juhe.h"

COMPONENT(AppStorePlatform, BasePlatform, OnAppStoreCallBack, OnAppStoreInitChargeSuccess, OnAppStoreInitChargeFail,
          OnSendBuyProductSendSuccess, OnSendBuyProductSendFailed, OnSendBuyProductSendFinish, OnSendBuyProductSendFinishFailed,
          OnSendBuyProductSendResult);
CHANNEL(AppStorePlatform, PlatformManager::PLATFORM_APPSTORE);

std::string AppStoreOrderBean::ToString() const {
  return Str(orderId, '#', amount, '#', chargeDataStr.empty() ? productId : chargeDataStr);
}

void AppStorePlatform::InitChargeData() { sdk.CallMethodReturnVoid("SDKInitCharge"); }
void AppStorePlatform::pxPlatformPayRMB(const PlatformOrder& order) {
  if (Juhe::IsChosen(order)) return Juhe::PayByCode(order);
  auto amount = MUtils::Format("{0}", order.amount);
  AddOrder(order.paramBillNo, amount, order.productID);
  sdk.CallMethodReturnVoid("SDKBuyProduct", {order.paramBillNo, amount, order.productID});
}

void AppStorePlatform::OnAppStoreInitChargeSuccess(const std::string&) {
  ForceInputCtrl::ShowForceInputPanel(false);
  receipts_.SendWhatIsLeft();
}
void AppStorePlatform::OnAppStoreInitChargeFail(const std::string&) { ForceInputCtrl::ShowForceInputPanel(false); }
void AppStorePlatform::OnSendBuyProductSendFailed(const std::string&) { OnPayResult(1, ""); }
void AppStorePlatform::OnSendBuyProductSendFinishFailed(const std::string&) { OnPayResult(1, ""); }
void AppStorePlatform::OnSendBuyProductSendResult(const std::string& text) {
  auto parts = MUtils::Split(text, "#");
  if (parts.size() < 2) return Log::Error("the store sends no receipt");
  auto order = std::ranges::find(orderList_, parts[0], &AppStoreOrderBean::productId);
  if (order == orderList_.end()) return Log::Error("a receipt for what nobody ordered");
  order->chargeDataStr = parts[1];
  auto receipt = order->ToString();
  orderList_.erase(order);
  receipts_.Take(receipt);
}
