/*
 * Runs the page that shows either the mystery shop or the black market, as page_ says. Opening it
 * clears the old state, follows the data events and asks the server. The answers come back as
 * events: one brings the refresh counts and countdowns, one the offers, and one marks an offer as
 * bought. Refresh turns the offers into cards, whose press sends the purchase. The counts are
 * kept, so the refresh line can be redrawn when the player's money, items or level change.
 */
#include "commerce/shops/ids.h"
#include "commerce/shops/market_messages.h"
#include "commerce/shops/shop_tab.h"
#include "core/analytics.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "hero/hero_data_center.h"
#include "player/functions.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "player/vip_messages.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/ids.h"
#include "ui/panel.h"
#include "ui/purse.h"

using NorvikLocalization::Get;

COMPONENT(UIMysteryShopPanel, UIShopTab, OnRefreshBtnClick, OnGetHeroSoulClick);

// `chance` stands for the whole: if it is 10000, a price of 300 with part 8000 gives 240. The
// product is made in 64 bits, as it may not fit an int, and the division drops any fraction.
static int PartOf(int price, int part) {
  return static_cast<int>(int64_t{price} * part / StaticDataCenter::GetConstVO()->chance);
}
// Here the row's price is already the one to pay. A discount only adds the mark and the original
// price.
static ShopGood CardOf(const MysticalShopTemplateVO& row) {
  ShopGood card{.item = row.item, .price = {row.coinType, 0, row.price}};
  if (row.discount > 0) {
    card.mark = Str(PercentOff(row.discount, StaticDataCenter::GetConstVO()->chance), "%");
    card.originalPrice = row.originalPrice;
  }
  if (row.isRecommend > 0) card.praise = Get("Shop_Recommended");
  return card;
}
// Unlike in the mystery shop, the row's price is the one before the discount, so the price to pay
// is worked out here.
static ShopGood CardOf(const BlackMarketTemplateVO& row) {
  ShopGood card{.item = row.item, .price = {row.coinType, 0, row.price}};
  if (row.discount > 0) {
    // The discount is the share that is still paid: with a `chance` of 10000, a discount of 7000
    // turns 300 into 210.
    card.price.count = PartOf(row.price, row.discount);
    card.mark = Get("Id_General_Discount", Str(PercentOff(row.discount, StaticDataCenter::GetConstVO()->chance), "%"));
  }
  if (row.isRecommend > 0) card.praise = Get("Shop_Recommended");
  using namespace ItemKinds;
  bool isOfHero = row.item.kind == HeroDebris || row.item.kind == ItemKinds::Hero || row.item.kind == HeroDebrisNotSingle;
  // This note does more than inform: Refresh gives a card with a note no press, so the good can't
  // be bought until the hero is owned. A ranking of 0 skips the check.
  if (isOfHero && row.ranking > 0 && !HeroDataCenter::IsHeroOwned_Reincarnation(row.ranking))
    card.note = "[ff9a7a]" + Get("SHOP_ITEM_OWNHERO_CAN_EXCHANGE") + "[-]";
  return card;
}
// Each shop has one settings row, with the ID 1. Callers must expect null if the row is missing.
static const ShopRefresh* Setting(int page) {
  auto mystery = MysticalShopSettingTemplateVODataCenter::GetTemplateVO(1, true);
  auto market = BlackMarketSettingTemplateVODataCenter::GetTemplateVO(1, true);
  if (page == MYSTERY) return mystery ? &mystery->refresh : nullptr;
  return market ? &market->refresh : nullptr;
}

void UIMysteryShopPanel::OnOpen(int page) {
  Owner().SetActive(false);
  page_ = page;
  // -1 means that the server hasn't answered yet. Until then the refresh line isn't drawn and the
  // refresh button does nothing.
  refreshesLeft_ = -1;
  freeLeft_ = 0;
  offers_.clear();
  // Countdowns from the last visit are outdated.
  for (auto* timer : {countDownTimer.Get(), blackMarketCountDown.Get()}) timer->Owner().SetActive(false);
  Owner().SetActive(true);
  // Removes the cards of the last visit, which may belong to the other shop, until the new list
  // arrives.
  ShowGoods({});
  Follow(EmDataType::MYSTERY_SHOP_SHOW, Bound(this, &UIMysteryShopPanel::OnShow));
  Follow(EmDataType::MYSTERY_SHOP_LIST, Bound(this, &UIMysteryShopPanel::OnList));
  Follow(EmDataType::MYSTERY_SHOP_BUY, Bound(this, &UIMysteryShopPanel::OnBuy));
  for (auto news : {EmDataType::PLAYERINFO, EmDataType::ITEM_IN_SLOT})
    Follow(news, Bound(this, &UIMysteryShopPanel::ShowRefreshes));
  Follow(EmDataType::VipLevelData, Bound(this, &UIMysteryShopPanel::OnVipLevel));
  Ask();
}
// Redrawing isn't enough after a new level, as the number of refreshes left comes from the server.
void UIMysteryShopPanel::OnVipLevel(const Args&) { Ask(); }
void UIMysteryShopPanel::Ask() {
  // The page is copied into the request, so a repeated question stays about the shop it was first
  // asked for.
  AskUntilTold(Shop(), [page = page_] {
    return page == MYSTERY ? MysteryShopCGMessage::CG_Show_MysteryShop(true)
                           : BlackMarketeerCGMessage::CG_Show_BlackMarketeer(true);
  });
}

