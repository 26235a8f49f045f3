/*
 * Gathers the offers for a limited time into one list and decides when to point the player to
 * them. All builds the list anew from the first purchase, the details of activities and the gift
 * chains. RequestLimitActivityData asks for the details, LookForNews waits for them, and
 * MsgOverRefresh compares the products with the previous search, sets mark and target and
 * publishes OperationNewActivity. Offers opened by progress go another way: OnGiftOpened stores
 * the product, and ShowNewOffers opens the panel when its conditions are met. The shared state is
 * kept per player in offers.
 */
#include "commerce/activity/limit_offers.h"

#include "city/function_button.h"
#include "city/function_countdown.h"
#include "city/level_manager_city.h"
#include "city/main_city_panel.h"
#include "commerce/activity/activity_requests.h"
#include "commerce/activity/ids.h"
#include "commerce/gifts/gift_bag.h"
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
#include "ui/ask_until_told.h"
#include "ui/ids.h"
#include "ui/panel.h"
#include "ui/red_points.h"

using namespace OperationActivityDataCenter;
using NorvikLocalization::Get;

OFFERED(Functions::LimitActivity,
        RoleDataCenter::Info().isLimitActivity == 1 || !LimitOffers::offers->activityGiftChain.giftChainBeanList.empty());
COUNTS_DOWN(Functions::LimitActivity, OperationNewActivity, LimitOffers::GetLimitActivityLessTime());
WHEN_OPENED(Functions::LimitActivity, AskUntilTold([] { return ActivityCGMessage::CG_Gift_Chain(); }));
static const RedPointRule newOffer("LimitActivityNew", {EmDataType::OperationNewActivity},
                                   [] { return LimitOffers::offers->_limitActivityIsShowNew; });

bool LimitActivityData::IsOver() const {
  return limitActivityType != EmLimitActivityType::FirstCharge && surplusTime <= SystemDataCenter::Now();
}
bool LimitActivityData::IsListed() const {
  using enum EmLimitActivityType;
  constexpr int taken = 2;
  // The first purchase stays listed below status 2: at 1 it is sold out, since its limit is 1, yet
  // still in the list. Gift chains are listed even when sold out or over.
  return limitActivityType == GiftChain || (limitActivityType == FirstCharge ? buyTimes < taken : IsOpen());
}

