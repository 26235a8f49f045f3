/*
 * Plays the beginner's guide and its dialogues as a player would and checks what is on the screen
 * after each event. Guide events go in through ProcessEvent, touches through Input or calls to a
 * panel, and the checks read the current group, the awaited mount point, the open panels and the
 * pause. Guided holds the helpers and begins with the table that the game has loaded; Taught
 * builds on it and puts small CSV tables in its place, so that single columns can be tried. Begin
 * or Teach has to come before the event that opens a step, and Run lets time pass before the
 * outcome is read.
 */
#include "guidance/guide/beginners_guide.h"

#include "battle/level/level_manager_battle.h"
#include "city/main_city_panel.h"
#include "core/notices.h"
#include "core/text.h"
#include "engine/input.h"
#include "guidance/dialogue/dialogue_logic.h"
#include "guidance/functions/ids.h"
#include "hero/lineup/ids.h"
#include "player/role_data_center.h"
#include "pve/elite/ids.h"
#include "pvp/replay/level_manager_pvp.h"
#include "scene/game_state.h"
#include "scene/ids.h"
#include "servers/game.h"
#include "servers/hero/heroes.h"
#include "tests/errors.h"
#include "tests/playing_screens.h"
#include "tests/touching.h"
#include "ui/back_key.h"
#include "ui/ids.h"

namespace {
using enum EmGuideEvent;
using namespace BeginnersGuideLogic;

struct Guided : PlayingScreens {
  // Stands for the server's message about saved progress: step is the ID of a group and
  // detailedStep a step within it. The short run afterwards lets the guide settle before a test
  // sends events.
  void Begin(int step, int detailedStep) {
    OnGuideDataReceived({.step = step, .detailedStep = detailedStep});
    Run(0.2);
  }
  // Gives 0 while no group is open, so that tests can compare without looking at the pointer
  // first.
  int CurrentGroup() { return guide->curGroup ? guide->curGroup->groupID : 0; }
  MainCityUIPanel* ComeToTheCity() {  // after the first fights
    // Begin(130, 2) alone leaves the first fight uncounted, as the first test checks, so the step
    // is written once more by hand. The city's panel is opened before EnterCity is processed,
    // since the guide that this event starts points at one of its buttons. The greeting is tapped
    // away last, which leaves the guide waiting for 10002.
    Begin(130, 2);
    guide->guideData->step = 130;
    auto* city = dynamic_cast<MainCityUIPanel*>(OpenPanel(UIPanelDefine::MainCityPanel));
    Run(0.5);
    ProcessEvent(EnterCity, 0);
    TapThroughDialogue();
    return city;
  }
  // Does nothing but wait 0.3 s if no dialogue plays, so a test may call it on suspicion. The
  // limit of 20 taps, about 2 s, keeps a dialogue that can't be tapped away, such as one with a
  // question, from holding the test forever; a later check then fails instead.
  void TapThroughDialogue() {
    for (int taps = 0; DialogueLogic::IsPlaying() && taps < 20; ++taps) {
      UIPanelManagerGlobal::instance->TryGetPanel(UIPanelDefine::DialoguePanel)->Call("OnWordsClicked");
      Run(0.1);
    }
    Run(0.3);
  }
  // Touches what the finger points at. The area may take a while to appear, so up to 60 rounds of
  // 0.1 s, 6 s in all, are allowed. A failed ASSERT leaves just this helper and the test goes on.
  // The comparison with finishArgument means that a row of Tap calls also checks the order of the
  // steps.
  void Tap(int mountPoint, glm::vec2 slip = {0, 0}) {
    auto* panel = UIPanelManagerGlobal::instance->TryGetPanel(UIPanelDefine::BeginnersGuidePanel);
    ASSERT_TRUE(panel && panel->isUIActive());
    auto* area = panel->Owner().Descendant("clickTransform");
    for (int i = 0; i < 60 && !area->Active(); ++i) Run(0.1);
    ASSERT_TRUE(area->Active()) << "nothing to touch for " << mountPoint;
    EXPECT_EQ(GetCurGuideTemplate()->finishArgument, mountPoint);
    auto at = Screen::ToPixel(area->Get<Widget>()->WorldRect().Center());
    // Press and release are 0.1 s apart, so the game sees them one after the other. The slip moves
    // the place of release alone, in pixels.
    Input::PointerDown(at);
    Run(0.1);
    Input::PointerUp(at + slip);
    Run(0.4);
  }
};

// Follows the guide from group 200 through 300 to 400, and each Tap proves that the step before
// has ended.
TEST_F(Guided, ANewPlayerIsLedThroughRecruitingAndRaisingAHero) {
  Begin(130, 2);
  EXPECT_FALSE(IsNewbeWaveFinished()) << "the first fight counts only once the city was seen";
  guide->guideData->step = 130;
  OpenPanel(UIPanelDefine::MainCityPanel);
  Run(0.5);
  ProcessEvent(EnterCity, 0);
  EXPECT_EQ(CurrentGroup(), 200);
  EXPECT_TRUE(RoleDataCenter::isGuided());
  TapThroughDialogue();
  Tap(10002);
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::RecruitPanel));
  Tap(10010);
  Tap(10011);
  EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::RecruitPanel));
  EXPECT_EQ(CurrentGroup(), 300);
  Tap(10001);
  Tap(10020);
  Tap(10021, {30, 5});  // pressed is raised, wherever the finger goes then
  Run(1.5);
  // The second call is for a dialogue that begins only after the first has been tapped away.
  TapThroughDialogue();
  TapThroughDialogue();
  EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::HeroPanel));
  EXPECT_EQ(CurrentGroup(), 400);
  // Looks at the heroes that the server keeps, so the raise must have arrived there and not just
  // on the screen.
  servers.As(player, [] {
    bool isRaised = std::ranges::any_of(Me().Get<OwnedHeroes>().heroes, [](auto& hero) { return hero.lv > 1; });
    EXPECT_TRUE(isRaised);
  });
  Tap(10003);
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::UIFbLevelPanel));
  Tap(9010);
  EXPECT_TRUE(UIPanelManagerGlobal::instance->IsPanelOpen(UIPanelDefine::BattleFormationPanel)) << "heroes go with him";
  EXPECT_EQ(GetCurGuideTemplate()->finishArgument, 9014) << "where the first wave is entered";
}

