/*
 * Plays joining, founding, leading and leaving clubs through the client's messages and panels, and
 * checks what ClubDataCenter holds and which panels are open. Found makes the player the leader of
 * a club of his own, while joining one of the sample clubs makes him a plain member or an
 * applicant. Much of it is about the client being behind: servers.As changes the server silently,
 * and the next request, refusal or role update has to bring the screens into line. Refuse, Fail
 * and LetGo make answers fail or come late, and Refuse(0) has to end a refusal before the normal
 * way is tried again.
 */
#include "city/scene_ui_panel.h"
#include "club/hall/club_data_center.h"
#include "club/hall/club_messages.h"
#include "club/hall/club_news.h"
#include "club/hall/ids.h"
#include "club/hall/join_condition.h"
#include "club/hall/paged_clubs.h"
#include "club/ids.h"
#include "club/red_packet/red_packet.h"
#include "core/localization.h"
#include "core/text.h"
#include "player/go_to.h"
#include "player/ids.h"
#include "player/other_player.h"
#include "player/role_data_center.h"
#include "player/role_messages.h"
#include "player/world_chat.h"
#include "scene/game_state.h"
#include "scene/level_manager.h"
#include "servers/accounts.h"
#include "servers/club/clubs.h"
#include "tests/errors.h"
#include "tests/playing_duels.h"
#include "tests/second_player.h"
#include "tests/touching.h"
#include "ui/ids.h"
#include "ui/message_box.h"
#include "ui/purse.h"
#include "ui/red_points.h"
#include "ui/super_grid.h"
#include "ui/tabs.h"

using namespace ClubDataCenter;

namespace {
// A request to join makes the player a member of the first at once, leaves him an applicant in the
// second, and comes to nothing in the third.
constexpr int32_t open = 1, asks = 2, closed = 3;  // clubs of the sample world

struct ClubPlaying : PlayingScreens {
  // Founds a club with the given joining condition and waits for the answer, after which the
  // player leads it. It costs him 500 diamonds.
  void Found(int mode) {
    ClubCGMessage::CG_Create_Club("The Hollow", "TH", mode, 1, 0, true);
    Run(0.5);
  }
  int Diamonds() { return RoleDataCenter::Resources().diamond; }
};
// For the test that starts the club's scene itself instead of panels alone.
struct HallPlaying : PlayingDuels {};
}  // namespace

TEST_F(ClubPlaying, ARefusedWayIntoTheClubOpensNoScreenLater) {
  Found(open);
  // Goes to the given panel, but tells in each case whether the contribution panel is open, since
  // that is the one which must not come up later.
  auto goTo = [&](const char* panel) {
    GoToClub(panel);
    Run(0.5);
    return manager->IsPanelOpen(UIPanelDefine::ClubContributePanel);
  };
  // The client has to forget where he wanted to go once the way was refused. If it kept the
  // target, the next visit, with an empty one, would open the contribution panel.
  servers.Refuse(1);
  EXPECT_FALSE(goTo(UIPanelDefine::ClubContributePanel));
  servers.Refuse(0);
  EXPECT_FALSE(goTo("")) << "this time he wants to see the club itself";
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::ClubInfoPanel));
  EXPECT_TRUE(goTo(UIPanelDefine::ClubContributePanel));
}

