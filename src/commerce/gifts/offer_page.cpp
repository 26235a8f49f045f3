#include "commerce/activity/activity_requests.h"
#include "commerce/activity/activity_views.h"
#include "commerce/payment/charge_data_center.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "net/server_time.h"
#include "ui/purse.h"

using NorvikLocalization::Get;

struct ActivityOffer {
  Rewards rewards;
  int left = 0;
  std::string note;
  Row<ChargeTemplateVO> product = nullptr;  // for money,
  RewardSlot price;                         // or for this
  int exchangeId = 0;
  int64_t ends = 0;
};
class OperationLimitRechargeItem : public UISuperGridCell<ActivityOffer> {
 public:
  CHILD(AwardGridCtrl, gridCtrl);
  CHILD(Label, limitBuyTimesLab);
  CHILD(Label, vipexpLab);
  CHILD(Button, buyBtn);
  CHILD(Label, buyBtnText);
  CHILD(UIIconCtrl, moneyIcon);
  void Show() override {
    gridCtrl->ShowAwards(data.rewards);
    limitBuyTimesLab->SetText(MUtils::Format(Get("LimitedTimeGift_Limit"), data.left));
    vipexpLab->SetText(data.note);
    buyBtn->SetInteractable(data.left > 0);
    buyBtnText->SetText(data.product ? ChargeDataCenter::PriceOf(*data.product) : Get("Activity_Exchange"));
    moneyIcon->Owner().SetActive(static_cast<bool>(data.price));
    if (data.price) moneyIcon->SetInfo(data.price.id, data.price.kind, data.price.count);
  }
  void OnBuyBtnClicked() {
    if (data.ends <= SystemDataCenter::Now())
      UIPopTipsManager::PopText(Get("LimitActivity_OutTime"));
    else if (data.product)
      ChargeDataCenter::ChooseWayToCharge(data.product);
    else if (CanPay(data.price))
      ActivityCGMessage::CG_Exchange_Activity(data.exchangeId);
  }
};
COMPONENT(OperationLimitRechargeItem, UISuperGridItemCtrl, OnBuyBtnClicked);

// A page of the activity hall that sells: some things for money, others for what the event brings.
class UIOperationLimitRechargePanel : public UIOperationActivityTemplate {
 public:
  CHILD(UISuperGrid, itemsGrid);
  TEMPLATE(OperationLimitRechargeItem, activityItemTemp);
  void Init() override {
    UIOperationActivityTemplate::Init();
    std::vector<ActivityOffer> offers;
    if (auto& detail = activityData->activityItemDetail)
      for (auto& item : detail->activityItemBeanList) {
        auto product = ChargeDataCenter::GetChargeTemplateVOByStatus(MUtils::PraseInt(item.jumpTo, 0));
        offers.push_back({.rewards = item.itemRewardList,
                          .left = product ? OperationActivityDataCenter::GetLimitNum(item) : 0,
                          .note = product ? MUtils::Format(Get("VIP_VipAddExp"), product->getVIPExp) : "",
                          .product = product,
                          .ends = detail->endTime});
      }
    if (auto& detail = activityData->activityExchangeDetail)
      for (auto& item : detail->exchangeActivityItemList) {
        if (item.afterConsumeList.empty()) continue;
        auto& price = item.afterConsumeList[0];
        offers.push_back({.rewards = item.itemRewardList,
                          .left = item.canExchangeTimes - item.getExchangeTimes,
                          .price = {static_cast<EItemType>(price.rewardKind), price.rewardId, price.rewardCount},
                          .exchangeId = item.itemId,
                          .ends = detail->endTime});
      }
    itemsGrid->SetInfoList(offers, activityItemTemp);
  }
};
COMPONENT(UIOperationLimitRechargePanel, UIOperationActivityTemplate);
