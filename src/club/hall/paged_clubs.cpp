#include "club/hall/paged_clubs.h"

namespace ClubDataCenter {
PerMember<PagedClubs> pagedClubs;

void RequestPageClubInfo(int page, bool isImmediately) {
  auto& times = pagedClubs->pageLastRequestTime;
  auto asked = times.find(page);
  bool isFresh = asked != times.end() && !asked->second.IsOver();
  if (isFresh && !isImmediately) pagedClubs->clubListReceivedCallBack(page);
}
bool SortAddClubListRank(const ClubInfoBean& one, const ClubInfoBean& other) { return one.rank < other.rank; }
void AddClubInfoBean(int page, const std::vector<ClubInfoBean>& clubs) {
  auto& list = club->showClubInfoLst;
  auto start = std::min(static_cast<size_t>(page - 1) * ITEM_COUNT_IN_ONE_PAGE, list.size());
  if (clubs.empty() && start == list.size()) return;
  // A full page replaces the old page within the list. A shorter page, or one at the end, replaces the rest of the list.
  bool isLast = clubs.size() < ITEM_COUNT_IN_ONE_PAGE || start + ITEM_COUNT_IN_ONE_PAGE >= list.size();
  auto from = list.begin() + static_cast<ptrdiff_t>(start);
  from = list.erase(from, isLast ? list.end() : from + ITEM_COUNT_IN_ONE_PAGE);
  list.insert(from, clubs.begin(), clubs.end());
  std::ranges::stable_sort(list, SortAddClubListRank);
  pagedClubs->pageLastRequestTime[page] = fresh;
  pagedClubs->clubListReceivedCallBack(page);
}
}  // namespace ClubDataCenter
