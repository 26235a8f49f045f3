#pragma once
#include "club/hall/club_data_center.h"

// These keep what the server tells of clubs, and announce it on the data-event bus.
namespace ClubDataCenter {
// Clubs that the player could join: the recommended ones, and those that he has searched for.
void ReceivedClubInfoBean(std::vector<ClubInfoBean> clubs);
void ReceivedSearchClubInfoBean(std::vector<ClubInfoBean> clubs);
void UpdateClubInfoBeanState(int32_t clubId);  // marks the club as one that the player has applied for
void ClubShowRank(const Ptr<GC_Show_Club_Rank_Msg>& ranking);

// Forgets what is known of the player's former club. A player who was sent away while he was offline may still hold it when he
// joins another one.
void ForgetOtherThan(int32_t clubId);
// His own one: all that it tells its members, and each part of it.
void SetClubPublicInfo(const GC_Load_Club_Info_Msg& told);
void UpdateClubPublicInfo(const Ptr<MyClubInfoBean>& info);
void UpdateClubPersonalInfo(const MyInfoBean& standing);
void UpdateClubNoticeInfo(const Ptr<NoticeInfoBean>& notice);
void UpdateClubLogInfo(std::vector<LogInfoBean> log);
void UpdateClubLogSingleInfo(const LogInfoBean& entry);
void SetClubMemberList(std::vector<ClubMemberInfoBean> members);
void SetApplyClubMemberList(std::vector<ApplyMemberInfoBean> applicants);
bool SortRank(const ClubMemberInfoBean& one, const ClubMemberInfoBean& other);  // does he stand before the other one
}  // namespace ClubDataCenter
