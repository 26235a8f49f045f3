#pragma once
#include "club/hall/club_records.h"
#include "core/per_player.h"
#include "staticdata/world/clubs.h"

// What the client knows about clubs and about the player's own club. Screens follow the CLUB_ events of the data bus.
namespace ClubDataCenter {
enum JoinMode { ALLOW_ANYONE_ENTER = 1, NEED_APPLY, FORBIDDEN_ANYONE_ENTER };
// The smaller the number, the higher the rank: leader, vice leader, elder, guardian, elite, member.
enum Job { JOB_ZHANGMEN = 1, JOB_FUZHANGLAO, JOB_ZHANGLAO, JOB_HUFA, JOB_JINGYING, JOB_DIZI };

void AtLeavingClub(std::function<void()> reset);
// State that belongs to the player's membership in a club. It is reset like a PerPlayer, and also when he leaves the club.
template <class State>
class PerMember : public PerPlayer<State> {
 public:
  PerMember() {
    AtLeavingClub([this] { **this = State(); });
  }
};

struct ClubState {
  std::vector<ClubInfoBean> showClubInfoLst, searchClubInfoLst;  // recommended clubs in random order; results of the last search

  // The player's own club. Null until the server has sent it.
  Ptr<MyClubInfoBean> clubInfo;
  Ptr<MyInfoBean> myInfo;
  Row<JobTemplateVO> myJobTempData;  // the player's rights; see MayI
  Ptr<NoticeInfoBean> noticeInfo;
  std::vector<LogInfoBean> logInfo;                  // oldest entry first
  std::vector<ClubMemberInfoBean> myClubMemberList;  // sorted by job, then by contribution
  std::vector<ApplyMemberInfoBean> applyClubMemberList;
  Countdown membersAreFresh, applicantsAreFresh;

  bool showAnnouncement = false;   // the player hasn't seen the announcement to the members yet
  bool clubCreateSuccess = false;  // the player has just joined or founded the club
};
extern PerMember<ClubState> club;

int32_t ClubId();      // the id of the player's club; 0: he isn't in a club
void RemoveAllData();  // called when the player has left his club

// Ask for the lists, which come as CLUB_MEMBER_INFO and CLUB_APPLY_LIST. A list that is only a few seconds old isn't requested
// again, unless isImmediately is true.
Asked RequestClubMemberLstInfo(bool isImmediately);
Asked RequestApplyClubMemberInfo(bool isImmediately);
inline void AskForMembers() { RequestClubMemberLstInfo(true); }
inline void AskForApplicants() { RequestApplyClubMemberInfo(true); }
const ClubMemberInfoBean* GetClubMemberInfo(int64_t uid);  // null: he isn't a member

bool IsClubFunctionOpened(int functionID);  // functionID is an EmClubFunctionID; 0 asks whether the player is in a club
bool IsClubFunctionOpenedAndShowTips(int functionID);
bool MayI(int JobTemplateVO::*right);  // if (MayI(&JobTemplateVO::expel)) ...
}  // namespace ClubDataCenter
