#pragma once
#include <map>

#include "club/hall/club_data_center.h"
#include "engine/component.h"

// Clubs page by page, the first page being 1. Servers send the whole list now, so only a page that is fresh is answered.
namespace ClubDataCenter {
inline constexpr int ITEM_COUNT_IN_ONE_PAGE = 10;
inline constexpr int64_t fresh = 5000;  // ms in which a list is not asked for again
struct PagedClubs {
  std::map<int, Countdown> pageLastRequestTime;  // while each page is fresh
  Callback<int> clubListReceivedCallBack;        // with the page that has come
};
extern PerMember<PagedClubs> pagedClubs;
void RequestPageClubInfo(int page, bool isImmediately);
void AddClubInfoBean(int page, const std::vector<ClubInfoBean>& clubs);
bool SortAddClubListRank(const ClubInfoBean& one, const ClubInfoBean& other);
}  // namespace ClubDataCenter
