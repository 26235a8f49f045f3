/*
 * Turns a good into the contents of a card and draws them. CardOf decides what depends on the
 * good's state: ribbons, notes, price text and what a press does. UIShopItemDetail::Show puts the
 * result into the widgets, where an empty text hides a ribbon and an empty press disables the
 * button. MostOf tells the press whether asking for a number makes sense.
 */
#include "commerce/shops/shop_good.h"

#include "commerce/ids.h"
#include "core/localization.h"
#include "core/quality.h"
#include "core/text.h"
#include "player/role_data_center.h"
#include "ui/panel.h"
#include "ui/purse.h"

using NorvikLocalization::Get;

COMPONENT(UIShopItemDetail, UISuperGridItemCtrl, OnButtonClick);

void UIShopItemDetail::Show() {
  auto info = GetCommonItemInfo(data.item.kind, data.item.id);
  iconCtrl->SetInfo(data.item.id, data.item.kind, data.item.count);
  nameLabel->SetText(data.name.empty() ? MUtils::GetItemQualityColor(info.grade) + info.myName + "[-]" : data.name);
  promptLabel->SetText(data.note);
  discountGo->SetActive(!data.mark.empty());
  discountLabel->SetText(data.mark);
  hotGo->SetActive(!data.praise.empty());
  hotLabel->SetText(data.praise);
  limitNum->SetText(data.left);
  // The original price and the bonus share one label, so the bonus only shows while there is no
  // original price.
  originPriceLbl->SetText(data.originalPrice > 0 ? Get("shop_original_price", MUtils::FormatNumber(data.originalPrice))
                                                 : data.gain);
  bool hasPrice = data.priceText.empty();
  costImage->Owner().SetActive(hasPrice);
  if (hasPrice) costImage->SetImage(GetCommonItemInfo(data.price.kind, data.price.id).iconID);
  costNum->SetText(hasPrice ? MUtils::FormatNumber(data.price.count) : "");
  buyLabel->SetText(data.priceText);
  buyBtn->SetInteractable(data.press != nullptr);
}

// Computed in 64 bits because the difference times 100 can exceed an int. Fractions are dropped:
// for 7550 of 10000, 2450 * 100 / 10000 gives 24. `whole` must not be 0.
int PercentOff(int part, int whole) { return static_cast<int>((int64_t{whole} - part) * 100 / whole); }

int MostOf(const ShopData& good) {
  constexpr int atOnce = 999'999'999;  // the highest number that the player can type
  // A negative number means that there is no limit.
  int left = good.GetCanBuyNum();
  auto counts = std::views::iota(1, (left < 0 ? atOnce : std::min(left, atOnce)) + 1);
  // A binary search, so the price must not fall as the count grows. With 5 left and money for 3,
  // it stops at count 4, whose offset 3 is the answer. With none left the range is empty and the
  // result is 0.
  auto tooMany = std::ranges::partition_point(counts, [&](int count) {
    auto price = good.GetPrice(count);
    // Prices that are too high stop at this number.
    return price.count < std::numeric_limits<int>::max() && RoleDataCenter::Has(price);
  });
  return static_cast<int>(tooMany - counts.begin());
}

// Says how many are left, and for which time the limit counts.
static std::string LimitText(const ShopData& good) {
  using namespace ShopTypes;
  static const std::set<int> saysHowManyInAll = {GOLD_SHOP,     TEARSURE_SHOP, GIFT_SHOP,      SHAKE_DICE_SHOP, COMPETITION_SHOP,
                                                 PLAYTURN_SHOP, GRABMINE_SHOP, WUEXPLOIT_SHOP, LADDERMEDAL_SHOP};
  static const std::set<int> saysNoMore = {MATCH_SHOP,        CLUB_NORMAL_SHOP,  CLUB_REWARD_SHOP,
                                           ARENA_JUNIOR_SHOP, ARENA_SENIOR_SHOP, ARENA_TOP_SHOP};
  int left = good.GetCanBuyNum();
  // Comes before the switch to override its text: a used-up daily good in these shops reads as
  // limit reached, not as waiting for the next day.
  if (left == 0 && saysNoMore.contains(good.tmpl->shopType)) return Get("SHOP_ITEM_REACH_LIMIT");
  if (good.tmpl->shopModel == ShopModel::ForGood && saysHowManyInAll.contains(good.tmpl->shopType))
    return Get("shop_item_buyed_forever_limit", good.GetLimitBuyNum());
  switch (good.tmpl->shopModel) {
    case ShopModel::Unlimited:
      return Get("SHOP_ITEM_NO_LIMIT");
    case ShopModel::Daily:
      return left > 0 ? Get("SHOP_ITEM_DAY_LIMIT", left) : Get("SHOP_ITEM_REFRESH_LIMIT");
    case ShopModel::Weekly:
      return left > 0 ? Get("SHOP_ITEM_WEEK_LIMIT", left) : Get("SHOP_ITEM_REFRESH_LIMIT_WEEK");
    case ShopModel::ForGood:
    case ShopModel::Limited:
      return left > 0 ? Get("SHOP_ITEM_LIMIT", left) : Get("SHOP_ITEM_REACH_LIMIT");
    default:  // no text while some are left
      return left > 0 ? "" : Get("SHOP_ITEM_REACH_LIMIT");
  }
}

ShopGood CardOf(const Ptr<ShopData>& good) {
  auto& row = *good->tmpl;
  auto& state = good->mallInfo;
  ShopGood card{.item = row.item, .price = good->GetPrice()};
  // A discount takes precedence over the hot ribbon, so a card never has both.
  if (state.isDiscount == 1) {
    card.mark = Str(PercentOff(state.discount), "%");
    if (row.shopModel == ShopModel::Unlimited) card.originalPrice = row.Cost(1, state.incrementBuyCount);
  } else if (state.isHotSale == 1)
    card.praise = Get("Shop_Hot");
  if (row.shopModel != ShopModel::Unlimited) card.left = Get("LimitedTimeGift_Limit", good->GetCanBuyNum());
  auto demand = DemandOf(row).text;
  card.note = demand.empty() ? LimitText(*good) : "[ff9a7a]" + demand + "[-]";
  // Sold out wins over an unmet demand. If only the demand is unmet, the price stays visible but
  // press stays empty.
  if (good->GetCanBuyNum() == 0)
    card.priceText = Get("Shop_SoldOut");
  else if (demand.empty())
    card.press = [good] {
      // Limits of 0 and 1 count as single, a negative one doesn't. The panel for choosing a number
      // needs at least one affordable piece.
      bool isSingle = good->GetLimitBuyNum() >= 0 && good->GetLimitBuyNum() < 2;
      if (isSingle || MostOf(*good) == 0)
        good->Buy();  // if the player can't pay, this shows where to get the money
      else
        OpenPanel(UIPanelDefine::ShopMulBuy, good);
    };
  return card;
}
