#pragma once
#include "core/per_player.h"
#include "player/shops/mall_messages.h"
#include "staticdata/commerce/shops.h"

// Shops with fixed offers. The table holds the goods and prices. The server sends the player's purchases, and when each shop is
// reset.

// An offer, with the player's purchases of it.
struct ShopData {
  Row<PvPshopTemplateVO> tmpl;
  MallInfo mallInfo;

  int GetLimitBuyNum() const;  // depends on the player's VIP level; -1: no limit
  int GetCanBuyNum() const;    // the rest of the limit; -1: no limit
  bool isCanBuy() const;
  bool IsCanQuickBuy() const { return tmpl->isFast == 1; }  // can be bought outside its shop too
  RewardSlot GetPrice(int count = 1) const;
  // Sends the purchase to the server, or tells the player why it isn't possible.
  void Buy(int count = 1) const;
};

namespace ShopDataCenter {
void ShowMallList(const GC_Show_Mall_List_Msg& message);
void BuyMall(const Ptr<GC_Buy_Mall_Msg>& message);

std::vector<Ptr<ShopData>> GetShopList(int shop);          // in the shop's order; empty until the server has sent the purchases
int64_t GetMallEndTime(int shop);                          // milliseconds until the shop is reset; 0: it isn't
Ptr<ShopData> QuickShopBuyInfo(int itemType, int itemId);  // the gold shop's offer for this item
Ptr<ShopData> FindShopDataByVipLv(int level);              // the gift for this VIP level

bool IsBlackMarketOpen();  // it is open as long as the server sends its red dot
// A battle may open the black market. Screens that follow a battle call CheckIsShowBlackMarket, which tells the player once.
void OnBlackMarketOpened();
void OnBlackMarketClosed();  // called when the black market closes
void CheckIsShowBlackMarket();
}  // namespace ShopDataCenter

// Some shops require more than money: a rank, a club's level, a hero. Their features say what an offer still requires:
struct ShopDemand {
  std::string text;    // shown on the offer; empty: it can be bought
  std::string notice;  // shown when the player taps it anyway, a text or its key; empty: same as `text`
};
bool EnterShopDemand(ShopType shop, ShopDemand (*demand)(const PvPshopTemplateVO& good));
ShopDemand DemandOf(const PvPshopTemplateVO& good);
#define SHOP_ASKS(shop, ...) \
  [[maybe_unused]] static const bool UNIQUE_NAME(shopAsks_) = EnterShopDemand(ShopTypes::shop, __VA_ARGS__)
