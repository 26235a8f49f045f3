/*
 * Offers two exchanges, one of equipment and one of materials, through the same grid and cell.
 * Each panel turns its table rows into ExchangeOffer records, which carry the function that counts
 * what the player owns and the request to send. The equipment list needs only the table, while the
 * material list also needs the server's answer, stored in ActivitydataCenter::exchange before the
 * panel reads it. When the player's amounts change, the visible cells count again without a new
 * list.
 */
#include "city/function_countdown.h"
#include "city/ids.h"
#include "city/main_city_panel.h"
#include "commerce/activity/activity_requests.h"
#include "commerce/activity/ids.h"
#include "commerce/activity/material_exchange.h"
#include "commerce/activity/operation_activity_data_center.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "gear/ornament/ornament_data_center.h"
#include "hero/ids.h"
#include "net/server_time.h"
#include "player/equip_queries.h"
#include "player/equip_refine.h"
#include "player/ids.h"
#include "staticdata/commerce/activities.h"
#include "staticdata/gear/equipment.h"
#include "staticdata/shared/function_ids.h"
#include "ui/ask_until_told.h"
#include "ui/buttons.h"
#include "ui/countdown.h"
#include "ui/ids.h"
#include "ui/item_icon.h"
#include "ui/purse.h"
#include "ui/super_grid.h"

// Exchanges of items for other items, at rates from tables.

using NorvikLocalization::Get;

// The material exchange is offered by its remaining time, which comes with the server's message,
// and the equipment exchange by whether its activity is open.
OFFERED(Functions::MaterialExchange, ActivitydataCenter::instanceMaterialExchangeRemianTime() > 0);
OFFERED(Functions::EquipExchange, OperationActivityDataCenter::IsActivityOpen(ActivityTypes::EQUIP_EXCHANGE));
// The countdown wants a moment, so the time that remains is added to the server's present time.
COUNTS_DOWN(Functions::MaterialExchange, OperationActivityExchangeData,
            SystemDataCenter::GetServerTime() + ActivitydataCenter::instanceMaterialExchangeRemianTime());

// lastTime comes in seconds and is stored in ms. The factor is 64 bits wide because 30 days are
// already 2,592,000,000 ms, more than a 32-bit int holds.
void ActivitydataCenter::OnMaterialExchangeDataReceived(const GC_Exchange_Data_Msg& message) {
  *exchange = {message.activityId, message.infoList, message.lastTime * 1000LL};
  // Comes after the new state is stored, since whether the exchange is offered depends on the
  // remaining time in it.
  MainCityUIPanel::RefreshOffers();
}
int64_t ActivitydataCenter::instanceMaterialExchangeRemianTime() { return exchange->left.Left(); }

namespace {
// What a cell needs to know about an exchange of either kind. An offer without a limit leaves
// times empty and left at 1, so that only the price decides whether the button works. owned must
// be set if there are costs, because the cell calls it without a check.
struct ExchangeOffer {
  int id = 0;
  std::vector<RewardSlot> costs;
  RewardSlot reward;
  int left = 1;
  std::optional<int> times;  // empty: no limit
  int64_t (*owned)(const RewardSlot& cost) = nullptr;
  std::function<Asked(int32_t id)> ask;
};
}  // namespace

class OperationActivityExchangeItem : public UISuperGridCell<ExchangeOffer> {
 public:
  static constexpr int mostCosts = 4;
  CHILDREN(UIIconCtrl, needMaterialList, mostCosts);
  CHILDREN(Label, materialLabelList, mostCosts);
  CHILD(UIIconCtrl, finalMaterial);
  CHILD(Label, exchangeTims);
  CHILD(UIButton3, btn);

