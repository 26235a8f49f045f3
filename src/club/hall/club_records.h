#pragma once
#include "net/messages.h"
#include "player/role_records.h"

// What the game server sends about clubs. MyInfoBean, the player's own position, is also a part of his role data.

// The conditions for joining a club.
struct ClubLimitJoinBean {
  int16_t limitCond = 1;  // ClubDataCenter::JoinMode
  int16_t limitLv = 0, limitVip = 0;
  Extension extension;
};
// A club in a list.
struct ClubInfoBean {
  int32_t id = 0;
  int16_t rank = 0;
  std::string clubName, clubFlag;  // clubFlag is a second, short name
  int16_t lv = 0;
  int16_t memberNum = 0, maxMemberNum = 0;
  int16_t isApply = 0;  // 1: the player has applied to this club
  ClubLimitJoinBean clubLimitJoinBean;
  Extension extension;
};
// The player's own club.
struct MyClubInfoBean {
  int32_t id = 0;
  int16_t rank = 0;
  std::string clubName, clubFlag;
  int16_t lv = 0;
  int16_t memberNum = 0;
  std::string leadName;
  int32_t clubContribute = 0;  // contributions of all members together
  int32_t clubExp = 0;         // experience within the present level
  int32_t score = 0;           // fills up until the score boxes open
  int32_t contributeNum = 0;   // number of members who have contributed today
  int64_t leadLastLoginTime = 0;
  int16_t maxMemberNum = 0;
  ClubLimitJoinBean clubLimitJoinBean;
  Extension extension;
};
struct NoticeInfoBean {
  std::string affiche;  // text for the members
  std::string notice;   // text for everybody
  Extension extension;
};
struct LogInfoBean {
  int64_t logTime = 0;
  int32_t modelId = 0;  // key in ClubLogTemplateVO
  std::vector<std::string> parameterList;
  Extension extension;
};
struct ClubMemberInfoBean {
  int64_t uid = 0;
  int32_t headIcon = 0, headFrameId = 0;
  std::string roleName;
  int32_t roleLv = 0, vipLv = 0;
  int32_t title = 0;  // ClubDataCenter::Job
  int32_t totalContribute = 0, yestContribute = 0;
  int64_t lastLoginTime = 0;
  int16_t isOnline = 0;
  int32_t fightPower = 0;
  int32_t todayContribute = 0;
  int32_t donateIntegral = 0;
  uint8_t clubFightStar = 0;  // stars won in the club war
  int32_t showBuleVipState = 0, showBuleVipLevel = 0, showYellowVipState = 0, showYellowVipLevel = 0;
  Extension extension;
};
struct ApplyMemberInfoBean {
  int64_t uid = 0;
  int32_t headIcon = 0, headFrameId = 0;
  std::string roleName;
  int32_t roleLv = 0, vipLv = 0, fightPower = 0;
  int32_t showBuleVipState = 0, showBuleVipLevel = 0, showYellowVipState = 0, showYellowVipLevel = 0;
  Extension extension;
};
struct ClubRankInfoBean {
  int32_t id = 0;
  int16_t rank = 0;
  std::string clubName;
  int16_t lv = 0;
  std::string leadName;
  int32_t exp = 0;
  int32_t leadVip = 0;
  int32_t memberNum = 0;
  int32_t showBuleVipState = 0, showBuleVipLevel = 0, showYellowVipState = 0, showYellowVipLevel = 0;  // of the leader
  Extension extension;
};

// All data of the player's own club.
struct GC_Load_Club_Info_Msg {
  static constexpr int16_t wireId = 20002;
  int32_t feedback = 0;
  int32_t isAffiche = 0;  // 1: show the announcement to the members
  Ptr<MyClubInfoBean> clubInfo;
  MyInfoBean myInfo;
  Ptr<NoticeInfoBean> noticeInfo;
  Extension extension;
};
struct GC_Load_Club_Log_Info_Msg {
  static constexpr int16_t wireId = 20003;
  int32_t feedback = 0;
  std::vector<LogInfoBean> logInfoList;
  Extension extension;
};
struct GC_Update_Club_Info_Msg {
  static constexpr int16_t wireId = 20004;
  int32_t feedback = 0;
  Ptr<MyClubInfoBean> clubInfo;
  Extension extension;
};
struct GC_Update_Club_Notice_Info_Msg {
  static constexpr int16_t wireId = 20005;
  int32_t feedback = 0;
  Ptr<NoticeInfoBean> noticeInfo;
  Extension extension;
};
struct GC_Update_My_Club_Info_Msg {
  static constexpr int16_t wireId = 20006;
  int32_t feedback = 0;
  MyInfoBean myInfo;
  Extension extension;
};
struct GC_Update_Club_Log_Info_Msg {
  static constexpr int16_t wireId = 20007;
  int32_t feedback = 0;
  LogInfoBean logInfo;
  Extension extension;
};

