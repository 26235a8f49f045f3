/*
 * Tests fights in teams: finding or forming a team, filling its room, fighting, sharing the boxes
 * and inviting others through the chat. Panels and messages change the shared team data, which the
 * tests read back; heroes are put into chooseHeroDataList directly before the room's prepare
 * handler is called. Where a fight must be won, a report is sent by hand instead of playing it
 * out. Several tests let the server refuse, answer late or lose a hero, and then check that the
 * client catches up.
 */
#include "battle/level/level_manager_battle.h"
#include "pvp/team/team_fighting.h"

#include "battle/hud/ids.h"
#include "battle/hud/result_panel.h"
#include "battle/ids.h"
#include "battle/level/level_tower_hero.h"
#include "battle/war_messages.h"
#include "core/localization.h"
#include "player/functions.h"
#include "player/role_messages.h"
#include "player/world_chat.h"
#include "pvp/team/ids.h"
#include "scene/ids.h"
#include "servers/accounts.h"
#include "servers/hero/heroes.h"
#include "servers/mood.h"
#include "staticdata/shared/function_ids.h"
#include "tests/playing_duels.h"
#include "tests/second_player.h"
#include "tests/touching.h"
#include "ui/ids.h"

using namespace TeamFightingDataCenter;

namespace {
struct TeamPlaying : PlayingDuels {
  Level level;
  void SetUp() override {
    PlayingDuels::SetUp();
    level = GetTeamMainList().at(0);
  }
  // Finds a team and joins it with the strongest hero; then it is full.
  void Prepare() {
    OpenPanel(UIPanelDefine::TeamFightingTimePanel, level->id);
    Run(1);
    ASSERT_TRUE(manager->IsPanelOpen(UIPanelDefine::TeamFightingTeamPanel));
    auto* room = manager->TryGetPanel(UIPanelDefine::TeamFightingTeamPanel);
    team->chooseHeroDataList = {HeroDataCenter::GetAllHero().at(0)->heroServerData};
    room->Call("OnPrepareBtnClick");
    Run(1);
    ASSERT_GT(team->teamId, 0);
    ASSERT_EQ(team->showTeamDataMsg->memberList.size(), startMemberCount);
  }
  void Join() {
    Prepare();
    manager->TryGetPanel(UIPanelDefine::TeamFightingTeamPanel)->Call("OnGoToFightBtnClick");
    Run(5);
  }
};
}  // namespace

TEST_F(TeamPlaying, OthersSoonJoinATeamThatThePlayerForms) {
  // The last argument makes the room form a new team; Prepare instead goes through the panel that
  // finds an existing one.
  auto* room = OpenPanel(UIPanelDefine::TeamFightingTeamPanel, level->id, true);
  team->chooseHeroDataList = {HeroDataCenter::GetAllHero().at(0)->heroServerData};
  room->Call("OnPrepareBtnClick");
  Run(10);
  EXPECT_EQ(team->showTeamDataMsg->memberList.size(), startMemberCount);
}

TEST_F(TeamPlaying, TheRoomOfAFoundTeamShowsWhoHasTakenAPlaceMeanwhile) {
  SecondPlayer other(*this);
  OpenPanel(UIPanelDefine::TeamFightingTimePanel, level->id);
  Run(1);
  auto members = [] { return team->showTeamDataMsg ? team->showTeamDataMsg->memberList.size() : 0; };
  // The found team has one member, its founder. The player merely looks into the room and has
  // prepared nothing, so he doesn't count yet.
  ASSERT_EQ(members(), 1u);
  int64_t hero = 0;
  // Me() is whoever servers.As names, so the key has to be fetched as the other player before Ask
  // sends it in his name.
  servers.As(other.id, [&] { hero = Me().Get<OwnedHeroes>().heroes.at(0).key; });
  other.Ask(TeamServerCGMessage::CG_Prepare_Team, level->id, 0, team->showTeamDataMsg->teamId, {hero});
  Run(6);
  EXPECT_EQ(members(), 2u);
}

