#include "servers/pvp/contest.h"

#include "core/localization.h"
#include "core/time.h"
#include "hero/lineup/ids.h"
#include "player/role_data_center.h"
#include "player/role_messages.h"
#include "pvp/contest/contest.h"
#include "pvp/contest/ids.h"
#include "pvp/ids.h"
#include "servers/pvp/all_stars.h"
#include "show/display_model_manager.h"
#include "social/mail/mail_data_center.h"
#include "staticdata/commerce/vip.h"
#include "tests/playing_screens.h"
#include "tests/touching.h"
#include "ui/ids.h"
#include "ui/tabs.h"

using namespace CompetitionDataCenter;
using enum EmCompetitionStatus;

namespace {
struct ContestPlaying : PlayingScreens {
  CompetitionConstantsTemplateVO rules;

  void SetUp() override {
    PlayingScreens::SetUp();
    NorvikLocalization::LoadLanguageAsset([](bool) { NorvikLocalization::Init(); });
    rules = Rules();
    ComeTo(rules.signupStart + 1000);
    OpenPanel(UIPanelDefine::CompetitionPanel);
    Run(0.5);
  }
  // The contest's clock goes on to a time of the day, if need be the next one's.
  void ComeTo(int64_t timeOfDay) {
    servers.As(player, [&] {
      constexpr int64_t day = 86'400'000;
      auto& server = GameServer::World().Get<DailyContest>();
      server.ahead += (timeOfDay - (GameServer::Now() + server.ahead) % day + day) % day;
    });
    ContestCGMessage::CG_Get_ContestStatus(true);
    Run(0.5);
  }
  void SignUp() {
    ContestCGMessage::CG_ContestSignup(1, true);
    Run(0.3);
  }
  void Lead() {  // far enough to be among the best eight
    servers.As(player, [&] {
      for (auto& one : GameServer::World().Get<DailyContest>().today.entrants)
        if (one.key == player) one.points = 9;
    });
  }
  void Show(int tab, const char* picture) {
    manager->TryGetPanel(UIPanelDefine::CompetitionPanel)->Owner().GetBelow<UITabCtrl>()->SelectTab(tab);
    Run(0.5);
    EXPECT_TRUE(Screen::Save(Str("build/gallery/contest_", picture, ".png")));
  }
};
}  // namespace

TEST_F(ContestPlaying, ATeamThatSignsUpFightsEightRounds) {
  ASSERT_EQ(Status(), CONTEST_STATUS_SIGNUP);
  Show(0, "signup");
  EXPECT_EQ(contest->top3Yesterday.size(), 3u);
  OpenPanel(UIPanelDefine::CompetitionSignUpPanel);
  Run(0.3);
  Screen::Save("build/gallery/contest_teams.png");
  SignUp();
  EXPECT_TRUE(HasSignUp());
  EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::CompetitionSignUpPanel));
  Show(1, "waiting");

  ComeTo(rules.auditionStart + 1000);
  ASSERT_EQ(Status(), CONTEST_STATUS_AUDITION_START_BATTLE);
  EXPECT_EQ(contest->myCurBattleInfo->battleInfoList.back().winuid, 0);
  Show(1, "fights");
  ComeTo(rules.auditionEnd + 1000);
  auto& mine = *contest->myCurBattleInfo;
  EXPECT_EQ(mine.wincount + mine.failcount, 8);
  int64_t last = 0;
  for (auto& fight : mine.battleInfoList) {
    auto rival = std::ranges::find_if(fight.contestRoleList, [&](auto& role) { return role.roleKey != player; });
    int64_t key = rival == fight.contestRoleList.end() ? 0 : rival->roleKey;
    EXPECT_NE(std::exchange(last, key), key) << "again in round " << fight.round;
  }
  Show(1, "fought");

  int before = RoleDataCenter::Resources().contestScore;
  ContestCGMessage::CG_Get_ContestReward(ContestBattleInfo::Audition, 1, true);
  Run(0.5);
  int after = RoleDataCenter::Resources().contestScore;
  EXPECT_GT(after, before);
  ContestCGMessage::CG_Get_ContestReward(ContestBattleInfo::Audition, 1, true);
  Run(0.5);
  EXPECT_EQ(RoleDataCenter::Resources().contestScore, after);
}

