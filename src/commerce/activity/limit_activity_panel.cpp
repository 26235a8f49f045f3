/*
 * Shows the offers for a limited time as a scrolling list whose cells sell them. The panel takes
 * its target from LimitOffers::offers, starts a search for details and rebuilds the list from
 * LimitOffers::All in RefreshUI on each piece of news. While details are still coming it decides
 * which offers to leave out; after that the choice is fixed until the next opening. A cell draws
 * one offer, counts down to its end and hands a purchase to ChargeDataCenter.
 */
#include "commerce/activity/activity_requests.h"
#include "commerce/activity/activity_views.h"
#include "commerce/activity/ids.h"
#include "commerce/activity/limit_offers.h"
#include "commerce/ids.h"
#include "commerce/payment/charge_data_center.h"
#include "core/analytics.h"
#include "core/common_define.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/player_prefer_entries.h"
#include "core/text.h"
#include "net/server_time.h"
#include "player/functions.h"
#include "pve/campaign/ids.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/red_points.h"

using NorvikLocalization::Get;
using OperationActivityDataCenter::FirstChargeTempId;

class LimitActivityItemCtrl : public UISuperGridCell<LimitActivityData> {
 public:
  CHILD(Label, TitleLab);
  CHILD(UICountDownTimer, TimeObj);
  CHILD(AwardGridCtrl, AwardCtrlList);
  CHILD(Label, LimitBuyTimes);
  CHILD(UIButton3, BuyBtn);
  CHILD(Label, BuyBtnLab);
  CHILD(SceneObject, CostPerformanceObj);
  CHILD(Label, CostPerformanceLab);
  CHILD(Label, VipAddLab);
  CHILD(Label, smallMonthCardTips);
  CHILD(UITextureCtrl, mainTexture);

  void Show() override {
    auto product = Product();
    TitleLab->SetText(data.activityName);
    AwardCtrlList->ShowAwards(data.rewards);
    data.activityImageId > 0 ? void(mainTexture->SetTexture(data.activityImageId)) : mainTexture->ReleaseTexture();
    smallMonthCardTips->SetText(data.tip);
    bool isCounted = data.limitBuyTimes && !IsFirstCharge();
    LimitBuyTimes->SetText(isCounted ? Get("LimitedTimeGift_Limit", std::max(0, data.limitTimes - data.buyTimes)) : "");
    BuyBtnLab->SetText(product ? ChargeDataCenter::PriceOf(*product) : "");
    VipAddLab->SetText(product ? Get("LimitActivityPanel_VipExpAdd", product->getVIPExp) : "");
    // An offer's own worth goes before the product's discount. The division drops the fraction: if
    // chance were 100, 350 would give 3 and 99 would give 0, which hides the label.
    int worth = data.worth.value_or(product ? product->discount : 0) / StaticDataCenter::GetConstVO()->chance;
    CostPerformanceObj->SetActive(worth > 0);
    CostPerformanceLab->SetText(Get("LimitActivityPanel_CostPerformance", worth));

    bool isTimed = !IsFirstCharge() && !data.IsOver();
    TimeObj->Owner().SetActive(isTimed);
    TimeObj->SetShowTimeFunc(UIOperationActivityTemplate::ShowTimeLabel);
    if (isTimed) TimeObj->CountDownTo(data.surplusTime, Bound(this, &LimitActivityItemCtrl::OnTimeOver));
    SetBuyBtnEnable(data.IsOpen());
    if (inView_ == data.product) return;  // an update of an offer that was already reported
    inView_ = data.product;
    if (int spot = CommonDefine::GetTerranoLogSpot(data.activityId)) SivaroSDK::SendAnalyticsEvt(spot);
  }
  // Forgets the product, so the same offer is reported again the next time the cell shows it.
  void OnDisabled() override { inView_ = 0; }
  void OnClickGo() {
    // The order picks the message: an offer that is both over and sold out is called over. BuyBtn
    // stays tappable in either state, so these checks and not the button's look keep the purchase
    // from starting.
    if (data.IsOver())
      Tip("LimitActivity_OutTime");
    else if (data.IsSoldOut())
      Tip("LimitActivity_BuyEnough");
    else if (auto product = Product())
      ChargeDataCenter::ChooseWayToCharge(product);
    else
      UIPopTipsManager::PopText(Str("Don't find chargeID:", IsFirstCharge() ? "" : std::to_string(data.product)));
  }

