/*
 * Takes the server's messages about the shops with changing offers and passes them on as data
 * events. Those of the mystery shop and the black market go out under the same three events and
 * aren't kept here. Special prices are also stored for each player by shop type, and are asked for
 * again when their time runs out.
 */
#include "commerce/shops/market_messages.h"

#include "commerce/shops/ids.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/per_player.h"
#include "core/timer_schedule.h"
#include "net/data_bus.h"
#include "player/functions.h"
#include "staticdata/shared/function_ids.h"
#include "ui/ask_until_told.h"
#include "ui/red_points.h"

WHEN_OPENED(Functions::MysteryShop, AskUntilTold([] { return MysteryShopCGMessage::CG_Show_MysteryShop(false); }));
WHEN_OPENED(Functions::Shop, AskUntilTold([] { return SpecialPriceShopCGMessage::CG_Show_SpecialPriceShop(1, false); }));

static PerPlayer<std::map<int, Ptr<GC_Show_SpecialPriceShop_Msg>>> specialPrices;
Ptr<GC_Show_SpecialPriceShop_Msg> NewestSpecialPrices(int shopType) {
  // Looking with find leaves the map as it is; the index operator would add a null entry for an
  // unknown type.
  auto told = specialPrices->find(shopType);
  return told == specialPrices->end() ? nullptr : told->second;
}

namespace {
// The mystery shop and the black market share a page. It ignores messages of the one that it doesn't show.
template <class M>
void Show(const Ptr<M>& message) {
  DynamicDataCenter::ReceiveSubData(EmDataType::MYSTERY_SHOP_SHOW, message);
}
template <class M>
void List(const Ptr<M>& message) {
  DynamicDataCenter::ReceiveSubData(EmDataType::MYSTERY_SHOP_LIST, message);
}
template <class M>
void Buy(const Ptr<M>& message) {
  DynamicDataCenter::ReceiveSubData(EmDataType::MYSTERY_SHOP_BUY, message);
}

void ShowSpecialPrices(const Ptr<GC_Show_SpecialPriceShop_Msg>& message) {
  (*specialPrices)[message->shopType] = message;
  // This event carries no message, so the new prices must be stored before it is sent: listeners
  // read them through NewestSpecialPrices.
  DynamicDataCenter::ReceiveSubData(EmDataType::PRICE_SHOP_SHOW);
  RedPointManager::eventDispatcher.DispatchEvent("PriceShopUpdate", {});
  // The old timer goes first, so that a newer message replaces it. If reFreshcdTime is 0, no timer
  // is left.
  TimerSchedule::RemoveSchedule("PriceShopUpdate");
  if (message->reFreshcdTime > 0)
    TimerSchedule::AddSchedule(
        "PriceShopUpdate", [] { SpecialPriceShopCGMessage::CG_Show_SpecialPriceShop(1, false); }, message->reFreshcdTime);
}
// Without this, a timer started for one player could still send its request after the session has
// ended.
AT_START {
  Session::AtLeave().push_back([] { TimerSchedule::RemoveSchedule("PriceShopUpdate"); });
}
void BuySpecialPrice(const Ptr<GC_Buy_SpecialPriceShop_Msg>& message) {
  Tip("ShopBuySuccess");  // shown here, as the player may have left the shop
  DynamicDataCenter::ReceiveSubData(EmDataType::PRICE_SHOP_BUY, message);
}
}  // namespace

MESSAGES(MarketGCMessage);
// Both shops use the same templates and events, so only the type of the message tells a listener
// which shop it comes from.
void MarketGCMessage::CollectObservers() {
  On(Show<GC_Show_MysteryShop_Msg>);
  On(List<GC_MysteryShop_List_Msg>);
  On(Buy<GC_Buy_MysteryShop_Msg>);
  On(Show<GC_Show_BlackMarketeer_Msg>);
  On(List<GC_BlackMarketeer_List_Msg>);
  On(Buy<GC_Buy_BlackMarketeer_Msg>);
  On(ShowSpecialPrices);
  On(BuySpecialPrice);
}