TEST_F(TeamPlaying, EachMemberIsNamedWithTheServerWhereHePlays) {
  constexpr int32_t asgard = 2;
  servers.As(player, [] { Me().Get<Admission>().server = asgard; });
  Prepare();
  auto& members = team->showTeamDataMsg->memberList;
  auto me = std::ranges::find(members, team->showTeamDataMsg->userId, &TeamMemberInfo::userId);
  ASSERT_NE(me, members.end());
  EXPECT_EQ(me->serverId, asgard);
}

TEST_F(TeamPlaying, AHeroWhoIsUsedUpMeanwhileLeavesTheTeam) {
  Prepare();
  auto heroes = [] {
    size_t count = 0;
    for (auto& member : team->showTeamDataMsg->memberList) count += member.heroList.size();
    return count;
  };
  auto before = heroes();
  // The hero is taken away on the server alone; the client's team still holds him until
  // CG_Show_Team_Data is answered. The sum over all members may then fall by one and no more.
  servers.As(player, [key = HeroDataCenter::GetAllHero().at(0)->heroServerData->key] { UseUp({key}); });
  TeamServerCGMessage::CG_Show_Team_Data(true);
  Run(0.5);
  EXPECT_EQ(heroes(), before - 1);
}

TEST_F(TeamPlaying, AWonFightOpensTheNextLevelAndBringsABox) {
  Join();
  EXPECT_TRUE(Main::IsInTeamFightingPveBattle());
  CG_War_Report_Msg report{.ep = 20};
  report.warReportInfo.waveId = level->battleId;
  // Nobody plays this fight to its end. The scene is declared ended before the report goes out,
  // and the report names the level's own battle as its wave.
  LevelManagerBattle::battleSceneState = EBattleState::END;
  WarCGMessage::CG_War_Report(report, true);
  Run(0.3);
  ASSERT_TRUE(team->fightResultMsg);
  EXPECT_EQ(team->fightResultMsg->draw, 1);
  auto& boxes = team->fightResultMsg->drawList;
  // Boxes with serverId 0 belong to nobody. Each member has one and the rest are spare: of 5 boxes
  // in a team of 3, 2 would have to be unowned.
  EXPECT_EQ(std::ranges::count(boxes, 0, &TeamDrawInfo::serverId),
            std::ssize(boxes) - std::ssize(team->showTeamDataMsg->memberList));
  EXPECT_EQ(std::ranges::count(boxes, team->fightResultMsg->userId, &TeamDrawInfo::userId), 1);
  TeamServerCGMessage::CG_Show_Open_Level(true);
  Run(0.3);
  EXPECT_EQ(team->teamId, 0);
  EXPECT_EQ(GetOpenNewLevelByType(level->teamType), 1);

  Run(6);
  Screen::Save("build/gallery/team_won.png");
  manager->TryGetPanel(UIPanelDefine::FbJieSuanUIpanel)->Owner().GetBelow<FbJieSuanWinUIPanel>()->OnBtnDrawAwardClick();
  auto* draw = manager->TryGetPanel(UIPanelDefine::TeamFightingDrawPanel);
  Run(0.5);
  Screen::Save("build/gallery/team_boxes.png");
  draw->Call("OnDrawBtnClick");
  Run(2);
  Screen::Save("build/gallery/team_boxes_drawn.png");
}

TEST_F(TeamPlaying, TheTeamsBoxesAreShownThoughTheServerTellsOfThemLate) {
  Join();
  // Made slow only after Join, so that the team and the battle load at the usual pace and just the
  // answers after the fight come late.
  GameServer::Be(GameServer::Mood::Tardy);
  CG_War_Report_Msg report{.ep = 20};
  report.warReportInfo.waveId = level->battleId;
  LevelManagerBattle::battleSceneState = EBattleState::END;
  WarCGMessage::CG_War_Report(report, true);
  Run(10);
  GameServer::Be(GameServer::Mood::Fair);
  Touch(*this, "click Battle/FbJieSuanUIpanel/OnBtnDrawAwardClick\nwait City/TeamFightingDrawPanel");
}

