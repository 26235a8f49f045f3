#pragma once
#include "net/messages.h"

class ClubCGMessage : CGMessage {
 public:
  // The way into the club: the answer leads there, or to the clubs that can be joined.
  static void CG_Get_Club_Id(bool needWait) { Send(20054, needWait); }
  static void CG_Enter_Club(int32_t clubId, bool needWait) { Send(20000, needWait, clubId); }
  static void CG_Out_Club(int32_t clubId, bool needWait) { Send(20008, needWait, clubId); }  // of its hall

  static void CG_Get_Club_List(bool needWait) { Send(20010, needWait); }
  static void CG_Search_Club(const std::string& clumName, bool needWait) { Send(20020, needWait, clumName); }
  static void CG_Show_Club_Info(int32_t id, bool needWait) { Send(20012, needWait, id); }
  static void CG_Show_Club_Rank(bool needWait) { Send(20052, needWait); }
  static void CG_Join_Club(int32_t id, bool needWait) { Send(20014, needWait, id); }
  static void CG_ReFresh_Club_Name(bool needWait) { Send(20016, needWait); }  // proposes one
  static void CG_Create_Club(const std::string& clumName, const std::string& clubFlag, int32_t limitCond, int32_t limitLv,
                             int32_t limitVipLv, bool needWait) {
    Send(20018, needWait, clumName, clubFlag, limitCond, limitLv, limitVipLv);
  }

  static void CG_Get_Club_Member_Info(int32_t clubId, bool needWait) { Send(20022, needWait, clubId); }
  static void CG_Get_Apply_Info(int32_t clubId, bool needWait) { Send(20024, needWait, clubId); }
  static void CG_Accept_Apply(int64_t uid, int32_t clubId, bool needWait) { Send(20048, needWait, uid, clubId); }
  static void CG_Reject_Apply(const std::vector<int64_t>& uidList, int32_t clubId, bool needWait) {
    Send(20050, needWait, uidList, clubId);
  }
  static void CG_Evict_Club(int64_t uid, int32_t clubId, bool needWait) { Send(20042, needWait, uid, clubId); }
  static void CG_Abdicate_Club(int64_t uid, int32_t clubId, bool needWait) { Send(20044, needWait, uid, clubId); }
  static void CG_Appoint_ViceLead(int32_t clubId, int64_t uid, bool needWait) { Send(20056, needWait, clubId, uid); }
  static void CG_Cancle_ViceLead(int32_t clubId, int64_t uid, bool needWait) { Send(20058, needWait, clubId, uid); }
  static void CG_Replace_Lead(int32_t clubId, bool needWait) { Send(20046, needWait, clubId); }
  static void CG_Quit_Club(int32_t clubId, bool needWait) { Send(20040, needWait, clubId); }
  static void CG_Dissolve_Club(int32_t clubId, bool needWait) { Send(20060, needWait, clubId); }

  static void CG_Modify_Club_Name(const std::string& clubName, const std::string& clubFlag, int32_t clubId, bool needWait) {
    Send(20026, needWait, clubName, clubFlag, clubId);
  }
  static void CG_Modify_Club_Notice(const std::string& notice, int32_t clubId, bool needWait) {
    Send(20028, needWait, notice, clubId);
  }
  static void CG_Modify_Club_Affiche(const std::string& affiche, int32_t clubId, bool needWait) {
    Send(20030, needWait, affiche, clubId);
  }
  static void CG_Modify_Club_Apply(int32_t limitCond, int32_t limitLv, int32_t clubId, int32_t limitVip, bool needWait) {
    Send(20032, needWait, limitCond, limitLv, clubId, limitVip);
  }
  static void CG_Send_Mail(const std::string& content, bool needWait) { Send(20062, needWait, content); }  // to all members
  static void CG_Show_Job_Award(int32_t clubId, bool needWait) { Send(20110, needWait, clubId); }
  static void CG_Get_Job_Award(int32_t id, bool needWait) { Send(20112, needWait, id); }
  static void CG_Receive_Week_Reward(bool needWait) { Send(20063, needWait); }  // of the club's boss

  // Its answer opens the contributions.
  static void CG_Get_Contribute_State(int32_t clubId, bool needWait) { Send(20034, needWait, clubId); }
};
