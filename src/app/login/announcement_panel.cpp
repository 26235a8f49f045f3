#include "app/ids.h"
#include "app/login/notice_list.h"
#include "core/analytics.h"
#include "ui/images.h"
#include "ui/panel.h"

// Shows the operators' notices, with the first one unfolded. Opened with their text, or without arguments to show the last ones
// again.
class UIAnnouncement : public UIPanelCtrlBase {
 public:
  CHILD(UINoticeListCtrl, notices);
  CHILD(UITextureCtrl, textureImage);  // the picture of the selected notice, if it has one
  void _OnOpen(const Args& args) override {
    isNews_ = !args.empty();
    SivaroSDK::SendAnalyticsEvt(isNews_ ? SivaroSDK::NoticesOpen : SivaroSDK::OldNoticesOpen);
    if (!isNews_ && isFilled_) return;  // shown again as the player left it
    auto all = NoticeInfo::Read(isNews_ ? args.Get<std::string>(0) : GameSettingData::AnnouncementSave.value_or(""));
    if (all.empty()) return Log::Info("no notice");
    isFilled_ = true;
    notices->selected = [picture = textureImage](const NoticeInfo& notice) {
      if (notice.textureID > 0) picture->SetTexture(notice.textureID);
    };
    notices->ShowNotices(std::move(all), 0);
  }
  void OnClickClose() {
    SivaroSDK::SendAnalyticsEvt(isNews_ ? SivaroSDK::NoticesClose : SivaroSDK::OldNoticesClose);
    CloseClick();
  }

 private:
  bool isNews_ = false, isFilled_ = false;
};
COMPONENT(UIAnnouncement, UIPanelCtrlBase, OnClickClose);
PANEL(UIAnnouncement, UIPanelDefine::Announcement);
