#include "platform/platform_manager.h"

#include <gtest/gtest.h>

#include "engine/preferences.h"
#include "engine/scene_object.h"
#include "host/application.h"
#include "staticdata/table.h"

namespace {
// A shop whose host only remembers what the game asked of it.
std::vector<std::string> asked;
class TestShop : public BasePlatform {
 public:
  TestShop() : BasePlatform("test.Shop") {}
  void pxPlatformPayRMB(const PlatformOrder& order) override {
    sdk.CallMethodReturnVoid("Pay", {order.paramBillNo, order.amount, order.zoneID});
  }
  bool IsSupportLogout() const override { return sdk.CallMethodReturnString("isopenUserLogoutSupport") == "1"; }
  void pxPlatformLogout() override { sdk.CallMethodReturnVoid("logout"); }
};
COMPONENT(TestShop, BasePlatform);
constexpr int testShop = 9999;
CHANNEL(TestShop, testShop);

struct Platform : testing::Test {
  void SetUp() override {
    Table::LoadAll("sample/tables");
    asked.clear();
  }
  void TearDown() override {
    Scene::Clear();
    Preferences::Delete("Host.PlatformType");
    PlatformManager::platformType = 0;
  }
  void Build(int type) {
    Preferences::SetInt("Host.PlatformType", type);
    PlatformManager::CreatePlatform(*SceneObject::Create("Main"));
  }
};

TEST_F(Platform, WithoutAShopThePlayersHaveAccountsOfTheGame) {
  Build(0);
  auto roof = PlatformManager::roof;
  static bool isOwnLogin = false;
  PlatformManager::roof.accountLogin = [] { isOwnLogin = true; };
  PlatformManager::LoginIn();
  PlatformManager::roof = roof;
  EXPECT_TRUE(isOwnLogin);
  EXPECT_FALSE(PlatformManager::GetCurrentPlatformController() || PlatformManager::LogOut() ||
               PlatformManager::ShowExitDialog() || PlatformManager::IsSupportLogout() || PlatformManager::PlatformLoginDirectly());
  EXPECT_EQ(PlatformManager::GetServerID() + PlatformManager::GetADChannelID() + PlatformManager::GetServiceCode(), "00");
}

TEST_F(Platform, AShopIsAskedByTheNamesOfItsHost) {
  Host::MethodOf("test.Shop", "Pay") = [](auto& args) -> Host::Answer {
    asked.push_back(Str(std::get<std::string>(args[0]), " for ", std::get<float>(args[1])));
    return {};
  };
  Host::MethodOf("test.Shop", "logout") = [](auto&) -> Host::Answer { return asked.push_back("logout"), std::monostate(); };
  Build(testShop);
  PlatformManager::Recharge("1234", ChargeTemplateVODataCenter::Rows().front());
  PlatformManager::ChangeAccount();  // not while the host knows no such thing
  Host::MethodOf("test.Shop", "isopenUserLogoutSupport") = [](auto&) { return "1"; };
  PlatformManager::ChangeAccount();
  EXPECT_EQ(asked, (std::vector<std::string>{Str("1234 for ", ChargeTemplateVODataCenter::Rows().front()->chargeRmb), "logout"}));
}

TEST_F(Platform, ReadsOrders) {
  auto order = [](int type, const std::string& text) {
    PlatformManager::platformType = type;
    auto order = PlatformManager::ParseOrderId(text);
    return order ? Str(order->orderId, ' ', order->url) : "none";
  };
  EXPECT_EQ(order(0, "1234"), "1234 1234");
  EXPECT_EQ(order(PlatformManager::PLATFORM_QQGAME_SDK, "1234&P&Q"), "1234 P&Q");
  EXPECT_EQ(order(PlatformManager::PLATFORM_QQGAME_SDK, "1234"), "none");
  EXPECT_EQ(order(0, "refused"), "none");
}
}  // namespace
