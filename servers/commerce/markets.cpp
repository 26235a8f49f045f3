/*
 * Runs two shops whose offers are drawn at random from a table, the mystery shop and the black
 * market, on shared code for drawing, refreshing and buying. Offers are drawn when a player first
 * looks at an empty shop, and again at each refresh. The daily handlers empty both shops and reset
 * the refresh counts. The black market must also be opened by a fight, which the handler for
 * changes of CampaignState notices.
 */
#include "commerce/shops/market_messages.h"
#include "player/role_records.h"
#include "player/shops/mall_messages.h"
#include "servers/game.h"
#include "servers/guidance/red_points.h"
#include "servers/player/bag.h"
#include "servers/promises.h"
#include "servers/pve/campaign.h"
#include "servers/realm.h"
#include "servers/refused.h"
#include "staticdata/commerce/shops.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/shared/functions.h"
#include "staticdata/static_data_center.h"

COMES_UNASKED(GC_War_BlackMarketeer_Msg);

// The shops with changing offers.

namespace {
constexpr size_t offersAtOnce = 8;

// The counts are of refreshes used, not left; LeftOf subtracts them from what the VIP level
// grants. Paid and free ones are counted apart.
struct Market {
  std::vector<MysteryShopInfo> offers;
  int32_t refreshes = 0, freeRefreshes = 0;  // today
};
struct MysteryShop {
  Market market;
};
struct BlackMarket {
  Market market;
  bool isOpen = false;
  int64_t lastFight = 0;  // the number of the last fight that was checked
};

// Chooses different rows at random, by their weight.
template <class Table>
std::vector<int32_t> Draw(int level, size_t count) {
  struct Ticket {
    int32_t id;
    int weight;
  };
  std::vector<Ticket> tickets;
  // An lvmax below 1 means no upper level. Weights are raised to at least 1, so every fitting row
  // can be drawn and the sum is never 0.
  for (auto* row : Table::Rows())
    if (level >= row->lvmin && (row->lvmax < 1 || level <= row->lvmax)) tickets.push_back({row->ID, std::max(1, row->weight)});
  std::vector<int32_t> drawn;
  while (drawn.size() < count && !tickets.empty()) {
    int all = 0;
    for (auto& ticket : tickets) all += ticket.weight;
    int at = Roll(1, all);
    // Subtracts weights until the roll is used up: with weights 5, 3 and 2, a roll of 7 leaves 2
    // after the first and -1 after the second, which wins.
    auto winner = std::ranges::find_if(tickets, [&](auto& ticket) { return (at -= ticket.weight) <= 0; });
    drawn.push_back(winner->id);
    // Removing the winner keeps the rows different; the sum is made anew for the next roll. If the
    // tickets run out, the list is just shorter than count.
    tickets.erase(winner);
  }
  return drawn;
}
template <class Table>
void Refill(Market& market) {
  market.offers.clear();
  for (int32_t id : Draw<Table>(Me().Get<RoleInfoBean>().lv, offersAtOnce)) market.offers.push_back({.shopId = id});
}

struct Left {
  int32_t all = 0, free = 0;
};
// The member pointers choose which VIP columns apply, so both shops share the sum. A higher VIP
// level counts at once, even for refreshes already used today.
Left LeftOf(const Market& market, int VipPrivilegeTemplateVO::*all, int VipPrivilegeTemplateVO::*free) {
  auto vip = StaticDataCenter::GetVipPrivilegeTemplateVOByVipLv(Me().Get<RoleInfoBean>().vipLv);
  // Without a VIP row nothing is left, and PayRefresh then refuses.
  if (!vip) return {};
  return {std::max(0, (*vip).*all - market.refreshes), std::max(0, (*vip).*free - market.freeRefreshes)};
}
Left LeftOf(const MysteryShop& shop) {
  return LeftOf(shop.market, &VipPrivilegeTemplateVO::mysticalShop, &VipPrivilegeTemplateVO::mysticalShopFree);
}
Left LeftOf(const BlackMarket& shop) {
  return LeftOf(shop.market, &VipPrivilegeTemplateVO::blackMarket, &VipPrivilegeTemplateVO::blackMarketFree);
}

// Refreshing is free at first, then costs the shop's item, then its currency.
bool PayRefresh(Market& market, Left left, const ShopRefresh& setting, EItemType money) {
  if (left.free > 0) {
    ++market.freeRefreshes;
    return true;
  }
  // The order matters: with no refresh left nothing is paid, and the currency is tried only if
  // there is no item in the setting or it couldn't be paid.
  if (left.all < 1 || !((setting.item && Pay(setting.item)) || Pay({money, 0, setting.goldConsumption}))) return false;
  ++market.refreshes;
  return true;
}
// Buys an offer. Returns the result code.
int32_t Buy(Market& market, int32_t id, const RewardSlot& price, const RewardSlot& item) {
  auto offer = std::ranges::find(market.offers, id, &MysteryShopInfo::shopId);
  // The id must be among the offers this player has now, whatever the table holds. An offer can be
  // bought once until the next refill.
  if (offer == market.offers.end() || offer->isBuy > 0) return Refused::NothingLeft;
  if (!Pay(price)) return Refused::TooFewDiamonds;
  // Marked only after the payment, so a player who couldn't pay can try the same offer again.
  offer->isBuy = 1;
  GiveAndShow({item});
  return 0;
}
}  // namespace