TEST_F(Guided, TheBeginnersGuideResumesAtASensibleStepAfterALogin) {
  // Pairs saved progress with the group and step at which the guide goes on. Progress 200, 3 falls
  // back to step 2 of group 200, while 200, 4 counts as enough to go on with group 300, and 402, 1
  // returns to the start of group 400. A group of 0 means that nothing is left to teach.
  struct {
    int step, detailedStep, group, at;
    bool isFinished;
  } cases[] = {{200, 1, 200, 2, false}, {200, 3, 200, 2, false}, {200, 4, 300, 1, false}, {300, 4, 400, 1, false},
               {400, 2, 400, 1, false}, {402, 1, 400, 1, false}, {410, 2, 0, 0, true},    {999, 999, 0, 0, true}};
  for (auto& left : cases) {
    Begin(left.step, left.detailedStep);
    EXPECT_EQ(IsBeginnersGuideFinished(), left.isFinished) << left.step << ", " << left.detailedStep;
    EXPECT_EQ(CurrentGroup(), left.group) << left.step << ", " << left.detailedStep;
    // Without an open group there is no curGroup whose step could be read below.
    if (!left.group) continue;
    ProcessEvent(EnterCity, 0);
    Run(0.1);
    EXPECT_TRUE(DialogueLogic::IsPlaying()) << "somebody greets";
    TapThroughDialogue();
    // The step is read after the greeting, as tapping through it may already have moved the guide
    // on.
    EXPECT_EQ(guide->curGroup->curStep(), left.at) << left.step << ", " << left.detailedStep;
    EXPECT_FALSE(guide->interruptRecoveryGroup);
  }
  Begin(8169, 999);
  ProcessEvent(EnterInstance, 100001);
  EXPECT_EQ(CurrentGroup(), 0) << "a function's lesson that was left doesn't lead back to the beginning";
}

TEST_F(Guided, TheGuideGoesOnWhenThePlayerTapsBeforeItsFingerAppears) {
  auto* city = ComeToTheCity();
  ASSERT_EQ(GetCurGuideTemplate()->finishArgument, 10002);
  // The click goes straight to the button and not through the guide's touch area, so the guide has
  // to notice it without its finger. The next target must then be 10010, as after an ordinary tap.
  city->GetFunctionBtn(Functions::Recruit)->Owner().Tell("OnClick");
  Run(0.4);
  EXPECT_EQ(GetCurGuideTemplate()->finishArgument, 10010);
}

// A button that acts as soon as it is pressed may have the screen wait for the server before the finger is lifted.
TEST_F(Guided, ALongPressCountsAsATap) {
  ComeToTheCity();
  // This test presses without Tap and its waiting, so the finger gets a second to appear.
  Run(1);
  ASSERT_EQ(GetCurGuideTemplate()->finishArgument, 10002);
  auto* panel = UIPanelManagerGlobal::instance->TryGetPanel(UIPanelDefine::BeginnersGuidePanel);
  auto at = Screen::ToPixel(panel->Owner().Descendant("clickTransform")->Get<Widget>()->WorldRect().Center());
  Input::PointerDown(at);
  // The handle keeps the input blocked until it is set to null, which happens after the release.
  // So the pointer goes up while the screen is blocked, and the step must count as done all the
  // same.
  auto blocked = ForceInputCtrl::ShowForceInputPanel();
  Run(0.3);
  Input::PointerUp(at);
  blocked = nullptr;
  Run(0.4);
  EXPECT_EQ(GetCurGuideTemplate()->finishArgument, 10010);
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::RecruitPanel));
}

