/*
 * Plays the mineral map as one player: he seizes mines, robs others, takes helpers, is attacked
 * and is paid by mail. Requests are answered only after time has run, and the answers land in the
 * shared mining->told, from which the tests read. What happens on the server meanwhile is seen
 * after another look at the map, and a value needed beyond that look is copied first. Refusals and
 * outdated views are made by switching the servers' refusal on or by changing the client's copy of
 * the map.
 */
#include "world/mines/mining_map.h"

#include "battle/duel/pvp_data_center.h"
#include "core/localization.h"
#include "core/text.h"
#include "hero/lineup/common_formation.h"
#include "player/role_data_center.h"
#include "pvp/ids.h"
#include "servers/hero/heroes.h"
#include "social/mail/mail_data_center.h"
#include "tests/playing_duels.h"
#include "tests/touching.h"
#include "ui/countdown.h"
#include "ui/ids.h"
#include "ui/super_grid.h"
#include "ui/tabs.h"
#include "world/mines/ids.h"

using namespace MineralDataCenter;

namespace {
struct MiningPlaying : PlayingDuels {
  void SetUp() override {
    PlayingDuels::SetUp();
    LookAt(1);
    // The helpers below dereference told without asking, so a map that never came has to end the
    // test here.
    ASSERT_TRUE(mining->told);
  }
  void LookAt(int page) {
    Refresh(page);
    Run(0.3);
  }
  // The map is asked for again at the end, on the page that is shown, so checks after it see what
  // these minutes have brought.
  void Wait(int minutes) {
    Playing::Run(minutes * 60, 60);
    LookAt(mining->curPage);
  }
  // The reference points into the present map and is good only until the next answer replaces it.
  // Tests that need the mine for longer copy it. With no such mine the exception fails the test.
  const MineralBean& First(bool held) {
    for (auto& mine : mining->told->MineralMapBeanList.MineralList)
      if (mine.IsHeld() == held) return mine;
    throw std::logic_error("there is no such mine on the page");
  }
  void TakeFreeMine() {
    Seize(First(false).ID, false);
    Run(0.3);
    // A failed ASSERT leaves only this method and not the test that called it, though the test is
    // still marked as failed.
    ASSERT_TRUE(MyMineral().IsMine());
  }
  int Paid() {  // by mail
    EmailCGMessage::CG_Get_EmailList(true);
    Run(0.3);
    auto box = MailDataCenter::mails->mailList.value();
    auto pay = std::ranges::find_if(box, [](auto& mail) { return mail->title == "Mail_Mineral_Title"; });
    // No such mail counts as nothing paid. Otherwise the first reward of the first mail found is
    // the pay.
    return pay == box.end() ? 0 : (*pay)->rewardDataList.at(0).rewardCount;
  }
  std::vector<RoleFightBean> Reports() {  // of attacks on the player's mine
    static std::vector<RoleFightBean> told;
    // The list is static because the lambda captures nothing. Emptied first, it stays empty when
    // no answer comes, instead of giving the reports of an earlier call.
    told.clear();
    DynamicDataCenter::RemoveDataMark(EmDataType::MineralBattleReportData);
    DynamicDataCenter::RequestData(EmDataType::MineralBattleReportData,
                                   DynamicDataCenter::DataReceiveDelegate([](const Args& args) {
                                     if (!args.empty()) told = args.Get<std::vector<RoleFightBean>>(0);
                                   }));
    RequestByType(RT_ReportList);
    Run(0.3);
    return told;
  }
  // Serves both sides of a fight: the player can win with these heroes when he attacks, and nobody
  // takes his mine from him while they guard it.
  void Strengthen() {
    servers.As(player, [] {
      for (auto& hero : Me().Get<OwnedHeroes>().heroes) {
        hero.lv = 80;
        FollowTables(hero);
      }
    });
  }
};

// A new mine is celebrated once, another one has to wait, and diamonds end the wait.
TEST_F(MiningPlaying, AfterTakingAMineTheNextOneCostsAWaitOrDiamonds) {
  TakeFreeMine();
  EXPECT_TRUE(mining->newMineralGet);
  int mine = MyMineral().ID, diamonds = RoleDataCenter::Resources().diamond;
  Seize(First(false).ID, false);
  Run(0.3);
  EXPECT_EQ(MyMineral().ID, mine);
  // Read before paying, because NextClear names the next and higher price afterwards.
  int price = NextClear()->refreshCost;
  RequestByType(RT_ClearSeizeCoolDown);
  Run(0.3);
  EXPECT_EQ(RoleDataCenter::Resources().diamond, diamonds - price);
  EXPECT_GT(NextClear()->refreshCost, price);
  TakeFreeMine();
  EXPECT_NE(MyMineral().ID, mine);
}

// The window names the price, and stays while nothing has changed.
TEST_F(MiningPlaying, PayingToEndTheWaitTakesTheChosenMine) {
  TakeFreeMine();
  servers.As(player, [] { Give({ItemKinds::Diamond, 0, 100}); });
  LookAt(1);
  auto chosen = First(false);
  int diamonds = RoleDataCenter::Resources().diamond, price = NextClear()->refreshCost;
  OpenPanel(UIPanelDefine::MineralInfoPanel, chosen);
  Touch(*this,
        Str("seconds 1\nclick City/MineralInfoPanel/seizeBtn\nseconds 1\nexpect City/MineralClearCDPanel/costNum ", price));
  // The first click is refused, and the panel has to stay so that the second can succeed. In the
  // end the price is gone once, so the refused try has cost nothing.
  servers.Refuse(1);
  Touch(*this, "click City/MineralClearCDPanel/sureBtn\nseconds 1\nclick Global/UILogPanel/OKBtn\nseconds 1");
  servers.Refuse(0);
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::MineralClearCDPanel));
  Touch(*this, "click City/MineralClearCDPanel/sureBtn\nseconds 1");
  EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::MineralClearCDPanel));
  EXPECT_EQ(RoleDataCenter::Resources().diamond, diamonds - price);
  EXPECT_EQ(MyMineral().ID, chosen.ID);
}

