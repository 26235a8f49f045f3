/*
 * Shows a shop's offers, which the server sends and replaces from time to time. OnOpen empties the
 * grid, subscribes and asks for the offers. OnShow stores the answer in offers_ and plans the next
 * request, by countdown or through AskAgain, while OnBuy replaces a single offer in the same list.
 * Both end in Refresh, which builds the cards from offers_.
 */
#include "commerce/shops/ids.h"
#include "commerce/shops/market_messages.h"
#include "commerce/shops/shop_tab.h"
#include "core/localization.h"
#include "core/text.h"
#include "net/server_time.h"
#include "player/role_data_center.h"
#include "staticdata/static_data_center.h"
#include "staticdata/world/clubs.h"
#include "ui/ask_until_told.h"
#include "ui/purse.h"

using NorvikLocalization::Get;

COMPONENT(UIPriceShopTab, UIShopTab);

static ShopGood CardOf(const SpecialPriceShopInfo& offer, const OnSaleShopTemplateVO& row) {
  ShopGood card{.item = row.item, .price = {row.coinType, 0, row.price}};
  // This test returns before a press is set, so a player in a club of too low a level sees the
  // price but can't buy.
  if (row.shopType != UIPriceShopTab::Everybody && ClubLevelOfPlayer() < row.clubLevel) {
    card.note = Get("club_limit_shop_lv_prompt", row.clubLevel);
    return card;
  }
  card.note = Get("Shop_Stock", offer.count, row.stock);
  // Tested before the stock, so a player who took the last one reads that it is bought, not that
  // it is sold out.
  if (offer.isBuy > 0)
    card.priceText = Get("Shop_Bought");
  else if (offer.count < 1)
    card.priceText = Get("Shop_SoldOut");
  else
    card.press = [price = card.price, id = offer.shopId, type = row.shopType] {
      if (!CanPay(price)) return;
      SpecialPriceShopCGMessage::CG_Buy_SpecialPriceShop(id, type, true).IfRefused([type] {
        SpecialPriceShopCGMessage::CG_Show_SpecialPriceShop(type, true);  // other players may have bought the rest
      });
    };
  return card;
}

void UIPriceShopTab::OnOpen(int shopType) {
  // Switching off drops the subscriptions of the last opening through OnDisabled. Otherwise the
  // Follow calls below would add second callbacks.
  Owner().SetActive(false);
  asking_.Stop();
  shopType_ = shopType;
  if (shopType == Everybody) asked_[shopType] = 0;  // the counter of the clubs' shop isn't reset
  priceShopPrompt->SetActive(shopType == Everybody);
  refreshTime->Owner().SetActive(false);
  Owner().SetActive(true);
  ShowGoods({});
  // Set after the empty list is shown, because ShowGoods clears the flag and the first offers
  // would then appear without their animation.
  entering_ = true;
  shown_ = NewestSpecialPrices(shopType);
  Follow(EmDataType::PRICE_SHOP_SHOW, Bound(this, &UIPriceShopTab::OnShow));
  Follow(EmDataType::PRICE_SHOP_BUY, Bound(this, &UIPriceShopTab::OnBuy));
  AskUntilTold(Shop(), [type = shopType_] { return SpecialPriceShopCGMessage::CG_Show_SpecialPriceShop(type, true); });
}
// The event may be about the other shop, so nothing happens unless this shop's data have changed.
void UIPriceShopTab::OnShow(const Args&) {
  auto before = std::exchange(shown_, NewestSpecialPrices(shopType_));
  if (shown_ == before) return;
  offers_ = shown_->specialPriceShopInfoList;
  Refresh();
  refreshTime->Owner().SetActive(shown_->reFreshcdTime > 0);
  if (shown_->reFreshcdTime > 0)
    refreshTime->StartCountDown(
        shown_->reFreshcdTime, Bound(this, [this, type = shopType_] {
          AskUntilTold(Shop(), [type] { return SpecialPriceShopCGMessage::CG_Refresh_SpecialPriceShop(type, true); });
        }));
  asking_.Stop();
  if (shown_->reFreshcdTime <= 0 && (shopType_ == Everybody || IsClubRefreshHour())) asking_ = AskAgain();
}
// If the server doesn't say when new offers come, the client asks repeatedly. Clubs get theirs at any minute of a certain hour.
bool UIPriceShopTab::IsClubRefreshHour() const {
  // The setting is in milliseconds, and the division drops the minutes: 45'000'000 / 3'600'000
  // gives 12, which matches from 12:00 to 12:59.
  constexpr int hour = 3'600'000;
  return shopType_ == Clubs &&
         SystemDataCenter::GetRemoteServerDateTime().hour == StaticDataCenter::GetClubConstVO()->clubGrabShopRefreshTime / hour;
}
// One run waits and sends one request. The repetition comes from OnShow, which starts a new run
// when changed data arrive, until this shop's counter reaches 49.
Routine UIPriceShopTab::AskAgain() {
  constexpr int most = 49;
  if (asked_[shopType_] >= most) co_return;
  ++asked_[shopType_];
  co_await Seconds(static_cast<float>(Random::Seen().Whole(50, 60)));
  SpecialPriceShopCGMessage::CG_Show_SpecialPriceShop(shopType_, true);
}
void UIPriceShopTab::OnBuy(const Args& args) {
  auto bought = args.Get<Ptr<GC_Buy_SpecialPriceShop_Msg>>(0);
  if (!bought || bought->shopType != shopType_) return;
  // The message carries the offer's new state, so the card changes without another request.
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
