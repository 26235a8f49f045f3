#include "app/login/notice_list.h"

class UIAnnouncementItem : public UICollapsibleListItemCtrlBase {
 public:
  CHILD(Label, titleLabel);
  CHILD(Label, contentLabel);
  OPTIONAL_CHILD(Sprite, sprStats);  // marks new and popular notices
  OPTIONAL_CHILD(Label, lblStats);   // stays empty
  void SetData(int index, const Value& userData) override {
    auto notice = Load<std::vector<NoticeInfo>>(userData).at(static_cast<size_t>(index));
    titleLabel->text = notice.title;
    contentLabel->text = notice.info;
    contentHeight = contentLabel->PrintedSize().y;
    if (lblStats) lblStats->text.clear();
    if (sprStats && notice.type != NoticeInfo::END) sprStats->Owner().SetActive(notice.type != NoticeInfo::NORMAL);
  }
};
COMPONENT(UIAnnouncementItem, UICollapsibleListItemCtrlBase);

COMPONENT(UINoticeListCtrl, Component, OnItemClicked);

void UINoticeListCtrl::ShowNotices(std::vector<NoticeInfo> notices, int unfolded) {
  notices_ = std::move(notices);
  listCtrl->SetCallBackFunction(this, &UINoticeListCtrl::OnItemClicked);
  listCtrl->Set(static_cast<int>(notices_.size()), notices_, unfolded, true);
  selectItem = notices_.empty() || unfolded == UICollapsibleListCtrl::allExpanded ? -1 : 0;
  if (auto* view = Owner().GetInParents<ScrollView>()) view->ResetPosition();
  if (selectItem == 0 && selected) selected(notices_[0]);
}

void UINoticeListCtrl::OnItemClicked(UICollapsibleListItemCtrlBase* item) {
  if (auto* view = Owner().GetInParents<ScrollView>()) view->StopMoving();
  auto& items = listCtrl->itemList;
  bool othersOpen = selectItem >= 0 && selectItem != item->myIndex && !items[static_cast<size_t>(selectItem)]->isCollapsed;
  if (othersOpen) {
    next_ = item;
    items[static_cast<size_t>(selectItem)]->HideClick(Bound(this, &UINoticeListCtrl::UnfoldNext));
  } else {
    item->ClickTitleBar();
  }
  selectItem = item->myIndex;
  if (selected) selected(notices_[static_cast<size_t>(selectItem)]);
}

void UINoticeListCtrl::UnfoldNext() {
  if (!next_) return;
  next_->ClickTitleBar();
  // Folding the notice above may have moved this title out of view.
  auto* view = Owner().GetInParents<ScrollView>();
  float top = -next_->Owner().position.y - next_->titleBarHeight / 2;
  if (view && view->offset.y > top) view->SpringTo({0, top});
}