// As with a server that takes only a part of the rest away.
Routine KeepResting() {
  co_await Until([] {
    auto& rest = mining->told->endOccupSucTime;
    if (rest.IsOver()) rest = 60'000;
    return false;
  });
}
TEST_F(MiningPlaying, NothingIsSeizedWhileTheRestGoesOnAfterItWasPaidFor) {
  TakeFreeMine();
  int mine = MyMineral().ID, diamonds = RoleDataCenter::Resources().diamond, price = NextClear()->refreshCost;
  OpenPanel(UIPanelDefine::MineralInfoPanel, First(false));
  // It has to run before the clicks, so that the rest is back as soon as the payment has ended it.
  // The diamonds are gone then, but the panel stays open and the mine is not changed.
  auto resting = KeepResting();
  Touch(*this, "seconds 1\nclick City/MineralInfoPanel/seizeBtn\nseconds 1\nclick City/MineralClearCDPanel/sureBtn\nseconds 1");
  resting.Stop();
  EXPECT_EQ(RoleDataCenter::Resources().diamond, diamonds - price);
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::MineralClearCDPanel));
  EXPECT_EQ(MyMineral().ID, mine);
}

TEST_F(MiningPlaying, WeakAndStrongHoldersHaveDifferentColoursBeforeTheFirstFight) {
  constexpr int64_t weak = 10, strong = 1'000'000;
  EXPECT_NE(GetColorByFight(false, weak), GetColorByFight(false, strong));
}

TEST_F(MiningPlaying, GrabbingTakesAPartOfWhatAMineHasEarned) {
  Strengthen();
  // A copy, since the grab and the next look replace the map, and the old loot and the holder's
  // old gold are needed for the sums below.
  auto before = First(true);
  ASSERT_GT(before.lootGold, 0);
  int gold = RoleDataCenter::Resources().gold;
  Grab(before.ID);
  Run(0.3);
  ASSERT_TRUE(PvpDataCenter::IsWon());
  EXPECT_EQ(RoleDataCenter::Resources().gold, gold + before.lootGold);
  LookAt(1);
  auto& after = *FindBean(before.ID);
  EXPECT_EQ(after.lootGold, 0);
  EXPECT_FALSE(after.beLootTime.IsOver());
  // The loot comes out of what the holder had received; no gold is made by the robbery.
  EXPECT_EQ(after.mainMineralMaster.receieveGold, before.mainMineralMaster.receieveGold - before.lootGold);
  EXPECT_EQ(mining->told->lootTimes, 1);
}

