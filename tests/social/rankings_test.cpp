/*
 * Plays through the ranking screens with a client and its servers and checks what lists, prizes,
 * dots and mails show. A test changes the world inside servers.As, where Me() is the player, then
 * has the client send a request and gives the answer time with Run before it looks. What the
 * server sends by itself comes along with the answer to such a request, so CG_Update_Role is often
 * there just to fetch it. Rows are read as data through GetBaseData<RankRow>, other parts by the
 * names of their nodes, so renaming a node breaks tests here.
 */
#include "player/rankings.h"
#include "hero/hero_data_center.h"
#include "hero/opponents/ids.h"
#include "hero/opponents/opponent.h"
#include "player/ids.h"
#include "player/rank_row.h"
#include "player/role_data_center.h"
#include "pve/ids.h"
#include "servers/pvp/arena.h"
#include "servers/social/rankings.h"
#include "show/display_model_manager.h"
#include "social/mail/mail_data_center.h"
#include "social/ranking/gold_lists.h"
#include "social/ranking/ids.h"
#include "tests/playing_screens.h"
#include "tests/touching.h"
#include "ui/awards.h"
#include "ui/ids.h"
#include "ui/red_points.h"
#include "ui/tabs.h"

using namespace Rankings;

TEST_F(PlayingScreens, ARankingGoalReachedByTheFirstRewardsEveryPlayerOnce) {
  // Kept before anything is taken, because the check below is on the difference and not on a fixed
  // balance.
  int diamonds = RoleDataCenter::Resources().diamond;
  auto* panel = OpenPanel(UIPanelDefine::UIRankingDetailPanel, ClimbTowerRanking);
  Run(1);
  auto grids = panel->Owner().AllBelow<UISuperGrid>();
  // The first grid holds the ranking and the second the goals with their prizes. The indices below
  // rest on that order, so a third grid in the panel has to stop the test here.
  ASSERT_EQ(grids.size(), 2);
  auto first = grids[0]->GetBaseData<RankRow>(0), second = grids[0]->GetBaseData<RankRow>(1);
  EXPECT_EQ(first.player.name, "[TC]Iskander");
  EXPECT_EQ(second.rank, 2);
  // Both presses together may add just 50 diamonds. A goal that paid on each press would make the
  // sum larger.
  for (int i = 0; i < 2; ++i) {
    grids[1]->Cells().at(0)->Call("OnClikAwardBtn");
    Run(1);
  }
  EXPECT_EQ(RoleDataCenter::Resources().diamond, diamonds + 50);

  // The score changes on the server alone, so the client has to ask for the list again before row
  // 0 can be the player.
  servers.As(player, [] { SetRankScore(Me(), ClimbTowerRanking, 100); });
  RankCGMessage::CG_Show_Rank(ClimbTowerRanking, true);
  Run(1);
  EXPECT_EQ(grids[0]->GetBaseData<RankRow>(0).player.roleKey, player);
}

TEST_F(PlayingScreens, TheRankingsDotGoesOutWhenAllPrizesAreTaken) {
  // A dot is dark both when nothing was ever stored under its key and when the stored list is
  // empty; the null check covers the first case.
  auto isLit = [](const char* key) {
    auto lit = RedPointManager::eventDispatcher.GetData(key).Get<RedPointInfos>(0);
    return lit && !lit->empty();
  };
  EXPECT_TRUE(isLit("RANKING"));
  // These ids have to cover the goals that are already reached in the sample world. With one more
  // reached there, the dot would stay lit and the list here would need its id.
  for (int prize : {1, 4, 5, 6, 7}) RankCGMessage::CG_Rank_Task_Receive(prize, None, true);
  Run(1);
  EXPECT_FALSE(isLit("RANKING"));
  EXPECT_TRUE(isLit("RANKING_ELITECOPY")) << "its way leads through the elite dungeon";
  servers.As(player, [] { SetRankScore(Me(), HeroCampRanking_1, 500); });
  RoleCGMessage::CG_Update_Role(false);
  Run(1);
  EXPECT_TRUE(isLit("RANKING")) << "the player has just come so far";
}

