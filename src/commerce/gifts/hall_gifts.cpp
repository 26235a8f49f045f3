#include "city/function_button.h"
#include "city/ids.h"
#include "commerce/activity/activity_hall.h"
#include "commerce/activity/activity_requests.h"
#include "commerce/gifts/gift_bag.h"
#include "commerce/gifts/ids.h"
#include "commerce/ids.h"
#include "commerce/payment/recharge_manager.h"
#include "core/localization.h"
#include "core/players_words.h"
#include "core/text.h"
#include "net/data_bus.h"
#include "player/role_data_center.h"
#include "staticdata/static_data_center.h"
#include "ui/grid_adapter.h"

// Gifts for players of the game hall, and for members of its blue diamond. The servers only offer these activities to players who
// log in through the hall.

using NorvikLocalization::Get;
using namespace OperationActivityDataCenter;
using RechargeManager::Membership;

namespace {
std::vector<OperationActivityPtr> OfKind(int kind) {
  return kind == ActivityList::OfHall ? GetOperationTencentActivity() : GetOperationBlueDiamondActivity();
}
// These buttons of the city depend on an activity instead of a function. Their id is the activity's type as a negative number.
OFFERED(-QQGAME_NEWLOGIN, !GetOperationTencentActivity().empty());
OFFERED(-DIAMOND_NEWBIE, !GetOperationBlueDiamondActivity().empty());
OFFERED(-DIAMOND_OTHER, RechargeManager::shop.canRenewMembership());
}  // namespace

// The dot of a button that leads to all activities of a kind.
class QQHallHoverShowPrivilege : public UIRedPointServerActivity {
 public:
  SETTING(int, activityKind, ActivityList::OfBlueDiamond);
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
  CHILD(Label, privilegeDes);  // describes privileges that aren't gifts

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    adapter_ = Owner().GetOrAdd<GridAdapter>();
    adapter_->Init(activityItemGrid.Get(),
                   [](auto& one, auto& other) { return Load<OperationActivityPtr>(one) == Load<OperationActivityPtr>(other); });
    Follow(EmDataType::OperationActivityShowItemDetail, &UITencentPrivilegeGiftPanel::RefreshItemDetail, false);
    Follow(EmDataType::OperationActivityShowList, &UITencentPrivilegeGiftPanel::RefreshList, false);
    RefreshList();
  }
  void OnActivityItemClick(UIOperationItem* item) {
    shown_ = item->data;
    growupGrid->StartAnew();
    ShowGifts();
    AskAgain();
  }
  void OnClickBlueDiamond() { RechargeManager::shop.buyMembership(Membership::Month); }
  void OnGoToDiamondWeb() { RechargeManager::shop.buyMembership(Membership::Year); }

 private:
  void RefreshList() {
    auto all = OfKind(_panelID == UIPanelDefine::OperationTencentActivity ? ActivityList::OfHall : ActivityList::OfBlueDiamond);
    if (all.empty()) {
      shown_ = nullptr;
      ShowGifts();
    }
    adapter_->SetInfoList(all, activityItemPerfab, this, &UITencentPrivilegeGiftPanel::OnActivityItemClick);
  }
  void AskAgain() {
    if (shown_) shown_->AskForDetail(false);
  }
  void RefreshItemDetail(const Args& args) {
    if (!args.empty()) ShowGifts();  // refreshed after every event, as only the last of several arrives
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

// Reminds members whose blue diamond ends soon, and shows the gift for its renewal.
class BlueDiamondRenewalPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, lblTips);
  CHILD(UIButton3, btnRenewal);
  CHILD(AwardGridCtrl, gridAward);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    btnRenewal->SetState(RechargeManager::shop.canRenewMembership());
    lblTips->SetText(Get("qqbluerenewal_tips", MUtils::Literal(RoleDataCenter::Info().name)));
    gridAward->ShowAwards(InGiftBag(StaticDataCenter::GetConstVO()->commerce.blueDiamondGiftId));
  }
  void OnRenewalClick() { RechargeManager::shop.buyMembership(Membership::Renewal); }
};
COMPONENT(BlueDiamondRenewalPanel, UIPanelCtrlBase, OnRenewalClick);
PANEL(BlueDiamondRenewalPanel, UIPanelDefine::BlueDiamondRenewalPanel);
