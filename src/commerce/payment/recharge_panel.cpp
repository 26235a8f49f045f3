/*
 * Shows the panels where diamonds and cards are bought for money. The main panel takes the
 * products from ChargeDataCenter, drops those that this player may not see, ranks the rest and
 * gives them to a grid; its cells pass a tapped product on to the choice of ways to pay. The list
 * is built again when the followed player, card or first-recharge data changes. A second panel
 * shows another set of products, whose cells call RechargeManager directly. The last one carries
 * the player's own answer about a payment back to RechargeManager.
 */
#include "commerce/ids.h"
#include "commerce/payment/charge_data_center.h"
#include "commerce/payment/ids.h"
#include "commerce/payment/recharge_manager.h"
#include "commerce/vip/vip_page.h"
#include "core/localization.h"
#include "core/text.h"
#include "player/functions.h"
#include "player/role_data_center.h"
#include "player/vip_messages.h"
#include "pve/campaign/ids.h"
#include "staticdata/shared/function_ids.h"
#include "ui/ask_until_told.h"
#include "ui/countdown.h"
#include "ui/help_panel.h"
#include "ui/ids.h"
#include "ui/panel_gate.h"
#include "ui/super_grid.h"
#include "ui/tabs.h"

using NorvikLocalization::Get;
using namespace ChargeDataCenter;

// What is sold for money: diamonds, and cards that pay out each day.
class RechargeItemCtrl : public UISuperGridCell<Row<ChargeTemplateVO>> {
 public:
  CHILD(UIImageCtrl, imgIcon);
  CHILD(Label, lblName);
  CHILD(Label, lblDes);
  CHILD(Label, lblPrice);
  CHILD(Label, vipExpNum);
  CHILD(UICountDownTimer, countDownCtrl);  // the rest of a running card's time
  CHILD(SceneObject, helpObj);

  void Show() override {
    bool isCard = data->isMonthCard != EmMonthCardType::Null;
    imgIcon->SetImage(data->iconID);
    lblName->SetText(Get(data->nameLangId));
    lblPrice->SetText(PriceOf(*data));
    // The points are left blank until the VIP function is open for this player.
    vipExpNum->SetText(RoleDataCenter::IsFunctionOpened(Functions::Vip) ? Get("Charge_VipPoints", data->getVIPExp) : "");
    bool isForever = data->isMonthCard == EmMonthCardType::ForeverCardType;  // it pays without an end, so there is no total
    // A card that ends shows everything it pays: with awardNum 300 and monthCardDailyGet 100, a
    // month card gives 300 + 100 * 30 = 3300, and a general week card 300 + 100 * 7 = 1000.
    // Diamonds show notFirstGive if it is above 0, and otherwise no text.
    lblDes->SetText(isForever ? Get("MonthCard_Charge_Get_Coin", Green(data->awardNum))
                    : isCard
                        ? Get("MonthCard_Charge_Total_Get{0}Diamond", Green(data->awardNum + data->monthCardDailyGet * Days()))
                    : data->notFirstGive > 0 ? Get("Charge_Return_Extra{0}Diamond", Green(data->notFirstGive))
                                             : "");
    helpObj->SetActive(isCard);
    // The end stays 0 for diamonds and for the forever card, which hides the countdown. CardEndOf
    // is asked only about cards that can run out.
    auto end = isCard && !isForever ? CardEndOf(*data) : 0;
    countDownCtrl->Owner().SetActive(end > 0);
    countDownCtrl->SetShowTimeFunc(CardTimeText);
    if (end > 0) countDownCtrl->CountDownTo(end);
  }
  void OnBtnRechargeOrGetAwardClick() { ChooseWayToCharge(data); }
  // Some servers have a help text for each card.
  void OnClickHelp() {
    // A lookup that gives back the key itself means that there is no text of that name, so the
    // general card text with its three numbers is used.
    std::string key = Str("Charge_Help_", data->ID), own = Get(key);
    if (own != key) return UIHelpPanel::Show(own);
    UIHelpPanel::Show(Get("Charge_Help_Card", data->awardNum, data->monthCardDailyGet, Days()));
  }

