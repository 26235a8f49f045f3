#include "club/hall/club_data_center.h"
#include "commerce/activity/operation_activity_data_center.h"
#include "commerce/shops/ids.h"
#include "commerce/shops/soul_gem_shop.h"
#include "core/localization.h"
#include "core/player_prefer_entries.h"
#include "guidance/guide/mount_point.h"
#include "hero/lineup/ids.h"
#include "net/server_time.h"
#include "player/functions.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "player/shops/ids.h"
#include "pvp/arena/arena_data_center.h"
#include "pvp/ids.h"
#include "staticdata/static_data_center.h"
#include "staticdata/world/clubs.h"
#include "ui/ask_until_told.h"
#include "ui/ids.h"
#include "ui/money_bar.h"
#include "ui/other_id.h"
#include "ui/panel.h"
#include "ui/panel_gate.h"
#include "ui/red_points.h"
#include "ui/tabs.h"

using NorvikLocalization::Get;
using namespace ShopTypes;
using ActivityTypes::ROULETTE_ACTIVITY;

namespace {
// Which page shows a shop.
enum class Page { Goods, SpecialPrice, Mystery, SoulGems };
struct Shop {
  const char* title;
  Page page;
  int shop;  // number of the shop on its page
  bool (*isOpen)() = [] { return true; };
  int clubFunction = 0;  // function that the club needs for the shop; without it a tap tells when it opens
  int money = 0;         // currency of this shop, if it isn't the tab's
  int arenaLevel = 0;    // level of the arena where the currency is won; below it the player sees `tip`
  const char* tip = "";
};
// A tab of a shop screen: one shop, or a few that belong together.
struct ShopTab {
  int id;  // links name the tab by this number
  const char* title;
  int function;  // the function that must be open; 0: none
  std::vector<Shop> shops;
  MoneyKind (*money)() = [] { return MoneyKind(); };  // currency of the shops besides silver and diamonds
  bool isLedTo = false;                               // the tab only shows if a link names it
};
template <int Kind>
MoneyKind Currency() {
  return {Kind};
}

// All shops but those that sell for silver and diamonds, in the order of CombineShopType.
const std::vector<ShopTab>& CombinedShops() {
  using namespace ItemKinds;
  static const std::vector<ShopTab> tabs{
      {0,
       "Function_ArenaShop",
       12,
       {{.title = "Shop_Junior", .page = Page::Goods, .shop = ARENA_JUNIOR_SHOP, .money = Honor},
        {.title = "Shop_Senior",
         .page = Page::Goods,
         .shop = ARENA_SENIOR_SHOP,
         .money = MiddleHonor,
         .arenaLevel = 13,
         .tip = "Arena_UnlockSeniorShopTip"},
        {.title = "Shop_Top",
         .page = Page::Goods,
         .shop = ARENA_TOP_SHOP,
         .money = AdvanceHonor,
         .arenaLevel = 14,
         .tip = "Arena_UnlockTopShopTip"}}},
      {1,
       "Function_MysteryShop",
       27,
       {{"Function_MysteryShop", Page::Mystery, MYSTERY},
        {"Function_BlackMarket", Page::Mystery, BLACKMARKET, ShopDataCenter::IsBlackMarketOpen}}},
      {2,
       "Shop_Club",
       47,
       {{.title = "Shop_Goods", .page = Page::Goods, .shop = CLUB_NORMAL_SHOP, .clubFunction = ClubFunctions::NormalShop},
        {.title = "Shop_Limited", .page = Page::SpecialPrice, .shop = 2, .clubFunction = ClubFunctions::PickBuyShop},
        {.title = "Shop_Rewards", .page = Page::Goods, .shop = CLUB_REWARD_SHOP, .clubFunction = ClubFunctions::AwardShop}},
       [] {
         auto& kindAndId = StaticDataCenter::GetConstVO()->commerce.club_shop_useitem;
         return kindAndId.size() > 1 ? MoneyKind{kindAndId[0], kindAndId[1]} : MoneyKind();
       }},
      {3, "Shop_Contest", 93, {{"", Page::Goods, COMPETITION_SHOP}}, Currency<CompetitionJiFen>},
      {4,
       "Shop_Dice",
       47,
       {{.title = "", .page = Page::Goods, .shop = SHAKE_DICE_SHOP, .clubFunction = ClubFunctions::ShakeDice}},
       Currency<ShakeDice>},
      {5,
       "Function_RouletteShop",
       101,
       {{"", Page::Goods, PLAYTURN_SHOP, [] { return OperationActivityDataCenter::IsActivityOpen(ROULETTE_ACTIVITY); }}},
       Currency<RouletteScore>},
      {6, "Shop_Mine", 106, {{"", Page::Goods, GRABMINE_SHOP}}, Currency<Mineral>},
      {7, "Shop_Exploit", 115, {{"", Page::Goods, WUEXPLOIT_SHOP}}, Currency<WuExploit>, true},
      {8, "Shop_Ladder", 131, {{"", Page::Goods, LADDERMEDAL_SHOP}}, Currency<LadderMatchMedal>},
      {9,
       "Function_AltarShop",
       174,
       {{"", Page::Goods, ALTAR_SHOP}},
       [] {
         return MoneyKind{NormalItem, StaticDataCenter::GetConstVO()->hero.altarSellID};
       }},
      {10, "Shop_VipGifts", 183, {{"", Page::Goods, VIP_GIFT_SHOP}}},
      {11,
       "Function_ShopNewArena",
       188,
       {{"", Page::Goods, ARENANEW_SHOP}},
       [] {
         int item = StaticDataCenter::GetConstVO()->commerce.arenaNew_CurrencyItemId;
         return item > 0 ? MoneyKind{NormalItem, item} : MoneyKind{Honor};
       }},
      {12, "Shop_AllStar", 0, {{"", Page::Goods, ALLSTAR_SHOP}}, Currency<AllStarIntegral>},
      {13, "Shop_SoulGems", 202, {{"", Page::SoulGems, 0}}},
  };
  return tabs;
}
const std::vector<ShopTab>& Store() {
  static const std::vector<ShopTab> tabs{{0, "Shop_Gold", 0, {{"", Page::Goods, GOLD_SHOP}}},
                                         {1, "Shop_SpecialPrice", 0, {{"", Page::SpecialPrice, 1}}},
                                         {2, "Shop_Gifts", 0, {{"", Page::Goods, GIFT_SHOP}}}};
  return tabs;
}
}  // namespace