  void Show() override {
    bool canPay = true;
    // Goes through all the slots, not just those in use, so that a slot filled by an earlier offer
    // is hidden and its text cleared.
    for (size_t i = 0; i < mostCosts; ++i) {
      bool isAsked = i < data.costs.size();
      needMaterialList[i]->Owner().SetActive(isAsked);
      materialLabelList[i]->SetText("");
      if (!isAsked) continue;
      auto& cost = data.costs[i];
      int64_t owned = data.owned(cost);
      // One cost that the player can't pay is enough to switch the button off. With 3 owned and 5
      // needed, the owned number turns red and canPay stays false for the rest of the loop.
      canPay &= owned >= cost.count;
      needMaterialList[i]->SetInfo(cost.id, cost.kind);
      materialLabelList[i]->SetText(Str(owned < cost.count ? "[ff0000]" : "[00ff00]", MUtils::FormatNumberless(owned), "[-]/",
                                        MUtils::FormatNumberless(cost.count)));
    }
    finalMaterial->SetInfo(data.reward.id, data.reward.kind, data.reward.count);
    // Shows what is left of the limit, such as 2/5 in green or 0/5 in red, and nothing for an
    // offer without a limit.
    exchangeTims->SetText(data.times ? Str(data.left > 0 ? "[0eed00]" : "[fc3200]", data.left, '/', *data.times, "[-]") : "");
    btn->SetState(canPay && data.left > 0);
  }
  void exchengeHander() {
    // Disabled before the request goes out, so that a second press can't ask again while the
    // answer is pending. Show then sets the button by the amounts owned at that time.
    btn->BeDisabled();
    data.ask(data.id).Then(Bound(this, [this] { Show(); }));
  }
};
COMPONENT(OperationActivityExchangeItem, UISuperGridItemCtrl, exchengeHander);

// These functions count what the player can give. Worn equipment doesn't count. OldGear also leaves out equipment that was
// improved.
static int64_t OldGear(const RewardSlot& cost) {
  if (cost.kind == ItemKinds::EquipmentAndDebris) return BagDataCenter::GetEquipNumByIdNotInHeroAndNoStar(cost.id);
  return RoleDataCenter::GetMoneyNum(cost.kind, cost.id);
}
// Fragments count along with whole pieces, so 2 unworn pieces and 3 fragments of the same id make
// 5. Ornaments are counted in the same way, with their chips. Other kinds are looked up by kind
// and id.
static int64_t Unworn(const RewardSlot& cost) {
  if (cost.kind == ItemKinds::EquipmentAndDebris)
    return BagDataCenter::GetEquipNumByIdNotInHero(cost.id) + BagDataCenter::GetFragmentDataCountByID(cost.id);
  if (cost.kind != ItemKinds::ornaments) return RoleDataCenter::GetMoneyNum(cost.kind, cost.id);
  return OrnamentDataCenter::GetOrnamentChipCount(cost.id) + OrnamentDataCenter::GetShiPingByKeyUnInHero(cost.id);
}

// The common part of both panels. A derived panel calls this _OnOpen first and hands its offers to
// Show.
class ActivityExchangePanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, exchangeGrid);
  TEMPLATE(OperationActivityExchangeItem, itemPrefab);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    exchangeGrid->StartAnew();
    for (auto news : {EmDataType::PLAYERINFO, EmDataType::ITEM_IN_SLOT, EmDataType::EQUIP_IN_SLOT, EmDataType::FRAGMENT_IN_SLOT,
                      EmDataType::ORNAMENT_IN_SLOT, EmDataType::HERO_DEBRIS_DATA_LIST})
      Follow(news, &ActivityExchangePanel::Recount, false);
  }

 protected:
  void Show(const std::vector<ExchangeOffer>& offers) { exchangeGrid->SetInfoList(offers, itemPrefab); }

 private:
  // The offers stay as they are; the cells on screen run their Show again, which calls owned anew.
  void Recount() { exchangeGrid->RefreshShowingItem(); }  // the player's amounts have changed
};
COMPONENT(ActivityExchangePanel, UIPanelCtrlBase);

class OperationActivityEquipExchangePanel : public ActivityExchangePanel {
 public:
  void _OnOpen(const Args& args) override {
    ActivityExchangePanel::_OnOpen(args);
    Follow(EmDataType::OperationActivityExchangeEquipData, &OperationActivityEquipExchangePanel::RefreshData);
    // The rows come from the table, so the list can be filled without waiting for the server.
    RefreshData();
  }

 private:
  void RefreshData() {
    std::vector<Row<EquipExchangeTemplateVO>> rows;
    for (auto* row : EquipExchangeTemplateVODataCenter::Rows()) rows.push_back(row);
    // Rows with the same sort value keep their order from the table.
    std::ranges::stable_sort(rows, {}, [](auto& row) { return row->sort; });
    std::vector<ExchangeOffer> offers;
    for (auto& row : rows)
      offers.push_back({.id = row->exchangeId,
                        .costs = {row->price},
                        .reward = row->reward,
                        .owned = OldGear,
                        .ask = ActivityCGMessage::CG_Do_Equip_Exchage});
    Show(offers);
  }
};
COMPONENT(OperationActivityEquipExchangePanel, ActivityExchangePanel);
PANEL(OperationActivityEquipExchangePanel, UIPanelDefine::OperationActivityEquipExchangePanel);

