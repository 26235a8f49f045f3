/*
 * Draws the rows of the activity pages (conditions, exchanges and paid daily deals) and two
 * panels, one to choose a number of exchanges and one for a single day. Each row draws itself in
 * Show() from `data`. The click handlers here leave `data` as it is: they send a claim, open a
 * panel or start a payment, so a new state appears only when Show() runs again with newer data.
 */
#include "commerce/activity/activity_rows.h"

#include "commerce/activity/activity_requests.h"
#include "commerce/activity/ids.h"
#include "commerce/payment/charge_data_center.h"
#include "core/localization.h"
#include "core/quality.h"
#include "core/text.h"
#include "hero/bag/count_panels.h"
#include "player/ids.h"
#include "ui/ids.h"
#include "ui/purse.h"

using namespace OperationActivityDataCenter;
using NorvikLocalization::Get;

COMPONENT(UIOperationConditionItem, UISuperGridItemCtrl, OnRewardBtnClick, OnJumpToBtnClick, OnRechargeBtnClick);
COMPONENT(UIOperationConditionItemWithProgressBar, UIOperationConditionItem, OnRewardClick);
COMPONENT(UIOperationActivityExchangeItem, UISuperGridItemCtrl, OnButtonClick);
COMPONENT(UIOperationActivityDailyRechargeItem, UISuperGridItemCtrl, OnBuyBtnClicked);
COMPONENT(UIOperationDayDetail, UIPanelCtrlBase, OnRewardBtnClick, OnClick);
PANEL(UIOperationDayDetail, UIPanelDefine::OperationDayDetail);

using enum ActivityItemBean::State;

// Puts rewards that can be taken first, then open conditions, then taken ones, and sorts by id
// within each group. Reached is 1 and would fall in the middle, so it ranks as -1: ids 1 (Taken),
// 2 (NotReached) and 3 (Reached) come out as 3, 2, 1.
bool OperationCondition::operator<(const OperationCondition& other) const {
  auto rank = [](auto& one) {
    return std::pair(one.activityItemBean.rewardState == Reached ? -1 : one.activityItemBean.rewardState,
                     one.activityItemBean.activityItemId);
  };
  return rank(*this) < rank(other);
}

// Shows exactly one of the reward button, the "over" mark, the jump button and the "noover" label.
// A state other than Reached and Taken counts as still ahead, and then jumpTo decides between the
// last two.
void UIOperationConditionItem::ShowState(int rewardState) {
  bool canGo = !data.activityItemBean.jumpTo.empty(), isAhead = rewardState != Reached && rewardState != Taken;
  rewardBtn->Owner().SetActive(rewardState == Reached);
  rewardBtn->SetInteractable(true);
  overBtn->SetActive(rewardState == Taken);
  jumpBtn->SetActive(isAhead && canGo);
  nooverLabel->SetActive(isAhead && !canGo);
  rechargeBtn->Owner().SetActive(false);
}
void UIOperationConditionItem::Show() {
  auto& condition = data.activityItemBean;
  gridCtrl->ShowAwards(condition.itemRewardList);
  if (!IsRechargeActivity(data.activity->activityListData.type)) {
    title->SetText(GetProgressText(condition));
    return ShowState(condition.rewardState);
  }
  // A paid offer has two numbers in `progress`, and their difference is what can still be bought.
  // ShowState isn't used for it, because jumpTo holds the product here and would bring up the jump
  // button.
  int left = GetLimitNum(condition);
  title->SetText(left);
  rewardBtn->Owner().SetActive(false);
  for (auto& other : {jumpBtn, overBtn, nooverLabel}) other->SetActive(false);
  rechargeBtn->Owner().SetActive(true);
  rechargeBtn->SetState(left > 0);
}
void UIOperationConditionItem::OnRewardBtnClick() {
  // The 0 stands where an exchange passes its number of exchanges; a condition has none.
  OperationActivityDataCenter::ClaimReward(data.activity->activityListData.activityId, data.activityItemBean.activityItemId, 0);
}
void UIOperationConditionItem::OnRechargeBtnClick() {
  int product = MUtils::PraseInt(data.activityItemBean.jumpTo, 0);
  ChargeDataCenter::ChooseWayToCharge(ChargeDataCenter::GetChargeTemplateVOByStatus(product));
}

