/*
 * Handles the server's club messages: data goes to the storing functions of ClubDataCenter, and
 * results of actions become tips, new requests or changes of screen. Entering takes several steps,
 * each started by the reply to the one before: the club's id is requested, then entry to that
 * club, and the reply to this opens the panel. Founding or joining a club skips the first step.
 * Leaving removes the stored data and, depending on where the player is, closes panels or returns
 * him to the city.
 */
#include "club/hall/club_messages.h"
#include "club/hall/club_news.h"
#include "club/hall/ids.h"
#include "club/ids.h"
#include "core/localization.h"
#include "core/notices.h"
#include "player/go_to.h"
#include "player/ids.h"
#include "scene/game_state.h"
#include "ui/ask_until_told.h"
#include "ui/ids.h"
#include "ui/notices.h"
#include "ui/panel.h"

using namespace ClubDataCenter;

LEADS_TO("Club", [](const Args&) {
  // Only asks for the id. GC_Get_Club_Id then decides between entering the club and showing the
  // panel for joining one.
  ClubCGMessage::CG_Get_Club_Id(true);
  return true;
});

namespace {
UIPanelManagerBase& Screens() { return *UIPanelManagerLocal::instance; }
}  // namespace

namespace ClubGCHandler {
// The player's own club.
void GC_Load_Club_Info(const GC_Load_Club_Info_Msg& msg) { SetClubPublicInfo(msg); }
void GC_Update_Club_Info(const GC_Update_Club_Info_Msg& msg) { UpdateClubPublicInfo(msg.clubInfo); }
void GC_Update_My_Club_Info(const GC_Update_My_Club_Info_Msg& msg) { UpdateClubPersonalInfo(msg.myInfo); }
void GC_Update_Club_Notice_Info(const GC_Update_Club_Notice_Info_Msg& msg) { UpdateClubNoticeInfo(msg.noticeInfo); }
void GC_Load_Club_Log_Info(const GC_Load_Club_Log_Info_Msg& msg) { UpdateClubLogInfo(msg.logInfoList); }
void GC_Update_Club_Log_Info(const GC_Update_Club_Log_Info_Msg& msg) { UpdateClubLogSingleInfo(msg.logInfo); }
void GC_Get_Club_Member_Info(const GC_Get_Club_Member_Info_Msg& msg) { SetClubMemberList(msg.clubMemberList); }
void GC_Get_Apply_Info(const GC_Get_Apply_Info_Msg& msg) { SetApplyClubMemberList(msg.applyMemberList); }

// Entering the club.
static void CloseForms() {
  for (auto* form : {UIPanelDefine::ClubJoinPanel, UIPanelDefine::ClubAddUIPanel, UIPanelDefine::ClubCreateUIPanel})
    Screens().ClosePanel(form);
}
void GC_Get_Club_Id(const GC_Get_Club_Id_Msg& msg) {
  // Runs for id 0 as well: a player who lost his club while he was offline gets rid of its data
  // before the panel for joining opens.
  ForgetOtherThan(msg.clubId);
  if (msg.clubId != 0) {
    // The request is kept so that GC_Enter_Club can tell its reply from replies to other entry
    // requests.
    wantedInClub->entry = ClubCGMessage::CG_Enter_Club(msg.clubId);
    CloseForms();
  } else
    OpenPanel(UIPanelDefine::ClubJoinPanel);
}
void GC_Enter_Club(const GC_Enter_Club_Msg&) {
  // The club's main panel opens first, and the wanted one follows it.
  OpenPanel(UIPanelDefine::ClubInfoPanel);
  auto& wanted = *wantedInClub;
  // Without the first test, entering after founding or joining a club could open a panel that was
  // wanted on an earlier occasion.
  if (wanted.entry.IsBeingAnswered() && !wanted.panel.empty()) OpenPanel(wanted.panel, wanted.args);
}
static void EnterNew(int32_t clubId) {
  ForgetOtherThan(clubId);
  CloseForms();
  // Keeps the request below repeating and makes GreetNewMember welcome the player. That function
  // clears the flag when the club panel opens.
  club->clubCreateSuccess = true;
  // The game state is remembered at the start. If the player is in the city and a fight begins
  // before the reply arrives, the states differ and no further entry request is sent.
  AskUntilTold([clubId, where = Main::curState] {
    // Not if the player has gone to the club himself or is in a fight.
    bool isAwaited = club->clubCreateSuccess && Main::curState == where;
    return isAwaited ? ClubCGMessage::CG_Enter_Club(clubId, true) : Asked();
  });
}
void GC_Create_Club(const GC_Create_Club_Msg& msg) { EnterNew(msg.clubId); }
void GC_Join_Club(const GC_Join_Club_Msg& msg) {
  // Clubs that let players in at once lead straight inside. Otherwise the club is only marked in
  // the lists, and any other state changes nothing.
  if (msg.state == GC_Join_Club_Msg::Joined) return EnterNew(msg.clubId);
  if (msg.state == GC_Join_Club_Msg::HasApplied) UpdateClubInfoBeanState(msg.clubId);
}
void GC_Club_List_Info(const GC_Club_List_Info_Msg& msg) { ReceivedClubInfoBean(msg.clubList); }
void GC_Search_Club(const GC_Search_Club_Msg& msg) { ReceivedSearchClubInfoBean(msg.clubList); }
// The details of another club aren't stored in `club`. The panel gets the message itself, just as
// the ranking is passed on with its event.
void GC_Show_Club_Info(const Ptr<GC_Show_Club_Info_Msg>& msg) { OpenPanel(UIPanelDefine::ClubDetailInfoPanel, msg); }
void GC_Show_Club_Rank(const Ptr<GC_Show_Club_Rank_Msg>& msg) { ClubShowRank(msg); }

// Actions of the club's leaders. The lists of members must be requested again; data of the club itself arrives without a request.
static void MembersChanged(const char* tip) {
  // Dismissing a member passes null and so shows no tip.
  if (tip) Tip(tip);
  RequestClubMemberLstInfo(true);
  // This panel may still show the member's old position, or someone who was dismissed.
  Screens().ClosePanel(UIPanelDefine::ClubMemberDetailInfoPanel);
}
void GC_Evict_Club(const GC_Evict_Club_Msg&) { MembersChanged(nullptr); }
void GC_Abdicate_Club(const GC_Abdicate_Club_Msg&) { MembersChanged("ClubAbdicate_Success"); }
void GC_Replace_Lead(const GC_Replace_Lead_Msg&) { MembersChanged("ClubReplaceLeader_Success"); }
void GC_Appoint_ViceLead(const GC_Appoint_ViceLead_Msg&) { MembersChanged("Club_Set_SecondLeader_ok"); }
void GC_Cancle_ViceLead(const GC_Cancle_ViceLead_Msg&) { MembersChanged("Club_Remove_SecondLeader_ok"); }
void GC_Accept_Apply(const GC_Accept_Apply_Msg& msg) {
  if (msg.applyState != 0)
    Tip("Club_Apply_Role_InOtherClub");
  else
    RequestClubMemberLstInfo(true);
  // Needed in both cases, since the applicant is no longer waiting whether he joined this club or
  // another. The members only change if he joined this one.
  RequestApplyClubMemberInfo(true);
}
void GC_Reject_Apply(const GC_Reject_Apply_Msg&) { RequestApplyClubMemberInfo(true); }
void GC_Modify_Club_Notice(const GC_Modify_Club_Notice_Msg&) { Tip("ClubRename_Success"); }
void GC_Modify_Club_Name(const GC_Modify_Club_Name_Msg&) {
  // If the player has closed the panel before the reply arrives, he gets no tip either.
  if (!Screens().IsPanelOpen(UIPanelDefine::ClubNamePanel)) return;
  Screens().ClosePanel(UIPanelDefine::ClubNamePanel);
  Tip("ClubRename_Success");
}

// Leaving the club.
void GC_Quit_Club(const GC_Quit_Club_Msg&) {
  RemoveAllData();
  // In other scenes the panels are left alone. A player in the hall is sent to the city by the
  // notice action below.
  if (Main::IsInCity()) Screens().ClearPanelWithoutMainCity();
}
void GC_Dissolve_Club(const GC_Dissolve_Club_Msg&) {
  Tip("Club_Dissolve_ok");
  RemoveAllData();
  if (!Main::IsInBattle()) Main::StartCityScene();  // not if the reply comes late and the player is in a fight
}
}  // namespace ClubGCHandler

