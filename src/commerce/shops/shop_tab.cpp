#include "commerce/shops/shop_tab.h"

#include "club/hall/club_data_center.h"
#include "club/ids.h"
#include "commerce/payment/charge_data_center.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "hero/hero_data_center.h"
#include "hero/ids.h"
#include "hero/lineup/ids.h"
#include "player/functions.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "player/shops/ids.h"
#include "pvp/arena/arena_data_center.h"
#include "staticdata/gear/items.h"
#include "staticdata/static_data_center.h"
#include "ui/anim_center.h"
#include "ui/ids.h"
#include "ui/panel.h"

using NorvikLocalization::Get;

COMPONENT(UIShopPage, Component);
COMPONENT(UIShopTab, UIShopPage);
COMPONENT(UIGoodsTab, UIShopTab, OnLeftPageClick, OnRightPageClick);

void UIShopPage::Follow(DataType type, DynamicDataCenter::DataReceiveDelegate news) {
  DynamicDataCenter::RequestData(type, news);
  followed_.emplace_back(type, std::move(news));
}
void UIShopPage::OnDisabled() {
  for (auto& [type, news] : std::exchange(followed_, {})) DynamicDataCenter::RemoveCallBack(type, news);
  UIAnimCenter::StopAnim(this);
}
void UIShopTab::ShowGoods(const std::vector<ShopGood>& goods) {
  if (emptyObj) emptyObj->SetActive(goods.empty());
  bool enters = std::exchange(entering_, false);
  shopItemGrid->SetInfoList(goods, shopItemPerfab, false, enters);
  if (enters) SpringUp();
}
void UIShopTab::SpringUp() {
  for (auto* cell : shopItemGrid->Cells())
    UIAnimCenter::StartAnim(this, &cell->Owner(), glm::vec3(0.01f), glm::vec3(1), CurveMethod::Scale_EastOut, 0.2f);
}

// Shops with a fixed list of goods.

// The clubs' shops sell some goods only from a certain level of the club. The club's own data can be newer than the role's.
static ShopDemand ClubLevel(const PvPshopTemplateVO& good) {
  if (ClubLevelOfPlayer() >= good.ranking) return {};
  return {Get("SHOP_ITEM_CLUBLV_LIMIT", good.ranking), "Club_Level_less"};
}
SHOP_ASKS(CLUB_NORMAL_SHOP, ClubLevel);
SHOP_ASKS(CLUB_REWARD_SHOP, ClubLevel);
int ClubLevelOfPlayer() {
  auto& club = ClubDataCenter::club->clubInfo;
  return club ? club->lv : RoleDataCenter::Info().clubLv;
}

// The arena's shops only sell to players who have reached their ring, and some goods only to the best players there.
static ShopDemand ArenaRank(const PvPshopTemplateVO& good) {
  auto& arena = *ArenaDataCenter::arena;
  int rank = ArenaDataCenter::GetMyRank();
  bool isInRing = good.shopType < ShopTypes::ARENA_JUNIOR_SHOP || arena.arenaLv >= good.shopType;
  if (isInRing && (good.ranking == 0 || (rank > 0 && rank <= good.ranking))) return {};
  if (good.ranking > 0) return {Get("SHOP_ITEM_RANK_LIMIT", good.ranking), "RankLess"};
  return {Get("Shop_ArenaRing"), "RankLess"};
}
SHOP_ASKS(MATCH_SHOP, ArenaRank);
SHOP_ASKS(REWARD_SHOP, ArenaRank);
SHOP_ASKS(ARENA_JUNIOR_SHOP, ArenaRank);
SHOP_ASKS(ARENA_SENIOR_SHOP, ArenaRank);
SHOP_ASKS(ARENA_TOP_SHOP, ArenaRank);

