#include "club/hall/club_messages.h"
#include "club/hall/club_news.h"
#include "club/hall/ids.h"
#include "club/ids.h"
#include "core/localization.h"
#include "core/notices.h"
#include "player/go_to.h"
#include "player/ids.h"
#include "scene/game_state.h"
#include "ui/ids.h"
#include "ui/notices.h"
#include "ui/panel.h"

using namespace ClubDataCenter;

LEADS_TO("Club", [](const Args&) {
  ClubCGMessage::CG_Get_Club_Id(true);
  return true;
});

namespace {
UIPanelManagerBase& Screens() { return *UIPanelManagerLocal::instance; }
}  // namespace

namespace ClubGCHandler {
// The own club.
void GC_Load_Club_Info(const GC_Load_Club_Info_Msg& msg) { SetClubPublicInfo(msg); }
void GC_Update_Club_Info(const GC_Update_Club_Info_Msg& msg) { UpdateClubPublicInfo(msg.clubInfo); }
void GC_Update_My_Club_Info(const GC_Update_My_Club_Info_Msg& msg) { UpdateClubPersonalInfo(msg.myInfo); }
void GC_Update_Club_Notice_Info(const GC_Update_Club_Notice_Info_Msg& msg) { UpdateClubNoticeInfo(msg.noticeInfo); }
void GC_Load_Club_Log_Info(const GC_Load_Club_Log_Info_Msg& msg) { UpdateClubLogInfo(msg.logInfoList); }
void GC_Update_Club_Log_Info(const GC_Update_Club_Log_Info_Msg& msg) { UpdateClubLogSingleInfo(msg.logInfo); }
void GC_Get_Club_Member_Info(const GC_Get_Club_Member_Info_Msg& msg) { SetClubMemberList(msg.clubMemberList); }
void GC_Get_Apply_Info(const GC_Get_Apply_Info_Msg& msg) { SetApplyClubMemberList(msg.applyMemberList); }

// Into the club.
void GC_Get_Club_Id(const GC_Club_Id_Msg& msg) {
  ForgetOtherThan(msg.clubId);
  if (msg.clubId != 0) return void(ClubCGMessage::CG_Enter_Club(msg.clubId, true));
  *wantedInClub = {};  // there is no club to show it
  OpenPanel(UIPanelDefine::ClubJoinPanel);
}
void GC_Enter_Club(const GC_Club_Done_Msg&) {
  OpenPanel(UIPanelDefine::ClubInfoPanel);
  for (auto* form : {UIPanelDefine::ClubJoinPanel, UIPanelDefine::ClubAddUIPanel, UIPanelDefine::ClubCreateUIPanel})
    Screens().ClosePanel(form);
  if (auto wanted = std::exchange(*wantedInClub, {}); wanted.isOnTheWay) OpenPanel(wanted.panel, wanted.args);
}
static void EnterNew(int32_t clubId) {
  ForgetOtherThan(clubId);
  ClubCGMessage::CG_Enter_Club(clubId, true);
  club->clubCreateSuccess = true;
}
void GC_Create_Club(const GC_Club_Id_Msg& msg) { EnterNew(msg.clubId); }
void GC_Join_Club(const GC_Join_Club_Msg& msg) {
  if (msg.state == GC_Join_Club_Msg::Joined) return EnterNew(msg.clubId);
  if (msg.state != GC_Join_Club_Msg::HasApplied) return;
  UpdateClubInfoBeanState(msg.clubId);
  // Lists of clubs mark it. Who has followed a call in the chat has none before him.
  if (!Screens().IsPanelOpen(UIPanelDefine::ClubJoinPanel) && !Screens().IsPanelOpen(UIPanelDefine::ClubAddUIPanel))
    Tip("Club_HasApplied");
}
void GC_Club_List_Info(const GC_Club_List_Msg& msg) { ReceivedClubInfoBean(msg.clubList); }
void GC_Search_Club(const GC_Club_List_Msg& msg) { ReceivedSearchClubInfoBean(msg.clubList); }
void GC_Show_Club_Info(const Ptr<GC_Show_Club_Info_Msg>& msg) { OpenPanel(UIPanelDefine::ClubDetailInfoPanel, msg); }
void GC_Show_Club_Rank(const Ptr<GC_Show_Club_Rank_Msg>& msg) { ClubShowRank(msg); }

// What its leaders do. The news of the lists are asked for, those of the club come by themselves.
static void MembersChanged(const char* tip) {
  if (tip) Tip(tip);
  RequestClubMemberLstInfo(true);
  Screens().ClosePanel(UIPanelDefine::ClubMemberDetailInfoPanel);
}
void GC_Evict_Club(const GC_Club_Member_Msg&) { MembersChanged(nullptr); }
void GC_Abdicate_Club(const GC_Club_Member_Msg&) { MembersChanged("ClubAbdicate_Success"); }
void GC_Replace_Lead(const GC_Club_Member_Msg&) { MembersChanged("ClubReplaceLeader_Success"); }
void GC_Appoint_ViceLead(const GC_Club_Done_Msg&) { MembersChanged("Club_Set_SecondLeader_ok"); }
void GC_Cancle_ViceLead(const GC_Club_Done_Msg&) { MembersChanged("Club_Remove_SecondLeader_ok"); }
void GC_Accept_Apply(const GC_Accept_Apply_Msg& msg) {
  if (msg.applyState != 0)
    Tip("Club_Apply_Role_InOtherClub");
  else
    RequestClubMemberLstInfo(true);
  RequestApplyClubMemberInfo(true);
}
void GC_Reject_Apply(const GC_Reject_Apply_Msg&) { RequestApplyClubMemberInfo(true); }
void GC_Modify_Club_Notice(const GC_Club_Done_Msg&) { Tip("ClubRename_Success"); }
void GC_Modify_Club_Name(const GC_Club_Done_Msg&) {
  Screens().ClosePanel(UIPanelDefine::ClubNamePanel);
  Tip("ClubRename_Success");
}

// Out of it.
void GC_Quit_Club(const GC_Club_Member_Msg&) {
  RemoveAllData();
  if (Main::IsInCity()) Screens().ClearPanelWithoutMainCity();
}
void GC_Dissolve_Club(const GC_Club_Done_Msg&) {
  Tip("Club_Dissolve_ok");
  RemoveAllData();
  Main::StartCityScene();
}
}  // namespace ClubGCHandler