// Lessons of any columns, each a group of the chain that begins in the city.
struct Taught : Guided {
  MainCityUIPanel* city = nullptr;
  // Rows are matched to these 18 columns by position, so a row has 17 commas. In
  // 1,200,1,4,,,1,10002,0,,1,5,200,,,,, event 4 opens step 1 of group 200, event 1 with 10002 ends
  // it, presentation is 0, isPause 1, GuideText 5 and MainUIMove 200. In the tests EnterCity
  // serves as event 4, MountPointClicked as 1 and GamePrologueFinished as 14.
  static constexpr const char* columns =
      "ID,groupID,stepID,openEvent,openArgument,openArgument2,finishEvent,finishArgument,presentation,tipDialogID,isPause,"
      "GuideText,"
      "MainUIMove,ServerConfirm,stopGuideID,goOnID,panelToClose,panelToOpen\n";
  // IDs of dialogues, used both in the columns GuideText and tipDialogID and with DialogueLogic.
  // Others is the dialogue that comes from outside the step and competes with its words.
  enum Words { None = 0, Bubble = 4, Speaker = 5, Others = 6 };
  // Values of the column presentation, so their order has to agree with the numbers in the rows.
  enum Look { Finger, Drag, Wait, Tip };

  void SetUp() override {
    Guided::SetUp();
    Main::ChangeGameState(Main::GS_CITY);
    city = dynamic_cast<MainCityUIPanel*>(OpenPanel(UIPanelDefine::MainCityPanel));
    Run(0.5);
  }
  // The table is replaced before Begin, so that the progress is looked up in the new rows. With 0,
  // 0 the lesson starts at its first step.
  void Teach(const std::string& rows, int step = 0, int detailedStep = 0) {
    Table::LoadCsv("BeginnersGuideTemplateVO", columns + rows);
    Begin(step, detailedStep);
  }
  void Happens(EmGuideEvent e, int arg = 0, double then = 0.3) {
    ProcessEvent(e, arg);
    Run(then);
  }
  // Gives the ID of the row, not its stepID, and 0 also when a step exists but the guide's panel
  // is closed. That lets a test tell a step that is shown from one that still waits for its event.
  int Shown() { return GetShownStep() && IsGuideOpen() ? GetShownStep()->ID : 0; }
  static bool IsGuideOpen() { return UIPanelManagerGlobal::instance->IsPanelOpen(UIPanelDefine::BeginnersGuidePanel); }
  // These are the things that a step may hold while it runs: the guide's panel, the pause, the
  // blocked input and a dialogue. Each has to be given back however the step ends.
  void ExpectNothingIsLeft() {
    EXPECT_FALSE(IsGuideOpen());
    EXPECT_FALSE(Main::isPause);
    EXPECT_FALSE(ForceInputCtrl::IsActive());
    EXPECT_FALSE(DialogueLogic::IsPlaying());
  }
};

// Goes through every mixture of 4 looks, 3 kinds of words, pause, confirmation and 6 endings, 288
// in all, and expects the same empty screen after each.
TEST_F(Taught, NothingOfAStepIsLeftWhateverEndsIt) {
  // Dialogue 6 is refused where the step's own words, 4 or 5, have to be heard first, and each
  // refusal is logged. Both messages are therefore part of a good run.
  ExpectError("failed to play [6], [4] is playing");
  ExpectError("failed to play [6], [5] is playing");
  enum End { Done, DoneWhileRefused, DoneInItsDelay, Interrupted, LoggedInAnew, Skipped, Ends };
  constexpr int button = 10002;
  for (int look : {Finger, Drag, Wait, Tip})
    for (int words : {None, Bubble, Speaker})
      for (int pause : {0, 1})
        for (int confirm : {0, 1})
          for (int end = Done; end < Ends; ++end) {
            SCOPED_TRACE(Str("look ", look, ", words ", words, ", pause ", pause, ", confirm ", confirm, ", end ", end));
            // The delay goes into openArgument2. It is long enough for the ending event to arrive
            // before the delay is over.
            int delay = end == DoneInItsDelay ? 2000 : 0;
            bool isTip = look == Tip;
            // The first row is the step under test: a tip takes its words from tipDialogID, the
            // other looks from GuideText. Rows 2 and 3 wait for event 14 with 7 and 9, which isn't
            // sent here, so nothing new may appear once the first has ended. The confirmation
            // stands in row 2, yet it is the end of row 1 that asks the server.
            Teach(Str("1,200,1,4,,", delay, ",1,", button, ',', look, ',', isTip ? words : 0, ',', pause, ',', isTip ? 0 : words,
                      ",0,0,,,,\n2,200,2,14,7,,14,8,2,,,,,", confirm, ",,,,\n3,200,3,14,9,,14,9,2,,,,,,,,,\n"));
            Happens(EnterCity);
            EXPECT_EQ(Shown(), 1);
            if (end == Interrupted) {
              DialogueLogic::PlayDialog(Others, false);
              Run(0.2);
              EXPECT_EQ(DialogueLogic::IsPlaying(Others), words == None || (words == Bubble && !isTip))
                  << "a bubble at the finger gives way, all others are heard first";
              // Two rounds, because after the first dialogue another may follow: the one that had
              // to wait, or the step's own words coming again.
              TapThroughDialogue();
              TapThroughDialogue();
              EXPECT_EQ(Shown(), 1) << "it comes again";
            }
            servers.Refuse(end == DoneWhileRefused);
            // Progress 999, 999 is that of a player who has finished the guide, so this login
            // takes the running step away without its ending event. An interrupted step goes to
            // the last branch and is ended in the usual way after its return.
            if (end == LoggedInAnew)
              Begin(999, 999);
            else if (end == Skipped)
              WaitGuideMountNotappeared();
            else
              ProcessEvent(look == Drag ? DragFinished : MountPointClicked, button);
            Run(0.5);
            servers.Refuse(0);
            // The refusal opens a panel of its own, which would otherwise still be there in the
            // next round.
            if (end == DoneWhileRefused) UIPanelManagerGlobal::instance->ClosePanel(UIPanelDefine::UILogPanel);
            if (isTip) TapThroughDialogue();  // what somebody says is heard to its end
            ExpectNothingIsLeft();
            // Stops at the first mixture that fails, which the trace names, rather than repeating
            // the failure in those that follow.
            if (HasFailure()) return;
          }
}

