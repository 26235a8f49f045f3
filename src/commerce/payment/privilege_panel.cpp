/*
 * Shows the month card, the week card and the growth fund on one screen and starts their purchase.
 * Each part has a Refresh that rebuilds it from the data centers and the static data.
 * PrivilegePanel decides when: card data refreshes both cards, and fund or player data refreshes
 * the fund. A buy button only hands the product to ChooseWayToCharge; the screen itself changes
 * later, when an event reports new data.
 */
#include "commerce/payment/charge_data_center.h"
#include "commerce/payment/growth_fund.h"
#include "commerce/payment/ids.h"
#include "core/analytics.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "net/server_time.h"
#include "player/functions.h"
#include "player/role_data_center.h"
#include "staticdata/commerce/gifts.h"
#include "staticdata/shared/function_ids.h"
#include "ui/ask_until_told.h"
#include "ui/countdown.h"
#include "ui/ids.h"
#include "ui/panel.h"
#include "ui/panel_gate.h"
#include "ui/red_points.h"

using NorvikLocalization::Get;
using namespace ChargeDataCenter;

// Lit once a day if the player has neither a card nor the growth fund.
static const RedPointRule offerDot("MainCityPrivilegeNoBuy", {EmDataType::MONTH_CARD_DATA, EmDataType::GROWTHFUND_SHOW},
                                   [] {
                                     // Goes by the end time alone, so a card that has run out
                                     // counts as none even while it is still in the list.
                                     auto runs = [](auto& card) { return card.endTime > SystemDataCenter::Now(); };
                                     return !GrowthFundDataCenter::fund->IsActive &&
                                            std::ranges::none_of(charge->monthCardList, runs);
                                   },
                                   {.seenIn = UIPanelDefine::UIMonthCardPanel, .shownAt = "mainCityPriviligeTimeRp"});

// A month or week card: what it gives at once and each day, and how long the player's own still runs.
class PrivilegeCtrl_MonthWeek : public Component {
 public:
  SETTING(Card, card, Card::Month);
  CHILD(Label, TitleLab);
  CHILD(Label, TitleLab1);  // caption of what comes at once
  CHILD(Label, TitleLab2);  // caption of what comes each day
  CHILD(AwardGridCtrl, awardCtrlUp);
  CHILD(AwardGridCtrl, awardCtrlDown);
  CHILD(Label, specialPrice);               // the usual price, while the cheaper first card is offered
  OPTIONAL_CHILD(SceneObject, specialObj);  // marks the cheaper first card
  CHILD(Label, GoBtnLab);
  CHILD(UICountDownTimer, countDownCtrl);

  void Refresh() {
    // Fetched again at each refresh, since the offer can change from the cheaper first card to the
    // usual one. OnClickGo buys what was fetched last.
    charge_ = GetOfferedCard(card);
    Owner().SetActive(bool(charge_));  // not every build sells it
    if (!charge_) return;
    using namespace ItemKinds;
    TitleLab->SetText(Get(charge_->nameLangId));
    TitleLab1->SetText(Get("MonthCard_Charge_Get_Coin", charge_->awardNum));
    TitleLab2->SetText(Get("MonthCard_complimentary"));
    awardCtrlUp->ShowAwards({{ActivityDiamond, 0, charge_->awardNum}, {ActivityVipnumber, 0, charge_->getVIPExp}});
    awardCtrlDown->ShowAwards({{ActivityDiamond, 0, charge_->monthCardDailyGet}});
    GoBtnLab->SetText(PriceOf(*charge_));
    auto end = CardEndOf(*charge_);
    // The usual price appears beside the offer only if the card has no end time, there is a record
    // of this product, and the product isn't the usual one itself.
    auto usual = end == 0 && GetMonthCardInfo(charge_->statusID) ? Usual() : nullptr;
    specialPrice->SetText(usual ? "[s]" + PriceOf(*usual) + "[/s]" : "");
    if (specialObj) specialObj->SetActive(bool(usual));
    countDownCtrl->Owner().SetActive(end > 0);
    countDownCtrl->SetShowTimeFunc(CardTimeText);
    if (end > 0) countDownCtrl->CountDownTo(end);
  }
  void OnClickGo() { ChooseWayToCharge(charge_); }

 private:
  // Null if the offered product already is the usual card of its kind; otherwise the product of
  // that kind, whose price Refresh shows struck through.
  Row<ChargeTemplateVO> Usual() const {
    auto type = KindOf(*charge_);
    return type == charge_->isMonthCard ? nullptr : GetChargeTemplateVOByMonthCardType(type);
  }
  Row<ChargeTemplateVO> charge_;
};
COMPONENT(PrivilegeCtrl_MonthWeek, Component, OnClickGo);

