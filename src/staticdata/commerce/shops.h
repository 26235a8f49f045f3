#pragma once
#include "staticdata/shared/reward.h"

// Shops with fixed offers.
namespace ShopTypes {
enum ShopType : int {
  MATCH_SHOP = 1,
  REWARD_SHOP = 2,
  GOLD_SHOP = 3,
  TEARSURE_SHOP = 6,
  CLUB_NORMAL_SHOP = 7,
  CLUB_REWARD_SHOP = 8,
  GIFT_SHOP = 9,
  SHAKE_DICE_SHOP = 10,
  COMPETITION_SHOP = 11,
  ARENA_JUNIOR_SHOP = 12,  // for the arena shops the value is also the level of the arena that opens them
  ARENA_SENIOR_SHOP = 13,
  ARENA_TOP_SHOP = 14,
  PLAYTURN_SHOP = 15,  // the shop of the roulette
  GRABMINE_SHOP = 16,
  WUEXPLOIT_SHOP = 17,
  LADDERMEDAL_SHOP = 18,
  ALTAR_SHOP = 19,
  VIP_GIFT_SHOP = 20,
  ARENANEW_SHOP = 21,
  ALLSTAR_SHOP = 22,
  GOLDFOIL_SHOP1 = 23,
  GOLDFOIL_SHOP2 = 24,
  GOLDFOIL_SHOP3 = 25,
  PLAYTURN_BET = 26,
};
}
using ShopTypes::ShopType;

// How often an item can be bought. The values 0 and 5 to 9 also limit it, but don't tell for how long.
enum class ShopModel : int { Unlimited = 1, ForGood = 2, Daily = 3, Weekly = 4, Limited = 9 };

// An offer of a shop.
struct PvPshopTemplateVO {
  int ID = 0;
  ShopType shopType{};
  Columns<RewardSlot, "itemType", "itemID", "theNumber"> item;
  Columns<RewardSlot, "sellType", "sellID", "price"> price;  // the price shown; Cost uses originalPrice instead
  int isIncreasing = 0;
  int increasingParameter = 0;
  int increasingPrice = 0;
  int discount = 0;
  int originalPrice = 0;
  int isHot = 0;
  int isFast = 0;
  ShopModel shopModel{};
  // Arena shops: the rank to have reached; club shops: the club's level; dice shop: the hero that the player must own.
  int ranking = 0;
  int sort = 0;
  int vip = 0;
  int purchaseQuantity = 0;          // limit without a VIP level
  Slots<int, 15, "v#"> vipQuantity;  // limits for VIP 1 to 15
  int isGrowth = 0;
  TextKey buyDescribe;
  int chargeID = 0;  // statusID of the product, if the item costs money
  int levelLimit = 0;

  // How often a player with this VIP level can buy the item; -1: without a limit.
  int LimitAt(int vipLevel) const;
  // The price of `count` more after `bought` purchases. Some prices rise after a number of purchases.
  int64_t Cost(int count, int bought) const;
};
using PvPshopTemplateVODataCenter = StaticTable<PvPshopTemplateVO>;

// The price of refreshing a shop's changing offers. The item is used first, then the currency. Only row 1 is used.
struct ShopRefresh {
  int ID = 0;
  int freeNum = 0, freeCD = 0, refreshNum = 0;
  Columns<RewardSlot, "itemType", "itemID", "itemNum"> item;
  int goldConsumption = 0;  // diamonds in the mystery shop, hero souls in the black market
};
// A box from which the server draws such offers.
struct ShopBox {
  int ID = 0;
  int weight = 0;
  int dailyLimit = 0;
  int lvmin = 0, lvmax = 0;
  std::string des;
};

// A possible offer of the mystery shop. The server sends the ids of these rows.
struct MysticalShopTemplateVO {
  int ID = 0;
  Columns<RewardSlot, "itemType", "itemID", "itemNum"> item;
  int discount = 0;  // in parts of the constants' `chance`; the price already includes it
  int originalPrice = 0;
  EItemType coinType{};
  int price = 0;
  int weight = 0;
  int isRecommend = 0;
  int lvmin = 0, lvmax = 0;
  int box = 0;
  int refreshTimes = 0;
  int mustAppear = 0;
};
using MysticalShopTemplateVODataCenter = StaticTable<MysticalShopTemplateVO>;

struct MysticalShopSettingTemplateVO {
  ShopRefresh refresh;
};
using MysticalShopSettingTemplateVODataCenter = StaticTable<MysticalShopSettingTemplateVO>;

struct MysticalShopBoxTemplateVO {
  ShopBox box;
};
using MysticalShopBoxTemplateVODataCenter = StaticTable<MysticalShopBoxTemplateVO>;

// A possible offer of the black market.
struct BlackMarketTemplateVO {
  int ID = 0;
  Columns<RewardSlot, "itemType", "itemID", "itemNum"> item;
  EItemType coinType{};
  int price = 0;  // price before the discount
  int weight = 0;
  int isRecommend = 0;
  int lvmin = 0, lvmax = 0;
  int box = 0;
  int refreshTimes = 0;
  int mustAppear = 0;
  int discount = 0;  // the share of the price to pay, in parts of the constants' `chance`; 0: the full price
  int ranking = 0;   // for heroes and their fragments: the hero that the player must own
};
using BlackMarketTemplateVODataCenter = StaticTable<BlackMarketTemplateVO>;

struct BlackMarketSettingTemplateVO {
  ShopRefresh refresh;
};
using BlackMarketSettingTemplateVODataCenter = StaticTable<BlackMarketSettingTemplateVO>;

struct BlackMarketBoxTemplateVO {
  ShopBox box;
};
using BlackMarketBoxTemplateVODataCenter = StaticTable<BlackMarketBoxTemplateVO>;

// An offer of the special-price shop or of the club's limited shop.
struct OnSaleShopTemplateVO {
  int ID = 0;
  Columns<RewardSlot, "itemType", "itemID", "theNumber"> item;
  EItemType coinType{};
  int price = 0;
  int stock = 0;
  int weight = 0;
  int shopType = 0;   // 1: special-price shop, else the club's shop
  int clubLevel = 0;  // for the club's shop: the level that the club must have
  int dayshowcount = 0;
};
using OnSaleShopTemplateVODataCenter = StaticTable<OnSaleShopTemplateVO>;

// A package that the server offers for a short time.
struct SaleList {
  int saleID = 0;
  int chargeAward = 0;  // value of the package
  int lvID = 0, vipID = 0;
  int priceID = 0;  // additional value
  int proportion = 0;
  Slots<RewardSlot, 5, "itemType#", "itemID#", "itemNum#"> items;
};
using SaleListDataCenter = StaticTable<SaleList>;

// The conditions under which the server offers such a package.
struct SaleConstant {
  int clubConstID = 0;
  int getLv = 0, getVip = 0;
  int residualTime = 0;
  int battleNum = 0, ornamentsNum = 0, endlessStarNum = 0, arenaNum = 0;
  int64_t noStartTime = 0, noStartEndTime = 0;
};
using SaleConstantDataCenter = StaticTable<SaleConstant>;