TEST_F(PlayingScreens, ThePlayersLineIsLikeTheOthers) {
  auto* panel = OpenPanel(UIPanelDefine::UIRankingDetailPanel, HeroCampRanking_2);
  Run(1);
  // The player's own line stands outside the grid, so it is looked up by its node. It must still
  // carry the same data, camp sprite and reaction to a click as a row of the list.
  auto* own = panel->Owner().Descendant("seleRankCtrl")->Get<UIRankItemDetail>();
  EXPECT_EQ(own->data.player.roleKey, player);
  EXPECT_TRUE(own->heroCampSprite->Owner().ActiveSelf());
  Touch(*this, "click City/RankingDetailPanel/seleRankCtrl\nseconds 1");
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::OtherPlayerInfoPanel));
}

// What was refused is asked for again after some seconds. By then the screen may show something else.
TEST_F(PlayingScreens, ARefusedRankingDoesntComeUnderAnother) {
  servers.Refuse(1);
  OpenPanel(UIPanelDefine::UIRankingDetailPanel, HeroCampRanking_1);
  // Gives the first request time to be refused while its panel is still open. Only then does a
  // repeat of it remain due after the panel has closed.
  Run(1);
  servers.Refuse(0);
  manager->ClosePanel(UIPanelDefine::UIRankingDetailPanel);
  auto* panel = OpenPanel(UIPanelDefine::UIRankingDetailPanel, HeroCampRanking_2);
  auto* list = panel->Owner().Descendant("rankingGrid")->GetBelow<UISuperGrid>();
  // The first look, after 1 s, sees the answer for the second panel. The other comes at 11 s in
  // all, when the repeat of the refused request has had its time. The camp tells the two lists
  // apart: 2 is right, and a row of the first ranking would give it away.
  for (int seconds : {1, 10}) {
    Run(seconds);
    ASSERT_GT(list->Count(), 0);
    EXPECT_EQ(list->GetBaseData<RankRow>(0).camp, 2) << "after " << seconds << " s";
  }
}

TEST_F(PlayingScreens, NewsOfAnotherRankingsPrizesLeaveThoseThatAreShown) {
  auto* panel = OpenPanel(UIPanelDefine::UIRankingDetailPanel, ClimbTowerRanking);
  Run(1);
  // The cell is looked up anew at each call, since an update may fill the grid again and a kept
  // pointer could then show an old state.
  auto first = [&] { return panel->Owner().Descendant("awardsGrid")->GetBelow<UISuperGrid>()->Cells().at(0); };
  ASSERT_TRUE(first()->Owner().Descendant("complateContent")->ActiveSelf());
  // The message names another ranking and carries no prizes. If the client took it without
  // comparing rankType, the mark of the finished goal would vanish from the open panel.
  servers.As(player, [] { Me().Send(GC_Rank_Task_Show_Msg{.rankType = HeroCampRanking_1}); });
  RoleCGMessage::CG_Update_Role(false);  // with whose answer it comes
  Run(1);
  EXPECT_TRUE(first()->Owner().Descendant("complateContent")->ActiveSelf());
}

// This happens when an answer is slow and the player has gone on to another ranking.
TEST_F(PlayingScreens, ALatePlayerRankingDoesntAppearInTheClubRanking) {
  auto* panel = OpenPanel(UIPanelDefine::UITotalRankPanel, ClubRanking);
  Run(1);
  auto* list = panel->Owner().Descendant("rankGrid")->GetBelow<UISuperGrid>();
  auto first = list->GetBaseData<RankRow>(0).player.name;
  // Asking for the players' ranking while the clubs' one is open has the same effect as an answer
  // that is late. The list and the player's own place come by separate requests, so both are
  // tried.
  RankCGMessage::CG_Show_Rank(FightPowerLowRanking, true);
  RankCGMessage::CG_Self_Rank(FightPowerLowRanking, true);
  Run(1);
  EXPECT_EQ(list->GetBaseData<RankRow>(0).player.name, first);
}

TEST_F(PlayingScreens, RankingsOfClubsSayWhoLeadsThem) {
  // The panel is opened for the second ranking without being closed after the first, so the
  // leader's labels must also be right when it is filled again.
  for (auto type : {ClubRanking, ArmyBossRanking}) {
    auto* panel = OpenPanel(UIPanelDefine::UITotalRankPanel, type);
    Run(1);
    auto* first = panel->Owner().Descendant("rankGrid")->GetBelow<UISuperGrid>()->Cells().at(0);
    auto* leader = first->Owner().Descendant("leader");
    EXPECT_TRUE(leader->Descendant("nameLabel")->Get<Label>()->text.ends_with(" Iskander")) << "his badges stand before it";
    EXPECT_EQ(leader->Descendant("vipLabel")->Get<Label>()->text, "7");
  }
}