void UIMysteryShopPanel::OnShow(const Args& args) {
  int64_t freeIn = 0, closesIn = 0;
  // The two messages have no common base, only fields of the same names, so a generic lambda reads
  // both.
  auto take = [&](auto& told) {
    refreshesLeft_ = told.refreshTimes;
    freeLeft_ = told.freeRefreshTimes;
    freeIn = told.freecdTime;
  };
  // Both shops send the same event, so the page and the message type must match. Anything else
  // leaves the page untouched.
  if (page_ == MYSTERY && args.Has<Ptr<GC_Show_MysteryShop_Msg>>(0)) {
    take(*args.Get<Ptr<GC_Show_MysteryShop_Msg>>(0));
  } else if (page_ == BLACKMARKET && args.Has<Ptr<GC_Show_BlackMarketeer_Msg>>(0)) {
    auto told = args.Get<Ptr<GC_Show_BlackMarketeer_Msg>>(0);
    take(*told);
    // For a resident black market closesIn stays 0, so no countdown starts and the page isn't
    // closed.
    if (!told->blackMarketeerResident) closesIn = told->blackMarketeercdTime;
  } else {
    return;
  }
  countDownTimer->Owner().SetActive(freeIn > 0);
  // When the wait for a free refresh is over, the server is asked again, as the new counts aren't
  // worked out here.
  if (freeIn > 0) countDownTimer->StartCountDown(freeIn, Bound(this, &UIMysteryShopPanel::Ask));
  blackMarketCountDown->Owner().SetActive(closesIn > 0);
  if (closesIn > 0) blackMarketCountDown->StartCountDown(closesIn, Bound(this, &UIMysteryShopPanel::Close));
  ShowRefreshes();
}
// How often the goods can still be refreshed, and the price. Both depend on the player's items and VIP level.
void UIMysteryShopPanel::ShowRefreshes(const Args&) {
  if (refreshesLeft_ < 0) return;
  int level = RoleDataCenter::Info().vipLv;
  vipDesc->SetText(FunctionOpenMgr::hideInReview ? "" : Get("MysteryShopVipDesc", level));
  auto vip = StaticDataCenter::GetVipPrivilegeTemplateVOByVipLv(level);
  // A level without a VIP row counts as having no free refreshes a day.
  int freeADay = !vip ? 0 : page_ == MYSTERY ? vip->mysticalShopFree : vip->blackMarketFree;
  tadayrfresh->SetText(Get("MysteryShopVip", refreshesLeft_));
  freerefresh->SetText(Get("MysteryShopRefreshFree", freeLeft_, freeADay));
  auto* setting = Setting(page_);
  // The slot is empty if the settings or their item are missing; the icon and the number owned are
  // then hidden.
  RewardSlot token = setting ? RewardSlot(setting->item) : RewardSlot();
  refreshIcon->Owner().SetActive(bool(token));
  if (token) refreshIcon->SetImage(GetCommonItemInfo(token.kind, token.id).iconID);
  refreshNumLabel->SetText(token ? Get("MysteryShopRefreshOrder", RoleDataCenter::GetMoneyNum(token.kind, token.id)) : "");
  auto price = RefreshPrice();
  refreshMoneyIcon->Owner().SetActive(bool(price));
  if (price) refreshMoneyIcon->SetImage(GetCommonItemInfo(price.kind, price.id).iconID);
  refreshMoney->SetText(price ? MUtils::FormatNumber(price.count) : Get("Shop_Free"));
}
// Free refreshes come first. Others cost an item, or money if the player doesn't have the item.
RewardSlot UIMysteryShopPanel::RefreshPrice() const {
  auto* setting = Setting(page_);
  // An empty slot means that nothing is charged, and ShowRefreshes then writes the text for free.
  if (freeLeft_ > 0 || !setting) return {};
  if (HasToken(setting->item)) return setting->item;
  // The mystery shop takes diamonds and the black market herosoul, in the amount that the settings
  // give.
  return {page_ == MYSTERY ? ItemKinds::Diamond : ItemKinds::herosoul, 0, setting->goldConsumption};
}
void UIMysteryShopPanel::OnRefreshBtnClick() {
  if (refreshesLeft_ < 0) return;
  // Only a player with neither kind of refresh left is turned away here.
  if (refreshesLeft_ < 1 && freeLeft_ < 1) return Tip("MysteryShop_Prompt_VIP");
  if (!CanPay(RefreshPrice())) return;
  // No count is changed here. The server answers a refresh with the same show and list messages as
  // a visit, and OnShow and OnList take them up.
  page_ == MYSTERY ? MysteryShopCGMessage::CG_Refresh_MysteryShop(true)
                   : BlackMarketeerCGMessage::CG_Refresh_BlackMarketeer(true);
}
// The black market has closed. The mystery shop takes its place.
void UIMysteryShopPanel::Close() {
  // ShopDataCenter is told first, so this is done by the time the parent handles OnShopClosed.
  ShopDataCenter::OnBlackMarketClosed();
  CallAbove(*this, "OnShopClosed", {});
}

