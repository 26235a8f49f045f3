/*
 * The ladder is played against the test servers: requests go out as messages or as touches on the
 * panel, Run lets the answers come in, and the tests read them from ladder, the panels and the
 * mails. What the player has is changed on the server with servers.As, and the client learns of it
 * when it next asks. Many tests depend on the hour of the week, so they move the clock in hours
 * and use IsCheckLadderMatchOpen to find where the closed time begins or ends.
 */
#include "servers/pvp/ladder.h"

#include "battle/duel/pvp_data_center.h"
#include "hero/opponents/ids.h"
#include "hero/opponents/opponent.h"
#include "player/role_data_center.h"
#include "player/vip_privileges.h"
#include "pvp/ids.h"
#include "pvp/ladder/ids.h"
#include "pvp/ladder/ladder.h"
#include "scene/game_state.h"
#include "servers/hero/heroes.h"
#include "servers/player/bag.h"
#include "social/mail/mail_data_center.h"
#include "staticdata/commerce/vip.h"
#include "tests/next_login.h"
#include "tests/playing_duels.h"
#include "tests/touching.h"
#include "ui/panel.h"
#include "ui/price.h"
#include "ui/red_points.h"
#include "ui/tabs.h"

namespace {
using namespace LadderDataCenter;

// Opening the panel is what brings ladder->info, so the tests can read the rivals and counters
// without asking first.
struct LadderPlaying : PlayingDuels {
  void SetUp() override {
    PlayingDuels::SetUp();
    OpenPanel(UIPanelDefine::LabberMatchPanel);
    Run(0.5);
  }
};

// Whoever beats a rival climbs, and wins medals that count for the day's rewards.
TEST_F(LadderPlaying, VictoriesBringPointsAndMedals) {
  ASSERT_TRUE(ladder->info);
  ASSERT_EQ(ladder->info->rivalInfo.size(), 3u);
  // Values and not references, because the next answer of the server brings new ones.
  int before = ladder->info->integral, fights = ladder->info->surplusChallengeTime;
  auto rival = ladder->info->rivalInfo[0];
  LadderMatchCGMessage::CG_Ladder_Challenge(rival.roleKey, rival.serverID, true);
  // The counters are asked for again after the fight, so that the checks see what the server has
  // made of it.
  LadderMatchCGMessage::CG_Show_Ladder_Match_Info(true);
  Run(0.3);
  EXPECT_EQ(ladder->info->surplusChallengeTime, fights - 1);
  // The fight may go either way: points and medals have to grow exactly if it was won, while the
  // attempt is used up in both cases.
  EXPECT_EQ(ladder->info->integral > before, PvpDataCenter::IsWon());
  EXPECT_EQ(ladder->info->medalDay > 0, PvpDataCenter::IsWon());
  EXPECT_FALSE(PvpDataCenter::duel->pvpBattleList.empty());
}

TEST_F(LadderPlaying, TheRivalOnTheCardIsFought) {
  // The first card has to show the rival with the least fightPower, wherever he stands in the
  // server's list. He is copied, since the challenge may bring new rivals.
  auto weakest = *std::ranges::min_element(ladder->info->rivalInfo, {}, &LadderMathRivalInfo::fightPower);
  Touch(*this, "click City/UILadderMatchPanel/enemies0/challengeBtn\nseconds 0.5");
  EXPECT_EQ(PvpDataCenter::duel->rightInfo.name, weakest.name);
}
TEST_F(LadderPlaying, EachRewardsButtonTakesThatReward) {
  servers.As(player, [] { Me().Get<LadderPlayer>().medals = 1000; });
  LadderMatchCGMessage::CG_Show_Ladder_Match_Info(true);
  Run(0.5);
  // With at least two to take, the button of row 1 has a reward to give, and the list still has a
  // first entry for the check at the end.
  ASSERT_GT(GetCurCanGetReward(LadderReward::Honour).size(), 1u);
  manager->TryGetPanel(UIPanelDefine::LabberMatchPanel)->Owner().GetBelow<UITabCtrl>()->SelectTab(2);
  Touch(*this, "seconds 0.3\nclick City/UILadderMatchPanel/pages2/rewardGrid/1/btnGet\nseconds 0.5");
  EXPECT_EQ(ladder->received.size(), 1u);
  EXPECT_EQ(ladder->received.count(GetCurCanGetReward(LadderReward::Honour).at(0)), 0u);
}
// The client doesn't look into the purse before it asks for other rivals.
TEST_F(LadderPlaying, AskingForOtherRivalsWithoutDiamondsIsRefusedWithAMessage) {
  servers.As(player, [] { Me().Get<RoleResBean>().diamond = 0; });
  // The refreshes that the player's VIP level grants are used up first, so that the next one has
  // to be paid for with diamonds he doesn't have.
  for (int left = RoleDataCenter::GetVipPrivilegeTemplateVo()->ladderResetNub; left > 0; --left)
    LadderMatchCGMessage::CG_Refresh_Rival(true);
  Run(0.5);
  Touch(*this, "click City/UILadderMatchPanel/refreshBtn\nclick Global/UILogPanel/OKBtnLabel\nseconds 6");
  // A reference to the label's text, so each pass of the loop reads what is shown by then.
  auto& price = manager->TryGetPanel(UIPanelDefine::LabberMatchPanel)->Owner().GetBelow<PriceCtrl>()->lblNum->text;
  for (int diamonds : {0, 50}) {
    servers.As(player, [=] { Me().Get<RoleResBean>().diamond = diamonds; });
    RoleCGMessage::CG_Loading_Role(true);
    Run(0.5);
    // The bracket before the number makes the search exact: 0[-]/ would also be found in ]50[-]/,
    // but ]0[-]/ isn't.
    EXPECT_NE(price.find(Str("]", diamonds, "[-]/")), price.npos) << price << ": the price also tells how much he has";
  }
}

// The scene of the fight takes the ladder's place while the server tells what it has brought.
TEST_F(LadderPlaying, AHigherDanIsCelebratedAfterTheFightThatBroughtIt) {
  // The client isn't told of these points. It still knows the old dan when it challenges the
  // rival, which makes the rise one that comes with the fight.
  servers.As(player, [] { World().Get<LadderPoints>().points[Me().id] = 5000; });
  Touch(*this, "click City/UILadderMatchPanel/enemies0/challengeBtn\nwait Battle/PvpPanel\nseconds 3");
  // The fight has to be left and the ladder opened again, because the celebration belongs to the
  // ladder's panel.
  Main::LeaveFight();
  Run(3);
  OpenPanel(UIPanelDefine::LabberMatchPanel);
  Touch(*this, "wait City/UILadderMatchPanel_GoHigher");
}

// Nobody has to come back to the ladder for it.
TEST_F(LadderPlaying, TheWeekPaysForThePlaceAndTheDan) {
  constexpr double hour = 3600, day = 24 * hour;
  // Eight days contain the end of a week whatever day the test starts on. The second argument is
  // the length of a step.
  Run(8 * day, hour);
  MailDataCenter::CheckMailList(true);
  Run(0.5);
  auto& mails = *MailDataCenter::mails->mailList;
  auto paid = std::ranges::find(mails, "Mail_Ladder", [](auto& mail) { return mail->content; });
  ASSERT_NE(paid, mails.end());
  EXPECT_FALSE((*paid)->rewardDataList.empty());
}

// Nobody plays them, so they would end at its bottom.
TEST_F(LadderPlaying, TheWorldsOwnPeopleKeepTheirLadderPointsOverTheWeeks) {
  constexpr double hour = 3600, week = 7 * 24 * hour;
  constexpr int64_t resident = 104;
  int32_t before = 0, after = 0;
  // The points are known to the server alone, so they are read there and handed out through the
  // reference. The at throws if the resident has none, instead of adding him with 0.
  auto look = [&](int32_t& points) { servers.As(player, [&] { points = World().Get<LadderPoints>().points.at(resident); }); };
  look(before);
  Run(2 * week, hour);
  // Asked before the second look, so that changes which the server makes on such a request are
  // counted as well.
  LadderMatchCGMessage::CG_Show_Ladder_Match_Info(true);
  Run(0.5);
  look(after);
  EXPECT_EQ(after, before);
}

TEST_F(LadderPlaying, EarnedRewardsThatWereNotTakenAreSent) {
  constexpr double hour = 3600, day = 24 * hour;
  while (!IsCheckLadderMatchOpen()) Run(hour, hour);
  // The highest condition among these rewards is looked up in the table, so all of them are
  // reached even if the table changes.
  int medals = 0;
  for (auto* row : RankRewardTemplateVODataCenter::Rows())
    if (row->rewardType == LadderReward::Honour) medals = std::max(medals, row->rewardConditions);
  servers.As(player, [=] {
    World().Get<LadderPoints>().points[Me().id] = 5000;
    Me().Get<LadderPlayer>().medals = medals;
  });
  LadderMatchCGMessage::CG_Show_Ladder_Match_Info(true);
  Run(0.5);
  auto left = GetCurCanGetReward();
  // One is taken by hand. The list is asked for again after that, so what is expected by mail
  // leaves this one out.
  Claim({left.front()});
  Run(0.5);
  Rewards wanted;
  for (int id : GetCurCanGetReward())
    for (auto& reward : RankRewardTemplateVODataCenter::GetTemplateVO(id)->rewards)
      wanted.AddItem(reward.kind, reward.id, reward.count);
  Run(8 * day, hour);
  MailDataCenter::CheckMailList(true);
  Run(0.5);
  Rewards sent;
  for (auto& mail : *MailDataCenter::mails->mailList)
    if (mail->title == "Function_Ladder")
      for (auto& reward : mail->rewardDataList) sent.AddItem(reward.rewardKind, reward.rewardId, reward.rewardCount);
  // With equal sizes, finding each expected kind and count among those sent is enough to notice a
  // reward that is missing and one that was sent twice as an item of its own.
  ASSERT_EQ(sent.size(), wanted.size());
  for (auto& reward : wanted)
    EXPECT_TRUE(std::ranges::any_of(
        sent, [&](auto& one) { return one.rewardKind == reward.rewardKind && one.rewardCount == reward.rewardCount; }));
}

// What last week's rewards were taken for can be reached once more, from the first look on.
TEST_F(LadderPlaying, ANewWeekHasItsRewardsAgain) {
  constexpr double hour = 3600, week = 7 * 24 * hour;
  // The points lie exactly where the dan of 5000 points begins, so its promotion reward is just
  // reached.
  servers.As(player,
             [this] { World().Get<LadderPoints>().points[player] = LadderDanTemplateVO::OfPoints(5000)->ladderIntegral; });
  LadderMatchCGMessage::CG_Show_Ladder_Match_Info(true);
  Run(0.5);
  Claim(GetCurCanGetReward());
  Run(0.5);
  // Nothing may be left before the week passes, or an old reward could be taken for a new one.
  ASSERT_TRUE(GetCurCanGetReward().empty());
  manager->ClosePanel(UIPanelDefine::LabberMatchPanel);
  Run(week, hour);
  LadderMatchCGMessage::CG_Show_Ladder_Match_Rank(true);  // whatever he looks at first
  Run(0.5);
  OpenPanel(UIPanelDefine::LabberMatchPanel);
  Run(0.5);
  EXPECT_FALSE(GetCurCanGetReward(LadderReward::Promotion).empty());
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::LadderMatchPanelNewSeason));
}