TEST_F(PlayingScreens, EachRankingHasItsTab) {
  auto* panel = OpenPanel(UIPanelDefine::UITotalRankPanel, ClubRanking);
  Run(1);
  auto* kinds = panel->Owner().Descendant("kinds")->Get<UITabCtrl>();
  auto* list = panel->Owner().Descendant("rankGrid")->GetBelow<UISuperGrid>();
  EXPECT_EQ(kinds->curSelect, 1) << "it opens where it is sent";
  // Tab 0 holds the players' rankings, and the second row of tabs, tierKinds, is used under it.
  // That is why the tier tabs are looked up only after this choice.
  kinds->SelectTab(0);
  Run(1);
  auto* tier = panel->Owner().Descendant("tierKinds")->Get<UITabCtrl>();
  tier->SelectTab(2);
  Run(1);
  EXPECT_NE(list->GetBaseData<RankRow>(0).heroId, 0);
  auto own = panel->Owner().Descendant("selfValueLabel")->Get<Label>()->text;
  // Stays 0 if the player has no row in the list, and the label must then read 0 as well.
  int64_t best = 0;
  for (int i = 0; i < list->Count(); ++i)
    if (auto row = list->GetBaseData<RankRow>(i); row.player.roleKey == player) best = std::stoll(row.value);
  EXPECT_EQ(own, std::to_string(best));
  for (int gear : {3, 4, 5}) {
    tier->SelectTab(gear);
    Run(1);
    EXPECT_GT(list->Count(), 3);
  }
  // The loop has left tab 5 open, so this click is on a row of the arena's ranking and has to open
  // that player's line-up.
  list->Cells().at(0)->OnClick();
  Run(1);
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::FormationOthersPanel));
}

// The pet that another player's line-up begins with leaves the stage with that screen.
TEST_F(PlayingScreens, TheHeroBelowIsThereAgainAfterAnotherPlayersPet) {
  auto hero = HeroDataCenter::GetAllHero().at(0);
  OpenPanel(UIPanelDefine::HeroInfoPanel, 0, hero->heroServerData->key);
  Run(0.5);
  int64_t best = 0;
  servers.As(player, [&] { best = RingOrder(PvpLowRanking).front(); });
  OtherPlayerDataCenter::RequireOtherPlayInfo(best);
  Run(0.5);
  // Without this check the last one would prove nothing, since the hero's model might have stayed
  // on the stage all the time.
  EXPECT_NE(DisplayModelManager::CurryShowModelId(), hero->heroTmpl->model);
  manager->ClosePanel(UIPanelDefine::FormationOthersPanel);
  Run(0.5);
  EXPECT_EQ(DisplayModelManager::CurryShowModelId(), hero->heroTmpl->model);
}

// Whom the server has once refused to tell of is asked for again by the next touch.
TEST_F(PlayingScreens, AnotherPlayersHeroIsAskedForUntilHeIsTold) {
  int64_t best = 0;
  servers.As(player, [&] { best = RingOrder(PvpLowRanking).front(); });
  OtherPlayerDataCenter::RequireOtherPlayInfo(best);
  Run(0.5);
  // Touches the first hero of the line-up and tells whether his gear has arrived. The may-click
  // step puts away the message that a refusal can bring up, which would otherwise lie over the
  // next touch.
  auto touch = [&] {
    Touch(*this, "click City/FormationOthersPanel/lineUp/0\nseconds 1\nmay-click Global/UILogPanel/OKBtn\nseconds 0.5");
    auto* worn = OtherPlayerDataCenter::GetOthersEquipmentOrnamentData(OtherPlayerDataCenter::opponent->othersFomation.at(0));
    return worn != nullptr;
  };
  // The line-up itself was loaded before this, so what is refused now is the request that the
  // touch sends.
  servers.Refuse(1);
  EXPECT_FALSE(touch());
  servers.Refuse(0);
  EXPECT_TRUE(touch());
}