void UIMysteryShopPanel::OnList(const Args& args) {
  if (page_ == MYSTERY && args.Has<Ptr<GC_MysteryShop_List_Msg>>(0))
    offers_ = args.Get<Ptr<GC_MysteryShop_List_Msg>>(0)->MysteryShopInfoList;
  else if (page_ == BLACKMARKET && args.Has<Ptr<GC_BlackMarketeer_List_Msg>>(0))
    offers_ = args.Get<Ptr<GC_BlackMarketeer_List_Msg>>(0)->BlackMarketeerInfoList;
  else
    return;
  // Set for a new list only, and before the cards are redrawn; OnBuy redraws them without it.
  entering_ = true;
  Refresh();
}
void UIMysteryShopPanel::OnBuy(const Args& args) {
  int bought = 0;
  if (page_ == MYSTERY && args.Has<Ptr<GC_Buy_MysteryShop_Msg>>(0))
    bought = args.Get<Ptr<GC_Buy_MysteryShop_Msg>>(0)->shopid;
  else if (page_ == BLACKMARKET && args.Has<Ptr<GC_Buy_BlackMarketeer_Msg>>(0))
    bought = args.Get<Ptr<GC_Buy_BlackMarketeer_Msg>>(0)->shopid;
  else
    return;
  // The message names just the ID, so the offer is marked in the kept list instead of asking for a
  // new one. An ID that isn't in the list changes nothing.
  for (auto& offer : offers_)
    if (offer.shopId == bought) offer.isBuy = 1;
  Refresh();
  SpringUp();
}
void UIMysteryShopPanel::Refresh() {
  std::vector<ShopGood> cards;
  for (auto& offer : offers_) {
    auto mystery = page_ == MYSTERY ? MysticalShopTemplateVODataCenter::GetTemplateVO(offer.shopId, true) : nullptr;
    auto market = page_ == BLACKMARKET ? BlackMarketTemplateVODataCenter::GetTemplateVO(offer.shopId, true) : nullptr;
    // An offer whose row isn't in the static data is left out, and the others are still shown.
    if (!mystery && !market) continue;
    auto card = mystery ? CardOf(*mystery) : CardOf(*market);
    // A bought offer shows that in place of its price and gets no press. The press of the others
    // holds copies of the price, ID and page, so it doesn't depend on offers_, which the next list
    // replaces.
    if (offer.isBuy > 0)
      card.priceText = Get("Shop_Bought");
    else if (card.note.empty())
      card.press = [shop = Handle(this), price = card.price, id = offer.shopId, page = page_] {
        if (!CanPay(price)) return;
        (page == MYSTERY ? MysteryShopCGMessage::CG_Buy_MysteryShop(id, true)
                         : BlackMarketeerCGMessage::CG_Buy_BlackMarketeer(id, true))
            .IfRefused([shop] {
              // A refusal can arrive after the page is gone, so the handle is checked before it is
              // used.
              if (shop) shop->Ask();
            });  // a new day with other goods may have begun
        // Reported as soon as the request is sent, without waiting for the server to accept the
        // purchase.
        SivaroSDK::SendAnalyticsEvt(SivaroSDK::MysteryShopGold);
      };
    cards.push_back(std::move(card));
  }
  ShowGoods(cards);
}

void UIMysteryShopPanel::OnGetHeroSoulClick() {
  // The check itself tells the player why the function is still closed, so nothing more is needed
  // if it fails.
  if (RoleDataCenter::IsFunctionOpenedAndShowTips(Functions::Retrieve)) OpenPanel(UIPanelDefine::UIRetrievePanel);
}
