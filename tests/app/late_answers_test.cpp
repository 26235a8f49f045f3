// Logins, accounts and payments when a server or a shop answers late, twice, in another order or not at all, while the player
// goes another way. Afterwards the right account plays, every button works, and what was paid for is there, once.
#include "app/login/ids.h"
#include "core/text.h"
#include "engine/preferences.h"
#include "net/server_time.h"
#include "platform/platform_manager.h"
#include "player/role_data_center.h"
#include "servers/accounts.h"
#include "servers/commerce/payments.h"
#include "servers/game.h"
#include "tests/app/whole_game.h"
#include "tests/touching.h"

namespace {
// A script (src/engine/script.h) in which "servers" begins a line about them:
//   servers hold checkLogin     the next such reply waits,      servers let go     until then
//   servers show login.py 13    the page says this now, or what it should when there is nothing
//   servers refuse all          what the game server is asked, and "servers refuse none"
//   servers pay later           the shops' money isn't there yet, and "servers pay now"
//   plays loginVQ.py 7          the account that the role belongs to: a name, or a page and an id there
struct Case {
  const char* name;
  int shop;
  const char* script;
};
std::ostream& operator<<(std::ostream& out, const Case& one) { return out << one.name; }

struct LateAnswers : WholeGame, testing::WithParamInterface<Case> {
  void SetUp() override {
    LevelManagerLogin::toldEarly.reset();  // in another test
    WholeGame::SetUp();
    Preferences::SetInt("Host.PlatformType", GetParam().shop);
    Game::Start(settings);
  }
  void TearDown() override {
    servers.LetGo();
    WholeGame::TearDown();
    PlatformManager::platformType = PlatformManager::PLATFORM_NOPLATFORM;
  }
  void Run(double seconds) { Frames(static_cast<int>(seconds / 0.03) + 1); }

