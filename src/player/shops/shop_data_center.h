#pragma once
#include "core/per_player.h"
#include "player/shops/mall_messages.h"
#include "staticdata/commerce/shops.h"

// The shops with a fixed range. The table says what they sell and for how much; the server says what the player has bought, and
// when a shop begins anew.

// A good as it stands for the player.
struct ShopData {
  Row<PvPshopTemplateVO> tmpl;
  MallInfo mallInfo;

  int GetLimitBuyNum() const;  // by the player's VIP level; -1: no limit
  int GetCanBuyNum() const;    // what is left of it; likewise
  bool isCanBuy() const;
  bool IsCanQuickBuy() const { return tmpl->isFast == 1; }  // also from outside its shop
  RewardSlot GetPrice(int count = 1) const;
  // Asks the server for so many, or tells the player what is in the way.
  void Buy(int count = 1) const;
};

namespace ShopDataCenter {
void ShowMallList(const GC_Show_Mall_List_Msg& message);
void BuyMall(const Ptr<GC_Buy_Mall_Msg>& message);

std::vector<Ptr<ShopData>> GetShopList(int shop);  // in the shop's order; empty until the server has said how things stand
int64_t GetMallEndTime(int shop);                  // ms until it begins anew; 0: it doesn't
Ptr<ShopData> QuickShopBuyInfo(int itemType, int itemId);  // the offer of the gold shop for this item
Ptr<ShopData> FindShopDataByVipLv(int level);              // the gift that belongs to a VIP level

bool IsBlackMarketOpen();  // the server lights a red point for as long as it is
// A battle may open it. The player is told once, at the next rest: screens that one comes to after a battle call this.
void OnBlackMarketOpened();
void OnBlackMarketClosed();  // called when the black market's time is over
void CheckIsShowBlackMarket();
}  // namespace ShopDataCenter

// Some shops ask for more than money: a rank, a club's level, a hero. Who knows of these says what a good still asks for:
//   SHOP_ASKS(CLUB_NORMAL_SHOP, [](const PvPshopTemplateVO& good) { return ShopDemand{...}; });
struct ShopDemand {
  std::string text;    // for the good's card; empty: nothing is in the way
  std::string notice;  // for who presses it anyway, a text or its key; empty: the same
};
bool EnterShopDemand(ShopType shop, ShopDemand (*demand)(const PvPshopTemplateVO& good));
ShopDemand DemandOf(const PvPshopTemplateVO& good);
#define SHOP_ASKS(shop, ...) \
  [[maybe_unused]] static const bool UNIQUE_NAME(shopAsks_) = EnterShopDemand(ShopTypes::shop, __VA_ARGS__)