// In a HERO_ACTIVITY a jumpTo of "1" is no screen but marks the condition that is about all the
// others. Its state is the detail's globalRewardState, not its own rewardState.
bool UIOperationConditionItemWithProgressBar::IsAboutAll() const {
  return data.activity->activityListData.type == HERO_ACTIVITY && data.activityItemBean.jumpTo == "1";
}
void UIOperationConditionItemWithProgressBar::Show() {
  auto& condition = data.activityItemBean;
  auto& detail = *data.activity->activityItemDetail;
  Progress progress;
  if (IsAboutAll()) {
    // The list contains this condition too, so it is taken off the goal. With 6 conditions, 3 of
    // the others at their goal give "3/5". A condition whose progress can't be read gives 0 of 0
    // and isn't counted.
    progress.goal = std::ssize(detail.activityItemBeanList) - 1;
    for (auto& one : detail.activityItemBeanList)
      if (auto done = GetSpecialProgressBarValue(one); one.jumpTo != "1" && done.goal > 0 && done.current == done.goal)
        ++progress.current;
    title->SetText(Get(condition.progress));
  } else if (data.activity->activityListData.type == HERO_ACTIVITY) {
    progress = GetSpecialProgressBarValue(condition);
    title->SetText(GetSpecialProgressText(condition));
  } else {
    progress = GetProgressBarValue(condition);
    title->SetText(GetProgressText(condition));
  }
  // The bar stops at full, though the text may show progress beyond the goal.
  progressBar->value = std::min(1.0f, progress.Share());
  progressText->SetText(progress.Text());
  gridCtrl->ShowAwards(condition.itemRewardList);
  ShowState(IsAboutAll() ? detail.globalRewardState : condition.rewardState);
  // Must follow ShowState, which sets the same buttons. The reward for all conditions shows its
  // button from the start, but it can't be pressed until the state is Reached.
  if (!IsAboutAll()) return;
  jumpBtn->SetActive(false);
  nooverLabel->SetActive(false);
  rewardBtn->Owner().SetActive(detail.globalRewardState != Taken);
  rewardBtn->SetInteractable(detail.globalRewardState == Reached);
}
void UIOperationConditionItemWithProgressBar::OnRewardBtnClick() {
  constexpr int all = 100;
  // The reply doesn't bring the new states, so the detail is requested again after it. The lambda
  // holds the activity and not the row, which may show something else by then.
  ActivityCGMessage::CG_Activity_GetReward(data.activity->activityListData.type,
                                           IsAboutAll() ? all : data.activityItemBean.activityItemId)
      .Then([activity = data.activity] { activity->AskForDetail(true); });
}

void UIOperationConditionItemWithProgressBar::OnRewardClick() {
  auto& condition = data.activityItemBean;
  // Any state but Reached leads to the screen in jumpTo, even Taken. Without such a screen the
  // click sends the claim, whatever the state.
  bool leadsThere = condition.rewardState != Reached && condition.jumpTo != "1" && !condition.jumpTo.empty();
  leadsThere ? OnJumpToBtnClick() : OnRewardBtnClick();
}

// Only the first entry of a list counts as the price or reward; an empty list gives an empty slot.
static RewardSlot First(const std::vector<RewardData>& list) {
  if (list.empty()) return {};
  return {static_cast<EItemType>(list[0].rewardKind), list[0].rewardId, list[0].rewardCount};
}
RewardSlot OperationExchange::Price() const { return First(exchangeActivityItemBean.afterConsumeList); }
RewardSlot OperationExchange::Reward() const { return First(exchangeActivityItemBean.itemRewardList); }
// With a resetType other than 0 only the number left is given; a limit for the whole activity also
// names the total.
std::string OperationExchange::LeftText() const {
  if (!IsLimited()) return Get("Operation_activity_ecchange_limit");
  if (exchangeActivityItemBean.resetType != 0) return Get("OperationActivityExchangeNum", Left());
  return Get("OperationActivityPeriodExchangeNum", Left(), exchangeActivityItemBean.canExchangeTimes);
}
void UIOperationActivityExchangeItem::Show() {
  auto reward = data.Reward(), price = data.Price(), usual = First(data.exchangeActivityItemBean.beforeConsumeList);
  auto info = GetCommonItemInfo(reward.kind, reward.id);
  iconCtrl->SetInfo(reward.id, reward.kind, reward.count);
  nameLabel->SetText(MUtils::GetItemQualityColor(info.grade) + info.myName + "[-]");
  bool isSameMoney = usual.kind == price.kind && usual.id == price.id;
  // The usual price appears only if it tells the player something: 100 against 80 of the same
  // money is shown, 100 against 100 is hidden, and another kind of money is always shown.
  oldCost->SetActive(usual && (!isSameMoney || usual.count > price.count));
  oldcostImage->SetImage(GetCommonItemInfo(usual.kind, usual.id).iconID);
  oldcostNum->SetText(MUtils::FormatNumber(usual.count));
  newCostImage->SetImage(GetCommonItemInfo(price.kind, price.id).iconID);
  newCostNum->SetText(MUtils::FormatNumber(price.count));
  promptLabel->SetText(data.LeftText());
  exchangeEnableBtn->SetActive(data.Left() > 0);
  exchangeunEnableBtn->SetActive(data.Left() <= 0);
}
void UIOperationActivityExchangeItem::OnButtonClick() {
  if (data.Left() > 0) {
    OpenPanel(UIPanelDefine::OperationActiviyMulBuy, data);
    return;
  }
  // No exchange is left. The request is sent anyway, as the server's refusal tells the player why.
  if (CanPay(data.Price())) ClaimReward(data.activityId, data.exchangeActivityItemBean.itemId, 1);
}

