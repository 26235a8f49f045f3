#include "city/function_button.h"
#include "city/main_city_panel.h"
#include "commerce/activity/activity_hall.h"
#include "commerce/activity/activity_requests.h"
#include "commerce/payment/recharge_manager.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "net/data_bus.h"
#include "player/membership_badge.h"
#include "player/role_data_center.h"
#include "staticdata/commerce/gifts.h"
#include "staticdata/gear/items.h"
#include "staticdata/static_data_center.h"
#include "ui/grid_adapter.h"

// What the game hall gives to its players and to the members of its two diamonds. Each screen shows activities of its own, which
// the servers only offer to players who come from there.

using NorvikLocalization::Get;
using namespace OperationActivityDataCenter;
using RechargeManager::Membership;

namespace {
enum ActivityKind { OfHall = 2, OfBlueDiamond };
std::vector<OperationActivityPtr> OfKind(int kind) {
  std::vector<OperationActivityPtr> found;
  for (auto& one : activities->activityList)
    if (one->activityListData.activityKind == kind) found.push_back(one);
  return found;
}
void Claim(const OperationActivityPtr& activity, const ActivityItemBean& gift) {
  constexpr int canBeTaken = 1;
  if (gift.rewardState != canBeTaken) return UIPopTipsManager::PopText(Get("YellowDiamond_GainedReward"));
  ActivityCGMessage::CG_Get_ActivityReward(activity->activityListData.activityId, gift.activityItemId, 1);
}

// The welcome gift is given once.
bool IsWelcomeGiftThere() {
  constexpr int taken = 2;
  auto activity = GetActivityByTYpe(QQZONE_NEWBIE);
  if (!activity || !activity->activityItemDetail) return activity != nullptr;
  auto& gifts = activity->activityItemDetail->activityItemBeanList;
  return gifts.empty() || gifts[0].rewardState != taken;
}

// Their buttons in the city open with no function, but with an activity, whose type they bear below 0.
bool Offer(int type, bool (*isOffered)()) { return FunctionBtnCtrl::EnterRule(-type, isOffered); }
[[maybe_unused]] const bool offered[] = {
    Offer(QQGAME_NEWLOGIN, [] { return !OfKind(OfHall).empty(); }),
    Offer(DIAMOND_NEWBIE, [] { return !OfKind(OfBlueDiamond).empty(); }),
    Offer(DIAMOND_OTHER, [] { return RechargeManager::shop.canRenewMembership(); }),
    Offer(QQZONE_NEWBIE, IsWelcomeGiftThere),
    Offer(QQZONE_DAILY, [] { return IsActivityOpen(QQZONE_DAILY); }),
    Offer(QQZONE_UPGRADE, [] { return IsActivityOpen(QQZONE_UPGRADE); })};
}  // namespace

// The dot of a button that leads to all activities of a kind.
class QQHallHoverShowPrivilege : public UIRedPointServerActivity {
 public:
  SETTING(int, activityKind, OfBlueDiamond);
  void OnCreate() override {
    SetDelegate([this] {
      std::vector<int64_t> ids;
      for (auto& one : OfKind(activityKind)) ids.push_back(one->activityListData.activityId);
      SetActivityID(ids);
    });
    UIRedPointServerActivity::OnCreate();
  }
};
COMPONENT(QQHallHoverShowPrivilege, UIRedPointServerActivity);

// On the welcome gift's button, which goes once the gift is taken.
class YellowDiamondFunctionBtnCtrl : public Component {
 public:
  void OnStart() override {
    DynamicDataCenter::RequestData(EmDataType::OperationActivityShowList, Bound(this, &YellowDiamondFunctionBtnCtrl::Ask));
    DynamicDataCenter::RequestData(EmDataType::OperationActivityShowItemDetail, Bound(this, &YellowDiamondFunctionBtnCtrl::Refresh));
  }
  void Ask(const Args&) {
    auto activity = GetActivityByTYpe(QQZONE_NEWBIE);
    if (activity && !activity->activityItemDetail) activity->AskForDetail(false);
  }
  void Refresh(const Args& args) {
    if (!args.empty() && args.Get<OperationActivityPtr>(0)->activityListData.type == QQZONE_NEWBIE) MainCityUIPanel::RefreshOffers();
  }
};
COMPONENT(YellowDiamondFunctionBtnCtrl, Component);

