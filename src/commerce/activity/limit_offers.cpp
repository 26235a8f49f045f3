#include "commerce/activity/limit_offers.h"

#include "city/function_button.h"
#include "city/function_countdown.h"
#include "city/main_city_panel.h"
#include "commerce/activity/activity_requests.h"
#include "commerce/activity/ids.h"
#include "commerce/payment/charge_data_center.h"
#include "core/localization.h"
#include "core/player_prefer_entries.h"
#include "core/text.h"
#include "net/data_bus.h"
#include "net/server_time.h"
#include "player/functions.h"
#include "player/new_offers.h"
#include "player/role_data_center.h"
#include "pve/campaign/ids.h"
#include "pve/dice_tower/ids.h"
#include "pve/ids.h"
#include "staticdata/commerce/gifts.h"
#include "staticdata/gear/items.h"
#include "staticdata/shared/functions.h"
#include "staticdata/static_data_center.h"
#include "ui/ids.h"
#include "ui/panel.h"
#include "ui/red_points.h"

using namespace OperationActivityDataCenter;
using NorvikLocalization::Get;

OFFERED(182, RoleDataCenter::Info().isLimitActivity == 1 || !LimitOffers::offers->activityGiftChain.giftChainBeanList.empty());
COUNTS_DOWN(182, OperationNewActivity, LimitOffers::GetLimitActivityLessTime());
WHEN_OPENED(182, ActivityCGMessage::CG_Resident_Info(); ActivityCGMessage::CG_Gift_Chain());
static const RedPointRule newOffer("LimitActivityNew", {EmDataType::OperationNewActivity},
                                   [] { return LimitOffers::offers->_limitActivityIsShowNew; });

bool LimitActivityData::IsOpen() const { return !IsSoldOut() && surplusTime > SystemDataCenter::Now(); }

