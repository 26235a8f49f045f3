#include "commerce/activity/activity_requests.h"
#include "commerce/activity/activity_views.h"
#include "commerce/payment/charge_data_center.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "engine/clock.h"
#include "net/server_time.h"
#include "staticdata/commerce/gifts.h"
#include "ui/purse.h"

using NorvikLocalization::Get;

struct ActivityOffer {
  Rewards rewards;
  int left = 0;
  bool isDaily = false;  // they are for today
  bool isRunning = true;
  std::string note;
  Row<ChargeTemplateVO> product = nullptr;  // for money,
  RewardSlot price;                         // or for this
  int exchangeId = 0;
  int giftId = 0;
  int64_t ends = 0;
  std::string praise;  // what is good about it
  int openLevel = 0;
  int order = 0;
};
class OperationLimitRechargeItem : public UISuperGridCell<ActivityOffer> {
 public:
  CHILD(AwardGridCtrl, gridCtrl);
  CHILD(Label, limitBuyTimesLab);
  CHILD(Label, vipexpLab);
  CHILD(Button, buyBtn);
  CHILD(Label, buyBtnText);
  CHILD(UIIconCtrl, moneyIcon);
  CHILD(SceneObject, overFlowObj);
  CHILD(Label, overFlowLab);
  void Show() override {
    gridCtrl->ShowAwards(data.rewards);
    limitBuyTimesLab->SetText(MUtils::Format(Get(data.isDaily ? "OperationActivityExchangeNum" : "LimitBuyTimes"), data.left));
    vipexpLab->SetText(data.note);
    overFlowObj->SetActive(!data.praise.empty());
    overFlowLab->SetText(data.praise);
    buyBtn->SetInteractable(data.left > 0 && data.isRunning);
    buyBtn->interactable = true;  // a tap on the grey one tells why
    buyBtnText->SetText(data.product ? ChargeDataCenter::PriceOf(*data.product) : Get("Activity_Exchange"));
    moneyIcon->Owner().SetActive(static_cast<bool>(data.price));
    if (data.price) moneyIcon->SetInfo(data.price.id, data.price.kind, data.price.count);
  }
  void OnBuyBtnClicked() {
    bool isExchange = data.exchangeId != 0;
    if (isExchange && !RoleDataCenter::Has(data.price))
      UIPopTipsManager::PopText(Get("HappyYearActivity_BuyEnough"));
    else if (data.left <= 0)
      UIPopTipsManager::PopText(Get(isExchange ? "HappyYearActivity_ChangeEnough" : "LimitActivity_BuyEnough"));
    else if (data.ends <= SystemDataCenter::Now())
      UIPopTipsManager::PopText(Get(isExchange ? "HappyYearActivity_OutTime" : "LimitActivity_OutTime"));
    else if (data.product)
      ChargeDataCenter::ChooseWayToCharge(data.product);
    else if (data.price && CanPay(data.price))
      data.giftId != 0 ? ActivityCGMessage::CG_Resident_GiftBuy(data.giftId)
                       : ActivityCGMessage::CG_Exchange_Activity(data.exchangeId);
  }
};
COMPONENT(OperationLimitRechargeItem, UISuperGridItemCtrl, OnBuyBtnClicked);

// A page of the activity hall that sells: some things for money, others for what the event brings.
class UIOperationLimitRechargePanel : public UIOperationActivityTemplate {
 public:
  CHILD(UISuperGrid, itemsGrid);
  TEMPLATE(OperationLimitRechargeItem, activityItemTemp);
  CHILD(UIIconCtrl, consumeItemCtrl);  // what the player has of the event's currency
  void Init() override {
    UIOperationActivityTemplate::Init();
    auto offers = Offers();
    std::ranges::stable_sort(offers, {}, &ActivityOffer::order);
    itemsGrid->SetInfoList(offers, activityItemTemp, false, isAnother);
    bool hasCurrency = !offers.empty() && offers[0].exchangeId != 0;
    consumeItemCtrl->Owner().SetActive(hasCurrency);
    if (hasCurrency) consumeItemCtrl->SetInfoWithJudge(GetCommonItemInfo(offers[0].price.kind, offers[0].price.id, true));
  }