// Scrolls to the selected tab, as not all tabs fit on the screen.
static void ShowSelected(UITabCtrl& tabs) {
  auto* view = tabs.Owner().GetInParents<ScrollView>();
  auto* frame = view ? view->Owner().Get<Panel>() : nullptr;
  auto* tab = frame && tabs.curSelect >= 0 ? tabs.cellList[static_cast<size_t>(tabs.curSelect)]->Owner().Get<Widget>() : nullptr;
  if (!tab) return;
  view->ResetPosition();
  float place = tab->Owner().WorldPosition().y - view->Owner().WorldPosition().y - static_cast<float>(tab->height) / 2;
  float below = frame->clipCenter.y - static_cast<float>(frame->clipHeight) / 2 - place;
  if (below > 0) view->MoveBy({0, below});
}

// A screen with several shops. This class has those for silver and diamonds. Opened with the number of a tab, and the index of a
// shop in it.
class UITotalShop : public UIPanelCtrlBase {
 public:
  CHILD(UITabCtrl, rightTabCtrl);
  CHILD(UITabCtrl, shopTabs);
  CHILD(Label, shopUnlockTipLabel);
  CHILD(UIGoodsTab, goodsPage);
  CHILD(UIPriceShopTab, pricePage);
  CHILD(UIMysteryShopPanel, mysteryPage);
  CHILD(UIYuhunShopPanel, soulGemPage);
  CHILD(GuideMountPointCtrl, rewardGuideMountPoint);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    shopTabs->_HandleFunName = "OnShopSelected";
    Follow(EmDataType::ARENA_DATA, &UITotalShop::ShowUnlockTip, false);
    rewardGuideMountPoint->Owner().SetActive(false);
    ClosePages();
    tabs_.clear();
    std::vector<UITabCtrl::Tab> titles;
    int asked = args.Get<int>(0);
    for (auto& tab : Shops()) {
      if (tab.isLedTo && tab.id != asked) continue;
      int ofClub = tab.shops[0].clubFunction;
      if (RoleDataCenter::IsFunctionOpened(tab.function) && (ofClub == 0 || ClubDataCenter::IsClubFunctionOpened(ofClub)) &&
          std::ranges::any_of(tab.shops, [](auto& shop) { return shop.isOpen(); })) {
        tabs_.push_back(&tab);
        titles.push_back({Get(tab.title)});
      }
    }
    rightTabCtrl->SetTabs(titles);
    auto wanted = std::ranges::find(tabs_, asked, &ShopTab::id);
    wanted_ = args.Get<int>(1);
    rightTabCtrl->SelectTab(wanted == tabs_.end() ? 0 : static_cast<int>(wanted - tabs_.begin()));
    ShowSelected(*rightTabCtrl);
  }
  void SetRewardShopGuideMountpoint() {  // guides call this and then point at the first good
    rewardGuideMountPoint->bindOjbect = goodsPage->shopItemGrid->GetItemObjectByDataIndex(0);
    rewardGuideMountPoint->Owner().SetActive(static_cast<bool>(rewardGuideMountPoint->bindOjbect));
  }
  void OnShopClosed() {  // removes the shop's tab and shows the first shop
    ClosePages();
    rightTabCtrl->ReSelect();
  }
  void _OnClose() override {
    UIPanelCtrlBase::_OnClose();
    ClosePages();
  }
  void OnTabSelected(int index) {
    auto& tab = *tabs_.at(static_cast<size_t>(index));
    if (&tab == tab_) return;
    ClosePages();
    tab_ = &tab;
    auto money = tab.money();
    UIMoneyPanel::ShowMoney(this, money.type, money.itemId);
    shops_.clear();
    shown_ = 0;
    std::vector<UITabCtrl::Tab> titles;
    for (auto& shop : tab.shops)
      if (tab.shops.size() == 1 || shop.isOpen()) {  // an activity may have ended since the screen was opened
        shops_.push_back(&shop);
        titles.push_back({Get(shop.title)});
      }
    shopTabs->SetTabs(titles);
    shopTabs->Owner().SetActive(shops_.size() > 1);
    shopTabs->SelectTab(std::clamp<int>(std::exchange(wanted_, 0), 0, static_cast<int>(std::ssize(shops_)) - 1));
  }
  void OnShopSelected(int index) {
    auto& shop = *shops_.at(static_cast<size_t>(index));
    if (&shop == shop_) return;
    if (shop.clubFunction != 0 && !ClubDataCenter::IsClubFunctionOpenedAndShowTips(shop.clubFunction)) {
      if (index != shown_) shopTabs->SelectTab(shown_);
      return;
    }
    for (auto* page : Pages()) page->OnClose();
    shop_ = &shop;
    shown_ = index;
    if (shop.money != 0) UIMoneyPanel::ShowMoney(this, shop.money);
    bool isOfArena = shop.page == Page::Goods && shop.shop >= ARENA_JUNIOR_SHOP && shop.shop <= ARENA_TOP_SHOP;
    if (isOfArena && !ArenaDataCenter::HasArenaInfo())  // the goods depend on the player's rank in the arena
      AskUntilTold(*this, [] { return ArenaCGMessage::CG_Show_Arena(false); });
    ShowUnlockTip();
    Pages()[static_cast<size_t>(shop.page)]->OnOpen(shop.shop);
  }

 protected:
  virtual const std::vector<ShopTab>& Shops() const { return Store(); }

 private:
  // The pages in the order of Page.
  std::array<UIShopPage*, 4> Pages() const { return {goodsPage.Get(), pricePage.Get(), mysteryPage.Get(), soulGemPage.Get()}; }
  void ShowUnlockTip() {
    if (shops_.empty()) return;
    auto& shop = *shops_.at(static_cast<size_t>(shown_));
    bool isFar = ArenaDataCenter::HasArenaInfo() && ArenaDataCenter::arena->arenaLv < shop.arenaLevel;
    shopUnlockTipLabel->SetText(isFar ? Get(shop.tip) : "");
  }
  void ClosePages() {
    for (auto* page : Pages()) page->OnClose();
    tab_ = nullptr;
    shop_ = nullptr;
  }
  std::vector<const ShopTab*> tabs_;
  std::vector<const Shop*> shops_;
  const ShopTab* tab_ = nullptr;  // the selected tab
  const Shop* shop_ = nullptr;    // the selected shop of this tab
  int wanted_ = 0, shown_ = 0;    // indexes in the tab's shops
};
COMPONENT(UITotalShop, UIPanelCtrlBase, OnTabSelected, OnShopSelected, OnShopClosed, SetRewardShopGuideMountpoint);
PANEL(UITotalShop, UIPanelDefine::UITotalShop);
BELONGS_TO(UIPanelDefine::UITotalShop, Functions::Shop);

