#include "commerce/shops/market_messages.h"
#include "player/role_records.h"
#include "servers/club/clubs.h"
#include "servers/game.h"
#include "servers/refused.h"
#include "staticdata/commerce/shops.h"

// Special offers. All players share one stock, and the offers change every six hours. Residents buy some too.

namespace {
struct OnSale {
  int64_t until = 0;
  int64_t visits = 0;                // number of visits by residents
  std::map<int32_t, int32_t> stock;  // by the offer's id
};
struct SaleBought {
  int64_t until = 0;  // the end of the offers that these purchases belong to
  std::vector<int32_t> ids;
};
void Renew(OnSale& sale, SaleBought& bought) {
  constexpr int64_t sixHours = 6 * 3'600'000, betweenVisits = sixHours / 24;
  if (sale.until <= Now()) {
    sale = {.until = Now() + sixHours};
    for (auto* row : OnSaleShopTemplateVODataCenter::Rows()) sale.stock[row->ID] = row->stock;
  }
  for (int64_t due = (Now() - sale.until + sixHours) / betweenVisits; sale.visits < due; ++sale.visits)
    for (auto& [id, left] : sale.stock) left = std::max(0, left - Roll(0, 1));
  if (bought.until != sale.until) bought = {.until = sale.until};
}
SpecialPriceShopInfo Tell(int32_t id, const OnSale& sale, const SaleBought& bought) {
  return {.shopId = id, .isBuy = static_cast<int32_t>(std::ranges::count(bought.ids, id)), .count = sale.stock.at(id)};
}
void TellSale(OnSale& sale, SaleBought& bought, int32_t shopType) {
  Renew(sale, bought);
  GC_Show_SpecialPriceShop_Msg told{.shopType = shopType, .reFreshcdTime = sale.until - Now()};
  for (auto& [id, count] : sale.stock)
    if (OnSaleShopTemplateVODataCenter::GetTemplateVO(id)->shopType == shopType)
      told.specialPriceShopInfoList.push_back(Tell(id, sale, bought));
  Reply(told);
}
}  // namespace

ON(SpecialPriceShopCGMessage::CG_Show_SpecialPriceShop, Shared<OnSale> sale, SaleBought& bought, int32_t shopType) {
  TellSale(*sale, bought, shopType);
}
ON(SpecialPriceShopCGMessage::CG_Refresh_SpecialPriceShop, Shared<OnSale> sale, SaleBought& bought, int32_t shopType) {
  TellSale(*sale, bought, shopType);
}
ON(SpecialPriceShopCGMessage::CG_Buy_SpecialPriceShop, Shared<OnSale> sale, SaleBought& bought, const RoleInfoBean& role,
   int32_t id, int32_t shopType) {
  Renew(*sale, bought);
  auto row = OnSaleShopTemplateVODataCenter::GetTemplateVO(id);
  auto stock = sale->stock.find(id);
  auto refuse = [](int32_t code) { Reply(GC_Buy_SpecialPriceShop_Msg{.feedback = code}); };
  bool isOffered = row && row->shopType == shopType && stock != sale->stock.end();
  if (!isOffered || std::ranges::count(bought.ids, id) > 0) return refuse(-1);
  if (role.clubLv < row->clubLevel) return refuse(role.clubId > 0 ? -1 : NotAMember);  // he may have been dismissed from his club
  if (stock->second < 1) return refuse(Refused::NothingLeft);                          // other players have bought the last ones
  if (!Pay({row->coinType, 0, row->price})) return refuse(-3);
  --stock->second;
  bought.ids.push_back(id);
  Give(row->item);  // the shop shows the item itself
  Reply(GC_Buy_SpecialPriceShop_Msg{.shopType = shopType, .specialPriceShopInfo = Tell(id, *sale, bought)});
}