// Not on Monday mornings: twelve hours a week.
TEST_F(Playing, TheLadderIsClosedOnMondayMornings) {
  constexpr double hour = 3600;
  int closed = 0;
  // Seven times 24 steps meet each hour of the week once, so the sum doesn't depend on when the
  // test starts.
  for (int i = 0; i < 7 * 24; ++i) {
    closed += !IsCheckLadderMatchOpen();
    Run(hour, hour);
  }
  EXPECT_EQ(closed, 12);
}

// Whoever has stayed there over the end of a week is no further than the others at noon.
TEST_F(LadderPlaying, WhileItIsClosedThereAreNoFightsAndNoRedDots) {
  constexpr double hour = 3600;
  // Asks the server first, since the red dot follows from its answer. Missing data counts as not
  // lit.
  auto isLit = [this] {
    LadderMatchCGMessage::CG_Show_Ladder_Match_Info(true);
    Run(0.5);
    auto lit = RedPointManager::eventDispatcher.GetData("LadderMatchReward").Get<RedPointInfos>(0);
    return lit && !lit->empty();
  };
  // The first pass runs on until the ladder is open, the second until it closes. That finds the
  // first closed hour even if the test starts in the middle of the closed time.
  for (bool isOpen : {false, true})  // to the beginning of a Monday
    while (IsCheckLadderMatchOpen() == isOpen) Run(hour, hour);
  Run(6 * hour, hour);  // the medals count for the day that has begun meanwhile
  EXPECT_FALSE(isLit());
  int fights = ladder->info->surplusChallengeTime;
  // The challenge must be refused without costing an attempt; the count is compared after the next
  // answer.
  LadderMatchCGMessage::CG_Ladder_Challenge(ladder->info->rivalInfo.at(0).roleKey, 0, true);
  servers.As(player, [] { Me().Get<LadderPlayer>().medals = 10; });
  EXPECT_FALSE(isLit());
  EXPECT_EQ(ladder->info->surplusChallengeTime, fights);
  // Six and six hours make the twelve for which it is closed. The medals given meanwhile light the
  // dot as soon as it opens.
  Run(6 * hour, hour);
  EXPECT_TRUE(isLit());
  // The day changes in these hours, but the client hasn't asked again and still offers yesterday's
  // rewards.
  Run(18 * hour, hour);
  Claim(GetCurCanGetReward(LadderReward::Honour));
  Run(0.5);
  EXPECT_EQ(ladder->info->medalDay, 0) << "whoever asks for those of yesterday is told how things stand";
}