class CombineShopPanel : public UITotalShop {
  void _OnOpen(const Args& args) override {
    UITotalShop::_OnOpen(args);
    PlayerPreferEntries::SetString("mainCityShopTimeRp", std::to_string(SystemDataCenter::GetServerTime()));
    RedPointManager::Publish("MysteryShop", 0);
  }
  const std::vector<ShopTab>& Shops() const override { return CombinedShops(); }
};
COMPONENT(CombineShopPanel, UITotalShop);
PANEL(CombineShopPanel, UIPanelDefine::CombineShopPanel);

// A screen with only the arena's shops. Links name the shop that opens.
class ArenaShop : public UITotalShop {
  void _OnOpen(const Args& args) override { UITotalShop::_OnOpen(Args::Of(0, args.empty() ? 0 : args.Get<int>(0))); }
  const std::vector<ShopTab>& Shops() const override {
    static const std::vector<ShopTab> tabs{CombinedShops().front()};
    return tabs;
  }
};
COMPONENT(ArenaShop, UITotalShop);
PANEL(ArenaShop, UIPanelDefine::ArenaShop);
OTHER_ID(UIPanelDefine::UIClubShopPanel, "City/CombineShopPanel|2");
BELONGS_TO(UIPanelDefine::UIClubShopPanel, Functions::Club);
BELONGS_TO_CLUB(UIPanelDefine::UIClubShopPanel, ClubFunctions::Treasure);
OTHER_ID(UIPanelDefine::UIRouletteShop, "City/CombineShopPanel|5");

