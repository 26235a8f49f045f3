#pragma once
#include "club/hall/club_data_center.h"

// What the server tells of clubs is kept by these, and told on by the events of the data bus.
namespace ClubDataCenter {
// Clubs that the player could join: the recommended ones, and those that he has searched for.
void ReceivedClubInfoBean(std::vector<ClubInfoBean> clubs);
void ReceivedSearchClubInfoBean(std::vector<ClubInfoBean> clubs);
void UpdateClubInfoBeanState(int32_t clubId);  // he has applied there
void ClubShowRank(const Ptr<GC_Show_Club_Rank_Msg>& ranking);

// Who was sent away without noticing still holds what he knew of that club, when he asks for his own or has joined this one.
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