static void Tell(MysteryShop& shop) {
  auto left = LeftOf(shop);
  // This first fill uses up no refresh. It is drawn for the level the player has when he looks,
  // not at the change of day.
  if (shop.market.offers.empty()) Refill<MysticalShopTemplateVODataCenter>(shop.market);
  Reply(GC_Show_MysteryShop_Msg{.refreshTimes = left.all,
                                .freeRefreshTimes = left.free,
                                .freecdTime = left.free > 0 ? 0 : Realm::Running().UntilNextDay()});
  Reply(GC_MysteryShop_List_Msg{.MysteryShopInfoList = shop.market.offers});
}
EVERY_DAY(MysteryShop& shop) { shop = {}; }
ON(MysteryShopCGMessage::CG_Show_MysteryShop, MysteryShop& shop) { Tell(shop); }
ON(MysteryShopCGMessage::CG_Refresh_MysteryShop, MysteryShop& shop) {
  auto setting = MysticalShopSettingTemplateVODataCenter::GetTemplateVO(1);
  if (!setting || !PayRefresh(shop.market, LeftOf(shop), setting->refresh, ItemKinds::Diamond))
    return Reply(GC_Show_MysteryShop_Msg{.feedback = Refused::TooFewDiamonds});
  Refill<MysticalShopTemplateVODataCenter>(shop.market);
  // Tell works out the remaining refreshes again, so the reply already includes the one just used.
  Tell(shop);
}
ON(MysteryShopCGMessage::CG_Buy_MysteryShop, MysteryShop& shop, int32_t id) {
  auto row = MysticalShopTemplateVODataCenter::GetTemplateVO(id);
  int32_t code = row ? Buy(shop.market, id, {row->coinType, 0, row->price}, row->item) : -1;
  Reply(GC_Buy_MysteryShop_Msg{.feedback = code, .shopid = id});
}

// The first fight of a day opens the black market. It closes at the end of the day.
static void Tell(BlackMarket& shop) {
  auto left = LeftOf(shop);
  if (shop.market.offers.empty()) Refill<BlackMarketTemplateVODataCenter>(shop.market);
  // No count-down to a free refresh: the market closes before that.
  Reply(GC_Show_BlackMarketeer_Msg{
      .refreshTimes = left.all, .freeRefreshTimes = left.free, .blackMarketeercdTime = Realm::Running().UntilNextDay()});
  Reply(GC_BlackMarketeer_List_Msg{.BlackMarketeerInfoList = shop.market.offers});
}
constexpr int blackMarketDot = 23;
EVERY_DAY(BlackMarket& shop) {
  // Keeps the number of the last fight. Were it reset to 0, yesterday's fight would look new and
  // open the market without a fight today.
  shop = {.lastFight = shop.lastFight};
  SetRedPoint(blackMarketDot, false);
}
AT_LOGIN(const BlackMarket& shop) { SetRedPoint(blackMarketDot, shop.isOpen); }
CHANGED(const CampaignState& campaign, BlackMarket& shop) {
  // Returns before lastFight is updated, so a fight is noticed only when it is over.
  if (campaign.fighting != 0) return;
  // The number is stored even if the player may not enter yet. A fight below the required level is
  // therefore used up, and he needs another one after reaching it.
  bool hasFought = std::exchange(shop.lastFight, campaign.lastFight) != campaign.lastFight;
  auto function = NewFunctionTemplateVODataCenter::GetTemplateVO(Functions::BlackMarket);
  bool mayEnter = function && Me().Get<RoleInfoBean>().lv >= function->openLv;
  if (!hasFought || shop.isOpen || !mayEnter) return;
  shop.isOpen = true;
  Reply(GC_War_BlackMarketeer_Msg{});
  SetRedPoint(blackMarketDot, true);
}
ON(BlackMarketeerCGMessage::CG_Show_BlackMarketeer, BlackMarket& shop) {
  // Tell must not run for a closed market, since it would fill the offers.
  if (!shop.isOpen) return Reply(GC_Show_BlackMarketeer_Msg{.feedback = Refused::NotNow});
  Tell(shop);
}
ON(BlackMarketeerCGMessage::CG_Refresh_BlackMarketeer, BlackMarket& shop) {
  if (!shop.isOpen) return Reply(GC_Show_BlackMarketeer_Msg{.feedback = Refused::NotNow});
  auto setting = BlackMarketSettingTemplateVODataCenter::GetTemplateVO(1);
  if (!setting || !PayRefresh(shop.market, LeftOf(shop), setting->refresh, ItemKinds::herosoul))
    return Reply(GC_Show_BlackMarketeer_Msg{.feedback = Refused::TooFewDiamonds});
  Refill<BlackMarketTemplateVODataCenter>(shop.market);
  Tell(shop);
}
// While the market is closed its list of offers is empty, so Buy answers NothingLeft without a
// test of isOpen.
ON(BlackMarketeerCGMessage::CG_Buy_BlackMarketeer, BlackMarket& shop, int32_t id) {
  auto row = BlackMarketTemplateVODataCenter::GetTemplateVO(id);
  if (!row) return Reply(GC_Buy_BlackMarketeer_Msg{.feedback = -1});
  // The discount is in ten-thousandths, 0 meaning the full price: 250 at 7000 costs 175. The
  // product is made in 64 bits, since it can exceed an int.
  int64_t price = row->discount > 0 ? int64_t{row->price} * row->discount / 10000 : row->price;
  Reply(GC_Buy_BlackMarketeer_Msg{.feedback = Buy(shop.market, id, {row->coinType, 0, static_cast<int>(price)}, row->item),
                                  .shopid = id});
}
