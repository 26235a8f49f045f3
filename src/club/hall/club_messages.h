#pragma once
#include "net/messages.h"

// Replies that bring nothing but their result code.
using GC_Out_Club_Msg = BareReply<20009>;
using GC_Modify_Club_Affiche_Msg = BareReply<20031>;

class ClubCGMessage : CGMessage {
 public:
  // The reply takes the player into his club's hall, or to the list of clubs that he can join.
  static constexpr Request<20054> CG_Get_Club_Id{};
  static constexpr Request<20000, int32_t> CG_Enter_Club{"clubId"};
  static constexpr Request<20008, int32_t> CG_Out_Club{"clubId"};  // leaves the club's hall, not the club

  static constexpr Request<20010> CG_Get_Club_List{};
  static constexpr Request<20020, std::string> CG_Search_Club{"clumName"};
  static constexpr Request<20012, int32_t> CG_Show_Club_Info{"id"};
  static constexpr Request<20052> CG_Show_Club_Rank{};
  static constexpr Request<20014, int32_t> CG_Join_Club{"id"};
  static constexpr Request<20016> CG_ReFresh_Club_Name{};  // asks the server to propose a name
  static constexpr Request<20018, std::string, std::string, int32_t, int32_t, int32_t> CG_Create_Club{
      "clumName", "clubFlag", "limitCond", "limitLv", "limitVipLv"};

  static constexpr Request<20022, int32_t> CG_Get_Club_Member_Info{"clubId"};
  static constexpr Request<20024, int32_t> CG_Get_Apply_Info{"clubId"};
  static constexpr Request<20048, int64_t, int32_t> CG_Accept_Apply{"uid", "clubId"};
  static constexpr Request<20050, std::vector<int64_t>, int32_t> CG_Reject_Apply{"uidList", "clubId"};
  static constexpr Request<20042, int64_t, int32_t> CG_Evict_Club{"uid", "clubId"};
  static constexpr Request<20044, int64_t, int32_t> CG_Abdicate_Club{"uid", "clubId"};
  static constexpr Request<20056, int32_t, int64_t> CG_Appoint_ViceLead{"clubId", "uid"};
  static constexpr Request<20058, int32_t, int64_t> CG_Cancle_ViceLead{"clubId", "uid"};
  static constexpr Request<20046, int32_t> CG_Replace_Lead{"clubId"};
  static constexpr Request<20040, int32_t> CG_Quit_Club{"clubId"};
  static constexpr Request<20060, int32_t> CG_Dissolve_Club{"clubId"};

  static constexpr Request<20026, std::string, std::string, int32_t> CG_Modify_Club_Name{"clubName", "clubFlag", "clubId"};
  static constexpr Request<20028, std::string, int32_t> CG_Modify_Club_Notice{"notice", "clubId"};
  static constexpr Request<20030, std::string, int32_t> CG_Modify_Club_Affiche{"affiche", "clubId"};
  static constexpr Request<20032, int32_t, int32_t, int32_t, int32_t> CG_Modify_Club_Apply{"limitCond", "limitLv", "clubId",
                                                                                           "limitVip"};
  static constexpr Request<20062, std::string> CG_Send_Mail{"content"};  // to all members
  static constexpr Request<20110, int32_t> CG_Show_Job_Award{"clubId"};
  static constexpr Request<20112, int32_t> CG_Get_Job_Award{"id"};
  static constexpr Request<20063> CG_Receive_Week_Reward{};  // the weekly reward for the club's boss

  // The reply opens the contribution panel.
  static constexpr Request<20034, int32_t> CG_Get_Contribute_State{"clubId"};
};