 private:
  Row<ChargeTemplateVO> Product() const {
    auto& constants = StaticDataCenter::GetConstVO()->commerce;
    return ChargeDataCenter::GetChargeTemplateVOByStatus(IsFirstCharge() ? constants.shouchonglibao : data.product);
  }
  bool IsFirstCharge() const { return data.limitActivityType == EmLimitActivityType::FirstCharge; }
  void SetBuyBtnEnable(bool isOpen) {
    BuyBtn->SetState(isOpen);
    BuyBtn->interactable = true;  // a tap on the grey button tells the reason
  }
  void OnTimeOver() { SetBuyBtnEnable(false); }
  int inView_ = 0;  // the visible product, which was reported to the analytics
};
COMPONENT(LimitActivityItemCtrl, UISuperGridItemCtrl, OnClickGo);

// All offers for a limited time. Offers that sell out while the screen is open stay in the list, but can't be bought.
class LimitActivityPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, activitySuperGrid);
  TEMPLATE(LimitActivityItemCtrl, acticityCtrl);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    using namespace EmDataType;
    for (auto news : {OperationNewActivity, OperationActivityShowItemDetail_limitActivity, FIRST_RECHARGE_DATA,
                      EmDataType::GC_Gift_Chain_Msg})
      Follow(news, &LimitActivityPanel::RefreshUI);
    Follow(OperationActivityShowList, &LimitActivityPanel::RefreshList);
    auto& offers = *LimitOffers::offers;
    target_ = std::exchange(offers._limitActivityNewTarge, 0);
    offers._limitActivityIsShowNew = false;
    offers.waitForOpenLimitPanelIndex = -1;
    RedPointManager::Publish("LimitActivityNew", 0);
    if (RoleDataCenter::IsFunctionOpened(Functions::LimitActivity)) PlayerPreferEntries::setFisrtLimitActivityNew(1);
    isPlaced_ = isComplete_ = false;
    activitySuperGrid->StartAnew();
    // Started before the first RefreshUI, whose check of looking then sees a search under way and
    // doesn't take the offers for complete too early.
    LimitOffers::RequestLimitActivityData();
    AskUntilTold(*this, [] { return ActivityCGMessage::CG_Gift_Chain(); });
    RefreshUI();
  }

 private:
  static bool AreAllTold() {
    return std::ranges::all_of(OperationActivityDataCenter::GetLimitOperationActivityList(),
                               [](auto& one) { return one->WasLookedAt(); });
  }
  void RefreshList() {
    // A new activity has begun.
    if (!LimitOffers::offers->looking.Running() && !AreAllTold()) LimitOffers::RequestLimitActivityData();
    RefreshUI();
  }
  void RefreshUI() {
    auto shown = LimitOffers::All();
    // Until all details are in, the hidden offers are worked out anew on each refresh, as details
    // bring more offers. isComplete_ is set after this block, so the refresh that completes the
    // list still updates hidden_; from then on it is frozen, and an offer that sells out keeps its
    // place.
    if (!isComplete_) {
      hidden_.clear();
      for (auto& offer : shown)
        if (!offer.IsListed()) hidden_.emplace(offer.product, offer.openlevel);
    }
    isComplete_ |= !LimitOffers::offers->looking.Running() && AreAllTold();
    std::erase_if(shown, [&](auto& offer) { return hidden_.contains({offer.product, offer.openlevel}); });
    // isComplete_ doesn't go back while the panel is open, but a later activity may still lack its
    // details; AreAllTold is asked again so that an empty list doesn't close the panel before they
    // come.
    if (shown.empty() && isComplete_ && AreAllTold()) return CloseClick();
    bool hasScrolled = isPlaced_ && activitySuperGrid->GetOffsetNow() != placedAt_;
    // Places the list until that succeeds once. Later a changed number of offers places it again,
    // unless the player has scrolled, which the offset shows by differing from placedAt_. Count
    // still holds the old number here, so this has to come before SetInfoList.
    bool isAnew = !isPlaced_ || (!hasScrolled && std::ssize(shown) != activitySuperGrid->Count());
    activitySuperGrid->SetInfoList(shown, acticityCtrl);
    auto first = target_ == 0 ? shown.begin() : std::ranges::find(shown, target_, &LimitActivityData::product);
    // As long as the target isn't in the list, isPlaced_ stays false and the next refresh tries
    // again.
    if (!isAnew || first == shown.end()) return;
    activitySuperGrid->SelectItem(static_cast<int>(first - shown.begin()), true);
    placedAt_ = activitySuperGrid->GetOffsetNow();
    isPlaced_ = true;
  }
  int target_ = 0;         // the product to show first
  bool isPlaced_ = false;  // whether the list has scrolled to that product; it doesn't do so again after the player has scrolled
  float placedAt_ = 0;
  bool isComplete_ = false;
  std::set<std::pair<int, int>> hidden_;  // products and levels of the offers that were over when the screen opened
};
COMPONENT(LimitActivityPanel, UIPanelCtrlBase);
PANEL(LimitActivityPanel, UIPanelDefine::OperationLimitActivityPanel);
