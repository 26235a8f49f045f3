#pragma once
#include "net/messages.h"

class ClubCGMessage : CGMessage {
 public:
  // The way into the club: the answer leads there, or to the clubs that can be joined.
  static Asked CG_Get_Club_Id(bool needWait) { return Send(20054, needWait); }
  static Asked CG_Enter_Club(int32_t clubId, bool needWait) { return Send(20000, needWait, clubId); }
  static Asked CG_Out_Club(int32_t clubId, bool needWait) { return Send(20008, needWait, clubId); }  // of its hall

  static Asked CG_Get_Club_List(bool needWait) { return Send(20010, needWait); }
  static Asked CG_Search_Club(const std::string& clumName, bool needWait) { return Send(20020, needWait, clumName); }
  static Asked CG_Show_Club_Info(int32_t id, bool needWait) { return Send(20012, needWait, id); }
  static Asked CG_Show_Club_Rank(bool needWait) { return Send(20052, needWait); }
  static Asked CG_Join_Club(int32_t id, bool needWait) { return Send(20014, needWait, id); }
  static Asked CG_ReFresh_Club_Name(bool needWait) { return Send(20016, needWait); }  // proposes one
  static Asked CG_Create_Club(const std::string& clumName, const std::string& clubFlag, int32_t limitCond, int32_t limitLv,
                              int32_t limitVipLv, bool needWait) {
    return Send(20018, needWait, clumName, clubFlag, limitCond, limitLv, limitVipLv);
  }

  static Asked CG_Get_Club_Member_Info(int32_t clubId, bool needWait) { return Send(20022, needWait, clubId); }
  static Asked CG_Get_Apply_Info(int32_t clubId, bool needWait) { return Send(20024, needWait, clubId); }
  static Asked CG_Accept_Apply(int64_t uid, int32_t clubId, bool needWait) { return Send(20048, needWait, uid, clubId); }
  static Asked CG_Reject_Apply(const std::vector<int64_t>& uidList, int32_t clubId, bool needWait) {
    return Send(20050, needWait, uidList, clubId);
  }
  static Asked CG_Evict_Club(int64_t uid, int32_t clubId, bool needWait) { return Send(20042, needWait, uid, clubId); }
  static Asked CG_Abdicate_Club(int64_t uid, int32_t clubId, bool needWait) { return Send(20044, needWait, uid, clubId); }
  static Asked CG_Appoint_ViceLead(int32_t clubId, int64_t uid, bool needWait) { return Send(20056, needWait, clubId, uid); }
  static Asked CG_Cancle_ViceLead(int32_t clubId, int64_t uid, bool needWait) { return Send(20058, needWait, clubId, uid); }
  static Asked CG_Replace_Lead(int32_t clubId, bool needWait) { return Send(20046, needWait, clubId); }
  static Asked CG_Quit_Club(int32_t clubId, bool needWait) { return Send(20040, needWait, clubId); }
  static Asked CG_Dissolve_Club(int32_t clubId, bool needWait) { return Send(20060, needWait, clubId); }

  static Asked CG_Modify_Club_Name(const std::string& clubName, const std::string& clubFlag, int32_t clubId, bool needWait) {
    return Send(20026, needWait, clubName, clubFlag, clubId);
  }
  static Asked CG_Modify_Club_Notice(const std::string& notice, int32_t clubId, bool needWait) {
    return Send(20028, needWait, notice, clubId);
  }
  static Asked CG_Modify_Club_Affiche(const std::string& affiche, int32_t clubId, bool needWait) {
    return Send(20030, needWait, affiche, clubId);
  }
  static Asked CG_Modify_Club_Apply(int32_t limitCond, int32_t limitLv, int32_t clubId, int32_t limitVip, bool needWait) {
    return Send(20032, needWait, limitCond, limitLv, clubId, limitVip);
  }
  static Asked CG_Send_Mail(const std::string& content, bool needWait) {
    return Send(20062, needWait, content);
  }  // to all members
  static Asked CG_Show_Job_Award(int32_t clubId, bool needWait) { return Send(20110, needWait, clubId); }
  static Asked CG_Get_Job_Award(int32_t id, bool needWait) { return Send(20112, needWait, id); }
  static Asked CG_Receive_Week_Reward(bool needWait) { return Send(20063, needWait); }  // of the club's boss

  // Its answer opens the contributions.
  static Asked CG_Get_Contribute_State(int32_t clubId, bool needWait) { return Send(20034, needWait, clubId); }
};
