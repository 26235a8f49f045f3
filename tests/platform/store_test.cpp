// A phone's store: the receipt counts, and it is never lost.
#include "commerce/payment/ids.h"
#include "core/notices.h"
#include "engine/preferences.h"
#include "engine/scene_object.h"
#include "platform/platform_manager.h"
#include "player/role_data_center.h"
#include "servers/game.h"
#include "tests/commerce/paying.h"
#include "tests/errors.h"
#include "tests/host_calls.h"
#include "ui/ids.h"

namespace {
using namespace std::string_literals;

// A paying player on a phone's store. The tests decide with servers.Show how a server page
// answers, and judge by the diamonds whether a receipt was accepted.
struct Stores : PayingPlayer {
  void Build(int type) {
    Preferences::SetInt("Host.PlatformType", type);
    PlatformManager::CreatePlatform(*SceneObject::Create("Main"));
  }
  // Nothing is left but what the device keeps.
  void Restart() {
    // Destroying the owner takes the shop and all it remembers with it. platformType survives, so
    // the same shop is built again.
    Destroy(&PlatformManager::activePlatform->Owner());
    Run(1);
    Build(PlatformManager::platformType);
  }
  void TearDown() override {
    PayingPlayer::TearDown();
    Preferences::Delete("Host.PlatformType");
    PlatformManager::platformType = 0;
  }
  void BuyBlindly() {
    // Starts the purchase and checks nothing, since some tests want it to stay unpaid.
    ChargeDataCenter::ChooseWayToCharge(ChargeDataCenter::GetChargeTemplateVOByStatus(3));
    Run(2);
  }
  static int Diamonds() { return RoleDataCenter::Resources().diamond; }
};
}  // namespace

TEST_F(Stores, GooglesReceiptIsShownAgainUntilItIsAccepted) {
  // The refusal below is logged with the order's number, so the error is part of the test.
  ExpectError("GooglePlay charge failed : orderId 1001 returnCode 8902");
  Build(PlatformManager::PLATFORM_GOOGLEPLAY);
  int before = Diamonds();
  servers.Show("chargeAndroidgoogle.py", "8902");
  BuyBlindly();
  EXPECT_EQ(Diamonds(), before);
  servers.Show("chargeAndroidgoogle.py", "");
  // Nothing is bought again here. Loading the role is enough to have the kept receipt shown once
  // more, and now it brings the diamonds.
  RoleDataCenter::shopHooks::roleLoaded();  // he comes back
  Run(2);
  int after = Diamonds();
  EXPECT_GT(after, before);
  RoleDataCenter::shopHooks::roleLoaded();
  Run(2);
  EXPECT_EQ(Diamonds(), after) << "a receipt counts once";
}

TEST_F(Stores, AReceiptThatTheHostTellsTwiceIsShownOnce) {
  Build(PlatformManager::PLATFORM_GOOGLEPLAY);
  // Only records the call, so the order stays open until the test itself tells of the payment.
  HostCalls store("com.calderwyn.ostrel.GooglePlayGameSdk", "GooglePay");
  BuyBlindly();
  // Google's receipt begins with the order's number, here taken from the recorded call.
  auto isPaid = Str(R"({"callbackType":"GooglePay","code":0,"data":")", HostCalls::last.at(0),
                    R"(|signature|6|GPA.1|client|product|1|0||token"})");
  auto tell = [&] {
    // activePlatform is looked up at each call, so this also reaches the shop that Restart builds.
    PlatformManager::activePlatform->Owner().Tell("OnGoogleCallback", isPaid);
    Run(2);
    return Diamonds();
  };
  int before = Diamonds(), after = tell();
  EXPECT_GT(after, before);
  servers.Show("chargeAndroidgoogle.py", "8902");  // it takes none a second time
  EXPECT_EQ(tell(), after);
  Restart();
  EXPECT_EQ(tell(), after);
  RoleDataCenter::shopHooks::roleLoaded();
  Run(2);
  // The page would refuse by now, so a second showing would have brought up this notice.
  auto* notice = UIPanelManagerGlobal::instance->TryGetPanel(UIPanelDefine::UILogPanel);
  EXPECT_FALSE(notice && notice->isUIActive());
}

TEST_F(Stores, ApplesReceiptFindsItsOrder) {
  Build(PlatformManager::PLATFORM_APPSTORE);
  int before = Diamonds();
  // The sample store first tells of a receipt for another product, which must not keep the right
  // one from its order.
  BuyBlindly();
  auto* choice = UIPanelManagerGlobal::instance->TryGetPanel(UIPanelDefine::JuheChoosePanel);
  ASSERT_TRUE(choice && choice->isUIActive()) << "the store, or a code to scan";
  choice->Call("OnIAPBtnClick");
  Run(2);
  EXPECT_GT(Diamonds(), before);
}

TEST_F(Stores, ApplesReceiptPaysOneOrderHoweverOftenItIsTold) {
  Build(PlatformManager::PLATFORM_APPSTORE);
  HostCalls store("com.calderwyn.ios.AppStoreGameSDK", "SDKBuyProduct");
  // Leaves two orders for one product open. Apple's receipt names the product and not the order,
  // so telling it twice could pay both.
  for (int orders = 0; orders < 2; ++orders) {  // the first was cancelled
    BuyBlindly();
    UIPanelManagerGlobal::instance->TryGetPanel(UIPanelDefine::JuheChoosePanel)->Call("OnIAPBtnClick");
    Run(2);
  }
  auto tell = [&] {
    PlatformManager::activePlatform->Owner().Tell("OnSendBuyProductSendResult", HostCalls::last.at(2) + "#AAAA");
    Run(2);
    return Diamonds();
  };
  int before = Diamonds(), after = tell();
  EXPECT_GT(after, before);
  EXPECT_EQ(tell(), after);
  Restart();
  EXPECT_EQ(tell(), after);
}

TEST_F(Stores, TheLoginCentreSignsPaymentsOrSaysWhyNot) {
  Build(PlatformManager::PLATFORM_JUHE);
  // A panel that was never opened is null and counts as no refusal.
  auto isRefused = [] {
    auto* notice = UIPanelManagerGlobal::instance->TryGetPanel(UIPanelDefine::UILogPanel);
    return notice && notice->isUIActive();
  };
  // With this the kit asks for a signature, which the login centre's page has to give. Code 6501
  // from that page must reach the player as a notice.
  auto wantsSignature = R"({"callbackType":"Pay","code":1,"data":""})"s;
  PlatformManager::activePlatform->Owner().Tell("OnJuheGameSdkCallback", wantsSignature);
  Run(1);
  EXPECT_FALSE(isRefused());
  servers.Show("juHeAndroidSignature.py", "6501");
  PlatformManager::activePlatform->Owner().Tell("OnJuheGameSdkCallback", wantsSignature);
  Run(1);
  EXPECT_TRUE(isRefused());
}