TEST_F(ClubPlaying, EachClubsConditionDecidesWhoCanJoinAtOnce) {
  ClubCGMessage::CG_Join_Club(closed, true);
  Run(0.5);
  EXPECT_EQ(RoleDataCenter::Info().clubId, 0);
  // The list is fetched before the application, so that there is an entry in it which the
  // application can mark.
  ClubCGMessage::CG_Get_Club_List(true);
  ClubCGMessage::CG_Join_Club(asks, true);
  Run(0.5);
  EXPECT_EQ(RoleDataCenter::Info().clubId, 0);
  auto listed = std::ranges::find(club->showClubInfoLst, asks, &ClubInfoBean::id);
  ASSERT_NE(listed, club->showClubInfoLst.end());
  // Applying has marked the entry in the list that the client already has, without fetching it
  // again.
  EXPECT_EQ(listed->isApply, 1);

  ClubCGMessage::CG_Join_Club(open, true);
  Run(0.5);
  EXPECT_EQ(RoleDataCenter::Info().clubId, open);
  ASSERT_TRUE(club->clubInfo);
  EXPECT_EQ(club->clubInfo->memberNum, 4);
  // The hall is open to a club of this level but not yet every function, and a plain member may
  // not expel others.
  EXPECT_TRUE(IsClubFunctionOpened(ClubFunctions::Hall));
  EXPECT_FALSE(IsClubFunctionOpened(ClubFunctions::WuExploit));
  EXPECT_FALSE(MayI(&JobTemplateVO::expel));
}
TEST_F(ClubPlaying, EachVisitOfTheLogBeginsWithTheNewest) {
  ClubCGMessage::CG_Join_Club(open, true);
  Run(1);
  // Hands a line straight to the client, as if the server had told it. The time is also the order:
  // the highest is the newest.
  auto tell = [](int64_t time) { UpdateClubLogSingleInfo({.logTime = time, .modelId = Joined, .parameterList = {"Yrsa"}}); };
  for (int64_t time = 1; time <= 30; ++time) tell(time);
  auto* panel = Open<UIPanelCtrlBase>(UIPanelDefine::ClubInfoPanel);
  auto* tabs = panel->Owner().GetBelow<UITabCtrl>();
  constexpr int ofMembers = 1, ofLog = 3;
  tabs->SelectTab(ofLog);
  Run(0.5);
  auto* log = panel->Owner().Descendant("logPage")->GetBelow<UISuperGrid>();
  // Goes to the oldest line, so that the offset is above 0 and a jump back to the top would be
  // noticed.
  log->SelectItem(log->Count() - 1);
  Run(0.5);
  ASSERT_GT(log->GetOffsetNow(), 0);
  tell(31);
  Run(0.5);
  EXPECT_GT(log->GetOffsetNow(), 0) << "news leave the reader where he is";
  // Leaving the tab and coming back counts as a new visit, unlike the news above, and so begins at
  // the top again.
  tabs->SelectTab(ofMembers);
  tabs->SelectTab(ofLog);
  Run(0.5);
  EXPECT_EQ(log->GetOffsetNow(), 0);
  // The offset alone could be 0 with the rows still drawn for the old place, so the first line
  // must have its object too.
  EXPECT_TRUE(log->GetItemObjectByDataIndex(0));
}
TEST_F(ClubPlaying, ALeaderPlayedByTheServerAcceptsApplicantsAfterAWhile) {
  ClubCGMessage::CG_Join_Club(asks, true);
  // Asked at once to show that the application isn't granted on the spot, before time goes by.
  ClubCGMessage::CG_Get_Club_Id(true);
  Run(1);
  EXPECT_EQ(RoleDataCenter::Info().clubId, 0);
  Playing::Run(60, 10);
  // The client learns of the leader's decision by asking again for its club.
  ClubCGMessage::CG_Get_Club_Id(true);
  Run(1);
  EXPECT_EQ(RoleDataCenter::Info().clubId, asks);
}
TEST_F(ClubPlaying, AnApplicantWhoIsAcceptedWhileHeLooksAtOtherClubsIsLedIntoHisOwn) {
  SecondPlayer leader(*this);
  // A founder needs diamonds and a level, and the second player starts without enough for it.
  servers.As(leader.id, [] {
    Give({ItemKinds::Diamond, 0, 5000});
    Role(Me()).lv = 50;
  });
  leader.Ask(ClubCGMessage::CG_Create_Club, "The Hollow", "TH", NEED_APPLY, 1, 0);
  int32_t joined = 0;
  // The new club's id is given out by the server, so it is read there from its leader's role.
  servers.As(leader.id, [&] { joined = Role(Me()).clubId; });
  Open<UIPanelCtrlBase>(UIPanelDefine::ClubJoinPanel);
  ClubCGMessage::CG_Join_Club(joined, true);
  Run(1);
  // The applicant's client does nothing here. It must find out by its next request, the refresh of
  // the recommended clubs, that he is a member already.
  leader.Ask(ClubCGMessage::CG_Accept_Apply, player, joined);
  Touch(*this, "click Club/ClubJoinPanel/recommendPage/OnRefreshRecommend\nwait Club/ClubInfoPanel\nseconds 1");
  EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::ClubJoinPanel));
  EXPECT_EQ(club->clubInfo->id, joined);
}
TEST_F(ClubPlaying, AFounderAcceptsAndDismissesMembersAndDissolvesTheClub) {
  int before = Diamonds();
  Found(NEED_APPLY);
  EXPECT_EQ(Diamonds(), before - 500);
  ASSERT_TRUE(club->clubInfo);
  EXPECT_TRUE(MayI(&JobTemplateVO::agree));
  RequestApplyClubMemberInfo(true);
  Run(0.5);
  ASSERT_FALSE(club->applyClubMemberList.empty());
  // Copied out of the list, because accepting him takes him off it.
  auto applicant = club->applyClubMemberList[0].uid;
  ClubCGMessage::CG_Accept_Apply(applicant, 0, true);
  Run(0.5);
  // The applicant is now found among the members, so accepting has moved him from one list to the
  // other.
  ASSERT_TRUE(GetClubMemberInfo(applicant));
  EXPECT_EQ(club->myClubMemberList[0].uid, Session::roleKey) << "the leader comes first";

  ClubCGMessage::CG_Dissolve_Club(0, true);  // not while somebody else is in it
  Run(0.5);
  EXPECT_TRUE(club->clubInfo);
  // With the last other member gone, the same request that was refused above goes through.
  ClubCGMessage::CG_Evict_Club(applicant, 0, true);
  Run(0.5);
  EXPECT_FALSE(GetClubMemberInfo(applicant));
  ClubCGMessage::CG_Dissolve_Club(0, true);
  Run(0.5);
  EXPECT_FALSE(club->clubInfo);
  EXPECT_EQ(RoleDataCenter::Info().clubId, 0);
}
// The answer to a refused request comes seconds later.
TEST_F(ClubPlaying, TheNewClubsPageComesOnlyWhereThePlayerWaitsForIt) {
  // Joins while an answer is held back, and lets it go into a time of refusals, so that the club's
  // page can't come at once.
  auto joinAndBeRefused = [this] {
    servers.Fail("20014", Fault::Hold);
    ClubCGMessage::CG_Join_Club(open, true);
    // Waits until something is really held, for 100 * 0.05 = 5 seconds at most. Refusing and
    // letting go any sooner would happen before there is anything to let go.
    for (int i = 0; i < 100 && servers.Held() == 0; ++i) Run(0.05);
    servers.Refuse(1);
    servers.LetGo();
    Run(1);
    servers.Refuse(0);
    EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::ClubInfoPanel));
  };
  joinAndBeRefused();
  // In the city the client gets its page after all when the late answer has come.
  Run(10);
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::ClubInfoPanel));
  manager->ClosePanel(UIPanelDefine::ClubInfoPanel);

  // Ends the membership on the server and has the client ask for it, so that the same join can be
  // played a second time.
  servers.As(player, [] { Me().Get<RoleInfoBean>().clubId = 0; });
  ClubCGMessage::CG_Get_Club_Id(true);
  Run(1);
  joinAndBeRefused();
  // The player goes into a fight while the page is still on its way, so it must not open over the
  // battle.
  Main::ChangeGameState(Main::GS_BATTLE_PVE);
  Run(10);
  EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::ClubInfoPanel));
  Main::ChangeGameState(Main::GS_NONE);
}
TEST_F(ClubPlaying, AClubThatANewMemberHasJustJoinedCantBeDissolved) {
  Found(FORBIDDEN_ANYONE_ENTER);
  Touch(*this, "click Global/UIHelpPanel/CloseClick\nseconds 1");
  // Makes one of the server's players a member behind the client's back. The leader's screen still
  // shows him alone and offers to dissolve the club.
  servers.As(player, [] {
    auto other = std::ranges::find_if(Players(), [](auto& one) { return LivesHere(one.second); });
    Role(other->second).clubId = Role(Me()).clubId;
    Role(other->second).myInfo.title = JOB_DIZI;
  });
  // The first OK confirms the wish to dissolve, the second closes the box with the refusal.
  Touch(*this,
        "click Club/ClubInfoPanel/btnJieSanClub\nseconds 0.5\nclick Global/UILogPanel/OKBtn\nseconds 1\n"
        "click Global/UILogPanel/OKBtn\nseconds 0.5");
  ASSERT_TRUE(club->clubInfo);
  // The refusal has brought the new member to the client, which takes the button away.
  EXPECT_FALSE(manager->TryGetPanel(UIPanelDefine::ClubInfoPanel)->Owner().Descendant("btnJieSanClub")->Active());
}
TEST_F(ClubPlaying, ALateEndOfAClubEndsNoFight) {
  Found(FORBIDDEN_ANYONE_ENTER);
  // Holds the answer back until LetGo, so that the club ends while the player is already
  // elsewhere.
  servers.Fail("20060", Fault::Hold);
  ClubCGMessage::CG_Dissolve_Club(ClubId(), false);  // no sign covers the screen meanwhile
  Run(1);
  Main::ChangeGameState(Main::GS_BATTLE_PVE);
  servers.LetGo();
  Run(1);
  // The late answer still clears the club's data; what it must not do is change the game's state
  // from the battle.
  EXPECT_FALSE(club->clubInfo);
  EXPECT_TRUE(Main::IsInBattle());
  Main::ChangeGameState(Main::GS_NONE);
}
// Several leaders may look at the same one.
TEST_F(ClubPlaying, AMembersCardFollowsWhatOtherLeadersDoWithHim) {
  Found(NEED_APPLY);
  RequestApplyClubMemberInfo(true);
  Run(0.5);
  auto member = club->applyClubMemberList.at(0).uid;
  ClubCGMessage::CG_Accept_Apply(member, 0, true);
  // Row 0 of the members is the leader himself, so row 1 is the member who was just accepted.
  Touch(*this,
        "seconds 1\nclick Global/UIHelpPanel/CloseClick\nclick Club/ClubInfoPanel/tabCtrl/1\nseconds 1\n"
        "click Club/ClubInfoPanel/memberPage/allClubMemberGrid/1\nwait Club/ClubRoleOwnHeroPanel\nseconds 1");
  // Another leader has promoted him in the meantime. The open card doesn't know it and still
  // offers the promotion.
  servers.As(player, [&] { Players().at(static_cast<int32_t>(member)).Get<RoleInfoBean>().myInfo.title = JOB_FUZHANGLAO; });
  // The promotion is refused and its box closed. Then the card must offer the opposite button,
  // which it can only do if it has taken over his new title.
  Touch(*this,
        "click Club/ClubRoleOwnHeroPanel/btnRenMing\nseconds 0.5\nclick Global/UILogPanel/OKBtn\nseconds 1\n"
        "click Global/UILogPanel/OKBtn\nseconds 0.5\nclick Club/ClubRoleOwnHeroPanel/btnJiangZhi\nseconds 0.5\n"
        "click Global/UILogPanel/OKBtn\nseconds 1");
  EXPECT_EQ(GetClubMemberInfo(member)->title, JOB_DIZI);

  Touch(*this, "click Club/ClubInfoPanel/memberPage/allClubMemberGrid/1\nwait Club/ClubRoleOwnHeroPanel\nseconds 1");
  // This time he has left the club altogether while his card is open, so the removal finds nobody
  // to remove.
  servers.As(player, [&] { Players().at(static_cast<int32_t>(member)).Get<RoleInfoBean>().clubId = 0; });
  Touch(*this,
        "click Club/ClubRoleOwnHeroPanel/btnRemoveFromClub\nseconds 0.5\nclick Global/UILogPanel/OKBtn\nseconds 1\n"
        "click Global/UILogPanel/OKBtn\nseconds 0.5");
  EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::ClubMemberDetailInfoPanel));
}
TEST_F(ClubPlaying, AMailThatWasRefusedCanBeSentAgain) {
  Found(NEED_APPLY);
  UIPanelManagerGlobal::instance->ClosePanel(UIPanelDefine::UIHelpPanel);
  auto* mail = OpenPanel(UIPanelDefine::ClubEmailPanel);
  Run(0.5);
  auto* content = mail->Owner().GetBelow<TextInput>();
  // The refusal must leave the text standing, because the player would otherwise have to write it
  // again. It goes once the mail is really sent.
  servers.Refuse(1);
  Touch(*this, "type Club/ClubEmailPanel/content Bring your best.\nclick Club/ClubEmailPanel/OnSend\nseconds 0.5");
  EXPECT_EQ(content->value, "Bring your best.");
  servers.Refuse(0);
  Touch(*this, "click Global/UILogPanel/OKBtn\nclick Club/ClubEmailPanel/OnSend\nseconds 0.5");
  EXPECT_EQ(content->value, "");
}
TEST_F(ClubPlaying, SavingSettingsKeepsTheNoticeThatAnotherLeaderWrote) {
  Found(NEED_APPLY);
  Touch(*this, "click Global/UIHelpPanel/CloseClick\nclick Club/ClubInfoPanel/btnSetUpClub\nseconds 1");
  // Comes while the settings are open, so the panel's input still holds the older notice.
  ClubCGMessage::CG_Modify_Club_Affiche("The gate falls tonight", 0, true);  // as another one's would come
  Run(0.5);
  auto* condition = manager->TryGetPanel(UIPanelDefine::ClubJoinSettingPanel)->Owner().GetBelow<ClubJoinSettingCtrl>();
  // Gives the saving something to do that has nothing to do with the notice.
  condition->ChangeLevel(10);
  Touch(*this, "click Club/ClubSettingUpPanel/confirmBtn\nseconds 1");
  EXPECT_EQ(club->noticeInfo->affiche, "The gate falls tonight");
  // Compared with the control and not with a fixed number, since ChangeLevel adds to the level
  // that was there before.
  EXPECT_EQ(club->clubInfo->clubLimitJoinBean.limitLv, condition->limitLevel);

  // Now he has written the announcement himself and another leader the other text. Saving must
  // send what he has changed and leave the rest as the server has it.
  Touch(*this, "type Club/ClubSettingUpPanel/inputAffiche Bring ladders");
  ClubCGMessage::CG_Modify_Club_Notice("A quiet place", 0, true);
  Run(0.5);
  Touch(*this, "click Club/ClubSettingUpPanel/confirmBtn\nseconds 1");
  EXPECT_EQ(club->noticeInfo->affiche, "Bring ladders");
  EXPECT_EQ(club->noticeInfo->notice, "A quiet place");
}
TEST_F(ClubPlaying, ARedDotTellsLeadersAboutApplicants) {
  // Lit if the event has data and its list isn't empty; the order of the two questions keeps it
  // from reading an argument that isn't there.
  auto waits = [] {
    auto points = RedPointManager::eventDispatcher.GetData("CLUB_APPLY");
    return !points.empty() && !points.Get<RedPointInfos>(0)->empty();
  };
  auto look = [this] {
    RequestApplyClubMemberInfo(true);
    Run(0.5);
  };
  Found(NEED_APPLY);
  look();
  EXPECT_TRUE(waits());
  // The ids are gathered first, because the refusal empties the list that they come from.
  std::vector<int64_t> refused;
  for (auto& one : club->applyClubMemberList) refused.push_back(one.uid);
  ClubCGMessage::CG_Reject_Apply(refused, 0, true);
  Run(0.5);
  EXPECT_FALSE(waits());
  // New applicants come on the server, and the dot must light with the news alone, without the
  // list being asked for.
  servers.As(player, [] { Attract(*ClubOf(Me())); });
  TakeNews();
  EXPECT_TRUE(waits());

  look();
  // At least two are needed: one is accepted and made leader, and another still waits. So the dot
  // goes out because the player may no longer decide, not because nobody is left.
  ASSERT_GT(club->applyClubMemberList.size(), 1u);
  auto next = club->applyClubMemberList[0].uid;
  ClubCGMessage::CG_Accept_Apply(next, 0, true);
  // Must follow the acceptance, since the lead is handed to a member.
  ClubCGMessage::CG_Abdicate_Club(next, 0, true);
  Run(0.5);
  EXPECT_FALSE(waits()) << "others decide now";
}
TEST_F(ClubPlaying, ACallBringsNewPlayers) {
  Found(NEED_APPLY);
  RequestApplyClubMemberInfo(true);
  Run(0.5);
  ASSERT_FALSE(club->applyClubMemberList.empty());
  // Everybody who has already applied is turned away, so that whoever is found at the end must
  // have come through the call.
  std::vector<int64_t> refused;
  for (auto& one : club->applyClubMemberList) refused.push_back(one.uid);
  ClubCGMessage::CG_Reject_Apply(refused, 0, true);
  Run(0.5);
  ASSERT_TRUE(club->applyClubMemberList.empty());
  SystemDataCenter::ClubAdvertisment(club->clubInfo->id, club->clubInfo->clubName, "Join us!");
  Run(0.5);
  RequestApplyClubMemberInfo(true);
  Run(0.5);
  EXPECT_FALSE(club->applyClubMemberList.empty());
}
TEST_F(ClubPlaying, ItsLeaderDecidesOnAMembersCard) {
  Found(NEED_APPLY);
  RequestApplyClubMemberInfo(true);
  Run(0.5);
  ASSERT_FALSE(club->applyClubMemberList.empty());
  auto member = club->applyClubMemberList[0].uid;
  ClubCGMessage::CG_Accept_Apply(member, 0, true);
  Run(0.5);
  Touch(*this, "click Global/UIHelpPanel/CloseClick\nseconds 0.5");  // it greets new members
  // Opens the card anew for each decision, presses the button and confirms the question that
  // follows.
  auto decide = [&](const std::string& button) {
    Open<OtherPlayerInfoPanel>(UIPanelDefine::OtherPlayerInfoPanel, Args::Of(member, OtherPlayerInfoType::Club));
    Run(1);
    Screen::Save("build/gallery/club_members_card.png");
    Touch(*this,
          "click City/OtherPlayerInfoPanel/clubPanel/" + button + "\nseconds 0.5\nclick Global/UILogPanel/OKBtn\nseconds 1");
  };
  decide("OnJobChange");
  EXPECT_EQ(GetClubMemberInfo(member)->title, JOB_FUZHANGLAO);
  // The same button gives the post and takes it back. A greater number stands for a lower job, so
  // the title has to be above JOB_FUZHANGLAO again.
  decide("OnJobChange");
  EXPECT_GT(GetClubMemberInfo(member)->title, JOB_FUZHANGLAO);
  decide("OnKickOut");
  EXPECT_FALSE(GetClubMemberInfo(member));
}
TEST_F(ClubPlaying, AClubGrowsByItsMembersContributions) {
  Found(FORBIDDEN_ANYONE_ENTER);
  // The first level takes 1000: of the 1300 gained, 300 are left over at level 2.
  servers.As(player, [] {
    Contribute(Me(), 120);
    GainExp(*ClubOf(Me()), 1300);
  });
  // The client asks for its role, and the club's level, experience and log have to come along with
  // it.
  RoleCGMessage::CG_Update_Role(true);
  Run(0.5);
  EXPECT_EQ(club->clubInfo->lv, 2);
  EXPECT_EQ(club->clubInfo->clubExp, 300);
  EXPECT_EQ(RoleDataCenter::Info().clubLv, 2);
  EXPECT_EQ(club->myInfo->totalContribute, 120);
  EXPECT_EQ(club->logInfo.back().modelId, Rose);
}

