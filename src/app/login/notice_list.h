#pragma once
#include "app/login/game_notices.h"
#include "ui/collapsible_list.h"
#include "ui/scroll_views.h"

// Notices or help below each other. One is unfolded by a tap on its title, and the one before it folds.
class UINoticeListCtrl : public Component {
 public:
  CHILD(UICollapsibleListCtrl, listCtrl);
  // `unfolded` is a notice's index or what UICollapsibleListCtrl::Set says of all.
  void ShowNotices(std::vector<NoticeInfo> notices, int unfolded);
  void OnItemClicked(UICollapsibleListItemCtrlBase* item);
  void UnfoldNext();  // once the one before it has folded
  std::function<void(const NoticeInfo& notice)> selected;

 private:
  std::vector<NoticeInfo> notices_;
  int selectItem = -1;
  Handle<UICollapsibleListItemCtrlBase> next_;
};