TEST_F(Taught, AStepComesWithItsOwnEventAndOnlyThen) {
  // Somebody speaks while the step before ends.
  Teach("1,200,1,4,,,14,7,2,,,,,,,,,\n2,200,2,3,10101,,14,8,2,,,4,,,,,,\n");
  Happens(EnterCity);
  DialogueLogic::PlayDialog(Others, false);
  Happens(GamePrologueFinished, 7);
  TapThroughDialogue();
  // The second step asks for event 3 with 10101. EnterCity is event 4, so neither the step nor its
  // bubble may come.
  Happens(EnterCity);
  ExpectNothingIsLeft();

  // Its event comes while the server is still asked about the step before.
  Teach("1,200,1,4,,,14,7,2,,,,,,,,,\n2,200,2,4,,,14,8,2,,,,,1,,,,\n");
  Happens(EnterCity);
  // Holds back the server's answer to the end of step 1 until LetGo. EnterCity arrives in between:
  // the step that it opens stays hidden while the input is blocked, but the event isn't lost, and
  // step 2 is shown after the answer without a second EnterCity.
  servers.Fail("12200", Fault::Hold);
  ProcessEvent(GamePrologueFinished, 7);
  Run(0.3);
  EXPECT_TRUE(ForceInputCtrl::IsActive());
  Happens(EnterCity);
  EXPECT_EQ(Shown(), 0);
  servers.LetGo();
  Run(0.5);
  EXPECT_EQ(Shown(), 2);
  EXPECT_FALSE(ForceInputCtrl::IsActive());

  // It comes of the panel that the step before closes.
  Teach(Str("1,200,1,4,,,14,7,2,,,,,,,,", UIPanelDefine::RecruitPanel, ",\n2,200,2,17,,,14,8,2,,,4,,,,,,\n"));
  Happens(EnterCity);
  // The panel has to be open before step 1 ends. Its closing through panelToClose is what sets off
  // event 17 and with it step 2.
  OpenPanel(UIPanelDefine::RecruitPanel);
  Run(0.5);
  Happens(GamePrologueFinished, 7);
  EXPECT_EQ(Shown(), 2);
  EXPECT_TRUE(DialogueLogic::IsPlaying(Bubble));
  Happens(GamePrologueFinished, 8);
  ExpectNothingIsLeft();

  // A bubble of a fight that was left waits for the next one, and so does the pause that it brings.
  for (auto [opens, arg] : {std::pair(StartBattle, 10101), {MountPointAppear, 9001}}) {
    Teach(Str("1,200,1,", static_cast<int>(opens), ',', arg, ",,8,10101,2,,1,4,,,,,,\n"));
    // Twice the fight is left for the city without MissionCompleted, so the step isn't done:
    // bubble and pause go, and the same event brings them again. The third round sends
    // MissionCompleted with 10101, the ending event, and nothing may be left.
    for (int times = 0; times < 2; ++times) {
      Main::ChangeGameState(Main::GS_BATTLE_PVE);
      Happens(opens, arg);
      EXPECT_TRUE(DialogueLogic::IsPlaying(Bubble)) << arg;
      Main::ChangeGameState(Main::GS_CITY);
      Happens(EnterCity);
      ExpectNothingIsLeft();
    }
    Main::ChangeGameState(Main::GS_BATTLE_PVE);
    Happens(opens, arg);
    Happens(MissionCompleted, 10101);
    ExpectNothingIsLeft();
    Main::ChangeGameState(Main::GS_CITY);
  }
}

TEST_F(Taught, SomebodySpeaksAndThenTheFingerPoints) {
  Teach("1,200,1,4,,,1,10002,0,,1,5,200,,,,,\n");
  Happens(EnterCity, 0, 0.5);
  EXPECT_TRUE(DialogueLogic::IsPlaying(Speaker));
  Run(2);  // the view has moved, though the game stands still
  TapThroughDialogue();
  Tap(10002);
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::RecruitPanel));
  // The table has a single step, so ending it finishes the whole guide.
  EXPECT_TRUE(IsBeginnersGuideFinished());
  ExpectNothingIsLeft();
}

// The target may itself need the time that a paused game doesn't have.
TEST_F(Taught, ABubbleDoesntPauseTheGameBeforeTheFingerPoints) {
  Teach("1,200,1,4,,,1,10010,0,,1,4,,,,,,\n");
  // Mount point 10010 is in the recruit panel, which is still closed. The bubble is shown without
  // a finger, and the pause that isPause asks for must wait until the panel is open.
  Happens(EnterCity, 0, 1);
  EXPECT_TRUE(DialogueLogic::IsPlaying(Bubble));
  EXPECT_FALSE(Main::isPause);
  OpenPanel(UIPanelDefine::RecruitPanel);
  Run(1);
  EXPECT_TRUE(Main::isPause);
  Tap(10010);
  ExpectNothingIsLeft();
}

