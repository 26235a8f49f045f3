/*
 * Shows a timed offer with its awards, its countdown and the button that fits its status.
 * ShowBestSellInfo does all the drawing from the state in ChargeDataCenter, and it runs on
 * opening, on news of the offer or its reward, and when the countdown ends. The buttons change
 * nothing on the screen themselves: they open the recharge panel or send a request, and the screen
 * follows the data.
 */
#include "battle/hud/ids.h"
#include "battle/hud/result_panel.h"
#include "commerce/payment/charge_data_center.h"
#include "commerce/payment/ids.h"
#include "core/localization.h"
#include "core/text.h"
#include "staticdata/commerce/shops.h"
#include "ui/awards.h"
#include "ui/countdown.h"
#include "ui/ids.h"
#include "ui/panel.h"

// An offer for a few hours. Players who buy anything for money in this time can take its reward.
class UIBestSellPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, lblChargeTitle);
  CHILD(Label, lblExtraValue);
  CHILD(AwardGridCtrl, awardGrid);
  CHILD(UICountDownTimer, countDownTimer);
  CHILD(SceneObject, btnCharge);
  CHILD(SceneObject, btnGetReward);
  OPTIONAL_CHILD(SceneObject, btnClose);  // shown once the offer is over

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    ShowBestSellInfo();
    Follow(EmDataType::BESTSELLINFO, &UIBestSellPanel::ShowBestSellInfo);
    Follow(EmDataType::BESTSELLREWARD, &UIBestSellPanel::ShowBestSellInfo, false);
  }
  void OnBtnChargeClicked() { OpenPanel(UIPanelDefine::UIRechargePanel); }
  void OnBtnGetRewardClicked() { ChargeCGMessage::CG_Get_SeckillReward(true); }

 private:
  void ShowBestSellInfo() {
    enum { AlreadyOpen = 1, Completed };
    auto& offer = ChargeDataCenter::charge->bestSellData;
    // Once the reward is taken, the status is 3 and this is false, just as when the time is up.
    // Both buttons then hide and btnClose appears.
    bool runs = ChargeDataCenter::IsFitToShowBestSellOpen();
    btnCharge->SetActive(runs && offer.status == AlreadyOpen);
    btnGetReward->SetActive(runs && offer.status == Completed);
    if (btnClose) btnClose->SetActive(!runs);
    countDownTimer->Owner().SetActive(runs);
    countDownTimer->SetShowTimeFunc(TimeWithDays);
    // At the end of the countdown this method runs again. With no time left, it hides the timer
    // instead of starting it anew.
    if (runs)
      countDownTimer->StartCountDown(ChargeDataCenter::GetBestSellRemainTime(), Bound(this, &UIBestSellPanel::ShowBestSellInfo));
    // An id of -1 means that there is no offer, so the table isn't asked. Buttons and timer are
    // already set by then, and only the texts and awards stay as they were.
    auto row = offer.seckillid == -1 ? nullptr : SaleListDataCenter::GetTemplateVO(offer.seckillid, true);
    if (!row) return;
    lblChargeTitle->SetText(NorvikLocalization::Get("BestSell_GetOwn_Worth", row->chargeAward));
    lblExtraValue->SetText(NorvikLocalization::Get("BestSell_Extra_Worth", row->priceID));
    constexpr float apart = 0.1f;  // seconds from one to the next
    awardGrid->ShowAwards(row->items, false, apart);
  }
};
COMPONENT(UIBestSellPanel, UIPanelCtrlBase, OnBtnChargeClicked, OnBtnGetRewardClicked);
PANEL(UIBestSellPanel, UIPanelDefine::BestSellPanel);
ANSWERS(FbJieSuanWinUIPanel::hasOffer, ChargeDataCenter::IsFitToShowBestSellOpen);
