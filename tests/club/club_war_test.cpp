/*
 * Fights club wars on a test server and checks what the client then knows of them and what its
 * panels show. The fixture puts the player into a club and lets simulated time pass: in these
 * tests a round is being fought after five minutes and decided after twenty-six. The tests act
 * through the client's requests, or change the server's state directly inside servers.As, which
 * the client doesn't notice until it is told. Much of what they check is read from war, the
 * client's copy.
 */
#include "club/war/club_war.h"

#include "battle/duel/pvp_data_center.h"
#include "club/boss/club_boss_data_center.h"
#include "club/hall/club_messages.h"
#include "club/ids.h"
#include "club/war/ids.h"
#include "core/localization.h"
#include "servers/club/clubs.h"
#include "servers/hero/heroes.h"
#include "servers/hero/lineups.h"
#include "social/mail/mail_data_center.h"
#include "tests/playing_duels.h"
#include "tests/touching.h"
#include "ui/ids.h"
#include "ui/message_box.h"
#include "ui/super_grid.h"

using namespace ClubWarDataCenter;

namespace {
constexpr double aMinute = 60;

struct ClubWarPlaying : PlayingDuels {
  void SetUp() override {
    PlayingDuels::SetUp();
    constexpr int32_t openToAll = 1;
    ClubCGMessage::CG_Join_Club(openToAll, true);
    Run(0.5);
    manager->ClearPanelWithoutMainCity();
    UIPanelManagerGlobal::instance->ClearPanel(false);
    Ask();
  }
  // Brings war up to date. Half a second is left for the answer, since a check right after the
  // request would still see the old list.
  void Ask() {
    RequireMemberList();
    Run(0.5);
  }
  // Passes time in steps of two seconds, 150 of them for five minutes, and asks anew at the end.
  // Run alone asks for nothing, which suits tests of panels that have to follow by themselves.
  void Wait(double seconds) {
    Run(seconds, 2);
    Ask();
  }
  // Saves a picture of one panel: "main" becomes build/gallery/club_war_main.png. The second in
  // between lets it fill, and closing it keeps it out of the next picture.
  void Look(const char* id, const char* picture, const Args& args = {}) {
    OpenPanel(id, args);
    Run(1);
    Screen::Save(Str("build/gallery/club_war_", picture, ".png"));
    manager->ClosePanel(id);
  }
};
}  // namespace

TEST_F(ClubWarPlaying, RegistersAttacksAndWinsARound) {
  ASSERT_TRUE(IsPreparing());
  ASSERT_TRUE(IsMyClubInMatch());
  EXPECT_EQ(std::ranges::count(war->myClubMemberList, Session::roleKey, &ClubFightMemberInfo::Uid), 1);
  servers.As(player, [] {
    for (auto& hero : Me().Get<OwnedHeroes>().heroes) hero.lv = 60;
  });
  ClubfightCGMessage::CG_Club_Fight_Embattle_Hero(true);
  Run(0.5);
  EXPECT_EQ(war->clubWarData->isEmbattle, 1);
  Look(UIPanelDefine::ClubWarMainPanel, "main");
  // The answer to this request opens the panel, so Look, which opens panels itself, isn't used and
  // the panel is closed by hand.
  ClubfightCGMessage::CG_Club_Fight_Member_Detail_Info(0, ClubAt(0)->clubId, true);
  Run(1);
  Screen::Save("build/gallery/club_war_defence.png");
  manager->ClosePanel(UIPanelDefine::ClubWarDefensiveFormationPanel);

  Wait(5 * aMinute);
  ASSERT_TRUE(IsFighting());
  int left = AttacksLeft(), before = ClubAt(0)->star;
  ASSERT_FALSE(war->enemyClubMemberList.empty());
  Look(UIPanelDefine::ClubWarMainBattlePanel, "battlefield");
  Look(UIPanelDefine::ClubWarCityInfoPanel, "city", Args::Of(0, true));
  int64_t enemy = war->enemyClubMemberList[0].Uid;
  servers.As(player, [=] { Players().at(enemy).Get<RoleInfoBean>().lv = 60; });  // old enough to have a pet
  ClubfightCGMessage::CG_Club_Fight_battle(enemy, 0, true).Then(RequireMemberList);
  Run(0.5);
  EXPECT_EQ(AttacksLeft(), left - 1);
  ASSERT_TRUE(PvpDataCenter::IsWon());
  EXPECT_GT(ClubAt(0)->star, before);
  EXPECT_GT(war->enemyClubMemberList[0].star, 0);
  EXPECT_FALSE(PvpDataCenter::duel->pvpBattleList.empty());
  EXPECT_NE(PvpDataCenter::duel->rightInfo.godBeast.petId, 0) << "the pet that the city shows doesn't defend it";
  Run(0.5);
  Look(UIPanelDefine::ClubWarCityInfoPanel, "attacked", Args::Of(0, true));

  // Others may take a city's last star before the client hears of it.
  auto& city = war->enemyClubMemberList[0];
  // The city has lost its last star: star counts what was taken, up to MAX_STAR. Setting the
  // client's copy back to 0 makes the city look untouched while the server knows better, so the
  // client sends an attack that is refused.
  ASSERT_EQ(city.star, MAX_STAR);
  city.star = 0;
  ClubfightCGMessage::CG_Club_Fight_battle(city.Uid, 0, true).Then(RequireMemberList);
  Touch(*this, "expect Global/UILogPanel " + NorvikLocalization::Get("ClubBossMainPanel_bossDied"));
  EXPECT_EQ(war->enemyClubMemberList[0].star, MAX_STAR);
  Touch(*this, "click Global/UILogPanel/OKBtn\nseconds 1");

  // Or the next round has begun, and whom the player still sees isn't in it.
  constexpr int64_t gone = 12345;
  ClubfightCGMessage::CG_Club_Fight_City_Info(0, ClubAt(1)->clubId, gone, true);
  Touch(*this, "expect Global/UILogPanel " + NorvikLocalization::Get("Club_FightIsOver"));

  // Emptied so that what is found at the end can come from the replay alone and not from the duel
  // fought above.
  PvpDataCenter::duel->pvpBattleList.clear();
  WatchAgain(GetCityInfo(city.Uid)->fightInfo.at(0).reportId);
  Run(0.5);
  EXPECT_FALSE(PvpDataCenter::duel->pvpBattleList.empty());
}