// Nobody has to leave the ladder for the fights that it counts down to.
TEST_F(LadderPlaying, TheOpenLadderHasAllFightsAgainOnANewDay) {
  constexpr double hour = 3600;
  // The other way round than above: on to the closed time and then to its end. From this first
  // open hour the next 24 stay within the same week.
  for (bool isOpen : {true, false})  // past the beginning of a week, which changes all
    while (IsCheckLadderMatchOpen() == isOpen) Run(hour, hour);
  LadderMatchCGMessage::CG_Show_Ladder_Match_Info(true);
  Run(0.5);
  int all = ladder->info->surplusChallengeTime;
  auto rival = ladder->info->rivalInfo.at(0);
  LadderMatchCGMessage::CG_Ladder_Challenge(rival.roleKey, rival.serverID, true);
  LadderMatchCGMessage::CG_Show_Ladder_Match_Info(true);
  Run(0.5);
  // Without an attempt that is used up, the full number at the end would prove nothing.
  ASSERT_EQ(ladder->info->surplusChallengeTime, all - 1);
  Main::LeaveFight();
  Run(3);
  OpenPanel(UIPanelDefine::LabberMatchPanel);
  Run(24 * hour, hour);
  LadderMatchCGMessage::CG_Show_Ladder_Match_Info(true);
  Run(0.5);
  EXPECT_EQ(ladder->info->surplusChallengeTime, all);
}

