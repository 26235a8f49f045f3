#include "commerce/gifts/gift_bag.h"
#include "commerce/ids.h"
#include "commerce/payment/charge_data_center.h"
#include "player/functions.h"
#include "staticdata/static_data_center.h"
#include "ui/awards.h"
#include "ui/ids.h"
#include "ui/panel.h"

// The gift for a player's first purchase.
class UIFirstRechargePanel : public UIPanelCtrlBase {
 public:
  CHILD(AwardGridCtrl, awardGrid);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    awardGrid->ShowAwards(InGiftBag(StaticDataCenter::GetConstVO()->commerce.firstRecharge));
    Follow(EmDataType::FIRST_RECHARGE_DATA, &UIFirstRechargePanel::UpdateFirstRechargeInfo);
    ChargeCGMessage::CG_Open_First_Charge(false);
  }
  void OnGotoRechargePanelClick() {
    constexpr int recharge = 7;
    CloseClick();
    if (RoleDataCenter::IsFunctionOpenedAndShowTips(recharge))
      UIPanelManagerLocal::instance->OpenPanel(UIPanelDefine::UIRechargePanel);
  }

 private:
  void UpdateFirstRechargeInfo() {
    if (std::exchange(ChargeDataCenter::charge->canPlayFirstRechargeReward, false)) awardGrid->PlayItemIntoBagAnimation();
    if (ChargeDataCenter::GetFirstChargeStatus() == 1) CloseClick();
  }
};
COMPONENT(UIFirstRechargePanel, UIPanelCtrlBase, OnGotoRechargePanelClick);
PANEL(UIFirstRechargePanel, UIPanelDefine::UIFirstRechargePanel);
