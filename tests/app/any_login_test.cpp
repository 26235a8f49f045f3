// A player who touches anything at the login and in the settings, while servers answer late, wrongly or not at all and his shop
// logs him in and out. When all is well again he gets into the game, as who he is said to be, on the server that he was shown.
#include <random>

#include "app/settings/ids.h"
#include "core/text.h"
#include "engine/input.h"
#include "engine/preferences.h"
#include "engine/script.h"
#include "engine/ui/widgets.h"
#include "platform/platform_manager.h"
#include "servers/accounts.h"
#include "servers/game.h"
#include "tests/app/whole_game.h"
#include "tests/errors.h"
#include "ui/panel.h"
#include "ui/sight.h"
#include "ui/tabs.h"

using Login = LevelManagerLogin;

namespace {
// The names under which the servers can be made to fail. GetIn goes through the same list to put
// things right, so a page that DoAnything disturbs has to be in it.
constexpr const char* pages[] = {"login",      "newQuickerData.py", "registered.py", "clientGameServerData.py",
                                 "checkLogin", "clientNotice.py",   "center.py",     "13411",
                                 "13002"};

// Each parameter gives one repeatable run: it seeds the dice, and odd numbers play with a shop
// while even ones play without. The deeds are written down so that a failure can show what led to
// it.
struct AnyLogin : WholeGame, testing::WithParamInterface<unsigned> {
  // The engine replaces a seed of 0 by 1, so without the + 1 the parameters 0 and 1 would roll the
  // same numbers.
  std::minstd_rand chance{GetParam() + 1};
  bool isOfShop = GetParam() % 2 == 1;
  int named = 0;  // whom the shop has named last
  std::string deeds;

  // Gives 0 to below - 1, so below must be positive. The shift drops the lowest bits, which are
  // the weakest of such a generator, and keeps the value within an int.
  int Roll(int below) { return static_cast<int>(chance() >> 8) % below; }
  void SetUp() override {
    ExpectAnyErrors();
    // These are static and outlive a test, so they are emptied before the game starts.
    Login::toldEarly.reset();
    Login::leaving.reset();
    WholeGame::SetUp();
    // Has to be set before Game::Start for the game to begin on this platform.
    Preferences::SetInt("Host.PlatformType", isOfShop ? PlatformManager::PLATFORM_YIJIE : PlatformManager::PLATFORM_NOPLATFORM);
    Game::Start(settings);
  }
  void TearDown() override {
    // Lets held answers go before the game is taken down.
    servers.LetGo();
    WholeGame::TearDown();
    PlatformManager::platformType = PlatformManager::PLATFORM_NOPLATFORM;
  }

  void Note(const std::string& deed) { deeds += "\n  " + deed; }
  void Touch(const Sight::Place& place) {
    Note(place.path.panel + " " + place.path.element);
    Input::PointerDown(Screen::ToPixel(place.at));
    // Time passes between press and release, so the game runs while the pointer is down.
    Run(0.06);
    Input::PointerUp(Input::Pointer());
  }
  void TouchAnything() {
    auto places = Sight::Places();
    // Keeps to the login, the global panels and the settings, and leaves out the buttons to exit
    // or cancel and the title bars.
    std::erase_if(places, [](auto& place) {
      auto &panel = place.path.panel, &element = place.path.element;
      bool isHere = panel.starts_with("Login/") || panel.starts_with("Global/") || panel == UIPanelDefine::UIGameSetting;
      return !isHere || element.ends_with("exitBtn") || element.ends_with("CancelBtn") || element.ends_with("titleBar");
    });
    if (!places.empty()) Touch(places[static_cast<size_t>(Roll(static_cast<int>(places.size())))]);
  }
  void FillForms() {
    // One name serves for the whole call, so all account fields agree; the password is the same
    // for both names.
    auto name = Roll(2) ? "sigrid" : "astrid";
    for (auto& top : Scene::Tops()) {
      for (auto* input : top->AllBelow<TextInput>())
        input->value = input->Owner().name == "inputPassword"  ? "secret7"
                       : input->Owner().name == "inputAccount" ? name
                                                               : "a@b.org";
      for (auto* toggle : top->AllBelow<Toggle>())
        if (toggle->Owner().name == "toggleAgreenment") toggle->Set(true);
    }
  }
  void OpenSettings() {
    // The settings are opened only in the city and after loading; at other times this deed does
    // nothing.
    if (Main::curState != Main::GS_CITY || LoadingManager::IsLoading()) return;
    auto* panel = OpenPanel(UIPanelDefine::UIGameSetting);
    if (panel) panel->Owner().GetBelow<UITabCtrl>()->SelectTab(Roll(2) ? 1 : 3);
  }
  void HearShop() {
    constexpr const char* news[] = {"Login", "SwitchUser", "Logout"};
    if (!isOfShop) return;
    std::string what = news[Roll(3)];
    bool isIgnored = what == "Login" && Login::IsPlaying() && !Login::leaving;  // he hasn't left the other account
    // Remembers the account only if the game will hear of it, since the test compares it at the
    // end. A logout names nobody and leaves it as it was.
    if (!isIgnored && what != "Logout") named = 7 + Roll(3);
    Note(Str("the shop: ", what, ' ', named));
    if (!isIgnored)
      Script::speakAsHost("OnYiJieSDKCallback", MUtils::Format(R"({"callbackType": "{0}", "code": 1, "data": "{1}"})", what,
                                                               what == "Logout" ? "" : Str("3|", named, "|proof")));
  }
  void DoAnything() {
    // Rolled before the deed is chosen, so it uses up a number even when the deed needs no page.
    std::string page = pages[Roll(std::size(pages))];
    switch (Roll(14)) {
      case 0:
      case 1:
        Note("late: " + page);
        return servers.Fail(page, Fault::Hold);
      case 2:
        Note("broken: " + page);
        return servers.Fail(page, Fault::Break);
      case 3:
        Note("answers come");
        return servers.LetGo();
      case 4:
        if (page == "center.py") return;  // the game would end
        Note("nonsense: " + page);
        return servers.Show(page, Roll(2) ? "13" : "<html>");
      case 5:
        return Run(Roll(9));
      case 6:
        return OpenSettings();
      case 7:
        return FillForms();
      case 8:
        return HearShop();
      // The rolls 9 to 13 end here, so 5 of 14 deeds are touches.
      default:
        return TouchAnything();
    }
  }