TEST(TeamFighting, SevenAndZeroAndNothingMeanSunday) {
  EXPECT_TRUE(CheckIsOpen({1, 2, 3, 4, 5, 6, 7}));
  // The result depends on the day the test runs, so lists are compared with each other. On a
  // Sunday {7} is open and the days 1 to 6 are closed, on any other day the reverse, so the two
  // must differ.
  EXPECT_NE(CheckIsOpen({7}), CheckIsOpen({1, 2, 3, 4, 5, 6}));
  EXPECT_EQ(CheckIsOpen({0}), CheckIsOpen({7}));
  EXPECT_EQ(CheckIsOpen({}), CheckIsOpen({7}));
}

// Two players' heroes may have the same key, but on the posts each is somebody else.
TEST_F(TeamPlaying, TheHeroesOfAllMembersStandBySide) {
  Join();
  std::set<int64_t> keys;
  size_t brought = 0;
  for (auto& member : team->showTeamDataMsg->memberList) brought += member.heroList.size();
  for (auto& hero : teamFight.heroes()) keys.insert(hero.heroBean->key);
  // This makes sure that some member brought several heroes. The set drops equal keys, so two
  // heroes sharing one would make it smaller than brought.
  EXPECT_GT(brought, startMemberCount);
  EXPECT_EQ(keys.size(), brought);
}

TEST_F(TeamPlaying, AnInvitationLeadsIntoTheRoomWhenTheLevelIsOpen) {
  TeamServerCGMessage::CG_Show_Open_Level(true);
  Run(0.3);
  constexpr int64_t madeByResident = 1;
  JoinFromChat(level->id, TeamServerCGMessage::WorldTeam, madeByResident);
  Run(0.5);
  EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::TeamFightingTeamPanel)) << "the player isn't so far yet";
  // From here the function is open but the next level isn't, so the second refusal has another
  // cause than the first.
  RoleDataCenter::OnNewFunctionOpened({Functions::TeamFighting});
  JoinFromChat(level->id + 1, TeamServerCGMessage::WorldTeam, madeByResident);
  Run(0.5);
  EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::TeamFightingTeamPanel));
  JoinFromChat(level->id, TeamServerCGMessage::WorldTeam, madeByResident);
  Run(0.5);
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::TeamFightingTeamPanel));
  ASSERT_TRUE(team->showTeamDataMsg);
  EXPECT_EQ(team->showTeamDataMsg->teamId, madeByResident);
}

TEST_F(TeamPlaying, ATeamOutlivesAHeroWhoIsUsedUp) {
  auto* room = OpenPanel(UIPanelDefine::TeamFightingTeamPanel, level->id, true);
  auto hero = HeroDataCenter::GetAllHero().at(0)->heroServerData;
  team->chooseHeroDataList = {hero};
  room->Call("OnPrepareBtnClick");
  Run(1);
  ASSERT_EQ(team->showTeamDataMsg->memberList.at(0).heroList.size(), 1u);
  servers.As(player, [&] { UseUp({hero->key}); });
  TeamServerCGMessage::CG_Show_Team_Data(true);
  Run(1);
  // at(0) would throw if the member were gone, so this also checks that he stays in the team with
  // no heroes.
  EXPECT_TRUE(team->showTeamDataMsg->memberList.at(0).heroList.empty());
}

TEST_F(TeamPlaying, AHeroUsedUpWhileThePlayerChoosesDoesntJoinTheTeam) {
  auto* room = OpenPanel(UIPanelDefine::TeamFightingTeamPanel, level->id, true);
  auto heroes = HeroDataCenter::GetAllHero();
  team->chooseHeroDataList = {heroes.at(0)->heroServerData, heroes.at(1)->heroServerData};
  OpenPanel(UIPanelDefine::ChooseHeroPanel);
  servers.As(player, [key = heroes[0]->heroServerData->key] { UseUp({key}); });
  TeamServerCGMessage::CG_Show_Open_Level(true);
  Run(1);
  manager->ClosePanel(UIPanelDefine::ChooseHeroPanel);
  Run(1);
  room->Call("OnPrepareBtnClick");
  Run(1);
  ASSERT_TRUE(team->showTeamDataMsg);
  // Two heroes were chosen and the first was used up while the other panel was open, so one may
  // join.
  EXPECT_EQ(team->showTeamDataMsg->memberList.at(0).heroList.size(), 1u);
}

