/*
 * Plays a club member through castle sieges, club boss fights and the sharing of the boss's
 * warehouse, and checks what the client's data, screens and mailbox hold afterwards. A test
 * changes server records inside servers.As, sends requests, lets time run until the answers are
 * in, and then reads battle, boss or the mails. For the castles the usual order is to lend a hero
 * in the evening, wait for the morning, take the gate, send a line-up and challenge the boss.
 * battle and boss are shared state that keeps the last answer, so it has to be fetched again after
 * the clock or the server's records have changed.
 */
#include "battle/duel/pvp_data_center.h"
#include "battle/war_messages.h"
#include "club/boss/club_boss_news.h"
#include "club/boss/ids.h"
#include "club/hall/club_messages.h"
#include "club/instance/club_battle_news.h"
#include "club/instance/ids.h"
#include "core/localization.h"
#include "core/text.h"
#include "hero/hero_data_center.h"
#include "net/server_time.h"
#include "net/system_module.h"
#include "player/role_data_center.h"
#include "servers/club/clubs.h"
#include "servers/gear/gains.h"
#include "servers/hero/heroes.h"
#include "social/mail/mail_data_center.h"
#include "staticdata/gear/items.h"
#include "staticdata/static_data_center.h"
#include "tests/errors.h"
#include "tests/playing_duels.h"
#include "tests/touching.h"
#include "ui/ids.h"

using namespace ClubBattleDataCenter;

namespace {
// A member of a club in the sample world, where three others live. It is after ten in the evening: the castles rest.
struct ClubFights : PlayingDuels {
  void SetUp() override {
    PlayingDuels::SetUp();
    servers.As(player, [] { Give({ItemKinds::Diamond, 0, 1000}); });
    // Half a second is left for the answer, because Enter reads ClubId() at once to address its
    // own request.
    ClubCGMessage::CG_Join_Club(1, true);
    Run(0.5);
    Enter();
  }
  // Fetches the castles and the state of the fights again. Tests that move the clock call it
  // before they look, unless they want to see that the client learns the news in some other way.
  void Enter() {
    ClubBattleCGMessage::CG_Club_Enter_Battle(ClubId(), true);
    RequestBattleStatus();
    Run(0.5);
  }
  void Lend(int hero, int castle) {
    // A refusal makes the client ask for the castles again, so that it stops working with those of
    // a ring the club has left.
    ClubBattleCGMessage::CG_Club_Help_Hero(ClubId(), hero, castle, true).IfRefused(RequestEnterBattle);
    Run(0.5);
  }
  void WaitForMorning() {
    // The fixture starts after ten in the evening, so 13 hours lead to after eleven in the
    // morning, when the castles have been open since ten. Steps of ten minutes make that 78 steps.
    constexpr double hours = 13 * 3600, step = 600;
    Playing::Run(hours, step);
    Enter();
  }
  // Wins or loses the gate without playing the fight: it enters the wave and reports a result with
  // the given hearts at once. A loss uses up a challenge too, which a later test needs. The player
  // must already have a castle, since GetMyCastleInfo is dereferenced unchecked.
  void TakeGate(int64_t hearts = 20) {  // 0: he doesn't
    auto wave = GetMyCastleInfo()->waveId;
    WarCGMessage::CG_GetInto_Fight_Scene(wave, false);
    WarCGMessage::CG_War_Report({.ep = hearts, .warReportInfo = {.waveId = wave}}, true);
    Run(0.5);
    Enter();
  }
};
}  // namespace