TEST_F(PlayingScreens, HigherLeaguesHaveAllRankingsToo) {
  servers.As(player, [] { Me().Get<RoleWarBean>().rankLv = 2; });
  // The client has to learn of the new rankLv before the panel opens, as the panel is opened
  // without naming a ranking.
  RoleCGMessage::CG_Update_Role(true);
  Run(0.5);
  auto* panel = OpenPanel(UIPanelDefine::UITotalRankPanel);
  auto* league = panel->Owner().Descendant("tierKinds")->Get<UITabCtrl>();
  auto* list = panel->Owner().Descendant("rankGrid")->GetBelow<UISuperGrid>();
  for (int kind = 0; kind < 6; ++kind) {
    league->SelectTab(kind);
    Run(1);
    EXPECT_GT(list->Count(), 3) << kind;
  }
}

TEST_F(PlayingScreens, PlayersLookTheSameInTheArenasRanking) {
  servers.As(player, [] {
    Me().Get<RoleInfoBean>().vipLv = 3;
    // Overwrites the first place, which is enough here because only row 0 is read.
    RingOrder(PvpLowRanking).front() = Me().id;
  });
  auto* panel = OpenPanel(UIPanelDefine::UITotalRankPanel);
  panel->Owner().Descendant("tierKinds")->Get<UITabCtrl>()->SelectTab(5);
  Run(1);
  auto first = panel->Owner().Descendant("rankGrid")->GetBelow<UISuperGrid>()->GetBaseData<RankRow>(0).player;
  EXPECT_EQ(first.roleKey, player);
  EXPECT_EQ(first.vip, 3);
}

TEST_F(PlayingScreens, ThePowerRankingShowsThePrizeOfTheFirstPlace) {
  auto* panel = OpenPanel(UIPanelDefine::PowerRankPanel);
  Run(1);
  auto* list = panel->Owner().Descendant("rankGrid")->GetBelow<UISuperGrid>();
  ASSERT_GT(list->Count(), 1);
  EXPECT_EQ(list->GetBaseData<RankRow>(0).player.name, "[TC]Iskander");
  auto* prizes = list->Cells().at(0)->Owner().Descendant("rankRewards")->GetBelow<AwardGridCtrl>();
  ASSERT_EQ(prizes->Cells().size(), 1);
  EXPECT_TRUE(prizes->Cells()[0]->Owner().Active());
}

TEST_F(PlayingScreens, AListIsntCalledEmptyBeforeItsAnswerHasCome) {
  servers.Fail("", Fault::Hold, 3);  // the answer to a later request would bring the list too
  auto* panel = OpenPanel(UIPanelDefine::PowerRankPanel);
  auto* list = panel->Owner().Descendant("rankGrid")->GetBelow<UISuperGrid>();
  auto labels = panel->Owner().AllBelow<Label>();
  // The note is searched by its text once and kept. Whether it can be seen is a matter of its
  // colour's alpha, so finding the label says nothing about that yet.
  auto note = std::ranges::find(labels, "Nobody is on this list yet.", [](auto* label) { return label->text; });
  ASSERT_NE(note, labels.end());
  auto isCalledEmpty = [&] { return (*note)->color.a > 0; };
  Run(3);
  EXPECT_EQ(list->Count(), 0);
  EXPECT_FALSE(isCalledEmpty());
  // Allows up to 20 rounds of half a second, 10 s in all, and ends as soon as rows are there.
  for (int tries = 20; tries > 0 && list->Count() == 0; --tries) {  // some are held only now
    servers.LetGo();
    Run(0.5);
  }
  EXPECT_GT(list->Count(), 0);
  EXPECT_FALSE(isCalledEmpty());

  // This is a true answer that has no rows, unlike the missing answer above, and so the note must
  // now appear.
  servers.As(player, [] { Me().Send(GC_Show_Rank_Msg{.rankType = PowerRanking}); });
  RoleCGMessage::CG_Update_Role(false);  // with whose answer it comes
  Run(2);
  ASSERT_EQ(list->Count(), 0);
  EXPECT_TRUE(isCalledEmpty());
  // Asks for the player's own place and not for the list. What is known about the list stays
  // valid, so the note has to stay.
  RankCGMessage::CG_Self_Rank(PowerRanking, true);
  Run(0.1);
  EXPECT_TRUE(isCalledEmpty()) << "it doesn't blink with each request";
  // Now the request for the list itself is left without an answer, so its emptiness is open again
  // and the note has to go.
  servers.Fail("12700", Fault::Hold);
  RankCGMessage::CG_Show_Rank(PowerRanking, true);
  Run(2);
  EXPECT_FALSE(isCalledEmpty());
  servers.LetGo();
}