  void Order(const std::string& order) {
    auto space = order.find(' ');
    auto what = order.substr(0, space), rest = space == order.npos ? "" : order.substr(space + 1);
    if (what == "hold") return servers.Fail(rest, Fault::Hold);
    if (what == "let") return servers.LetGo();
    if (what == "refuse") return servers.Refuse(rest == "all");
    if (what == "pay") return void(servers.As(NetService::uniqueId, [&] { Shared<Orders>()->isPaid = rest == "now"; }));
    ASSERT_EQ(what, "show");
    auto page = rest.substr(0, rest.find(' '));
    servers.Show(page, page.size() < rest.size() ? rest.substr(page.size() + 1) : "");
  }
  std::string Account() {
    std::string who;
    servers.As(NetService::uniqueId, [&] {
      auto* account = Shared<Accounts>()->Find(&Account::id, Me().Get<Admission>().account);
      who = account->name.empty() ? account->device : account->name;
    });
    return who;
  }
  void Play(const std::string& script) {
    std::string lines;
    auto touch = [&] {
      if (!lines.empty()) Touch(*this, std::exchange(lines, ""));
    };
    for (auto line : MUtils::Split(script, "\n")) {
      std::string text(MUtils::Trim(line));
      if (text.starts_with("servers ")) {
        touch();
        Order(text.substr(8));
      } else if (text.starts_with("plays ")) {
        touch();
        EXPECT_EQ(Account(), text.substr(6));
      } else if (!text.empty()) {
        lines += text + '\n';
      }
    }
    touch();
  }
};

TEST_P(LateAnswers, HurtNobody) { Play(GetParam().script); }

#define START                                \
  "wait Global/Announcement\n"               \
  "click Global/Announcement/OnClickClose\n" \
  "click Login/UILoginServerPanel/EnterGame\n"
#define ENTER START "wait City/MainCityUIPanel\nseconds 2\n"
#define GUEST                                  \
  "wait Login/ChooseLoginTypePanel\n"          \
  "click Login/ChooseLoginTypePanel/YKLogin\n" \
  "click Global/GuestRegistNotice/OnYKLoginClicked\n"
#define YIJIE(type, id) "host OnYiJieSDKCallback {\"callbackType\": \"" type "\", \"code\": 1, \"data\": \"3|" id "|proof\"}\n"
#define QUICK(type, code, data) \
  "host OnQuickSDKCallback {\"callbackType\": \"" type "\", \"code\": " code ", \"data\": \"" data "\"}\n"
#define VELLOQ(type, data) "host OnVelloqCallback {\"callbackType\": \"" type "\", \"code\": 0, \"data\": \"" data "\"}\n"
#define GOOGLE                        \
  "wait Login/ChooseLoginTypePanel\n" \
  "host OnGoogleCallback {\"callbackType\": \"GoogleLogin\", \"code\": 0, \"data\": \"anna|proof\"}\n"
#define BUY                                                              \
  "open City/RechargePanel\n"                                            \
  "seconds 1\n"                                                          \
  "click City/RechargePanel/gridCharge/0/OnBtnRechargeOrGetAwardClick\n" \
  "seconds 1\n"
// Once: a second delivery would show in the VIP points.
#define REWARD "wait Global/CommonRewardPanel\nseconds 1.5\ntap 0,-400\nseconds 1\n"
#define DELIVERED                                              \
  REWARD REWARD REWARD                                         \
      "may-click Global/GuestBindNoticeInGame/OnClick\n"       \
      "click City/OperationLevelRecommendedPanel/CloseClick\n" \
      "open City/RechargePanel\n"                              \
      "expect City/RechargePanel 19 / 100\n"                   \
      "seconds 3\n"                                            \
      "expect City/RechargePanel 19 / 100\n"

INSTANTIATE_TEST_SUITE_P(
    , LateAnswers,
    testing::Values(
        Case{"AnotherAccountIsChosenWhileTheFirstEntersTheGame", 36,
             "wait Login/ChooseLoginTypePanel\n" YIJIE("Login", "7") "servers hold checkLogin\n" START "seconds 1\n" YIJIE(
                 "SwitchUser", "8") "seconds 1\nservers let go\nseconds 2\n" ENTER "plays loginYiJieSdk.py 8"},
        Case{"TheShopLogsOutWhileThePlayerEntersTheGame", 31,
             "wait Login/ChooseLoginTypePanel\n" QUICK(
                 "Login", "1",
                 "3|7|proof") "servers hold checkLogin\n" START
                              "seconds 1\n" QUICK(
                                  "Logout", "1",
                                  "") "servers let go\nseconds 3\nwait Login/ChooseLoginTypePanel\n" QUICK("Login", "1",
                                                                                                           "3|8|proof") ENTER
             "plays loginQuickSdk.py 8"},
        Case{"TheFirstLoginIsAnsweredAfterTheSecond", 36,
             "wait Login/ChooseLoginTypePanel\nservers hold loginYiJieSdk.py\n" YIJIE("Login", "7") "seconds 1\n" YIJIE(
                 "Login", "8") "wait Login/UILoginServerPanel\nservers let go\nseconds 1\n" ENTER "plays loginYiJieSdk.py 8"},
        Case{"TheShopSwitchesTheAccountWhileAFightIsLoaded", 36,
             "wait Login/ChooseLoginTypePanel\n" YIJIE("Login", "7") ENTER
             "click City/MainCityUIPanel/OnInstanceBtnClicked\nclick City/FbWaveDetailPanel/OnBtnFightClicked\n"
             "click City/CommonFormationPanel/OnSaveFormation\n" YIJIE("SwitchUser", "8") "wait Login/UILoginServerPanel\n" ENTER
                                                                                          "plays loginYiJieSdk.py 8"},
        Case{"TheShopHasLoggedThePlayerInBeforeTheLoginIsThere", 39,
             "seconds 0.1\n" VELLOQ("VelloqLogin", "7|proof|app") ENTER "plays loginVQ.py 7"},
        Case{"TheLoginCentreRefusesAShopsPlayerOnce", 39,
             "wait Login/ChooseLoginTypePanel\nservers show loginVQ.py 9901\n" VELLOQ(
                 "VelloqLogin", "7|proof|app") "click Global/UILogPanel/OKBtn\nservers show loginVQ.py\nclick "
                                               "Login/ChooseLoginTypePanel/AccountLogin\n" ENTER "plays loginVQ.py 7"},
        Case{"TheFirstTapToStartIsRefusedWhenThePlayerIsInTheGame", 0,
             GUEST "wait Global/Announcement\nclick Global/Announcement/OnClickClose\n"
                   "servers show center.py 103\nservers hold center.py\nclick Login/UILoginServerPanel/EnterGame\nseconds 7\n"
                   "servers show center.py\nclick Login/UILoginServerPanel/EnterGame\nwait City/MainCityUIPanel\n"
                   "servers let go\nseconds 2\nclick City/MainCityUIPanel/OnSetUpClicked\nwait City/SetUpPanel"},
        Case{"AListOfServersComesFromTheRegionThatWasLeft", 0,
             GUEST "wait Global/Announcement\nclick Global/Announcement/OnClickClose\n"
                   "servers show clientGameServerData.py 200;9,Nowhere,127.0.0.1,1,1,0\nservers hold clientGameServerData.py\n"
                   "click Login/UILoginServerPanel/ChooseServer\nseconds 1\nclick Login/ChooseServerPanel/CloseClick\n"
                   "servers show clientGameServerData.py\n"
                   "click Login/UILoginServerPanel/OnChangeArea\nclick Login/SelectAreaPanelPanel/OnEurope\n"
                   "wait Login/UILoginServerPanel\nservers let go\nseconds 1\n"
                   "expect-not Login/UILoginServerPanel/lblServerName Nowhere\n" ENTER},
        Case{"AGuestsRoleIsRefusedToHisAccountOnce", 0,
             GUEST ENTER
             "click City/MainCityUIPanel/OnSetUpClicked\nclick City/SetUpPanel/tabs/1\nclick City/SetUpPanel/setGo/AccountBind\n"
             "type Login/BindAccountRegistpanel/normalRegistPanel/inputAccount sigrid\n"
             "type Login/BindAccountRegistpanel/normalRegistPanel/inputPassword secret7\n"
             "type Login/BindAccountRegistpanel/normalRegistPanel/inputPhoneNumber sigrid@example.org\n"
             "click Login/BindAccountRegistpanel/normalRegistPanel/toggleAgreenment\n"
             "servers refuse all\n"
             "click Login/BindAccountRegistpanel/normalRegistPanel/OnRegistClicked\nseconds 3\n"
             "servers refuse none\nmay-click Global/UILogPanel/OKBtn\n"
             "click Login/BindAccountRegistpanel/normalRegistPanel/OnRegistClicked\nseconds 3\n"
             "may-click Global/UILogPanel/OKBtn\nclick City/SetUpPanel/setGo/LogoutAccount\nplays sigrid"},
        Case{"AShopSaysThatAPaymentFailedAndThenThatItDidnt", 31,
             "wait Login/ChooseLoginTypePanel\n" QUICK("Login", "1", "3|7|proof") ENTER "servers pay later\n" BUY QUICK(
                 "Pay", "0", "") "seconds 2\nservers pay now\n" QUICK("Pay", "1", "") "seconds 1\n" QUICK("Pay", "1", "")
                 DELIVERED},
        Case{"TheMoneyComesWhenThePlayerStandsAtTheStartAgain", 39,
             "wait Login/ChooseLoginTypePanel\n" VELLOQ("VelloqLogin", "7|proof|app") ENTER
             "servers pay later\n" BUY
             "click City/RechargePanel/CloseClick\nclick City/MainCityUIPanel/OnSetUpClicked\nclick City/SetUpPanel/tabs/1\n"
             "click City/SetUpPanel/setGo/LogoutAccount\nwait Login/ChooseLoginTypePanel\nseconds 1\n" VELLOQ(
                 "VelloqPay", "") "seconds 1\nservers pay now\n" VELLOQ("VelloqLogin", "7|proof|app") ENTER DELIVERED},
        Case{"AReceiptIsAcceptedWhenThePlayerHasLeft", 25,
             GOOGLE ENTER
             "servers hold chargeAndroidgoogle.py\n" BUY "servers show chargeAndroidgoogle.py 8901\n"
             "click City/RechargePanel/CloseClick\nclick City/MainCityUIPanel/OnSetUpClicked\nclick City/SetUpPanel/tabs/1\n"
             "click City/SetUpPanel/setGo/LogoutAccount\nwait Login/ChooseLoginTypePanel\nservers let go\nseconds 1\n" GOOGLE
                 ENTER DELIVERED},
        Case{"AnOrderIsEnteredForAPlayerWhoHasLeft", 39,
             "wait Login/ChooseLoginTypePanel\n" VELLOQ("VelloqLogin", "7|proof|app") ENTER
             "servers hold chargeOrderServlet.py\n" BUY VELLOQ("VelloqLogout", "") "wait Login/ChooseLoginTypePanel\n"
                                                                                   "servers let go\nseconds 1\n" VELLOQ(
                                                                                       "VelloqLogin", "8|proof|app") ENTER
             "plays loginVQ.py 8"}),
    [](auto& info) { return std::string(info.param.name); });
}  // namespace
