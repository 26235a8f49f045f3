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
#include "tests/errors.h"
#include "tests/instead.h"
#include "tests/touching.h"
#include "ui/notices.h"

namespace {
// A script (src/engine/script.h) with lines of its own:
//   servers hold checkLogin     the next such reply waits,      servers let go     until then
//   servers show login.py 13    the page says this now, or what it should when there is nothing
//   servers publish TEXT        there are newer files than the game has
//   servers refuse all          what the game server is asked, and "servers refuse none"
//   servers admit nobody        who has a role there waits at the start, and "servers admit all"
//   servers send away           the player has read why the game server sends him to the login
//   servers cancel order        the last one will never be paid
//   servers pay later           the shops' money isn't there yet, and "servers pay now"
//   shop VelloqLogin 7          the shop's host says that this has been done, for a player of its own;  shop fails Pay
//   plays loginVQ.py 7          the account that the role belongs to: a name, or a page and an id there
//   fault GooglePlay            an error line with this part will follow
//   enter                       one of the parts below
const std::map<std::string, std::string, std::less<>> parts = {
    {"start", R"(
      wait Global/Announcement
      click Global/Announcement/OnClickClose
      click Login/UILoginServerPanel/EnterGame)"},
    {"enter", R"(
      start
      wait City/MainCityUIPanel
      seconds 2)"},
    {"guest", R"(
      wait Login/ChooseLoginTypePanel
      click Login/ChooseLoginTypePanel/YKLogin
      click Global/GuestRegistNotice/OnYKLoginClicked)"},
    {"buy", R"(
      open City/RechargePanel
      seconds 1
      click City/RechargePanel/gridCharge/0/OnBtnRechargeOrGetAwardClick
      seconds 1)"},
    {"leave", R"(
      may-click City/RechargePanel/CloseClick
      click City/MainCityUIPanel/OnSetUpClicked
      click City/SetUpPanel/tabs/1
      click City/SetUpPanel/setGo/LogoutAccount
      wait Login/ChooseLoginTypePanel
      seconds 1)"},
    {"reward", R"(
      wait Global/CommonRewardPanel
      seconds 1.5
      tap 0,-400
      seconds 1)"},
    // Once: a second delivery would show in the VIP points.
    {"delivered", R"(
      reward
      reward
      reward
      may-click Global/GuestBindNoticeInGame/OnClick
      click City/OperationLevelRecommendedPanel/CloseClick
      open City/RechargePanel
      expect City/RechargePanel 19 / 100
      seconds 3
      expect City/RechargePanel 19 / 100)"},
};
// What a shop's host calls, the code for what has been done, and how it names a player.
struct Shop {
  const char* entry;
  int done;
  const char* player;
};
const std::map<int, Shop> shops = {{25, {"OnGoogleCallback", 0, "{0}|proof"}},
                                   {31, {"OnQuickSDKCallback", 1, "3|{0}|proof"}},
                                   {36, {"OnYiJieSDKCallback", 1, "3|{0}|proof"}},
                                   {39, {"OnVelloqCallback", 0, "{0}|proof|app"}},
                                   {72, {"OnSivaroCallback", 0, "{0}|proof|app"}}};
struct Case {
  const char* name;
  int shop;
  const char* script;
};
std::ostream& operator<<(std::ostream& out, const Case& one) { return out << one.name; }

struct LateAnswers : WholeGame, testing::WithParamInterface<Case> {
  void SetUp() override {
    LevelManagerLogin::toldEarly.reset();  // in another test
    LevelManagerLogin::leaving.reset();
    WholeGame::SetUp();
    Preferences::SetInt("Host.PlatformType", GetParam().shop);
    Game::Start(settings);
  }
  void TearDown() override {
    servers.LetGo();
    WholeGame::TearDown();
    PlatformManager::platformType = PlatformManager::PLATFORM_NOPLATFORM;
  }

