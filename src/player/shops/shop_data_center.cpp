/*
 * Joins the table of shop offers with the player's purchases from the server, and works out
 * limits, prices and conditions. A list message rebuilds the offers and end times, and a purchase
 * message updates one offer; both then raise an event. Buying only sends a request, and the counts
 * change when the answer comes. A timer asks for a new list at the next reset. For the black
 * market, a flag remembers that a fight has opened it until the player is told.
 */
#include "player/shops/shop_data_center.h"

#include "core/common_define.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/per_player.h"
#include "core/text.h"
#include "core/timer_schedule.h"
#include "net/data_bus.h"
#include "player/functions.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "player/shops/ids.h"
#include "staticdata/shared/function_ids.h"
#include "ui/ask_until_told.h"
#include "ui/panel.h"
#include "ui/purse.h"
#include "ui/red_points.h"

using NorvikLocalization::Get;

namespace {
struct Shops {
  std::map<int32_t, Ptr<ShopData>> goods;  // by their row's id
  std::map<int32_t, Countdown> endTimes;
};
PerPlayer<Shops> shops;
struct BlackMarketNews {
  bool isFightOverOpenBlackMarket = false;  // a fight has opened the black market, and the player hasn't been told yet
};
PerPlayer<BlackMarketNews> news;

auto& Demands() {
  // The map is created at its first use, so shops in other source files can register during static
  // initialization, whatever the order.
  static std::map<int, ShopDemand (*)(const PvPshopTemplateVO&)> demands;
  return demands;
}
void Refresh(const MallInfo& info) {
  // Purchases of an offer that isn't in the table are ignored.
  if (auto good = shops->goods.find(info.shopId); good != shops->goods.end()) good->second->mallInfo = info;
}

// Asks the server again when a shop is reset, whatever screen is open, because some screens sell goods without opening the shop.
constexpr const char* beginsAnew = "MallBeginsAnew";
void AskWhenAShopBeginsAnew() {
  // Waits at least a second, so a countdown that has just run out doesn't cause a rapid series of
  // requests.
  constexpr int64_t least = 1000;
  TimerSchedule::RemoveSchedule(beginsAnew);
  // One timer for the earliest reset is enough: with 5000 and 90000 ms left it runs after 5000,
  // and the answer sets the next one through ShowMallList.
  auto first = std::ranges::min_element(shops->endTimes, {}, [](auto& end) { return end.second.Left(); });
  if (first != shops->endTimes.end())
    TimerSchedule::AddSchedule(
        beginsAnew, [] { AskUntilTold([] { return MallCGMessage::CG_Request_Mall_List(false); }); },
        std::max(least, first->second.Left()));
}
AT_START {
  Session::AtLeave().push_back([] { TimerSchedule::RemoveSchedule(beginsAnew); });
}

SHOP_ASKS(ARENANEW_SHOP, [](const PvPshopTemplateVO& good) {
  return RoleDataCenter::Info().lv < good.levelLimit ? ShopDemand{Get("ShopItem_limitLv", good.levelLimit)} : ShopDemand();
});
}  // namespace

bool EnterShopDemand(ShopType shop, ShopDemand (*demand)(const PvPshopTemplateVO&)) {
  // A second demand for the same shop is not entered: the first one stays and the result is false.
  return Demands().emplace(shop, demand).second;
}
ShopDemand DemandOf(const PvPshopTemplateVO& good) {
  // The VIP level is checked for every shop, before the shop's own demand.
  if (RoleDataCenter::Info().vipLv < good.vip) return {Get("VIP_get_buy", good.vip)};
  auto demand = Demands().find(good.shopType);
  return demand == Demands().end() ? ShopDemand() : demand->second(good);
}

int ShopData::GetLimitBuyNum() const { return tmpl->LimitAt(RoleDataCenter::Info().vipLv); }
int ShopData::GetCanBuyNum() const {
  int limit = GetLimitBuyNum();
  // A negative limit means unlimited and is passed on as it is, so callers can tell it from 0. A
  // limit of 5 with 7 purchases gives 0, not -2.
  return limit < 0 ? limit : std::max(0, limit - mallInfo.buyCount);
}
bool ShopData::isCanBuy() const { return GetCanBuyNum() != 0 || tmpl->isGrowth > 0; }

RewardSlot ShopData::GetPrice(int count) const {
  int64_t price = tmpl->Cost(count, mallInfo.incrementBuyCount);
  // Multiplying before dividing keeps the precision: at 8000, which is 80 percent, 150 becomes
  // 120. Fractions are dropped.
  if (mallInfo.isDiscount == 1) price = price * mallInfo.discount / CommonDefine::CALCULATE_DENOMINATOR;
  // A total too large for an int becomes the largest int instead of wrapping round to a small or
  // negative price.
  return {tmpl->price.kind, tmpl->price.id, static_cast<int>(std::min<int64_t>(price, std::numeric_limits<int>::max()))};
}

