/*
 * Plays the all-star tournament against a running server world and the client's own panels. The
 * usual path is that GoTo puts the server at a numbered step, a CG_ request or an opened panel
 * asks for its state, and Run gives the answer time to arrive. The tests then read the client's
 * copy in allStar, the open panels or, through servers.As and InWorld, the server's own AllStars.
 * Without the Run after a request the client would still be judged by its old data. Fights have no
 * fixed winner, so expectations are worked out from the result that came.
 */
#include "pvp/allstar/allstar.h"

#include "battle/duel/pvp_data_center.h"
#include "core/localization.h"
#include "hero/lineup/common_formation.h"
#include "net/data_bus.h"
#include "player/role_data_center.h"
#include "pvp/allstar/edition.h"
#include "pvp/allstar/ids.h"
#include "pvp/ids.h"
#include "servers/pvp/all_stars.h"
#include "social/mail/mail_data_center.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/shared/functions.h"
#include "staticdata/static_data_center.h"
#include "tests/changed_table.h"
#include "tests/playing_duels.h"
#include "tests/touching.h"
#include "ui/buttons.h"
#include "ui/countdown.h"
#include "ui/tabs.h"

using namespace AllStarDataCenter;

namespace {
// These are numbers of tournament steps as GoToStep takes them. Bets on the first round are placed
// at 3 and 4, its fights begin at 5 and its results are out at 8. Step 26 is followed by step 1,
// the rest between two editions.
constexpr int warmUp = 2, firstRound = 3, firstFight = 5, firstResults = 8, secondRound = 9, last = 26;
// Both are offsets into the warmUp step, passed as since. From groups on the thirty-two play for
// points, and from sixteen on that part is over, so sixteen - 1 is its last moment.
constexpr int64_t groups = 300'000, sixteen = 600'000;

struct AllStarPlaying : PlayingDuels {
  void SetUp() override {
    PlayingDuels::SetUp();
    // The texts are initialised in the callback, since they can't be used before the asset has
    // been loaded. Tests that compare a label with NorvikLocalization::Get depend on it.
    NorvikLocalization::LoadLanguageAsset([](bool) { NorvikLocalization::Init(); });
  }
  // Changes the step on the server and sends no request for the client. A test that wants to see
  // the new step on the client has to ask for it or let a panel do so, and some tests use the gap
  // on purpose to act on outdated data.
  void GoTo(int step, int64_t since = 0) {
    servers.As(player, [&] { GoToStep(World().Get<AllStars>(), step, since); });
  }
  // Takes a plain function pointer, so the lambda handed over can't capture anything. T can't be
  // deduced from a lambda either, which is why the callers write it out, as in InWorld<int>. The
  // value is copied into found and stays usable after the world has been left.
  template <class T>
  T InWorld(T (*look)(AllStars&)) {
    T found{};
    servers.As(player, [&] { found = look(World().Get<AllStars>()); });
    return found;
  }
  // Makes the player first in the ranking, so that he is among the thirty-two when the group stage
  // starts. It has to run before the step is moved on to groups.
  void BeAmongTheBest() {
    GoTo(warmUp);
    AllstarCGMessage::CG_Show_AllStar(true);
    Run(0.5);
    servers.As(player, [] {
      auto& places = World().Get<AllStars>().now.places;
      // The list is in order of rank, with rank 1 at index 0. Rotating keeps everybody in it once:
      // from a, b, me, c it makes me, c, a, b. The request above comes first so that the places
      // are filled; if the player weren't found, nothing would move.
      std::ranges::rotate(places, std::ranges::find(places, Me().id));
    });
  }
  // The panel is closed again after the picture, so several calls in a row don't leave panels
  // lying over each other.
  void See(const char* panel, const char* picture, const Args& args = {}) {
    OpenPanel(panel, args);
    Run(1);
    Screen::Save(Str("build/gallery/allstar_", picture, ".png"));
    manager->ClosePanel(panel);
  }
  // Templates may lead to bets of any amount.
  void OpenBets(int group) {
    RequestGuessInfo(Pairing(group));
    Run(0.5);
    // The buttons that lead to the pages for bets of any amount are switched on by hand, so these
    // tests don't depend on what the loaded template shows. The panel has to be open by now,
    // because the result of TryGetPanel is used unchecked.
    manager->TryGetPanel(UIPanelDefine::AllStarGuessPanel)->Owner().Descendant("pageBtns")->SetActive(true);
    Run(0.1);
  }
  // Looks in the list the client has received, so the championship data must have arrived and
  // contain the group. The result is a reference into that list; a test that needs the old values
  // after another message copies them with auto.
  const AllstarBattleInfo& Pairing(int group) {
    return *std::ranges::find(allStar->allStarChampionGameData->championGameList, group, &AllstarBattleInfo::group);
  }
};
}  // namespace