// The event of the group that leads back to the lesson has happened long before.
TEST_F(Taught, AfterALoginAnOpenLessonResumesWithoutItsEvent) {
  for (auto* opens : {"4,", "7,200", "16,10002"}) {
    // For progress 200, 2 the column stopGuideID names group 300 as the one that leads back, and
    // goOnID 20002 is step 2 of group 200. So row 3 is shown first, and once event 14 with 9 has
    // ended it, row 2 follows. The loop changes the opening event of row 3, which must not matter.
    Teach(Str("1,200,1,4,,,14,7,2,,,,,,300,20002,,\n2,200,2,9,,,14,8,2,,,,,,300,20002,,\n3,300,1,", opens, ",,14,9,2,,,,,,,,,\n"),
          200, 2);
    Happens(EnterCity);
    EXPECT_EQ(Shown(), 3) << opens;
    Happens(GamePrologueFinished, 9);
    EXPECT_EQ(Shown(), 2) << opens;
  }
}

// The steps that lead back to a compulsory lesson are compulsory too, whatever their own group is.
TEST_F(Taught, ATapBesideTheFingerDoesntEndTheWayBackToALesson) {
  Teach("1,200,1,4,,,14,7,2,,,,,,8900,20002,,\n2,200,2,9,,,14,8,2,,,,,,8900,20002,,\n3,8900,1,4,,,1,10002,0,,,,,,,,,\n", 200, 2);
  Happens(EnterCity, 0, 1);
  // Row 3 belongs to group 8900, which also leads back to the optional lesson further down and can
  // be left there. Here it leads to group 200, and that decides that a tap beside it changes
  // nothing.
  EXPECT_EQ(Shown(), 3);
  Touch(*this, "tap 0,0");
  auto* ring = UIPanelManagerGlobal::instance->TryGetPanel(UIPanelDefine::BeginnersGuidePanel)->Owner().Descendant("focusEffect");
  Run(0.1);
  EXPECT_TRUE(ring->Descendant("frame")->Active()) << "it shows where to tap";
  EXPECT_EQ(Shown(), 3);
}

TEST_F(Taught, ThePlayerMayQuitWhileSomebodySpeaks) {
  Teach("1,200,1,4,,,1,10002,0,,1,5,,,,,,\n");
  Happens(EnterCity);
  EXPECT_TRUE(DialogueLogic::IsPlaying(Speaker));
  // No event ends the step here, so clearing the scene must itself take away the speaker and the
  // pause.
  Scene::Clear();
  EXPECT_FALSE(DialogueLogic::IsPlaying());
  EXPECT_FALSE(Main::isPause);
}

TEST_F(Taught, AnOptionalLessonFollowsADragAndCanBeLeft) {
  constexpr int optional = 8169;
  // Joined with 01, the optional group makes 816901 in goOnID, which is step 1 of group 8169 and
  // thus row 3. Rows 4 and 5 are the way back to it.
  Teach(Str("1,200,1,4,,,14,7,2,,,,,,8900,", optional, "01,,\n2,200,2,9,,,14,8,2,,,,,,8900,", optional, "01,,\n3,", optional,
            ",1,21,169,,14,9,2,,,,,,,,,\n4,8900,1,4,,,36,10002,1,,,,,,,,,\n5,8900,2,9,,,36,10003,0,,,,,,,,,\n"),
        200, 2);
  Happens(EnterCity);
  EXPECT_EQ(Shown(), 4);
  // The drag that ends row 4 also settles row 5, though that one names 10003. Row 3 follows
  // without its own event 21.
  Happens(DragFinished, 10002);
  EXPECT_EQ(Shown(), 3) << "a drag is two steps";
  // Leaving the lesson must also drop the group that was kept for the way back, or the next event
  // could bring it again.
  FinishNoneForcementGuideImmediately();
  Run(0.3);
  ExpectNothingIsLeft();
  EXPECT_FALSE(guide->interruptRecoveryGroup);
}

// What an event opens is taught once, also to who logs in again.
TEST_F(Taught, TheServerKnowsWhichLessonsHaveBegun) {
  Teach("1,200,1,4,,,14,7,2,,,,,,,,,\n2,500,1,20,,,14,7,2,,,,,,,,,\n", 999, 999);
  Happens(FirstBattleFiled);
  EXPECT_EQ(CurrentGroup(), 500);
  // Event 14, which would end group 500, has not come. Having begun is enough: after this login
  // the group counts as finished, and the same event opens nothing.
  RoleCGMessage::CG_Loading_Role(true);  // he logs in again
  Run(1);
  EXPECT_EQ(CurrentGroup(), 0);
  EXPECT_TRUE(IsFinishEventGuide(500));
  Happens(FirstBattleFiled);
  EXPECT_EQ(CurrentGroup(), 0);
}