TEST_F(ClubWarPlaying, OtherMembersAttackTheFirstCityOnlyLateInTheRound) {
  // The first city is still whole after fifteen minutes and no longer after twenty-three. Both
  // moments must lie within the fighting, hence IsFighting before each check.
  Wait(15 * aMinute);
  ASSERT_TRUE(IsFighting());
  EXPECT_EQ(war->enemyClubMemberList.at(0).star, 0);
  Wait(8 * aMinute);
  ASSERT_TRUE(IsFighting());
  EXPECT_GT(war->enemyClubMemberList.at(0).star, 0) << "in the end the others don't let it be";
}

// The war that he has fought in is paid, those that he hasn't seen aren't.
TEST_F(ClubWarPlaying, AnAbsentPlayerIsPaidOnceForEachRoundOfTheWarHeFoughtIn) {
  Wait(5 * aMinute);
  ASSERT_TRUE(IsFighting());
  servers.As(player, [] {
    for (auto& hero : Me().Get<OwnedHeroes>().heroes) hero.lv = 60;
  });
  ClubfightCGMessage::CG_Club_Fight_battle(war->enemyClubMemberList.at(0).Uid, 0, true);
  Run(0.5);
  // Going by the times in GoesOnUntilThereIsAChampion, the next war is in preparation 81 minutes
  // after the start, so fourteen hours have room for about ten wars.
  constexpr double night = 14 * 60 * aMinute;
  Run(night, 3600);
  Ask();
  MailDataCenter::CheckMailList(true);
  Run(0.5);
  // A multiset keeps duplicates: a round paid twice would be counted as 2, where a set would hide
  // it.
  std::multiset<std::string> rounds;
  for (auto& mail : *MailDataCenter::mails->mailList)
    if (mail->content == "Mail_ClubWar") rounds.insert(mail->contentParamList.at(0));
  EXPECT_EQ(rounds.count("1"), 1u);
  EXPECT_LE(rounds.size(), 3u);
}

// Once the time is over the club with more stars goes on, and in the end there is a champion.
TEST_F(ClubWarPlaying, GoesOnUntilThereIsAChampion) {
  Wait(24 * aMinute);
  int half = ClubAt(0)->star + ClubAt(1)->star;
  EXPECT_GT(half, 0) << "those who live here attack by themselves";
  Look(UIPanelDefine::ClubWarMainBattlePanel, "burning");
  Wait(2 * aMinute);
  ASSERT_TRUE(IsAccounting());
  EXPECT_GT(war->clubWarData->clubId, 0);
  Look(UIPanelDefine::ClubWarMainPanel, "decided");
  ClubfightCGMessage::CG_Club_Fight_Info(ClubAt(0)->clubId, true);
  Run(1);
  Screen::Save("build/gallery/club_war_attacks.png");
  manager->ClosePanel(UIPanelDefine::ClubWarSituationDetailsPanel);
  Wait(35 * aMinute);
  EXPECT_EQ(war->clubWarData->clubFightStatus, EmClubWarStatus::Finished);
  ClubfightCGMessage::CG_Club_Fight_Match_Info(true);
  Run(1);
  Screen::Save("build/gallery/club_war_knockout.png");
  Look(UIPanelDefine::ClubWarRankingPanel, "clubs");
  Wait(20 * aMinute);
  EXPECT_TRUE(IsPreparing()) << "the next war";
}