TEST_F(AllStarPlaying, AVictoryTakesTheBetterPlace) {
  GoTo(warmUp);
  OpenPanel(UIPanelDefine::AllStarPanel);
  Run(0.5);
  // A copy, because allstarData is read again after the fight and has to be compared with what it
  // was.
  auto before = allStar->allstarData;
  ASSERT_EQ(before.period, GC_Show_AllStar_Msg::Runs);
  auto rival = before.arenaInfoList.at(0);
  ASSERT_LT(rival.rank, before.rank);
  Screen::Save("build/gallery/allstar_top_ten.png");
  Challenge(rival);
  Run(0.5);
  EXPECT_FALSE(PvpDataCenter::duel->pvpBattleList.empty());
  AllstarCGMessage::CG_Show_AllStar(true);
  Run(0.5);
  // The winner isn't known beforehand, so both outcomes are covered: a victory gives the rival's
  // rank, a defeat leaves the old one. The attempt is used up either way.
  EXPECT_EQ(allStar->allstarData.rank, PvpDataCenter::IsWon() ? rival.rank : before.rank);
  EXPECT_EQ(manager->IsPanelOpen(UIPanelDefine::ArenaRankUpPanel), PvpDataCenter::IsWon());
  EXPECT_EQ(allStar->allstarData.leftBattleNum, before.leftBattleNum - 1);
}
// He asks for a place, and it is his own by then: whoever had it has beaten him.
TEST_F(AllStarPlaying, AChallengeIsRefusedWhenThePlaceHasBecomeThePlayersOwn) {
  GoTo(warmUp);
  OpenPanel(UIPanelDefine::AllStarPanel);
  Run(0.5);
  auto rival = allStar->allstarData.arenaInfoList.at(0);
  servers.As(player, [&] {
    auto& places = World().Get<AllStars>().now.places;
    // Swaps the two on the server while the client keeps its old list, where the rival still holds
    // the place. Ranks count from 1 and the vector from 0, so rank 1 is places.at(0).
    std::swap(*std::ranges::find(places, Me().id), places.at(static_cast<size_t>(rival.rank) - 1));
  });
  Challenge(rival);
  Run(0.5);
  EXPECT_TRUE(PvpDataCenter::duel->pvpBattleList.empty());
  Touch(*this, "click Global/UILogPanel/OKBtnLabel");
}
TEST_F(AllStarPlaying, MoreChallengesCostDiamonds) {
  GoTo(warmUp);
  AllstarCGMessage::CG_Show_AllStar(true);
  servers.As(player, [] { Give({ItemKinds::Diamond, 0, 100}); });
  Run(0.5);
  int left = allStar->allstarData.leftBattleNum, diamonds = RoleDataCenter::Resources().diamond;
  OpenPanel(UIPanelDefine::UIAllStarBuyChallege);
  Touch(*this, "seconds 1\nshot build/gallery/allstar_buy.png\nclick City/AllStarBuyChallege/OnOkClick\nseconds 0.5");
  EXPECT_EQ(allStar->allstarData.leftBattleNum, left + 1);
  // From here on diamonds is the balance after one purchase. The second request, sent once the
  // stage is over, must leave it at that.
  diamonds -= AllStarBuyTemplateVODataCenter::GetTemplateVO(1)->price;
  EXPECT_EQ(RoleDataCenter::Resources().diamond, diamonds);
  GoTo(warmUp, groups);  // the stage ends before he says yes to another
  AllstarCGMessage::CG_AllStar_BuyBattle(true);
  Run(0.5);
  EXPECT_EQ(RoleDataCenter::Resources().diamond, diamonds);
}
TEST_F(AllStarPlaying, ThirtyTwoPlayersFightForPointsAndCanBeWorshipped) {
  BeAmongTheBest();
  // Well inside the group stage, when its first round has been fought but the second hasn't, as
  // the check for round 1 below requires.
  GoTo(warmUp, groups + 90'000);
  auto* panel = OpenPanel(UIPanelDefine::UIAllStar32TopPanel);
  Run(0.5);
  Screen::Save("build/gallery/allstar_standings.png");
  panel->Owner().GetBelow<UITabCtrl>()->OnCellClicked(1);
  Run(0.5);
  Screen::Save("build/gallery/allstar_my_fights.png");
  // Asks the server anew at each call, so the same lambda gives the count before and after the
  // cheer. The player cheers for himself here.
  auto cheers = [&] { return InWorld<int>([](AllStars& all) { return all.now.worships[Me().id]; }); };
  int before = cheers();
  AllstarCGMessage::CG_AllStar_Worship(player, true);
  Run(0.5);
  EXPECT_EQ(InWorld<size_t>([](AllStars& all) { return all.now.points.size(); }), 32u);
  EXPECT_EQ(cheers(), before + 1);
  EXPECT_EQ(InWorld<int>([](AllStars& all) { return all.now.groupFights.back().round; }), 1);
  panel->Owner().GetBelow<UITabCtrl>()->OnCellClicked(0);
  // The panel stays open across the change, so its buttons were drawn while cheering was still
  // possible. The click on one of them has to make the panel notice that the stage is over.
  GoTo(warmUp, sixteen);  // while the player still looks at them
  Touch(*this, "click City/AllStar32TopPanel/warInfoGrid/1/worshipBtn\nseconds 0.5");
  int shown = 0;
  for (auto* button : panel->Owner().AllBelow<UIButton3>()) {
    if (button->Owner().name != "worshipBtn" || !button->Owner().Active()) continue;
    ++shown;
    EXPECT_FALSE(button->isEnabled()) << "no button calls for what is over";
  }
  // Without this check the loop would also pass if no button had been found at all.
  EXPECT_GT(shown, 1);
  GoTo(firstRound);
  AllstarCGMessage::CG_AllStar_ChampionGame(true);
  Run(0.5);
  // By the knockout the group stage has been played to its fifth round, and half of the thirty-two
  // are left as finalists.
  EXPECT_EQ(InWorld<int>([](AllStars& all) { return all.now.groupFights.back().round; }), 5);
  EXPECT_EQ(InWorld<size_t>([](AllStars& all) { return all.now.finalists.size(); }), 16u);
}
// Who was in an earlier one can't change that line-up before he comes so far again.
TEST_F(AllStarPlaying, OnlyTheKnockoutHasALineUpOfItsOwn) {
  // The line-up saved for the knockout has a single entry, which makes it weaker than the player's
  // usual one. That difference in power is how the test tells which of the two was used.
  CommonFormation::SaveFormation(CommonFormation::AllStarFormationTag, {1});
  BeAmongTheBest();
  GoTo(warmUp, groups + 90'000);
  AllstarCGMessage::CG_AllStar_SelfWar(true);
  Run(0.5);
  servers.As(player, [] {
    auto& all = World().Get<AllStars>();
    auto fought = std::ranges::find_if(all.now.groupFights,
                                       [](auto& one) { return one.roleKey == Me().id || one.targetRoleKey == Me().id; });
    ASSERT_NE(fought, all.now.groupFights.end());
    int64_t power = Duelist::Of(Me()).Power();
    // The player may stand on either side of the recorded fight, so the power is taken from the
    // side that carries his id. It must be that of his usual line-up, while AllStarFighter,
    // checked next, gives the weaker one.
    EXPECT_EQ(fought->roleKey == Me().id ? fought->fightPower : fought->targetFightPower, power);
    EXPECT_LT(AllStarFighter(Me().id).Power(), power);
  });
}
TEST_F(AllStarPlaying, DrawingPutsThePlayerIntoTheTournamentTreeOnce) {
  BeAmongTheBest();
  GoTo(warmUp, sixteen - 1);
  AllstarCGMessage::CG_AllStar_War_Info(true);
  Run(0.2);
  // His points come from fights that may go either way. The extra hundred, given before the step
  // moves on, are there to bring him into the best sixteen, and the isDraw check below would stop
  // the test if he weren't.
  servers.As(player, [] { World().Get<AllStars>().now.points[Me().id] += 100; });
  GoTo(firstRound);
  OpenPanel(UIPanelDefine::AllStarChampionBattlePanel);
  Run(0.5);
  ASSERT_EQ(allStar->allStarChampionGameData->isDraw, 1);
  Screen::Save("build/gallery/allstar_draw.png");
  AllstarCGMessage::CG_AllStar_Draw(true);
  Run(2);
  EXPECT_EQ(allStar->allStarChampionGameData->isDraw, 0);
  // Counts over all pairings and both sides, so the test fails if the draw gave him no place and
  // also if it gave him two.
  int count = 0;
  for (auto& pairing : allStar->allStarChampionGameData->championGameList)
    for (auto& role : pairing.allStarRoleList) count += role.roleKey == player;
  EXPECT_EQ(count, 1);
  Screen::Save("build/gallery/allstar_drawn.png");
}
TEST_F(AllStarPlaying, ABetOnTheWinnerPays) {
  GoTo(firstRound);
  servers.As(player, [] { Give({ItemKinds::Silver, 0, 100'000}); });
  OpenPanel(UIPanelDefine::AllStarChampionBattlePanel);
  Run(0.5);
  Screen::Save("build/gallery/allstar_bracket.png");
  auto pairing = Pairing(1);
  int64_t bets[] = {pairing.allStarRoleList[0].roleKey, Pairing(2).allStarRoleList[1].roleKey};
  int gold = RoleDataCenter::Resources().gold;
  RequestGuessInfo(pairing);
  Run(0.5);
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::AllStarGuessPanel));
  Screen::Save("build/gallery/allstar_bet.png");
  // The same bet is sent twice and must count once: the gold falls by one bettingNum, and the log
  // further down has one entry.
  for (int twice = 0; twice < 2; ++twice) {
    GuessToServer(AllStarBet::Gold, bets[0]);
    Run(0.5);
  }
  EXPECT_EQ(RoleDataCenter::Resources().gold, gold - GetBetData(AllStarBet::Gold)->bettingNum);
  manager->ClosePanel(UIPanelDefine::AllStarGuessPanel);

  GoTo(firstFight);
  AllstarCGMessage::CG_AllStar_ChampionGame(true);
  AllstarCGMessage::CG_AllStar_BetLog(true);
  Run(0.5);
  EXPECT_EQ(Pairing(1).winuid, 0);  // it isn't told before the last fight
  // A reference to the client's list, so after the later CG_AllStar_BetLog the same name shows the
  // updated entries.
  auto& log = allStar->allStarBetLogData.betLogList;
  ASSERT_EQ(log.size(), 1u);
  EXPECT_EQ(log[0].resultStatus, AllStarBetLog::Waiting) << "nor by the bets";
  Screen::Save("build/gallery/allstar_fights.png");
  GoTo(firstResults);
  AllstarCGMessage::CG_AllStar_ChampionGame(true);
  AllstarCGMessage::CG_AllStar_BetLog(true);
  Run(0.5);
  Screen::Save("build/gallery/allstar_results.png");
  ASSERT_EQ(log.size(), 1u);
  EXPECT_EQ(log[0].resultStatus, Pairing(1).winuid == bets[0] ? AllStarBetLog::Right : AllStarBetLog::Wrong);
  See(UIPanelDefine::AllStarGuessHistoryPanel, "bets");
  AllstarCGMessage::CG_AllStar_GroupLog(1, true);
  Run(0.5);
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::UIAllStarViewFightPanel));
  Screen::Save("build/gallery/allstar_fight_log.png");
}
// The outer options take gold and those in the middle the item; two stand below each player.
TEST_F(AllStarPlaying, EachOptionBetsOnThePlayerAboveIt) {
  GoTo(firstRound);
  servers.As(player, [] {
    Give({ItemKinds::Silver, 0, 1'000'000});
    Give({ItemKinds::NormalItem, StaticDataCenter::GetAllStarVO()->guessItemId, 100});
  });
  AllstarCGMessage::CG_AllStar_ChampionGame(true);
  Run(0.5);
  using enum AllStarBet;
  // Option n is tried on pairing n, so no bet meets an earlier one and the log has exactly n
  // entries after it. Side is the index in allStarRoleList: option 3 must give a bet with the item
  // on the second player of pairing 3.
  for (auto [option, side, type] : {std::tuple(1, 0, Gold), {2, 0, Item}, {3, 1, Item}, {4, 1, Gold}}) {
    auto pairing = Pairing(option);
    RequestGuessInfo(pairing);
    Touch(*this,
          Str("click City/AllStarGuessPanel/OnClickBet0", option, "\nclick City/AllStarGuessPanel/betButton\nseconds 0.5"));
    AllstarCGMessage::CG_AllStar_BetLog(true);
    Run(0.5);
    auto& log = allStar->allStarBetLogData.betLogList;
    ASSERT_EQ(log.size(), static_cast<size_t>(option));
    // Found by the pairing's first player, so the test doesn't depend on the order of the log.
    auto bet = std::ranges::find(log, pairing.allStarRoleList[0].roleKey, &AllStarBetLog::homeRoleKey);
    ASSERT_NE(bet, log.end());
    EXPECT_EQ(bet->betUid, pairing.allStarRoleList[static_cast<size_t>(side)].roleKey) << option;
    EXPECT_EQ(bet->betType, static_cast<int>(type)) << option;
  }
}
// Bets are accepted until the pairing's first fight. Its fights can be watched while they are shown, and after the round.
TEST_F(AllStarPlaying, BetsAndReplaysOfAPairingAreOfferedAtTheirTime) {
  GoTo(firstRound);
  auto* panel = OpenPanel(UIPanelDefine::AllStarChampionBattlePanel);
  Run(0.5);
  auto* couple = panel->Owner().Descendant("eightToOnePage")->Descendant("xiazhuMark")->Parent();
  // This test writes into the client's data itself instead of moving the server, which lets it set
  // up any mix of round, fight and winner.
  auto& game = *allStar->allStarChampionGameData;
  auto& first = game.championGameList.at(0);
  struct Case {
    int round, fight;
    bool isDecided, canBet, canBeSeen;
  };
  // The cases run through one pairing of round 1. Before any fight it takes bets, and during fight
  // 1 it can be watched. At fights 2 and 3 it offers neither, even with a winner known. Once round
  // 2 is current its replay is offered, but not if there is no winner.
  for (auto& [round, fight, isDecided, canBet, canBeSeen] : std::vector<Case>{{1, 0, false, true, false},
                                                                              {1, 1, false, false, true},
                                                                              {1, 2, false, false, false},
                                                                              {1, 3, true, false, false},
                                                                              {2, 0, true, false, true},
                                                                              {2, 0, false, false, false}}) {
    game.curRound = round;
    game.championBttleNum = fight;
    first.winuid = isDecided ? first.allStarRoleList[0].roleKey : 0;
    // Announces the data as if it had just come from the server, so that the open panel draws
    // itself again from the edited values.
    DynamicDataCenter::ReceiveData(EmDataType::ALLSTAR_CHAMPION_DETAIL);
    Run(0.2);
    EXPECT_EQ(couple->Descendant("xiazhuMark")->ActiveSelf(), canBet) << round << ", " << fight;
    EXPECT_EQ(couple->Descendant("endMark")->ActiveSelf(), canBeSeen) << round << ", " << fight;
  }
}
// While the final goes on, its earlier fights can be seen.
TEST_F(AllStarPlaying, TheFinalCanBeFollowedFightByFight) {
  constexpr int secondFight = 24;
  GoTo(secondFight);
  OpenPanel(UIPanelDefine::AllStarChampionBattlePanel);
  Run(0.5);
  Touch(*this, "expect City/AllStarChampionBattlePanel/lblFightTimes 2\nclick City/AllStarChampionBattlePanel/objView");
  Run(0.5);
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::UIAllStarViewFightPanel));
  manager->ClosePanel(UIPanelDefine::UIAllStarViewFightPanel);
  Run(0.5);
  Screen::Save("build/gallery/allstar_final.png");

  auto* panel = manager->TryGetPanel(UIPanelDefine::AllStarChampionBattlePanel);
  auto* left = panel->Owner().Descendant("lblEndTime")->Get<UICountDownTimer>();
  auto before = left->Left();
  panel->Owner().GetBelow<UITabCtrl>()->OnCellClicked(1);
  // The countdown's tab is hidden during these ten seconds. With the half second after the return
  // 10,500 milliseconds have passed, so a timer that went on is clearly more than 10,000 lower,
  // while one that stood still when hidden isn't.
  Run(10, 1);
  panel->Owner().GetBelow<UITabCtrl>()->OnCellClicked(0);
  Run(0.5);
  EXPECT_LT(left->Left(), before - 10'000) << "it goes on while he looks elsewhere";
}
TEST_F(AllStarPlaying, EachStepOfTheTournamentOpensItsOwnScreen) {
  GoTo(warmUp);
  AllstarCGMessage::CG_AllStar_GetStep(true);
  Run(0.5);
  EXPECT_STREQ(CurrentPanel(), UIPanelDefine::UIAllStarPreheatPanel);
  OpenPanel(CurrentPanel());
  Run(0.5);
  Screen::Save("build/gallery/allstar_warm_up.png");
  See(UIPanelDefine::AllStarEnterPanel, "stages");
  See(UIPanelDefine::UIAllStarPreheatHelpPanel, "help");
  See(UIPanelDefine::UIAllStarArenaRankPanel, "arena");
  See(UIPanelDefine::UIAllStarAwardPanel, "prizes", Args::Of(1));
  for (auto [step, panel] :
       {std::pair(last, UIPanelDefine::AllStarChampionBattlePanel), {1, UIPanelDefine::UIAllStarLastRankPanel}}) {
    // Step 1 is reached by letting the last step run out, not by GoTo, so the passage from one
    // edition to the rest is played as well. The tuple order matters for this: last has to come
    // first.
    step == 1 ? Run(61, 1) : GoTo(step);
    AllstarCGMessage::CG_AllStar_GetStep(true);
    Run(1);
    EXPECT_STREQ(CurrentPanel(), panel);
    EXPECT_TRUE(manager->IsPanelOpen(panel));
    // Nothing here opens the panel by hand. It has to come with the step, and the one of the step
    // before must be gone.
    EXPECT_EQ(manager->OpenPanels().size(), 1u);
    Screen::Save(Str("build/gallery/allstar_step_", step, ".png"));
  }
  See(UIPanelDefine::AllStarRankingPanel, "rankings");
}
TEST_F(AllStarPlaying, TheFirstEditionShowsWhenItComesNear) {
  auto& step = allStar->allStarIsOpen;
  int64_t near = StaticDataCenter::GetAllStarVO()->entryDisplay;
  // The limit itself still counts as near: with edition 1 the button shows at exactly entryDisplay
  // and hides one above it. Edition 2 shows it with the same time at which edition 1 doesn't.
  for (auto [edition, left, isShown] : {std::tuple(1, near, true), {1, near + 1, false}, {2, near + 1, true}}) {
    step = GC_AllStar_GetStep_Msg{.sortId = edition, .stage = GC_AllStar_GetStep_Msg::Rest, .countDown = left};
    EXPECT_EQ(GetAllStarButtonIsOpen(), isShown);
  }
}
// A finger that rests on the amount before an outcome is chosen.
TEST_F(AllStarPlaying, ABetWithoutAnOutcomeIsRefusedWithOneTip) {
  GoTo(firstRound);
  OpenPanel(UIPanelDefine::AllStarChampionBattlePanel);
  Run(0.5);
  OpenBets(1);
  // A drag by 0,0 is a finger held still, here for three seconds on the button that adds to the
  // amount. No toggle has been chosen before it.
  Touch(*this,
        "click City/AllStarGuessPanel/OnWinOrLoseClicked\ndrag City/AllStarGuessPanel/winOrLosePage/OnAddClick 0,0\nseconds 3\n"
        "drop");
  // Long enough for a single tip to vanish. If the held button had brought one tip after another,
  // a label with that text would still be active.
  Run(4);
  for (auto* label : UIPanelManagerGlobal::instance->Owner().AllBelow<Label>())
    EXPECT_FALSE(label->Owner().Active() && label->text == NorvikLocalization::Get("AllStarGuess_NoSelected"));
}
// The stages of the tournament go on while the player looks at one of them.
TEST_F(AllStarPlaying, TheStagesAreThoseOfTheMomentWhenThePlayerComesBack) {
  GoTo(warmUp, groups);
  OpenPanel(UIPanelDefine::AllStarEnterPanel);
  Run(0.5);
  Touch(*this, "click City/AllStarEnterPanel/items1/OnItemClicked");
  Run(0.5);
  GoTo(firstRound);
  // The test sends no request after the step has changed. Coming back to the entrance panel must
  // be enough to bring the new period.
  manager->ClosePanel(UIPanelDefine::UIAllStar32TopPanel);
  Run(0.5);
  EXPECT_EQ(allStar->entranceData->period, AllStarStage::STATUS_CHAMPION_ING);
}
// 100 notes on the left one and 20 on its clear victory, with 30 vouchers.
TEST_F(AllStarPlaying, BetsOfAnyAmountPayByTheirOdds) {
  GoTo(firstRound);
  servers.As(player, [] {
    Give({ItemKinds::NormalItem, StaticDataCenter::GetAllStarVO()->voucherID, 30});
    Give({ItemKinds::Diamond, 0, 500});
  });
  OpenPanel(UIPanelDefine::AllStarChampionBattlePanel);
  Run(0.5);
  int diamonds = RoleDataCenter::Resources().diamond;
  // The amount text may carry several script lines. Its first part completes the click begun here,
  // and further clicks follow after line breaks inside it.
  auto bet = [&](const char* page, const char* amount, const char* picture) {
    OpenBets(1);
    Touch(*this, Str("click City/AllStarGuessPanel/", page, "\nclick City/AllStarGuessPanel/", amount));
    Run(0.5);
    Screen::Save(Str("build/gallery/allstar_", picture, ".png"));
  };
  auto confirm = [&](const char* page) {
    Touch(*this, Str("click City/AllStarGuessPanel/", page, "/btnXiaZhu"));
    Run(0.5);
    Screen::Save("build/gallery/allstar_bet_confirm.png");
    Touch(*this, "click City/AllStarGuessPanel/objSecondConfirmPanel/OnSecondConfirm");
    Run(0.5);
    EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::AllStarGuessPanel));
  };
  bet("OnWinOrLoseClicked", "winOrLosePage/toggles0\nclick City/AllStarGuessPanel/winOrLosePage/OnAddTenClick", "bet_odds");
  confirm("winOrLosePage");
  // One click on OnAddTenClick makes 100. The 30 vouchers are used first, so 70 diamonds are paid.
  // The second bet is two clicks of 10 with no vouchers left, which brings the total to 90.
  EXPECT_EQ(RoleDataCenter::Resources().diamond, diamonds - 70);
  bet("OnScoreClicked",
      "scorePage/toggles0\nclick City/AllStarGuessPanel/scorePage/OnAddClick\nclick City/AllStarGuessPanel/scorePage/OnAddClick",
      "bet_score");
  confirm("scorePage");
  EXPECT_EQ(RoleDataCenter::Resources().diamond, diamonds - 90);

  GoTo(firstResults);
  AllstarCGMessage::CG_AllStar_ChampionGame(true);
  See(UIPanelDefine::AllStarGuessHistoryPanel, "bets_of_any_amount");
  auto& log = allStar->allStarBetLogData.betLogList;
  ASSERT_EQ(log.size(), 2u);
  // The first entry is the bet on the winner alone, so the winner's id decides it. The bet on the
  // score also depends on the number of fights and is covered by the sum below.
  bool isRight = Pairing(1).winuid == log[0].betUid;
  EXPECT_EQ(log[0].resultStatus, isRight ? AllStarBetLog::Right : AllStarBetLog::Wrong);
  int won = 0, mailed = 0;
  // Odds are in ten-thousandths: 100 at odds of 18000 would pay 180. If both bets are lost, won
  // stays 0 and no bet mail may have brought anything.
  for (auto& one : log)
    if (one.resultStatus == AllStarBetLog::Right) won += one.betNum * one.odds / 10000;
  MailDataCenter::CheckMailList(true);
  Run(0.5);
  for (auto& mail : *MailDataCenter::mails->mailList)
    if (mail->content == "Mail_AllStarBet") mailed += mail->rewardDataList.at(0).rewardCount;
  EXPECT_EQ(mailed, won);
}
// The server's table may let a pairing's players change sides on the screen.
TEST_F(AllStarPlaying, ABetOnTheLeftOneIsABetOnWhoStandsThere) {
  // The table is changed before the step is set, so that the pairings are built with it.
  LoadAllWithChanged("AllStarConstantTemplateVO", {{"86400000,50,", "86400000,50,1"}});
  GoTo(firstRound);
  servers.As(player, [] { Give({ItemKinds::Diamond, 0, 100}); });
  OpenPanel(UIPanelDefine::AllStarChampionBattlePanel);
  Run(0.5);
  int64_t left = Pairing(1).allStarRoleList.at(0).roleKey;
  // Makes sure that the sides really are exchanged: the one shown on the left isn't the server's
  // home. Otherwise the test would pass without trying anything.
  ASSERT_NE(left, InWorld<int64_t>([](AllStars& all) { return all.now.bracket.at(1).home; }));
  for (auto [opens, page] : {std::pair("OnWinOrLoseClicked", "winOrLosePage"), {"OnScoreClicked", "scorePage"}}) {
    OpenBets(1);
    Touch(*this, Str("click City/AllStarGuessPanel/", opens, "\nclick City/AllStarGuessPanel/", page,
                     "/toggles0\nclick City/AllStarGuessPanel/", page, "/OnAddClick\nclick City/AllStarGuessPanel/", page,
                     "/btnXiaZhu\nclick City/AllStarGuessPanel/objSecondConfirmPanel/OnSecondConfirm\nseconds 0.5"));
  }
  GoTo(firstResults);
  AllstarCGMessage::CG_AllStar_ChampionGame(true);
  AllstarCGMessage::CG_AllStar_BetLog(true);
  Run(0.5);
  auto& log = allStar->allStarBetLogData.betLogList;
  ASSERT_EQ(log.size(), 2u);
  auto fights = InWorld<size_t>([](AllStars& all) { return all.now.bracket.at(1).fights.size(); });
  // A victory in two fights is a clear one. If the left player wins after three, the bet with
  // scoreBetId 0 is right and the one on the score is wrong; if he loses, both are wrong.
  bool hasWon = Pairing(1).winuid == left, isClear = fights == 2;
  for (auto& bet : log) {
    EXPECT_EQ(bet.betUid, left);
    EXPECT_EQ(bet.resultStatus == AllStarBetLog::Right, hasWon && (isClear || bet.scoreBetId == 0));
  }
}
// Before the last bets are placed everybody stands in the tree, also who didn't come to draw.
TEST_F(AllStarPlaying, FinalistsWhoDidntDrawAreGivenAPlace) {
  BeAmongTheBest();
  GoTo(warmUp, sixteen - 1);
  AllstarCGMessage::CG_AllStar_War_Info(true);
  Run(0.2);
  servers.As(player, [] { World().Get<AllStars>().now.points[Me().id] += 100; });
  // Step 4 still comes before the first fight at step 5. No CG_AllStar_Draw has been sent, so the
  // player's place must have been given to him by the server.
  GoTo(firstRound + 1);
  AllstarCGMessage::CG_AllStar_ChampionGame(true);
  Run(0.5);
  for (int group = 1; group <= 8; ++group)
    for (auto& role : Pairing(group).allStarRoleList) EXPECT_NE(role.roleKey, 0) << group;
}
// Each of them waits for its result, however many there are, and an outcome takes no more than is left for it.
TEST_F(AllStarPlaying, NoBetIsForgottenBeforeItIsPaid) {
  constexpr int pairings = 8, scores = 4, onTheScore = 1;
  GoTo(firstRound);
  servers.As(player, [] { Give({ItemKinds::Diamond, 0, 1000}); });
  OpenPanel(UIPanelDefine::AllStarChampionBattlePanel);
  Run(0.5);
  for (int group = 1; group <= pairings; ++group)
    for (int score = 1; score <= scores; ++score) {
      // BetOnOutcome gets no pairing as an argument, so the current one is set here, as the guess
      // panel would otherwise do.
      allStar->curGuessBattle = Pairing(group);
      BetOnOutcome(onTheScore, score, 10);
      Run(0.1);
    }
  AllstarCGMessage::CG_AllStar_BetLog(true);
  // Goes to pairing 8, the last one set by the loop, where 10 already lie on score 1.
  BetOnOutcome(onTheScore, 1, 20);
  OpenBets(pairings);
  EXPECT_EQ(allStar->allStarBetLogData.betLogList.size(), size_t{pairings * scores});
  // A click for 100 more is cut to 70, because 10 and 20 of the outcome's 100 are already taken.
  Touch(*this,
        "click City/AllStarGuessPanel/OnScoreClicked\nclick City/AllStarGuessPanel/scorePage/toggles0\n"
        "click City/AllStarGuessPanel/scorePage/OnAddTenClick\nexpect City/AllStarGuessPanel/scorePage/lblNum 70");
}
// A phone that slept while the edition ended still offers the opponents of the last one.
TEST_F(AllStarPlaying, AChallengeThatComesTooLateLeavesTheNextEditionAsItIs) {
  // Step 1 is the rest, when there are no places. If the late challenge wrote one, the next
  // edition would begin with a list that isn't empty, so the test also checks that the ranking is
  // filled normally afterwards.
  GoTo(1);
  AllstarCGMessage::CG_Challenge_AllStar(1, true);
  Run(0.5);
  EXPECT_TRUE(InWorld<bool>([](AllStars& all) { return all.now.places.empty(); }));
  GoTo(warmUp);
  AllstarCGMessage::CG_Show_AllStar(true);
  Run(0.5);
  EXPECT_GT(InWorld<size_t>([](AllStars& all) { return all.now.places.size(); }), 32u);
}
TEST_F(AllStarPlaying, APlayerBelowTheRequiredLevelTakesNoPart) {
  GoTo(warmUp);
  auto takesPartAt = [&](int lv) {
    bool found = false;
    servers.As(player, [&] {
      Me().Get<RoleInfoBean>().lv = lv;
      auto& all = World().Get<AllStars>();
      // Emptying the list makes Update choose the participants again, so the second call isn't
      // influenced by the first. The level is tried just below openLv and exactly at it, where
      // taking part begins.
      all.now.places.clear();
      Update(all);
      found = std::ranges::count(all.now.places, Me().id) > 0;
    });
    return found;
  };
  int opens = NewFunctionTemplateVODataCenter::GetTemplateVO(Functions::AllStar)->openLv;
  EXPECT_FALSE(takesPartAt(opens - 1));
  EXPECT_TRUE(takesPartAt(opens));
}
// The player gets prizes for the tournament that he has seen, but not for those during his absence.
TEST_F(AllStarPlaying, AWeekAwayBringsOneMailForEachStageWithPrizes) {
  constexpr double hour = 3600, week = 7 * 24 * hour;
  constexpr int stagesWithPrizes = 3;
  BeAmongTheBest();
  // The player sends nothing during this week, and the login request after it stands for his
  // return.
  Run(week, week);
  RoleCGMessage::CG_Loading_Role(true);
  GoTo(warmUp);
  AllstarCGMessage::CG_Show_AllStar(true);
  MailDataCenter::CheckMailList(true);
  Run(0.5);
  // Compares the whole content, so the mails for bets, which are called Mail_AllStarBet, aren't
  // counted.
  auto prizes = std::ranges::count(*MailDataCenter::mails->mailList, "Mail_AllStar", [](auto& mail) { return mail->content; });
  EXPECT_GT(prizes, 0);
  EXPECT_LE(prizes, stagesWithPrizes);
}
// Between two editions nobody has a place, which isn't one above the last.
TEST_F(AllStarPlaying, ThePauseBetweenEditionsIsntToldAsABetterRank) {
  GoTo(last);
  AllstarCGMessage::CG_Show_AllStar(true);
  Run(0.5);
  ASSERT_GT(allStar->allstarData.rank, 0);
  Run(61, 61);  // the step's length
  AllstarCGMessage::CG_Show_AllStar(true);
  Run(0.5);
  // Rank 0 means no place. As a number it is below every real rank, so a plain comparison with the
  // rank before would take it for a rise.
  ASSERT_EQ(allStar->allstarData.rank, 0);
  EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::AllStarRankUpPanel));
}
// Who watches a fight of the last edition comes back to its tree.
TEST_F(AllStarPlaying, AReplayLeadsBackToTheTree) {
  constexpr int rest = 1;
  GoTo(rest);
  OpenPanel(UIPanelDefine::UIAllStarLastRankPanel);
  Run(0.5);
  Touch(*this,
        "click City/AllStarLastRankPanel/OnClickPlayback\nclick City/AllStarChampionBattlePanel/ClickView\n"
        "click City/AllStarViewFightPanel/OnViewClicked\nwait Battle/PvpPanel\nseconds 3");
  // Leaves the replay before it is over. The tree has to come back by itself, since no panel is
  // opened here.
  Main::LeaveFight();
  Touch(*this, "wait City/AllStarChampionBattlePanel\nseconds 1");
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::AllStarChampionBattlePanel));
}
// He needn't look at the tournament again for that.
TEST_F(AllStarPlaying, AWonBetIsPaidByMailAtTheNextLogin) {
  constexpr int onTheWinner = 0;
  GoTo(firstRound);
  servers.As(player, [] { Give({ItemKinds::Diamond, 0, 100}); });
  AllstarCGMessage::CG_AllStar_ChampionGame(true);
  Run(0.5);
  allStar->curGuessBattle = Pairing(1);
  // Bets on both players of the pairing, so exactly one is right whoever wins, and exactly one
  // mail has to come.
  for (int winner : {1, 2}) BetOnOutcome(onTheWinner, winner, 10);
  Run(0.5);
  GoTo(secondRound);
  // The login is the one request after the round, and neither the tree nor the bet log is asked
  // for, so the payment must come from it or from the server itself.
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  MailDataCenter::CheckMailList(true);
  Run(0.5);
  EXPECT_EQ(std::ranges::count(*MailDataCenter::mails->mailList, "Mail_AllStarBet", [](auto& mail) { return mail->content; }), 1);
}
