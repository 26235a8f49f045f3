/*
 * Shows the boxes of a limited-time activity in up to five slots, with the awards, charge texts
 * and buttons of the selected one. Resuming the panel asks the activity for its detail, and the
 * data bus then calls RefreshInterfaceData, which keeps the detail, moves the selection to the box
 * that opens next and redraws through ShowBoxes. A tap on a box changes only the selection and
 * redraws from the kept detail. Claims and purchases leave through other modules, and the boxes'
 * states change here only when a new detail arrives.
 */
#include "city/function_button.h"
#include "city/ids.h"
#include "commerce/activity/activity_requests.h"
#include "commerce/activity/operation_activity_data_center.h"
#include "commerce/gifts/gift_bag.h"
#include "commerce/gifts/ids.h"
#include "commerce/ids.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "net/data_bus.h"
#include "staticdata/shared/function_ids.h"
#include "ui/ask_until_told.h"
#include "ui/awards.h"
#include "ui/countdown.h"
#include "ui/ids.h"
#include "ui/panel.h"

using NorvikLocalization::Get;
using OperationActivityDataCenter::GetActivityByTYpe;

OFFERED(Functions::LimitTimeOffer, OperationActivityDataCenter::IsActivityOpen(ActivityTypes::LIMITTIMEOFFER));

class UIOperationLimitedTimeOffersBox : public Component {
 public:
  CHILD(SceneObject, openStatus);
  CHILD(SceneObject, closeStatus);
  CHILD(SceneObject, selectStatus);
  CHILD(SceneObject, alreadyObj);  // shown if the gift was taken
  CHILD(Label, lblBoxName);
  // Each state but NotReached counts as open, so a box whose gift was taken shows openStatus and
  // alreadyObj together.
  void SetInfo(const ActivityItemBean& box, bool isSelected) {
    bool isClosed = box.rewardState == ActivityItemBean::NotReached;
    openStatus->SetActive(!isClosed);
    closeStatus->SetActive(isClosed);
    selectStatus->SetActive(isSelected);
    alreadyObj->SetActive(box.rewardState == ActivityItemBean::Taken);
    auto& gifts = box.itemRewardList;
    lblBoxName->SetText(gifts.empty() ? "" : GetCommonItemInfo(gifts[0]).myName);
  }
};
COMPONENT(UIOperationLimitedTimeOffersBox, Component);

// Boxes that purchases open one after the other.
class UIOperationLimitedTimeOffersPanel : public UIPanelCtrlBase {
 public:
  CHILD(UICountDownTimer, countDownTimer);
  CHILDREN(UIOperationLimitedTimeOffersBox, boxList, 5);
  CHILD(Label, lblChargeNum);
  CHILD(Label, lblGiftValue);
  CHILD(AwardGridCtrl, gridCtrl);
  CHILD(SceneObject, buyObj);
  CHILD(SceneObject, canReceiveObj);
  CHILD(SceneObject, alreadyReceiveObj);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    Follow(EmDataType::OperationActivityShowItemDetail, &UIOperationLimitedTimeOffersPanel::RefreshInterfaceData);
  }
  void _OnResume() override {
    if (auto offers = GetActivityByTYpe(ActivityTypes::LIMITTIMEOFFER))
      AskUntilTold(*this, [offers] { return offers->AskForDetail(true); });
  }
  void OnBoxClick(int place) {
    if (Boxes().empty()) return _OnResume();  // the first request was refused
    // Nothing checks the place against the list here, so code that indexes Boxes() with selected_
    // must compare it with the size first.
    selected_ = static_cast<size_t>(place);
    ShowBoxes();
  }
  void OnChargeBtnClick() {
    // With the states Taken, Reached, NotReached, NotReached, Current() is 2: place 3 gets the
    // tip, while places 0 to 2 lead to the recharge panel.
    if (selected_ > Current())
      Tip("OperationLimitTimeOfferUnlockNext");
    else
      OpenPanel(UIPanelDefine::UIRechargePanel, 1);
  }
  void OnReceiveBtnClick() {
    if (selected_ < Boxes().size())
      OperationActivityDataCenter::ClaimReward(detail_->activityId, Boxes()[selected_].activityItemId, 0);
  }

 private:
  void RefreshInterfaceData() {
    auto offers = GetActivityByTYpe(ActivityTypes::LIMITTIMEOFFER);
    if (!offers || !offers->activityItemDetail) return;
    // Must come before Current() and ShowBoxes(), which read the boxes through detail_. Each new
    // detail also resets the selection, so a box that the player had picked is left again.
    detail_ = offers->activityItemDetail;
    countDownTimer->CountDownTo(detail_->endTime);
    selected_ = Current();
    ShowBoxes();
  }
  const std::vector<ActivityItemBean>& Boxes() const { return detail_->activityItemBeanList; }
  // The box that opens next; the last one if all are open.
  size_t Current() const {
    auto closed = std::ranges::find(Boxes(), ActivityItemBean::NotReached, &ActivityItemBean::rewardState) - Boxes().begin();
    // The max with 1 keeps an empty list from wrapping the unsigned subtraction and gives 0. With
    // three boxes, all open, the search ends at 3 and last is min(5, 3) - 1 = 2, so the result is
    // 2. Boxes beyond the slots can't become current.
    size_t last = std::min(boxList.size(), std::max<size_t>(Boxes().size(), 1)) - 1;
    return std::min(static_cast<size_t>(closed), last);
  }
  void ShowBoxes() {
    for (size_t i = 0; i < boxList.size(); ++i) {
      boxList[i]->Owner().SetActive(i < Boxes().size());
      if (i < Boxes().size()) boxList[i]->SetInfo(Boxes()[i], i == selected_);
    }
    // The list may be empty or shorter than the selected place. The slots are hidden by then, and
    // the labels below keep what they had.
    if (selected_ >= Boxes().size()) return;
    auto& box = Boxes()[selected_];
    auto numbers = MUtils::Split(box.progress, "#");
    // Guarantees both parts, since the server's text may have no "#": "30" becomes "30" and an
    // empty second text.
    numbers.resize(2);
    lblChargeNum->SetText(Get("OperationLimitTimeOfferChargeNum", numbers[0]));
    lblGiftValue->SetText(Get("OperationLImitTimeOfferGiftValue", numbers[1]));
    buyObj->SetActive(box.rewardState == ActivityItemBean::NotReached);
    canReceiveObj->SetActive(box.rewardState == ActivityItemBean::Reached);
    alreadyReceiveObj->SetActive(box.rewardState == ActivityItemBean::Taken);
    // Only the first reward counts: it is taken as a gift bag, and the grid shows what is in it.
    gridCtrl->ShowAwards(box.itemRewardList.empty() ? Rewards() : InGiftBag(box.itemRewardList[0].rewardId));
  }
  // Starts as an empty message, not as null, so that Boxes() and Current() work before the first
  // answer.
  Ptr<GC_Show_ActivityDetail_Msg> detail_ = Make<GC_Show_ActivityDetail_Msg>();
  size_t selected_ = 0;
};
COMPONENT(UIOperationLimitedTimeOffersPanel, UIPanelCtrlBase, OnBoxClick, OnChargeBtnClick, OnReceiveBtnClick);
PANEL(UIOperationLimitedTimeOffersPanel, UIPanelDefine::OperationLimitedTimeOffersPanel);
