/*
 * Checks which functions a player may use and how he learns of a new one. Two sources decide: the
 * list of opened functions, which goes when the player leaves, and the operator's switches in
 * FunctionOpenMgr, which stay. A newly opened function is queued in the guide and announced by a
 * panel once the city can be seen. Switches, hideInReview and the game state outlive a test, so
 * the tests that change them set them back.
 */
#include "player/functions.h"

#include "core/localization.h"
#include "guidance/functions/ids.h"
#include "guidance/guide/beginners_guide.h"
#include "player/role_data_center.h"
#include "pve/campaign/ids.h"
#include "scene/game_state.h"
#include "staticdata/shared/functions.h"
#include "tests/playing_screens.h"
#include "ui/ids.h"

namespace {
using namespace RoleDataCenter;

TEST(FunctionGates, AreOpenedByTheServer) {
  Table::LoadAll("sample/tables");
  // Function 13 comes twice, and the first entry counts: it is still open further down although
  // the second says 0.
  FunctionOpenMgr::ReceiveFunctionList({.offOnDataList = {{5, 0}, {601, 0}, {13, 1}, {13, 0}}});
  Session::Leave();
  // These are open even before the server has told anything.
  for (int always : {0, -5, 11, 35, 130, 205, 611}) EXPECT_TRUE(IsFunctionOpened(always)) << always;
  // Closed as long as no list has come. An empty list is enough to open it, as the case {} below
  // shows.
  EXPECT_FALSE(IsFunctionOpened(616));

  struct Case {
    std::vector<int32_t> told;
    int asked;
    bool isOpen;
  };
  // Each list replaces the one before. Function 5 stays closed though it was told, because its
  // switch is off. 601 follows 111 or 22 and not its own number, so being told 601 itself doesn't
  // open it; likewise 93 opens 602 and 13 opens 603.
  for (auto& [told, asked, isOpen] : std::vector<Case>{{{3}, 3, true},
                                                       {{3}, 4, false},
                                                       {{5}, 5, false},
                                                       {{}, 616, true},
                                                       {{111}, 601, true},
                                                       {{22}, 601, true},
                                                       {{601}, 601, false},
                                                       {{93}, 602, true},
                                                       {{13}, 603, true}}) {
    OnOpenedFunctionDataReceived(told);
    EXPECT_EQ(IsFunctionOpened(asked), isOpen) << asked;
  }
  // Adds to the last list, {13}, instead of replacing it.
  OnNewFunctionOpened({4});
  EXPECT_TRUE(IsFunctionOpened(4) && IsFunctionOpened(13)) << "what was open stays so";
  Session::Leave();
  EXPECT_FALSE(IsFunctionOpened(4)) << "the next player's are others";

  // A switch that wasn't in the list isn't added by a change, and a new list begins anew.
  using namespace FunctionOpenMgr;
  // Function 5 was in the list as off and is switched on. Function 6 was not in it, so its 0 is
  // dropped and it doesn't count as off.
  UpdateFunctionOffon({5, 1});
  UpdateFunctionOffon({6, 0});
  EXPECT_FALSE(CheckFunctionOffByGM(5) || CheckFunctionOffByGM(6) || hideInReview);
  // The first list sets hideInReview, and the second, without 9999, doesn't take it back. The
  // switch of 601, off since the first list of this test, is gone with the new ones.
  for (int list : {9999, 7}) ReceiveFunctionList({.offOnDataList = {{list, 1}}});
  EXPECT_TRUE(hideInReview) << "once for the whole run";
  EXPECT_FALSE(CheckFunctionOffByGM(601));
  hideInReview = false;
}

TEST_F(PlayingScreens, AClosedFunctionSaysWhenItOpensAndThenIsAnnounced) {
  NorvikLocalization::LoadLanguageAsset([](bool) { NorvikLocalization::Init(); });
  // Searches every active label in the scene, so it finds the text whichever panel shows it.
  auto reads = [](const std::string& text) {
    for (auto& top : Scene::Tops())
      for (auto* label : top->AllBelow<Label>())
        if (label->Owner().Active() && label->text.find(text) != text.npos) return true;
    return false;
  };
  for (auto* row : NewFunctionTemplateVODataCenter::Rows())
    if (row->openLv > 1 || row->openWave > 0) {
      auto why = NorvikLocalization::Get(row->clickTips);
      EXPECT_TRUE(why.starts_with("Opens ") && why != row->clickTips) << row->ID << ": " << why;
    }

  constexpr int club = 47;
  BeginnersGuideLogic::guide->guideData->step = 998;  // he has learnt all, and not skipped it
  OnOpenedFunctionDataReceived({});
  OpenPanel(UIPanelDefine::MainCityPanel);
  Main::ChangeGameState(Main::GS_CITY);
  // Refusing also puts up the tip, which the label search finds after a short run.
  EXPECT_FALSE(IsFunctionOpenedAndShowTips(club));
  Run(0.3);
  EXPECT_TRUE(reads("Opens at level 15"));
  OnNewFunctionOpened({club});
  Run(1);
  EXPECT_TRUE(IsFunctionOpenedAndShowTips(club));
  // Either panel may make the announcement.
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::OpenNewFunctionPanel) ||
              manager->IsPanelOpen(UIPanelDefine::OpenFunctionShinePanel));
  EXPECT_TRUE(reads(NorvikLocalization::Get("Function_Club")));

  // What the operator has switched off would name a level that the player has long passed, and the treasury nothing at all.
  OnNewFunctionOpened({Functions::Recharge});
  for (int off : {club, int{Functions::Recharge}}) {
    FunctionOpenMgr::ReceiveFunctionList({.offOnDataList = {{off, 0}}});
    EXPECT_FALSE(IsFunctionOpenedAndShowTips(off, true));
    Run(0.3);
    EXPECT_TRUE(reads("Closed for now")) << off;
    // Takes the tip away, or the second round would find the text of the first.
    UIPanelManagerGlobal::Release();
    Run(0.3);
  }
  // An empty list clears the switches, which the next player would otherwise inherit.
  FunctionOpenMgr::ReceiveFunctionList({});
  Main::ChangeGameState(Main::GS_NONE);
}

