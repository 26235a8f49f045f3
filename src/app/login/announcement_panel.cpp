#include "app/login/game_notices.h"
#include "ui/collapsible_list.h"
#include "ui/panel.h"

class UIAnnouncementItem : public UICollapsibleListItemCtrlBase {
 public:
  CHILD(Label, titleLabel);
  CHILD(Label, contentLabel);
  OPTIONAL_CHILD(Sprite, sprStats);  // marks what is new or much read
  void SetData(int index, const Value& userData) override {
    auto notice = Load<std::vector<NoticeInfo>>(userData).at(static_cast<size_t>(index));
    titleLabel->text = notice.title;
    contentLabel->text = notice.info;
    contentHeight = contentLabel->PrintedSize().y;
    if (sprStats && notice.type != NoticeInfo::END) sprStats->Owner().SetActive(notice.type != NoticeInfo::NORMAL);
  }
};
COMPONENT(UIAnnouncementItem, UICollapsibleListItemCtrlBase);

// The operators' notices, the first of them unfolded. Opened with their text, or without one to see the last ones again.
class UIAnnouncement : public UIPanelCtrlBase {
 public:
  CHILD(UICollapsibleListCtrl, listCtrl);
  void _OnOpen(const Args& args) override {
    if (args.empty()) return;
    auto notices = NoticeInfo::Read(args.Get<std::string>(0));
    if (notices.empty()) return Log::Info("no notice");
    listCtrl->Set(static_cast<int>(notices.size()), notices, 0);
  }
  void OnClickClose() { CloseClick(); }
};
COMPONENT(UIAnnouncement, UIPanelCtrlBase, OnClickClose);
PANEL(UIAnnouncement, UIPanelDefine::Announcement);