namespace LimitOffers {
namespace {
void AddFirstCharge(std::vector<LimitActivityData>& all) {
  auto& info = ChargeDataCenter::charge->firstRechargeInfo;
  if (!info) return;
  LimitActivityData offer{.activityId = -1,
                          .product = FirstChargeTempId,
                          .surplusTime = info->surplusTime,
                          .buyTimes = info->chargeFirst,
                          .limitTimes = 1};
  auto item = ItemTemplateVODataCenter::GetTemplateVO(StaticDataCenter::GetConstVO()->commerce.firstRecharge);
  if (auto gift = item ? giftTemplateVODataCenter::GetTemplateVO(item->useID) : nullptr)
    offer.rewards = gift->contents, offer.activityImageId = gift->piture;
  constexpr int firstCharge = 6;
  if (auto function = NewFunctionTemplateVODataCenter::GetTemplateVO(firstCharge))
    offer.activityName = Get(function->functionNameLang);
  all.push_back(offer);
}

void AddConditions(const OperationActiviyData& activity, std::vector<LimitActivityData>& all) {
  auto& row = activity.activityListData;
  if (!activity.activityItemDetail) return;
  for (auto& condition : activity.activityItemDetail->activityItemBeanList) {
    auto parts = MUtils::Split(condition.progress, "#");
    auto number = [&](size_t part) { return part < parts.size() ? MUtils::Parse<int64_t>(parts[part]).value_or(0) : 0; };
    LimitActivityData offer{
        .activityId = row.type, .product = MUtils::PraseInt(condition.jumpTo, 0), .rewards = condition.itemRewardList};
    offer.buyTimes = static_cast<int>(number(0)), offer.limitTimes = std::max(1, static_cast<int>(number(1)));
    constexpr int ends = 3, openLevel = 7;
    offer.surplusTime = activity.IsResident() ? number(ends) : activity.activityItemDetail->endTime;
    offer.activityName = MUtils::Format(Get(row.activityName + "_02"), number(openLevel));
    auto pictures = MUtils::SplitToIntList(row.activityPic, "|");
    offer.activityImageId = pictures.empty() ? 0 : pictures[0];
    if (row.type == SMALLMONTHCARD) {  // picture, title, worth, its diamonds
      auto card = MUtils::Split(condition.param, "|");
      if (card.size() < 5) continue;
      offer.activityImageId = MUtils::PraseInt(card[0], 0), offer.activityName = card[1];
      offer.worth = MUtils::PraseInt(card[2], 0), offer.tip = MUtils::Format(Get("LimitActivity_smallMonthCardDes"), card[3]);
    }
    all.push_back(offer);
  }
}

void AddGiftChains(std::vector<LimitActivityData>& all) {
  for (auto& chain : offers->activityGiftChain.giftChainBeanList) {
    auto row = GiftChainGroupTemplateVODataCenter::GetTemplateVO(chain.giftChainId);
    if (!row) continue;
    all.push_back({.product = row->statusID,
                   .activityName = Get(row->ActivityName),
                   .activityImageId = row->pictureID.empty() ? 0 : row->pictureID[0],
                   .rewards = row->items,
                   .surplusTime = chain.interval,
                   .buyTimes = chain.buyTimes,
                   .limitTimes = row->Limit});
  }
}
}  // namespace

std::vector<LimitActivityData> All() {
  std::vector<LimitActivityData> all;
  for (int type : LimitActivityID) {
    if (type == FirstChargeTempId) AddFirstCharge(all);
    for (auto& activity : GetLimitOperationActivityList())
      if (activity->activityListData.type == type) AddConditions(*activity, all);
  }
  AddGiftChains(all);
  return all;
}

void RequestLimitActivityData() {
  for (auto& activity : GetLimitOperationActivityList()) activity->AskForDetail(true);
}

static void ShowNewOffers() {
  auto* scene = UIPanelManagerLocal::instance.Get();
  if (!scene || RoleDataCenter::isGuided() || !std::exchange(offers->isPopDue, false)) return;
  scene->OpenPanel(UIPanelDefine::OperationLimitActivityPanel);
}
ANSWERS(showNewOffers, ShowNewOffers);

void LookForNews() {
  auto running = GetLimitOperationActivityList();
  if (std::ranges::any_of(running, [](auto& one) { return !one->activityItemDetail; })) return;  // the rest is on its way
  static const std::set<int> openedByProgress = {LEVEL_GIFT, COPY_GIFT, ELITE_GIFT, CLIMBTOWER_GIFT};
  auto& seen = offers->seenProducts;
  std::set<int> open;
  for (auto& offer : All()) {
    if (!offer.IsOpen() || offer.product == FirstChargeTempId) continue;
    open.insert(offer.product);
    if (seen && seen->contains(offer.product)) continue;
    offers->_limitActivityNewTarge = offer.product;
    offers->isPopDue |= seen && openedByProgress.contains(offer.activityId);
  }
  bool isFirstLook = !seen && PlayerPreferEntries::getFisrtLimitActivityNew();
  if (offers->_limitActivityNewTarge && !isFirstLook) {
    offers->_limitActivityIsShowNew = true;
    PlayerPreferEntries::setFisrtLimitActivityNew(0);
  }
  seen = open;
  DynamicDataCenter::ReceiveData(EmDataType::OperationNewActivity);
  auto* scene = UIPanelManagerLocal::instance.Get();
  auto isOpen = [&](const char* panel) { return scene && scene->IsPanelOpen(panel); };
  using namespace UIPanelDefine;
  if (isOpen(FbWaveDetailPanel) || isOpen(EliteCopyPanel) || isOpen(UIClimbTowerPanel)) ShowNewOffers();
}
void OnReceiveGiftChainMsg(GC_Gift_Chain_Msg message) {
  offers->activityGiftChain = std::move(message);
  DynamicDataCenter::ReceiveData(EmDataType::GC_Gift_Chain_Msg);
}
void OnLimitPackage(const GC_Update_Limit_Package_Msg& message) {
  RoleDataCenter::role->roleInfoData.roleInfoBean.isLimitActivity = message.isLimitActivity;
  MainCityUIPanel::RefreshOffers();
  DynamicDataCenter::ReceiveData(EmDataType::OperationNewActivity);
}

int64_t GetLimitActivityLessTime() {
  int64_t first = 0;
  for (auto& offer : All())
    if (offer.product != FirstChargeTempId && offer.IsOpen() && (first == 0 || offer.surplusTime < first))
      first = offer.surplusTime;
  return first;
}
}  // namespace LimitOffers
