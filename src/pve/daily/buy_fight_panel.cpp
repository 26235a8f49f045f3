#include "core/localization.h"
#include "core/text.h"
#include "player/role_data_center.h"
#include "player/vip_widgets.h"
#include "pve/daily/ids.h"
#include "ui/ids.h"
#include "ui/panel.h"
#include "ui/purse.h"

using NorvikLocalization::Get;

// Sells one more daily fight for diamonds. Opened with the price, how many fights can still be bought today, how many a day
// allows, and the function that buys one.
class UIDailyByChallege : public UIPanelCtrlBase {
 public:
  CHILD(Label, noticeLeft);
  CHILD(Label, noticeRight);
  CHILD(UIVIPCtrl, vipCtrl);
  CHILD(Label, vipTimesLabel);
  CHILD(VipPrivilegeTipCtrl, vipPrivilegeTipCtrl);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    costNum_ = args.Get<int>(0);
    buy_ = args.Get<std::function<void()>>(3);
    noticeLeft->SetText(Get("DialyBuyChallegeNoticeLeft", costNum_));
    noticeRight->SetText(Get("DialyBuyChallegeNoticeRight"));
    vip_ = RoleDataCenter::Info().vipLv;
    vipCtrl->SetVIP(vip_);
    vipTimesLabel->SetText(Get("daily_buy_challege_times", args.Get<int>(1), args.Get<int>(2)));
    vipPrivilegeTipCtrl->SetCtrl();
    Follow(EmDataType::PLAYERINFO, &UIDailyByChallege::OnPlayerInfo, false);
  }
  void OnOkClick() {
    if (CanPay({ItemKinds::Diamond, 0, costNum_})) buy_();
    CloseClick();
  }

 private:
  // Another VIP level changes the numbers that are shown here, so the screen closes.
  void OnPlayerInfo() {
    if (RoleDataCenter::Info().vipLv != vip_) CloseClick();
  }
  int costNum_ = 0, vip_ = 0;
  std::function<void()> buy_;
};
COMPONENT(UIDailyByChallege, UIPanelCtrlBase, OnOkClick);
PANEL(UIDailyByChallege, UIPanelDefine::DailyBuyChallege);