TEST_F(Guided, ALostFightIsExplainedOnce) {
  Begin(410, 4);
  ProcessEvent(FirstBattleFiled, 0);
  EXPECT_EQ(CurrentGroup(), 500);
  Run(0.1);
  while (DialogueLogic::IsPlaying()) {
    // A question isn't passed by tapping the words, so answer 0 is chosen in each round, also for
    // a dialogue that an answer leads to.
    DialogueLogic::Choose(0);
    Run(0.2);
  }
  EXPECT_EQ(CurrentGroup(), 0);
  ProcessEvent(FirstBattleFiled, 0);
  EXPECT_EQ(CurrentGroup(), 0);
}

TEST_F(Guided, TheFirstDuelOfADungeonWaitsUntilItIsExplained) {
  Begin(410, 4);
  // The result tells whether the event opened a lesson. From then on isGuidePlaying holds until
  // its dialogue is over, and a second call with the same event gives false.
  EXPECT_TRUE(LevelManagerPVP::tryOpenGuide(FirstEnterEliteCopyPVP));
  EXPECT_TRUE(LevelManagerPVP::isGuidePlaying());
  Run(0.1);
  TapThroughDialogue();
  EXPECT_FALSE(LevelManagerPVP::isGuidePlaying());
  EXPECT_FALSE(LevelManagerPVP::tryOpenGuide(FirstEnterEliteCopyPVP)) << "once";
}

// What happens for the first time is explained once.
TEST_F(Guided, SomebodyExplainsWhatIsNew) {
  Begin(410, 4);
  for (auto [e, arg, group] : {std::tuple(FirstGetEliteCopyPvp, 0, 612),
                               {FirstCloseFunction, 169, 613},
                               {EnterEliteCopyLevel, 2, 614},
                               {EnterClimbTowerLevel, 2, 615},
                               {ClickTriggerEvent, 1, 619}}) {
    // Sends a wrong argument first: 169 becomes 1169 and must not open group 613. Where the
    // argument is 0 nothing is added, so the group opens at once and the next call has to leave it
    // as it is.
    ProcessEvent(e, arg + 1000 * (arg > 0));
    EXPECT_EQ(CurrentGroup(), arg > 0 ? 0 : group) << "another one's";
    ProcessEvent(e, arg);
    EXPECT_EQ(CurrentGroup(), group);
    Run(0.2);
    EXPECT_TRUE(DialogueLogic::IsPlaying()) << group;
    TapThroughDialogue();
    EXPECT_EQ(CurrentGroup(), 0) << group;
    ProcessEvent(e, arg);
    EXPECT_EQ(CurrentGroup(), 0) << group << " again";
  }
}

// Its board shows the words, and nobody has to tap them.
TEST_F(Guided, LeavingTheDungeonEndsItsLesson) {
  Main::ChangeGameState(Main::GS_CITY);
  Begin(410, 4);
  OpenPanel(UIPanelDefine::EliteCopyPanel);
  Run(1);
  EXPECT_EQ(CurrentGroup(), 611);
  EXPECT_TRUE(DialogueLogic::IsPlaying());
  // The back key may first have to close what lies over the dungeon, so it is pressed up to five
  // times, with 3 s for each closing. The words are left untouched: group and dialogue must end
  // with the panel.
  for (int times = 0; times < 5 && manager->IsPanelOpen(UIPanelDefine::EliteCopyPanel); ++times) {
    ReturnUtil::AndroidReturnLogic();  // from its rules too
    Run(3);
  }
  EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::EliteCopyPanel));
  EXPECT_EQ(CurrentGroup(), 0);
  EXPECT_FALSE(DialogueLogic::IsPlaying());
}

TEST_F(Guided, DialoguesCallBackAndTheLastOneThatWaitsFollows) {
  ExpectError("dialogID = 4711 is not found");
  ExpectError("failed to play [6], [5] is playing");
  ExpectError("failed to play [7], [5] is playing");
  int ended = 0;
  EXPECT_TRUE(DialogueLogic::PlayDialog(5, true, [&] { ++ended; }));
  EXPECT_TRUE(Main::isPause);
  // Both calls give false because 5 is playing, but a refused dialogue may still follow. Of the
  // two it is the later, 7, that plays when 5 has ended.
  EXPECT_FALSE(DialogueLogic::PlayDialog(6, false));
  EXPECT_FALSE(DialogueLogic::PlayDialog(7, false));
  Run(0.1);
  DialogueLogic::GoOn();
  EXPECT_EQ(ended, 0) << "it has two lines";
  DialogueLogic::GoOn();
  EXPECT_EQ(ended, 1);
  // The pause belonged to dialogue 5, and 7 was asked for without one.
  EXPECT_FALSE(Main::isPause);
  EXPECT_TRUE(DialogueLogic::IsPlaying(7));
  DialogueLogic::FinishDialogImmediatly(false);
  EXPECT_FALSE(DialogueLogic::PlayDialog(4711, false, [&] { ++ended; }));
  EXPECT_EQ(ended, 2) << "who waits for an unknown one isn't kept waiting";
}

