#include "app/login/game_notices.h"
#include "ui/panel.h"
#include "ui/super_grid.h"

class UIAnnouncementItem : public UISuperGridCell<NoticeInfo> {
 public:
  CHILD(Label, titleLabel);
  CHILD(Label, contentLabel);
  OPTIONAL_CHILD(Sprite, sprStats);  // marks what is new or much read
  void Show() override {
    constexpr float besideText = 100;
    titleLabel->text = data.title;
    contentLabel->text = data.info;
    if (sprStats && data.type != NoticeInfo::END) sprStats->Owner().SetActive(data.type != NoticeInfo::NORMAL);
    cellHeight = contentLabel->PrintedSize().y + besideText;
  }
};
COMPONENT(UIAnnouncementItem, UISuperGridItemCtrl);

// The operators' notices. Opened with their text, or without one to see the last ones again.
class UIAnnouncement : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, listCtrl);
  TEMPLATE(UIAnnouncementItem, item);
  void _OnOpen(const Args& args) override {
    if (args.empty()) return;
    auto notices = NoticeInfo::Read(args.Get<std::string>(0));
    if (notices.empty()) return Log::Info("no notice");
    listCtrl->SetInfoList(notices, item, true, true);
  }
  void OnClickClose() { CloseClick(); }
};
COMPONENT(UIAnnouncement, UIPanelCtrlBase, OnClickClose);
PANEL(UIAnnouncement, UIPanelDefine::Announcement);
