#pragma once
#include "club/hall/club_data_center.h"

// These functions store what the server tells about clubs and publish it on the data-event bus.
namespace ClubDataCenter {
// Clubs that the player can join: recommended ones, and results of his search.
void ReceivedClubInfoBean(std::vector<ClubInfoBean> clubs);
void ReceivedSearchClubInfoBean(std::vector<ClubInfoBean> clubs);
void UpdateClubInfoBeanState(int32_t clubId);  // marks the club as one that the player has applied for
void ClubShowRank(const Ptr<GC_Show_Club_Rank_Msg>& ranking);

// Forgets the player's former club. If he was dismissed while he was offline, its data may still be there when he joins another
// one.
void ForgetOtherThan(int32_t clubId);
// The player's own club: everything at once, and each part.
void SetClubPublicInfo(const GC_Load_Club_Info_Msg& told);
void UpdateClubPublicInfo(const Ptr<MyClubInfoBean>& info);
void UpdateClubPersonalInfo(const MyInfoBean& standing);
void UpdateClubNoticeInfo(const Ptr<NoticeInfoBean>& notice);
void UpdateClubLogInfo(std::vector<LogInfoBean> log);
void UpdateClubLogSingleInfo(const LogInfoBean& entry);
void SetClubMemberList(std::vector<ClubMemberInfoBean> members);
void SetApplyClubMemberList(std::vector<ApplyMemberInfoBean> applicants);
bool SortRank(const ClubMemberInfoBean& one, const ClubMemberInfoBean& other);  // true: `one` is listed before `other`
}  // namespace ClubDataCenter