TEST_F(ClubPlaying, ContributionsBringADailyReward) {
  ClubCGMessage::CG_Join_Club(open, true);
  Run(0.5);
  EXPECT_EQ(club->myInfo->rewardTitle, JOB_DIZI);
  // Enough for JOB_HUFA but not for JOB_ZHANGLAO, which is asked for next.
  servers.As(player, [] { Me().Get<RoleInfoBean>().myInfo.curContribute = 1000; });
  ClubCGMessage::CG_Get_Job_Award(JOB_ZHANGLAO, true);  // not his yet
  Run(0.5);
  // The refused request was still of use: it has told the client which job's reward he can really
  // have.
  EXPECT_EQ(club->myInfo->rewardTitle, JOB_HUFA);
  auto role = RoleDataCenter::Info();
  // An empty myInfo in the role must not overwrite what the club has told about him, so the purse
  // still shows 1000.
  role.myInfo = {};  // as a server may tell it with the role
  RoleDataCenter::UpdataRoleBaseMsg(role);
  EXPECT_EQ(RoleDataCenter::GetMoneyNum(ItemKinds::ClubContribute, 0), 1000);
  int before = Diamonds();
  // Asks twice for the same reward; it is paid once, 30 diamonds and not 60.
  for (int i = 0; i < 2; ++i) {
    ClubCGMessage::CG_Get_Job_Award(JOB_HUFA, true);
    Run(0.5);
  }
  EXPECT_EQ(Diamonds(), before + 30);

  // The job comes with it, and what he buys doesn't cost him that.
  EXPECT_EQ(club->myInfo->title, JOB_HUFA);
  // Spends the whole purse on the server. The title was given with the reward and isn't worked out
  // again from what is left.
  servers.As(player, [] { Me().Get<RoleInfoBean>().myInfo.curContribute = 0; });
  RoleCGMessage::CG_Update_Role(true);
  Run(0.5);
  EXPECT_EQ(club->myInfo->curContribute, 0);
  EXPECT_EQ(club->myInfo->title, JOB_HUFA);
}
TEST_F(ClubPlaying, GreetsWithAnAnnouncementUntilHeHasBeenInTheHall) {
  ClubCGMessage::CG_Join_Club(open, true);
  Run(0.5);
  // There was no CG_Out_Club before this, so it doesn't count as a second visit, and the
  // announcement is still due.
  ClubCGMessage::CG_Enter_Club(open, true);  // he has only looked at its page
  Run(0.5);
  EXPECT_TRUE(club->showAnnouncement);
  // Going out ends the visit, so when he enters again the greeting has been given.
  ClubCGMessage::CG_Out_Club(open, true);
  ClubCGMessage::CG_Enter_Club(open, true);
  Run(0.5);
  EXPECT_FALSE(club->showAnnouncement);
}
TEST_F(ClubPlaying, AfterAnApplicationTheListOfAllClubsStaysOpen) {
  Open<UIPanelCtrlBase>(UIPanelDefine::ClubAddUIPanel);
  Run(1);
  auto wanted = std::ranges::find(club->showClubInfoLst, asks, &ClubInfoBean::id);
  ASSERT_NE(wanted, club->showClubInfoLst.end());
  // The grid's rows follow the list, so the distance from its beginning is the row to touch: a
  // club in third place gives allClubsGrid/2.
  auto button = Str("City/ClubAddUIPanel/allClubsGrid/", wanted - club->showClubInfoLst.begin(), "/OnApplyOrJoinBtnClicked");
  // The same button is looked up again after the application. It can be found with its new text
  // only if the panel is still open.
  Touch(*this, "click " + button + "\nseconds 1\nexpect " + button + " " + NorvikLocalization::Get("Club_Application-ed"));
}
TEST_F(ClubPlaying, ADeputyTakesOverFromALeaderWhoStaysAway) {
  ClubCGMessage::CG_Join_Club(open, true);
  Touch(*this, "seconds 1\nclick Global/UIHelpPanel/CloseClick\nseconds 0.5");
  // Post and level are as they should be from the start, so that the leader's presence alone
  // decides between the refusal and the success below.
  servers.As(player, [] {
    auto& me = Me().Get<RoleInfoBean>();
    me.myInfo.title = JOB_FUZHANGLAO;
    me.lv = 50;
  });
  ClubCGMessage::CG_Replace_Lead(open, true);  // he was here two hours ago
  Touch(*this, "seconds 1\nclick Global/UILogPanel/OKBtn\nseconds 0.5");
  EXPECT_EQ(club->myInfo->title, JOB_FUZHANGLAO);
  // The refused attempt was free of charge.
  EXPECT_EQ(Diamonds(), 1000);

  servers.As(player, [] { LeaderOf(*ClubOf(Me())).Get<Admission>().account = 1000; });  // somebody who has stopped playing
  // Entering again brings the leader's long absence to the client, and with it the button that is
  // touched next.
  ClubCGMessage::CG_Enter_Club(open, true);
  Touch(*this, "seconds 1\nclick Club/ClubInfoPanel/btnReplaceClubLeader\nseconds 0.5\nclick Global/UILogPanel/OKBtn\nseconds 1");
  EXPECT_EQ(club->myInfo->title, JOB_ZHANGMEN);
  EXPECT_EQ(club->clubInfo->leadName, RoleDataCenter::Info().name);
  // Taking over costs 500 of the 1000 diamonds.
  EXPECT_EQ(Diamonds(), 500);
}
TEST_F(ClubPlaying, ANewDeputyCanWriteTheNoticeWithoutOpeningTheHallAgain) {
  ClubCGMessage::CG_Join_Club(open, true);
  Run(0.5);
  // Kept through the whole test: the same button of the same open panel has to appear once the
  // role's news arrives.
  auto* write = Open<UIPanelCtrlBase>(UIPanelDefine::ClubMainUIPanel)->Owner().Descendant("modifyBtn");
  Run(0.5);
  EXPECT_FALSE(write->ActiveSelf());
  servers.As(player, [] { Me().Get<RoleInfoBean>().myInfo.title = JOB_FUZHANGLAO; });
  RoleCGMessage::CG_Update_Role(true);
  Run(0.5);
  EXPECT_TRUE(write->ActiveSelf());
}
// Another member may give what the club still needs for it.
TEST_F(HallPlaying, ABuildingOpensWhenTheClubReachesItsLevel) {
  ClubCGMessage::CG_Create_Club("The Hollow", "TH", FORBIDDEN_ANYONE_ENTER, 1, 0, true);
  Run(1);
  // Clears away what founding has opened before the scene starts.
  UIPanelManagerGlobal::instance->ClearPanel(false);
  Main::StartClubScene();
  Run(5);
  // Looks for the label of the boss's building at each call and tells whether its lock is shown.
  auto isLocked = [] {
    auto labels = SceneUIPanel::instance->Owner().AllBelow<SceneUIConnector>();
    auto boss = std::ranges::find(labels, ClubFunctions::ArmyBoss, [](auto* label) { return label->FunctionID(); });
    return (*boss)->lockSprite->Owner().Active();
  };
  EXPECT_TRUE(isLocked());
  // With 1300 experience the club gets from level 1 to level 2, as another member's gift would
  // bring about while the player stands in the hall.
  servers.As(player, [] { GainExp(*ClubOf(Me()), 1300); });
  RoleCGMessage::CG_Update_Role(true);
  Run(1);
  EXPECT_FALSE(isLocked());
}
// Somebody has sent the player away meanwhile.
TEST_F(ClubPlaying, APlayerWhoWasSentAwayIsToldAndLeavesTheClubsData) {
  ClubCGMessage::CG_Join_Club(open, true);
  Run(0.5);
  // The client isn't told, and finds out when its request for the members is refused.
  servers.As(player, [] { Me().Get<RoleInfoBean>().clubId = 0; });
  RequestClubMemberLstInfo(true);
  Run(0.5);
  // The data stays until he has confirmed the box, so the screens behind it keep what they show.
  // Sure presses its button.
  ASSERT_TRUE(club->clubInfo);
  auto* box = UIPanelManagerGlobal::instance->TryGetPanelCtrl<UILogPanel>(UIPanelDefine::UILogPanel);
  ASSERT_TRUE(box);
  box->Shown().Sure();
  EXPECT_FALSE(club->clubInfo);
}
// The role's news and the refusal arrive together, and share a box.
TEST_F(ClubPlaying, AFormerMemberReturnsFromTheHallToTheCity) {
  ClubCGMessage::CG_Join_Club(open, true);
  Run(1);
  manager->ClearPanelWithoutMainCity();
  UIPanelManagerGlobal::instance->ClearPanel(false);
  Main::ChangeGameState(Main::GS_CLUB);
  servers.As(player, [] { Me().Get<RoleInfoBean>().clubId = 0; });
  ClubCGMessage::CG_Get_Contribute_State(ClubId(), true);
  // A single OK has to be enough. With a box for each piece of news, a second one would still lie
  // there.
  Touch(*this, "seconds 1\nclick Global/UILogPanel/OKBtn\nseconds 1");
  EXPECT_EQ(Main::curState, Main::GS_CITY);
  EXPECT_FALSE(club->clubInfo);
}
// He has heard of it, but the club's page still stood open and led him there.
TEST_F(ClubPlaying, TheHallKeepsNobodyWhoWasSentAway) {
  // The test's scene is bare, and the level complains about it. Declared beforehand, the message
  // doesn't count as a failure.
  ExpectError("The scene has no buildings");
  ClubCGMessage::CG_Join_Club(open, true);
  Run(1);
  manager->ClearPanelWithoutMainCity();
  UIPanelManagerGlobal::instance->ClearPanel(false);
  servers.As(player, [] { Me().Get<RoleInfoBean>().clubId = 0; });
  // The client knows by now that he has no club, so unlike in the test before, no refusal is
  // needed to tell it.
  RoleCGMessage::CG_Update_Role(true);
  Run(0.5);
  Main::ChangeGameState(Main::GS_CLUB);
  Main::CreateLevelManager();
  // Starting the level in the hall without a club has to bring up the box that leads back to the
  // city.
  Main::GetLevelManager()->StartLevel();
  Touch(*this, "seconds 1\nclick Global/UILogPanel/OKBtn\nseconds 1");
  EXPECT_EQ(Main::curState, Main::GS_CITY);
  EXPECT_FALSE(club->clubInfo);
}
// He was in the city then, and hears of it when he looks for his club.
TEST_F(ClubPlaying, BeingSentAwayClearsTheClubsMembersAndPackets) {
  ClubCGMessage::CG_Join_Club(open, true);
  Run(0.5);
  ASSERT_TRUE(club->clubInfo);
  // Makes sure that there are packets to begin with, or finding none at the end would prove
  // nothing.
  ASSERT_FALSE(ClubRedPacketDataCenter::redPackets->clubGiftInfoList.empty());
  servers.As(player, [] { Me().Get<RoleInfoBean>().clubId = 0; });
  ClubCGMessage::CG_Get_Club_Id(true);
  Run(0.5);
  EXPECT_FALSE(club->clubInfo);
  EXPECT_TRUE(club->myClubMemberList.empty());
  EXPECT_TRUE(ClubRedPacketDataCenter::redPackets->clubGiftInfoList.empty());
}
TEST_F(ClubPlaying, TheLogShowsTheNewestFirstAndAnErrorForAnIncompleteLine) {
  ExpectError("logInfo.parameterList count != markers.Length");
  Found(FORBIDDEN_ANYONE_ENTER);
  // Writes a line with more parameters than its text has places for. It must show up as an error
  // in its own row and leave the others readable.
  servers.As(player, [] { WriteLog(*ClubOf(Me()), Rose, {"2", "too many"}); });
  RequestClubMemberLstInfo(true);
  Run(0.5);
  // Tab 3 is the log.
  auto* panel = Open<UIPanelCtrlBase>(UIPanelDefine::ClubInfoPanel, Args::Of(3));
  Run(0.5);
  std::vector<std::string> lines;
  // Cells that aren't running hold no line of the log, so they are passed over.
  for (auto* cell : panel->Owner().AllBelow<UISuperGridItemCtrl>())
    if (cell->Running()) lines.push_back(cell->Owner().AllBelow<Label>().back()->text);
  using NorvikLocalization::Get;
  auto& name = RoleDataCenter::Info().name;
  // The faulty line was written last and comes first; the founder's own joining comes after the
  // founding, and so stands above it.
  EXPECT_EQ(lines, (std::vector{Get("club_log_item_error"), Get("Club_Log_Joined", name), Get("Club_Log_Founded", name)}));
}
TEST_F(ClubPlaying, TheBoardInTheHallHoldsALongAnnouncement) {
  Found(FORBIDDEN_ANYONE_ENTER);
  // Grows by five characters at a time until it has 190, which takes 38 rounds.
  std::string words;
  while (words.size() < 190) words += "lamp ";
  ClubCGMessage::CG_Modify_Club_Affiche(words, ClubId(), true);
  Run(0.5);
  auto* board = Open<UIPanelCtrlBase>(UIPanelDefine::ClubMainUIPanel)->Owner().Descendant("board");
  Run(0.5);
  auto* text = board->Descendant("noticeText")->Get<Label>();
  ASSERT_EQ(text->text, words);
  auto around = board->Get<Widget>()->WorldRect(), within = text->WorldRect();
  // The y axis points upwards, so the text lies within the board when its bottom is higher and its
  // top lower than the board's.
  EXPECT_GT(within.bottom, around.bottom);
  EXPECT_LT(within.top, around.top);
}
TEST_F(ClubPlaying, TheLowestLevelToJoinGoesOnFromTheOtherEndOfItsRange) {
  auto* panel = Open<UIPanelCtrlBase>(UIPanelDefine::ClubJoinPanel);
  auto* condition = panel->Owner().GetBelow<ClubJoinSettingCtrl>();
  // With -1 as the limit the control starts at its lowest level, which is read from it and not
  // written down here.
  condition->SetData(ALLOW_ANYONE_ENTER, -1);
  int lowest = condition->limitLevel;
  // One step below the lowest goes on at the top, 100, and ten down from there gives 90.
  condition->ChangeLevel(-1);
  EXPECT_EQ(condition->limitLevel, 100);
  condition->ChangeLevel(-10);
  EXPECT_EQ(condition->limitLevel, 90);
  // From 90 a step of 50 would pass the end and stops at 100. Had it gone round at once, the next
  // step would lead to lowest + 1 and not to lowest.
  condition->ChangeLevel(50);
  condition->ChangeLevel(1);
  EXPECT_EQ(condition->limitLevel, lowest);
  // A club that takes nobody has no use for a level, so the control stays at 20.
  condition->SetData(FORBIDDEN_ANYONE_ENTER, 20);
  condition->ChangeLevel(1);
  EXPECT_EQ(condition->limitLevel, 20);
}
TEST_F(ClubPlaying, LeavingAClubClearsItsChat) {
  // A reference to the live list, so the same name shows it filled after the message and empty
  // after leaving.
  auto& said = SystemDataCenter::chat->lists[static_cast<size_t>(EmTalkMsgType::Club)];
  ClubCGMessage::CG_Join_Club(open, true);
  Run(0.5);
  WorldOutCGMessage::CG_Send_WorldOut(EmTalkMsgType::Club, "hello", {}, true);
  Run(0.5);
  EXPECT_FALSE(said.empty());
  ClubCGMessage::CG_Quit_Club(open, true);
  Run(0.5);
  EXPECT_TRUE(said.empty());
}
TEST_F(ClubPlaying, AfterLeavingAClubThePlayerCanJoinAgainADayLater) {
  ClubCGMessage::CG_Join_Club(open, true);
  Run(0.5);
  ClubCGMessage::CG_Quit_Club(open, true);
  Run(0.5);
  EXPECT_FALSE(club->clubInfo);
  // Too soon after leaving, so he stays without a club even though this one takes everybody.
  ClubCGMessage::CG_Join_Club(open, true);
  Run(0.5);
  EXPECT_EQ(RoleDataCenter::Info().clubId, 0);
  // An hour more than a day, so that the waiting time is surely over.
  Playing::Run(25 * 3600, 3600);
  ClubCGMessage::CG_Join_Club(open, true);
  Run(0.5);
  EXPECT_EQ(RoleDataCenter::Info().clubId, open);
}
// This sign is created when the player only enters a text about the club.
TEST_F(ClubPlaying, AClubsSignTakesWholeLettersOfItsName) {
  // The second argument is far too long for a sign, so the sign is made from the name.
  ClubCGMessage::CG_Create_Club("Ölberg", "We hold the hill", FORBIDDEN_ANYONE_ENTER, 1, 0, true);
  Run(0.5);
  ASSERT_TRUE(club->clubInfo);
  // Two letters but three bytes, since the first takes two in UTF-8. Cutting after two bytes would
  // leave the first letter alone.
  EXPECT_EQ(club->clubInfo->clubFlag, "Öl");
}
TEST_F(ClubPlaying, ANewPageOfClubsReplacesThePartOfTheListThatItCovers) {
  // Builds count clubs whose ranks run on from first, with ids above 100 so that they can't be
  // taken for the old ones.
  auto clubs = [](int first, int count) {
    std::vector<ClubInfoBean> page;
    for (int i = 0; i < count; ++i) page.push_back({.id = 100 + first + i, .rank = static_cast<int16_t>(first + i)});
    return page;
  };
  // With ten clubs to a page, page 2 replaces ranks 11 to 20 and leaves 21 to 30. A short page
  // ends the list: of 25, page 3 keeps 20 and adds 4, which makes 24. An empty one cuts off the
  // rest, and 20 stay.
  struct {
    int had, page, comes, stay;
  } cases[] = {{30, 2, 10, 30}, {25, 3, 4, 24}, {25, 3, 0, 20}, {20, 3, 0, 20}, {0, 1, 10, 10}};
  for (auto& one : cases) {
    club->showClubInfoLst = clubs(1, one.had);
    // An id of 0 marks what was there before, so the ids above 0 tell afterwards how many clubs
    // are new.
    for (auto& old : club->showClubInfoLst) old.id = 0;
    // The page starts at the rank after the pages before it: for page 3 that is (3 - 1) * 10 + 1 =
    // 21.
    AddClubInfoBean(one.page, clubs((one.page - 1) * ITEM_COUNT_IN_ONE_PAGE + 1, one.comes));
    auto& list = club->showClubInfoLst;
    EXPECT_EQ(std::ssize(list), one.stay);
    EXPECT_EQ(std::ranges::count_if(list, [](auto& club) { return club.id > 0; }), one.comes);
    // The ranks must still rise through the joint between old and new, so the page was put in its
    // place and not at the end.
    EXPECT_TRUE(std::ranges::is_sorted(list, {}, &ClubInfoBean::rank));
  }
}
