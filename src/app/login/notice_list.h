#pragma once
#include "app/login/game_notices.h"
#include "ui/collapsible_list.h"
#include "ui/scroll_views.h"

// A list of notices or help topics. A tap on a title unfolds it and folds the one that was open.
class UINoticeListCtrl : public Component {
 public:
  CHILD(UICollapsibleListCtrl, listCtrl);
  // `unfolded`: a notice's index, or one of the constants of UICollapsibleListCtrl for all.
  void ShowNotices(std::vector<NoticeInfo> notices, int unfolded);
  void OnItemClicked(UICollapsibleListItemCtrlBase* item);
  void UnfoldNext();  // after the open notice has folded
  std::function<void(const NoticeInfo& notice)> selected;

 private:
  std::vector<NoticeInfo> notices_;
  int selectItem = -1;
  Handle<UICollapsibleListItemCtrlBase> next_;
};