// The notice that the player is in the club no more. In its hall there is nothing left for him.
ANSWERS(noticeActions::quitClub, [] {
  if (club->clubInfo) ClubGCHandler::GC_Quit_Club({});
  if (Main::IsInClub()) Main::StartCityScene();
});

MESSAGES(ClubGCMessage);
void ClubGCMessage::CollectObservers() {
  using namespace ClubGCHandler;
  On(20001, GC_Enter_Club);
  On(20002, GC_Load_Club_Info);
  On(20003, GC_Load_Club_Log_Info);
  On(20004, GC_Update_Club_Info);
  On(20005, GC_Update_Club_Notice_Info);
  On(20006, GC_Update_My_Club_Info);
  On(20007, GC_Update_Club_Log_Info);
  On(20009);
  On(20011, GC_Club_List_Info);
  On(20013, GC_Show_Club_Info);
  On(20015, GC_Join_Club);
  On(20019, GC_Create_Club);
  On(20021, GC_Search_Club);
  On(20023, GC_Get_Club_Member_Info);
  On(20025, GC_Get_Apply_Info);
  On(20027, GC_Modify_Club_Name);
  On(20029, GC_Modify_Club_Notice);
  On(20031);
  On(20033);
  On(20041, GC_Quit_Club);
  On(20043, GC_Evict_Club);
  On(20045, GC_Abdicate_Club);
  On(20047, GC_Replace_Lead);
  On(20049, GC_Accept_Apply);
  On(20051, GC_Reject_Apply);
  On(20053, GC_Show_Club_Rank);
  On(20055, GC_Get_Club_Id);
  On(20057, GC_Appoint_ViceLead);
  On(20059, GC_Cancle_ViceLead);
  On(20061, GC_Dissolve_Club);
}
