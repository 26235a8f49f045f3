/*
 * Runs a panel of tabs, one for each page of club data. Opening reads Pages() once into pages_,
 * builds the tabs in the same order and follows the club's data; a change leads to Refresh, which
 * hides tabs the player's job doesn't allow and redraws the selected page alone. A tab's number is
 * therefore also an index into pages_.
 */
#include "club/members/club_pages.h"

#include "club/ids.h"
#include "core/localization.h"
#include "player/ids.h"

COMPONENT(ClubPage, Component);
COMPONENT(ClubPagesPanel, UIPanelCtrlBase, OnTabSelected);

void ClubPagesPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  pages_ = Pages();
  std::vector<UITabCtrl::Tab> tabs;
  for (auto& one : pages_) tabs.push_back({NorvikLocalization::Get(one.title), &one.page->Owner()});
  tabCtrl->SetTabs(tabs);
  using namespace EmDataType;
  for (auto type : {CLUB_PUBLIC_INFO, CLUB_PERSONAL_INFO, CLUB_NOTICE_INFO, CLUB_MEMBER_INFO, CLUB_LOG_INFO, CLUB_APPLY_LIST})
    Follow(type, &ClubPagesPanel::Refresh);
  tabCtrl->SelectTab(args.size() == 1 ? args.Get<int>(0) : 0);
}
void ClubPagesPanel::OnTabSelected(int index) {
  auto& page = *pages_.at(static_cast<size_t>(index)).page;
  if (auto* list = page.Owner().GetBelow<ScrollView>()) list->ResetPosition();  // each visit starts at the top of the list
  page.Open();
  Refresh();
}
void ClubPagesPanel::Refresh() {
  for (size_t i = 0; i < pages_.size(); ++i)
    tabCtrl->SetBtnVisable(static_cast<int>(i), !pages_[i].right || ClubDataCenter::MayI(pages_[i].right));
  // There is no page to draw while no tab is selected.
  if (tabCtrl->curSelect < 0) return;
  // Tab 0 is where a player lands who loses the right to the selected page, so the first page
  // should need no right itself.
  auto& selected = pages_.at(static_cast<size_t>(tabCtrl->curSelect));
  // The player's new job doesn't allow this page.
  if (selected.right && !ClubDataCenter::MayI(selected.right)) return tabCtrl->SelectTab(0);
  selected.page->Show();
}
