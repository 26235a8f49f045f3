/*
 * Shows the items of the first-purchase gift and leads the player to the recharge screen, or asks
 * the server for the gift. When FIRST_RECHARGE_DATA comes, the panel reads the state anew from
 * ChargeDataCenter, plays the animation if one is due, and adapts its buttons or closes.
 */
#include "commerce/gifts/gift_bag.h"
#include "commerce/ids.h"
#include "commerce/payment/charge_data_center.h"
#include "player/functions.h"
#include "pve/campaign/ids.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/static_data_center.h"
#include "ui/awards.h"
#include "ui/ids.h"
#include "ui/panel.h"
#include "ui/panel_gate.h"

// The gift for a player's first purchase.
class UIFirstRechargePanel : public UIPanelCtrlBase {
 public:
  CHILD(AwardGridCtrl, awardGrid);
  OPTIONAL_CHILD(SceneObject, btnRecharge);
  OPTIONAL_CHILD(SceneObject, btnGetGiftBag);  // for servers that don't give the gift by themselves

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    awardGrid->ShowAwards(InGiftBag(StaticDataCenter::GetConstVO()->commerce.firstRecharge));
    Follow(EmDataType::FIRST_RECHARGE_DATA, &UIFirstRechargePanel::UpdateFirstRechargeInfo);
  }
  void OnGetGiftBagClick() { ChargeCGMessage::CG_Charge_First_Draw(true); }
  void OnGotoRechargePanelClick() {
    // Closes first, so the panel goes away even if the function check then refuses.
    CloseClick();
    if (RoleDataCenter::IsFunctionOpenedAndShowTips(Functions::Recharge)) OpenPanel(UIPanelDefine::UIRechargePanel);
  }

 private:
  void UpdateFirstRechargeInfo() {
    // The flag is cleared before the animation starts, so one reward is animated once however many
    // updates follow.
    if (ChargeDataCenter::charge->canPlayFirstRechargeReward) {
      ChargeDataCenter::charge->canPlayFirstRechargeReward = false;
      awardGrid->PlayItemIntoBagAnimation();
    }
    int status = ChargeDataCenter::GetFirstChargeStatus();
    // A layout may lack either button, hence the null checks.
    if (status == 0 && btnRecharge) btnRecharge->SetActive(true);
    if (status == 0 && btnGetGiftBag) btnGetGiftBag->SetActive(false);
    if (status == 1) CloseClick();
  }
};
COMPONENT(UIFirstRechargePanel, UIPanelCtrlBase, OnGotoRechargePanelClick, OnGetGiftBagClick);
PANEL(UIFirstRechargePanel, UIPanelDefine::UIFirstRechargePanel);
BELONGS_TO(UIPanelDefine::UIFirstRechargePanel, Functions::FirstRecharge);