class OperationActivityInstanceMaterialExchangePanel : public ActivityExchangePanel {
 public:
  CHILD(UICountDownTimer, countDownTimer);
  CHILD(Label, tipsLabel);
  CHILD(UITextureCtrl, textureCtr);

  void _OnOpen(const Args& args) override {
    ActivityExchangePanel::_OnOpen(args);
    auto activity = OperationActivityDataCenter::GetActivityByTYpe(ActivityTypes::EXCHANGE_ACTIVITY);
    tipsLabel->SetText(activity ? Get(activity->activityListData.activityNotice) : "");
    if (auto rows = ActivityExchangeTemplateVODataCenter::Rows(); !rows.empty()) textureCtr->SetTexture(rows.front()->texture);
    // The panel follows the events before it asks, so that it can't miss the answer. The other two
    // events make it ask the server again, because the number of exchanges done may have changed.
    Follow(EmDataType::OperationActivityExchangeData, &OperationActivityInstanceMaterialExchangePanel::UpdateMyMsgPanel);
    Follow(EmDataType::OperationActivityExchangeRequest, &OperationActivityInstanceMaterialExchangePanel::UpdateExchangeList);
    Follow(EmDataType::PLAYERINFO, &OperationActivityInstanceMaterialExchangePanel::UpdateExchangeList);
    AskUntilTold(*this, [] { return ActivityCGMessage::CG_Exchange_Data(); });
  }
  void _OnClose() override {
    ActivityExchangePanel::_OnClose();
    countDownTimer->StopCountDown();  // after the screen has closed, the player isn't told that the exchange is over
  }

 private:
  void UpdateExchangeList() { ActivityCGMessage::CG_Exchange_Data(); }
  void UpdateMyMsgPanel(const Args& news) {
    if (news.empty()) return;  // an event without data only says that old data exist; the answer follows
    auto& state = *ActivitydataCenter::exchange;
    std::vector<ExchangeOffer> offers;
    for (auto* row : ActivityExchangeTemplateVODataCenter::Rows()) {
      // The table can hold rows of several activities; only those of the activity named by the
      // server are shown.
      if (row->activityId != state.activityId) continue;
      auto done = std::ranges::find_if(state.HaveExchangeList, [&](auto& one) {
        return one.activityId == row->activityId && one.exchangeId == row->exchangeId;
      });
      ExchangeOffer offer{.id = row->exchangeId,
                          .reward = row->reward,
                          .times = row->time,
                          .owned = Unworn,
                          .ask = ActivityCGMessage::CG_Request_Exchange};
      // An exchange that isn't in HaveExchangeList hasn't been made yet and counts as 0. With a
      // limit of 5 and an exchangeNum of 2, 3 are left.
      offer.left = row->time - (done == state.HaveExchangeList.end() ? 0 : done->exchangeNum);
      // A cost with a count of 0 is an unused entry of the row and must not take up a slot in the
      // cell.
      for (auto& cost : row->costs)
        if (cost.count > 0) offer.costs.push_back(cost);
      offers.push_back(offer);
    }
    Show(offers);
    countDownTimer->SetShowTimeFunc(TimeWithDays);
    int64_t left = ActivitydataCenter::instanceMaterialExchangeRemianTime();
    // If time remains, the method ends here and the countdown calls TimeOver later, which leaves
    // the panel open. If the time is already up, the player is told at once and the panel closes.
    if (left > 0)
      return countDownTimer->StartCountDown(left, Bound(this, &OperationActivityInstanceMaterialExchangePanel::TimeOver));
    TimeOver();
    CloseClick();
  }
  // Only tells the player; closing is left to the caller.
  void TimeOver() { Tip("Exchange_is_over"); }
};
COMPONENT(OperationActivityInstanceMaterialExchangePanel, ActivityExchangePanel);
PANEL(OperationActivityInstanceMaterialExchangePanel, UIPanelDefine::OperationActivityInstanceMaterialExchangePanel);