// The player's mine is noticed: somebody wants to help, and later somebody comes to rob it.
TEST_F(MiningPlaying, AMineDrawsHelpersAndRobbers) {
  TakeFreeMine();
  Wait(5);
  ASSERT_FALSE(MyMineral().applications.empty());
  int64_t helper = MyMineral().applications[0].roleId;
  auto* panel = OpenPanel(UIPanelDefine::MineralInfoPanel, MyMineral());
  constexpr int requests = 6;
  panel->Owner().GetBelow<UITabCtrl>()->SelectTab(requests);
  Run(0.3);
  // The first cell is pressed twice, 0.2 seconds apart. The second press must neither be sent as
  // another request, which the server would refuse with a message, nor add a second helper.
  for (int touch = 0; touch < 2; ++touch) {  // the second one meets a line that fades
    for (auto* list : panel->Owner().AllBelow<UISuperGrid>()) list->Cells().at(0)->Call("OnAccept");
    Run(0.2);
  }
  Run(1);
  EXPECT_FALSE(UIPanelManagerGlobal::instance->IsPanelOpen(UIPanelDefine::UILogPanel)) << "a refusal";
  EXPECT_TRUE(MyMineral().applications.empty());
  ASSERT_EQ(MyMineral().subMineralMasterList.size(), 1u);
  EXPECT_EQ(MyMineral().subMineralMasterList[0].roleId, helper);
  Wait(20);
  int earned = MyMineral().mainMineralMaster.receieveGold;
  Kick(MyMineral().ID, helper);
  Run(0.3);
  EXPECT_TRUE(MyMineral().subMineralMasterList.empty());
  EXPECT_GE(MyMineral().mainMineralMaster.receieveGold, earned) << "what he has helped to earn stays";

  // Two hours in steps of a quarter, which is time enough for robbers to come.
  for (int i = 0; i < 8; ++i) Wait(15);
  auto reports = Reports();
  ASSERT_FALSE(reports.empty());
  EXPECT_GE(reports[0].status, RoleFightBean::Grabbed);
  WatchBattleReport(reports[0].battlefieId);
  Run(0.3);
  EXPECT_EQ(PvpDataCenter::duel->leftInfo.name, RoleDataCenter::Info().name);
  // The duel shows the player on the left although he was the one attacked, so it is won exactly
  // when the report says that the grab failed.
  EXPECT_EQ(PvpDataCenter::IsWon(), reports[0].status == RoleFightBean::GrabFailed);

  // Statuses below Grabbed are attempts on the mine itself, those from Grabbed on are attempts on
  // its gold. The lambda searches reports by reference, so it sees the list that the loop below
  // fetches anew.
  auto triedToSeize = [&] {
    return std::ranges::find_if(reports, [](auto& one) { return one.status < RoleFightBean::Grabbed; });
  };
  for (int i = 0; i < 5 && triedToSeize() == reports.end(); ++i) {
    Wait(15);
    reports = Reports();
  }
  ASSERT_NE(triedToSeize(), reports.end()) << "nobody wants the mine itself";
  EXPECT_EQ(MyMineral().IsMine(), triedToSeize()->status == RoleFightBean::SeizeFailed);
}

TEST_F(MiningPlaying, NobodyTakesAnythingFromTheDragonsHoard) {
  constexpr int hoard = 4, itsPage = 3;
  // Gives the ID of the hoard on the page, or 0 while no mine there has this template.
  auto free = [&] {
    auto& mines = mining->told->MineralMapBeanList.MineralList;
    auto mine = std::ranges::find(mines, hoard, &MineralBean::templateId);
    return mine == mines.end() ? 0 : mine->ID;
  };
  LookAt(itsPage);
  // At most 100 minutes. If the hoard never shows up, 0 is seized below and the check for a mine
  // of his own fails.
  for (int i = 0; i < 50 && free() == 0; ++i) Wait(2);  // it changes
  Seize(free(), false);
  for (int i = 0; i < 7; ++i) Wait(15);
  ASSERT_TRUE(MyMineral().IsMine());
  EXPECT_TRUE(Reports().empty());
}

TEST_F(MiningPlaying, NobodyWorksWhileTheMountainShakes) {
  auto* panel = OpenPanel(UIPanelDefine::MineralPanel);
  auto* mask = panel->Owner().Descendant("bigEvtMask");
  // Two hours end within the shaking and one minute more ends it, so longer waits before this line
  // would miss it.
  Wait(120);
  EXPECT_TRUE(mask->Active());
  Seize(First(false).ID, false);
  Run(0.3);
  EXPECT_EQ(MyMineral().ID, 0);
  Wait(1);
  EXPECT_FALSE(mask->Active());
  TakeFreeMine();
}

