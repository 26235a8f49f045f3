/*
 * Plays the season arena from the client's side: messages go out through ArenanewCGMessage, Run
 * lets game time pass, and the answers are read from the shared season data or from the labels of
 * open panels. Changes made within servers.As happen on the server, so a message has to follow
 * before the client can know of them. Besides fights and points, the tests cover the pause between
 * seasons, tickets, tier awards and revenge. Short waits let an answer arrive, long ones in coarse
 * steps let hours or days go by.
 */
#include "pvp/arenanew/season_arena.h"
#include "battle/duel/pvp_data_center.h"
#include "core/localization.h"
#include "guidance/functions/ids.h"
#include "guidance/guide/beginners_guide.h"
#include "net/system_module.h"
#include "player/role_data_center.h"
#include "pvp/arenanew/ids.h"
#include "pvp/ids.h"
#include "servers/hero/heroes.h"
#include "servers/pvp/opponents.h"
#include "social/mail/mail_data_center.h"
#include "staticdata/shared/function_ids.h"
#include "tests/changed_table.h"
#include "tests/errors.h"
#include "tests/playing_duels.h"
#include "tests/touching.h"
#include "ui/back_key.h"
#include "ui/buttons.h"
#include "ui/ids.h"
#include "ui/purse.h"
#include "ui/super_grid.h"