  // As somebody would who just wants to play.
  void GetIn() {
    Note("all is well");
    for (auto* page : pages) servers.Show(page, "");
    for (int tries = 0; tries < 100; ++tries) {
      // Repeated in every round, so that answers held back since the last one arrive too.
      servers.LetGo();
      Run(1);
      if (Main::curState == Main::GS_CITY && !LoadingManager::IsLoading()) return;
      // Looked up anew in each round, because every step may change what is on the screen; the
      // pointers from on lead into this list.
      auto places = Sight::Places();
      auto on = [&](std::string_view panel) {
        auto at = std::ranges::find_if(places, [&](auto& place) { return place.path.panel == panel; });
        return at == places.end() ? nullptr : &*at;
      };
      // Open questions are answered before anything else, the log panel ahead of the reconnect
      // panel.
      if (auto* question = on(UIPanelDefine::UILogPanel) ? on(UIPanelDefine::UILogPanel) : on(UIPanelDefine::UIReconnectPanel)) {
        Touch(*question);
      } else if (on(UIPanelDefine::UILoginServerPanel)) {
        if (Login::GetEffectServerId() == "1") Login::SetSelectedServer(Login::GetGameServers(3));  // that one is closed
        UIPanelManagerLocal::instance->GetPanel(UIPanelDefine::UILoginServerPanel)->Call("EnterGame");
        Run(2);
      } else if (on(UIPanelDefine::ChooseLoginTypePanel)) {
        Login::YKLogin();
      } else if (!places.empty()) {
        // On any other screen the Back key is tried, to return to one that is known here.
        Input::KeyDown(Input::Key::Back);
      }
    }
    Screen::Save("build/any_login.png");
    // Records the failure without ending the test; the loop over the stays then stops at
    // HasFailure.
    ADD_FAILURE() << "he doesn't get in (see build/any_login.png), after" << deeds;
  }
};

TEST_P(AnyLogin, LeadsIntoTheGame) {
  // The second and third stay begin in the city, where GetIn has left the player, so they also
  // cover leaving the game and coming back.
  for (int stay = 0; stay < 3 && !HasFailure(); ++stay) {
    for (int times = 0; times < 60; ++times) {
      DoAnything();
      // Two pauses in three are short, so deeds often fall into something that is still under way.
      Run(Roll(3) ? 0.1 : 1);
    }
    GetIn();
    Run(2);
    std::string account, name, server;
    // Asks the server's side who is logged in, to compare it with what the client believes.
    servers.As(NetService::uniqueId, [&] {
      auto& session = Me().Get<Admission>();
      auto* found = Shared<Accounts>()->Find(&Account::id, session.account);
      account = std::to_string(session.account);
      // An account without a name is known by its device.
      name = found->name.empty() ? found->device : found->name;
      server = std::to_string(session.server);
    });
    EXPECT_EQ(account, Login::userID) << deeds;
    EXPECT_EQ(server, Login::GetEffectServerId()) << deeds;
    if (!Login::isYKLogin) {
      // Without a loginAccount the name is expected to be built from the shop's last account, such
      // as "loginYiJieSdk.py 8".
      auto said = Login::loginAccount.empty() ? Str("loginYiJieSdk.py ", named) : Login::loginAccount;
      EXPECT_EQ(name, said) << deeds;
    }
  }
}
INSTANTIATE_TEST_SUITE_P(, AnyLogin, testing::Range(0u, 12u));
}  // namespace
