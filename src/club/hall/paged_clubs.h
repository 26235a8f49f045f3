#pragma once
#include <map>

#include "club/hall/club_data_center.h"
#include "engine/component.h"

// Clubs page by page; the first page is 1. Servers send the whole list at once, so RequestPageClubInfo only reports a page that
// has arrived a moment ago.
namespace ClubDataCenter {
inline constexpr int ITEM_COUNT_IN_ONE_PAGE = 10;
inline constexpr int64_t fresh = 5000;  // milliseconds for which a list counts as new and isn't requested again
struct PagedClubs {
  std::map<int, Countdown> pageLastRequestTime;  // by page number: how long the page counts as new
  Callback<int> clubListReceivedCallBack;        // called with the number of the page that has arrived
};
extern PerMember<PagedClubs> pagedClubs;
void RequestPageClubInfo(int page, bool isImmediately);
void AddClubInfoBean(int page, const std::vector<ClubInfoBean>& clubs);
bool SortAddClubListRank(const ClubInfoBean& one, const ClubInfoBean& other);
}  // namespace ClubDataCenter
