#pragma once
#include <map>

#include "club/hall/club_data_center.h"
#include "engine/component.h"

// Clubs page by page, the first page being 1. Servers send the whole list now, so only a page that is fresh is answered.
namespace ClubDataCenter {
inline constexpr int ITEM_COUNT_IN_ONE_PAGE = 10;
inline constexpr float PAGE_REFRESH_SECOND = 5;  // so long a list is not asked for again
int64_t FreshUntil();                            // one that has just come; on the monotonic clock
struct PagedClubs {
  std::map<int, int64_t> pageLastRequestTime;  // until when a page is fresh, on the monotonic clock
  Callback<int> clubListReceivedCallBack;      // with the page that has come
};
extern PerMember<PagedClubs> pagedClubs;
void RequestPageClubInfo(int page, bool isImmediately);
void AddClubInfoBean(int page, const std::vector<ClubInfoBean>& clubs);
bool SortAddClubListRank(const ClubInfoBean& one, const ClubInfoBean& other);

// What is left, in ms, of a countdown that came with the player's standing.
extern PerMember<int64_t> timeStampSinceDataReceived;
int64_t GetAdjustCountDown(int64_t countdown);
}  // namespace ClubDataCenter