// Who stays there over night can win the rewards of the new day's medals.
TEST_F(LadderPlaying, EachDayHasItsMedalRewards) {
  constexpr double hour = 3600;
  for (bool isOpen : {true, false})  // a new week is another matter
    while (IsCheckLadderMatchOpen() == isOpen) Run(hour, hour);
  for (int day = 0; day < 2; ++day) {
    // The medals are given again in each pass, since a new day starts without them. Ten reach
    // exactly one reward.
    servers.As(player, [] { Me().Get<LadderPlayer>().medals = 10; });
    LadderMatchCGMessage::CG_Show_Ladder_Match_Info(true);
    Run(0.5);
    auto reached = GetCurCanGetReward(LadderReward::Honour);
    EXPECT_EQ(reached.size(), 1u);
    Claim(reached);
    Run(0.5);
    EXPECT_TRUE(GetCurCanGetReward(LadderReward::Honour).empty());
    Run(24 * hour, hour);
    LogInAgain(*this);
  }
}

TEST_F(LadderPlaying, OtherRivalsAndTheRankingCanBeSeen) {
  LadderMatchCGMessage::CG_Refresh_Rival(true);
  Run(0.3);
  EXPECT_EQ(ladder->info->refTime, 1);
  auto* panel = manager->TryGetPanel(UIPanelDefine::LabberMatchPanel);
  // The first tab comes last, so the panel is left as it was opened. The ranking has to have
  // arrived by the end of this.
  for (int tab : {1, 2, 3, 0}) {
    panel->Owner().GetBelow<UITabCtrl>()->SelectTab(tab);
    Run(0.5);
    Screen::Save(Str("build/gallery/ladder_", tab, ".png"));
  }
  ASSERT_TRUE(ladder->ranking);
  // A copy, so that its kneelNum is still the number from before when the new one is compared with
  // it.
  auto best = ladder->ranking->ladderMatchRankList.at(0);
  EXPECT_GT(best.kneelNum, 0) << "the others pay their respects, too";
  LadderMatchCGMessage::CG_Kneel(best.rolekey, best.serverID, best.serverName, true);
  Run(0.3);
  EXPECT_TRUE(RankIsDianZan(best.rolekey));
  EXPECT_EQ(ladder->ranking->ladderMatchRankList[0].kneelNum, best.kneelNum + 1);
  LadderMatchCGMessage::CG_Show_Ladder_HeroInfo(best.rolekey, best.serverID, true);
  Run(0.3);
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::FormationOthersPanel));
}

// It comes whole: nothing more is asked for when somebody looks at one of the heroes.
TEST_F(LadderPlaying, ALineUpComesWithWhatItsHeroesWear) {
  int64_t hero = 0;
  servers.As(player, [&] {
    hero = Duelist::Of(Me()).heroes.at(0).key;
    // Puts the first piece of equipment on the first hero of the team, so there is something to be
    // sent along.
    Me().Get<OwnedItems>().equips.at(0).heroKey = hero;
  });
  // The player looks at himself by his own key, as if he were somebody else, so the answer fills
  // the data kept about other players.
  LadderMatchCGMessage::CG_Show_Ladder_HeroInfo(player, 0, true);
  Run(0.5);
  auto* worn = OtherPlayerDataCenter::GetOthersEquipmentOrnamentData(hero);
  EXPECT_TRUE(worn && !worn->empty());
}
}  // namespace
