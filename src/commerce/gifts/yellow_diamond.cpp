/*
 * Offers three activities to yellow diamond members as function buttons and gives each its own
 * gift screen. A screen looks up its activity by type when it opens, follows the detail and reward
 * events, and then asks for the detail. Each detail event leads through OnDetail to the screen's
 * own Refresh, which redraws gifts and button texts. Claims go to the activity's data center, and
 * the buttons that sell membership go to the shop. Which of the two a button does depends on the
 * player's membership at the moment of the click.
 */
#include "city/function_button.h"
#include "city/ids.h"
#include "city/main_city_panel.h"
#include "commerce/activity/activity_hall.h"
#include "commerce/activity/activity_requests.h"
#include "commerce/gifts/ids.h"
#include "commerce/ids.h"
#include "commerce/payment/recharge_manager.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "net/data_bus.h"
#include "player/membership_badge.h"
#include "player/role_data_center.h"

// Gifts for members of the game hall's yellow diamond. The servers only offer these activities to players who log in through the
// hall.

using NorvikLocalization::Get;
using namespace OperationActivityDataCenter;
using RechargeManager::Membership;

namespace {
// The welcome gift can only be taken once.
bool IsWelcomeGiftThere() {
  auto activity = GetActivityByTYpe(QQZONE_NEWBIE);
  // An activity without its detail counts as there, so the button shows until the detail proves
  // that the gift is taken. Without an activity the answer is false.
  if (!activity || !activity->activityItemDetail) return activity != nullptr;
  auto& gifts = activity->activityItemDetail->activityItemBeanList;
  // Only the first gift is looked at, and an empty list counts as not taken.
  return gifts.empty() || gifts[0].rewardState != ActivityItemBean::Taken;
}
// The negated activity type takes the place that an entry of Functions has for the mystery land,
// so the type on the left must match the one in the condition.
OFFERED(-QQZONE_NEWBIE, IsWelcomeGiftThere());
OFFERED(-QQZONE_DAILY, IsActivityOpen(QQZONE_DAILY));
OFFERED(-QQZONE_UPGRADE, IsActivityOpen(QQZONE_UPGRADE));
}  // namespace

// Belongs to the button of the welcome gift. The button disappears once the gift is taken.
class YellowDiamondFunctionBtnCtrl : public Component {
 public:
  void OnStart() override {
    // The condition of the welcome button needs the gift's state, which comes with the detail and
    // not with the list. So the list event leads to Ask, and the detail that Ask requests leads to
    // Refresh.
    DynamicDataCenter::RequestData(EmDataType::OperationActivityShowList, Bound(this, &YellowDiamondFunctionBtnCtrl::Ask));
    DynamicDataCenter::RequestData(EmDataType::OperationActivityShowItemDetail,
                                   Bound(this, &YellowDiamondFunctionBtnCtrl::Refresh));
  }
  void Ask(const Args&) {
    auto activity = GetActivityByTYpe(QQZONE_NEWBIE);
    // Asks only while the detail is missing, so further list events don't cause further requests.
    if (activity && !activity->activityItemDetail) activity->AskForDetail(false);
  }
  void Refresh(const Args& args) {
    // The args are only tested for being empty, not for which activity they concern.
    if (!args.empty() && IsActivityOpen(QQZONE_NEWBIE)) MainCityUIPanel::RefreshOffers();
  }
};
COMPONENT(YellowDiamondFunctionBtnCtrl, Component);

