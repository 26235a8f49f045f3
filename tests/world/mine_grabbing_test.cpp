/*
 * Sends the player's mine requests, lets time run until the answers are in, and compares the page
 * the client then holds with what was won, earned or lost. The page is only as new as the last
 * answer, so a test has to look again before it checks what the server has changed. Some tests
 * send the messages directly, others click through the panels, and a few hand the client an answer
 * of their own to make its view differ from the server's. The last test checks the output formula
 * alone.
 */
#include "world/mine_grabbing/grab_mine.h"

#include "battle/duel/pvp_data_center.h"
#include "core/localization.h"
#include "player/role_data_center.h"
#include "player/stamina.h"
#include "servers/hero/heroes.h"
#include "servers/pvp/duel.h"
#include "staticdata/static_data_center.h"
#include "tests/playing_duels.h"
#include "tests/touching.h"
#include "ui/ids.h"
#include "ui/message_box.h"
#include "world/mine_grabbing/ids.h"

using namespace GrabMineDataCenter;

namespace {
struct GrabbingPlaying : PlayingDuels {
  void SetUp() override {
    PlayingDuels::SetUp();
    // Page() dereferences the client's current message, so a first page has to arrive before the
    // body of a test runs.
    Look();
  }
  void Look() {
    MineCGMessage::CG_Tab_Data(1, 1, true);
    Run(0.3);
  }
  const GC_Tab_Data_Msg& Page() { return *grabbing->CurrentMineMsg; }
  // The page lists the mines that are held, so a row of the tables that it doesn't name is free.
  // The result is 0 when all are held, and it is as old as the last Look.
  int Free() {
    for (auto& row : StaticDataCenter::GetMineDataByPageAndArea(1, MineAreaType::NormalArea))
      if (std::ranges::count(Page().mineList, row->ID, &MineData::mineId) == 0) return row->ID;
    return 0;
  }
  // Success isn't checked here, since some tests expect a refusal. It looks again at the end, so
  // MineIn and Free can be used right after it.
  void Take(int mine) {
    MineCGMessage::CG_Mine_Occupy(mine, true);
    Run(0.3);
    Look();
  }
};

TEST_F(GrabbingPlaying, AMineCostsStaminaAndBringsOre) {
  int mine = Free(), stamina = RoleDataCenter::GetStrength().value;
  auto row = mineTemplateVODataCenter::GetTemplateVO(mine);
  Take(mine);
  EXPECT_EQ(MineIn(MineAreaType::NormalArea), mine);
  EXPECT_EQ(MineIn(MineAreaType::GoldArea), 0);
  EXPECT_EQ(RoleDataCenter::GetStrength().value, stamina - row->cost.count);
  // The page was renewed by the first Take, so Free names another mine here. The player holds one
  // in this area already, and the first one has to stay his only entry.
  Take(Free());  // one in each area
  EXPECT_EQ(MineIn(MineAreaType::NormalArea), mine);
  EXPECT_EQ(Page().infoList.size(), 1u);

  constexpr int minutes = 30;
  Playing::Run(minutes * 60, 60);
  MineCGMessage::CG_Mine_GiveUp(mine, true);
  Run(0.3);
  // The lower bound is 30 minutes at the plain rate: the three zeros stand for no helpers, no
  // event and no club.
  EXPECT_GE(RoleDataCenter::Resources().mineral,
            minutes * OutputOf(*row, StaticDataCenter::GetProduceDataByID(1)->produceunittimenum, 0, 0, 0));
  Look();
  EXPECT_EQ(MineIn(MineAreaType::NormalArea), 0);
}

TEST_F(GrabbingPlaying, BeatingAMinesHolderWinsTheMineAndAPartOfItsOre) {
  // The rest of the test needs a won fight, so the player's heroes are raised before the attack.
  servers.As(player, [] {
    for (auto& hero : Me().Get<OwnedHeroes>().heroes) {
      hero.lv = 80;
      FollowTables(hero);
    }
  });
  // A copy, because later answers replace the page while the output from before the fight is still
  // needed as the upper bound of the loot.
  auto held = Page().mineList.at(0);
  MineCGMessage::CG_Mine_Loot(held.mineId, true);
  Run(0.3);
  ASSERT_TRUE(PvpDataCenter::IsWon());
  EXPECT_GT(RoleDataCenter::Resources().mineral, 0);
  EXPECT_LT(RoleDataCenter::Resources().mineral, held.outPut);
  Look();
  EXPECT_EQ(MineIn(MineAreaType::NormalArea), held.mineId);
}

// The player looks at a free mine, and somebody else takes it.
TEST_F(GrabbingPlaying, AMineTakenMeanwhileIsShownWithItsNewHolder) {
  int held = Page().mineList.at(0).mineId;
  OpenPanel(UIPanelDefine::GrabMineDetailPanel, held);
  Run(0.5);
  // This answer names no holder and is handed to the client directly, so the open panel offers the
  // mine as free while the server still knows who holds it. The click on btnGrabEmpty then meets
  // the refusal, and afterwards the button for a held mine has to be there.
  GetSingleMineData({.mineId = held});
  Touch(*this, "click City/GrabMineDetailPanel/btnGrabEmpty\nclick Global/UILogPanel/logPanelType01/Sure\nseconds 0.5");
  EXPECT_TRUE(manager->Owner().Descendant("btnGrab")->Active());
}

// Somebody has taken his mine since he looked at the page.
// Each minute brings its holder more, which is asked for while the player looks.
TEST_F(GrabbingPlaying, AMineIsAskedForWhileItIsSeen) {
  int answers = 0;
  // The count hangs on an object of its own and not on the panel, because it has to go on after
  // the panel is closed.
  auto* listener = SceneObject::Create("listener")->Add<Label>();
  DynamicDataCenter::RequestData(EmDataType::GetOneMine_Data, {HandleBase(listener), {}, [&](const Args&) { ++answers; }}, false);
  ASSERT_FALSE(Page().mineList.empty());
  auto* mine = OpenPanel(UIPanelDefine::GrabMineDetailPanel, Page().mineList[0].mineId);
  for (bool isSeen : {true, false}) {
    if (!isSeen) mine->ClosePanel();
    // Answers that are still under way when the panel opens or closes come in during this second,
    // before the count is taken. Without it a late one could pass for a new request in the second
    // round.
    Run(1);
    int before = answers;
    // With a request each minute, 150 seconds are enough for at least one while the panel is open.
    // Once it is closed the count has to stand still.
    Run(150, 0.5);
    EXPECT_EQ(answers > before, isSeen);
  }
}

TEST_F(GrabbingPlaying, ALostMineCanBeFoughtForAtOnceFromItsPageAndFromTheLog) {
  // Two copies of the page: in now the robber holds the first mine, in before the player is still
  // named as its owner. Each call of fights starts by giving the client the second one, so both
  // ways to the fight begin from the same outdated page.
  auto now = Page(), before = now;
  auto& robber = now.mineList.at(0);
  before.infoList = {{.mineId = robber.mineId, .status = MyMineInfo::OwnererStatus}};
  auto fights = [&](const char* panel, const Args& args, const std::string& touch) {
    GetCurrentMinePageData(before);
    // The opponent's name is emptied first and is filled again only by a new duel, so a name at
    // the end means that the touch has led to a fight. Without this the second call would see the
    // name from the first.
    PvpDataCenter::duel->rightInfo.name.clear();
    OpenPanel(panel, args);
    Run(1);
    if (panel == UIPanelDefine::GrabMineMessagePanel)
      ReceiveGrabMineMsg({.type = MineCGMessage::Mine,
                          .logList = {{.handelUid = robber.uid,
                                       .type = MineLogData::TYPE_OWNER,
                                       .status = MineLogData::STATUES_PICK_BE_PICKED,
                                       .result = 1,
                                       .mineId = robber.mineId}}});
    Touch(*this, "click " + touch + "\nseconds 0.5");
    manager->ClosePanel(panel);
    return !PvpDataCenter::duel->rightInfo.name.empty();
  };
  EXPECT_TRUE(fights(UIPanelDefine::GrabMineDetailPanel, Args::Of(robber.mineId), "City/GrabMineDetailPanel/btnGrab"));
  EXPECT_TRUE(fights(UIPanelDefine::GrabMineMessagePanel, {}, "City/GrabMineMessagePanel/grid/0/fightBtn"));
}

TEST_F(GrabbingPlaying, HelpersEarnAShareAndCanBeSentAway) {
  int helped = Page().mineList.at(0).mineId;
  MineCGMessage::CG_Mine_Help(helped, true);
  Run(0.3);
  Look();
  EXPECT_EQ(MineIn(MineAreaType::NormalArea), helped);
  Playing::Run(1800, 60);
  MineCGMessage::CG_Mine_Helper_GiveUp(helped, true);
  Run(0.3);
  Look();
  // Read after the helper has left, as it is the leaving that pays his share.
  int share = RoleDataCenter::Resources().mineral;
  EXPECT_GT(share, 0);
  EXPECT_EQ(MineIn(MineAreaType::NormalArea), 0);

  int own = Free();
  Take(own);
  Playing::Run(600, 60);
  Look();
  // The callback holds a share of this message, so the message lives as long as the callback does,
  // even past the end of the test. Each answer overwrites it, which lets the same callback serve
  // both requests below.
  auto told = std::make_shared<GC_Mine_Data_Msg>();
  DynamicDataCenter::RequestData(EmDataType::GetOneMine_Data, {HandleBase(manager), {}, [told](const Args& args) {
                                                                 if (!args.empty()) *told = args.Get<GC_Mine_Data_Msg>(0);
                                                               }});
  MineCGMessage::CG_Mine_Data(own, true);
  Run(0.3);
  ASSERT_EQ(told->helperList.size(), 1u);

  // What a helper adds to a small mine is less than one ore a minute.
  Playing::Run(1800, 60);
  Look();
  // OutputOf gives whole ore, so a fraction would be lost each minute. With the unit taken 100
  // times the plain rate keeps two decimals, and the mine's output is multiplied by 100 as well to
  // match. What is left over is the helper's part.
  constexpr int parts = 100;
  auto mine = std::ranges::find(Page().mineList, own, &MineData::mineId);
  ASSERT_NE(mine, Page().mineList.end());
  EXPECT_GT(mine->outPut * parts, mine->time / 60 *
                                      OutputOf(*mineTemplateVODataCenter::GetTemplateVO(own),
                                               StaticDataCenter::GetProduceDataByID(1)->produceunittimenum * parts, 0, 0, 0));

  // The helper's uid comes from the answer received before. Another one has to be asked for after
  // the kick, since told changes only when an answer arrives.
  MineCGMessage::CG_Mine_Kick(told->helperList[0].uid, own, true);
  MineCGMessage::CG_Mine_SetTime(own, 2, true);
  Run(0.3);
  MineCGMessage::CG_Mine_Data(own, true);
  Run(0.3);
  EXPECT_EQ(told->setTime, 2);
  EXPECT_TRUE(told->helperList.empty());
}

// As its holder or as a helper: he is told what he himself has earned, and that is what he gets.
TEST_F(GrabbingPlaying, LeavingAMinePaysWhatTheWindowHasNamed) {
  // The texts have to be loaded first, because the window's sentence is compared with the
  // localized one further down.
  NorvikLocalization::LoadLanguageAsset([](bool) { NorvikLocalization::Init(); });
  for (bool helps : {false, true}) {
    // The ore is read anew in each round, so what the holder was paid in the first doesn't count
    // for the helper in the second.
    int mine = helps ? Page().mineList.at(0).mineId : Free(), before = RoleDataCenter::Resources().mineral;
    if (helps) MineCGMessage::CG_Mine_Help(mine, true);
    helps ? Run(0.5) : Take(mine);
    Playing::Run(1800, 60);
    Look();
    OpenPanel(UIPanelDefine::GrabMineDetailPanel, mine);
    Touch(*this, "seconds 1\nclick City/GrabMineDetailPanel/cancelBtn\nseconds 1");
    // The sentence is taken while the window is still open, before OK is clicked. The amount paid
    // is known only afterwards, as the difference in ore, and the sentence has to end with exactly
    // that.
    auto told = UIPanelManagerGlobal::instance->TryGetPanelCtrl<UILogPanel>(UIPanelDefine::UILogPanel)->Shown().logText->text;
    Touch(*this, "click Global/UILogPanel/OKBtn\nseconds 1");
    int earned = RoleDataCenter::Resources().mineral - before;
    EXPECT_GT(earned, 0) << helps;
    EXPECT_TRUE(told.ends_with(NorvikLocalization::Get("GrabMineDetail_Earned", earned))) << told << " but got " << earned;
    Look();
    EXPECT_EQ(MineIn(MineAreaType::NormalArea), 0);
    manager->ClosePanel(UIPanelDefine::GrabMineDetailPanel);
  }
}

// Never fewer hours than he has held it.
TEST_F(GrabbingPlaying, AMineIsKeptForTheHoursThatWereChosen) {
  constexpr int hour = 3600;
  int mine = Free(), kept = 0;
  Take(mine);
  DynamicDataCenter::RequestData(EmDataType::GetOneMine_Data, {HandleBase(manager), {}, [&](const Args& args) {
                                                                 if (!args.empty()) kept = args.Get<GC_Mine_Data_Msg>(0).setTime;
                                                               }});
  struct {
    // held is in seconds, less and more are clicks on the two buttons, and chosen is the hours the
    // server should keep. The limits show in the second case, where six clicks down end at 1, and
    // in the last, where thirty clicks up end at 24.
    int held, less, more, chosen;
  } cases[] = {{100, 0, 2, 7}, {100, 6, 0, 1}, {2 * hour - 1, 6, 0, 1}, {3 * hour + 100, 3, 0, 4}, {3 * hour + 100, 0, 30, 24}};
  for (auto& one : cases) {
    // Only the panel is told how long the mine was held. The player has really had it since Take,
    // so one mine serves all the cases.
    OpenPanel(UIPanelDefine::GrabMineSetTimePanel, GC_Mine_Data_Msg{.mineId = mine, .time = one.held}, 0);
    std::string touches = "seconds 0.5\n";
    for (int i = 0; i < one.less; ++i) touches += "click City/GrabMineSetTimePanel/ReduceBtnUsp\n";
    for (int i = 0; i < one.more; ++i) touches += "click City/GrabMineSetTimePanel/AddBtnUsp\n";
    Touch(*this, touches + "click City/GrabMineSetTimePanel/OnSetReceiveMineBtnClick\nseconds 0.5");
    // The server is asked for the mine again, so that kept is what it has stored and not what the
    // panel shows.
    MineCGMessage::CG_Mine_Data(mine, true);
    Run(0.5);
    EXPECT_EQ(kept, one.chosen) << one.held << " seconds held";
  }
}

TEST_F(GrabbingPlaying, AMineIsPaidForTheChosenHoursHoweverLateItsHolderLooks) {
  int mine = Free();
  Take(mine);
  MineCGMessage::CG_Mine_SetTime(mine, 1, true);
  Run(0.3);
  // Ten hours go by without a Look, so the client still believes that it holds the mine when it
  // gives it up.
  Playing::Run(10 * 3600, 60);
  MineCGMessage::CG_Mine_GiveUp(mine, true);  // he hasn't seen yet that it is over
  Run(0.3);
  EXPECT_FALSE(UIPanelManagerGlobal::instance->IsPanelOpen(UIPanelDefine::UILogPanel)) << "nobody was faster";
  Look();
  EXPECT_EQ(MineIn(MineAreaType::NormalArea), 0);
  int each = OutputOf(*mineTemplateVODataCenter::GetTemplateVO(mine), StaticDataCenter::GetProduceDataByID(1)->produceunittimenum,
                      0, 0, 0);
  // Exactly one hour of the ten is paid: 60 minutes at the plain rate.
  EXPECT_EQ(RoleDataCenter::Resources().mineral, 60 * each);
}

// The others want it too, and who was robbed can read of it.
TEST_F(GrabbingPlaying, AMineHeldForADayIsRobbedAndTheLogTellsOfIt) {
  Take(Free());
  // It stops at the first hour in which the mine is gone. If nobody has come after 23 hours, the
  // check below fails.
  for (int hour = 0; hour < 23 && MineIn(MineAreaType::NormalArea) != 0; ++hour) {
    Playing::Run(3600, 60);
    Look();
  }
  ASSERT_EQ(MineIn(MineAreaType::NormalArea), 0);
  // The delegate's lambda captures nothing, so what it writes to has to be static. It therefore
  // outlives the test and is emptied first.
  static std::vector<MineLogData> log;
  log.clear();
  DynamicDataCenter::RequestData(EmDataType::GrabMyMail, DynamicDataCenter::DataReceiveDelegate([](const Args& args) {
                                   if (!args.empty()) log = args.Get<GC_Mine_MyLog_Msg>(0).logList;
                                 }));
  MineCGMessage::CG_Mine_LogData(MineCGMessage::Mine, true);
  Run(0.3);
  auto robbed = std::ranges::find(log, 1, &MineLogData::result);
  ASSERT_NE(robbed, log.end());
  EXPECT_GT(robbed->videoId, 0);
  EXPECT_GT(robbed->income, robbed->loot);
  // The income in the log is what the player really got, with the loot already gone to the robber.
  EXPECT_EQ(robbed->income, RoleDataCenter::Resources().mineral);

  // The log itself has to survive this. Only its links to the duels go, so each entry then has
  // videoId 0.
  servers.As(player, [] { Me().Get<FoughtDuels>().records.clear(); });
  MineCGMessage::CG_Mine_LogData(MineCGMessage::Mine, true);
  Run(0.3);
  ASSERT_FALSE(log.empty());
  EXPECT_TRUE(std::ranges::all_of(log, [](auto& entry) { return entry.videoId == 0; })) << "nobody remembers these duels";
}

// There is news also for who only looks.
TEST_F(GrabbingPlaying, OthersTakeMinesFromEachOther) {
  static std::vector<MineLogData> news;
  DynamicDataCenter::RequestData(EmDataType::GrabOtherMail, DynamicDataCenter::DataReceiveDelegate([](const Args& args) {
                                   if (!args.empty()) news = args.Get<GC_Mine_MyLog_Msg>(0).logList;
                                 }));
  int32_t last = 0;
  for (int day : {1, 2}) {
    for (int hour = 0; hour < 24; hour += 3) {
      Playing::Run(3 * 3600, 600);
      Look();
    }
    MineCGMessage::CG_Mine_LogData(MineCGMessage::Others, true);
    Run(0.3);
    ASSERT_FALSE(news.empty());
    // On the first day anything after 0 will do. On the second the last entry has to be younger
    // than the first day's last, so old news told again would fail.
    EXPECT_GT(news.back().createTime, last) << day;
    last = news.back().createTime;
  }
}

// One member with a mine in each area isn't two members.
TEST_F(GrabbingPlaying, TheClubCountsWhoHoldsMinesOnce) {
  servers.As(player, [] {
    Me().Get<RoleInfoBean>().clubId = 1;
    Give({ItemKinds::Diamond, 0, 1000});
  });
  Take(Free());
  int members = Page().clubMemberNum;
  // Any of these mines may be held by somebody else, so all are tried, and the check below makes
  // sure that one has worked. Take looks at page 1 again each time, yet the mine from page 3 still
  // counts as the player's.
  for (auto& row : StaticDataCenter::GetMineDataByPageAndArea(3, MineAreaType::GoldArea)) Take(row->ID);
  ASSERT_NE(MineIn(MineAreaType::GoldArea), 0);
  EXPECT_EQ(Page().clubMemberNum, members);
}

TEST(MineOutput, GrowsWithHelpersEventsAndTheClub) {
  // Ratios are in ten-thousandths: 20000 doubles, so a unit of 5 gives 10 a minute. A helper adds
  // a tenth, which makes 12 with two of them.
  mineTemplateVO mine{.ratio = 20000};
  EXPECT_EQ(OutputOf(mine, 5, 0, 0, 1000), 10);  // the club only adds to other gains
  EXPECT_EQ(OutputOf(mine, 5, 2, 0, 0), 12);
  // The exact product is 181.5, and the half is dropped.
  EXPECT_EQ(OutputOf(mine, 50, 1, 5000, 1000), 181);  // 100 * 1.1 * 1.5 * 1.1
  // A fatigue of 250 takes 2.5 percent away: 1000 - 25 = 975.
  EXPECT_EQ(Weakened(1000, {.fatigue = 250}), 975);
}
}  // namespace