// A gift of the hall or of the blue diamond; some are only for one kind of member.
class UITencentPrivilegeGrowUpGiftItem : public UIOperationConditionItem {
 public:
  CHILD(SceneObject, luxuObj);
  CHILD(SceneObject, yearObj);
  void Show() override {
    UIOperationConditionItem::Show();
    luxuObj->SetActive(data.activityItemBean.progress.find("Diamond_Day02_GOAL") != std::string::npos);
    yearObj->SetActive(data.activityItemBean.progress.find("Diamond_Day03_GOAL") != std::string::npos);
  }
};
COMPONENT(UITencentPrivilegeGrowUpGiftItem, UIOperationConditionItem);

// The hall's privileges, and those of the blue diamond: one class for two panels.
class UITencentPrivilegeGiftPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, activityItemGrid);
  TEMPLATE(UIOperationItem, activityItemPerfab);
  CHILD(UISuperGrid, growupGrid);
  TEMPLATE(UITencentPrivilegeGrowUpGiftItem, growupPrefab);
  CHILD(Label, privilegeDes);  // for what isn't given, but told

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    adapter_ = Owner().GetOrAdd<GridAdapter>();
    adapter_->Init(activityItemGrid.Get(), [](auto& one, auto& other) {
      return Load<OperationActivityPtr>(one) == Load<OperationActivityPtr>(other);
    });
    Follow(EmDataType::OperationActivityShowItemDetail, &UITencentPrivilegeGiftPanel::RefreshItemDetail, false);
    Follow(EmDataType::OperationActivityShowList, &UITencentPrivilegeGiftPanel::RefreshList, false);
    Follow(EmDataType::OperationActivityReward, &UITencentPrivilegeGiftPanel::AskAgain, false);
    RefreshList();
  }
  void OnActivityItemClick(UIOperationItem* item) {
    shown_ = item->data;
    ShowGifts();
    AskAgain();
  }
  void OnClickBlueDiamond() { RechargeManager::shop.buyMembership(Membership::Month); }
  void OnGoToDiamondWeb() { RechargeManager::shop.buyMembership(Membership::Year); }

 private:
  void RefreshList() {
    auto all = OfKind(_panelID == UIPanelDefine::OperationTencentActivity ? OfHall : OfBlueDiamond);
    if (all.empty()) shown_ = nullptr, ShowGifts();
    adapter_->SetInfoList(all, activityItemPerfab, &Owner(), "OnActivityItemClick");
  }
  void AskAgain() {
    if (shown_) shown_->AskForDetail(false);
  }
  void RefreshItemDetail(const Args& args) {
    if (!args.empty() && args.Get<OperationActivityPtr>(0) == shown_) ShowGifts();
  }
  void ShowGifts() {
    std::vector<OperationCondition> gifts;
    std::string words;
    int type = shown_ ? shown_->activityListData.type : 0;
    bool isTold = type == DIAMOND_OTHER || type == QQGAME_SPECIALGIFT;
    if (shown_ && shown_->activityItemDetail)
      for (auto& gift : shown_->activityItemDetail->activityItemBeanList)
        isTold ? void(words += GetProgressText(gift) + "\n") : gifts.push_back({gift, shown_});
    std::ranges::sort(gifts, std::less<>());
    growupGrid->SetInfoList(gifts, growupPrefab);
    privilegeDes->SetText(words);
  }
  Handle<GridAdapter> adapter_;
  OperationActivityPtr shown_;
};
COMPONENT(UITencentPrivilegeGiftPanel, UIPanelCtrlBase, OnActivityItemClick, OnClickBlueDiamond, OnGoToDiamondWeb);
PANEL(UITencentPrivilegeGiftPanel, UIPanelDefine::OperationTencentActivity, UIPanelDefine::BlueDiamondGiftBagPanel);