// It is told as sent only once the server has taken it.
TEST_F(MiningPlaying, ARequestMayBeRefused) {
  // Any label with the success text counts, so the one from the first request has to be gone
  // before the second. The wait between them sees to that too.
  auto isToldAsSent = [&] {
    Request(First(true).ID, "May I?");
    Run(0.3);
    auto labels = UIPanelManagerGlobal::instance->Owner().AllBelow<Label>();
    return std::ranges::count(labels, NorvikLocalization::Get("MineralRequestSuccess"), &Label::text) > 0;
  };
  EXPECT_TRUE(isToldAsSent());
  Wait(3);  // until the player may ask again
  // With a mine of his own the player may not ask to help elsewhere, which is what makes the
  // server refuse.
  TakeFreeMine();
  EXPECT_FALSE(isToldAsSent());
  Touch(*this, "expect Global/UILogPanel " + NorvikLocalization::Get("Mine_HasOne"));
}

// Whoever comes too late sees then who was faster.
TEST_F(MiningPlaying, ARefusalBringsThePresentMap) {
  int held = First(true).ID;
  auto& seen = mining->told->MineralMapBeanList.MineralList;
  // The holder is removed from the client's map only. The server still knows him, refuses the
  // seizure, and the map has to show him again.
  std::ranges::find(seen, held, &MineralBean::ID)->mainMineralMaster = {};
  Seize(held, false);
  Run(0.3);
  EXPECT_TRUE(FindBean(held)->IsHeld());
  EXPECT_EQ(MyMineral().ID, 0);
}

TEST_F(MiningPlaying, AnOpenMineIsAskedForUntilTheServerSaysWhatBecameOfIt) {
  int held = First(true).ID;
  auto& seen = *std::ranges::find(mining->told->MineralMapBeanList.MineralList, held, &MineralBean::ID);
  seen.mainMineralMaster.roleName = "Whoever was here before";
  // The time runs out during the second Run, while the server refuses. The panel has to ask again
  // after that, and the false name disappears only when an answer has come.
  seen.getOutTime = 3000;
  OpenPanel(UIPanelDefine::MineralInfoPanel, seen);
  Run(2);
  servers.Refuse(1);
  Run(2);
  servers.Refuse(0);
  Run(6);
  EXPECT_NE(FindBean(held)->mainMineralMaster.roleName, "Whoever was here before");
}

// The mine of somebody who attacked the player opens with the time until he leaves it, also when the map shows another page and
// is some minutes old.
TEST_F(MiningPlaying, RevengeLeadsToTheOthersMine) {
  constexpr int64_t minutes = 5;
  // A copy, because the map turns to page 2 below. Its countdown goes on by itself, so after five
  // minutes it can still be compared with the one in the panel.
  auto mine = First(true);
  LookAt(2);
  Playing::Run(minutes * 60, 60);
  Revenge(mine.mainMineralMaster.roleId);
  Run(0.3);
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::MineralInfoPanel));
  auto* leaves = manager->Owner().Descendant("leaveTime")->Get<UICountDownTimer>();
  EXPECT_NEAR(static_cast<double>(leaves->Left()), static_cast<double>(mine.getOutTime.Left()), 20'000);
  Revenge(Session::roleKey);  // who has none
  Touch(*this, "expect Global/UILogPanel " + NorvikLocalization::Get("Mine_HasNone"));
}

// When the vein is exhausted everybody leaves, and what was earned comes by mail.
TEST_F(MiningPlaying, WorkThatIsOverIsPaid) {
  Strengthen();  // nobody takes it before
  TakeFreeMine();
  int earns = 0;
  for (int i = 0; i < 30 && MyMineral().ID != 0; ++i) {
    // Noted before each wait, so at the end it is the last amount seen while the mine was still
    // his. More may have come since, hence at least this much by mail.
    earns = MyMineral().mainMineralMaster.receieveGold;
    Wait(20);
  }
  EXPECT_EQ(MyMineral().ID, 0);
  EXPECT_GT(earns, 0);
  EXPECT_GE(Paid(), earns);
}
TEST_F(MiningPlaying, AnAbsentMinerIsPaidUntilHisVeinWasExhausted) {
  TakeFreeMine();
  auto mine = MineralTemplateVODataCenter::GetTemplateVO(MyMineral().templateId);
  auto pay = MineralRewardItemTemplateVODataCenter::GetTemplateVO(mine->mineralRewardId);
  Playing::Run(3 * 86400, 3600);
  // Loading the role alone has to bring the pay, as the map is looked at only after the check.
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  // The pay periods in the vein's whole life, times what one of them pays. The three days of
  // absence don't count beyond that.
  EXPECT_EQ(Paid(), mine->productMaxTime / pay->rewardTime * pay->clientDisplay) << "before he looks at the map";
  LookAt(1);
  EXPECT_EQ(MyMineral().ID, 0);
  EXPECT_GT(First(true).lootGold, 0) << "others have gone on working";
}
}  // namespace