TEST_F(ContestPlaying, ThePlayerJoinsTheTeamThatHeChoseAndTakesThePrizeOfTheFightThatHeSees) {
  Touch(*this,
        "click Competition/CompetitionPanel/OnSignUpBtnClicked\nclick Competition/CompetitionSignUpPanel/teamItemlist2\n"
        "click Competition/CompetitionSignUpPanel/OnSignUpClick\nclick Global/UILogPanel/OKBtnLabel\nseconds 0.5");
  ASSERT_TRUE(HasSignUp());
  int32_t team = contest->mainMsg->teamGroupList.at(2).teamGroup;
  servers.As(player, [&] {
    auto& all = GameServer::World().Get<DailyContest>().today.entrants;
    auto me = std::ranges::find(all, player, [](auto& one) { return one.key; });
    ASSERT_NE(me, all.end());
    EXPECT_EQ(me->team, team);
  });
  ComeTo(rules.auditionEnd + 1000);
  Show(1, "prizes");
  int before = RoleDataCenter::Resources().contestScore;
  Touch(*this, "click Competition/CompetitionPanel/rewardBox\nseconds 0.5");
  EXPECT_GT(RoleDataCenter::Resources().contestScore, before);
  auto& last = contest->myCurBattleInfo->battleInfoList.back();
  auto mine = std::ranges::find(last.contestRoleList, player, &ContestRoleInfo::roleKey);
  ASSERT_NE(mine, last.contestRoleList.end());
  EXPECT_EQ(mine->givereward, 1) << "it was that of the latest fight";
}
TEST_F(ContestPlaying, OnlyPrivilegedPlayersBetDiamonds) {
  ComeTo(rules.bettingStart + 1000);
  OpenPanel(UIPanelDefine::CompetitionBetPanel);
  Run(0.5);
  ASSERT_EQ(contest->betRoleInfoList.size(), 8u);
  auto first = *std::ranges::find(contest->betRoleInfoList, 1, &ContestRoleInfo::indexEliminate);
  auto bet = [&](const char* button = "OnDiamondBetClick") {
    Touch(*this, Str("click Competition/CompetitionBetPanel/betItemList0/ClickBetButtonClick\nseconds 0.3\n"
                     "click Competition/CompetitionBetChooseType/",
                     button, "\nseconds 0.5"));
  };
  int diamonds = RoleDataCenter::Resources().diamond;
  bet();
  EXPECT_EQ(RoleDataCenter::Resources().diamond, diamonds);
  manager->ClosePanel(UIPanelDefine::CompetitionBetChooseType);
  auto privileged = VipPrivilegeTemplateVODataCenter::First([](auto& vip) { return vip.goldBetting == 1; });
  ASSERT_TRUE(privileged);
  servers.As(player, [&] {
    Me().Get<RoleInfoBean>().vipLv = privileged->vipLv;
    Give({ItemKinds::Diamond, 0, 1000});
  });
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  diamonds = RoleDataCenter::Resources().diamond;
  bet();
  EXPECT_EQ(RoleDataCenter::Resources().diamond, diamonds - rules.seniorBettingGold);
  EXPECT_EQ(GetMyBetOnOneRole(first.roleKey).advanced, 1);

  int gold = RoleDataCenter::Resources().gold;
  bet("OnCoinBetClick");
  EXPECT_EQ(RoleDataCenter::Resources().gold, gold - rules.ordinaryBettingGold);
  servers.Refuse(1);
  bet("OnCoinBetClick");
  servers.Refuse(0);
  Touch(*this, "click Global/UILogPanel/OKBtnLabel");
  EXPECT_EQ(RoleDataCenter::Resources().gold, gold - rules.ordinaryBettingGold);
  EXPECT_EQ(GetMyBetOnOneRole(first.roleKey).common, 1);
  EXPECT_EQ(contest->bettingCount, rules.bettingTimes - 2);
}