SHOP_ASKS(SHAKE_DICE_SHOP, [](const PvPshopTemplateVO& good) {
  bool isOfHero = good.item.kind == ItemKinds::HeroDebris || good.item.kind == ItemKinds::HeroDebrisNotSingle;
  if (!isOfHero || good.ranking == 0 || HeroDataCenter::IsHeroOwned_Reincarnation(good.ranking)) return ShopDemand();
  return ShopDemand{Get("SHOP_ITEM_OWNHERO_CAN_EXCHANGE")};
});

namespace {
// Whether the shop lists the good. Gifts for the next VIP levels are listed too. Other goods show only if the player's level
// allows them.
bool IsListed(const ShopData& good) {
  constexpr int ahead = 3;
  auto& row = *good.tmpl;
  int level = RoleDataCenter::Info().vipLv;
  auto isForSale = [&](auto product) { return product && product->vipLimit <= level; };
  bool isLeft = row.shopModel != ShopModel::ForGood || good.GetCanBuyNum() > 0;
  switch (row.shopType) {
    case ShopTypes::GOLD_SHOP:
    case ShopTypes::CLUB_REWARD_SHOP:
      return row.vip <= level;
    case ShopTypes::CLUB_NORMAL_SHOP:
    case ShopTypes::COMPETITION_SHOP:
      return row.vip <= level && isLeft;
    case ShopTypes::GIFT_SHOP:
      return row.vip <= level + ahead;
    case ShopTypes::VIP_GIFT_SHOP:
      return isForSale(ChargeDataCenter::GetChargeTemplateVOByStatus(row.chargeID));
    case ShopTypes::WUEXPLOIT_SHOP:
    case ShopTypes::GRABMINE_SHOP:
    case ShopTypes::PLAYTURN_SHOP:
    case ShopTypes::SHAKE_DICE_SHOP:
    case ShopTypes::LADDERMEDAL_SHOP:
      return isLeft;
    default:
      return true;
  }
}
// The sorting key. Goods that can be bought come first, then goods of higher VIP levels. Gifts for money begin with the lowest
// level.
auto Place(const Ptr<ShopData>& good) {
  auto& row = *good->tmpl;
  if (row.shopType == ShopTypes::VIP_GIFT_SHOP) {
    int isLater = row.vip > RoleDataCenter::Info().vipLv ? 2 : good->mallInfo.buyCount > good->GetLimitBuyNum() ? 1 : 0;
    return std::tuple(isLater, row.vip, row.chargeID);
  }
  if (row.shopType == ShopTypes::ARENANEW_SHOP) return std::tuple(0, 0, row.sort);  // sold-out goods keep their place
  if (row.shopType >= ShopTypes::GOLDFOIL_SHOP1 && row.shopType <= ShopTypes::GOLDFOIL_SHOP3)
    return std::tuple(good->GetCanBuyNum() == 0 ? 1 : 0, 0, row.sort);
  int isLast = row.shopType != ShopTypes::GIFT_SHOP && !good->isCanBuy();
  return std::tuple(isLast, -row.vip, row.sort);
}
// For goods of higher VIP levels the button opens the screen where players reach these levels.
void LeadToLevels(ShopGood& card, const char* demand, int level) {
  card.note = "[ff9a7a]" + Get(demand, level) + "[-]";
  card.priceText = Get("Vip_GiftCharge");
  card.press = [] { OpenPanel(UIPanelDefine::UIRechargePanel); };
}
ShopGood GiftCard(const Ptr<ShopData>& good) {
  auto& row = *good->tmpl;
  auto card = CardOf(good);
  if (row.vip > RoleDataCenter::Info().vipLv)
    LeadToLevels(card, "Shop_VIPGift_VipLimit", row.vip);
  else if (good->mallInfo.isDiscount == 1)
    card.originalPrice = row.Cost(1, good->mallInfo.incrementBuyCount);
  if (row.vip <= RoleDataCenter::Info().vipLv && good->GetCanBuyNum() == 0 && good->mallInfo.buyCount == 0) {
    card.priceText.clear();  // it isn't sold out, but the player's level can't buy it
    card.note.clear();
  }
  return card;
}
// The card of a good that costs money.
ShopGood ProductCard(const Ptr<ShopData>& good) {
  auto product = ChargeDataCenter::GetChargeTemplateVOByStatus(good->tmpl->chargeID);
  auto card = CardOf(good);
  auto gift = ItemTemplateVODataCenter::GetTemplateVO(product->chargeGiftID);
  card.name = Get(gift ? gift->nameID : product->nameLangId);
  card.left.clear();
  if (product->getVIPExp > 0) card.gain = "[ffb84a]" + Get("VIP_VipAddExp", product->getVIPExp) + "[-]";
  if (good->tmpl->vip > RoleDataCenter::Info().vipLv) {
    LeadToLevels(card, "Vip_vipLevellimit", good->tmpl->vip);
    return card;
  }
  if (int limit = good->GetLimitBuyNum(); limit >= 0) card.note = Get("Vip_LimityBuyNum", limit);
  bool isOnSale = good->GetCanBuyNum() != 0;
  card.priceText = isOnSale ? ChargeDataCenter::PriceOf(*product) : Get("Vip_GiftLimitNum", product->chargeRmb);
  if (isOnSale) card.press = [product] { ChargeDataCenter::ChooseWayToCharge(product); };
  return card;
}
ShopGood CardFor(const Ptr<ShopData>& good) {
  auto shop = good->tmpl->shopType;
  return shop == ShopTypes::GIFT_SHOP ? GiftCard(good) : shop == ShopTypes::VIP_GIFT_SHOP ? ProductCard(good) : CardOf(good);
}
}  // namespace