// What the three screens of the yellow diamond share: an activity, a button on the left that takes a gift, and one on the right
// that leads to the hall's pages.
class YellowDiamondPanel : public UIPanelCtrlBase {
 public:
  explicit YellowDiamondPanel(int type = 0) : type_(type) {}
  CHILD(Label, leftBtnText);
  CHILD(Label, rightBtnText);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // Must come before the Follow calls: OnDetail uses activity_ without a null check, which holds
    // because a missing activity returns before anything is followed.
    activity_ = GetActivityByTYpe(type_);
    if (!activity_) return Log::Error(Str("there is no activity of the type ", type_));
    Follow(EmDataType::OperationActivityShowItemDetail, &YellowDiamondPanel::OnDetail, false);
    // OnReward is virtual, so this pointer still reaches the override of the screen that is open.
    Follow(EmDataType::OperationActivityReward, &YellowDiamondPanel::OnReward, false);
    activity_->AskForDetail(true);
  }
  // Stays empty for the level gifts, which are claimed from their cells.
  virtual void OnLeftBtnClicked() {}
  virtual void OnRightBtnClicked() { RechargeManager::shop.buyMembership(Membership::Month); }

 protected:
  // Read anew on every call, so texts and clicks go by the current membership.
  static HallMember Me() { return MemberOf(RoleDataCenter::Info()); }
  virtual void Refresh(const std::vector<ActivityItemBean>&) {}
  virtual void OnReward() {}
  // Finds a gift by its id, or gives null if the detail or the gift is missing. The pointer leads
  // into the activity's own list, so use it at once and don't keep it past a new detail.
  const ActivityItemBean* Gift(int id) const {
    if (!activity_ || !activity_->activityItemDetail) return nullptr;
    auto& gifts = activity_->activityItemDetail->activityItemBeanList;
    auto found = std::ranges::find(gifts, id, &ActivityItemBean::activityItemId);
    return found == gifts.end() ? nullptr : &*found;
  }
  // An unknown id does nothing. Each state other than Reached ends with the same tip and sends no
  // request.
  void ClaimGift(int id) {
    auto* gift = Gift(id);
    if (!gift) return;
    if (gift->rewardState != ActivityItemBean::Reached) return Tip("YellowDiamond_GainedReward");
    // A gift was found, so activity_ can't be null here.
    OperationActivityDataCenter::ClaimReward(activity_->activityListData.activityId, id, 1);
  }
  void Name(const char* left, const char* right) {
    leftBtnText->SetText(Get(left));
    rightBtnText->SetText(Get(right));
  }
  OperationActivityPtr activity_;

 private:
  int type_;
  void OnDetail(const Args& args) {  // refreshed after every event, as only the last of several arrives
    if (!args.empty() && activity_->activityItemDetail) Refresh(activity_->activityItemDetail->activityItemBeanList);
  }
};
COMPONENT(YellowDiamondPanel, UIPanelCtrlBase, OnLeftBtnClicked, OnRightBtnClicked);

// A cell for one membership level. The gift's id doubles as the level: the gift with id 3 gets the
// icon and the text of level 3.
class YellowDiamondDailyGiftItemCtrl : public UISuperGridCell<ActivityItemBean> {
 public:
  CHILD(UIImageCtrl, vipImageCtrl);
  CHILD(Label, levelLabel);
  CHILD(AwardGridCtrl, awardGrid);
  void Show() override {
    vipImageCtrl->SetImage(UIBlueDiamondCtrl::GetYellowVIPImageID(data.activityItemId, 0));
    levelLabel->SetText(Get("Role_Lv_show", data.activityItemId));
    awardGrid->ShowAwards(data.itemRewardList);
  }
};
COMPONENT(YellowDiamondDailyGiftItemCtrl, UISuperGridItemCtrl);

// A daily gift for each level of membership, and another one for members who have joined for a year.
class YellowDiamondDailyGiftPanel : public YellowDiamondPanel {
 public:
  YellowDiamondDailyGiftPanel() : YellowDiamondPanel(QQZONE_DAILY) {}
  CHILD(UISuperGrid, superGrid);
  TEMPLATE(YellowDiamondDailyGiftItemCtrl, itemPrefab);
  CHILD(AwardGridCtrl, yearAward);
  void OnLeftBtnClicked() override {
    if (Me().IsYellow())
      ClaimGift(Me().yellowLevel);
    else
      RechargeManager::shop.buyMembership(Membership::Month);
  }
  void OnRightBtnClicked() override {
    if (Me().IsYellowForYear())
      ClaimGift(forYear);
    else
      RechargeManager::shop.buyMembership(Membership::Year);
  }

 protected:
  void Refresh(const std::vector<ActivityItemBean>& gifts) override {
    std::vector<ActivityItemBean> ofLevels;
    // Splits the yearly gift from the others: of the ids 7, 8 and 9, the grid gets 7 and 8, and
    // yearAward shows 9.
    for (auto& gift : gifts)
      if (gift.activityItemId < forYear) ofLevels.push_back(gift);
    superGrid->SetInfoList(ofLevels, itemPrefab, false, true);
    auto* yearly = Gift(forYear);
    yearAward->ShowAwards(yearly ? yearly->itemRewardList : std::vector<RewardData>());
    // These are the same two tests that the click handlers make. Change them together, or a button
    // will do something other than it says.
    Name(Me().IsYellow() ? "YellowDiamond_Get" : "YellowDiamond_Join",
         Me().IsYellowForYear() ? "YellowDiamond_Get" : "YellowDiamond_JoinForYear");
  }