// Replies that only bring a result code: for entering and leaving the hall, and for settings whose new values arrive in a
// separate message.
using GC_Enter_Club_Msg = BareReply<20001>;
using GC_Modify_Club_Name_Msg = BareReply<20027>;
using GC_Modify_Club_Notice_Msg = BareReply<20029>;
using GC_Appoint_ViceLead_Msg = BareReply<20057>;
using GC_Cancle_ViceLead_Msg = BareReply<20059>;
using GC_Dissolve_Club_Msg = BareReply<20061>;
template <int16_t number>
struct ClubListMsg {  // recommended clubs, or search results
  static constexpr int16_t wireId = number;
  int32_t feedback = 0;
  std::vector<ClubInfoBean> clubList;
  Extension extension;
};
using GC_Club_List_Info_Msg = ClubListMsg<20011>;
using GC_Search_Club_Msg = ClubListMsg<20021>;
struct GC_Show_Club_Info_Msg {
  static constexpr int16_t wireId = 20013;
  int32_t feedback = 0;
  int32_t id = 0;
  std::string leadName, notice;
  int16_t rank = 0;
  std::string clubName, clubFlag;
  int16_t memberNum = 0, maxMemberNum = 0;
  Extension extension;
};
struct GC_Join_Club_Msg {
  static constexpr int16_t wireId = 20015;
  enum State : int16_t { Joined = 1, HasApplied };
  int32_t feedback = 0;
  int16_t state = 0;
  int32_t clubId = 0;
  Extension extension;
};
struct GC_ReFresh_Club_Name_Msg {
  static constexpr int16_t wireId = 20017;
  int32_t feedback = 0;
  std::string clubName, clubFlag;
  Extension extension;
};
template <int16_t number>
struct ClubIdMsg {  // the id of the club that was founded, or that the player is in; 0: none
  static constexpr int16_t wireId = number;
  int32_t feedback = 0;
  int32_t clubId = 0;
  Extension extension;
};
using GC_Create_Club_Msg = ClubIdMsg<20019>;
using GC_Get_Club_Id_Msg = ClubIdMsg<20055>;
struct GC_Get_Club_Member_Info_Msg {
  static constexpr int16_t wireId = 20023;
  int32_t feedback = 0;
  std::vector<ClubMemberInfoBean> clubMemberList;
  Extension extension;
};
struct GC_Get_Apply_Info_Msg {
  static constexpr int16_t wireId = 20025;
  int32_t feedback = 0;
  std::vector<ApplyMemberInfoBean> applyMemberList;
  Extension extension;
};
struct GC_Modify_Club_Apply_Msg {
  static constexpr int16_t wireId = 20033;
  int32_t feedback = 0;
  ClubLimitJoinBean clubLimitJoinBean;
  Extension extension;
};
template <int16_t number>
struct ClubMemberMsg {  // the member who has left, was dismissed or leads the club now
  static constexpr int16_t wireId = number;
  int32_t feedback = 0;
  int64_t uid = 0;
  Extension extension;
};
using GC_Quit_Club_Msg = ClubMemberMsg<20041>;
using GC_Evict_Club_Msg = ClubMemberMsg<20043>;
using GC_Abdicate_Club_Msg = ClubMemberMsg<20045>;
using GC_Replace_Lead_Msg = ClubMemberMsg<20047>;
struct GC_Accept_Apply_Msg {
  static constexpr int16_t wireId = 20049;
  int32_t feedback = 0;
  int64_t uid = 0;
  int32_t applyState = 0;  // not 0: he has joined another club in the meantime
  Extension extension;
};
struct GC_Reject_Apply_Msg {
  static constexpr int16_t wireId = 20051;
  int32_t feedback = 0;
  std::vector<int64_t> uidList;
  Extension extension;
};
struct GC_Show_Club_Rank_Msg {
  static constexpr int16_t wireId = 20053;
  int32_t feedback = 0;
  std::string myClubName;
  int32_t myClubRank = 0;
  std::vector<ClubRankInfoBean> clubRankList;
  Extension extension;
};
// The job award that the player has taken.
template <int16_t number>
struct JobAwardMsg {
  static constexpr int16_t wireId = number;
  int32_t feedback = 0;
  int32_t myId = 0;  // key in ClubJobRewardTemplateVO; 0: none yet
  std::vector<int32_t> idList;
  Extension extension;
};
using GC_Show_Job_Award_Msg = JobAwardMsg<20111>;
using GC_Get_Job_Award_Msg = JobAwardMsg<20113>;
