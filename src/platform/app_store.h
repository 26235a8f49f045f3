#pragma once
#include "platform/platform_manager.h"
#include "platform/receipts.h"

// Apple's store, which has no login of its own. The game registers an order, the store answers with a receipt for its product.
class AppStorePlatform : public BasePlatform {
 public:
  AppStorePlatform() : BasePlatform("com.calderwyn.ios.AppStoreGameSDK") {}
  bool HasLogin() const override { return false; }
  void InitChargeData() override;
  void pxSaveRoleInfo() override { receipts_.SendWhatIsLeft(); }
  void pxPlatformPayRMB(const PlatformOrder& order) override;

  void OnAppStoreInitChargeSuccess(const std::string&);
  void OnAppStoreInitChargeFail(const std::string&);
  // Messages of the store that need no answer.
  void OnAppStoreCallBack(const std::string&) {}
  void OnSendBuyProductSendSuccess(const std::string&) {}
  void OnSendBuyProductSendFinish(const std::string&) {}
  void OnSendBuyProductSendFailed(const std::string&);
  void OnSendBuyProductSendFinishFailed(const std::string&);
  void OnSendBuyProductSendResult(const std::string& text);  // product#receipt

 private:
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