// A blue diamond that soon ends, and what its renewal brings.
class BlueDiamondRenewalPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, lblTips);
  CHILD(UIButton3, btnRenewal);
  CHILD(AwardGridCtrl, gridAward);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    btnRenewal->SetState(RechargeManager::shop.canRenewMembership());
    lblTips->markup = false;
    lblTips->SetText(MUtils::Format(Get("qqbluerenewal_tips"), RoleDataCenter::Info().name));
    auto item = ItemTemplateVODataCenter::GetTemplateVO(StaticDataCenter::GetConstVO()->commerce.blueDiamondGiftId);
    auto gift = item ? StaticDataCenter::GetGifTemplateVO(item->useID) : nullptr;
    gridAward->ShowAwards(gift ? Rewards(gift->contents) : Rewards());
  }
  void OnRenewalClick() { RechargeManager::shop.buyMembership(Membership::Renewal); }
};
COMPONENT(BlueDiamondRenewalPanel, UIPanelCtrlBase, OnRenewalClick);
PANEL(BlueDiamondRenewalPanel, UIPanelDefine::BlueDiamondRenewalPanel);

// What the three screens of the yellow diamond share: an activity, a button on the left that takes a gift, and one on the right
// that leads to the hall's pages.
class YellowDiamondPanel : public UIPanelCtrlBase {
 public:
  explicit YellowDiamondPanel(int type = 0) : type_(type) {}
  CHILD(Label, leftBtnText);
  CHILD(Label, rightBtnText);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    activity_ = GetActivityByTYpe(type_);
    if (!activity_) return Log::Error(Str("there is no activity of the type ", type_));
    Follow(EmDataType::OperationActivityShowItemDetail, &YellowDiamondPanel::OnDetail, false);
    Follow(EmDataType::OperationActivityReward, &YellowDiamondPanel::OnReward, false);
    activity_->AskForDetail(true);
  }
  virtual void OnLeftBtnClicked() {}
  virtual void OnRightBtnClicked() { RechargeManager::shop.buyMembership(Membership::Month); }

 protected:
  static HallMember Me() { return MemberOf(RoleDataCenter::Info()); }
  virtual void Refresh(const std::vector<ActivityItemBean>&) {}
  virtual void OnReward() { activity_->AskForDetail(false); }
  const ActivityItemBean* Gift(int id) const {
    if (!activity_ || !activity_->activityItemDetail) return nullptr;
    auto& gifts = activity_->activityItemDetail->activityItemBeanList;
    auto found = std::ranges::find(gifts, id, &ActivityItemBean::activityItemId);
    return found == gifts.end() ? nullptr : &*found;
  }
  void ClaimGift(int id) {
    if (auto* gift = Gift(id)) Claim(activity_, *gift);
  }
  void Name(const char* left, const char* right) { leftBtnText->SetText(Get(left)), rightBtnText->SetText(Get(right)); }
  OperationActivityPtr activity_;

 private:
  int type_;
  void OnDetail(const Args& args) {
    if (!args.empty() && args.Get<OperationActivityPtr>(0) == activity_ && activity_->activityItemDetail)
      Refresh(activity_->activityItemDetail->activityItemBeanList);
  }
};
COMPONENT(YellowDiamondPanel, UIPanelCtrlBase, OnLeftBtnClicked, OnRightBtnClicked);

class YellowDiamondDailyGiftItemCtrl : public UISuperGridCell<ActivityItemBean> {
 public:
  CHILD(UIImageCtrl, vipImageCtrl);
  CHILD(Label, levelLabel);
  CHILD(AwardGridCtrl, awardGrid);
  void Show() override {
    vipImageCtrl->SetImage(UIBlueDiamondCtrl::GetYellowVIPImageID(data.activityItemId, 0));
    levelLabel->SetText(MUtils::Format(Get("Role_Lv_show"), data.activityItemId));
    awardGrid->ShowAwards(data.itemRewardList);
  }
};
COMPONENT(YellowDiamondDailyGiftItemCtrl, UISuperGridItemCtrl);