void UIGoodsTab::OnOpen(int shop) {
  Owner().SetActive(false);
  shop_ = shop;
  page_ = 0;
  entering_ = true;
  Owner().SetActive(true);
  Refresh();
  Follow(EmDataType::SHOP_SHOW_LIST, Bound(this, &UIGoodsTab::Refresh));
  Follow(EmDataType::SHOP_BUY, Bound(this, &UIGoodsTab::OnBuy));
  // The conditions for buying goods depend on these data.
  for (auto news : {EmDataType::PLAYERINFO, EmDataType::HERO_DATA_LIST, EmDataType::ARENA_DATA, EmDataType::CLUB_PUBLIC_INFO})
    Follow(news, Bound(this, &UIGoodsTab::Refresh));
}
void UIGoodsTab::OnBuy(const Args& args) {
  auto bought = args.Get<Ptr<GC_Buy_Mall_Msg>>(0);
  if (!bought || bought->mallInfo.mallType != shop_) return;
  Refresh();
  if (perPage > 0) SpringUp();  // the following goods have moved up
}
void UIGoodsTab::TurnPage(int by) {
  page_ += by;
  entering_ = true;
  Refresh();
}
// Removes the goods of all other pages.
void UIGoodsTab::ShowPage(std::vector<ShopGood>& goods) {
  int all = static_cast<int>(goods.size()), pages = perPage > 0 ? (all + perPage - 1) / perPage : 0;
  page_ = std::clamp(page_, 0, std::max(0, pages - 1));
  leftBtn->SetActive(page_ > 0);
  rightBtn->SetActive(page_ < pages - 1);
  std::vector<bool> dots;
  for (int page = 0; page < pages; ++page) dots.push_back(page == page_);
  dotGrid->SetInfoList(dots, dotPerfab);
  if (pages > 0) goods = {goods.begin() + page_ * perPage, goods.begin() + std::min(all, (page_ + 1) * perPage)};
}
void UIGoodsTab::Refresh(const Args&) {
  auto list = ShopDataCenter::GetShopList(shop_);
  std::erase_if(list, [](auto& good) { return !IsListed(*good); });
  std::ranges::stable_sort(list, {}, Place);
  std::vector<ShopGood> cards;
  for (auto& good : list) cards.push_back(CardFor(good));
  ShowPage(cards);
  ShowGoods(cards);
  auto left = ShopDataCenter::GetMallEndTime(shop_);
  refreshTime->Owner().SetActive(left > 0);
  if (left > 0) refreshTime->StartCountDown(left);
}