TEST_F(ContestPlaying, ItsButtonInTheCityCallsWhileThereIsSomethingToDo) {
  servers.As(player, [] { Me().Get<RoleInfoBean>().lv = 60; });
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  auto& city = OpenPanel(UIPanelDefine::MainCityPanel)->Owner();
  auto* button = city.Descendant("noticeLabel")->Parent();
  ASSERT_TRUE(button);
  auto calls = [&] {
    Run(1);
    return button->scale.x > 0.5f;
  };
  AskWhetherOpen();
  EXPECT_TRUE(calls()) << "he can sign up";
  SignUp();
  EXPECT_FALSE(calls());
  ComeTo(rules.auditionStart + 1000);
  EXPECT_TRUE(calls()) << "there are fights";
  ComeTo(rules.bettingStart + 1000);
  EXPECT_FALSE(calls());
}
// The news of the knockout is refused when the bets begin, and nobody else would ask for it until they are over.
TEST_F(ContestPlaying, WhoComesIntoTheKnockoutHearsOfItAlsoWhenThatWasRefusedAtFirst) {
  SignUp();
  ComeTo(rules.auditionEnd - 1000);
  Lead();
  ComeTo(rules.auditionEnd + 1000);
  contest->knockout.clear();
  servers.As(player, [&] { GameServer::World().Get<DailyContest>().ahead += rules.bettingStart - rules.auditionEnd; });
  ContestCGMessage::CG_Get_ContestStatus(true);
  Playing::Run(0.5);  // no screen has heard of the new phase
  ASSERT_EQ(Status(), CONTEST_STATUS_BETTING_BUFF);
  servers.Refuse(1);
  Run(0.5);
  servers.Refuse(0);
  Run(8);
  EXPECT_TRUE(AmIInTop8());
  Touch(*this, "click Global/UILogPanel/OKBtnLabel\nclick Competition/CompetitionPanel/buffObj/OnNeedBtnClick\nseconds 0.5");
  EXPECT_GT(BuffId(), 0);
}
// The prize was sent to him when its day ended.
TEST_F(ContestPlaying, APrizeOfYesterdayIsntOfferedAgain) {
  SignUp();
  ComeTo(rules.auditionEnd + 1000);
  Show(1, "late_prize");
  servers.As(player,
             [&] { GameServer::World().Get<DailyContest>().ahead += 86'400'000 - rules.auditionEnd + rules.signupStart; });
  Touch(*this, "click Competition/CompetitionPanel/rewardBox\nseconds 0.5\nclick Global/UILogPanel/OKBtnLabel\nseconds 0.5");
  auto* box = manager->TryGetPanel(UIPanelDefine::CompetitionPanel)->Owner().Descendant("rewardBox");
  EXPECT_FALSE(box->Active());
}
// The fights don't wait for him.
TEST_F(ContestPlaying, UncollectedContestRewardsAreMailed) {
  SignUp();
  ComeTo(rules.auditionEnd + 1000);
  ContestCGMessage::CG_Get_ContestReward(ContestBattleInfo::Audition, 1, true);
  Run(0.5);
  int collected = RoleDataCenter::Resources().contestScore;
  ComeTo(rules.signupStart + 1000);
  MailDataCenter::CheckMailList(true);
  Run(0.5);
  auto& mails = *MailDataCenter::mails->mailList;
  auto sent = std::ranges::find(mails, "Mail_Contest_Left", [](auto& mail) { return mail->content; });
  ASSERT_NE(sent, mails.end());
  ASSERT_EQ((*sent)->rewardDataList.size(), 1u);
  EXPECT_GE((*sent)->rewardDataList[0].rewardCount, 7 * 10);
  EXPECT_EQ(RoleDataCenter::Resources().contestScore, collected);
}

// What stands there as yesterday's is yesterday's, also for who comes back after a week.
TEST_F(ContestPlaying, AnOldContestIsNotTakenForTheLastOne) {
  constexpr double hour = 3600, day = 24 * hour;
  SignUp();
  ComeTo(rules.endOfTheFinal + 1000);
  Run(8 * day, day);
  ContestCGMessage::CG_Get_SelfContest(true);
  ContestCGMessage::CG_Get_LastContest(true);
  Run(0.5);
  EXPECT_TRUE(contest->myhistroyEliminateInfo->histroyEliminateInfoList.empty());
  EXPECT_FALSE(contest->historyKnockout.empty());
}

TEST_F(ContestPlaying, TheBestEightDrawABuffAndEverybodyBets) {
  SignUp();
  ComeTo(rules.auditionEnd - 1000);
  Lead();
  ComeTo(rules.bettingStart + 1000);
  ASSERT_EQ(Status(), CONTEST_STATUS_BETTING_BUFF);
  ASSERT_TRUE(AmIInTop8());
  Show(0, "buff");
  Touch(*this,
        "click Competition/CompetitionPanel/buffObj/OnDontNeedBtnClick\nclick Competition/CompetitionPanel/selectBuff\n"
        "click Competition/CompetitionPanel/buffObj/OnNeedBtnClick");
  Run(5);
  EXPECT_GT(BuffId(), 0);
  Screen::Save("build/gallery/contest_buff_drawn.png");

  OpenPanel(UIPanelDefine::CompetitionBetPanel);
  Run(0.3);
  ASSERT_EQ(contest->betRoleInfoList.size(), 8u);
  int64_t gold = RoleDataCenter::Resources().gold, favourite = contest->betRoleInfoList[0].roleKey;
  for (int i = 0; i < rules.bettingTimes + 1; ++i) {
    ContestCGMessage::CG_Contest_Betting(favourite, ContestBetting::COMMON_BET, true);
    Run(0.3);
  }
  Touch(*this, "click Global/UILogPanel/OKBtnLabel");  // one was too many, and the player is told so
  EXPECT_EQ(RoleDataCenter::Resources().gold, gold - rules.bettingTimes * rules.ordinaryBettingGold);
  EXPECT_EQ(GetMyBetOnOneRole(favourite).common, rules.bettingTimes);
  EXPECT_EQ(contest->bettingCount, 0);
  Run(2);
  Screen::Save("build/gallery/contest_bets.png");
  OpenPanel(UIPanelDefine::CompetitionBetChooseType, contest->betRoleInfoList[0]);
  Run(0.3);
  Screen::Save("build/gallery/contest_bet.png");

  ComeTo(rules.endOfTheFinal + 1000);
  MailDataCenter::CheckMailList(true);
  Run(0.5);
  auto mails = [](const char* text) {
    return std::ranges::count(*MailDataCenter::mails->mailList, text, [](auto& mail) { return mail->content; });
  };
  EXPECT_EQ(mails("Mail_Contest_Rank"), 1);
  EXPECT_EQ(mails("Mail_Contest_Bet"), contest->knockout.back().winuid == favourite);
}

