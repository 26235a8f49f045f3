#include "commerce/shops/market_messages.h"
#include "commerce/shops/shop_tab.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "player/role_data_center.h"
#include "ui/purse.h"

using NorvikLocalization::Get;

COMPONENT(UIPriceShopTab, UIShopTab);

static ShopGood CardOf(const SpecialPriceShopInfo& offer, const OnSaleShopTemplateVO& row) {
  ShopGood card{.item = row.item, .price = {row.coinType, 0, row.price}};
  constexpr int forEverybody = 1;
  if (row.shopType != forEverybody && RoleDataCenter::Info().clubLv < row.clubLevel) {
    card.note = MUtils::Format(Get("club_limit_shop_lv_prompt"), row.clubLevel);
    return card;
  }
  card.note = MUtils::Format(Get("Shop_Stock"), offer.count, row.stock);
  if (offer.isBuy > 0)
    card.priceText = Get("Shop_Bought");
  else if (offer.count < 1)
    card.priceText = Get("Shop_SoldOut");
  else
    card.press = [price = card.price, id = offer.shopId, type = row.shopType] {
      if (CanPay(price)) SpecialPriceShopCGMessage::CG_Buy_SpecialPriceShop(id, type, true);
    };
  return card;
}

void UIPriceShopTab::OnOpen(int shopType) {
  Owner().SetActive(false);
  shopType_ = shopType;
  entering_ = true;
  Owner().SetActive(true);
  ShowGoods({});
  entering_ = true;
  Follow(EmDataType::PRICE_SHOP_SHOW, Bound(this, &UIPriceShopTab::OnShow));
  Follow(EmDataType::PRICE_SHOP_BUY, Bound(this, &UIPriceShopTab::OnBuy));
  SpecialPriceShopCGMessage::CG_Show_SpecialPriceShop(shopType_, true);
}
void UIPriceShopTab::OnShow(const Args& args) {
  auto shown = args.Get<Ptr<GC_Show_SpecialPriceShop_Msg>>(0);
  if (!shown || shown->shopType != shopType_) return;
  offers_ = shown->specialPriceShopInfoList;
  Refresh();
  refreshTime->Owner().SetActive(shown->reFreshcdTime > 0);
  if (shown->reFreshcdTime > 0)
    refreshTime->StartCountDown(shown->reFreshcdTime,
                                [type = shopType_] { SpecialPriceShopCGMessage::CG_Refresh_SpecialPriceShop(type, true); });
}
void UIPriceShopTab::OnBuy(const Args& args) {
  auto bought = args.Get<Ptr<GC_Buy_SpecialPriceShop_Msg>>(0);
  if (!bought || bought->shopType != shopType_) return;
  UIPopTipsManager::PopText(Get("ShopBuySuccess"));
  for (auto& offer : offers_)
    if (offer.shopId == bought->specialPriceShopInfo.shopId) offer = bought->specialPriceShopInfo;
  Refresh();
}
void UIPriceShopTab::Refresh() {
  std::vector<ShopGood> cards;
  for (auto& offer : offers_)
    if (auto row = OnSaleShopTemplateVODataCenter::GetTemplateVO(offer.shopId, true)) cards.push_back(CardOf(offer, *row));
  ShowGoods(cards);
}