namespace {
using namespace ArenaNewDataCenter;

struct SeasonArena : PlayingDuels {
  void SetUp() override {
    PlayingDuels::SetUp();
    // The level is set on the server before the arena is first asked, and the half second lets the
    // answer arrive, for tests read season->ArenaNewData without a check.
    servers.As(player, [] { Me().Get<RoleInfoBean>().lv = 20; });
    ArenanewCGMessage::CG_Show_Arenanew(true);
    Run(0.5);
  }
  void TearDown() override { PlayingDuels::TearDown(); }
  static void Shot(const char* name) { Screen::Save(Str("build/gallery/season_", name, ".png")); }
};

// A fight moves points by as much as its record says, and can be seen again.
TEST_F(SeasonArena, FightsMovePoints) {
  for (auto* id : {UIPanelDefine::ArenaPanelNew, UIPanelDefine::ArenaPanelNewAward, UIPanelDefine::ArenaPanelIntegralAward,
                   UIPanelDefine::ArenaPanelNewBuyPanel, UIPanelDefine::ArenaPanelNewChooseRival}) {
    OpenPanel(id);
    Run(0.6);
    std::string name(id);
    // The picture is named by what follows the last slash: City/ArenaPanel_new_IntegralAward gives
    // ArenaPanel_new_IntegralAward. Without a slash rfind yields npos, which plus one is 0, so the
    // whole id is kept.
    Shot(name.substr(name.rfind('/') + 1).c_str());
    if (id != UIPanelDefine::ArenaPanelNew && id != UIPanelDefine::ArenaPanelNewChooseRival) manager->ClosePanel(id);
  }
  int before = season->ArenaNewData->point;
  PvpDataCenter::Await(seasonDuel);
  ArenanewCGMessage::CG_Challenge_Arenanew(SeasonRobot(69), Rival, true);
  Run(1);
  ASSERT_TRUE(season->challengeBattleInfo);
  auto& fight = *season->challengeBattleInfo;
  EXPECT_EQ(fight.myBefoPoint, before);
  // Both sides are truth values, so this checks either outcome: a won fight must raise the points,
  // a lost one must not.
  EXPECT_EQ(fight.myAfterPoint > before, PvpDataCenter::IsWon());
  ArenanewCGMessage::CG_Show_Arenanew(true);
  Run(0.3);
  EXPECT_EQ(season->ArenaNewData->point, fight.myAfterPoint);
  EXPECT_EQ(season->ArenaNewData->fightTimes, 1);
  auto duels = PvpDataCenter::duel->pvpBattleList.size();
  OpenPanel(UIPanelDefine::ArenaPanelNewCombatRecord);
  Run(0.6);
  Shot("record");
  // The list is emptied first, so that the size checked below comes from the report and not from
  // the fight.
  PvpDataCenter::duel->pvpBattleList.clear();
  PvpCGMessage::CG_PVP_Battle_Report(56, 1, true);
  Run(0.3);
  EXPECT_EQ(PvpDataCenter::duel->pvpBattleList.size(), duels);
}

TEST_F(SeasonArena, TheSeasonArenasFreeFightsComeBackOvernight) {
  constexpr double hour = 3600;
  ArenanewCGMessage::CG_Challenge_Arenanew(SeasonRobot(69), Rival, true);
  ArenanewCGMessage::CG_Show_Arenanew(true);
  Run(1);
  ASSERT_EQ(season->ArenaNewData->fightTimes, 1);
  Playing::Run(24 * hour, hour);
  ArenanewCGMessage::CG_Show_Arenanew(true);
  Run(1);
  EXPECT_EQ(season->ArenaNewData->fightTimes, 0);
}

// Between two seasons nobody fights. The panel counts down to the next one, and then shows it.
TEST_F(SeasonArena, SeasonsFollowAfterAPause) {
  constexpr double hour = 3600;
  constexpr int64_t ms = 1000;
  LoadChanged("ArenaSeasonTimeTemplateVO", {{"60,1000,0", "60,1500,0"}});  // the player begins the next season among the best
  auto settings = GetArenaSeasonTimeTemplateVO();
  // The table counts in milliseconds and Run in seconds, so 5000 would become 5. The extra minute
  // carries the clock past the season's end into the pause.
  Playing::Run(static_cast<double>(settings->continueTime / ms), hour);
  Playing::Run(60, 60);
  SystemCGMessage::CG_Sys_GetTime(true);  // so long steps leave the client's clock behind
  auto& panel = OpenPanel(UIPanelDefine::ArenaPanelNew)->Owner();
  auto isEnabled = [&](const char* button) { return panel.Descendant(button)->Get<UIButton3>()->isEnabled(); };
  Run(1);
  Shot("pause");
  EXPECT_FALSE(isEnabled("fightBtn"));
  EXPECT_FALSE(isEnabled("recordBtn"));
  // With fightBtn disabled the message is sent directly. A dialog has to answer it, since the next
  // click needs its OK button.
  ArenanewCGMessage::CG_Challenge_Arenanew(SeasonRobot(69), Rival, true);  // by who chose his heroes when it ended
  Run(0.5);
  Touch(*this, "click Global/UILogPanel/OKBtnLabel");
  Run(static_cast<double>(settings->settlementTime / ms) + 60, 10);
  Shot("next");
  EXPECT_TRUE(isEnabled("fightBtn"));
  EXPECT_EQ(season->ArenaNewData->point, settings->initialSeasonPoints);
  // Ranks count from one and grid items from zero, so rank 1 selects item 0. The player's own row
  // is selected before the labels under the grid are searched for his name.
  panel.Descendant("rankGrid")->GetBelow<UISuperGrid>()->SelectItem(season->ArenaNewData->rank - 1);
  Run(0.5);
  auto names = panel.Descendant("rankGrid")->AllBelow<Label>();
  EXPECT_TRUE(std::ranges::any_of(names, [](auto& label) { return label->text == RoleDataCenter::Info().name; }))
      << "the ranking is the new season's, too";
  MailDataCenter::CheckMailList(true);
  Run(0.5);
  auto& mails = *MailDataCenter::mails->mailList;
  EXPECT_EQ(std::ranges::count(mails, "Mail_Season_End", [](auto& mail) { return mail->content; }), 1);
}

TEST_F(SeasonArena, FightsShowThatTheyAreFreeOnceTheSeasonIsTold) {
  // The refusal begins before the arena opens and is lifted before the rivals are shown. So their
  // prices first appear while the arena's data is unknown, and the ten seconds below must bring it
  // without another touch.
  servers.Refuse(1);
  OpenPanel(UIPanelDefine::ArenaPanelNew);
  Run(0.5);
  servers.Refuse(0);
  auto& panel = OpenPanel(UIPanelDefine::ArenaPanelNewChooseRival)->Owner();
  auto price = [&] { return panel.Descendant("rivals0")->Descendant("ticketsNeedLab")->Get<Label>()->text; };
  Run(1);
  ASSERT_FALSE(season->ArenaNewData);
  EXPECT_NE(price(), NorvikLocalization::Get("ArenaNew_fightTicketFree"));
  Run(10);
  EXPECT_EQ(price(), NorvikLocalization::Get("ArenaNew_fightTicketFree"));
  // Setting the used fights to the number of free ones leaves none free. Only the client's copy
  // changes, so ReceiveData is called by hand to make the open panel show the price anew.
  season->ArenaNewData->fightTimes = GetCurryVIPFreeTimes();
  DynamicDataCenter::ReceiveData(EmDataType::ArenaNew_CG_Show_Arenanew);
  Run(0.5);
  EXPECT_EQ(price(), "1");
  servers.As(player, [] { Me().Get<RoleInfoBean>().vipLv = 15; });
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  EXPECT_EQ(price(), NorvikLocalization::Get("ArenaNew_fightTicketFree")) << "a higher VIP level has more free fights";
}

TEST_F(SeasonArena, TheRankingBeginsAtItsTopWheneverItIsOpened) {
  auto open = [this] {
    auto& panel = OpenPanel(UIPanelDefine::ArenaPanelNew)->Owner();
    Run(1);
    return panel.Descendant("rankGrid")->GetBelow<UISuperGrid>();
  };
  auto* ranking = open();
  ranking->SelectItem(30);
  RankCGMessage::CG_Show_Rank(Rankings::ArenaNewRanking, true);
  Run(1);
  EXPECT_GT(ranking->GetOffsetNow(), 0);  // news leave the player where he is
  manager->ClosePanel(UIPanelDefine::ArenaPanelNew);
  EXPECT_EQ(open()->GetOffsetNow(), 0);
}

// The back key would take what was won out of his sight.
TEST_F(PlayingDuels, TheCardsWaitUntilOneIsTurned) {
  // No fight comes before the panel here, so there is no record to be found. The error is
  // announced before the panel opens, as it would otherwise count against the test.
  ExpectError("challengeBattleInfo is null");
  RewardData won{.rewardKind = ItemKinds::Diamond, .rewardCount = 10};
  OpenPanel(UIPanelDefine::UIRondomAwardPanel, Functions::ArenaNew, won);
  // More than a question: each call presses the back key first and then tells whether the panel
  // withstood it. Right after a card is turned it must still be open, two seconds later no longer.
  auto isOpen = [this] {
    ReturnUtil::AndroidReturnLogic();
    Run(0.3);
    return manager->IsPanelOpen(UIPanelDefine::UIRondomAwardPanel);
  };
  Run(0.5);
  EXPECT_TRUE(isOpen());
  Touch(*this, "click City/UIRondomAwardPanel/awardCtrls1");
  EXPECT_TRUE(isOpen());
  Run(2);
  EXPECT_FALSE(isOpen());
}

TEST_F(SeasonArena, ATierIsPaidForOnce) {
  auto first = ArenaTaskTemplateVODataCenter::First([](auto&) { return true; });
  for (int fights = 0; fights < 3 && GetIntegralAwardState(first->ID) != ArenanewTaskBean::Reached; ++fights) {
    servers.As(player, [] {
      for (auto& hero : Me().Get<OwnedHeroes>().heroes) hero.lv = 60;
    });
    ArenanewCGMessage::CG_Challenge_Arenanew(SeasonRobot(69), Rival, true);
    ArenanewCGMessage::CG_Show_Arenanew(true);
    Run(0.5);
  }
  ASSERT_EQ(GetIntegralAwardState(first->ID), ArenanewTaskBean::Reached);
  for (int i = 0; i < 100 && (!Main::IsInPvpBattle() || LoadingManager::IsLoading()); ++i) Run(0.1);
  Main::StartCityScene();
  for (int i = 0; i < 200 && (!Main::IsInCity() || LoadingManager::IsLoading()); ++i) Run(0.1);
  auto diamonds = RoleDataCenter::GetMoneyNum(ItemKinds::Diamond);
  // Announcements of new functions could cover the awards and catch the click, so both the waiting
  // ones and the one on display are removed.
  BeginnersGuideLogic::guide->openedNewFunctionQueue.clear();  // what his new level has opened
  manager->ClosePanel(UIPanelDefine::OpenNewFunctionPanel);
  OpenPanel(UIPanelDefine::ArenaPanelIntegralAward);
  Touch(*this, "seconds 0.5\nclick City/ArenaPanel_new_IntegralAward/task_AwardGrid/0/awardBtn\nseconds 0.5");
  EXPECT_EQ(RoleDataCenter::GetMoneyNum(ItemKinds::Diamond), diamonds + 20);
  EXPECT_EQ(GetIntegralAwardState(first->ID), ArenanewTaskBean::Claimed);
}
TEST_F(SeasonArena, TicketsCostDiamonds) {
  int diamonds = RoleDataCenter::role->roleInfoData.roleResBean.diamond;
  ArenanewCGMessage::CG_BuyChallange_Arenanew(3, true);
  Run(0.3);
  EXPECT_EQ(RoleDataCenter::role->roleInfoData.roleResBean.diamond, diamonds - 60);
  EXPECT_EQ(RoleDataCenter::GetMoneyNum(Ticket().kind, Ticket().id), 3);
  // Three tickets cost 60, that is 20 each, at which rate 1000 would cost 20000. The order has to
  // fail as a whole: the count stays at three.
  ArenanewCGMessage::CG_BuyChallange_Arenanew(1000, true);
  Run(0.3);
  EXPECT_EQ(RoleDataCenter::GetMoneyNum(Ticket().kind, Ticket().id), 3);
}
TEST_F(PlayingDuels, BuyingTicketsWithoutDiamondsShowsWhereToGetThem) {
  servers.As(player, [] { Me().Get<RoleResBean>().diamond = 0; });
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.3);
  OpenPanel(UIPanelDefine::ArenaPanelNewBuyPanel);
  Run(0.6);
  Touch(*this, "click City/ArenaPanel_new_BuyPanel/OnConfirmClick\nseconds 0.5");
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::MaterialOriginPanel));
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::ArenaPanelNewBuyPanel));
}

