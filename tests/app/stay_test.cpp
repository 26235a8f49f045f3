// What a player's stay leaves behind, and how it ends.
#include "app/return_to_login.h"
#include "app/set_up_info.h"
#include "city/ids.h"
#include "commerce/payment/ids.h"
#include "core/localization.h"
#include "engine/ui/widgets.h"
#include "guidance/dialogue/ids.h"
#include "net/data_bus.h"
#include "net/server_time.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "resources/asset_bundle_loader.h"
#include "scene/intro_video.h"
#include "servers/game.h"
#include "servers/mood.h"
#include "staticdata/static_data_center.h"
#include "tests/app/whole_game.h"
#include "tests/errors.h"
#include "tests/touching.h"
#include "ui/back_key.h"
#include "ui/ids.h"
#include "ui/notices.h"
#include "ui/red_points.h"

namespace {
// Each test begins at the login, which SetUp reaches by a whole start of the game. It logs a
// player in, lets him leave or be sent away, and looks at what remains. The two fixtures derived
// from this one differ in the name they hand to WholeGame, and so in the state of the game they
// start from.
struct Stay : WholeGame {
  using WholeGame::WholeGame;
  void SetUp() override {
    WholeGame::SetUp();
    Game::Start(settings);
    Run();
    // If the login isn't reached, a fatal failure here keeps the test's body from running at all.
    ASSERT_EQ(Main::curState, Main::GS_LOGIN);
  }
  // The panels of both managers, the local ones first. Two results are equal only if the order is
  // the same too. The list's type is spelled out because the two instances are of different
  // classes.
  static std::vector<std::string> OpenPanels() {
    std::vector<std::string> ids;
    for (UIPanelManagerBase* manager :
         std::initializer_list<UIPanelManagerBase*>{UIPanelManagerLocal::instance, UIPanelManagerGlobal::instance})
      for (auto* panel : manager->OpenPanels()) ids.push_back(panel->_panelID);
    return ids;
  }
  // What the player reads on his screens.
  std::string Screens() {
    auto& manager = *UIPanelManagerLocal::instance;
    std::string all;
    for (auto* id : {UIPanelDefine::MainCityPanel, UIPanelDefine::HeroPanel, UIPanelDefine::BagPanel,
                     UIPanelDefine::CharacterDetailsInfoPanel, UIPanelDefine::RecruitPanel}) {
      // The city's own panel is there already, so it is neither opened nor closed here. The others
      // are closed again, which leaves the screens as they were for the next call.
      if (id != UIPanelDefine::MainCityPanel) OpenPanel(id);
      Frames(30);
      all += Str("== ", id, '\n');
      for (auto* label : manager.GetPanel(id)->Owner().AllBelow<Label>())
        if (label->Owner().Active() && label->text.find(':') == label->text.npos) all += label->text + '\n';  // no clocks
      if (id != UIPanelDefine::MainCityPanel) manager.ClosePanel(id);
    }
    return all;
  }
};

// At five everybody is asked for the login, also who hears only then that it is later than he thought.
TEST_F(Stay, ADayEndsThoughTheClockIsPutOnBeyondItsEnd) {
  constexpr int64_t midnight = 1'699'920'000'000, minute = 60'000;
  // 299 minutes after midnight is 4:59, and 301 is 5:01.
  servers.SetTime(midnight + 299 * minute);
  LogIn("sigrid");
  servers.SetTime(midnight + 301 * minute);
  // The client asks for the time and is moved over five o'clock in one leap. A check for the exact
  // moment would miss it.
  SystemCGMessage::CG_Sys_GetTime(false);
  Frames(30);
  EXPECT_EQ(Main::curState, Main::GS_LOGIN);
}

TEST_F(Stay, NothingOfAPlayerIsLeftForTheNext) {
  // What is open at the login before anybody has played; the same is expected after the second
  // player has left.
  auto before = OpenPanels();
  LogIn("sigrid");
  auto first = Screens();
  Main::ReturnTOLogin(true, true);
  Run();

  LogIn("halfdan");
  // The second player is given riches and a hero directly on the server, and the client then loads
  // the role anew to learn of them.
  servers.As(NetService::uniqueId, [] {
    Give({ItemKinds::Diamond, 0, 99'999});
    Give({ItemKinds::Hero, 10050, 2});
  });
  RoleCGMessage::CG_Loading_Role(true);
  Frames(30);
  // Without this the last comparison would prove little: it shows that Screens does tell two
  // players apart.
  EXPECT_NE(Screens(), first);
  // From here on as much as possible is left open: a question, a panel and a draw that is still
  // running. Leaving has to clear all of it.
  MUtils::ShowNotice(
      "Sell everything?", [] {}, [] {});
  OpenPanel(UIPanelDefine::HeroPanel);
  auto* thanks = OpenPanel(UIPanelDefine::OperationGreateFeedback);
  Frames(10);
  thanks->Call("OnFeedbackDayRaffleClick");
  Frames(30);  // while the draw is shown, whoever leaves is told at once what it brings

  // From the moment when all is new, nothing may write into a player's state until there is one.
  std::vector<std::string> left;
  // Entered at the end, to run after those already there. It copies the raw bytes of every
  // registered state, as they are at the moment of leaving.
  auto note = Session::AtLeave().insert(Session::AtLeave().end(), [&] {
    left.clear();
    for (auto& place : Session::Places()) left.emplace_back(static_cast<const char*>(place.state), place.size);
  });
  Main::ReturnTOLogin(true, true);
  Run();
  // Time for late answers and timers to do their harm, if they still hold on to the old state.
  Frames(200);
  // The entry refers to local variables of this test, so it must be gone before they are.
  Session::AtLeave().erase(note);
  size_t i = 0;
  for (auto& place : Session::Places()) {
    bool isBus = std::string_view(place.type).find("Bus") != std::string_view::npos;  // the login's screens listen too
    if (!isBus) { EXPECT_EQ(std::memcmp(left.at(i).data(), place.state, place.size), 0) << place.type; }
    // Counted for the skipped ones as well, as the copies were taken of all places and are matched
    // by position.
    ++i;
  }
  EXPECT_EQ(Session::roleKey, 0);
  EXPECT_EQ(OpenPanels(), before);
  EXPECT_FALSE(Main::HasChangeScenePanel());

  LogIn("sigrid");
  EXPECT_EQ(Screens(), first);
}

TEST_F(Stay, EndsWhenTheServersDayBegins) {
  constexpr int64_t midnight = 1'699'920'000'000, hour = 3'600'000;
  // Twenty seconds before five, so the player is in the game when the day changes.
  servers.SetTime(midnight + 5 * hour - 20'000);  // the film takes 14 of these seconds
  LogIn("sigrid");
  RunUntil([&] {
    // The server's clock follows the client's at each step, so that the two agree when the day
    // turns.
    servers.SetTime(SystemDataCenter::Now());
    return Main::curState == Main::GS_LOGIN;
  });
  // The end has to come between 3.0 and 3.2 seconds after five, neither on the stroke nor
  // noticeably later.
  EXPECT_GE(SystemDataCenter::Now(), midnight + 5 * hour + 3000);
  EXPECT_LT(SystemDataCenter::Now(), midnight + 5 * hour + 3200);
  RunUntil([&] { return IsOpen(UIPanelDefine::UILoginServerPanel); });  // he is still known
}

TEST_F(Stay, EndsAtOnceWhateverIsStillDownloaded) {
  ExpectError("filename far_off.bundle");
  LogIn("sigrid");
  auto& version = DownloadManager::resoruceBanch;
  // The server's list names a bundle that the client doesn't have, so loading it needs a download.
  servers.Show(Str("MD5/Android/md5InfoFile_", version, ".txt"), Str("<", version, ">\nAndroid/far_off.bundle@ab@1000\n"));
  ResourceManager::LoadServerVersion(version, [](bool success) { EXPECT_TRUE(success); });
  Frames(3);
  // Held answers neither arrive nor fail, so the load stays unfinished for as long as the test
  // needs it.
  servers.Fail("Res/", Fault::Hold);
  AssetBundleLoader::LoadAsset("far_off", [](auto) { ADD_FAILURE() << "nobody is there to see it"; });
  Frames(3);
  // Makes sure that something is really under way, else leaving at once would show nothing.
  ASSERT_FALSE(AssetBundleLoader::IsLoadAssetOver());
  Main::ReturnTOLogin(true, true);
  // Ten frames are all that leaving may take here: it must not wait for the download.
  Frames(10);
  EXPECT_TRUE(IsOpen(UIPanelDefine::ChooseLoginTypePanel));
  servers.LetGo();
}

TEST_F(Stay, ASceneThatIsMissingLeadsToTheLogin) {
  ExpectError("The scene Nowhere can't be loaded");
  ExpectError("There is no hero in list.");
  LogIn("sigrid");
  EXPECT_EQ(SetUpInfoManager::GetQQAddress(), "4711");
  // Set so that the last check means something: the speed must be back at 1 after the failed
  // fight.
  Main::SetGameSpeed(2);
  Main::StartPvpBattleScene({.kind = {.scene = "Nowhere"}});
  EXPECT_TRUE(UILoadingPanel::IsShown());
  // Both are awaited, as the state alone doesn't tell whether the login's own scene has finished
  // loading.
  RunUntil([] { return Main::curState == Main::GS_LOGIN && !LoadingManager::IsLoading(); });
  Frames(10);
  ASSERT_TRUE(Box());
  EXPECT_EQ(Box()->logPanelType01->logText->text, NorvikLocalization::Get("Scene_Missing"));
  EXPECT_FALSE(UILoadingPanel::IsShown());
  EXPECT_EQ(Main::gameTimeScale, 1);
}

TEST_F(Stay, WithoutALoginSceneThePlayerMayTryAgain) {
  ExpectError("The scene Nowhere can't be loaded");
  // The failing load starts at the login itself, so there is no earlier screen to lead back to.
  // The box therefore offers to retry or quit.
  LoadingManager::StartLoad("Nowhere");
  RunUntil([&] { return Box(); });
  EXPECT_EQ(Box()->logPanelType01->OKBtnLabel->text, NorvikLocalization::GetGULK("Retry"));
  EXPECT_EQ(Box()->logPanelType01->CancelBtnLabel->text, NorvikLocalization::GetGULK("Quit"));
  Box()->logPanelType01->Sure();
  Run();
  EXPECT_TRUE(IsOpen(UIPanelDefine::ChooseLoginTypePanel));
}

// Where the law limits it, the server tells how long. The city's screen is made anew after each fight, and counts on.
TEST_F(Stay, ThePlayerSeesHowLongHeMayStillPlay) {
  LogIn("gunnar");
  servers.As(NetService::uniqueId, [] {
    // The values are read back by their order and width, so this sequence of int, long and short
    // has to stay as it is.
    BytesWriter left;
    left.writeInt(1000);
    left.writeLong(90'000);
    left.writeShort(0);
    Me().Send(13027, left.Bytes());
  });
  SystemCGMessage::CG_Sys_GetTime(false);
  Frames(30);
  auto shown = [] {
    // A timer that is missing or inactive gives an empty text, so the check fails with a message
    // instead of a crash.
    auto* timer = Scene::Find("wallowCountDownTimer");
    return timer && timer->Active() ? timer->Get<Label>()->text : "";
  };
  // 90'000 milliseconds are 1:30. A little time has passed since, so 1:20 to 1:29 are accepted.
  EXPECT_TRUE(shown().find("01:2") != std::string::npos) << shown();
  // The screen is built anew and must go on from the time left, not from the full 90 seconds or
  // from nothing.
  Main::StartCityScene();
  RunUntil([] { return !LoadingManager::IsLoading(); });
  Frames(30);
  EXPECT_TRUE(shown().find("01:2") != std::string::npos) << shown();
}

TEST_F(Stay, AGuestIsAskedToKeepHisRoleOnceHeHasGrown) {
  LogIn("gunnar");
  LevelManagerLogin::isYKLogin = true;
  auto comesToTheCity = [&](int level) {
    // Only the client's copy of the level is changed, which is enough for a question that the
    // client itself decides on.
    RoleDataCenter::role->roleInfoData.roleInfoBean.lv = level;
    Main::StartCityScene();
    RunUntil([] { return !LoadingManager::IsLoading(); });
    Frames(30);  // what else the city has to tell comes first
    return UIPanelManagerGlobal::instance->IsPanelOpen(UIPanelDefine::UIBindAccountPanel);
  };
  // Taken from the game's data, so the test holds when that level is changed. One below it must
  // not ask yet.
  int grown = StaticDataCenter::GetConstVO()->role.bindAccountRoleLev;
  EXPECT_FALSE(comesToTheCity(grown - 1));
  EXPECT_TRUE(comesToTheCity(grown));
  // Closed first, so that an open panel in the next check could only be a new one.
  UIPanelManagerGlobal::instance->ClosePanel(UIPanelDefine::UIBindAccountPanel);
  EXPECT_FALSE(comesToTheCity(grown)) << "once is enough";
}

// The player stays if a scene begins to load before he answers, so his server must stay too.
TEST_F(Stay, AnotherServerIsChosenOnlyWhenThePlayerLeaves) {
  LogIn("gunnar");
  auto own = LevelManagerLogin::GetEffectServerId();
  Touch(*this, "open City/SetUpPanel\nclick City/SetUpPanel/tabs/3\nclick City/SetUpPanel/servGrid/1\nseconds 0.5");
  ASSERT_TRUE(Box());
  // The fight begins to load while the question about the other server is still open.
  Main::StartBattleScene({}, 10101);
  ASSERT_TRUE(LoadingManager::IsLoading());
  // The yes comes too late: the load goes on, the server stays the player's own, and no entry at
  // once is planned.
  Touch(*this, "click Global/UILogPanel/logPanelType01/Sure");
  RunUntil([] { return !LoadingManager::IsLoading(); });
  EXPECT_EQ(LevelManagerLogin::GetEffectServerId(), own);
  EXPECT_FALSE(LevelManagerLogin::entersAtOnce);
}

struct FirstStay : Stay {  // the guide leads the player
  FirstStay() : Stay("led") {}
  // Registers a new account, waits for the choice of servers and enters the game through the
  // panel's own operation.
  void Enter() {
    LevelManagerLogin::SetLoginState(LS_NEW_REGIST, LOGIN_OP_USERREGISTER, {"sigrid", "secret7", "sigrid@example.org"});
    RunUntil([&] { return IsOpen(UIPanelDefine::UILoginServerPanel); });
    UIPanelManagerLocal::instance->GetPanel(UIPanelDefine::UILoginServerPanel)->Call("EnterGame");
  }
  static bool IsStoryTold() { return UIPanelManagerGlobal::instance->IsPanelOpen(UIPanelDefine::StorytellingPanel); }
};
TEST_F(FirstStay, BeginsWithTheFilmOnceForEachPlayer) {
  // Whatever an earlier run noted about the film is forgotten, so this account counts as one that
  // hasn't seen it.
  Preferences::Delete("PLAYER_TAG");
  Enter();
  RunUntil([] { return VideoPlayer::isPlaying; });
  Frames(30);
  EXPECT_EQ(Main::curState, Main::GS_LOGIN);
  // True means that the key was dealt with. It is pressed twice to show that the film goes on
  // regardless.
  for (int times = 0; times < 2; ++times) EXPECT_TRUE(ReturnUtil::AndroidReturnLogic()) << "the back key reaches what is below";
  auto* skip = Scene::Find("btnSkip");
  ASSERT_TRUE(skip);
  // The click goes to the object above the button, as a touch beside it would. The film has to
  // play on.
  skip->Parent()->Tell("OnClick");  // the first time only the button ends it
  EXPECT_TRUE(VideoPlayer::isPlaying);
  skip->Tell("OnClick");
  EXPECT_FALSE(VideoPlayer::isPlaying);
  RunUntil(IsStoryTold, 10);
  // That the film was seen is remembered for the account, so changing the login's name alone makes
  // it playable again.
  EXPECT_EQ(VideoPlayer::CanPlay(), VideoPlayer::seenHere);
  LevelManagerLogin::SetLoginInfo(false, "bjorn", "");
  EXPECT_EQ(VideoPlayer::CanPlay(), 1) << "another account";
}
// Else he would go on into a fight that no server knows of.
TEST_F(FirstStay, EndsAtTheLoginForWhoIsSentAwayDuringFilmOrStory) {
  Preferences::Delete("PLAYER_TAG");
  Enter();
  // One round is sent away during the film, the other during the story. The plus turns the lambda
  // into a plain function pointer, so that both entries of the list have the same type.
  for (bool (*isShown)() : {+[] { return VideoPlayer::isPlaying; }, &IsStoryTold}) {
    RunUntil(isShown);
    Frames(30);
    noticeActions::returnToLogin();
    // Long enough for a story that was still to follow the film to show itself, if leaving hadn't
    // called it off.
    Frames(600);
    EXPECT_FALSE(isShown());
    EXPECT_FALSE(IsStoryTold());
    EXPECT_EQ(Session::roleKey, 0);
    // The same account enters again by its name and password, which brings the second round to the
    // story.
    LevelManagerLogin::SetLoginState(LS_NEW_LOGIN_REGIST, LOGIN_OP_NORMALOGIN, {"sigrid", "secret7"});
    RunUntil([&] { return IsOpen(UIPanelDefine::UILoginServerPanel); });
    UIPanelManagerLocal::instance->GetPanel(UIPanelDefine::UILoginServerPanel)->Call("EnterGame");
  }
}

struct GrownStay : Stay {  // nearly everything is open
  GrownStay() : Stay("collector") {}
};
// A rule that waits for data which only come once in a player's life would never light its dot again.
TEST_F(GrownStay, TheDotsAreJudgedAtEachLogin) {
  // Two logins with a leave between them, so data that only come the first time are missing when
  // the rules are examined.
  for (int login = 0; login < 2; ++login) {
    if (login > 0) {
      Main::ReturnTOLogin(true, true);
      Run();
    }
    LogIn("sigrid");
    Frames(600);
  }
  // Static, because answers may still arrive after the test's body has ended, when a local set
  // would be gone.
  static std::set<DataType> come;
  come.clear();
  auto* listener = SceneObject::Create("listener")->Add<Label>();
  std::set<std::string> unjudged{}, judged{"ClubRedPacketCanPick"};  // that needs a club
  for (auto* rule : RedPointRule::All())
    for (auto type : rule->data) {
      // The bytes of the type serve as the name of the request, which keeps the requests of
      // different types apart.
      std::array<char, 16> name{};
      std::memcpy(name.data(), &type, sizeof type);
      DynamicDataCenter::RequestData(type, {HandleBase(listener), name, [type](const Args&) { come.insert(type); }});
    }
  Frames(300);
  for (auto* rule : RedPointRule::All())
    (std::ranges::all_of(rule->data, [](auto type) { return come.contains(type); }) ? judged : unjudged).insert(rule->key);
  // Several rules may share a key. It is enough if one of them had all its data, so such keys are
  // taken out again.
  for (auto& key : judged) unjudged.erase(key);
  // Compared as sets, so a failure prints the keys that are left.
  EXPECT_EQ(unjudged, std::set<std::string>());
}
// What they are counted from is asked for when the city starts.
TEST_F(GrownStay, TheDotsComeAlsoWhenTheServerRefusesAllOnce) {
  auto lit = [] {
    std::set<std::string> keys;
    for (int type = 1, last = 103; type <= last; ++type) {
      auto key = RedPointManager::KeyOf(type);
      auto dot = RedPointManager::eventDispatcher.GetData(key);
      // A dot may have had no event yet, so the value is looked for before it is read. Above zero
      // means lit.
      if (dot.Has<int64_t>(0) && dot.Get<int64_t>(0) > 0) keys.insert(key);
    }
    for (auto* rule : RedPointRule::All())  // some only remind once a day
      if (!rule->reminder.shownAt.empty()) keys.erase(rule->key);
    return keys;
  };
  LogIn("sigrid");
  Frames(600);
  auto before = lit();
  // Keeps the comparison at the end from passing with two empty sets.
  EXPECT_GT(before.size(), 5u);
  Main::ReturnTOLogin(true, true);
  Run();
  LogIn("sigrid", [] { GameServer::Be(GameServer::Mood::Stubborn); });
  Frames(600);
  // Back to the usual mood before the check, so a failure there can't leave the server stubborn
  // for other tests.
  GameServer::Be(GameServer::Mood::Fair);
  EXPECT_EQ(lit(), before);
}
}  // namespace