// A screen with only the mine shop.
class GrabMineShopPanel : public UITotalShop {
  const std::vector<ShopTab>& Shops() const override {
    static const std::vector<ShopTab> tabs{{0, "Shop_Mine", 0, {{"", Page::Goods, GRABMINE_SHOP}}, Currency<ItemKinds::Mineral>}};
    return tabs;
  }
};
COMPONENT(GrabMineShopPanel, UITotalShop);
PANEL(GrabMineShopPanel, UIPanelDefine::GrabMineShopPanel);

// The three shops for golden leaves, which players get from activities.
class UIGoldenLeafShopPanel : public UITotalShop {
  void OnCreate() override { goodsPage->perPage = 8; }
  const std::vector<ShopTab>& Shops() const override {
    static constexpr auto leaves = [] {
      return MoneyKind{ItemKinds::NormalItem, StaticDataCenter::GetConstVO()->commerce.goldenLeafItemID};
    };
    static const std::vector<ShopTab> tabs{{0, "Shop_Leaf_Heroes", 0, {{"", Page::Goods, GOLDFOIL_SHOP1}}, leaves},
                                           {1, "Shop_Leaf_Gear", 0, {{"", Page::Goods, GOLDFOIL_SHOP2}}, leaves},
                                           {2, "Shop_Leaf_Rest", 0, {{"", Page::Goods, GOLDFOIL_SHOP3}}, leaves}};
    return tabs;
  }
};
COMPONENT(UIGoldenLeafShopPanel, UITotalShop);
PANEL(UIGoldenLeafShopPanel, UIPanelDefine::GoldenLeafShopPanel);

// Tells the player that the black market has opened.
class UIBlackMarketOpenTipPanel : public UIPanelCtrlBase {
 public:
  void OnOpenBlackMarketBtnClick() {
    constexpr int mysteryShops = 1;
    CloseClick();
    OpenPanel(UIPanelDefine::CombineShopPanel, mysteryShops, BLACKMARKET);
  }
};
COMPONENT(UIBlackMarketOpenTipPanel, UIPanelCtrlBase, OnOpenBlackMarketBtnClick);
PANEL(UIBlackMarketOpenTipPanel, UIPanelDefine::BlackMarketOpenPromptPanel);