// What has opened is announced in the city.
struct Announcements : PlayingScreens {
  static constexpr int pets = 94, palace = 95;
  // Also used to come back from a battle, so it sets up everything the city needs each time.
  void EnterCity() {
    BeginnersGuideLogic::guide->guideData->step = 998;
    BeginnersGuideLogic::guide->guideData->eventIdList = {617};  // nobody tells of the pet any more
    OpenPanel(UIPanelDefine::MainCityPanel);
    Main::ChangeGameState(Main::GS_CITY);
    BeginnersGuideLogic::ProcessEvent(EmGuideEvent::EnterCity, 0);
    Run(1);
  }
  bool IsAnnounced() const { return manager->IsPanelOpen(UIPanelDefine::OpenNewFunctionPanel); }
  void TearDown() override {
    Main::ChangeGameState(Main::GS_NONE);
    PlayingScreens::TearDown();
  }
};
TEST_F(Announcements, AnAnnouncementThatIsCutShortComesAgainInTheCity) {
  EnterCity();
  OnNewFunctionOpened({pets});
  Run(1);
  ASSERT_TRUE(IsAnnounced());
  // The click begins to close the announcement, but the panels are released and a battle starts
  // before it is through. The pets must therefore still be in the queue.
  manager->TryGetPanel(UIPanelDefine::OpenNewFunctionPanel)->Call("OnClick");
  Run(0.5);
  UIPanelManagerLocal::Release();
  Main::ChangeGameState(Main::GS_BATTLE_PVE);
  Run(5);
  // Opened during the battle, so it joins the queue behind the pets.
  OnNewFunctionOpened({palace});
  EnterCity();
  for (int left = 2; left > 0; --left) {
    ASSERT_TRUE(IsAnnounced()) << left;
    // The one being shown still counts: 2 at the first announcement and 1 at the second. An entry
    // leaves the queue only when its announcement has ended.
    EXPECT_EQ(BeginnersGuideLogic::guide->openedNewFunctionQueue.size(), left);
    manager->TryGetPanel(UIPanelDefine::OpenNewFunctionPanel)->Call("OnClick");
    Run(5);
  }
  EXPECT_FALSE(IsAnnounced());
}
TEST_F(Announcements, WaitUntilThePlayerHasSeenWhatHisHeroesFound) {
  EnterCity();
  // The list of rewards may be empty, since the open panel alone holds the announcement back.
  OpenPanel(UIPanelDefine::FbIdleRewardPanel, std::vector<RewardData>());
  OnNewFunctionOpened({pets});
  Run(3);
  EXPECT_FALSE(IsAnnounced());
  manager->ClosePanel(UIPanelDefine::FbIdleRewardPanel);
  Run(1);
  EXPECT_TRUE(IsAnnounced());
}

TEST_F(PlayingScreens, AnAnnouncementWaitsUntilTheCityIsSeen) {
  BeginnersGuideLogic::guide->guideData->step = 998;
  BeginnersGuideLogic::guide->guideData->eventIdList = {617};  // nobody tells of the pet any more
  OpenPanel(UIPanelDefine::MainCityPanel);
  Main::ChangeGameState(Main::GS_CITY);
  // Covers the city, so the announcement has to wait although the game state is already GS_CITY.
  OpenPanel(UIPanelDefine::TASKPANEL);
  constexpr int pets = 94;
  OnNewFunctionOpened({pets});
  Run(2);
  EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::OpenNewFunctionPanel));
  manager->ClosePanel(UIPanelDefine::TASKPANEL);
  Run(1);
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::OpenNewFunctionPanel));
  Main::ChangeGameState(Main::GS_NONE);
}
}  // namespace
