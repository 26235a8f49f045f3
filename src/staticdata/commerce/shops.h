#pragma once
#include "staticdata/shared/reward.h"

// The shops with a fixed range.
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
  ARENA_JUNIOR_SHOP = 12,  // the value of an arena shop is also the arena level that opens it
  ARENA_SENIOR_SHOP = 13,
  ARENA_TOP_SHOP = 14,
  PLAYTURN_SHOP = 15,  // the roulette's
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

// How the number of purchases is limited. 0 and 5 to 9 limit it too, without saying for how long.
enum class ShopModel : int { Unlimited = 1, ForGood = 2, Daily = 3, Weekly = 4, Limited = 9 };

// An item that such a shop sells.
struct PvPshopTemplateVO {
  int ID = 0;
  ShopType shopType{};
  Columns<RewardSlot, "itemType", "itemID", "theNumber"> item;
  Columns<RewardSlot, "sellType", "sellID", "price"> price;  // to show; Cost counts from originalPrice
  int isIncreasing = 0;
  int increasingParameter = 0;
  int increasingPrice = 0;
  int discount = 0;
  int originalPrice = 0;
  int isHot = 0;
  int isFast = 0;
  ShopModel shopModel{};
  int ranking = 0;  // arena shops: the rank to have reached; club shops: the club's level; dice shop: the hero to own
  int sort = 0;
  int vip = 0;
  int purchaseQuantity = 0;          // the limit without VIP,
  Slots<int, 15, "v#"> vipQuantity;  // and at VIP 1 to 15
  int isGrowth = 0;
  TextKey buyDescribe;
  int chargeID = 0;  // statusID of the product, for what is sold for money
  int levelLimit = 0;

  // How often a player of that VIP level may buy; -1 without a limit.
  int LimitAt(int vipLevel) const;
  // What `count` more cost after `bought` purchases: some prices rise by a step after every few.
  int64_t Cost(int count, int bought) const;
};
using PvPshopTemplateVODataCenter = StaticTable<PvPshopTemplateVO>;

// What refreshing a shop of changing offers costs: tokens while the player has any, else its currency. Row 1 counts.
struct ShopRefresh {
  int ID = 0;
  int freeNum = 0, freeCD = 0, refreshNum = 0;
  Columns<RewardSlot, "itemType", "itemID", "itemNum"> item;
  int goldConsumption = 0;  // diamonds in the mystery shop, hero souls in the black market
};
// From where the server draws the offers of such a shop.
struct ShopBox {
  int ID = 0;
  int weight = 0;
  int dailyLimit = 0;
  int lvmin = 0, lvmax = 0;
  std::string des;
};

// What the mystery shop may offer; the server names the rows.
struct MysticalShopTemplateVO {
  int ID = 0;
  Columns<RewardSlot, "itemType", "itemID", "itemNum"> item;
  int discount = 0;  // of the constants' chance; already taken off the price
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

// What the black market may offer.
struct BlackMarketTemplateVO {
  int ID = 0;
  Columns<RewardSlot, "itemType", "itemID", "itemNum"> item;
  EItemType coinType{};
  int price = 0;  // before the discount
  int weight = 0;
  int isRecommend = 0;
  int lvmin = 0, lvmax = 0;
  int box = 0;
  int refreshTimes = 0;
  int mustAppear = 0;
  int discount = 0;  // the part of the price to pay, of the constants' chance; below 1 all of it
  int ranking = 0;   // heroes and their fragments: the hero that the player must own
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

// An item of the special-price shop or of the club's limited shop.
struct OnSaleShopTemplateVO {
  int ID = 0;
  Columns<RewardSlot, "itemType", "itemID", "theNumber"> item;
  EItemType coinType{};
  int price = 0;
  int stock = 0;
  int weight = 0;
  int shopType = 0;   // 1 the special-price shop, else the club's
  int clubLevel = 0;  // needed in the club's shop
  int dayshowcount = 0;
};
using OnSaleShopTemplateVODataCenter = StaticTable<OnSaleShopTemplateVO>;

// A pack that the server offers for a short time.
struct SaleList {
  int saleID = 0;
  int chargeAward = 0;  // what the pack is worth
  int lvID = 0, vipID = 0;
  int priceID = 0;  // what it is worth on top
  int proportion = 0;
  Slots<RewardSlot, 5, "itemType#", "itemID#", "itemNum#"> items;
};
using SaleListDataCenter = StaticTable<SaleList>;

// When the server offers such a pack.
struct SaleConstant {
  int clubConstID = 0;
  int getLv = 0, getVip = 0;
  int residualTime = 0;
  int battleNum = 0, ornamentsNum = 0, endlessStarNum = 0, arenaNum = 0;
  int64_t noStartTime = 0, noStartEndTime = 0;
};
using SaleConstantDataCenter = StaticTable<SaleConstant>;