TEST_F(ContestPlaying, TheKnockoutHasAChampionWhoIsRememberedTheNextDay) {
  ComeTo(rules.startOfTheFinal + rules.roundTime + 1000);
  EXPECT_EQ(contest->knockout.size(), 6u);  // the semi-finals are fought
  Show(0, "knockout");
  ComeTo(rules.endOfTheFinal + 1000);
  ASSERT_EQ(contest->knockout.size(), 7u);
  auto* champion = contest->knockout.back().Winner();
  ASSERT_TRUE(champion);
  EXPECT_EQ(contest->topOne, champion->roleName);
  contest->topOne.clear();
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  EXPECT_EQ(contest->topOne, champion->roleName) << "also for who comes now";
  Show(0, "champion");
  auto name = champion->roleName;
  auto* ranking = OpenPanel(UIPanelDefine::CompetitionRankingPanel);
  Run(0.5);
  EXPECT_TRUE(std::ranges::any_of(ranking->Owner().AllBelow<Label>(), [&](auto* label) { return label->text.ends_with(name); }));

  ComeTo(rules.signupStart + 1000);
  EXPECT_EQ(contest->top3Yesterday.at(0).roleName, name);
  Show(2, "review");
  EXPECT_EQ(contest->historyKnockout.size(), 7u);
  EXPECT_TRUE(contest->knockout.empty());
}

// Otherwise players could bet without a risk.
TEST_F(ContestPlaying, TheChampionIsntTheSameEveryDay) {
  std::set<std::string> champions;
  for (int day = 0; day < 8; ++day) {
    ComeTo(rules.endOfTheFinal + 1000);
    champions.insert(contest->topOne);
    ComeTo(rules.signupStart + 1000);
  }
  EXPECT_GT(champions.size(), 2u);
}

TEST_F(ContestPlaying, ACheerForTheChampionCountsAtOnce) {
  auto champion = contest->top3Yesterday.at(0);
  Touch(*this, "click Competition/CompetitionPanel/yesterdayTop30/OnClickWondful\nseconds 1");
  EXPECT_EQ(contest->mainMsg->clickWonderfulId, champion.roleKey);
  EXPECT_EQ(contest->top3Yesterday.at(0).clickWonderfulCount, champion.clickWonderfulCount + 1);
}

// A screen with a model of its own takes the stage, and gives it back.
TEST_F(ContestPlaying, TheThreeWinnersModelsReturnAfterAnotherScreenShowedItsOwn) {
  auto standing = [] {
    return std::ranges::count_if(DisplayModelManager::instance->Owner().AllBelow<DisplayModelController>(),
                                 [](auto* place) { return place->modelObj.operator bool(); });
  };
  Run(0.5);
  EXPECT_EQ(standing(), 3);
  OpenPanel(UIPanelDefine::FormationPanel);
  Run(0.5);
  EXPECT_EQ(standing(), 1);
  manager->ClosePanel(UIPanelDefine::FormationPanel);
  Run(0.5);
  EXPECT_EQ(standing(), 3);
}

// A phase that ends is asked for by itself.
TEST_F(ContestPlaying, FollowsTheDayWithoutBeingAsked) {
  ComeTo(rules.signupEnd - 5000);
  ASSERT_EQ(Status(), CONTEST_STATUS_SIGNUP);
  Run(9);
  EXPECT_EQ(Status(), CONTEST_STATUS_SIGNUP_END);
}

// The all-star tournament is held again and again meanwhile.
TEST_F(ContestPlaying, ItsFightsCanStillBeSeenTheNextDay) {
  SignUp();
  ComeTo(rules.endOfTheFinal + 1000);
  int64_t final = contest->knockout.back().battleinfoid;
  servers.As(player, [&] {
    auto& tournaments = GameServer::World().Get<AllStars>();
    for (int day = 0; day < 2; ++day) {
      Update(tournaments);
      tournaments.began -= 86'400'000;
    }
    EXPECT_TRUE(GameServer::World().Get<PublicDuels>().duels.records.contains(final));
  });
}