// The growth fund's part: its steps, its price and the VIP level it asks for. Both the fund's row
// and the product named by its statusID can be missing, so each use of them is guarded.
class PrivilegeCtrl_GrowthFund : public Component {
 public:
  CHILD(UISuperGrid, grid);
  TEMPLATE(UIGrowthFundItemDetail, fundItem);
  CHILD(Button, buyBtn);
  CHILD(Label, buyBtnText);
  CHILD(Label, limitVipLab);
  CHILD(Label, vipExpLab);

  void Refresh() {
    grid->SetInfoList(GrowthFundDataCenter::GetGrowthFundList(), fundItem);
    auto row = GrowthFundTemplateVODataCenter::GetTemplateVO(1, true);
    auto product = row ? GetChargeTemplateVOByStatus(row->statusID) : nullptr;
    auto& fund = *GrowthFundDataCenter::fund;
    bool isAllowed = row && RoleDataCenter::Info().vipLv >= row->vipLv, isActive = fund.IsActive;
    buyBtn->Owner().SetActive(isAllowed);
    // Until the server has told the state, IsActive is false merely by default. isTold keeps the
    // button off meanwhile, so that a fund already bought isn't offered again.
    buyBtn->SetInteractable(fund.isTold && !isActive);
    if (product) buyBtnText->SetText(isActive ? Get("Shop_Bought") : PriceOf(*product));
    vipExpLab->SetText(product && isAllowed ? Get("VIP_VipAddExp", product->getVIPExp) : "");
    // Filled only if the VIP level is too low; row is tested before its vipLv is read.
    limitVipLab->SetText(isAllowed || !row ? "" : Get("growth_vip_limit", row->vipLv));
  }
  void OnChargeBtnClick() {
    if (RoleDataCenter::IsFunctionOpenedAndShowTips(Functions::Recharge)) OpenPanel(UIPanelDefine::UIRechargePanel);
  }
  void OnBuyBtnClick() {
    auto row = GrowthFundTemplateVODataCenter::GetTemplateVO(1, true);
    if (!row) return;
    // Refresh already hides the button below this level; the press checks it again with the
    // current values.
    if (RoleDataCenter::Info().vipLv < row->vipLv) return Tip("GrowthFund_vip_less");
    auto product = GetChargeTemplateVOByStatus(row->statusID);
    if (!product) return UIPopTipsManager::PopText(Str("Can't find charge statusID:", row->statusID));
    ChooseWayToCharge(product);
  }
};
COMPONENT(PrivilegeCtrl_GrowthFund, Component, OnBuyBtnClick, OnChargeBtnClick);

// Purchases that pay out over a long time: the two cards and the growth fund.
class PrivilegePanel : public UIPanelCtrlBase {
 public:
  CHILD(PrivilegeCtrl_MonthWeek, month);
  CHILD(PrivilegeCtrl_MonthWeek, week);
  CHILD(PrivilegeCtrl_GrowthFund, growthFund);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    growthFund->grid->StartAnew();
    UpdateRecharge();
    Follow(EmDataType::MONTH_CARD_DATA, &PrivilegePanel::UpdateRecharge);
    Follow(EmDataType::GROWTHFUND_SHOW, &PrivilegePanel::UpdateFund, false);
    // The fund part depends on the role level and the VIP level, so player data refreshes it too.
    Follow(EmDataType::PLAYERINFO, &PrivilegePanel::UpdateFund);
    // The fund may have been bought meanwhile.
    AskUntilTold(*this, [] { return LevelupfundCGMessage::CG_Show_LevelUpFund(true); });
    constexpr int pages[] = {58, 59, 60};  // numbers of the three parts for the analytics; all are visible at once
    for (int spot : pages) SivaroSDK::SendAnalyticsEvt(spot);
  }

 private:
  void UpdateRecharge() {
    month->Refresh();
    week->Refresh();
  }
  void UpdateFund() { growthFund->Refresh(); }
};
COMPONENT(PrivilegePanel, UIPanelCtrlBase);
// Both screen ids open this one class, so a link to either shows all three parts; each id is tied
// to its own function below.
PANEL(PrivilegePanel, UIPanelDefine::UIMonthCardPanel, UIPanelDefine::UIGrowthFundPanel);
BELONGS_TO(UIPanelDefine::UIMonthCardPanel, Functions::Privilege);
BELONGS_TO(UIPanelDefine::UIGrowthFundPanel, Functions::GrowthFund);