 private:
  static std::string Green(int number) { return Str("[5eff19]", number, "[-]"); }
  // Each kind except the general week card counts as 30 days. The total on the cell and the help
  // text both use this number, so they agree.
  int Days() const { return KindOf(*data) == EmMonthCardType::GeneralWeekCardType ? 7 : 30; }
};
COMPONENT(RechargeItemCtrl, UISuperGridItemCtrl, OnBtnRechargeOrGetAwardClick, OnClickHelp);

// Cards before diamonds.
static std::vector<Row<ChargeTemplateVO>> Rank(std::vector<Row<ChargeTemplateVO>> products) {
  // The card type is negated, so higher enum values come first, and within a type the ID rises.
  // Types 2, 0, 2 with the IDs 5, 1, 3 end up as the IDs 3, 5, 1. Cards come before diamonds only
  // as long as Null is the lowest value of EmMonthCardType.
  std::ranges::stable_sort(products, [](auto& a, auto& b) {
    return std::tuple(-static_cast<int>(a->isMonthCard), a->ID) < std::tuple(-static_cast<int>(b->isMonthCard), b->ID);
  });
  return products;
}

// Opened with a tab, and the VIP level to show there.
class UIRechargePanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, titleSprite);
  CHILD(UITabCtrl, tabCtrl);
  CHILD(SceneObject, rechargeTab);
  CHILD(UISuperGrid, gridCharge);
  TEMPLATE(RechargeItemCtrl, chargeItem);
  CHILD(UIVipPage, vipPage);
  CHILD(VipScoreCtrl, vipScoreCtrl);
  CHILD(SceneObject, firstRechargeBtn);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    constexpr int privileges = 1, gifts = 2;  // tabs that links name; both stand for the VIP page
    bool hasVip = RoleDataCenter::IsFunctionOpened(Functions::Vip);
    vipScoreCtrl->Owner().SetActive(hasVip);
    tabCtrl->Owner().SetActive(hasVip);
    gridCharge->StartAnew();
    int own = RoleDataCenter::Info().vipLv, wanted = args.Get<int>(0);
    // A level given as the second argument wins. Without it, a player at VIP 0 begins at 0 for the
    // gifts and at 1 otherwise, while a player at VIP 4 begins at 4 in both cases.
    vipPage->Begin(args.size() > 1 ? args.Get<int>(1) : wanted == gifts ? own : std::max(own, 1));  // VIP 0 has no privileges
    // The order matters: OnTabSelected takes index 0 as the recharge tab, and the constant for
    // privileges doubles as the index of the VIP page.
    tabCtrl->SetTabs({{Get("D_Function_recharge"), rechargeTab}, {Get("D_Function_vip"), &vipPage->Owner()}});
    // There is no tab with index 2, so a link to the gifts is turned into index 1. Without the VIP
    // function a link to either ends on the recharge tab.
    tabCtrl->SelectTab(hasVip && (wanted == privileges || wanted == gifts) ? privileges : 0);
    Follow(EmDataType::PLAYERINFO, &UIRechargePanel::UpdateRecharge);
    Follow(EmDataType::MONTH_CARD_DATA, &UIRechargePanel::UpdateRecharge);
    Follow(EmDataType::FIRST_RECHARGE_DATA, &UIRechargePanel::UpdateRecharge);
    Follow(EmDataType::FIRST_RECHARGE_DOUBLE_DATA, &UIRechargePanel::UpdateRecharge, false);
    AskUntilTold(*this, [] { return VipCGMessage::CG_Show_VipDailyGift(true); });
  }
  void OnTabSelected(int index) { titleSprite->SetText(Get(index == 0 ? "D_Function_recharge" : "D_Function_vip")); }
  void OnFirstRechargeClick() { OpenPanel(UIPanelDefine::UIFirstRechargePanel); }

 private:
  void UpdateRecharge() {
    constexpr int hidden = 1, nobody = 99;
    vipScoreCtrl->SetData();
    // The button needs both the open function and a first-charge status of 0.
    firstRechargeBtn->SetActive(RoleDataCenter::IsFunctionOpened(Functions::FirstRecharge) && GetFirstChargeStatus() == 0);
    std::vector<Row<ChargeTemplateVO>> products;
    for (auto& product : GetChargeStatusTempData()) {
      // The player's level is capped at 99, so a vipLimit of 100 or more hides a product from
      // everyone. A limit of 5 shows it from VIP 5 on.
      if (product->chargeType == hidden || product->vipLimit > std::min(nobody, RoleDataCenter::Info().vipLv)) continue;
      // Diamonds need no further check, but a card must also be on offer now.
      if (product->isMonthCard == EmMonthCardType::Null || IsOffered(product)) products.push_back(product);
    }
    gridCharge->SetInfoList(Rank(std::move(products)), chargeItem);
  }
  // The first check withholds every card, even the forever card, which otherwise is always
  // offered.
  static bool IsOffered(Row<ChargeTemplateVO> card) {
    if (FunctionOpenMgr::hideInReview) return false;
    // There may be no offered card, hence the null check. Cards are compared by type and not by
    // ID, so each product of the offered type passes.
    auto isLike = [card](auto offered) { return offered && offered->isMonthCard == card->isMonthCard; };
    return card->isMonthCard == EmMonthCardType::ForeverCardType || isLike(GetOfferedCard(Card::Month)) ||
           isLike(GetOfferedCard(Card::Week));
  }
};
COMPONENT(UIRechargePanel, UIPanelCtrlBase, OnTabSelected, OnFirstRechargeClick);
PANEL(UIRechargePanel, UIPanelDefine::UIRechargePanel);
BELONGS_TO(UIPanelDefine::UIRechargePanel, Functions::Recharge);