TEST_F(TeamPlaying, LevelsThatWereWonAreOpenThoughTheServerRefusedToTellAtFirst) {
  Join();
  CG_War_Report_Msg report{.ep = 20};
  report.warReportInfo.waveId = level->battleId;
  LevelManagerBattle::battleSceneState = EBattleState::END;
  WarCGMessage::CG_War_Report(report, true);
  Run(0.5);
  Main::ChangeGameState(Main::GS_CITY);
  servers.Refuse(1);
  OpenPanel(UIPanelDefine::TeamFightingMainPanel);
  Run(1);
  // Zero stands while the server refuses to tell, although the level is won. The open panel must
  // ask again by itself for the 1 below.
  EXPECT_EQ(GetOpenNewLevelByType(level->teamType), 0);
  servers.Refuse(0);
  Run(10);
  EXPECT_EQ(GetOpenNewLevelByType(level->teamType), 1);
}

// Once the server answers again the members are there, though nobody has touched anything.
TEST_F(TeamPlaying, ARefusalDoesntEmptyTheRoomOfATeam) {
  Prepare();
  manager->ClosePanel(UIPanelDefine::TeamFightingTeamPanel);
  // The data is dropped by hand, so the reopened room has nothing to go by until the server
  // answers.
  team->showTeamDataMsg.reset();
  servers.Refuse(1);
  OpenPanel(UIPanelDefine::TeamFightingTeamPanel);
  Run(1);
  EXPECT_FALSE(team->showTeamDataMsg);
  servers.Refuse(0);
  Run(15);
  ASSERT_TRUE(team->showTeamDataMsg);
  EXPECT_EQ(team->showTeamDataMsg->memberList.size(), startMemberCount);
}

TEST_F(TeamPlaying, InvitingIntoATeamWhoseTimeIsUpSaysSo) {
  auto* room = OpenPanel(UIPanelDefine::TeamFightingTeamPanel, level->id, true);
  team->chooseHeroDataList = {HeroDataCenter::GetAllHero().at(0)->heroServerData};
  room->Call("OnPrepareBtnClick");
  Run(1);
  ASSERT_GT(team->teamId, 0);
  room->CloseClick();
  // These 660 seconds outlast a team, which lives for 600 in the test of the invitations below.
  Playing::Run(11 * 60, 30);
  TeamServerCGMessage::CG_Invite_Team(TeamServerCGMessage::WorldTeam, true);
  Run(1);
  Touch(*this, "expect Global/UILogPanel " + NorvikLocalization::Get("Team_TimeIsUp"));
}

TEST_F(TeamPlaying, InvitationsVanishFromTheChatWithTheirTeam) {
  auto& invitations = SystemDataCenter::chat->lists.at(static_cast<size_t>(EmTalkMsgType::Team));
  TeamServerCGMessage::CG_Show_Open_Level(true);
  Run(0.5);
  ASSERT_FALSE(invitations.empty()) << "somebody always looks for company";
  // The key is copied when the lambda is made, since the list it comes from is cleared in each
  // call and filled again after CG_Loading_Role. Clearing happens in place, so the reference to
  // the list stays valid.
  auto seesAgain = [&, gone = invitations[0]->_data->giftKey] {
    invitations.clear();
    RoleCGMessage::CG_Loading_Role(true);
    Run(0.5);
    return std::ranges::count(invitations, gone, [](auto& line) { return line->_data->giftKey; }) > 0;
  };
  EXPECT_TRUE(seesAgain());
  constexpr double teamsLast = 600;
  Run(teamsLast, 10);
  EXPECT_FALSE(seesAgain());
}
