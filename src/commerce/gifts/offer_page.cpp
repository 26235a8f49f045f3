#include "commerce/activity/activity_requests.h"
#include "commerce/activity/activity_views.h"
#include "commerce/payment/charge_data_center.h"
#include "core/bounds.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "net/server_time.h"
#include "staticdata/commerce/gifts.h"
#include "ui/ask_until_told.h"
#include "ui/purse.h"

using NorvikLocalization::Get;

struct ActivityOffer {
  Rewards rewards;
  int left = 0;
  bool isDaily = false;  // `left` counts for today only
  bool isRunning = true;
  std::string note;
  Row<ChargeTemplateVO> product = nullptr;  // set if the offer costs money
  RewardSlot price;                         // otherwise the price in a currency or in items
  int exchangeId = 0;
  int giftId = 0;
  int64_t ends = 0;
  std::string praise;  // what makes the offer a good one
  int openLevel = 0;
  int order = 0;
  OperationActivityPtr activity;  // the activity that sells it
  std::string vipPoints;          // VIP points that the purchase brings
};
class OperationLimitRechargeItem : public UISuperGridCell<ActivityOffer> {
 public:
  CHILD(AwardGridCtrl, gridCtrl);
  CHILD(Label, itemNameLab);  // for exchanges
  CHILD(Label, limitBuyTimesLab);
  CHILD(Label, vipexpLab);
  CHILD(SceneObject, objTips);  // shown if the limit starts again each day
  CHILD(Button, buyBtn);
  CHILD(Label, buyBtnText);
  CHILD(UIIconCtrl, moneyIcon);
  CHILD(SceneObject, overFlowObj);
  CHILD(Label, overFlowLab);
  void Show() override {
    gridCtrl->ShowAwards(data.rewards);
    bool isNamed = data.exchangeId != 0 && data.rewards.size() == 1;
    itemNameLab->SetText(isNamed ? GetCommonItemInfo(data.rewards[0]).myName : "");
    limitBuyTimesLab->SetText(Get("LimitBuyTimes", data.left));
    objTips->SetActive(data.isDaily);
    vipexpLab->SetText(data.note);
    overFlowObj->SetActive(!data.praise.empty());
    overFlowLab->SetText(data.praise);
    buyBtn->SetInteractable(data.left > 0 && data.isRunning);
    buyBtn->interactable = true;  // a tap on the grey button tells the reason
    buyBtnText->SetText(data.product ? ChargeDataCenter::PriceOf(*data.product)
                                     : Get(data.price ? "Activity_Exchange" : "Operation_acitivity_reward"));
    moneyIcon->Owner().SetActive(static_cast<bool>(data.price));
    if (data.price) moneyIcon->SetInfo(data.price.id, data.price.kind, data.price.count);
  }
  void OnBuyBtnClicked() {
    bool isExchange = data.exchangeId != 0;
    if (isExchange && !RoleDataCenter::Has(data.price))
      Tip("HappyYearActivity_BuyEnough");
    else if (data.left <= 0)
      Tip(isExchange ? "HappyYearActivity_ChangeEnough" : "LimitActivity_BuyEnough");
    else if (data.ends <= SystemDataCenter::Now())
      Tip(isExchange ? "HappyYearActivity_OutTime" : "LimitActivity_OutTime");
    else if (data.product)
      ChargeDataCenter::ChooseWayToCharge(data.product);
    else if ((isExchange || data.giftId != 0) && (!data.price || CanPay(data.price)))  // without a price it is free
      (data.giftId != 0 ? ActivityCGMessage::CG_Resident_GiftBuy(data.giftId)
                        : ActivityCGMessage::CG_Exchange_Activity(data.exchangeId))
          .Then([activity = data.activity] { activity->AskForDetail(true); });
  }
};
COMPONENT(OperationLimitRechargeItem, UISuperGridItemCtrl, OnBuyBtnClicked);

// A page of the activity hall that sells things. When its time is over, it asks for the next offers.
class UIOperationLimitRechargePanel : public UIOperationActivityTemplate {
 public:
  CHILD(UISuperGrid, itemsGrid);
  TEMPLATE(OperationLimitRechargeItem, activityItemTemp);
  void Init() override {
    UIOperationActivityTemplate::Init();
    offers = Offers();
    for (auto& offer : offers) offer.activity = activityData;
    std::ranges::stable_sort(offers, {}, &ActivityOffer::order);
    itemsGrid->SetInfoList(offers, activityItemTemp, false, isAnother);
  }

 protected:
  void endTimer() override {
    if (!activityData || !pause_.IsOver()) return;
    pause_ = 10'000;  // the server may not have new offers at once
    AskUntilTold(*this, [this, ended = activityData] { return ended == activityData ? ended->AskForDetail(true) : Asked(); });
  }
  virtual std::vector<ActivityOffer> Offers() const {
    std::vector<ActivityOffer> sold;
    if (auto& detail = activityData->activityItemDetail)
      for (auto& item : detail->activityItemBeanList) {
        auto product = ProductOf(item);
        bool isPlain = item.param == "0";  // the offer has neither note nor praise
        sold.push_back({.rewards = item.itemRewardList,
                        .left = OperationActivityDataCenter::GetLimitNum(item),
                        .note = product && !isPlain ? Get("VIP_VipAddExp", product->getVIPExp) : "",
                        .product = product,
                        .ends = detail->endTime,
                        .praise = isPlain ? "" : item.param});
      }
    return sold;
  }
  static Row<ChargeTemplateVO> ProductOf(const ActivityItemBean& item) {
    return ChargeDataCenter::GetChargeTemplateVOByStatus(MUtils::PraseInt(item.jumpTo, 0));
  }
  std::vector<ActivityOffer> offers;

