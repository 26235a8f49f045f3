/*
 * Keeps the shared `club` record up to date with what the server sends. Each function stores its
 * part first and publishes the matching event afterwards, so a listener that reads `club` finds
 * the new state. A complete load runs through the same functions as the updates of single parts. A
 * change of club is noticed where the club itself is stored, and the former club's data is dropped
 * there.
 */
#include "club/hall/club_news.h"

#include "club/hall/ids.h"
#include "club/hall/paged_clubs.h"
#include "club/ids.h"
#include "club/red_packet/red_packet.h"
#include "core/bounds.h"
#include "core/text.h"
#include "net/data_bus.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "staticdata/static_data_center.h"

using namespace EmDataType;
using DynamicDataCenter::ReceiveData;

namespace ClubDataCenter {
void ReceivedClubInfoBean(std::vector<ClubInfoBean> clubs) {
  club->showClubInfoLst = std::move(clubs);
  MUtils::Shuffle(club->showClubInfoLst);  // so that each club has the same chance to be seen
  ReceiveData(CLUB_LIST);
}
void ReceivedSearchClubInfoBean(std::vector<ClubInfoBean> clubs) {
  club->searchClubInfoLst = std::move(clubs);
  ReceiveData(CLUB_SEARCH_LIST);
}
void UpdateClubInfoBeanState(int32_t clubId) {
  // A club can be both recommended and found by a search, so both lists are marked.
  for (auto* list : {&club->showClubInfoLst, &club->searchClubInfoLst})
    for (auto& one : *list)
      if (one.id == clubId) one.isApply = 1;
  // The lists still hold the same clubs, so the event carries the id and the screens keep their scroll position.
  ReceiveData(CLUB_LIST, clubId);
  ReceiveData(CLUB_SEARCH_LIST, clubId);
}
void ClubShowRank(const Ptr<GC_Show_Club_Rank_Msg>& ranking) { ReceiveData(CLUB_SHOW_RANK, ranking); }

void SetClubPublicInfo(const GC_Load_Club_Info_Msg& told) {
  club->showAnnouncement = told.isAffiche == 1;
  // The club goes first because this call may remove the former club's data. The position and the
  // notice stored after it must survive that.
  UpdateClubPublicInfo(told.clubInfo);
  UpdateClubPersonalInfo(told.myInfo);
  UpdateClubNoticeInfo(told.noticeInfo);
}
// Does nothing if no club is stored or the id is the same. If club 7 is stored, id 9 removes its
// data but puts the red packets back, while id 0 (no club) drops them too.
void ForgetOtherThan(int32_t clubId) {
  if (!club->clubInfo || club->clubInfo->id == clubId) return;
  using namespace ClubRedPacketDataCenter;
  auto packets = *redPackets;  // these already belong to the new club: they arrive right after joining
  RemoveAllData();
  if (clubId > 0) Take(packets);
}
void UpdateClubPublicInfo(const Ptr<MyClubInfoBean>& info) {
  // Must run before the assignment below, because it compares the new id with the stored one.
  if (info) ForgetOtherThan(info->id);
  club->clubInfo = info;
  if (info) RoleDataCenter::role->roleInfoData.roleInfoBean.clubLv = info->lv;  // the shops read the club level here
  ReceiveData(CLUB_PUBLIC_INFO, info);
}
void UpdateClubPersonalInfo(const MyInfoBean& standing) {
  club->myInfo = Make<MyInfoBean>(standing);
  club->myJobTempData = JobTemplateVODataCenter::GetTemplateVO(standing.title, standing.title != 0);
  RoleDataCenter::role->roleInfoData.roleInfoBean.myInfo = standing;  // still needed after the player has left the club
  ReceiveData(CLUB_PERSONAL_INFO, club->myInfo);
}
void UpdateClubNoticeInfo(const Ptr<NoticeInfoBean>& notice) {
  club->noticeInfo = notice;
  ReceiveData(CLUB_NOTICE_INFO, notice);
}
void UpdateClubLogInfo(std::vector<LogInfoBean> log) {
  club->logInfo = std::move(log);
  ReceiveData(CLUB_LOG_INFO);
}
void UpdateClubLogSingleInfo(const LogInfoBean& entry) {
  auto& log = club->logInfo;
  log.push_back(entry);
  // The limit is at least 1, so the entry just added survives. With a limit of 3 and 4 entries,
  // the one at the front, the oldest, is erased.
  auto most = static_cast<size_t>(std::max(StaticDataCenter::GetClubConstVO()->logNumMax, 1));
  if (log.size() > most) log.erase(log.begin(), log.end() - static_cast<ptrdiff_t>(most));
  ReceiveData(CLUB_LOG_INFO, entry);
}

// The lower title number comes first, and contributions only decide between equal titles: title 1
// with 10 points precedes title 2 with 500.
bool SortRank(const ClubMemberInfoBean& one, const ClubMemberInfoBean& other) {
  return std::pair(one.title, MUtils::Falling(one.totalContribute)) <
         std::pair(other.title, MUtils::Falling(other.totalContribute));
}
void SetClubMemberList(std::vector<ClubMemberInfoBean> members) {
  club->myClubMemberList = std::move(members);
  // A stable sort leaves members with equal title and contribution in the order the server sent.
  std::ranges::stable_sort(club->myClubMemberList, SortRank);
  club->membersAreFresh = fresh;
  ReceiveData(CLUB_MEMBER_INFO);
}
void SetApplyClubMemberList(std::vector<ApplyMemberInfoBean> applicants) {
  club->applyClubMemberList = std::move(applicants);
  club->applicantsAreFresh = fresh;
  ReceiveData(CLUB_APPLY_LIST);
}
}  // namespace ClubDataCenter