// A notice tells that the player isn't in the club any more. If he is in its hall, he returns to the city.
ANSWERS(noticeActions::quitClub, [] {
  // If the data is already gone, the panels that the player has opened since then aren't closed.
  // The scene is tested separately, because he can still stand in the hall without any club data.
  if (club->clubInfo) ClubGCHandler::GC_Quit_Club({});
  if (Main::IsInClub()) Main::StartCityScene();
});

MESSAGES(ClubGCMessage);
// Connects the message types with their handlers, so a new handler also needs an entry here.
void ClubGCMessage::CollectObservers() {
  using namespace ClubGCHandler;
  On(GC_Enter_Club);
  On(GC_Load_Club_Info);
  On(GC_Load_Club_Log_Info);
  On(GC_Update_Club_Info);
  On(GC_Update_Club_Notice_Info);
  On(GC_Update_My_Club_Info);
  On(GC_Update_Club_Log_Info);
  // Registered without a handler function, like the replies for the announcement and the joining
  // conditions below.
  On<GC_Out_Club_Msg>();
  On(GC_Club_List_Info);
  On(GC_Show_Club_Info);
  On(GC_Join_Club);
  On(GC_Create_Club);
  On(GC_Search_Club);
  On(GC_Get_Club_Member_Info);
  On(GC_Get_Apply_Info);
  On(GC_Modify_Club_Name);
  On(GC_Modify_Club_Notice);
  On<GC_Modify_Club_Affiche_Msg>();
  On<GC_Modify_Club_Apply_Msg>();
  On(GC_Quit_Club);
  On(GC_Evict_Club);
  On(GC_Abdicate_Club);
  On(GC_Replace_Lead);
  On(GC_Accept_Apply);
  On(GC_Reject_Apply);
  On(GC_Show_Club_Rank);
  On(GC_Get_Club_Id);
  On(GC_Appoint_ViceLead);
  On(GC_Cancle_ViceLead);
  On(GC_Dissolve_Club);
}
