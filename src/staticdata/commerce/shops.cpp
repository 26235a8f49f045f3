/*
 * Names the shop row types in TABLE and works out, for a fixed offer, its purchase limit and its
 * rising price.
 */
#include "staticdata/commerce/shops.h"

TABLE(PvPshopTemplateVO);
TABLE(MysticalShopTemplateVO);
TABLE(MysticalShopSettingTemplateVO);
TABLE(MysticalShopBoxTemplateVO);
TABLE(BlackMarketTemplateVO);
TABLE(BlackMarketSettingTemplateVO);
TABLE(BlackMarketBoxTemplateVO);
TABLE(OnSaleShopTemplateVO);
TABLE(SaleList);
TABLE(SaleConstant);
REFERENCE(PvPshopTemplateVO, chargeID, ChargeStatusTemplateVO);

int PvPshopTemplateVO::LimitAt(int vipLevel) const {
  // Tested before the VIP level, so -1 comes back for any level here. Otherwise a level below 0 or
  // past the v# columns gives 0.
  if (shopModel == ShopModel::Unlimited) return -1;
  if (vipLevel == 0) return purchaseQuantity;
  return vipLevel > 0 && vipLevel <= std::ssize(vipQuantity) ? vipQuantity[vipLevel - 1] : 0;
}

int64_t PvPshopTemplateVO::Cost(int count, int bought) const {
  int64_t cost = int64_t{originalPrice} * count;
  if (isIncreasing != 1 || increasingParameter < 1) return cost;
  // With increasingParameter 5 and increasingPrice 10, purchases 1 to 5 add nothing and 6 to 10
  // add 10 each. For 3 more after 4, steps(7) - steps(4) = 2 - 0, so 20 is added.
  auto steps = [this](int64_t purchases) {  // the sum of all price steps up to this number of purchases
    int64_t full = purchases / increasingParameter;
    return increasingParameter * full * (full - 1) / 2 + purchases % increasingParameter * full;
  };
  return cost + (steps(int64_t{bought} + count) - steps(bought)) * increasingPrice;
}