// The player chooses how many times to exchange. Opened with an OperationExchange.
class UIOperationActivityMulExchange : public UICountPanel {
 public:
  void _OnOpen(const Args& args) override {
    UICountPanel::_OnOpen(args);
    // Set before AskToBuy, as the overrides below take the price and the limit from it.
    exchange_ = args.Get<OperationExchange>(0);
    AskToBuy(exchange_.Reward(), 1);
    for (auto news : {EmDataType::PLAYERINFO, EmDataType::ITEM_IN_SLOT})  // the player may come back with more of what it costs
      Follow(news, &UIOperationActivityMulExchange::Refresh, false);
  }
  void OnMaxClick() override {  // chooses as many as the player can pay, as some exchanges have no limit
    auto price = exchange_.Price();
    // With 950 in hand and a price of 100 this gives 9. The max(1, ...) avoids a division by zero
    // when there is no price.
    auto payable = RoleDataCenter::GetMoneyNum(price.kind, price.id) / std::max(1, price.count);
    Choose(static_cast<int>(std::min<int64_t>(Most(), payable)));
  }

 private:
  void Refresh() { AskToBuy(exchange_.Reward(), sellNum); }
  // A limited exchange allows what is left, but at most 100 at once: 250 left gives 100. Without a
  // limit the bound is the largest int divided by the price of one, so that the multiplication in
  // Price() can't overflow; a price of 50 allows 42949672.
  int Most() const override {
    constexpr int atOnce = 100;
    if (exchange_.IsLimited()) return std::min(atOnce, exchange_.Left());
    return std::numeric_limits<int>::max() / std::max(1, exchange_.Price().count);
  }
  RewardSlot Price() const {
    auto price = exchange_.Price();
    price.count *= sellNum;
    return price;
  }
  std::string Note() const override {
    auto price =
        Get("OperationActivity_Price", MUtils::FormatNumber(Price().count), GetCommonItemInfo(Price().kind, Price().id).myName);
    return price + "\n" + exchange_.LeftText();
  }
  bool CanConfirm() const override { return CanPay(Price()); }
  void Confirm() override {
    OperationActivityDataCenter::ClaimReward(exchange_.activityId, exchange_.exchangeActivityItemBean.itemId, sellNum);
  }
  OperationExchange exchange_;
};
COMPONENT(UIOperationActivityMulExchange, UICountPanel);
PANEL(UIOperationActivityMulExchange, UIPanelDefine::OperationActiviyMulBuy);

void UIOperationActivityDailyRechargeItem::Show() {
  itemCtrl->SetInfo(data.tmpl->item.id, data.tmpl->item.kind, data.tmpl->item.count);
  descLabel->SetText(Get(data.tmpl->dayRechargeDisplay1));
  buyBtn->SetActive(!data.hasRecharged);
  // The deal's own ID serves as the status under which its product is found. Without a product the
  // price stays empty, and a click on the buy button only writes to the log.
  auto product = ChargeDataCenter::GetChargeTemplateVOByStatus(data.tmpl->ID);
  if (priceLabel) priceLabel->SetText(product ? ChargeDataCenter::PriceOf(*product) : "");
  boughtBtn->SetActive(data.hasRecharged);
}
void UIOperationActivityDailyRechargeItem::OnBuyBtnClicked() {
  if (auto product = ChargeDataCenter::GetChargeTemplateVOByStatus(data.tmpl->ID))
    RechargeManager::SDKRecharge(product);
  else
    Log::Error(
        MUtils::Format("chargeTmpl is not found for statusID = {0}, appID = {1}", data.tmpl->ID, RechargeManager::login().appId));
}

void UIOperationDayDetail::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  // Kept for the claim, which needs the activity and the condition's id later.
  day_ = args.Get<OperationCondition>(0);
  int state = day_.activityItemBean.rewardState;
  noticeLabel->SetText(GetProgressText(day_.activityItemBean));
  rewardGrid->ShowAwards(day_.activityItemBean.itemRewardList);
  nooverBtn->SetActive(state == NotReached);
  rewardBtn->SetActive(state == Reached);
  overBtn->SetActive(state == Taken);
}
void UIOperationDayDetail::OnRewardBtnClick() {
  OperationActivityDataCenter::ClaimReward(day_.activity->activityListData.activityId, day_.activityItemBean.activityItemId, 0);
  // Closes without waiting for the reply, so this panel never has to show the state after the
  // claim.
  CloseClick();
}
