/*
 * Sells a gift in two steps and keeps its screen in line with the server. The message handlers
 * store the gift per player in offer, then post events that the open panel follows. Handler and
 * panel hold the same message object through Ptr, so the purchase count has to be written before
 * the event goes out, and the panel then reads it from told_. On opening, the panel asks for the
 * gift; answers, purchases and the end of the waiting time all lead to ShowStep, which derives
 * price, buttons and marks from told_ and opens_.
 */
#include "commerce/gifts/huge_award.h"

#include "city/function_button.h"
#include "city/ids.h"
#include "commerce/activity/activity_requests.h"
#include "commerce/activity/operation_activity_data_center.h"
#include "commerce/gifts/ids.h"
#include "commerce/payment/charge_data_center.h"
#include "core/bounds.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/per_player.h"
#include "core/text.h"
#include "net/data_bus.h"
#include "net/server_time.h"
#include "player/granted_rewards.h"
#include "staticdata/shared/function_ids.h"
#include "ui/ask_until_told.h"
#include "ui/awards.h"
#include "ui/buttons.h"
#include "ui/countdown.h"
#include "ui/help_panel.h"
#include "ui/panel.h"

using NorvikLocalization::Get;

OFFERED(Functions::HugeAward, OperationActivityDataCenter::IsActivityOpen(ActivityTypes::HUGEAWARD_ARRIVE));

static PerPlayer<Ptr<GC_Show_Favorable_Data_Msg>> offer;
static void ReceiveHugeAwardArriveData(const Ptr<GC_Show_Favorable_Data_Msg>& told) {
  *offer = told;
  DynamicDataCenter::ReceiveData(EmDataType::HugeAwardArrive_ShowInfo, told);
}
// Shows the rewards even if the player has left the screen, as a payment can take long.
static void ReceiveHugeAwardBuy(const Ptr<GC_Buy_Favorable_Item_Msg>& bought) {
  // Without a stored gift there are no lists to show, yet the purchase event is still posted
  // below.
  if (auto& told = *offer) {
    told->buyNum = bought->buyNum;
    // A copy, because list2 may be appended and the stored list1 must stay the reward of a single
    // purchase. With buyNum 1 the player sees list1, with buyNum 2 list1 followed by list2.
    auto rewards = told->list1;
    if (told->buyNum == 2) rewards.insert(rewards.end(), told->list2.begin(), told->list2.end());
    SystemGCHandler::ShowGranted(rewards);
  }
  DynamicDataCenter::ReceiveData(EmDataType::HugeAwardArrive_Buy, bought);
}
MESSAGES(HugeAwardGCMessage);
void HugeAwardGCMessage::CollectObservers() {
  On(ReceiveHugeAwardArriveData);
  On(ReceiveHugeAwardBuy);
}