void ShopData::Buy(int count) const {
  int left = GetCanBuyNum();
  // With 3 left, a count of 4 is refused; a negative number left sets no upper bound.
  if (count < 1 || left == 0 || (left > 0 && count > left)) return MUtils::ShowNoticeWithoutCancel("SHOP_ITEM_REACH_LIMIT");
  auto price = GetPrice(count);
  if (tmpl->shopType == ShopTypes::REWARD_SHOP) price.id = 0;  // this shop takes only currencies, which have no id
  if (!CanPay(price)) return;
  // An empty text means that nothing is demanded. The notice is preferred, with the text as a
  // fallback.
  if (auto demand = DemandOf(*tmpl); !demand.text.empty())
    return MUtils::ShowNoticeWithoutCancel(demand.notice.empty() ? demand.text : demand.notice);
  MallCGMessage::CG_Buy_Mall(tmpl->shopType, tmpl->ID, count, true);
}

namespace ShopDataCenter {

void ShowMallList(const GC_Show_Mall_List_Msg& message) {
  // Empties both maps but keeps the old offers at hand, so that their objects can be used again
  // below.
  auto known = std::exchange(*shops, {}).goods;
  for (auto* row : PvPshopTemplateVODataCenter::Rows()) {
    // For a row that wasn't known before, this yields a null pointer, and a new object is made.
    auto good = known[row->ID];
    if (!good) good = Make<ShopData>();
    *good = {.tmpl = row};  // changes the object in place, because an open purchase panel may hold it
    shops->goods[row->ID] = good;
  }
  // The loop above has reset all counts, so offers that the message leaves out start again at 0
  // purchases.
  for (auto& info : message.mallInfoList) Refresh(info);
  // Ended countdowns are left out, so they can't set off the timer again.
  for (auto& end : message.mallEndTimeBeanList)
    if (!end.endTime.IsOver()) shops->endTimes.emplace(end.shopId, end.endTime);
  AskWhenAShopBeginsAnew();
  DynamicDataCenter::ReceiveData(EmDataType::SHOP_SHOW_LIST);
}
void BuyMall(const Ptr<GC_Buy_Mall_Msg>& message) {
  Refresh(message->mallInfo);
  DynamicDataCenter::ReceiveData(EmDataType::SHOP_BUY, message);
}

std::vector<Ptr<ShopData>> GetShopList(int shop) {
  std::vector<Ptr<ShopData>> list;
  // Before the first list has come there are no offers, and at() below would throw. Afterwards
  // ShowMallList has stored one for each row.
  if (shops->goods.empty()) return list;
  for (auto* row : PvPshopTemplateVODataCenter::Rows())  // rows with the same sorting number keep the table's order
    if (row->shopType == shop) list.push_back(shops->goods.at(row->ID));
  std::ranges::stable_sort(list, {}, [](auto& good) { return good->tmpl->sort; });
  return list;
}
int64_t GetMallEndTime(int shop) {
  auto end = shops->endTimes.find(shop);
  // 0 means that no end is known; an end that has already passed gives 1, so callers can tell the
  // two apart.
  return end == shops->endTimes.end() ? 0 : std::max<int64_t>(1, end->second.Left());
}

static Ptr<ShopData> First(ShopType shop, auto&& test) {
  auto list = GetShopList(shop);
  // The list is sorted, so the match with the lowest sorting number wins.
  auto found = std::ranges::find_if(list, [&](auto& good) { return test(*good->tmpl); });
  return found == list.end() ? nullptr : *found;
}
Ptr<ShopData> QuickShopBuyInfo(int itemType, int itemId) {
  return First(ShopTypes::GOLD_SHOP, [&](auto& row) { return row.item.kind == itemType && row.item.id == itemId; });
}
Ptr<ShopData> FindShopDataByVipLv(int level) {
  return First(ShopTypes::GIFT_SHOP, [&](auto& row) { return row.vip == level; });
}

bool IsBlackMarketOpen() {
  auto told = RedPointManager::eventDispatcher.GetData("BlackMarket");
  auto points = told.Has<RedPointInfos>(0) ? told.Get<RedPointInfos>(0) : nullptr;
  // The red dot's data comes either as a list, lit when it isn't empty, or as a number, lit above
  // 0.
  bool isLit = points ? !points->empty() : told.Has<int64_t>(0) && told.Get<int64_t>(0) > 0;
  return isLit && RoleDataCenter::IsFunctionOpened(Functions::BlackMarket);
}
void OnBlackMarketOpened() {
  news->isFightOverOpenBlackMarket = true;
  RedPointManager::Publish("BlackMarket", 1);  // shows the red dot at once, before the server's own comes
}
void OnBlackMarketClosed() { RedPointManager::Publish("BlackMarket", 0); }
void CheckIsShowBlackMarket() {
  if (news->isFightOverOpenBlackMarket) {
    // Cleared before the panel opens, so each opening of the market is announced once.
    news->isFightOverOpenBlackMarket = false;
    OpenPanel(UIPanelDefine::BlackMarketOpenPromptPanel);
  }
}
}  // namespace ShopDataCenter