// Who asks instead of going hears more, and whatever follows the dialogue waits for that.
TEST_F(Guided, AnAnswerInADialogueMayLeadToAnotherDialogue) {
  for (auto& [answer, follows] : {std::pair("choices0", 0), {"choices1", 12}, {"choices2", 13}}) {
    // Counts the callbacks of dialogue 11. With choices0 it comes as soon as the answer is given;
    // with choices1 it is still 0 while 12 plays and becomes 1 when 12 has been clicked away.
    int ended = 0;
    ASSERT_TRUE(DialogueLogic::PlayDialog(11, false, [&] { ++ended; }));
    // Clicks twice on the words with time to spare, which brings the dialogue to its question but
    // not past it.
    Touch(*this, "seconds 5\nclick Global/DialoguePanel/OnWordsClicked\nseconds 5\nclick Global/DialoguePanel/OnWordsClicked");
    EXPECT_TRUE(DialogueLogic::IsPlaying(11)) << "he has to answer";
    Touch(*this, Str("click Global/DialoguePanel/", answer, "\nseconds 5"));
    EXPECT_EQ(DialogueLogic::IsPlaying(), follows > 0) << answer;
    if (follows > 0) {
      EXPECT_TRUE(DialogueLogic::IsPlaying(follows)) << answer;
      EXPECT_EQ(ended, 0);
      Touch(*this, "click Global/DialoguePanel/OnWordsClicked\nseconds 1");
    }
    EXPECT_EQ(ended, 1) << answer;
  }
}

TEST_F(Guided, DialoguesCanContainThePlayersName) {
  ExpectError("The scene has no buildings");
  // Dialogue 1 has three lines: a friend whose name and words contain [a], the place for the
  // player's name, then a line of the player, then one of dialogueType 1, during which the city's
  // panel is hidden.
  Table::LoadCsv("DialogueTemplateVO",
                 "ID,dialogueID,speakerNameID,speakerPhotoID,textID,dialogueType\n"
                 "1,1,Friend of [a],9210010,I know [a].,0\n2,1,,0,It is me.,0\n3,1,,0,Once there was a town.,1\n");
  // The name is changed at the server first and then brought to the screen by the update of the
  // role, since the dialogue reads what the player's side knows.
  servers.As(player, [] { Me().Get<RoleInfoBean>().name = "Ragnhild"; });
  RoleCGMessage::CG_Update_Role(true);
  Main::ChangeGameState(Main::GS_CITY);
  Run(0.5);
  OpenPanel(UIPanelDefine::SceneUIPanelCity);
  auto& city = manager->TryGetPanel(UIPanelDefine::SceneUIPanelCity)->Owner();
  DialogueLogic::PlayDialog(1, false);
  Run(0.5);
  auto* panel = UIPanelManagerGlobal::instance->TryGetPanel(UIPanelDefine::DialoguePanel);
  auto says = [&](const char* name) { return panel->Owner().Descendant(name)->Get<Label>()->text; };
  // The eight letters of Ragnhild are cut to four and dots. Within another name they are coloured
  // as well; as the speaker's own name, below, they are not.
  EXPECT_EQ(says("labelSpeakNameL"), "Friend of [0eed00]Ragn...[-]") << "the plate is small";
  auto* words = panel->Owner().Descendant("dialogueShowCtrl")->Descendant("words")->Get<Label>();
  EXPECT_TRUE(words->text.starts_with("I know")) << words->text;
  DialogueLogic::GoOn();
  EXPECT_EQ(says("labelSpeakNameL"), "Ragn...");
  EXPECT_TRUE(city.Active());
  DialogueLogic::GoOn();
  EXPECT_FALSE(city.Active()) << "nothing is read through the story";
  DialogueLogic::FinishDialogImmediatly(false);
  Run(0.5);
  EXPECT_TRUE(city.Active());
}

TEST_F(Guided, AChapterBeginsWithItsStoryWhenItIsReachedAndNotAtEachLogin) {
  constexpr int story = 11;
  auto isToldAt = [](int wave) {
    RoleDataCenter::UpdataRoleBattleMsg({.maxWave = wave});
    DialogueLogic::PlayWaveOpenDialogue();
    return DialogueLogic::IsPlaying(story);
  };
  // After leaving, the first report is like that of a login: wave 20101 is where the player
  // already stands, so no story is told. Going from 10304 to 20101 then is a step into the chapter
  // during play, and the story begins.
  Session::Leave();
  EXPECT_FALSE(isToldAt(20101));
  EXPECT_FALSE(isToldAt(10304));
  EXPECT_TRUE(isToldAt(20101));
}
TEST_F(Taught, TheWordsOfAnotherMayEndAStep) {
  // The step speaks dialogue 5 itself but ends with event 11 and 601, which comes from dialogue 6.
  // Hearing its own words to the end is therefore not enough.
  Teach("1,200,1,4,,,11,601,3,5,,,,,,,,\n");
  Happens(EnterCity);
  TapThroughDialogue();
  DialogueLogic::PlayDialog(Others, false);
  Run(0.3);
  DialogueLogic::GoOn();
  Run(0.3);
  ExpectNothingIsLeft();
}