TEST_F(ClubFights, HeroesAreLentInTheEveningAndFightInTheMorning) {
  EXPECT_FALSE(IsFighting());
  EXPECT_EQ(battle->castleCount, 4);
  EXPECT_FALSE(IsMyHeroHelped());
  auto gold = RoleDataCenter::Resources().gold;
  // The copy differs from the first hero in key and level alone. Lend names just the kind, so
  // finding level 50 in the castle shows that the server picks the stronger of the two.
  static constexpr int kind = 10030, raised = 50;
  servers.As(player, [] {  // he has two of a kind
    auto& heroes = Me().Get<OwnedHeroes>().heroes;
    auto other = *std::ranges::find(heroes, kind, &HeroAttributeBean::heroId);
    other.key = 1000;
    other.lv = raised;
    heroes.push_back(other);
  });
  Lend(kind, 12);
  EXPECT_EQ(battle->myCastleId, 12);
  EXPECT_EQ(GetHeroInfo(Session::roleKey)->heroDetailed->lv, raised);
  // Lending costs 1000 gold.
  EXPECT_EQ(RoleDataCenter::Resources().gold, gold - 1000);
  // The list is expected with the strongest hero in front; the assertion before the comparison
  // keeps index 1 within bounds.
  auto heroes = GetCastleHeroList(12);
  ASSERT_GT(heroes.size(), 1u) << "others came too";
  EXPECT_GE(heroes[0]->heroDetailed->fightPower, heroes[1]->heroDetailed->fightPower);

  WaitForMorning();
  EXPECT_TRUE(IsFighting());
  EXPECT_EQ(battle->myCastleId, 12);
  Lend(10010, 11);  // too late
  EXPECT_EQ(battle->myCastleId, 12);
}
// Each level has castles of its own, and the club may come to another one while a member looks.
TEST_F(ClubFights, HelpGoesToTheCastleThatStandsThereNow) {
  manager->ClearPanelWithoutMainCity();
  UIPanelManagerGlobal::instance->ClearPanel(false);
  // The client is told of ring 2 while the server still holds ring 1. Castle 22 is therefore
  // refused, the refusal fetches the true castles, and the same open panel then lends to the
  // second place of ring 1, which is 12.
  ReceiveEnterBattle({.clubCastleInfoList = {{.castleId = 21}, {.castleId = 22}}});
  OpenPanel(UIPanelDefine::ClubFbHelpHeroPanel, 22);
  Lend(10030, 22);
  Touch(*this, "expect Global/UILogPanel " + NorvikLocalization::Get("Club_NotNow"));
  Touch(*this,
        "click Global/UILogPanel/OKBtn\nseconds 1\nclick Club/ClubFbHelpHeroPanel/btmButton\nseconds 1\n"
        "click Club/ClubFbHelpHeroPanel/btmHeroGrid/0\nclick Global/UILogPanel/OKBtn\nseconds 1");
  EXPECT_EQ(battle->myCastleId, 12);
}
TEST_F(ClubFights, TheServerLendsAHeroForAPlayerWhoChoseNone) {
  // Nobody was lent the evening before, yet in the morning he has a castle and it isn't empty.
  WaitForMorning();
  ASSERT_TRUE(GetMyCastleInfo());
  EXPECT_FALSE(GetCastleHeroList(battle->myCastleId).empty());
}
TEST_F(ClubFights, TheBossCanBeFoughtOnceTheGateIsTaken) {
  static constexpr int kind = 10060, itsArtifact = 70001;
  // The hero has to wear the artifact before he is lent, so that it can be found on him in the
  // duel. His key is given by the server, so he is looked up by kind first.
  servers.As(player, [] {
    Give({ItemKinds::Hero, kind, 1});
    Give({ItemKinds::Artifact, itsArtifact, 1});
    auto hero = std::ranges::find(Me().Get<OwnedHeroes>().heroes, kind, &HeroAttributeBean::heroId);
    for (auto* wear : wearsBest) wear(hero->key);
  });
  Lend(kind, 12);
  WaitForMorning();
  auto fight = [&] {
    ClubBattleCGMessage::CG_Club_Battle_Challenge(ClubId(), battle->myCastleId, CLUB_BATTLE_TYPE_PVP, true);
    Run(0.5);
  };
  // The line-up is sent while the gate still stands. It stays valid, so the second fight after
  // TakeGate needs no new one.
  ClubBattleCGMessage::CG_Club_Battle_Pvp_HeroIn(ClubId(), battle->myCastleId, {{.key = Session::roleKey, .coordId = 1}}, true);
  fight();
  EXPECT_TRUE(PvpDataCenter::duel->pvpBattleList.empty());
  // Kept as a number, because TakeGate fetches the castle again. The difference of one shows the
  // price of a single fight at the gate.
  int left = GetMyCastleInfo()->challenge;
  TakeGate();
  EXPECT_TRUE(battle->isMyBattlePassed);
  EXPECT_EQ(GetMyCastleInfo()->challenge, left - 1);
  fight();
  EXPECT_FALSE(PvpDataCenter::duel->pvpBattleList.empty());
  EXPECT_EQ(PvpDataCenter::duel->leftInfo.heroBeanList.at(0).artifactId, itsArtifact);
  auto& ranks = GetMyCastleInfo()->clubBattleRPvpRankInfoList;
  EXPECT_TRUE(std::ranges::any_of(ranks, [](auto& one) { return one.rolekey == Session::roleKey; }));
}
TEST_F(ClubFights, NothingIsSoldForABossThatCantBeFought) {
  // Sends both purchases, encouragement and another challenge, and gives the diamonds that went.
  // Zero means that the server took nothing for either.
  auto buy = [&] {
    int diamonds = RoleDataCenter::Resources().diamond;
    ClubBattleCGMessage::CG_Club_Battle_Inspire(ClubId(), true);
    ClubBattleCGMessage::CG_Club_BuyChallenge_Info(ClubId(), battle->myCastleId, true);
    Run(0.5);
    return diamonds - RoleDataCenter::Resources().diamond;
  };
  EXPECT_EQ(buy(), 0) << "the time is over";
  // Level 80 makes his heroes strong enough to fell the boss in one fight. He lends none himself
  // and relies on the one that the server sends in the morning.
  servers.As(player, [] {
    for (auto& hero : Me().Get<OwnedHeroes>().heroes) hero.lv = 80;
  });
  WaitForMorning();
  TakeGate();
  EXPECT_GT(buy(), 0);
  ClubBattleCGMessage::CG_Club_Battle_Pvp_HeroIn(ClubId(), battle->myCastleId, {{.key = Session::roleKey, .coordId = 1}}, true);
  ClubBattleCGMessage::CG_Club_Battle_Challenge(ClubId(), battle->myCastleId, CLUB_BATTLE_TYPE_PVP, true);
  Run(0.5);
  Enter();
  // Without this the last check would prove nothing, since a boss that still stands would be a
  // different case.
  ASSERT_EQ(GetMyCastleInfo()->isFinishPvp, 1);
  EXPECT_EQ(buy(), 0) << "it has fallen";
}
// More fights, at the gate and before the boss, and encouragements.
TEST_F(ClubFights, FightsAndEncouragementsAtCastlesCostThePriceThatIsShown) {
  ExpectError("GC_War_End has received!");  // no field is loaded here, where the next fight would forget the last one's result
  servers.As(player, [] { Me().Get<RoleInfoBean>().vipLv = 1; });
  WaitForMorning();
  int price = StaticDataCenter::GetClubConstVO()->clubBattleCost;
  // Opens the panel afresh, presses a button, agrees if a question appears and returns the
  // diamonds spent. may-click lets the script go on where no question comes, as when the purchase
  // isn't offered. The purse is read after opening, so the difference belongs to the click.
  auto touch = [&](const char* panel, const std::string& button, const std::string& agrees) {
    manager->ClearPanelWithoutMainCity();
    UIPanelManagerGlobal::instance->ClearPanel(false);
    OpenPanel(panel, battle->myCastleId);
    int before = RoleDataCenter::Resources().diamond;
    Touch(*this, Str("seconds 1\nclick ", panel, "/", button, "\nseconds 0.5\nmay-click ", agrees, "\nseconds 1"));
    return before - RoleDataCenter::Resources().diamond;
  };
  auto buyAtGate = [&] { return touch(UIPanelDefine::ClubFbHelpHeroPanel, "btmButton", "Global/UILogPanel/OKBtn"); };
  auto beforeBoss = [&](const char* button) {
    return touch(UIPanelDefine::ClubFbPVPPanel, button, "Global/UIMoneyTipsPanel/Sure");
  };
  // Without diamonds he is led to where they are, and nothing is asked of the server, which would refuse it aloud.
  auto isLedToDiamonds = [&](const std::function<int()>& buy) {
    // Static, so that both lambdas can use it without a capture. The first pays everything away
    // and notes the amount, the second gives the same amount back, and the prices checked later
    // aren't disturbed.
    static int purse;
    servers.As(player, [] { Pay({ItemKinds::Diamond, 0, 1}, purse = Me().Get<RoleResBean>().diamond); });
    // The purse was changed on the server, and the client has to hear of it before buy runs, or it
    // would still count the old diamonds.
    RoleCGMessage::CG_Update_Role(true);
    Run(0.5);
    buy();
    // Looked up before the diamonds return. It takes both halves: the page with the origins is
    // open, and no message of a refusal is.
    bool isLed = manager->IsPanelOpen(UIPanelDefine::MaterialOriginPanel) &&
                 !UIPanelManagerGlobal::instance->IsPanelOpen(UIPanelDefine::UILogPanel);
    servers.As(player, [] { Give({ItemKinds::Diamond, 0, purse}); });
    RoleCGMessage::CG_Update_Role(true);
    Run(0.5);
    return isLed;
  };
  while (GetMyCastleInfo()->challenge > 0) TakeGate(0);
  // The loop has lost fights until no challenge was left, so the gate still stands and buying
  // makes sense. The try without diamonds comes first because it leaves the count at 0.
  EXPECT_TRUE(isLedToDiamonds(buyAtGate));
  EXPECT_EQ(buyAtGate(), price);
  EXPECT_EQ(GetMyCastleInfo()->challenge, 1);
  // Uses up the challenge just bought. With the gate taken and 0 left, the same purchase can be
  // tried before the boss.
  TakeGate();
  ASSERT_EQ(GetMyCastleInfo()->isCompletePve, 1);
  EXPECT_TRUE(isLedToDiamonds([&] { return beforeBoss("OnBuyFightTimesClicked"); }));
  EXPECT_EQ(beforeBoss("OnBuyFightTimesClicked"), price);
  EXPECT_EQ(GetMyCastleInfo()->challenge, 1);
  EXPECT_EQ(beforeBoss("OnBuyFightTimesClicked"), 0) << "there is one left";
  // Each encouragement costs 10 more than the one before, first 10 and then 20. The third try has
  // an empty purse and fails, so the count stays at 2.
  for (int cost : {10, 20}) EXPECT_EQ(beforeBoss("inspireBtn"), cost);
  EXPECT_TRUE(isLedToDiamonds([&] { return beforeBoss("inspireBtn"); }));
  EXPECT_EQ(battle->myInspireCount, 2);

  // Others may fell the boss while he looks at it.
  auto isOffered = [&] {
    OpenPanel(UIPanelDefine::ClubFbPVPPanel, battle->myCastleId)->Call("OnBuyFightTimesClicked");
    Run(0.5);
    return UIPanelManagerGlobal::instance->IsPanelOpen(UIPanelDefine::UIMoneyTipsPanel);
  };
  UIPanelManagerGlobal::instance->ClearPanel(false);
  // Written straight into the client's castle, as if the news of the others' victory had just
  // come. With 0 challenges left the purchase would be due, so the finished boss alone can prevent
  // the question.
  GetMyCastleInfo()->challenge = 0;
  GetMyCastleInfo()->isCompletePvP = 1;
  EXPECT_FALSE(isOffered());
  GetMyCastleInfo()->isCompletePvP = 0;
  EXPECT_TRUE(isOffered());
}
// So the club can take them all, once he has taken his.
TEST_F(ClubFights, TheOthersTakeTheirCastlesByTheEvening) {
  WaitForMorning();
  // From after eleven in the morning ten more hours lead to after nine in the evening, which is
  // still before the castles close.
  Playing::Run(10 * 3600, 600);
  Enter();
  // Slots may be empty, hence the test for null. His own castle is left out, because the others
  // must not finish it for him while the fights last.
  auto isTakenByOthers = [](auto& castle) {
    return castle && castle->castleId != battle->myCastleId && castle->isFinishPvp == 1;
  };
  EXPECT_TRUE(std::ranges::any_of(battle->clubCastleInfos, isTakenByOthers));
  EXPECT_EQ(GetMyCastleInfo()->isFinishPvp, 0);
}
// Who lends a hero and comes back only after ten has his share too.
TEST_F(ClubFights, InTheEveningTheOthersFinishWhatIsLeft) {
  constexpr double day = 24 * 3600, step = 3600;
  // All players of the world get strong heroes, not just his club, so the first ring falls within
  // a day and the leader can move on.
  servers.As(player, [] {
    for (auto& [id, one] : Players())
      for (auto& hero : one.Get<OwnedHeroes>().heroes) hero.lv = 80;
  });
  // A whole day leads back to the same evening hour, when heroes can be lent for the next morning.
  Playing::Run(day, step);
  Enter();  // now they lend stronger ones
  EXPECT_EQ(battle->fightLevel, 2) << "their leader goes on to the next ring";
  int last = battle->clubCastleInfos.back()->castleId;
  Lend(10030, last);
  // He stands alone in this castle and fights neither at the gate nor before the boss. The victory
  // can then come only from what the others finish after ten.
  ASSERT_EQ(GetHeroHelpNumber(last), 1);
  Playing::Run(day, step);
  // Loads the role as at a log-in, after a day without him, and then asks for mails. Exactly one
  // may tell of the castle.
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  MailDataCenter::CheckMailList(true);
  Run(0.5);
  EXPECT_EQ(std::ranges::count(*MailDataCenter::mails->mailList, "Mail_ClubCastle_Won", [](auto& mail) { return mail->content; }),
            1);
}
TEST_F(ClubFights, AllCastlesAreTakenOnceADayWhoeverJoinsLater) {
  servers.As(player, [] {
    for (auto& [id, one] : Players())
      for (auto& hero : one.Get<OwnedHeroes>().heroes) hero.lv = 80;
  });
  WaitForMorning();
  // One more hour gives the others time for their castles before he takes his own, gate first and
  // boss second.
  Playing::Run(3600, 600);
  Enter();
  TakeGate();
  ClubBattleCGMessage::CG_Club_Battle_Pvp_HeroIn(ClubId(), battle->myCastleId, {{.key = Session::roleKey, .coordId = 1}}, true);
  ClubBattleCGMessage::CG_Club_Battle_Challenge(ClubId(), battle->myCastleId, CLUB_BATTLE_TYPE_PVP, true);
  Run(0.5);
  servers.As(player, [] {
    auto& all = Players();
    // Someone who lives here and has no club is put into his, after castles have fallen. The
    // iterator is used unchecked, so the sample world must hold such a player.
    auto joins = std::ranges::find_if(all, [](auto& one) { return LivesHere(one.second) && !ClubOf(one.second); });
    Role(joins->second).clubId = ClubOf(Me())->id;
  });
  Playing::Run(3 * 3600, 600);
  Enter();
  // At least three castles have to be finished, or a single mail would say little. The newcomer
  // must not cause a second one for the same day.
  EXPECT_GT(std::ranges::count_if(battle->clubCastleInfos, [](auto& castle) { return castle->isFinishPvp == 1; }), 2);
  EmailCGMessage::CG_Get_EmailList(true);
  Run(0.5);
  EXPECT_EQ(std::ranges::count(*MailDataCenter::mails->mailList, "Mail_ClubCastle_All", [](auto& mail) { return mail->content; }),
            1);
}
TEST_F(ClubFights, ALeaderPlayedByTheServerChoosesARingThatTheClubCanWin) {
  servers.As(player, [] { Shared<Clubs>()->all.at(0).lv = 5; });
  std::vector<int> rings;
  // Each round ends at the same evening hour, when the ring for the next day has been chosen. The
  // club goes to 2, then to 3, fails there and returns to 2, where it stays for the remaining
  // days.
  for (int day = 0; day < 5; ++day) {
    Playing::Run(24 * 3600, 3600);
    Enter();
    rings.push_back(battle->fightLevel);
  }
  EXPECT_EQ(rings, (std::vector{2, 3, 2, 2, 2})) << "the third one holds";
}
// The castles close at ten in the evening. Who lays his phone aside in the middle goes on in the morning, when his heroes stand
// elsewhere.
TEST_F(ClubFights, ASiegeThatLastsTooLongIsLost) {
  auto& last = battle->clubCastleInfos.back();
  // From late morning 12 hours end after closing time, and 24 end on the next morning with the
  // castles open again. In both cases the report brings 20 hearts, as many as TakeGate wins with,
  // and still counts as lost.
  for (int hours : {12, 24}) {
    Lend(HeroDataCenter::GetAllHero().at(0)->heroServerData->heroId, last->castleId);
    WaitForMorning();
    auto wave = GetMyCastleInfo()->waveId;
    // Makes sure that he stands at the castle he was lent to, since the wave is what the report is
    // measured by.
    ASSERT_EQ(wave, last->waveId);
    WarCGMessage::CG_GetInto_Fight_Scene(wave, false);
    Playing::Run(hours * 3600, 600);
    Main::ChangeGameState(Main::GS_BATTLE_PVP);  // where results wait until they are looked at
    // The second round would otherwise find the first one's result and pass without an answer.
    BattleFieldDataCenter::battleJieSuanMsg->reset();
    WarCGMessage::CG_War_Report({.ep = 20, .warReportInfo = {.waveId = wave}}, true);
    Run(0.5);
    auto& result = *BattleFieldDataCenter::battleJieSuanMsg;
    ASSERT_TRUE(result) << hours;
    EXPECT_EQ(result->win, 0);
    Enter();
  }
}
TEST_F(ClubFights, ANewDayClosesTheCastlesGateAgain) {
  WaitForMorning();
  TakeGate();
  ASSERT_EQ(GetMyCastleInfo()->isCompletePve, 1);
  Playing::Run(24 * 3600, 600);
  // There is no Enter after the day has passed. The attempt on the boss has to be enough for the
  // client to learn that the gate is closed again.
  RequestChallenge(CLUB_BATTLE_TYPE_PVP);
  Run(0.5);
  ASSERT_TRUE(GetMyCastleInfo());
  EXPECT_EQ(GetMyCastleInfo()->isCompletePve, 0);
}
TEST_F(ClubFights, AFormerMemberReturnsFromTheCastlesToTheCity) {
  manager->ClearPanelWithoutMainCity();
  UIPanelManagerGlobal::instance->ClearPanel(false);
  // The state is set by hand, because the test is about leaving it: closing the panel must lead to
  // the city even for someone who is no member any more.
  Main::ChangeGameState(Main::GS_CLUB_BATTLE);
  OpenPanel(UIPanelDefine::ClubFbEntrancePanel, true);
  // Changed on the server alone. The client still believes in the membership until its click on a
  // castle is answered with a message.
  servers.As(player, [] { Me().Get<RoleInfoBean>().clubId = 0; });
  Touch(*this,
        "seconds 1\nclick Club/ClubFbEntrancePanel/castleUIArray0\nclick Global/UILogPanel/OKBtn\nseconds 1\n"
        "click Club/ClubFbEntrancePanel/CloseClick\nseconds 1");
  EXPECT_EQ(Main::curState, Main::GS_CITY);
}
TEST_F(ClubFights, ACastleThatTheServerRefusedDoesNotOpenWhenOthersFightThere) {
  manager->ClearPanelWithoutMainCity();
  UIPanelManagerGlobal::instance->ClearPanel(false);
  OpenPanel(UIPanelDefine::ClubFbEntrancePanel, true);
  Run(1);
  // Refusals last just for the click, so the request for the first castle fails and nothing else
  // does.
  servers.Refuse(1);
  Touch(*this, "click Club/ClubFbEntrancePanel/castleUIArray0\nseconds 0.5");
  servers.Refuse(0);
  // News of the kind that comes when others fight at castle 11, the one he clicked. A request that
  // still counted as waiting would take it for its answer and open the panel.
  ReceivePvpRank({.clubId = ClubId(), .castleId = 11});
  Run(1);
  EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::ClubFbHelpHeroPanel));
}
// At ten in the evening, while the player still looks at a boss.
TEST_F(ClubFights, ARefusedFightShowsThatTheTimeIsOver) {
  WaitForMorning();
  TakeGate();
  ASSERT_TRUE(IsFighting());
  // From after eleven in the morning 13 hours lead past midnight, well after closing. The client
  // isn't told, so the refused challenge itself must bring the new state.
  Playing::Run(13 * 3600, 600);
  RequestChallenge(CLUB_BATTLE_TYPE_PVP);
  Run(0.5);
  EXPECT_FALSE(IsFighting());
}
// The player waits before the castles for ten o'clock, and looks at a boss until the fights are over.
TEST_F(ClubFights, OpenCastlesShowWhenTheFightsBeginAndEnd) {
  manager->ClearPanelWithoutMainCity();
  UIPanelManagerGlobal::instance->ClearPanel(false);
  OpenPanel(UIPanelDefine::ClubFbEntrancePanel);
  auto expectAt = [&](int64_t hour, const char* advice) {
    constexpr int64_t day = 86'400'000, anHour = day / 24;
    // Seconds until the given hour comes next on the server's clock. Adding a day before the
    // remainder keeps the result from being negative: at 23:00 the wait for 10 is (36,000,000 -
    // 82,800,000 + 86,400,000) % 86,400,000 = 39,600,000 ms, or 11 hours.
    auto wait = [&] {
      int64_t now = SystemDataCenter::GetRemoteServerDateTime().Milliseconds() % day;
      return static_cast<double>((hour * anHour - now + day) % day) / 1000;
    };
    constexpr double aMinute = 60;
    // Coarse steps lead to a minute before the hour. Then the time is fetched again and the rest
    // measured anew, so that the last stretch runs finely and ends five seconds past it. The hour
    // must be more than a minute away.
    Playing::Run(wait() - aMinute, 10);
    SystemCGMessage::CG_Sys_GetTime(true);
    Run(1);
    Run(wait() + 5);
    Touch(*this, Str("expect Club/ClubFbEntrancePanel/labelTips ", NorvikLocalization::Get(advice)));
  };
  expectAt(10, "clubfb_notpass");
  // The entrance stays open beneath these two panels, and its advice has to change there as well
  // when the fights end.
  OpenPanel(UIPanelDefine::ClubFbPVPPanel, battle->myCastleId);
  OpenPanel(UIPanelDefine::ClubFbPvpLineUpPanel);
  Run(1);
  // Gives the client two encouragements that the server knows nothing of, so that there is
  // something to clear at ten in the evening.
  ReceiveBattleMyInspire({.clubHeroInspireInfo = {.inspireCount = 2}});
  expectAt(22, "clubfb_nothelp");
  EXPECT_EQ(battle->myInspireCount, 0) << "the next day's encouragements begin anew";
}
TEST_F(ClubFights, OnlyLeadersArrangeAndChoose) {
  // Whoever stands first in castle 11, which the player hasn't joined. at() fails loudly if nobody
  // does.
  auto other = GetCastleHeroList(11).at(0)->rolekey;
  auto remove = [&] {
    ClubBattleCGMessage::CG_Club_Help_Hero_Down(ClubId(), other, 11, true);
    Run(0.5);
  };
  remove();
  EXPECT_EQ(GetHeroInfo(other)->castleId, 11);
  // The right is changed on the server alone, and the same request then works. A castleId of 0
  // means that the hero stands in none.
  servers.As(player, [] { Me().Get<RoleInfoBean>().myInfo.title = 2; });
  remove();
  EXPECT_EQ(GetHeroInfo(other)->castleId, 0);
}
// Whoever leaves the rings says which one is ticked.
struct LooksAtRings : ClubFights {
  void SetUp() override {
    ClubFights::SetUp();
    servers.As(player, [] { Me().Get<RoleInfoBean>().myInfo.title = 2; });
    // After the first morning another full day passes, so the club has moved to ring 2 and the
    // panel opens with that one ticked. Both tests expect 1 in the end, which differs from this
    // start.
    WaitForMorning();
    Playing::Run(24 * 3600, 3600);
    Enter();
    ASSERT_EQ(battle->selectLevel, 2);
    manager->ClearPanelWithoutMainCity();
    UIPanelManagerGlobal::instance->ClearPanel(false);
    OpenPanel(UIPanelDefine::ClubFBSelectedLevelPanel);
  }
  // Closing the panel sends the ticked ring, and Enter then fetches what the server has kept. The
  // value is therefore the server's, not one left over in the client.
  int ChosenAfterwards() {
    Touch(*this, "seconds 1\nclick Club/ClubFBSelectedLevelPanel/CloseClick\nseconds 1");
    Enter();
    return battle->selectLevel;
  }
};
TEST_F(LooksAtRings, AMembersSelectionStaysWhenALeaderChoosesAnotherRing) {
  // The answer arrives while the panel is open with 2 ticked. If closing it sent the old tick, the
  // choice of 1 would be undone.
  ClubBattleCGMessage::CG_Club_Level_Info(ClubId(), 1, true);  // the other one's choice is told in the same way
  EXPECT_EQ(ChosenAfterwards(), 1);
}
TEST_F(LooksAtRings, AMembersSelectionStaysWhenAnotherRingOpens) {
  // He ticks the first ring before the news arrives. The news still names 2 as selected, and his
  // own tick must outlast it.
  Touch(*this, "seconds 1\nclick Club/ClubFBSelectedLevelPanel/battlesSuperGrid/0/OnClickCheckBox\nseconds 0.5");
  ReceiveLevelInfo({.openLevel = 3, .activeLevel = battle->fightLevel, .selectLevel = 2});
  EXPECT_EQ(ChosenAfterwards(), 1);
}
// Who has taken a ring may fight for the next one once the club is big enough.
TEST_F(ClubFights, TheNextRingOpensOnceTheClubIsBigEnough) {
  // Gives the progress of the club that leads the ranking, asked anew from the server.
  auto furthest = [&] {
    ClubBattleCGMessage::CG_Club_Battle_Rank(ClubId(), true);
    Run(0.5);
    return battle->clubBattleRankInfoList.at(0).progress;
  };
  WaitForMorning();
  ASSERT_EQ(furthest(), 2);
  // All clubs are made small, so it doesn't matter which one leads the list. The castles already
  // taken stay as they are, which shows that progress also depends on the club's present level.
  servers.As(player, [] {
    for (auto& club : Shared<Clubs>()->all) club.lv = 1;
  });
  EXPECT_EQ(furthest(), 1);
}
TEST(ClubCastles, AreSteppedThroughInBothDirections) {
  // The last digit gives the slot: 11 goes to 0 and 13 to 2, with nothing between them. From 11 a
  // step forward skips the gap, and a step back goes round the end, so both reach 13.
  for (int id : {11, 13})
    battle->clubCastleInfos[static_cast<size_t>(id % 10 - 1)] = Make<ClubCastleInfo>(ClubCastleInfo{.castleId = id});
  EXPECT_EQ(GetNextCastle(11, false), 13);
  EXPECT_EQ(GetNextCastle(11, true), 13);
  // With no other castle left the search ends where it began. Afterwards battle is emptied, since
  // this test has no fixture and would leave its castles to others.
  battle->clubCastleInfos[2] = nullptr;
  EXPECT_EQ(GetNextCastle(11, false), 11);
  *battle = {};
}

