#include "commerce/payment/charge_data_center.h"
#include "commerce/payment/ids.h"
#include "core/localization.h"
#include "core/text.h"
#include "net/server_time.h"
#include "player/functions.h"
#include "staticdata/shared/function_ids.h"
#include "ui/ids.h"
#include "ui/panel.h"

using NorvikLocalization::Get;

// A card that pays diamonds each day. Shows its contents, or how long the player's card still runs.
class MonthCardItemCtrl : public Component {
 public:
  CHILD(Label, lblDes);  // diamonds for each day
  CHILD(SceneObject, objchargeNotice);
  CHILD(Label, lblImmediatlyGet);  // diamonds that come at once
  CHILD(SceneObject, objAlreadyGetRewardNotice);
  CHILD(SceneObject, objRemainDays);
  CHILD(Label, lblRemainDays);
  CHILD(SceneObject, btnBuy);
  CHILD(SceneObject, btnContinueBuy);
  CHILD(SceneObject, objAlreadyGetReward);  // replaces the button to buy while the card still runs for long enough
  CHILD(SceneObject, btnGetReward);         // for servers that don't pay out by themselves
  OPTIONAL_CHILD(Label, lblReChargeText);   // the price

  void SetInfo(Row<ChargeTemplateVO> product, const MonthCardInfo* state) {
    product_ = product;
    lblDes->SetText(product->monthCardDailyGet);
    lblImmediatlyGet->SetText(Get("MonthCard_Charge_Get_Coin", product->awardNum));
    if (lblReChargeText) lblReChargeText->SetText(ChargeDataCenter::PriceOf(*product));
    bool runs = state && state->status == 1;
    int64_t days = runs ? (state->endTime - SystemDataCenter::Now()) / day : 0, whole = WholeTerm();
    lblRemainDays->SetText(Get("MonthCard_remain{0}Days", days));
    for (auto* shown : {objAlreadyGetRewardNotice.Get(), objRemainDays.Get()}) shown->SetActive(runs);
    for (auto* offered : {btnBuy.Get(), objchargeNotice.Get()}) offered->SetActive(!runs);
    btnContinueBuy->SetActive(runs && whole > 0 && days < whole);
    objAlreadyGetReward->SetActive(runs && whole > 0 && days >= whole);
    btnGetReward->SetActive(false);
  }
  void OnBtnRechargeClick() {
    if (RoleDataCenter::IsFunctionOpenedAndShowTips(Functions::Recharge)) OpenPanel(UIPanelDefine::UIRechargePanel);
  }
  void OnBtnGetRewardClick() {
    if (product_) MonthCardCGMessage::CG_Get_MonthCard(product_->ID, true);
  }

 private:
  static constexpr int64_t day = 86'400'000;
  int WholeTerm() const {  // days; only the usual cards are renewed
    using enum EmMonthCardType;
    return product_->isMonthCard == GeneralMonthCardType ? 30 : product_->isMonthCard == GeneralWeekCardType ? 7 : 0;
  }
  Row<ChargeTemplateVO> product_;
};
COMPONENT(MonthCardItemCtrl, Component, OnBtnRechargeClick, OnBtnGetRewardClick);

// The first two cards of this build. Only links open this screen.
class UIMonthCardPanel : public UIPanelCtrlBase {
 public:
  CHILD(MonthCardItemCtrl, monthcardCtrl25);
  CHILD(MonthCardItemCtrl, monthcardCtrl50);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    UpdateMonthCard();
    Follow(EmDataType::MONTH_CARD_DATA, &UIMonthCardPanel::UpdateMonthCard, false);
  }

 private:
  void UpdateMonthCard() {
    auto cards = ChargeDataCenter::GetChargeStatusTempData();
    std::erase_if(cards, [](auto& product) { return product->isMonthCard == EmMonthCardType::Null; });
    size_t place = 0;
    for (auto* shown : {monthcardCtrl25.Get(), monthcardCtrl50.Get()}) {
      shown->Owner().SetActive(place < cards.size());
      if (place < cards.size()) shown->SetInfo(cards[place], ChargeDataCenter::GetMonthCardInfo(cards[place]->statusID));
      ++place;
    }
  }
};
COMPONENT(UIMonthCardPanel, UIPanelCtrlBase);
PANEL(UIMonthCardPanel, UIPanelDefine::MonthCardPanel);