TEST_F(PlayingScreens, ThePaymentsOfHigherTiersAreHiddenInTheRanking) {
  constexpr int palace = 0, province = 2;
  // Gives the player a place in the list of payments. Without it there would be no tier of his own
  // for the panel to open at.
  servers.As(player, [] { Me().Get<RoleInfoBean>().vipIntegral += 100; });
  auto* panel = OpenPanel(UIPanelDefine::GoldListRankingPanel, GoldRankingType::CHARGE);
  Run(1);
  auto* tiers = panel->Owner().Descendant("tiers")->Get<UITabCtrl>();
  auto* list = panel->Owner().Descendant("rankingGrid")->GetBelow<UISuperGrid>();
  EXPECT_EQ(tiers->curSelect, province) << "it opens where the player stands";
  EXPECT_NE(list->GetBaseData<RankRow>(0).value, "");
  tiers->SelectTab(palace);
  Run(1);
  auto first = list->GetBaseData<RankRow>(0);
  // The row is there with name and badge, and only its amount is left blank. In the player's own
  // tier above the same field is filled.
  EXPECT_EQ(first.value, "");
  EXPECT_EQ(first.player.name, "Iskander");
  EXPECT_GT(first.player.member.yellowLevel, 0) << "he has his badge here too";
}

TEST_F(PlayingScreens, ATierThatIsChosenBeforeTheFirstAnswerIsShown) {
  constexpr int province = 2;
  servers.As(player, [] { Me().Get<RoleInfoBean>().vipIntegral += 100; });
  // The first request has to fail, so that the tab is chosen while the client still has no data
  // for any tier.
  servers.Refuse(1);
  auto* panel = OpenPanel(UIPanelDefine::GoldListRankingPanel, GoldRankingType::CHARGE);
  Run(1);
  servers.Refuse(0);
  panel->Owner().Descendant("tiers")->Get<UITabCtrl>()->SelectTab(province);
  // Long enough for the refused request to be repeated and answered; the choice made in between
  // has to survive that.
  Run(8);
  EXPECT_GT(panel->Owner().Descendant("rankingGrid")->GetBelow<UISuperGrid>()->Count(), 0);
}

TEST_F(PlayingScreens, GoldListsPayWhenTheirDayIsOver) {
  constexpr double hour = 3600, day = 24 * hour;
  servers.As(player, [] { Me().Get<RoleInfoBean>().vipIntegral += 100; });
  // A whole day passes in steps of an hour, so the lists close within it and their prizes are
  // sent.
  Run(day, hour);
  MailDataCenter::CheckMailList(true);
  Run(0.5);
  auto& mails = *MailDataCenter::mails->mailList;
  EXPECT_EQ(std::ranges::count(mails, "Mail_GoldList_Day", [](auto& mail) { return mail->content; }), 1);
}

TEST_F(PlayingScreens, ADiamondThatWasSpentBringsNoneBack) {
  constexpr double hour = 3600, day = 24 * hour;
  // A single diamond is enough to win a prize in this list. If that prize were paid in diamonds,
  // spending one could bring back more than it cost, so silver is expected.
  servers.As(player, [] { EXPECT_TRUE(Pay({ItemKinds::Diamond, 0, 1})); });
  Run(day, hour);
  MailDataCenter::CheckMailList(true);
  Run(0.5);
  auto& mails = *MailDataCenter::mails->mailList;
  auto prize = std::ranges::find(mails, "Who spent most", [](auto& mail) { return mail->title; });
  ASSERT_NE(prize, mails.end());
  EXPECT_EQ((*prize)->rewardDataList.at(0).rewardKind, ItemKinds::Silver);
}

TEST_F(PlayingScreens, GoldListsThatAreClosedSaySo) {
  auto* panel = OpenPanel(UIPanelDefine::GoldListRankingSelectPanel);
  Run(1);
  auto isShown = [&](const char* part) { return panel->Owner().Descendant(part)->Active(); };
  EXPECT_TRUE(isShown("chargeBtn") && !isShown("emptyObj"));
  // The message is sent with its default contents, which name no open list. The panel is already
  // on the screen and must change without being opened again.
  servers.As(player, [] { Me().Send(GC_Show_Caton_Open_Data_Msg{}); });
  RoleCGMessage::CG_Update_Role(false);  // with whose answer it comes
  Run(1);
  EXPECT_TRUE(isShown("emptyObj"));
  EXPECT_FALSE(isShown("chargeBtn"));
}