using ClubBossDataCenter::boss;
namespace {
struct ClubBossFights : ClubFights {
  // Fetches the three parts that boss is made of: the boss and the attempts left, the ranking of
  // damage, and the warehouse with the right to hand things out.
  void Ask() {
    ClubbossCGMessage::CG_Get_Club_BossInfo(true);
    ClubbossCGMessage::CG_Get_Club_BossRanking(true);
    ClubbossCGMessage::CG_ClubBoss_Show_BagInfo_List(true);
    Run(0.5);
  }
};
}  // namespace

TEST_F(ClubBossFights, AFightTakesHealthFromTheClubBossAndCostsAnAttempt) {
  Ask();
  // A copy, because the next Ask overwrites the shared one.
  auto before = *boss->clubBossInfo;
  int64_t hp = ClubBossDataCenter::Current()->hp;
  ClubBossDataCenter::Fight();
  Run(1);
  Ask();
  EXPECT_LT(ClubBossDataCenter::Current()->hp, hp);
  EXPECT_EQ(boss->clubBossInfo->surplustimes, before.surplustimes - 1);
  EXPECT_TRUE(std::ranges::any_of(boss->roleList, [](auto& one) { return one.rolekey == Session::roleKey; }));
}
// It survives most fights, and the page of a defeat shows no rewards.
TEST_F(ClubBossFights, TheRewardsOfADefeatAreShownOnceAfterIt) {
  Ask();
  auto gold = RoleDataCenter::Resources().gold;
  ClubBossDataCenter::Fight();
  Run(0.5);
  // The case rests on a defeat. Gold arrives with the fight itself, while the page that lists it
  // has to wait for the next answer about the boss.
  ASSERT_FALSE(PvpDataCenter::IsWon());
  auto brought = RoleDataCenter::Resources().gold - gold;
  ASSERT_GT(brought, 0);
  auto isTold = [&] {
    ClubbossCGMessage::CG_Get_Club_BossInfo(true);
    Run(1);
    return UIPanelManagerGlobal::instance->IsPanelOpen(UIPanelDefine::CommonRewardPanel);
  };
  EXPECT_TRUE(isTold());
  // If it stayed open, the second check would find the old window and take it for a new one.
  UIPanelManagerGlobal::instance->ClosePanel(UIPanelDefine::CommonRewardPanel);
  EXPECT_FALSE(isTold()) << "once is enough";
}
TEST_F(ClubBossFights, TheOtherMembersFightItEveryNight) {
  Ask();
  // Adds up the damage of all members but the player, so that his own fights can't make the sum
  // grow.
  auto hurtByOthers = [] {
    int64_t hurt = 0;
    for (auto& one : boss->roleList)
      if (one.rolekey != Session::roleKey) hurt += one.hurt;
    return hurt;
  };
  int64_t before = hurtByOthers();
  WaitForMorning();
  Ask();
  EXPECT_GT(hurtByOthers(), before);
  EXPECT_GT(ClubBossDataCenter::Current()->hp, 0) << "by day players find it standing";
}
TEST_F(ClubBossFights, TheWarehouseGivesEachThingOnce) {
  Ask();
  EXPECT_FALSE(boss->canSentItem);
  // Copied, so that key and count remain those from before the first sending.
  auto item = boss->wareHouseList.at(0);
  ClubBossDataCenter::SendItem(item.key, 1, 100);
  Run(0.5);
  EXPECT_EQ(boss->wareHouseList[0].count, item.count) << "he has no right to it";
  servers.As(player, [] { Me().Get<RoleInfoBean>().myInfo.title = 1; });
  Ask();
  EXPECT_TRUE(boss->canSentItem);
  // Leaves exactly one. The request for two must then fail as a whole, so that the last one can
  // still be sent and its entry disappears. Another thing has to move up to the front, so the
  // warehouse needs at least two entries.
  ClubBossDataCenter::SendItem(item.key, item.count - 1, 100);
  Run(0.5);
  EXPECT_EQ(boss->wareHouseList[0].count, 1);
  ClubBossDataCenter::SendItem(item.key, 2, 100);  // there is one
  Run(0.5);
  ClubBossDataCenter::SendItem(item.key, 1, 100);
  Run(0.5);
  EXPECT_NE(boss->wareHouseList.at(0).key, item.key);
}
TEST_F(ClubBossFights, AnItemOfTheWarehouseGoesToTheChosenMember) {
  servers.As(player, [] { Me().Get<RoleInfoBean>().myInfo.title = 1; });
  // The grid of receivers is filled from this list, and the player's place in it is used below to
  // click the right cell.
  ClubDataCenter::RequestClubMemberLstInfo(true);
  Ask();
  manager->ClearPanelWithoutMainCity();
  UIPanelManagerGlobal::instance->ClearPanel(false);
  auto item = boss->wareHouseList.at(0);
  // Two are sent: the amount starts at 1 and OnAddClick raises it once. With more than two in
  // stock the entry survives and can be compared at the same place.
  ASSERT_GT(item.count, 2);
  auto& members = ClubDataCenter::club->myClubMemberList;
  auto me = std::ranges::find(members, Session::roleKey, &ClubMemberInfoBean::uid) - members.begin();
  OpenPanel(UIPanelDefine::ArmyBossDistributeItemPanel, item);
  Touch(
      *this,
      Str("seconds 1\nclick Club/ClubBossPropsPanel/sendBtn\nseconds 1\nclick Club/ClubBossSendItemPanel/OnAddClick\n"
          "click Club/ClubBossSendItemPanel/OnConfirmClick\nseconds 1\nclick Club/ClubAssignTheTreasurePanel/allClubMemberGrid/",
          me, "\nseconds 1"));
  EXPECT_EQ(boss->wareHouseList.at(0).count, item.count - 2);
  EmailCGMessage::CG_Get_EmailList(true);
  Run(0.5);
  auto& box = *MailDataCenter::mails->mailList;
  auto mail = std::ranges::find(box, "Mail_ClubBoss_Gift", [](auto& one) { return one->content; });
  ASSERT_NE(mail, box.end());
  EXPECT_EQ((*mail)->rewardDataList.at(0).rewardId, item.itemId);
  EXPECT_EQ((*mail)->rewardDataList.at(0).rewardCount, 2);
}
// After the last floor the server names one that doesn't exist.
TEST_F(ClubBossFights, AfterTheLastBossAllAreMarkedAsKilled) {
  manager->ClearPanelWithoutMainCity();
  UIPanelManagerGlobal::instance->ClearPanel(false);
  auto& panel = OpenPanel("Club/ClubWorldBossUIPanel")->Owner();
  Run(1);
  auto told = *boss->clubBossInfo;
  // One past the last floor, so no boss is the current one. The first tab has to show as killed
  // and must not fall back to locked.
  told.nowBarrierId = told.clubBossBeanList.back().barrierId + 1;
  ClubBossDataCenter::RecieveBossList(told);
  Run(0.5);
  Screen::Save("build/gallery/club_boss_over.png");
  auto* first = panel.Descendant("bossTabGrid")->Descendant("0");
  EXPECT_TRUE(first->Descendant("bossKilled")->Active());
  EXPECT_FALSE(first->Descendant("bossLock")->Active());
}
TEST_F(ClubBossFights, ABossThatRisesCanBeFoughtThoughTheServerDoesNotSaySoAtOnce) {
  manager->ClearPanelWithoutMainCity();
  UIPanelManagerGlobal::instance->ClearPanel(false);
  auto& panel = OpenPanel("Club/ClubWorldBossUIPanel")->Owner();
  Run(1);
  auto told = *boss->clubBossInfo;
  // The boss rises in 3000 ms. After two seconds the button is still hidden, and refusals then
  // last from second 2 to 4, so a question asked at the moment of rising fails. In the eight
  // seconds that follow the client has to ask again by itself.
  told.bossReliveTime = 3000;
  ClubBossDataCenter::RecieveBossList(told);
  Run(2);
  ASSERT_FALSE(panel.Descendant("fightBtn")->Active());
  servers.Refuse(1);
  Run(2);
  servers.Refuse(0);
  Run(8);
  EXPECT_TRUE(panel.Descendant("fightBtn")->Active());
}
// Who may hand things out sees what can be done with each.
TEST_F(ClubBossFights, OnlySomeThingsLeaveTheWarehouse) {
  auto known = ItemTemplateVODataCenter::First([](auto& row) { return row.isDistribution == 1; });
  auto stays = ItemTemplateVODataCenter::First([](auto& row) { return row.isDistribution != 1 && row.use == 1; });
  manager->ClearPanelWithoutMainCity();
  UIPanelManagerGlobal::instance->ClearPanel(false);
  // Opens the panel for two pieces of the given item and returns its button, which may be
  // inactive.
  auto open = [&](int item) {
    auto* panel = OpenPanel(UIPanelDefine::ArmyBossDistributeItemPanel, ClubBossItem{1, item, 2});
    Run(0.5);
    return panel->Owner().Descendant("sendBtn");
  };
  // The right is set in the client directly. Without it the button stays hidden even for a thing
  // that may be given away.
  boss->canSentItem = false;
  EXPECT_FALSE(open(known->itmeID)->Active());
  boss->canSentItem = true;
  // The first row may be given away and the second can just be used. The click closes the panel
  // for both, but leads on to the choice of a member for the first alone.
  for (auto& row : {known, stays}) {
    auto* button = open(row->itmeID);
    ASSERT_TRUE(button->Active());
    Screen::Save(Str("build/gallery/warehouse_", row->isDistribution, ".png"));
    EXPECT_EQ(button->Descendant("lblBtnContent")->Get<Label>()->text,
              NorvikLocalization::Get(row == known ? "Club_Send" : "Bag_button_Use"));
    Touch(*this, "click Club/ClubBossPropsPanel/sendBtn\nseconds 0.5");
    EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::ArmyBossDistributeItemPanel));
    EXPECT_EQ(manager->IsPanelOpen(UIPanelDefine::ArmyBossSendItemPanel), row == known);
    manager->ClosePanel(UIPanelDefine::ArmyBossSendItemPanel);
  }
}
TEST_F(ClubBossFights, TheWeeksRewardIsTakenOnce) {
  Ask();
  // Here 1 means that a reward is waiting.
  EXPECT_EQ(boss->clubBossInfo->isReceieve, 1);
  int diamonds = RoleDataCenter::Resources().diamond;
  manager->ClearPanelWithoutMainCity();
  UIPanelManagerGlobal::instance->ClearPanel(false);
  auto* button = OpenPanel(UIPanelDefine::ClubBossMainPanel)->Owner().Descendant("getWeekRwardBtn");
  Run(1);
  ASSERT_TRUE(button->Active());
  // Several quick taps must still bring 20 diamonds once. The request sent afterwards shows that
  // the server refuses a second payment too, not merely that the button is gone.
  TapHastily(*this, *button);
  Run(1);
  EXPECT_EQ(RoleDataCenter::Resources().diamond, diamonds + 20);
  EXPECT_FALSE(button->Active());
  ClubCGMessage::CG_Receive_Week_Reward(true);
  Run(0.5);
  EXPECT_EQ(RoleDataCenter::Resources().diamond, diamonds + 20);
}
TEST_F(ClubBossFights, UnclaimedBossRewardsAreMailedAfterAWeek) {
  Ask();
  ASSERT_EQ(boss->clubBossInfo->isReceieve, 1);
  constexpr double week = 7 * 86'400, step = 3600;
  int sent = 0;
  // The first round asks for some reward at all, as sent starts at 0. The second asks for more
  // than that, so what the next week adds must reach the same mail.
  for (int weeks : {1, 2}) {
    Playing::Run(week, step);
    Ask();
    EmailCGMessage::CG_Get_EmailList(true);
    Run(0.5);
    auto& box = MailDataCenter::mails->mailList.value();
    auto mail = std::ranges::find(box, "Club boss", [](auto& one) { return one->title; });
    ASSERT_NE(mail, box.end()) << weeks;
    EXPECT_GT((*mail)->rewardDataList.at(0).rewardCount, sent) << "the second week's is in the same mail";
    sent = (*mail)->rewardDataList.at(0).rewardCount;
  }
}
TEST_F(ClubBossFights, UnclaimedBossRewardsAreMailedToAMemberWhoLeaves) {
  Ask();
  ASSERT_EQ(boss->clubBossInfo->isReceieve, 1);
  // He leaves with the reward unclaimed. It has to follow him by mail exactly once, as the club's
  // page is closed to him from then on.
  ClubCGMessage::CG_Quit_Club(ClubId(), true);
  Run(0.5);
  EmailCGMessage::CG_Get_EmailList(true);
  Run(0.5);
  EXPECT_EQ(std::ranges::count_if(*MailDataCenter::mails->mailList, [](auto& mail) { return mail->title == "Club boss"; }), 1);
}
TEST_F(ClubBossFights, ALeaderPlayedByTheServerSharesOutTheWarehouse) {
  servers.As(player, [] { Shared<Clubs>()->all.at(0).lv = 1; });  // too small for the boss: nothing is added
  Ask();
  // A copy to compare with after the day. What the mail brought and what is left in the first
  // entry must add up to its old count, so nothing is lost or doubled.
  auto before = boss->wareHouseList;
  ASSERT_FALSE(before.empty());
  Playing::Run(86'400, 3600);
  Ask();
  EmailCGMessage::CG_Get_EmailList(true);
  Run(0.5);
  auto box = MailDataCenter::mails->mailList.value();
  auto gift = std::ranges::find_if(box, [](auto& mail) { return mail->content == "Mail_ClubBoss_Gift"; });
  ASSERT_NE(gift, box.end());
  auto& given = (*gift)->rewardDataList.at(0);
  EXPECT_EQ(given.rewardId, before[0].itemId);
  EXPECT_EQ(boss->wareHouseList.at(0).count, before[0].count - given.rewardCount);
}
