#include "platform/platform_manager.h"
#include "platform/receipts.h"

// Google's shop. Its players have accounts of the game, of Google or of Facebook.
class GooglePlayPlatform : public BasePlatform {
 public:
  GooglePlayPlatform() : BasePlatform("com.calderwyn.ostrel.GooglePlayGameSdk") {
    login = {.method = "loginAndroidgoogle.py?sdkToken={token}&gameCode={game}&safeMd5={sign}&serverShowEnum=2&clientId={client}",
             .data = "token|client",
             .isSigned = "token|game",
             .by = LoginBy::Google};
    On("GoogleLogin", &GooglePlayPlatform::OnLoginResult);
    On("GoogleLogout", &GooglePlayPlatform::OnLogoutResult);
    On("GooglePay", &GooglePlayPlatform::OnGooglePayResult);
  }
  void OnGoogleCallback(const std::string& text) { Receive(text); }

  bool HasLogin() const override { return false; }
  void pxPlatformLogin() override { sdk.CallMethodReturnVoid("GoogleLogin"); }
  void GoogleLogout() { sdk.CallMethodReturnVoid("GoogleLogout"); }
  void ForgetAccount() override { GoogleLogout(); }
  void pxPlatformPayRMB(const PlatformOrder& order) override {
    sdk.CallMethodReturnVoid("GooglePay", {order.paramBillNo, order.productID, order.amount});
  }
  void pxSaveRoleInfo() override { receipts_.SendWhatIsLeft(); }

 private:
  void OnGooglePayResult(int code, const std::string& data) {
    code == successCode ? receipts_.Take(data) : OnPayResult(code, data);
  }
  ReceiptDesk receipts_{{.name = "GooglePlay",
                         .keyName = "googleplay",
                         .page = "chargeAndroidgoogle.py",
                         .separator = '|',
                         .fields = {"transactionid", "inappDataSignature", "money", "orderId", "packageName", "productId",
                                    "purchaseTime", "purchaseState", "developerPayload", "purchaseToken"},
                         .accepted = 8900,
                         .used = 8900,
                         .faults = {"GOOGLECHARGE_FAIL", "GOOGLECHARGE_SIGNATURE_ERROR", "GOOGLECHARGE_CHARGEORDERBEAN_ISNULL"},
                         .tellsOldFaults = true}};
};
COMPONENT(GooglePlayPlatform, BasePlatform, OnGoogleCallback);
CHANNEL(GooglePlayPlatform, PlatformManager::PLATFORM_GOOGLEPLAY);
