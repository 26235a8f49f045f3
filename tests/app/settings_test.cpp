// What players set, read and ask for outside the game itself: settings, languages, the agreement; and what developers order.
#include "app/download_manager.h"
#include "app/ids.h"
#include "app/login/game_notices.h"
#include "app/login/level_manager_login.h"
#include "app/login/user_agreement.h"
#include "app/settings/ids.h"
#include "app/tools/developer_tools.h"
#include "commerce/payment/ids.h"
#include "core/localization.h"
#include "core/text.h"
#include "engine/files.h"
#include "engine/input.h"
#include "engine/preferences.h"
#include "engine/scene_object.h"
#include "guidance/dialogue/dialogue_logic.h"
#include "platform/ids.h"
#include "player/role_data_center.h"
#include "scene/game_state.h"
#include "servers/accounts.h"
#include "servers/commerce/payments.h"
#include "servers/game.h"
#include "tests/errors.h"
#include "tests/playing_screens.h"
#include "tests/touching.h"
#include "ui/back_key.h"
#include "ui/ids.h"
#include "ui/message_box.h"

using Login = LevelManagerLogin;

namespace {
// Each test starts with the texts loaded, two game servers listed and one of them selected. Panels
// are then driven by the name of an operation, through Press, or by a script of touches, through
// Touch. What comes of it is judged by the label texts that Read collects, by the client's own
// data, or by the server's side through servers.As.
struct SettingsTest : PlayingScreens {
  void SetUp() override {
    PlayingScreens::SetUp();
    NorvikLocalization::ReloadGameUpdateLanguage();
    // Init waits for the callback, so it runs only when the loading has reported back. The
    // callback's result isn't looked at here; missing texts show up in the checks.
    NorvikLocalization::LoadLanguageAsset([](bool) { NorvikLocalization::Init(); });
    auto game = servers.AddressOf(Host::Game);
    auto list = "200;2,Asgard,127.0.0.1,1,2,0;3,Midgard,127.0.0.1," + game.substr(game.rfind(':') + 1) + ",1,0";
    Login::SetGameServerInfoByStr(&list);
    Login::SetSelectedServer(Login::GetGameServers(3));
    Login::userID = "10001";
  }
  void TearDown() override {
    // Some tests end in Korean. The language isn't part of the fixture, so it would follow into
    // the next test.
    NorvikLocalization::SetLanguage("English");
    PlayingScreens::TearDown();
  }
  // All that can be read now.
  std::set<std::string> Read() {
    // As a set, this merges equal texts: a test can ask whether something is shown, but not how
    // often. Labels whose object is inactive are left out.
    std::set<std::string> texts;
    for (auto& top : Scene::Tops())
      for (auto* label : top->AllBelow<Label>())
        if (label->Owner().Active()) texts.insert(label->text);
    return texts;
  }
  bool Reads(const std::string& text) { return Read().contains(text); }
  // The first running component that accepts the operation gets it, and the search ends there.
  // Half a second then passes, so callers needn't wait for quick effects. If nobody accepts it,
  // the failure is recorded and the test goes on.
  void Press(const std::string& operation, const Value& argument = {}) {
    for (auto& top : Scene::Tops())
      for (auto* component : top->AllBelow<Component>())
        if (component->Running() && component->Call(operation, argument)) return Run(0.5);
    ADD_FAILURE() << "nothing has " << operation;
  }
};

TEST_F(SettingsTest, AllThatIsOpenFollowsTheLanguage) {
  Open<UIPanelCtrlBase>(UIPanelDefine::UIGameSetting);
  auto* player = SceneObject::Create("player")->Add<Label>();
  // Without markup this label holds plain words that happen to equal a title. After the change to
  // Korean below it must still read "Settings".
  player->markup = false;
  player->text = "Settings";  // that is a name, too
  // The Korean word has to be absent as well, so a screen that mixes both languages doesn't pass.
  auto isEnglish = [&] { return Reads("Change name") && Reads("Help") && !Reads("도움말"); };
  EXPECT_TRUE(isEnglish());
  Press("SelectTab", Store(1));
  EXPECT_TRUE(Reads("Log out") || Reads("Keep my heroes"));

  Open<UIPanelCtrlBase>(UIPanelDefine::UIMutilanguagePanel);
  // No time passes between this and the next check: open labels have to change within the call
  // itself.
  NorvikLocalization::SetLanguage("Korean");
  EXPECT_TRUE(Reads("설정") && Reads("언어") && Reads("버전 1.0.0")) << "titles, buttons, and what code has put together";
  EXPECT_FALSE(Reads("Sounds"));
  EXPECT_EQ(player->text, "Settings");
  EXPECT_EQ(NorvikLocalization::Get("Setting_Discord_Address"), "http://127.0.0.1/chat") << "better than a key";
  NorvikLocalization::SetLanguage("Arabic");
  EXPECT_TRUE(Reads("الإعدادات"));
  NorvikLocalization::SetLanguage("English");
  Press("SelectTab", Store(0));
  EXPECT_TRUE(isEnglish());
  EXPECT_TRUE(Reads("Lv. 1"));
  NorvikLocalization::SetLanguage("Korean");
  // The level is given 0.2 seconds to follow, unlike the fixed texts above, which are checked at
  // once.
  Run(0.2);
  EXPECT_TRUE(Reads("레벨 1")) << "numbers among words, too";
}

TEST_F(SettingsTest, NewerTextsLeaveTheOthersAsTheyCame) {
  auto reload = [] { NorvikLocalization::LoadLanguageAsset([](bool) { NorvikLocalization::Init(); }); };
  // The file holds a single key. "Bag_Use" can therefore only be answered from the texts that were
  // there before.
  Files::Write(Files::Data() + "/newer.txt", "Id_General_Ok = Aye\n");
  auto before = NorvikLocalization::findFile.answer();
  // The argument is ignored, so whichever file is looked for, this one is found.
  NorvikLocalization::findFile = [](auto&) { return Files::Data() + "/newer.txt"; };
  reload();
  EXPECT_EQ(NorvikLocalization::Get("Id_General_Ok"), "Aye");
  EXPECT_EQ(NorvikLocalization::Get("Bag_Use"), "Use");
  // The hook outlives the test, so it has to be put back. The second reload then shows that "Aye"
  // doesn't linger once its file is out of use.
  NorvikLocalization::findFile = before;
  reload();
  EXPECT_EQ(NorvikLocalization::Get("Id_General_Ok"), "OK");
}

TEST_F(SettingsTest, TheVipLevelIsHiddenWhereThePlayerSaysSo) {
  // The level is changed on the server's side only. The client learns of it through the request
  // that follows, and needs the half second for the answer.
  servers.As(player, [] { Me().Get<RoleInfoBean>().vipLv = 3; });
  RoleCGMessage::CG_Update_Role(true);
  Run(0.5);
  Open<UIPanelCtrlBase>(UIPanelDefine::UIGameSetting);
  Press("OnHideVipToggleChange", Store(true));
  EXPECT_EQ(RoleDataCenter::Info().vipSwitch, 1);
  // The client's copy alone could have been changed locally, so the server is asked too. Hidden is
  // 1, shown is 0.
  servers.As(player, [] { EXPECT_EQ(Me().Get<RoleInfoBean>().vipSwitch, 1); });
  Press("OnHideVipToggleChange", Store(false));
  EXPECT_EQ(RoleDataCenter::Info().vipSwitch, 0);
}

TEST_F(SettingsTest, ConsentIsAskedForAgainWhenItWasTakenBack) {
  int starts = 0;
  // Begin either calls the function at once or keeps it until the player has agreed. The counter
  // tells which: it rises only when the start really goes on.
  auto start = [&] { UserAgreement::Begin([&] { ++starts; }); };
  start();
  EXPECT_EQ(starts, 1) << "who was never asked isn't held up";

  Login::SetShowUserAgreenment(true);
  start();
  EXPECT_EQ(starts, 1);
  EXPECT_TRUE(Reads("Accept"));
  // The usual way to close a panel must not count as an answer here, else the start would be held
  // up with nothing left to press.
  manager->GetTopPanel()->CloseClick();
  EXPECT_TRUE(Reads("Accept")) << "it wants an answer";
  EXPECT_TRUE(Reads("1 / 2"));
  Press("OnRightBtnClick");
  EXPECT_TRUE(Reads("2 / 2"));
  // The second page is the last one, so another press to the right has to stay at "2 / 2".
  Press("OnRightBtnClick");
  EXPECT_TRUE(Reads("2 / 2"));
  // Agreeing calls the function that was held back, so the count goes from 1 to 2. The next start
  // isn't asked again and makes it 3.
  Press("OnOkBtnClicked");
  EXPECT_EQ(starts, 2);
  start();
  EXPECT_EQ(starts, 3);
  // The key is removed so that no answer given here is left for later tests.
  Preferences::Delete("NewUserShowAgreenment");
}

TEST_F(SettingsTest, DevelopersCommandsReachTheGameServer) {
  // Both messages are announced beforehand because one of the commands below is meant to be
  // refused.
  ExpectError("gmCommand error is :status 400");
  ExpectError("!resetMammon is not arrived at server");
  // The server has to know the player as a tester before the first command is sent.
  servers.As(player, [] { Me().Get<Tester>().isKnown = true; });
  auto gold = RoleDataCenter::Resources().gold;
  DeveloperTools::Show();
  Press("Turn", Store("addGold10W"));
  EXPECT_EQ(RoleDataCenter::Resources().gold, gold + 100'000);

  // Two at once go one after the other, and one that is refused doesn't hold up the next.
  auto diamonds = RoleDataCenter::Resources().diamond;
  Press("Turn", Store("resetBetting"));
  Press("Turn", Store("addDiamond10W"));
  Run(0.5);
  EXPECT_EQ(RoleDataCenter::Resources().diamond, diamonds + 100'000);
}

TEST_F(SettingsTest, ANoticeIsReadFromItsTitleOn) {
  std::string news, lines;
  // The doubled backslash puts a backslash and an n into the text, not a line break. Fifteen such
  // lines make each notice long enough to need scrolling.
  for (int i = 0; i < 15; ++i) lines += "a line\\n";
  // Notices are joined by "|", their fields by "&". The first begins with "Notice1&a line" and
  // ends with "&8&0"; the third number falls to 4 for the fifth notice.
  for (int i = 1; i <= 5; ++i) news += Str(i == 1 ? "" : "|", "Notice", i, '&', lines, '&', 9 - i, "&0");
  auto* panel = OpenPanel(UIPanelDefine::Announcement, news);
  Run(1);
  auto* view = panel->Owner().GetBelow<ScrollView>();
  auto titleOf = [&](int notice) {
    for (auto* label : panel->Owner().AllBelow<Label>())
      if (label->text == Str("Notice", notice) && label->Owner().Active()) return label;
    // Without the title there is nothing to measure, so the test ends here instead of going on
    // with a null pointer.
    throw std::runtime_error("there is no such notice");
  };
  view->MoveBy({0, 500});  // below the first one, which is open
  Run(0.5);
  // The two seconds leave time for the list to move after the click, before the title's place is
  // measured.
  Touch(*this, "click Global/Announcement/Notice3\nseconds 2");
  auto* frame = view->Owner().Get<Panel>();
  // The middle of the visible cutout is given in the view's own coordinates. The 1 at the end
  // makes it a point, so the matrix moves it as well as turning and scaling it.
  auto middle = view->Owner().WorldMatrix() * glm::vec4(frame->clipCenter, 0, 1);
  // A title less than half the cutout's height from its middle is inside it. With a height of 400
  // that means less than 200 up or down.
  EXPECT_LT(std::abs(titleOf(3)->WorldRect().Center().y - middle.y), static_cast<float>(frame->clipHeight) / 2);
  Screen::Save("build/gallery/notices.png");
}

TEST_F(SettingsTest, WithoutNewsTheWindowSaysSo) {
  auto* panel = OpenPanel(UIPanelDefine::Announcement, std::string());
  Run(1);
  // A label that is there but fully transparent can't be read, so its alpha counts too.
  auto seen = [&](const std::string& text) {
    auto labels = panel->Owner().AllBelow<Label>();
    return std::ranges::any_of(labels, [&](auto* label) { return label->text == text && label->color.a > 0; });
  };
  EXPECT_TRUE(seen(NorvikLocalization::Get("Bag_Empty")));
}

TEST_F(SettingsTest, NoticesThatComeLateDontOpenTheirWindow) {
  auto isOpen = [] { return UIPanelManagerGlobal::instance->IsPanelOpen(UIPanelDefine::Announcement); };
  DownloadManager::loginServerInfo = servers.AddressOf(Host::Login) + "/";
  Main::OpenGameNotice(true, true);
  Run(1);
  EXPECT_TRUE(isOpen());
  // The panel was opened by an answer that came in time. Seven seconds without it reopening show
  // that no waiting timer fires afterwards.
  UIPanelManagerGlobal::instance->ClosePanel(UIPanelDefine::Announcement);
  Run(7);
  EXPECT_FALSE(isOpen()) << "it comes back by itself";

  // This is what the window can fall back on while the server's answer is held.
  GameSettingData::AnnouncementSave = "Welcome&The last that were heard&1&0";
  servers.Fail("clientNotice.py", Fault::Hold);
  Main::OpenGameNotice(true, true);
  // Closed after five seconds and open after seven: the limit for waiting has to lie between the
  // two.
  Run(5);
  EXPECT_FALSE(isOpen());
  Run(2);
  EXPECT_TRUE(isOpen()) << "he has waited long enough";
  UIPanelManagerGlobal::instance->ClosePanel(UIPanelDefine::Announcement);
  // The returned handle keeps the flower up, so it has to stay in a variable until the late answer
  // has arrived.
  auto sign = UIPanelManagerGlobal::ShowFlower();  // he asks for something else
  servers.LetGo();
  Run(1);
  EXPECT_FALSE(isOpen());
  EXPECT_TRUE(UIPanelManagerGlobal::isFlower());
  sign = nullptr;

  // Those of a language or region that he has left don't replace the new ones.
  servers.Show("clientNotice.py", "Welcome&What was said there&1&0");
  // The first request is made while the page still has the old text, the second after it has
  // changed. Whatever arrives late, the text of the second request must be what is saved in the
  // end.
  servers.Fail("clientNotice.py", Fault::Hold);
  Main::OpenGameNotice(true);
  Run(1);
  servers.Show("clientNotice.py", "Welcome&What is said here&1&0");
  Main::OpenGameNotice(true);
  Run(1);
  EXPECT_FALSE(UIPanelManagerGlobal::isFlower()) << "nothing can be touched";
  servers.LetGo();
  Run(1);
  EXPECT_EQ(GameSettingData::AnnouncementSave, "Welcome&What is said here&1&0");
}

TEST_F(SettingsTest, AGiftCodeCountsAsItIsTypedAndOnce) {
  OpenPanel(UIPanelDefine::CDKPanel);
  struct {
    const char *typed, *told;
    int diamonds;
  } cases[] = {{"ninevalleys", "There is no such code.", 0},
               {"NINEVALLEYS", "The code is right. Here is its gift.", 200},
               {"NINEVALLEYS", "You have used this code.", 0}};
  for (auto& [typed, told, diamonds] : cases) {
    // Read anew in each round, so the 200 of the second case isn't counted again in the third.
    auto before = RoleDataCenter::Resources().diamond;
    Touch(*this, Str("type City/CDKPanel/inputExchange ", typed, "\nclick City/CDKPanel/Redeem\nseconds 0.5"));
    EXPECT_TRUE(Reads(told)) << typed;
    UIPanelManagerGlobal::instance->ClosePanel(UIPanelDefine::CommonRewardPanel);
    Run(3);
    EXPECT_EQ(RoleDataCenter::Resources().diamond, before + diamonds) << typed;
  }
}

TEST_F(SettingsTest, TheServerHearsOfTheLanguage) {
  constexpr int korean = 23;
  // Nothing else is sent by the test: the change of language alone has to tell the server.
  NorvikLocalization::SetLanguage("Korean");
  Run(0.5);
  servers.As(player, [&] { EXPECT_EQ(Me().Get<Spoken>().language, korean); });
}

TEST_F(SettingsTest, TheGuestsReminderDoesntFollowHimIntoAFight) {
  auto& screens = *UIPanelManagerGlobal::instance;
  OpenPanel(UIPanelDefine::UIBindAccountPanel);
  Run(0.5);
  EXPECT_TRUE(screens.IsPanelOpen(UIPanelDefine::UIBindAccountPanel));
  // The state is kept to be restored at the end, so that the test leaves the game where it found
  // it.
  auto city = Main::curState;
  Main::ChangeGameState(Main::GS_BATTLE_PVE);
  Run(0.5);
  EXPECT_FALSE(screens.IsPanelOpen(UIPanelDefine::UIBindAccountPanel));
  Main::ChangeGameState(city);
}

TEST_F(SettingsTest, ClosingThePauseWindowResumesTheGame) {
  auto pause = [] { OpenPanel(UIPanelDefine::UIGamePausePanel); };  // as the shop's channel does
  auto* goOn = "click Global/UIGamePausePanel/OnContinueGame";
  Run(0.5);  // until all that the login has told is shown
  for (auto* way : {"back", goOn}) {
    // The window is asked for twice on purpose. One way out has to undo both, which a plain count
    // of pauses wouldn't do.
    pause();
    pause();
    Touch(*this, way);
    // Comparing with a string_view looks at the characters; two plain pointers would be compared
    // by address.
    if (way == std::string_view("back")) ReturnUtil::AndroidReturnLogic();
    EXPECT_FALSE(Main::isPause) << way;
  }

  // What somebody says may have stopped the game already. The pause stands over that, and leaves it as it was.
  DialogueLogic::PlayDialog(3, true);
  pause();
  Touch(*this, goOn);
  EXPECT_TRUE(Main::isPause);
  DialogueLogic::FinishDialogImmediatly(false);
  EXPECT_FALSE(Main::isPause);
}

TEST_F(SettingsTest, AnUpdatePromptAsksForOthersToo) {
  auto* asks = SceneObject::Create("asks");
  auto* hears = asks->Add<Label>();
  auto open = [&](const std::string& no) {
    // The panel gets an object and the name of what to call on it for yes, and another name for
    // no. Here both lead to the label's SetText.
    auto* panel = OpenPanel(UIPanelDefine::UIUpdateVersionPanel, "Shall it be?", asks, "SetText", no, "Yes", "No");
    Run(0.5);
    return panel->Owner().Descendant("CancelBtn")->ActiveSelf();
  };
  hears->text = "nothing yet";
  EXPECT_TRUE(open("SetText"));
  EXPECT_TRUE(Reads("Shall it be?") && Reads("Yes") && Reads("No"));
  Touch(*this, "click Global/UIUpdateVersionPanel/Sure\nseconds 0.5");
  EXPECT_FALSE(UIPanelManagerGlobal::instance->IsPanelOpen(UIPanelDefine::UIUpdateVersionPanel));
  // The answer comes without a text, so the label turns from "nothing yet" to empty. That change
  // is the proof that it was called.
  EXPECT_EQ(hears->text, "");
  EXPECT_FALSE(open("")) << "there is nothing to refuse";
}

TEST_F(SettingsTest, TheCreditsHurryWhileTheyAreHeld) {
  auto* lines = Open<UIPanelCtrlBase>(UIPanelDefine::UITeamPanel)->Owner().Descendant("teamLabelRoot");
  auto rise = [&] {
    // The way covered in one second of running, so the result is a speed and can be compared
    // between calls.
    float before = lines->position.y;
    Run(1);
    return lines->position.y - before;
  };
  Run(0.1);  // they begin below the screen
  float usual = rise();
  auto middle = Screen::ToPixel({0, 0});
  Input::PointerDown(middle);
  // A quarter of the usual speed is allowed either way: at 40 a second, anything from 110 to 130
  // passes.
  EXPECT_NEAR(rise(), 3 * usual, usual / 4);
  Input::PointerUp(middle);
  EXPECT_NEAR(rise(), usual, usual / 4);
}

TEST_F(SettingsTest, ASequenceOfTapsInTheCreditsOpensTheTestersShop) {
  struct {
    const char* taps;
    bool opens;
  } cases[] = {{"abbccc", true}, {"aabbccc", false}, {"abbbccc", false}, {"bcabbccc", true}, {"abcbcc", false}};
  // The sequence is a, twice b, three times c. Wrong taps before the first a do no harm, as
  // "bcabbccc" shows. A second a spoils it: "aabbccc" stays shut though its last six taps are
  // right.
  for (auto& [taps, opens] : cases) {
    auto* panel = Open<UIPanelCtrlBase>(UIPanelDefine::UITeamPanel);
    for (auto* tap = taps; *tap; ++tap)
      panel->Call(*tap == 'a' ? "OnBtnLeftTopPress" : *tap == 'b' ? "OnBtnLeftDownPress" : "OnBtnRightDownPress");
    EXPECT_EQ(manager->IsPanelOpen(UIPanelDefine::UITempRechargePanel), opens) << taps;
    if (opens) {
      EXPECT_TRUE(Reads("300 diamonds"));
      Screen::Save("build/gallery/temp_recharge.png");
    }
    // Cleared after each case, so that neither the shop nor half a sequence reaches the next one.
    manager->ClearPanel(false);
  }
}
}  // namespace
