/*
 * Sells fixed offers and remembers in Purchases how many of each a player has bought, since limits
 * and rising prices depend on it. Offers for in-game currency go through CG_Buy_Mall, which checks
 * everything before it takes payment; offers with a chargeID are delivered by WHEN_PAID. The daily
 * handler drops the counts whose period is over.
 */
#include "player/role_records.h"
#include "player/shops/mall_messages.h"
#include "servers/club/clubs.h"
#include "servers/commerce/payments.h"
#include "servers/game.h"
#include "servers/player/bag.h"
#include "servers/promises.h"
#include "servers/pvp/arena.h"
#include "servers/realm.h"
#include "staticdata/commerce/shops.h"

COMES_AT_LOGIN(GC_Show_Mall_List_Msg);
COMES_WHEN_PAID(GC_Buy_Mall_Msg);

// The shops with fixed offers: the players' purchases, and the prices that depend on them.

namespace {
struct Purchases {
  int64_t week = 0;
  std::map<int32_t, int32_t> bought;  // by the offer's id
};

MallInfo Tell(const PvPshopTemplateVO& good, const Purchases& purchases) {
  auto count = purchases.bought.find(good.ID);
  int32_t bought = count == purchases.bought.end() ? 0 : count->second;
  return {.shopId = good.ID,
          .mallType = good.shopType,
          .buyCount = bought,
          .incrementBuyCount = bought,
          .isHotSale = good.isHot,
          .isDiscount = good.discount > 0,
          .discount = good.discount};
}
void Tell(const Purchases& purchases) {
  auto& realm = Realm::Running();
  GC_Show_Mall_List_Msg list;
  std::map<int, int64_t> ends;
  for (auto* good : PvPshopTemplateVODataCenter::Rows()) {
    list.mallInfoList.push_back(Tell(*good, purchases));
    // A shop may mix daily and weekly goods. The assignment for daily goods overwrites, while
    // emplace for weekly ones doesn't, so the daily end wins in whatever order the rows come.
    if (good->shopModel == ShopModel::Daily)
      ends[good->shopType] = realm.UntilNextDay();
    else if (good->shopModel == ShopModel::Weekly)
      ends.emplace(good->shopType, realm.UntilNextWeek());
  }
  for (auto& [shop, time] : ends) list.mallEndTimeBeanList.push_back({.shopId = shop, .endTime = time});
  Reply(list);
}
}  // namespace

EVERY_DAY(Purchases& purchases) {
  // Stores the present week and compares the one stored before, so a new week is noticed even if
  // the player was away on its first day.
  bool isNewWeek = std::exchange(purchases.week, Realm::Running().Week()) != Realm::Running().Week();
  std::erase_if(purchases.bought, [&](auto& entry) {
    auto good = PvPshopTemplateVODataCenter::GetTemplateVO(entry.first);
    // Counts of offers that are neither daily nor weekly stay for good, unless their row has left
    // the table.
    return !good || good->shopModel == ShopModel::Daily || (isNewWeek && good->shopModel == ShopModel::Weekly);
  });
}
AT_LOGIN(const Purchases& purchases) { Tell(purchases); }
ON(MallCGMessage::CG_Request_Mall_List, const Purchases& purchases) { Tell(purchases); }

ON(MallCGMessage::CG_Buy_Mall, Purchases& purchases, const RoleInfoBean& role, int32_t shop, int32_t id, int32_t count) {
  auto good = PvPshopTemplateVODataCenter::GetTemplateVO(id);
  // Goods for real money are delivered by their orders.
  if (!good || good->shopType != shop || good->chargeID > 0 || count < 1) throw std::invalid_argument("nobody sells that");
  auto refuse = [](int32_t code) { Reply(GC_Buy_Mall_Msg{.feedback = code}); };
  auto state = Tell(*good, purchases);
  int limit = good->LimitAt(role.vipLv);
  bool asksForClub = shop == ShopTypes::CLUB_NORMAL_SHOP || shop == ShopTypes::CLUB_REWARD_SHOP;
  if (role.vipLv < good->vip || role.lv < good->levelLimit) return refuse(-1);
  // In the club shops ranking is the lowest club level allowed; in the arena shops below it is the
  // worst rank allowed.
  if (asksForClub && role.clubLv < good->ranking) return refuse(role.clubId > 0 ? -1 : NotAMember);
  if (shop >= ShopTypes::ARENA_JUNIOR_SHOP && shop <= ShopTypes::ARENA_TOP_SHOP) {
    auto standing = StandingInArena();
    constexpr int32_t rankTooLow = -11802;  // another player may have taken his rank since he looked
    if (standing.ring < shop || (good->ranking > 0 && standing.rank > good->ranking)) return refuse(rankTooLow);
  }
  // A negative limit means none. With 3 bought and a limit of 5, two more pass and three are
  // refused. The sum is made in 64 bits because count comes from the client and could overflow.
  if (limit >= 0 && int64_t{state.buyCount} + count > limit) return refuse(-1);
  int64_t cost = good->Cost(count, state.incrementBuyCount);
  // The discount is in ten-thousandths and the result is rounded down: 999 at 8000 costs 799.
  if (state.isDiscount) cost = cost * state.discount / 10000;
  // Pay takes an int, so a larger cost is refused before the cast could cut it. Pay comes last,
  // when no other check can refuse any more.
  if (cost > std::numeric_limits<int>::max() || !Pay({good->price.kind, good->price.id, static_cast<int>(cost)}))
    return refuse(-3);
  purchases.bought[id] += count;
  GiveAndShow({Times(good->item, count)});
  Reply(GC_Buy_Mall_Msg{.mallInfo = Tell(*good, purchases)});
}

WHEN_PAID(const ChargeTemplateVO& product) {
  auto& purchases = Me().Get<Purchases>();
  // Several offers may share one product, and each of them is counted and delivered. No limit is
  // checked, as the money has already been paid.
  for (auto* good : PvPshopTemplateVODataCenter::Rows())
    if (good->chargeID == product.statusID) {
      ++purchases.bought[good->ID];
      GiveAndShow({good->item});
      Reply(GC_Buy_Mall_Msg{.mallInfo = Tell(*good, purchases)});
    }
}
