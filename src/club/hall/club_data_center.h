#pragma once
#include "club/hall/club_records.h"
#include "core/per_player.h"
#include "staticdata/world/clubs.h"

// What the client knows of the clubs, and of the player's own one. Views follow the CLUB_ events of the data bus.
namespace ClubDataCenter {
enum JoinMode { ALLOW_ANYONE_ENTER = 1, NEED_APPLY, FORBIDDEN_ANYONE_ENTER };
// The smaller, the higher: leader, vice leader, elder, guardian, elite, member.
enum Job { JOB_ZHANGMEN = 1, JOB_FUZHANGLAO, JOB_ZHANGLAO, JOB_HUFA, JOB_JINGYING, JOB_DIZI };

void AtLeavingClub(std::function<void()> reset);
// A feature's state that belongs to the player's membership: as a PerPlayer, and it begins anew when the membership ends too.
template <class State>
class PerMember : public PerPlayer<State> {
 public:
  PerMember() {
    AtLeavingClub([this] { **this = State(); });
  }
};

struct ClubState {
  std::vector<ClubInfoBean> showClubInfoLst, searchClubInfoLst;  // the recommended ones, in any order; the last search's

  // Of the own club; null until the server has told of it.
  Ptr<MyClubInfoBean> clubInfo;
  Ptr<MyInfoBean> myInfo;
  Row<JobTemplateVO> myJobTempData;  // the player's rights; see MayI
  Ptr<NoticeInfoBean> noticeInfo;
  std::vector<LogInfoBean> logInfo;                  // the oldest first
  std::vector<ClubMemberInfoBean> myClubMemberList;  // by job, then by contribution
  std::vector<ApplyMemberInfoBean> applyClubMemberList;
  Countdown membersAreFresh, applicantsAreFresh;

  bool showAnnouncement = false;   // the members' announcement hasn't greeted the player yet
  bool clubCreateSuccess = false;  // the player has just come into the club
};
extern PerMember<ClubState> club;

int32_t ClubId();      // of the player's club; 0: he is in none
void RemoveAllData();  // called when the player has left his club

// The lists come as CLUB_MEMBER_INFO and CLUB_APPLY_LIST. One that is a few seconds old is not asked for again, unless at once.
Asked RequestClubMemberLstInfo(bool isImmediately);
Asked RequestApplyClubMemberInfo(bool isImmediately);
inline void AskForMembers() { RequestClubMemberLstInfo(true); }
inline void AskForApplicants() { RequestApplyClubMemberInfo(true); }
const ClubMemberInfoBean* GetClubMemberInfo(int64_t uid);  // null: he is none

bool IsClubFunctionOpened(int functionID);  // an EmClubFunctionID; 0: is there a club at all
bool IsClubFunctionOpenedAndShowTips(int functionID);
bool MayI(int JobTemplateVO::*right);  // if (MayI(&JobTemplateVO::expel)) ...
}  // namespace ClubDataCenter