// A product that is bought at once, without a choice of ways to pay.
class UITempRechargeItemCtrl : public UISuperGridCell<Row<ChargeTemplateVO>> {
 public:
  CHILD(Label, lblDes);

  void Show() override { lblDes->SetText(Get("Charge_DiamondNumber", data->awardNum)); }
  void OnBtnRechargeClick() { RechargeManager::SDKRecharge(data); }
};
COMPONENT(UITempRechargeItemCtrl, UISuperGridItemCtrl, OnBtnRechargeClick);

// Hidden products, which only the credits lead to.
class UITempRechargePanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, gridCharge);
  TEMPLATE(UITempRechargeItemCtrl, chargeItem);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // This list skips the checks on chargeType and VIP level that the main panel makes.
    gridCharge->SetInfoList(Rank(GetChargeStatusTempData(TempAppId)), chargeItem);
  }
};
COMPONENT(UITempRechargePanel, UIPanelCtrlBase);
PANEL(UITempRechargePanel, UIPanelDefine::UITempRechargePanel);

// Asks the player whether the payment succeeded, if no shop reports it.
class RechargeResultPanel : public UIPanelCtrlBase {
 public:
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    isMembership_ = args.Get<bool>(0);
  }
  // For a membership a yes only closes the panel, since RechargeManager has no order to mark as
  // paid. Otherwise the text passed on merely stands in for a shop's report.
  void OnSuccessBtnClick() {
    CloseClick();
    if (!isMembership_) RechargeManager::OnBuySuccess("the player says so");
  }
  void OnFailBtnClick() { CloseClick(); }  // the order is kept, as the payment may still arrive

 private:
  bool isMembership_ = false;  // the purchase is a membership, which the game hall sells
};
COMPONENT(RechargeResultPanel, UIPanelCtrlBase, OnSuccessBtnClick, OnFailBtnClick);
PANEL(RechargeResultPanel, UIPanelDefine::RECHRGERESULTPANEL);
