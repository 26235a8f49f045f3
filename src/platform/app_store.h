#pragma once
#include "platform/platform_manager.h"
#include "platform/receipts.h"

// What the player has ordered there. Once the store has sent a receipt, it goes to the login centre in the product's place.
struct AppStoreOrderBean {
  std::string orderId, amount, productId, chargeDataStr;
  std::string ToString() const;
};

// Apple's store, which has no login of its own. The game registers an order, the store answers with a receipt for its product.
class AppStorePlatform : public BasePlatform {
 public:
  AppStorePlatform() : BasePlatform("com.calderwyn.ios.AppStoreGameSDK") {}
  bool HasLogin() const override { return false; }
  void InitChargeData() override;
  void pxSaveRoleInfo() override { receipts_.SendWhatIsLeft(); }
  void pxPlatformPayRMB(const PlatformOrder& order) override;

  // Without an order a receipt is nobody's.
  void AddOrder(const std::string& orderId, const std::string& amount, const std::string& productId) {
    orderList_.push_back({orderId, amount, productId});
  }
  void RemoveAllData() { orderList_.clear(); }

  void OnAppStoreInitChargeSuccess(const std::string&);
  void OnAppStoreInitChargeFail(const std::string&);
  // What is only said, and changes nothing.
  void OnAppStoreCallBack(const std::string&) {}
  void OnSendBuyProductSendSuccess(const std::string&) {}
  void OnSendBuyProductSendFinish(const std::string&) {}
  void OnSendBuyProductSendFailed(const std::string&);
  void OnSendBuyProductSendFinishFailed(const std::string&);
  void OnSendBuyProductSendResult(const std::string& text);  // product#receipt

 private:
  std::vector<AppStoreOrderBean> orderList_;  // without a receipt yet
  ReceiptDesk receipts_{
      {.name = "AppStore",
       .keyName = "",
       .page = "chargeAppstore.py",
       .separator = '#',
       .fields = {"orderId", "amount", "chargeData"},
       .accepted = 6200,
       .used = 6206,
       .faults = {"APPSTORECHARGE_FAIL", "APPSTORECHARGE_ORDERID_CANNOT_NULL", "APPSTORECHARGE_CHARGEDATA_CANNOT_NULL",
                  "APPSTORECHARGE_AMOUNT_CANNOT_NULL", "APPSTORECHARGE_CHARGEORDERBEAN_ISNULL"}}};
};