// A gift a day for each level of members, and another for those of a year.
class YellowDiamondDailyGiftPanel : public YellowDiamondPanel {
 public:
  YellowDiamondDailyGiftPanel() : YellowDiamondPanel(QQZONE_DAILY) {}
  CHILD(UISuperGrid, superGrid);
  TEMPLATE(YellowDiamondDailyGiftItemCtrl, itemPrefab);
  CHILD(AwardGridCtrl, yearAward);
  void OnLeftBtnClicked() override {
    if (Me().IsYellow()) ClaimGift(Me().yellowLevel);
    else RechargeManager::shop.buyMembership(Membership::Month);
  }
  void OnRightBtnClicked() override {
    if (Me().IsYellowForYear()) ClaimGift(forYear);
    else RechargeManager::shop.buyMembership(Membership::Year);
  }

 protected:
  void Refresh(const std::vector<ActivityItemBean>& gifts) override {
    std::vector<ActivityItemBean> ofLevels;
    for (auto& gift : gifts)
      if (gift.activityItemId < forYear) ofLevels.push_back(gift);
    superGrid->SetInfoList(ofLevels, itemPrefab);
    auto* yearly = Gift(forYear);
    yearAward->ShowAwards(yearly ? yearly->itemRewardList : std::vector<RewardData>());
    Name(Me().IsYellow() ? "YellowDiamond_Get" : "YellowDiamond_Join",
         Me().IsYellowForYear() ? "YellowDiamond_Get" : "YellowDiamond_JoinForYear");
  }

 private:
  static constexpr int forYear = 9;
};
COMPONENT(YellowDiamondDailyGiftPanel, YellowDiamondPanel);
PANEL(YellowDiamondDailyGiftPanel, UIPanelDefine::YellowDiamondDailyGiftPanel);

// Once, for whoever has just become a member.
class YellowDiamondNewPlayerGiftPanel : public YellowDiamondPanel {
 public:
  YellowDiamondNewPlayerGiftPanel() : YellowDiamondPanel(QQZONE_NEWBIE) {}
  CHILD(AwardGridCtrl, awardGrid);
  void OnLeftBtnClicked() override { Me().IsYellow() ? ClaimGift(onlyOne) : CloseClick(); }

 protected:
  void OnReward() override {
    YellowDiamondPanel::OnReward();
    CloseClick();
  }
  void Refresh(const std::vector<ActivityItemBean>& gifts) override {
    if (gifts.empty()) return;
    onlyOne = gifts[0].activityItemId;
    awardGrid->ShowAwards(gifts[0].itemRewardList);
    Name(Me().IsYellow() ? "YellowDiamond_Get" : "YellowDiamond_Know", Me().IsYellow() ? "YellowDiamond_Renew" : "YellowDiamond_Join");
  }

 private:
  int onlyOne = 0;
};
COMPONENT(YellowDiamondNewPlayerGiftPanel, YellowDiamondPanel);
PANEL(YellowDiamondNewPlayerGiftPanel, UIPanelDefine::YellowDiamondNewPlayerGiftPanel);

// For levels that the player has reached.
class YellowDiamondLvUpGiftPanel : public YellowDiamondPanel {
 public:
  YellowDiamondLvUpGiftPanel() : YellowDiamondPanel(QQZONE_UPGRADE) {}
  CHILD(UISuperGrid, superGrid);
  TEMPLATE(UIOperationConditionItem, itemPrefab);

 protected:
  void Refresh(const std::vector<ActivityItemBean>& gifts) override {
    std::vector<OperationCondition> sorted;
    for (auto& gift : gifts) sorted.push_back({gift, activity_});
    std::ranges::sort(sorted, std::less<>());
    superGrid->SetInfoList(sorted, itemPrefab);
    rightBtnText->SetText(Get(Me().IsYellow() ? "YellowDiamond_Renew" : "YellowDiamond_Join"));
  }
};
COMPONENT(YellowDiamondLvUpGiftPanel, YellowDiamondPanel);
PANEL(YellowDiamondLvUpGiftPanel, UIPanelDefine::YellowDiamondLvUpGiftPanel);