 private:
  Countdown pause_;
};
COMPONENT(UIOperationLimitRechargePanel, UIOperationActivityTemplate);

// Exchanges for a currency of the activity. The page closes when the activity is over.
class UIOperationHappyYearPanel : public UIOperationLimitRechargePanel {
 public:
  CHILD(UIIconCtrl, consumeItemCtrl);  // the player's amount of the currency
  void Init() override {
    UIOperationLimitRechargePanel::Init();
    consumeItemCtrl->Owner().SetActive(!offers.empty());
    if (!offers.empty()) consumeItemCtrl->SetInfoWithJudge(GetCommonItemInfo(offers[0].price.kind, offers[0].price.id, true));
  }

 protected:
  void endTimer() override { UIOperationActivityTemplate::endTimer(); }
  std::vector<ActivityOffer> Offers() const override {
    std::vector<ActivityOffer> exchanges;
    if (auto& detail = activityData->activityExchangeDetail)
      for (auto& item : detail->exchangeActivityItemList) {
        if (item.afterConsumeList.empty()) continue;
        auto& price = item.afterConsumeList[0];
        constexpr int daily = 1;
        exchanges.push_back({.rewards = item.itemRewardList,
                             .left = item.canExchangeTimes - item.getExchangeTimes,
                             .isDaily = item.resetType == daily,
                             .price = {static_cast<EItemType>(price.rewardKind), price.rewardId, price.rewardCount},
                             .exchangeId = item.itemId,
                             .ends = detail->endTime,
                             .order = item.itemId});
      }
    return exchanges;
  }
};
COMPONENT(UIOperationHappyYearPanel, UIOperationLimitRechargePanel);

// Gifts from the client's tables, for money or for a currency, with a limit for the week or the month.
class UIOperationMonthAndWeekPanel : public UIOperationLimitRechargePanel {
 protected:
  std::vector<ActivityOffer> Offers() const override {
    std::vector<ActivityOffer> gifts;
    if (auto& detail = activityData->activityItemDetail)
      for (auto& item : detail->activityItemBeanList)
        if (auto gift = OfferOf(item)) {
          gift->ends = detail->endTime;
          gifts.push_back(*gift);
        }
    return gifts;
  }
  // Reads a gift from the condition. Each gift has its own end.
  static std::optional<ActivityOffer> OfferOf(const ActivityItemBean& item) {
    enum { Bought, Limit, VipPoints, Ends, ActivityBegins, ActivityEnds, Gift, OpenLevel, Parts };
    auto parts = MUtils::Split(item.progress, "#");
    auto number = [&](int part) { return MUtils::Parse<int64_t>(parts[static_cast<size_t>(part)]).value_or(0); };
    if (std::ssize(parts) <= Gift) return std::nullopt;
    parts.resize(Parts);
    auto gift = GiftsTemplateVODataCenter::GetTemplateVO(static_cast<int>(number(Gift)), true);
    if (!gift) return std::nullopt;
    ActivityOffer offer{
        .rewards = item.itemRewardList, .left = static_cast<int>(number(Limit) - number(Bought)), .ends = number(Ends)};
    offer.isRunning = number(ActivityEnds) > number(ActivityBegins);
    offer.openLevel = static_cast<int>(number(OpenLevel));
    offer.vipPoints = parts[VipPoints];
    offer.order = gift->ID;
    enum { ForMoney = 1, ForCurrency = 2 };
    if (gift->mode == ForCurrency)
      offer.giftId = gift->statusID;
    else
      offer.product = ChargeDataCenter::GetChargeTemplateVOByStatus(gift->statusID);
    if (gift->mode != ForMoney)
      offer.price = {static_cast<EItemType>(gift->coinType), 0, gift->costitemNum};
    else if (offer.product)
      offer.note = Get("VIP_VipAddExp", offer.product->getVIPExp);
    return offer;
  }
};
COMPONENT(UIOperationMonthAndWeekPanel, UIOperationLimitRechargePanel);

// Gifts that certain levels open. The page shows one at a time.
class UIOperationGrowGiftbagTempPanel : public UIOperationMonthAndWeekPanel {
 public:
  void Init() override {
    UIOperationMonthAndWeekPanel::Init();
    auto& name = activityData->activityListData.activityName;
    if (offers.empty()) return titleLabel->SetText(Get(name + "_01"));  // the level isn't known yet
    titleLabel->SetText(Get(name + "_02", offers[0].openLevel));
    countDownTimer->CountDownTo(offers[0].ends, Bound(this, &UIOperationGrowGiftbagTempPanel::endTimer));
  }

 private:
  // The first gift that can be bought. If there is none, the last that was bought, or the last of all.
  std::vector<ActivityOffer> Offers() const override {
    std::optional<ActivityOffer> bought, last;
    if (auto& detail = activityData->activityItemDetail)
      for (auto& item : detail->activityItemBeanList) {
        auto gift = OfferOf(item);
        if (!gift) continue;
        if (gift->giftId == 0) gift->product = ProductOf(item);
        gift->note = gift->price || gift->giftId != 0 ? "" : Get("VIP_VipAddExp", gift->vipPoints);
        gift->ends = OperationActivityDataCenter::EndTimeOf(gift->ends);
        gift->isRunning = gift->ends > SystemDataCenter::Now();
        enum { NotBought = 0, Bought = 1, SoldOut = 4 };
        if (item.rewardState == NotBought && gift->isRunning && gift->left > 0) return {*gift};
        if (item.rewardState == Bought || item.rewardState == SoldOut) bought = gift;
        last = gift;
      }
    if (!last) return {};
    return {bought ? *bought : *last};
  }
};
COMPONENT(UIOperationGrowGiftbagTempPanel, UIOperationMonthAndWeekPanel);