class UIOperationActivityHugeAwardArrive : public UIPanelCtrlBase {
 public:
  CHILD(UICountDownTimer, activityCountTimer);  // until it can be bought
  CHILD(Label, lblShowTip);
  CHILD(Label, lblBuyPrice);
  CHILD(AwardGridCtrl, awardGrid);
  CHILD(UIButton3, firstBuyBtn);
  CHILD(UIButton3, secondBuyBtn);
  CHILD(SceneObject, secondEffect);  // shown if the next purchase brings the large gift
  CHILD(SceneObject, secondItemBuyMark);
  CHILD(SceneObject, showAwardObj);  // the contents of the large gift
  CHILD(AwardGridCtrl, showAwardGrid);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // Stays null until the first answer, which is why Product, OnSecondAwardBtnClick and
    // RefreshBuyState test it.
    told_ = nullptr;
    showAwardObj->SetActive(false);
    for (auto* button : {firstBuyBtn.Get(), secondBuyBtn.Get()}) button->SetState(false);  // until the gift is known
    Follow(EmDataType::HugeAwardArrive_ShowInfo, &UIOperationActivityHugeAwardArrive::RefreshData, false);
    Follow(EmDataType::HugeAwardArrive_Buy, &UIOperationActivityHugeAwardArrive::RefreshBuyState, false);
    AskUntilTold(*this, [] { return ActivityCGMessage::CG_Show_Favorable_Data(); });
    asking_ = AskAtMidnight();
  }
  void _OnClose() override {
    UIPanelCtrlBase::_OnClose();
    // Ends the wait for midnight, so that it doesn't outlast the panel.
    asking_.Stop();
  }
  void OnBuyBtnClick() {
    if (!Product()) return Log::Error("chargeVO is null");
    ChargeDataCenter::ChooseWayToCharge(Product());
  }
  void OnSecondAwardBtnClick() {
    // The large gift can be looked into once the sale is open and the first purchase is made;
    // before that a tip appears.
    if (!told_ || told_->buyNum == 0 || Waits()) return Tip("HugeAwardArrive_SecondCanShow");
    showAwardObj->SetActive(true);
    showAwardGrid->ShowAwards(told_->list2);
  }
  void OnCloseShowAwardClick() { showAwardObj->SetActive(false); }
  void OnHelpBtnClick() { UIHelpPanel::Show(Get("HugeAwardArrive_Help")); }

 private:
  Row<ChargeTemplateVO> Product() const {
    return told_ ? ChargeDataCenter::GetChargeTemplateVOByStatus(told_->rechargeId) : nullptr;
  }
  bool Waits() const { return SystemDataCenter::Now() < opens_; }
  void RefreshData(const Args& args) {
    if (args.empty()) return;
    told_ = args.Get<Ptr<GC_Show_Favorable_Data_Msg>>(0);
    // Turns a span into a point in server time. At a clock of 1,000,000 a lastTime of 5,000 gives
    // 1,005,000, so the gift waits; -1 gives 999,999, which has passed, so it is on sale at once.
    opens_ = MUtils::Sum(SystemDataCenter::Now(), told_->lastTime);
    lblShowTip->SetText(Get(told_->desc));
    awardGrid->ShowAwards(told_->list1);
    if (Waits()) activityCountTimer->CountDownTo(opens_, Bound(this, &UIOperationActivityHugeAwardArrive::TimeToBuyRefresh));
    ShowStep();
  }
  void TimeToBuyRefresh() {
    opens_ = 0;  // the sale is open now, even if the server corrects the clock
    RefreshBuyState();
  }
  void ShowStep() {
    // While the gift waits, an odd day hides its price behind a question mark and an even day
    // shows it in advance.
    bool isOnSale = !Waits(), isSecret = !isOnSale && told_->day % 2 == 1;
    activityCountTimer->Owner().SetActive(!isOnSale);
    auto product = Product();
    auto price = MUtils::Format("{0:0.##}", product ? product->chargeRmb : 0.f);
    lblBuyPrice->SetText(Get("NormalCharge{0}Money", isSecret ? "?" : price));
    // buyNum picks the step: 0 enables the first button, 1 the second with its effect, and from 2
    // on both are off and the second item is marked as bought.
    firstBuyBtn->SetState(isOnSale && told_->buyNum == 0);
    secondBuyBtn->SetState(isOnSale && told_->buyNum == 1);
    secondEffect->SetActive(isOnSale && told_->buyNum == 1);
    secondItemBuyMark->SetActive(told_->buyNum > 1);
  }
  void RefreshBuyState() {
    if (told_) ShowStep();
  }
  Routine AskAtMidnight() {  // another day may bring another gift
    constexpr int64_t day = 86'400'000;
    // The remainder is the time since midnight. At 23:00 it is 82,800,000 ms, which leaves
    // 3,600,000; exactly at midnight a full day is left, not zero.
    Countdown midnight = day - SystemDataCenter::GetRemoteServerDateTime().Milliseconds() % day;
    co_await Until([=] { return midnight.IsOver(); });
    AskUntilTold(*this, [] { return ActivityCGMessage::CG_Show_Favorable_Data(); });
  }
  Ptr<GC_Show_Favorable_Data_Msg> told_;
  int64_t opens_ = 0;  // server time
  Routine asking_;
};
COMPONENT(UIOperationActivityHugeAwardArrive, UIPanelCtrlBase, OnBuyBtnClick, OnSecondAwardBtnClick, OnCloseShowAwardClick,
          OnHelpBtnClick);
PANEL(UIOperationActivityHugeAwardArrive, UIPanelDefine::OperationHugeAwardArrivePanel);