// Others fight the player, too, while he is away. He finds it in his record and can avenge it, but no defeat at once.
TEST_F(PlayingDuels, DefeatsAreAvenged) {
  constexpr double untilTomorrow = 8 * 3600;
  // Sent with Revenge, the first argument is the number of a fight in the record; with Rival it
  // names the opponent.
  constexpr int64_t firstFight = 1;
  ArenanewCGMessage::CG_Show_Arenanew(true);
  Playing::Run(untilTomorrow, 600);
  PvpDataCenter::Await(seasonDuel);
  ArenanewCGMessage::CG_Challenge_Arenanew(firstFight, Revenge, true);
  Run(1);
  ASSERT_TRUE(season->challengeBattleInfo) << "somebody has sought the player";
  // The lost revenge matters: a click on the same entry right after it must not open the line-up,
  // while a minute later it must.
  ASSERT_FALSE(PvpDataCenter::IsWon());
  OpenPanel(UIPanelDefine::ArenaPanelNewCombatRecord);
  Run(0.6);
  Screen::Save("build/gallery/season_sought.png");
  constexpr const char* lineUp = "City/MineralFomationPanel";
  const std::string avenge = "click City/ArenaPanel_new_CombatRecord/contentGrid/0/OnClickFightBtn\n";
  Touch(*this, avenge + "seconds 0.5");
  EXPECT_FALSE(manager->IsPanelOpen(lineUp));
  Run(60, 1);
  auto sought = season->challengeBattleInfo->otherName;
  // Cleared so that the ASSERT below proves a new fight; the name is kept beforehand to compare
  // the opponents.
  season->challengeBattleInfo.reset();
  Touch(*this, avenge + "wait " + lineUp + "\nseconds 0.5\nclick " + lineUp + "/downFormationGrid/0\nclick " + lineUp +
                   "/OnSaveFormation\nseconds 1");
  ASSERT_TRUE(season->challengeBattleInfo) << "the revenge is fought";
  EXPECT_EQ(season->challengeBattleInfo->otherName, sought);
}
}  // namespace