 protected:
  // What is sold begins anew; an exchange is over.
  void endTimer() override {
    if (!activityData) return;
    if (activityData->activityExchangeDetail) return UIOperationActivityTemplate::endTimer();
    constexpr int64_t pause = 10'000;  // should the server know of nothing new yet
    if (Clock::MonotonicMs() < askedAt_ + pause) return;
    askedAt_ = Clock::MonotonicMs();
    activityData->AskForDetail(true);
  }
  virtual std::vector<ActivityOffer> Offers() const {
    std::vector<ActivityOffer> offers;
    if (auto& detail = activityData->activityItemDetail)
      for (auto& item : detail->activityItemBeanList) {
        auto product = ChargeDataCenter::GetChargeTemplateVOByStatus(MUtils::PraseInt(item.jumpTo, 0));
        bool isPlain = item.param == "0";  // nothing is said about it
        offers.push_back({.rewards = item.itemRewardList,
                          .left = product ? OperationActivityDataCenter::GetLimitNum(item) : 0,
                          .note = product && !isPlain ? MUtils::Format(Get("VIP_VipAddExp"), product->getVIPExp) : "",
                          .product = product,
                          .ends = detail->endTime,
                          .praise = isPlain ? "" : item.param});
      }
    if (auto& detail = activityData->activityExchangeDetail)
      for (auto& item : detail->exchangeActivityItemList) {
        if (item.afterConsumeList.empty()) continue;
        auto& price = item.afterConsumeList[0];
        offers.push_back({.rewards = item.itemRewardList,
                          .left = item.canExchangeTimes - item.getExchangeTimes,
                          .isDaily = item.resetType == 1,
                          .price = {static_cast<EItemType>(price.rewardKind), price.rewardId, price.rewardCount},
                          .exchangeId = item.itemId,
                          .ends = detail->endTime,
                          .order = item.itemId});
      }
    return offers;
  }

 private:
  int64_t askedAt_ = 0;
};
COMPONENT(UIOperationLimitRechargePanel, UIOperationActivityTemplate);

// Gifts of the client's own tables, for money or for a currency: so many a week or a month.
class UIOperationMonthAndWeekPanel : public UIOperationLimitRechargePanel {
 protected:
  std::vector<ActivityOffer> Offers() const override {
    std::vector<ActivityOffer> offers;
    if (auto& detail = activityData->activityItemDetail)
      for (auto& item : detail->activityItemBeanList)
        if (auto offer = OfferOf(item)) offers.push_back(*offer);
    return offers;
  }
  static std::optional<ActivityOffer> OfferOf(const ActivityItemBean& item) {
    enum { Bought, Limit, VipPoints, Ends, ActivityBegins, ActivityEnds, Gift, OpenLevel, Parts };
    auto parts = MUtils::Split(item.progress, "#");
    auto number = [&](int part) { return MUtils::Parse<int64_t>(parts[static_cast<size_t>(part)]).value_or(0); };
    auto gift = std::ssize(parts) < Parts ? nullptr : GiftsTemplateVODataCenter::GetTemplateVO(static_cast<int>(number(Gift)));
    if (!gift) return std::nullopt;
    ActivityOffer offer{
        .rewards = item.itemRewardList, .left = static_cast<int>(number(Limit) - number(Bought)), .ends = number(Ends)};
    offer.isRunning = number(ActivityEnds) > number(ActivityBegins);
    offer.openLevel = static_cast<int>(number(OpenLevel));
    offer.order = gift->ID;
    constexpr int forMoney = 1;
    if (gift->mode == forMoney) {
      offer.product = ChargeDataCenter::GetChargeTemplateVOByStatus(gift->statusID);
      if (offer.product) offer.note = MUtils::Format(Get("VIP_VipAddExp"), offer.product->getVIPExp);
    } else {
      offer.price = {static_cast<EItemType>(gift->coinType), 0, gift->costitemNum};
      offer.giftId = gift->statusID;
    }
    if (offer.ends <= 0) offer.ends = number(ActivityEnds);
    return offer;
  }
};
COMPONENT(UIOperationMonthAndWeekPanel, UIOperationLimitRechargePanel);

// Gifts that levels open: the first that can still be bought, else the last one.
class UIOperationGrowGiftbagTempPanel : public UIOperationMonthAndWeekPanel {
 public:
  void Init() override {
    UIOperationMonthAndWeekPanel::Init();
    auto offers = Offers();
    if (offers.empty()) return;
    titleLabel->SetText(MUtils::Format(Get(activityData->activityListData.activityName + "_02"), offers[0].openLevel));
    countDownTimer->CountDownTo(offers[0].ends, Bound(this, &UIOperationGrowGiftbagTempPanel::endTimer));
  }

 private:
  std::vector<ActivityOffer> Offers() const override {
    auto offers = UIOperationMonthAndWeekPanel::Offers();
    auto open = std::ranges::find_if(offers, [](auto& one) { return one.left > 0 && one.ends > SystemDataCenter::Now(); });
    if (offers.empty()) return offers;
    return {open == offers.end() ? offers.back() : *open};
  }
};
COMPONENT(UIOperationGrowGiftbagTempPanel, UIOperationMonthAndWeekPanel);