 private:
  // Both the id of the yearly gift and the limit below which an id means a level.
  static constexpr int forYear = 9;
};
COMPONENT(YellowDiamondDailyGiftPanel, YellowDiamondPanel);
PANEL(YellowDiamondDailyGiftPanel, UIPanelDefine::YellowDiamondDailyGiftPanel);

// A single gift for new members.
class YellowDiamondNewPlayerGiftPanel : public YellowDiamondPanel {
 public:
  YellowDiamondNewPlayerGiftPanel() : YellowDiamondPanel(QQZONE_NEWBIE) {}
  CHILD(AwardGridCtrl, awardGrid);
  CHILD(SceneObject, lockMark);  // the gift is taken
  // Somebody who isn't a member can't claim here, so the button just closes the screen.
  void OnLeftBtnClicked() override { Me().IsYellow() ? ClaimGift(onlyOne) : CloseClick(); }

 protected:
  void OnReward() override { CloseClick(); }
  void Refresh(const std::vector<ActivityItemBean>& gifts) override {
    // Without gifts the screen keeps what it showed before.
    if (gifts.empty()) return;
    onlyOne = gifts[0].activityItemId;
    awardGrid->ShowAwards(gifts[0].itemRewardList);
    lockMark->SetActive(gifts[0].rewardState == ActivityItemBean::Taken);
    // The right button buys a month in either case, through the inherited handler. Only its text
    // tells renewing from joining.
    Name(Me().IsYellow() ? "YellowDiamond_Get" : "YellowDiamond_Know",
         Me().IsYellow() ? "YellowDiamond_Renew" : "YellowDiamond_Join");
  }

 private:
  // Id of the gift from the latest detail. While it is still 0, ClaimGift finds no gift unless one
  // has that id.
  int onlyOne = 0;
};
COMPONENT(YellowDiamondNewPlayerGiftPanel, YellowDiamondPanel);
PANEL(YellowDiamondNewPlayerGiftPanel, UIPanelDefine::YellowDiamondNewPlayerGiftPanel);

// A gift for a level that the player has reached.
class YellowDiamondLvUpGiftItemCtrl : public UIOperationConditionItem {
 public:
  void OnRewardBtnClick() override {
    // The cell takes both activity and gift from its own data, which the panel's Refresh has
    // paired up, and doesn't go through ClaimGift.
    OperationActivityDataCenter::ClaimReward(data.activity->activityListData.activityId, data.activityItemBean.activityItemId, 1);
  }
};
COMPONENT(YellowDiamondLvUpGiftItemCtrl, UIOperationConditionItem);

// Lists the level gifts with a claim button in each cell. The right button keeps the inherited
// purchase of a month.
class YellowDiamondLvUpGiftPanel : public YellowDiamondPanel {
 public:
  YellowDiamondLvUpGiftPanel() : YellowDiamondPanel(QQZONE_UPGRADE) {}
  CHILD(UISuperGrid, superGrid);
  TEMPLATE(YellowDiamondLvUpGiftItemCtrl, itemPrefab);

 protected:
  void Refresh(const std::vector<ActivityItemBean>& gifts) override {
    std::vector<OperationCondition> sorted;
    for (auto& gift : gifts) sorted.push_back({gift, activity_});
    // The order is the one that OperationCondition defines by its own comparison. The sort isn't
    // stable, so gifts that compare equal may change places.
    std::ranges::sort(sorted, std::less<>());
    superGrid->SetInfoList(sorted, itemPrefab, false, true);
    rightBtnText->SetText(Get(Me().IsYellow() ? "YellowDiamond_Renew" : "YellowDiamond_Join"));
  }
};
COMPONENT(YellowDiamondLvUpGiftPanel, YellowDiamondPanel);
PANEL(YellowDiamondLvUpGiftPanel, UIPanelDefine::YellowDiamondLvUpGiftPanel);