  void Order(const std::string& order) {
    auto space = order.find(' ');
    auto what = order.substr(0, space), rest = space == order.npos ? "" : order.substr(space + 1);
    if (what == "hold") return servers.Fail(rest, Fault::Hold);
    if (what == "let") return servers.LetGo();
    if (what == "refuse") return servers.Refuse(rest == "all");
    if (what == "publish") {
      auto texts = world + "/texts/English.txt";
      Files::Write(texts, Files::Read(texts).value() + "\nNews = " + rest);
      return;
    }
    if (what == "admit" && rest == "nobody") return void(waiting_.emplace(RoleGCHandler::EnterGame, [] {}));
    if (what == "send") return noticeActions::returnToLogin();
    if (what == "admit") {
      waiting_.reset();
      if (Session::roleKey != 0) RoleGCHandler::EnterGame();  // else the answer is nobody's
      return;
    }
    if (what == "cancel") {
      servers.As(NetService::uniqueId, [&] { Shared<Orders>()->all.back().player = 0; });
      return;
    }
    if (what == "pay") {
      servers.As(NetService::uniqueId, [&] { Shared<Orders>()->isPaid = rest == "now"; });
      return;
    }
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
  std::string Say(const std::string& what) {  // "fails Pay", "Login 7"
    auto words = MUtils::Split(what, " ");
    auto& shop = shops.at(GetParam().shop);
    bool fails = words[0] == "fails";
    auto player = fails || words.size() < 2 ? "" : MUtils::Format(shop.player, words[1]);
    return MUtils::Format(R"(host {0} {"callbackType": "{1}", "code": {2}, "data": "{3}"})", shop.entry, words[fails],
                          fails ? 1 - shop.done : shop.done, player);
  }
  void Play(std::string_view script) {
    for (auto each : MUtils::Split(script, "\n")) {
      std::string line(MUtils::Trim(each));
      if (auto part = parts.find(line); part != parts.end())
        Play(part->second);
      else if (line.starts_with("servers "))
        Order(line.substr(8));
      else if (line.starts_with("fault "))
        ExpectError(line.substr(6));
      else if (line.starts_with("plays "))
        EXPECT_EQ(Account(), line.substr(6));
      else if (!line.empty())
        Touch(*this, line.starts_with("shop ") ? Say(line.substr(5)) : line);
    }
  }

 private:
  std::optional<Instead<void>> waiting_;  // who has a role on the server, but isn't let in yet
};

TEST_P(LateAnswers, LeaveTheGameWorking) { Play(GetParam().script); }

const Case cases[] = {
    {"AnotherAccountIsChosenWhileTheFirstEntersTheGame", 36, R"(
      wait Login/ChooseLoginTypePanel
      shop Login 7
      servers hold checkLogin
      start
      seconds 1
      shop SwitchUser 8
      seconds 1
      servers let go
      seconds 2
      enter
      plays loginYiJieSdk.py 8)"},
    {"TheShopLogsOutWhileThePlayerEntersTheGame", 31, R"(
      wait Login/ChooseLoginTypePanel
      shop Login 7
      servers hold checkLogin
      start
      seconds 1
      shop Logout
      servers let go
      seconds 3
      wait Login/ChooseLoginTypePanel
      shop Login 8
      enter
      plays loginQuickSdk.py 8)"},
    {"TheFirstLoginIsAnsweredAfterTheSecond", 36, R"(
      wait Login/ChooseLoginTypePanel
      servers hold loginYiJieSdk.py
      shop Login 7
      seconds 1
      shop Login 8
      wait Login/UILoginServerPanel
      servers let go
      seconds 1
      enter
      plays loginYiJieSdk.py 8)"},
    {"WhoIsSentToTheLoginIsLoggingInAnewAlready", 36, R"(
      wait Login/ChooseLoginTypePanel
      shop Login 7
      wait Login/UILoginServerPanel
      servers hold loginYiJieSdk.py
      shop Login 8
      servers send away
      servers let go
      seconds 1
      enter
      plays loginYiJieSdk.py 8)"},
    {"TheShopSwitchesTheAccountWhileAFightIsLoaded", 36, R"(
      wait Login/ChooseLoginTypePanel
      shop Login 7
      enter
      click City/MainCityUIPanel/OnInstanceBtnClicked
      click City/FbWaveDetailPanel/OnBtnFightClicked
      click City/CommonFormationPanel/OnSaveFormation
      shop SwitchUser 8
      wait Login/UILoginServerPanel
      enter
      plays loginYiJieSdk.py 8)"},
    {"TheShopHasLoggedThePlayerInBeforeTheLoginIsThere", 39, R"(
      seconds 0.1
      shop VelloqLogin 7
      enter
      plays loginVQ.py 7)"},
    {"TheLoginCentreRefusesAShopsPlayerOnce", 39, R"(
      wait Login/ChooseLoginTypePanel
      servers show loginVQ.py 9901
      shop VelloqLogin 7
      click Global/UILogPanel/OKBtn
      servers show loginVQ.py
      click Login/ChooseLoginTypePanel/AccountLogin
      enter
      plays loginVQ.py 7)"},
    {"TheNetworkRefusesWhoHasBecomeAGuest", 25, R"(
      guest
      wait Global/Announcement
      host OnFaceBookGameSdkCallback {"callbackType": "FacebookLogin", "code": 1, "data": ""}
      seconds 1
      enter)"},
    {"TheFirstTapToStartIsRefusedWhenThePlayerIsInTheGame", 0, R"(
      guest
      wait Global/Announcement
      click Global/Announcement/OnClickClose
      servers show center.py 103
      servers hold center.py
      click Login/UILoginServerPanel/EnterGame
      seconds 7
      servers show center.py
      click Login/UILoginServerPanel/EnterGame
      wait City/MainCityUIPanel
      servers let go
      seconds 2
      click City/MainCityUIPanel/OnSetUpClicked
      wait City/SetUpPanel)"},
    {"AListOfServersComesFromTheRegionThatWasLeft", 0, R"(
      guest
      wait Global/Announcement
      click Global/Announcement/OnClickClose
      servers show clientGameServerData.py 200;9,Nowhere,127.0.0.1,1,1,0
      servers hold clientGameServerData.py
      click Login/UILoginServerPanel/ChooseServer
      seconds 1
      click Login/ChooseServerPanel/CloseClick
      servers show clientGameServerData.py
      click Login/UILoginServerPanel/OnChangeArea
      click Login/SelectAreaPanelPanel/OnEurope
      wait Login/UILoginServerPanel
      servers let go
      seconds 1
      expect-not Login/UILoginServerPanel/lblServerName Nowhere
      enter)"},
    {"AGuestsRoleIsRefusedToHisAccountOnce", 0, R"(
      guest
      enter
      click City/MainCityUIPanel/OnSetUpClicked
      click City/SetUpPanel/tabs/1
      click City/SetUpPanel/setGo/AccountBind
      type Login/BindAccountRegistpanel/normalRegistPanel/inputAccount sigrid
      type Login/BindAccountRegistpanel/normalRegistPanel/inputPassword secret7
      type Login/BindAccountRegistpanel/normalRegistPanel/inputPhoneNumber sigrid@example.org
      click Login/BindAccountRegistpanel/normalRegistPanel/toggleAgreenment
      servers refuse all
      click Login/BindAccountRegistpanel/normalRegistPanel/OnRegistClicked
      seconds 3
      servers refuse none
      may-click Global/UILogPanel/OKBtn
      click Login/BindAccountRegistpanel/normalRegistPanel/OnRegistClicked
      seconds 3
      may-click Global/UILogPanel/OKBtn
      click City/SetUpPanel/setGo/LogoutAccount
      plays sigrid)"},
    {"AShopSaysThatAPaymentFailedAndThenThatItDidnt", 31, R"(
      wait Login/ChooseLoginTypePanel
      shop Login 7
      enter
      servers pay later
      buy
      shop fails Pay
      seconds 2
      servers pay now
      shop Pay
      seconds 1
      shop Pay
      delivered)"},
    {"TheMoneyComesWhenThePlayerStandsAtTheStartAgain", 39, R"(
      wait Login/ChooseLoginTypePanel
      shop VelloqLogin 7
      enter
      servers pay later
      buy
      leave
      shop VelloqPay
      seconds 1
      servers pay now
      shop VelloqLogin 7
      enter
      delivered)"},
    {"AReceiptIsAcceptedWhenThePlayerHasLeft", 25, R"(
      wait Login/ChooseLoginTypePanel
      shop GoogleLogin anna
      enter
      servers hold chargeAndroidgoogle.py
      buy
      servers show chargeAndroidgoogle.py 8901
      leave
      servers let go
      seconds 1
      shop GoogleLogin anna
      enter
      delivered)"},
    {"AnOrderIsEnteredForAPlayerWhoHasLeft", 39, R"(
      wait Login/ChooseLoginTypePanel
      shop VelloqLogin 7
      enter
      servers hold chargeOrderServlet.py
      buy
      shop VelloqLogout
      wait Login/ChooseLoginTypePanel
      servers let go
      seconds 1
      shop VelloqLogin 8
      enter
      plays loginVQ.py 8)"},
    {"TheShopSwitchesTheAccountWhileNewFilesCome", 36, R"(
      wait Login/ChooseLoginTypePanel
      shop Login 7
      wait Login/UILoginServerPanel
      servers publish one
      servers hold MD5/
      start
      seconds 1
      shop SwitchUser 8
      seconds 1
      servers let go
      seconds 3
      enter
      plays loginYiJieSdk.py 8)"},
    {"TheShopLogsOutWhileNewFilesCome", 31, R"(
      wait Login/ChooseLoginTypePanel
      shop Login 7
      wait Login/UILoginServerPanel
      servers publish two
      servers hold MD5/
      start
      seconds 1
      shop Logout
      seconds 1
      servers let go
      seconds 3
      wait Login/ChooseLoginTypePanel
      shop Login 8
      enter
      plays loginQuickSdk.py 8)"},
    {"TheShopLogsOutAndInAgainWhileAFightIsLoaded", 39, R"(
      wait Login/ChooseLoginTypePanel
      shop VelloqLogin 7
      enter
      click City/MainCityUIPanel/OnInstanceBtnClicked
      click City/FbWaveDetailPanel/OnBtnFightClicked
      click City/CommonFormationPanel/OnSaveFormation
      shop VelloqLogout
      shop VelloqLogin 8
      wait Login/UILoginServerPanel
      enter
      plays loginVQ.py 8)"},
    {"WhoHasARoleChangesTheAccountBeforeTheServerLetsHimIn", 0, R"(
      guest
      servers admit nobody
      start
      seconds 2
      click Login/UILoginServerPanel/ChangeAccount
      seconds 1
      servers admit all
      seconds 1
      guest
      enter)"},
    {"TheShopNeverAnswersToALogout", 36, R"(
      wait Login/ChooseLoginTypePanel
      shop Login 7
      enter
      leave
      shop Login 8
      enter
      plays loginYiJieSdk.py 8)"},
    {"TheShopLogsOutWhereANetworksPlayerStands", 39, R"(
      wait Login/ChooseLoginTypePanel
      host OnFaceBookGameSdkCallback {"callbackType": "FacebookLogin", "code": 0, "data": "7|proof"}
      wait Login/UILoginServerPanel
      shop VelloqLogout
      seconds 1
      enter
      plays loginFaceBookyx.py 7)"},
    {"TheShopLogsOutWhileThePlayerReadsTheNews", 39, R"(
      wait Login/ChooseLoginTypePanel
      shop VelloqLogin 7
      wait Global/Announcement
      shop VelloqLogout
      seconds 1
      click Login/ChooseLoginTypePanel/YKLogin)"},
    {"TheShopLogsInWhileThePlayerReadsAboutGuests", 39, R"(
      wait Login/ChooseLoginTypePanel
      click Login/ChooseLoginTypePanel/YKLogin
      wait Global/GuestRegistNotice
      shop VelloqLogin 7
      wait Login/UILoginServerPanel
      expect-not Global/GuestRegistNotice as a guest
      enter
      plays loginVQ.py 7)"},
    {"TheShopLogsInBeforeItIsAsked", 72, R"(
      wait Login/ChooseLoginTypePanel
      shop SivaroLogin 7
      servers hold checkLogin
      start
      seconds 2
      servers let go
      wait City/MainCityUIPanel
      plays loginSivaro.py 7)"},
    {"TheShopLogsOutWhileTheNetworkLogsIn", 25, R"(
      wait Login/ChooseLoginTypePanel
      shop GoogleLogin anna
      wait Global/Announcement
      click Global/Announcement/OnClickClose
      click Login/UILoginServerPanel/ChangeAccount
      servers hold loginFaceBookyx.py
      host OnFaceBookGameSdkCallback {"callbackType": "FacebookLogin", "code": 0, "data": "7|proof"}
      seconds 1
      shop GoogleLogout
      servers let go
      seconds 1
      enter
      plays loginFaceBookyx.py 7)"},
    {"AReceiptIsRefusedWhenAnotherPlays", 25, R"(
      wait Login/ChooseLoginTypePanel
      shop GoogleLogin anna
      enter
      fault GooglePlay charge failed : orderId 1001 returnCode 8901
      servers show chargeAndroidgoogle.py 8901
      servers hold chargeAndroidgoogle.py
      buy
      leave
      shop GoogleLogin bert
      enter
      servers let go
      seconds 1
      expect-not Global/UILogPanel couldn't be confirmed
      servers show chargeAndroidgoogle.py
      leave
      shop GoogleLogin anna
      enter
      delivered)"},
    {"OfTwoOrdersTheFirstIsPaid", 31, R"(
      wait Login/ChooseLoginTypePanel
      shop Login 7
      enter
      servers pay later
      buy
      click City/RechargePanel/gridCharge/0/OnBtnRechargeOrGetAwardClick
      seconds 1
      shop fails Pay
      servers cancel order
      servers pay now
      shop Pay
      delivered)"},
};
INSTANTIATE_TEST_SUITE_P(, LateAnswers, testing::ValuesIn(cases), [](auto& info) { return std::string(info.param.name); });
}  // namespace