TEST_F(Taught, WhatAFightLeavesOpenGoesOnAfterIt) {
  // The state of the fight is set by hand below, so a manager has to exist for whoever asks for
  // the instance.
  LevelManagerBattle::instance = SceneObject::Create("Fight")->Add<LevelManagerBattle>();
  constexpr int fight = 10101, next = 10102;
  // Its result leads on to the city, where a bubble stands beside the finger.
  Main::ChangeGameState(Main::GS_BATTLE_PVE);
  Teach("1,200,1,6,10101,,14,7,2,,,,,,,,,\n2,200,2,9,,,1,10002,0,,,4,,,,,,\n");
  Happens(StartBattle, fight);
  // The fight is already over when step 1 ends, so step 2 has to wait through the result and
  // appear in the city.
  LevelManagerBattle::battleSceneState = EBattleState::END;
  Happens(GamePrologueFinished, 7);
  Main::ChangeGameState(Main::GS_CITY);
  Happens(EnterCity);
  EXPECT_EQ(Shown(), 2);
  EXPECT_TRUE(DialogueLogic::IsPlaying(Bubble));

  // It was won without the step.
  Teach("1,200,1,6,10101,,1,10002,0,,,,,,,,,\n");
  Main::ChangeGameState(Main::GS_BATTLE_PVE);
  Happens(StartBattle, next);
  EXPECT_EQ(Shown(), 0);
  Happens(StartBattle, fight);
  EXPECT_EQ(Shown(), 1);
  Main::ChangeGameState(Main::GS_CITY);
  Happens(EnterCity);
  Main::ChangeGameState(Main::GS_BATTLE_PVE);
  // The same wave opened nothing at first, as the row asks for 10101. Now the step has begun there
  // and was left unfinished, so it comes again in the next fight, whichever that is.
  Happens(StartBattle, next);
  EXPECT_EQ(Shown(), 1);
}

TEST_F(Taught, TheFingerComesOnceABubbleFollowsTheSpeaker) {
  Table::LoadCsv("DialogueTemplateVO",
                 "ID,dialogueID,speakerNameID,speakerPhotoID,textID,dialogueType\n1,5,A,0,One.,0\n2,5,,0,Two.,2\n");
  Teach("1,200,1,4,,,1,10002,0,,1,5,,,,,,\n");
  Happens(EnterCity);
  // Passes the speaker's line. The second line, of dialogueType 2, is a bubble that goes on
  // playing, and the finger must come beside it; the tap then ends both.
  DialogueLogic::GoOn();
  Tap(10002);
  ExpectNothingIsLeft();
}

TEST_F(Taught, AStepThatOnlyWaitsHoldsNothingUp) {
  // What opens by itself in the city.
  Teach("1,200,1,4,,,3,10101,2,,,,,,,,,\n");
  Happens(EnterCity);
  EXPECT_EQ(Shown(), 1);
  EXPECT_FALSE(ReturnUtil::IsSceneCovered());
  // A duel, after which something is to be touched.
  Teach("1,600,1,23,,,11,502,3,5,,,,,,,,\n2,600,2,9,,,1,10011,0,,,,,,,,,\n", skipped, skipped);
  EXPECT_TRUE(LevelManagerPVP::tryOpenGuide(FirstEnterEliteCopyPVP));
  Run(0.1);
  EXPECT_TRUE(LevelManagerPVP::isGuidePlaying());
  TapThroughDialogue();
  // The duel may go on although the second step still waits for a touch at 10011: what holds it up
  // is the talking.
  EXPECT_FALSE(LevelManagerPVP::isGuidePlaying());
  // Whoever has halted the game, while the delay of a step counts its time.
  Table::LoadCsv("BeginnersGuideTemplateVO",
                 "ID,groupID,stepID,openEvent,openArgument2,finishEvent,finishArgument,isPause,isPauseTime\n"
                 "1,200,1,4,1500,1,10002,1,1\n");
  Begin(0, 0);
  // This pause is somebody else's, not the step's own. While the handle is held the waiting step
  // must not cover the scene, and after it is given up the finger has to come as usual.
  auto pause = Main::Pause();
  Happens(EnterCity, 0, 3);
  EXPECT_FALSE(ReturnUtil::IsSceneCovered());
  pause = nullptr;
  Run(2);
  Tap(10002);
}

// The lesson about the first ends when all have been announced. Its bubble stays beside the cards.
TEST_F(Taught, NewFunctionsAreAnnouncedWhileALessonWaitsForThat) {
  ExpectError("The scene has no buildings");
  OpenPanel(UIPanelDefine::SceneUIPanelCity);
  Table::LoadCsv("NewFunctionOpenTemplateVO", "ID\n");
  Teach("1,200,1,27,12,,33,0,2,,,4,,,,,,\n", skipped, skipped);
  // The row opens with 12 alone; 13 adds a second card, which must be gone too before the lesson
  // ends.
  for (int function : {12, 13}) ProcessEvent(NewFunctionOpened, function);
  // Each round gives a card a second to appear and clicks it away. The limit of five lets the test
  // fail at the check below instead of hanging on a card that stays.
  for (int times = 0; times < 5 && HasNewFunctionTipToShow(); ++times) {
    Run(1);
    if (auto* card = manager->TryGetPanel(UIPanelDefine::OpenNewFunctionPanel)) card->Call("OnClick");
  }
  Run(1);
  EXPECT_FALSE(HasNewFunctionTipToShow());
  EXPECT_EQ(CurrentGroup(), 0);
}
}  // namespace