// Also against a strong club with a single city.
TEST_F(ClubWarPlaying, TheClubThatTakesEveryStarWinsTheWar) {
  // The player gets four more heroes, and all that he owns are raised to level 80 and put into his
  // first line-up. It is cleared before, or heroes already in it would stand there twice.
  servers.As(player, [] {
    for (int hero : {10020, 10040, 10050, 10060}) Give({ItemKinds::Hero, hero, 1});
    auto& lineup = Me().Get<LineUps>().heroes[0];
    lineup.clear();
    for (auto& hero : Me().Get<OwnedHeroes>().heroes) {
      hero.lv = 80;
      FollowTables(hero);
      lineup.push_back(hero.key);
    }
  });
  while (war->clubWarData->clubFightStatus != EmClubWarStatus::Finished) {
    Wait(aMinute);
    // Walks over a copy, because an answer may replace the list in war while attacks are being
    // sent.
    for (auto& city : std::vector(war->enemyClubMemberList))
      if (IsFighting() && city.star < MAX_STAR && AttacksLeft() > 0) ClubfightCGMessage::CG_Club_Fight_battle(city.Uid, 0, true);
  }
  EXPECT_EQ(war->clubWarData->clubId, ClubDataCenter::ClubId());
}

// Clubs that are founded or dissolved in the first preparation pair the others anew.
TEST_F(ClubWarPlaying, ALineUpStaysRegisteredAgainstANewOpponent) {
  ClubfightCGMessage::CG_Club_Fight_Embattle_Hero(true);
  Run(0.5);
  int opponent = ClubAt(1)->clubId;
  servers.As(player, [=] { std::erase_if(Shared<Clubs>()->all, [=](auto& club) { return club.id == opponent; }); });
  Ask();
  // ClubAt(1) is null if nobody is left to pair with; that counts as 0, which differs from the old
  // opponent too.
  EXPECT_NE(ClubAt(1) ? ClubAt(1)->clubId : 0, opponent);
  EXPECT_EQ(war->clubWarData->isEmbattle, 1);
}

// The others were dissolved before the next round.
TEST_F(ClubWarPlaying, NobodyFightsAClubThatIsGone) {
  Wait(26 * aMinute);
  ASSERT_TRUE(IsAccounting());
  int winner = war->clubWarData->clubId;
  // Leaves the winner alone on the server, so round two has no second side. Five minutes on, the
  // war must be finished instead.
  servers.As(player, [winner] { std::erase_if(Shared<Clubs>()->all, [=](auto& club) { return club.id != winner; }); });
  Wait(5 * aMinute);
  EXPECT_EQ(war->clubWarData->clubFightStatus, EmClubWarStatus::Finished);
}

TEST_F(ClubWarPlaying, AnOpenBattlefieldShowsTheEnemiesOfTheNextRound) {
  Wait(5 * aMinute);
  OpenPanel(UIPanelDefine::ClubWarMainBattlePanel);
  // Run, not Wait: the test doesn't ask for the member list, so with the panel open the enemies of
  // round two have to arrive without its help. In all 31 minutes have passed, and that round is
  // still in preparation.
  Run(26 * aMinute, 2);
  ASSERT_EQ(war->clubWarData->round, 2);
  ASSERT_TRUE(ClubAt(1));
  EXPECT_EQ(war->enemyClubMemberList.at(0).clubId, ClubAt(1)->clubId);
  Touch(*this,
        "click Club/ClubWarMainBattlePanel/memberCtrlArray0\nclick Club/ClubWarCityInfoPanel/attackBtn\n"
        "expect Global/UILogPanel " +
            NorvikLocalization::Get("Club_FightHasNotBegun"));
}

