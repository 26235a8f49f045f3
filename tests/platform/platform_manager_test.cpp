/*
 * Runs PlatformManager against a host whose methods are lambdas, so that what a shop's kit is
 * asked and what the login centre is sent can be compared as plain text. Where a shop is needed,
 * its number goes into the "Host.PlatformType" preference, CreatePlatform builds it on an object
 * named Main, and the test then calls PlatformManager or sends that build a host message. The
 * preference, platformType and the host's methods belong to the whole process. So the fixture
 * resets the first two after each test, and loops over several shops clear the scene before they
 * build the next one.
 */
#include "platform/platform_manager.h"

#include <gtest/gtest.h>

#include "core/keys.h"
#include "engine/preferences.h"
#include "engine/scene_object.h"
#include "host/application.h"
#include "staticdata/table.h"
#include "tests/errors.h"
#include "tests/instead.h"

namespace {
// A shop whose host only remembers what the game asked of it.
std::vector<std::string> asked;
class TestShop : public BasePlatform {
 public:
  // The tests register their host methods under this same name, and that is how the sdk calls made
  // below reach them.
  TestShop() : BasePlatform("test.Shop") {}
  void pxPlatformPayRMB(const PlatformOrder& order) override {
    // The order of the arguments is what the test's "Pay" reads: args[0] as a string and args[1]
    // as a float. std::get throws if the amount arrives as another type.
    sdk.CallMethodReturnVoid("Pay", {order.paramBillNo, order.amount, order.zoneID});
  }
  // Asks the host anew at each call and keeps nothing, so a test can add the answer after the shop
  // is built. Whatever is not "1" counts as no.
  bool IsSupportLogout() const override { return sdk.CallMethodReturnString("isopenUserLogoutSupport") == "1"; }
  void pxPlatformLogout() override { sdk.CallMethodReturnVoid("logout"); }
};
COMPONENT(TestShop, BasePlatform);
// Build(testShop) gets a TestShop by this number.
constexpr int testShop = 9999;
CHANNEL(TestShop, testShop);

struct Platform : testing::Test {
  void SetUp() override {
    // Recharge and the price test take the first row of the charge table, so the tables have to be
    // there before the test body.
    Table::LoadAll("sample/tables");
    // The list is shared by the whole file and would otherwise carry entries over from an earlier
    // test.
    asked.clear();
  }
  void TearDown() override {
    Scene::Clear();
    // A preference outlasts the scene, so it has to be deleted on its own.
    Preferences::Delete("Host.PlatformType");
    PlatformManager::platformType = 0;
    PlatformManager::awaitingShop = nullptr;  // otherwise the next tests couldn't touch anything
  }
  void Build(int type) {
    // CreatePlatform is given only the object, so the type must be in the preferences before the
    // call.
    Preferences::SetInt("Host.PlatformType", type);
    PlatformManager::CreatePlatform(*SceneObject::Create("Main"));
  }
};

TEST_F(Platform, WithoutAShopThePlayersHaveAccountsOfTheGame) {
  Build(0);
  static bool isOwnLogin = false;
  Instead login(PlatformManager::roof::accountLogin, [] { isOwnLogin = true; });
  PlatformManager::LoginIn();
  EXPECT_TRUE(isOwnLogin);
  // The chain passes only if every part is null or false. It stops at the first that isn't, so a
  // failure doesn't tell which call it was.
  EXPECT_FALSE(PlatformManager::GetCurrentPlatformController() || PlatformManager::LogOut() ||
               PlatformManager::ShowExitDialog() || PlatformManager::IsSupportLogout() ||
               PlatformManager::PlatformLoginDirectly());
  // The three answers are joined before they are compared, so the check holds their text as a
  // whole and not which call gave which part.
  EXPECT_EQ(PlatformManager::GetServerID() + PlatformManager::GetADChannelID() + PlatformManager::GetServiceCode(), "00");
}

TEST_F(Platform, AShopIsAskedByTheNamesOfItsHost) {
  Host::MethodOf("test.Shop", "Pay") = [](auto& args) -> Host::Answer {
    asked.push_back(Str(std::get<std::string>(args[0]), " for ", std::get<float>(args[1])));
    return {};
  };
  Host::MethodOf("test.Shop", "logout") = [](auto&) -> Host::Answer {
    asked.push_back("logout");
    return std::monostate();
  };
  Build(testShop);
  PlatformManager::Recharge("1234", ChargeTemplateVODataCenter::Rows().front());
  PlatformManager::ChangeAccount();  // not while the host knows no such thing
  // From here on the host says yes and the second ChangeAccount gets through. The expected list
  // has one "logout" and not two, which proves that the first call was dropped.
  Host::MethodOf("test.Shop", "isopenUserLogoutSupport") = [](auto&) { return "1"; };
  PlatformManager::ChangeAccount();
  EXPECT_EQ(asked, (std::vector<std::string>{Str("1234 for ", ChargeTemplateVODataCenter::Rows().front()->chargeRmb), "logout"}));
}

// Every shop tells of a login in words of its own, and the login centre hears of it on a page of the shop's.
TEST_F(Platform, EachShopsLoginIsPassedToTheLoginCentre) {
  // Raised by the Terrano case whose data is just "t", with no user after the token.
  ExpectError("TerranoPlatform: the login lacks a part");
  using namespace PlatformManager;
  static std::string request;
  Instead centre(roof::loginAtCentre, [](auto& text, auto) { request = text; });
  // Some kits leave parts of the login out of their message and are asked for them: 77 comes back
  // as QuickSDK's sdkAppId and 88 as Halvard's serviceId. Juhe's message has empty data, so both
  // its user and its token come from here.
  Host::MethodOf("com.calderwyn.kelv.qk.QuickSDKGameSdk", "getSDKAppID") = [](auto&) { return "77"; };
  Host::MethodOf("com.calderwyn.halvard.HalvardGameSDK", "GetServiceId") = [](auto&) { return "88"; };
  Host::MethodOf("com.calderwyn.kelvz.official.JuheGameSdk", "getUID") = [](auto&) { return "u"; };
  Host::MethodOf("com.calderwyn.kelvz.official.JuheGameSdk", "getSessionID") = [](auto&) { return "a b"; };
  // The host calls entry with the text told. The request is the page the centre should get, with
  // SIGN where the signature belongs, and isSigned is the text that is signed. An empty request
  // means that the centre must hear nothing.
  struct Case {
    int type;
    const char *entry, *told, *request, *isSigned;
  };
  // Each shop has its own order of parts and its own code for success. Google's "a b|c" is token
  // and client: the token is escaped to a%20b in the address but signed as it came, followed by
  // game code 4, "a b4". QuickSDK's "3|u|a b" begins with the channel, succeeds with code 1, and
  // signs user, token, channel, app and game: "ua b" + 3 + 77 + 4. The iOS kit sends no JSON but
  // needs "0#" in front, without which the last case stays silent.
  const Case cases[] = {
      {PLATFORM_GOOGLEPLAY, "OnGoogleCallback", R"({"callbackType":"GoogleLogin","code":0,"data":"a b|c"})",
       "loginAndroidgoogle.py?sdkToken=a%20b&gameCode=4&safeMd5=SIGN&serverShowEnum=2&clientId=c", "a b4"},
      {PLATFORM_GOOGLEPLAY, "OnFaceBookGameSdkCallback", R"({"callbackType":"FacebookLogin","code":0,"data":"u|t"})",
       "loginFaceBookyx.py?sdkToken=u&gameCode=4&safeMd5=SIGN&sdkAppId=t&serverShowEnum=2", "t4u"},
      {PLATFORM_PLAYIOS, "OnPlayIOSCallback", R"({"callbackType":"PlayIOSLogin","code":0,"data":"u|a b|app"})",
       "loginDouble2.py?sdkUin=u&sdkToken=a%20b&gameCode=4&safeMd5=SIGN&sdkAppId=app&serverShowEnum=2", "ua b4app"},
      {PLATFORM_QUICKSDK, "OnQuickSDKCallback", R"({"callbackType":"Login","code":1,"data":"3|u|a b"})",
       "loginQuickSdk.py?sdkUin=u&sdkToken=a%20b&channelType=3&gameCode=4&safeMd5=SIGN&sdkAppId=77&serverShowEnum=2", "ua b3774"},
      {PLATFORM_QUICKSDK_IOS, "OnQuickLoginResult", "0#3|u|t",
       "loginIosQuickSdk.py?sdkUin=u&sdkToken=t&channelType=3&gameCode=4&safeMd5=SIGN&sdkAppId=10004521&serverShowEnum=2",
       "ut3100045214"},
      {PLATFORM_HALVARD, "OnHalvardGameCallback", R"({"callbackType":"HalvardLogin","code":0,"data":"u|a b"})",
       "loginAndroidTnNew.py?sdkUin=u&sdkToken=a%20b&serviceId=88&gameCode=4&sdkAppId=&safeMd5=SIGN&serverShowEnum=2", "ua b884"},
      {PLATFORM_HALVARD, "OnHalvardGameCallback", R"({"callbackType":"HalvardSwitchAccount","code":0,"data":"t|v|Vera"})",
       "loginAndroidTnNew.py?sdkUin=v&sdkToken=t&serviceId=88&gameCode=4&sdkAppId=&safeMd5=SIGN&serverShowEnum=2", "vt884"},
      {PLATFORM_TERRANO, "OnTerranoGameSdkCallback", R"({"callbackType":"Login","status":1,"code":11,"data":"t|u|Ursula"})",
       "loginEaTN.py?app_id=1000452177300418&sdkUin=u&sdkToken=t&serviceId=&gameCode=4&safeMd5=SIGN&serverShowEnum=2", "ut4"},
      {PLATFORM_SIVARO, "OnSivaroAndroidCallback", R"({"callbackType":"SivaroLogin","status":0,"code":5,"data":"u|t|app"})",
       "loginSivaro.py?sdkUin=u&sdkToken=t&sdkAppId=app&gameCode=4&safeMd5=SIGN&serverShowEnum=2", "ut4app"},
      {PLATFORM_CORVALE, "OnCorvaleCallback", R"({"callbackType":"UserLogin","code":0,"data":"u|t|3|0"})",
       "loginCorvaleSdk.py?sdkUin=u&sdkToken=t&channelType=3&gameCode=4&safeMd5=SIGN&serverShowEnum=2", "ut34"},
      {PLATFORM_JUHE, "OnJuheGameSdkCallback", R"({"callbackType":"Login","code":1,"data":""})",
       "loginAndroidRealMi.py?sdkUin=u&sdkToken=a%20b&gameCode=4&safeMd5=SIGN&serverShowEnum=2", "ua b4"},
      {PLATFORM_YIJIE, "OnYiJieSDKCallback", R"({"callbackType":"Login","code":0,"data":"3|u|t"})", "", ""},  // 0: it failed
      {PLATFORM_JUHE, "OnJuheGameSdkCallback", R"({"callbackType":"Login","code":0,"data":""})", "", ""},
      {PLATFORM_TERRANO, "OnTerranoGameSdkCallback", R"({"callbackType":"Login","status":1,"code":1,"data":"t"})", "", ""},
      {PLATFORM_QUICKSDK_IOS, "OnQuickLoginResult", "3|u|t", "", ""},
  };
  for (auto& one : cases) {
    Scene::Clear();
    Build(one.type);
    // Without this a case that expects silence would be compared with the request of the case
    // before it.
    request.clear();
    Host::SendMessage(one.entry, one.told);
    std::string expected = one.request;
    // The signature is worked out here from isSigned, so the table needs no hashes. Cases with an
    // empty request have no SIGN and are left as they are.
    if (auto at = expected.find("SIGN"); at != expected.npos) expected.replace(at, 4, Keys::Sign(one.isSigned));
    EXPECT_EQ(request, expected) << one.type << ' ' << one.told;
  }
}

// The order servers have always been told so.
TEST_F(Platform, OnlySomeShopsPutTheirPlayerIntoTheOrder) {
  using namespace PlatformManager;
  // The uin is what GetSDKUin should give after the login.
  struct Case {
    int type;
    const char *entry, *told, *uin;
  };
  const Case cases[] = {
      {PLATFORM_YIJIE, "OnYiJieSDKCallback", R"({"callbackType":"Login","code":1,"data":"3|u|t"})", "u"},
      {PLATFORM_QUICKSDK, "OnQuickSDKCallback", R"({"callbackType":"Login","code":1,"data":"3|u|t"})", ""},
      {PLATFORM_XMLY_IOS, "OnSwitchUserResult", "0#3|u|t", "u"},
      {PLATFORM_SIVARO, "OnSivaroCallback", R"({"callbackType":"SivaroLogin","code":0,"data":"u|t|app"})", ""},
      {PLATFORM_HALVARD, "OnHalvardGameCallback", R"({"callbackType":"HalvardLogin","code":0,"data":"u|t"})", "u"}};
  for (auto& one : cases) {
    Scene::Clear();
    Build(one.type);
    // The message has to be taken, or an empty uin would prove nothing for the shops that are
    // meant to leave it empty.
    EXPECT_TRUE(Host::SendMessage(one.entry, one.told));
    EXPECT_EQ(GetSDKUin(), one.uin) << one.type;
  }
}

// Whether its host has a log-out of its own or not, and whether it answers.
TEST_F(Platform, LoggingOutLeadsToTheLoginInEveryShopsBuild) {
  using namespace PlatformManager;
  static int left = 0;
  Instead login(roof::returnToLogin, [](bool) { ++left; });
  for (int type : {PLATFORM_QUICKSDK_IOS, PLATFORM_CORVALE, PLATFORM_XMLY_IOS, PLATFORM_VELLOQ, PLATFORM_RUVEL, PLATFORM_PLAYIOS,
                   PLATFORM_SIVARO}) {
    Scene::Clear();
    Build(type);
    left = 0;
    EXPECT_TRUE(LogOut());
    // Exactly one: a build that went to the login by itself and once more at its host's answer
    // would give 2.
    EXPECT_EQ(left, 1) << type;
  }
}

// The button is there in any case.
TEST_F(Platform, AShopWithoutAPageForThePlayerLeadsToTheForum) {
  using namespace PlatformManager;
  // Hides the vector of the same name for the length of this test.
  static int asked = 0;
  Instead forum(roof::forum, [] {
    ++asked;
    return std::string();
  });
  for (int type : {PLATFORM_CORVALE, PLATFORM_APPSTORE, PLATFORM_QUICKSDK_IOS}) {
    Scene::Clear();
    Build(type);
    asked = 0;
    OpenBBS();
    EXPECT_EQ(asked, 1) << type;
  }
}

// Some shops want the price in hundredths.
TEST_F(Platform, EachShopsKitGetsTheOrderAndThePrice) {
  using namespace PlatformManager;
  // A copy, so that the price of 6 set below doesn't get into the table that other tests read.
  auto product = *ChargeTemplateVODataCenter::Rows().front();
  product.chargeRmb = 6;
  struct Case {
    int type;
    const char *kit, *method;
    // Places among the arguments of the kit's method, counted from 0.
    size_t orderAt, priceAt;
    const char* price;
    const char* order = "1234";
  };
  const Case cases[] = {{PLATFORM_YIJIE, "com.calderwyn.kelv.yijie.YiJieGameSdk", "pay", 3, 2, "600"},
                        {PLATFORM_HALVARD, "com.calderwyn.halvard.HalvardGameSDK", "HalvardCongzi", 7, 1, "600", "1234|"},
                        {PLATFORM_QUICKSDK, "com.calderwyn.kelv.qk.QuickSDKGameSdk", "pay", 0, 3, "6"},
                        {PLATFORM_PLAYIOS, "com.calderwyn.ios.PlayIOSSDK", "PlayIOSPay", 3, 2, "6"},
                        {PLATFORM_NOPLATFORM, "com.calderwyn.jieshen.JieShenPay", "Pay", 1, 2, "600"}};
  for (auto& one : cases) {
    // The build without a platform is the one case that gets a branch number.
    Instead branch(roof::branchNumber,
                   [&] { return one.type == PLATFORM_NOPLATFORM ? "ostrel_dalu_guanwang_android_zs001" : ""; });
    Scene::Clear();
    Build(one.type);
    // The kit's own method is kept and put back after the call. The lambda refers to this round's
    // case, so it must not stay registered beyond it.
    auto kit = std::exchange(Host::MethodOf(one.kit, one.method), [&](auto& args) -> Host::Answer {
      // Order first and price second, wherever the kit has them, so that one comparison fits all
      // shops. Str makes text of either a number or a string.
      for (size_t at : {one.orderAt, one.priceAt})
        asked.push_back(std::visit([](auto& value) { return Str(value); }, args.at(at)));
      return {};
    });
    Recharge("1234", &product);
    Host::MethodOf(one.kit, one.method) = kit;
    // Takes the list and leaves it empty for the next shop.
    EXPECT_EQ(std::exchange(asked, {}), (std::vector<std::string>{one.order, one.price})) << one.kit;
  }
}

TEST_F(Platform, ReadsOrders) {
  auto order = [](int type, const std::string& text) {
    // ParseOrderId goes by platformType alone, so no shop has to be built.
    PlatformManager::platformType = type;
    auto order = PlatformManager::ParseOrderId(text);
    return order ? Str(order->orderId, ' ', order->url) : "none";
  };
  EXPECT_EQ(order(0, "1234"), "1234 1234");
  // Only the first & divides: "1234&P&Q" gives the order 1234 and the url "P&Q". This shop's text
  // must have one, while for type 0 the whole text serves as both.
  EXPECT_EQ(order(PlatformManager::PLATFORM_QQGAME_SDK, "1234&P&Q"), "1234 P&Q");
  EXPECT_EQ(order(PlatformManager::PLATFORM_QQGAME_SDK, "1234"), "none");
  EXPECT_EQ(order(0, "refused"), "none");
}
}  // namespace
