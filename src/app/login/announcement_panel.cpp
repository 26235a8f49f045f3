#include "app/login/notice_list.h"
#include "ui/images.h"
#include "ui/panel.h"

// The operators' notices, the first of them unfolded. Opened with their text, or without one to see the last ones again.
class UIAnnouncement : public UIPanelCtrlBase {
 public:
  CHILD(UINoticeListCtrl, notices);
  CHILD(UITextureCtrl, textureImage);  // of the notice that was chosen last, if it has one
  void _OnOpen(const Args& args) override {
    if (args.empty()) return;
    auto all = NoticeInfo::Read(args.Get<std::string>(0));
    if (all.empty()) return Log::Info("no notice");
    notices->selected = [picture = textureImage](const NoticeInfo& notice) {
      if (notice.textureID > 0) picture->SetTexture(notice.textureID);
    };
    notices->ShowNotices(std::move(all), 0);
  }
  void OnClickClose() { CloseClick(); }
};
COMPONENT(UIAnnouncement, UIPanelCtrlBase, OnClickClose);
PANEL(UIAnnouncement, UIPanelDefine::Announcement);