namespace LimitOffers {
PerPlayer<OfferState> offers;

namespace {
void AddFirstCharge(std::vector<LimitActivityData>& all) {
  auto* info = ChargeDataCenter::GetFirstRechargeInfo();
  if (!info) return;
  // The id of -1 keeps it out of the tests for activityId > 0, which pick the offers of activities
  // in MsgOverRefresh and HasLimitActivity.
  LimitActivityData offer{.limitActivityType = EmLimitActivityType::FirstCharge,
                          .activityId = -1,
                          .product = FirstChargeTempId,
                          .surplusTime = info->surplusTime,
                          .buyTimes = info->chargeFirst,
                          .limitTimes = 1};
  int bag = StaticDataCenter::GetConstVO()->commerce.firstRecharge;
  offer.rewards = InGiftBag(bag);
  auto item = ItemTemplateVODataCenter::GetTemplateVO(bag);
  if (auto gift = item ? giftTemplateVODataCenter::GetTemplateVO(item->useID) : nullptr) offer.activityImageId = gift->piture;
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
    constexpr size_t ofResident = 8;
    // A resident activity packs its own end and level into the text, so a short one is dropped
    // whole. The numbers are then 0, and with 0 bought of 0 the offer counts as sold out. In
    // "1#3#0#900#0#0#0#20" 1 of 3 is bought, the end is 900 and the level 20.
    if (activity.IsResident() && parts.size() < ofResident) parts.clear();
    auto number = [&](size_t part) { return part < parts.size() ? MUtils::Parse<int64_t>(parts[part]).value_or(0) : 0; };
    bool isCard = row.type == SMALLMONTHCARD;
    LimitActivityData offer{
        .limitActivityType = isCard ? EmLimitActivityType::SmallMonthCard : EmLimitActivityType::LimitActivity,
        .activityId = row.type,
        .product = MUtils::PraseInt(condition.jumpTo, 0),
        .rewards = condition.itemRewardList};
    offer.buyTimes = static_cast<int>(number(0));
    offer.limitTimes = static_cast<int>(number(1));
    constexpr int ends = 3, openLevel = 7;
    offer.surplusTime = activity.IsResident() ? number(ends) : activity.activityItemDetail->endTime;
    offer.openlevel = static_cast<int>(number(openLevel));
    offer.activityName = Get(row.activityName + "_02", offer.openlevel);
    auto pictures = MUtils::SplitToIntList(row.activityPic, "|");
    offer.activityImageId = pictures.empty() ? 0 : pictures[0];
    if (isCard && !activity.IsResident()) {  // `param` holds a picture, a title, the worth and the diamonds
      if (condition.param.empty()) continue;
      auto card = MUtils::Split(condition.param, "|");
      // A card with fewer than five parts falls back on the row's raw name, without picture or
      // tip; its worth stays empty, so the cell uses the product's discount.
      bool isWhole = card.size() >= 5;
      offer.activityImageId = isWhole ? MUtils::PraseInt(card[0], 0) : 0;
      offer.activityName = isWhole ? Get(card[1]) : row.activityName;  // the server sends a text or the key of one
      if (isWhole) offer.worth = MUtils::PraseInt(card[2], 0);
      offer.tip = isWhole ? Get("LimitActivity_smallMonthCardDes", card[3]) : "";
    }
    all.push_back(offer);
  }
}

void AddGiftChains(std::vector<LimitActivityData>& all) {
  for (auto& chain : offers->activityGiftChain.giftChainBeanList) {
    auto row = GiftChainGroupTemplateVODataCenter::GetTemplateVO(chain.giftChainId);
    if (!row) continue;
    // A Limit of 0 means no limit: limitBuyTimes becomes false and the gift can't sell out.
    all.push_back({.limitActivityType = EmLimitActivityType::GiftChain,
                   .product = row->statusID,
                   .activityName = Get(row->ActivityName),
                   .activityImageId = row->pictureID.empty() ? 0 : row->pictureID[0],
                   .rewards = row->items,
                   .surplusTime = chain.interval,
                   .buyTimes = chain.buyTimes,
                   .limitTimes = row->Limit,
                   .limitBuyTimes = row->Limit != 0});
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

static void MsgOverRefresh();
// Takes the list by value: the coroutine needs its own copy, because the caller's vector is gone
// when the wait goes on. A refused detail is passed over, so one refusal doesn't hold back the
// rest.
static Routine LookForNews(std::vector<Asked> details) {
  for (auto& detail : details) {
    bool isTold = co_await detail;
    if (!isTold && !detail.WasRefused()) co_return;  // the player has logged out
  }
  MsgOverRefresh();
}
void RequestLimitActivityData() {
  std::vector<Asked> details;
  int look = ++offers->looks;  // a later search makes this one stop asking
  for (auto& activity : GetLimitOperationActivityList())
    details.push_back(AskUntilTold([activity, look] {
      // Checked again at each attempt. With looks at 4 a request of search 3 gives an empty Asked,
      // and so does an activity that has left the list.
      bool isWanted = look == offers->looks && std::ranges::count(GetAllOperationActiveityList(), activity) > 0;
      return isWanted ? activity->AskForDetail(true) : Asked();
    }));
  offers->looking = LookForNews(details);
}
// Stays silent during a search, since MsgOverRefresh publishes once at its end.
void ReceiveAndRefresh() {
  // Another offer may be the first to end now.
  if (!offers->looking.Running()) DynamicDataCenter::ReceiveData(EmDataType::OperationNewActivity);
}

// Marks new offers. The panel then opens at the first of them.
static void MsgOverRefresh() {
  std::vector<int> products;
  for (auto& offer : All())
    if (offer.activityId > 0) products.push_back(offer.product);
  auto before = std::exchange(offers->_limitActivityOldActivityList, products);
  bool isNew = !PlayerPreferEntries::getFisrtLimitActivityNew();
  int target = 0;
  // If the last search found 11 and 12 and this one 11, 12 and 15, the target is 15. The first
  // search has nothing to compare with and goes by the stored flag alone; after an empty list news
  // is marked, but the panel starts at the top.
  if (before && !isNew) {
    auto added = std::ranges::find_if(products, [&](int product) { return std::ranges::count(*before, product) == 0; });
    isNew = added != products.end();
    if (isNew && !before->empty()) target = *added;
  }
  if (isNew) {
    offers->_limitActivityIsShowNew = true;
    offers->_limitActivityNewTarge = target;
    PlayerPreferEntries::setFisrtLimitActivityNew(0);
  }
  DynamicDataCenter::ReceiveData(EmDataType::OperationNewActivity);
}

static void ShowNewOffers() {
  auto* scene = UIPanelManagerLocal::instance.Get();
  if (!scene || RoleDataCenter::isGuided() || offers->waitForOpenLimitPanelIndex < 0) return;
  // The offers wait until the city has a button for them.
  if (!RoleDataCenter::IsFunctionOpened(Functions::LimitActivity)) return;
  // New functions are announced first; after the last of them this is called again.
  if (LevelManagerCity::hasNewFunctionTip()) return;
  // The target has to be set before the panel opens, since its _OnOpen takes it and resets it to
  // 0. The returns above leave the product waiting for a later call.
  offers->_limitActivityNewTarge = std::exchange(offers->waitForOpenLimitPanelIndex, -1);
  OpenPanel(UIPanelDefine::OperationLimitActivityPanel);
}
ANSWERS(showNewOffers, ShowNewOffers);
ANSWERS(forgetNewOffers, [] { offers->waitForOpenLimitPanelIndex = -1; });

// Called when the player's progress has opened an offer.
void OnGiftOpened(int activityType, int product, int openCondition) {
  static const std::set<int> openedByProgress = {LEVEL_GIFT, COPY_GIFT, ELITE_GIFT, CLIMBTOWER_GIFT};
  if (!openedByProgress.contains(activityType)) return;
  // With 20 stored for a product, 20 or 15 changes nothing, while 30 goes on and replaces it. The
  // new value is stored before the panel is checked, so an offer that opens while the panel is
  // showing counts as announced.
  auto [told, isFirst] = limitActivityPopedList.try_emplace({Session::roleKey, product}, openCondition);
  if (!isFirst && told->second >= openCondition) return;
  told->second = openCondition;
  auto* scene = UIPanelManagerLocal::instance.Get();
  auto isOpen = [&](const char* panel) { return scene && scene->IsPanelOpen(panel); };
  using namespace UIPanelDefine;
  if (isOpen(OperationLimitActivityPanel)) return;  // the player is looking at it
  offers->waitForOpenLimitPanelIndex = product;
  if (isOpen(FbWaveDetailPanel) || isOpen(EliteCopyPanel) || isOpen(UIClimbTowerPanel)) ShowNewOffers();
}

bool HasLimitActivity() {
  auto all = All();
  // The first purchase has no positive activityId and is tested by its status below, where 1 still
  // counts although IsOpen would already call it sold out.
  if (std::ranges::any_of(all, [](auto& offer) { return offer.activityId > 0 && offer.IsOpen(); })) return true;
  auto* first = ChargeDataCenter::GetFirstRechargeInfo();
  constexpr int taken = 2;
  return (first && first->chargeFirst < taken) || RoleDataCenter::Info().isLimitActivity == 1;
}
ANSWERS(hasLimitActivity, HasLimitActivity);

void OnReceiveGiftChainMsg(const Ptr<GC_Gift_Chain_Msg>& message) {
  // The message itself is changed, so the stored copy and the readers of the event both get end
  // times, which IsOver compares with Now. Running this twice on one message would convert the
  // times twice.
  for (auto& chain : message->giftChainBeanList) chain.interval = EndTimeOf(chain.interval);
  offers->activityGiftChain = *message;
  DynamicDataCenter::ReceiveData(EmDataType::GC_Gift_Chain_Msg, message);
}
void OnLimitPackage(const GC_Update_Limit_Package_Msg& message) {
  RoleDataCenter::role->roleInfoData.roleInfoBean.isLimitActivity = message.isLimitActivity;
  MainCityUIPanel::RefreshOffers();
  DynamicDataCenter::ReceiveData(EmDataType::OperationNewActivity);
}

int64_t GetLimitActivityLessTime() {
  int64_t first = 0;
  for (auto& activity : GetLimitOperationActivityList()) {
    std::vector<LimitActivityData> sold;
    AddConditions(*activity, sold);
    for (auto& offer : sold) {
      if (!activity->IsResident()) offer.surplusTime = activity->activityListData.endTime;
      // A first of 0 means that nothing was found yet: ends at 500 and 300 give 300. The first
      // purchase and gift chains don't take part.
      if (offer.IsOpen() && (first == 0 || offer.surplusTime < first)) first = offer.surplusTime;
    }
  }
  return first;
}
}  // namespace LimitOffers