TEST_F(ClubWarPlaying, TheBattlefieldOfALostRoundCloses) {
  servers.As(player, [] {
    // Settles the outcome in advance: the player's club fights with heroes of level 1, the others
    // with level 80, so the first round is lost.
    for (auto& [id, member] : Players())
      for (auto& hero : member.Get<OwnedHeroes>().heroes) {
        hero.lv = ClubOf(member) == ClubOf(Me()) ? 1 : 80;
        FollowTables(hero);
      }
  });
  Wait(5 * aMinute);
  OpenPanel(UIPanelDefine::ClubWarMainBattlePanel);
  Touch(*this, "seconds 1\nclick Club/ClubWarMainBattlePanel/memberCtrlArray0\nseconds 1");
  Run(26 * aMinute, 2);
  ASSERT_EQ(war->clubWarData->round, 2);
  ASSERT_FALSE(IsMyClubInMatch());
  for (auto* id : {UIPanelDefine::ClubWarMainBattlePanel, UIPanelDefine::ClubWarCityInfoPanel})
    EXPECT_FALSE(manager->IsPanelOpen(id)) << id;
}
TEST_F(ClubWarPlaying, AnOpenCityBelongsToTheOpponentOfTheNextRound) {
  Wait(5 * aMinute);
  OpenPanel(UIPanelDefine::ClubWarMainBattlePanel);
  Touch(*this, "seconds 1\nclick Club/ClubWarMainBattlePanel/memberCtrlArray0\nseconds 1");
  Run(26 * aMinute, 2);
  ASSERT_EQ(war->clubWarData->round, 2);
  // The panel was opened on a city of the first opponent and not touched since, so the new name
  // must get there by itself.
  Touch(*this, "expect Club/ClubWarCityInfoPanel/duardianNameLabel " + war->enemyClubMemberList.at(0).Name);
}

// What the war has won lies in the club's warehouse until a leader gives it to somebody with stars.
TEST_F(ClubWarPlaying, SpoilsAreHandedOutByStars) {
  servers.As(player, [] {
    Me().Get<RoleInfoBean>().myInfo.title = ClubDataCenter::JOB_ZHANGMEN;
    Players().at(100).Get<RoleInfoBean>().myInfo.title = ClubDataCenter::JOB_DIZI;
  });
  Wait(26 * aMinute);
  ClubbossCGMessage::CG_ClubBoss_Show_BagInfo_List(true);
  Run(0.5);
  static constexpr int32_t spoils = 51310;
  // Looks the item up anew on each call, as the warehouse is asked for again after the gift.
  auto stored = [] { return *std::ranges::find(ClubBossDataCenter::boss->wareHouseList, spoils, &ClubBossItem::itemId); };
  int before = stored().count;
  auto& panel = OpenPanel(UIPanelDefine::ClubWarAllotPanel, 1, stored().key)->Owner();
  Run(1);
  Screen::Save("build/gallery/club_war_spoils.png");
  // A click on a member asks for confirmation first; the item is handed over once the message box
  // is answered.
  panel.GetBelow<UISuperGrid>()->Cells().at(0)->OnClick();
  Run(0.5);
  UIPanelManagerGlobal::instance->TryGetPanel(UIPanelDefine::UILogPanel)->Owner().Get<UILogPanel>()->Shown().Sure();
  ClubbossCGMessage::CG_ClubBoss_Show_BagInfo_List(true);
  Run(0.5);
  EXPECT_EQ(stored().count, before - 1);
}

// The server may name it second.
TEST_F(PlayingScreens, TheOwnClubStandsFirstInTheWar) {
  ClubCGMessage::CG_Create_Club("The Hollow", "TH", 1, 1, 0, true);
  Run(0.5);
  RequireMemberList();
  Run(0.5);
  ASSERT_TRUE(ClubAt(0));
  EXPECT_EQ(ClubAt(0)->clubName, "The Hollow");
  EXPECT_TRUE(IsMyClubInMatch());
}

// Who has left his club and logs in anew is told of no war.
TEST_F(ClubWarPlaying, WithoutAWarTheListOfKillsStaysClosed) {
  // A kill is reported first and war emptied after it, so the click comes from a player who knows
  // of no war.
  OnClubWarDataRecevied({.killHeroCount = {{.name = "Somebody", .killHeroCount = 1}}});
  *war = {};
  auto* battlefield = OpenPanel(UIPanelDefine::ClubWarMainBattlePanel);
  Touch(*this, "seconds 1\nclick Club/ClubWarMainBattlePanel/OnHeroKillLogClicked\nseconds 1");
  EXPECT_FALSE(battlefield->Owner().Descendant("heroSkillRankDlg")->ActiveSelf());
}

TEST_F(ClubWarPlaying, ClubsAreRankedByTheContributionsOfTheWeek) {
  enum Week { ThisOne, LastOne };
  // Returns a copy of the list, so the first ranking outlives the second request. The enum's
  // value, 0 or 1, goes into the request as it is.
  auto ranked = [&](Week week) {
    ClubfightCGMessage::CG_Show_Week_Contribute_Rank(week, true);
    Run(0.5);
    return war->clubWarRankInfo->rankList;
  };
  auto clubs = ranked(ThisOne);
  ASSERT_FALSE(clubs.empty());
  EXPECT_LT(clubs[0].contribute, 1000) << "that was given before the week began";
  EXPECT_TRUE(ranked(LastOne).empty()) << "nobody was there";
}
