/*
 * Drives the shops as a player would, through panels, cards and buttons, and compares the client's
 * counts, labels and grids before and after. Many tests follow one path: change the player on the
 * server with servers.As, request the role or the mall list, let time run so that the answer
 * arrives, then look at the client. Others let days pass, end an event or have the server refuse,
 * to see that open screens and held goods keep up. The first test opens no shop but checks the
 * static tables against each other.
 */
#include "commerce/activity/operation_activity_data_center.h"
#include "commerce/ids.h"
#include "commerce/shops/ids.h"
#include "commerce/shops/shop_tab.h"
#include "core/localization.h"
#include "core/text.h"
#include "guidance/guide/mount_point.h"
#include "net/server_time.h"
#include "player/functions.h"
#include "player/granted_rewards.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "player/shops/ids.h"
#include "player/shops/mall_messages.h"
#include "pvp/arena/arena_data_center.h"
#include "pvp/ids.h"
#include "scene/ids.h"
#include "servers/club/clubs.h"
#include "servers/game.h"
#include "servers/pve/campaign.h"
#include "staticdata/battle/campaign.h"
#include "staticdata/battle/waves.h"
#include "staticdata/gear/equipment.h"
#include "staticdata/gear/ornaments.h"
#include "staticdata/shared/tasks.h"
#include "tests/instead.h"
#include "tests/playing_screens.h"
#include "tests/touching.h"
#include "ui/ids.h"
#include "ui/purse.h"
#include "ui/tabs.h"

using NorvikLocalization::Get;

namespace {
struct ShopScreens : PlayingScreens {
  // This is the client's count, so tests that change the server's state request the role and run
  // time before they rely on it.
  int64_t Owns(int kind, int id = 0) { return RoleDataCenter::GetMoneyNum(kind, id); }
  // Takes the first active card with that item id. It throws when there is none, which a test
  // below uses to show that a good has gone out of sight.
  UIShopItemDetail& Card(UIPanelCtrlBase* panel, int item) {
    for (auto* card : panel->Owner().AllBelow<UIShopItemDetail>())
      if (card->Owner().Active() && card->data.item.id == item) return *card;
    throw std::invalid_argument("nobody sells that");
  }
};
}  // namespace

// Checks the shops, the smithy and the waves to which the tables' links lead.
TEST_F(ShopScreens, TheNamedSourcesOfAnItemReallyHaveIt) {
  constexpr int anyGear = 99999;
  for (auto* row : obtainTemplateVODataCenter::Rows()) {
    auto isIt = [row](const RewardSlot& item) { return item.kind == row->itmeType && item.id == row->itmeID; };
    // Items that count as found everywhere skip the checks of smithy and waves below, but not
    // those of the shop and the ornaments.
    bool isEverywhere = row->itmeType == ItemKinds::Silver || row->itmeType == ItemKinds::HeroExp || row->itmeID == anyGear;
    for (auto& way : row->ways) {
      auto link = MUtils::Split(way.goTo, ",");
      bool isSold = std::ranges::any_of(PvPshopTemplateVODataCenter::Rows(), [&](auto* good) {
        // Dropping the last two digits leads from a part to its whole: a good 1200103 counts as a
        // source of item 12001.
        bool isPart = good->item.kind == row->itmeType && good->item.id / 100 == row->itmeID;
        // Only goods that need no VIP level count, so the link holds for each player.
        return good->shopType == ShopTypes::GOLD_SHOP && good->vip == 0 && (isIt(good->item) || isPart);
      });
      // Demands a good only of rows that link to this shop; for other links the second half is
      // already true.
      EXPECT_TRUE(isSold || way.goTo != UIPanelDefine::UITotalShop) << row->ID;
      if (way.goTo == UIPanelDefine::UIOrnamentPickPanel) {  // which only has what can be had without any of its chips
        auto whole = OrnamentsTemplateVODataCenter::GetTemplateVO(row->itmeID / 100);  // of a chip
        // The id is first tried as a chip's, without its last two digits; if that gives no
        // ornament, it is taken as the ornament's own id.
        bool isListed = (whole ? whole : OrnamentsTemplateVODataCenter::GetTemplateVO(row->itmeID, true))->basis == 1;
        EXPECT_TRUE(isListed || row->ways[0].goTo == UIPanelDefine::UITotalShop) << row->ID;
      }
      if (way.goTo == UIPanelDefine::EquipCompoundPanel && !isEverywhere) {
        EXPECT_GT(EquipTemplateVODataCenter::GetTemplateVO(row->itmeID, true)->originalID, 0) << row->ID;
      }
      // A link may carry a number after a comma, as in "panel,1203", where 1203 is the wave to
      // look up. Links without one have no wave to check.
      if (isEverywhere || link.size() < 2 || link[0] != UIPanelDefine::UIFbLevelPanel) continue;
      auto wave = BattleNormalSetVODataCenter::GetTemplateVO(MUtils::PraseInt(link[1], 0), true);
      // One of the wave's spoils has to match in both kind and id.
      EXPECT_TRUE(std::ranges::any_of(wave->spoils, [&](int id) {
        return std::ranges::any_of(BattleSpoilsTemplateVODataCenter::GetTemplateVO(id, true)->spoils,
                                   [&](auto& spoil) { return isIt(spoil.item); });
      })) << row->ID;
    }
  }
}
TEST_F(ShopScreens, SellAsManyAsThePlayerMayBuy) {
  auto* shop = OpenPanel(UIPanelDefine::UITotalShop);
  Run(0.5);
  auto silver = Owns(ItemKinds::Silver), letters = Owns(ItemKinds::NormalItem, 50001);
  Card(shop, 50001).OnButtonClick();
  auto* buying = manager->TryGetPanel(UIPanelDefine::ShopMulBuy);
  ASSERT_TRUE(buying && buying->isUIActive());
  // Ten more are asked for than the daily limit of five allows. The panel caps the amount, so
  // confirming costs 5 * 5000 = 25,000 silver and uses up the limit.
  buying->Call("OnAddTenClick");
  buying->Call("OnConfirmClick");
  Run(0.5);
  EXPECT_EQ(Owns(ItemKinds::NormalItem, 50001), letters + 5) << "five a day";
  EXPECT_EQ(Owns(ItemKinds::Silver), silver - 5 * 5000);
  EXPECT_ANY_THROW(Card(shop, 50001)) << "what is sold out stands at the end, out of sight";

  // Without a diamond the next good can't be paid for, and the click must lead to the panel of
  // sources instead of a purchase.
  servers.As(player, [] { Me().Get<RoleResBean>().diamond = 0; });
  RoleCGMessage::CG_Update_Role(true);
  Run(0.5);
  Card(shop, 50002).OnButtonClick();
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::MaterialOriginPanel)) << "where diamonds are to be had";
}

TEST_F(ShopScreens, SellToTheVeryRichAsManyAsOnePurchaseCanPay) {
  // More than 32 bits can hold (at most 4,294,967,295), so the greatest affordable amount has to
  // be worked out with wider numbers.
  servers.As(player, [] { Me().Get<RoleResBean>().gold = 5'000'000'000; });
  RoleCGMessage::CG_Update_Role(true);
  Run(0.5);
  auto* buying = OpenPanel(UIPanelDefine::ShopMulBuy, ShopDataCenter::QuickShopBuyInfo(ItemKinds::NormalItem, 50010));
  Run(0.5);
  buying->Call("OnMaxClick");
  buying->Call("OnConfirmClick");
  Run(0.5);
  EXPECT_GT(Owns(ItemKinds::NormalItem, 50010), 2'000'000);
}

TEST_F(ShopScreens, PurchaseLimitsResetDailyWithoutAnOpenShop) {
  // Held across the change of day on purpose: the same object must first report 0 and then 5
  // again, with no shop panel opened in between.
  auto letters = ShopDataCenter::QuickShopBuyInfo(ItemKinds::NormalItem, 50001);
  letters->Buy(5);
  Run(0.5);
  EXPECT_EQ(letters->GetCanBuyNum(), 0);
  constexpr double day = 86'400;
  // The day passes in a hundred steps of 864 seconds.
  Run(day, day / 100);
  Run(1);
  EXPECT_EQ(letters->GetCanBuyNum(), 5) << "also for who still holds it";
}

TEST_F(ShopScreens, PricesRiseWithThePurchasesAndFallWithADiscount) {
  PvPshopTemplateVO row{.isIncreasing = 1, .increasingParameter = 2, .increasingPrice = 10, .originalPrice = 50};
  ShopData good{.tmpl = &row, .mallInfo = {.incrementBuyCount = 3}};
  // Three are already bought and the price rises by 10 after every second purchase. The next three
  // cost 50 + 10 * (3 / 2) = 60, then 4 / 2 and 5 / 2 both give 2 steps, so 70 each, 200 in all.
  EXPECT_EQ(good.GetPrice(3).count, 60 + 70 + 70);
  good.mallInfo.isDiscount = 1;
  // Counted in ten-thousandths: 200 * 9000 / 10000 = 180.
  good.mallInfo.discount = 9000;
  EXPECT_EQ(good.GetPrice(3).count, 180);
}

TEST_F(ShopScreens, WhoIsAskedHowManySeesThePricesOfTheNewDay) {
  auto letters = ShopDataCenter::QuickShopBuyInfo(ItemKinds::NormalItem, 50001);
  // A reference to the label of the open panel, so the comparison at the end reads its current
  // text, while `before` is a copy.
  auto& note = *OpenPanel(UIPanelDefine::ShopMulBuy, letters)->Owner().Descendant("noteLabel")->Get<Label>();
  Run(0.5);
  auto before = note.text;
  // Changes the shared table row itself. The new list then has to reach the panel that is already
  // open, as nothing here reopens it.
  const_cast<PvPshopTemplateVO&>(*letters->tmpl).discount = 5000;
  MallCGMessage::CG_Request_Mall_List(true);
  Run(0.5);
  EXPECT_NE(note.text, before);
}

TEST_F(ShopScreens, SellOnWhenTheirEventEndsMeanwhile) {
  OperationActivityDataCenter::RequestOperationActivityStaticData(false, false);
  RoleDataCenter::OnNewFunctionOpened({101});
  Run(0.5);
  auto* shops = OpenPanel(UIPanelDefine::CombineShopPanel, 5);
  Run(0.5);
  auto& tabs = *shops->Owner().Descendant("rightTabCtrl")->GetBelow<UITabCtrl>();
  auto& goods = *shops->Owner().GetBelow<UIGoodsTab>();
  int roulette = tabs.curSelect;
  // If this were tab 0, leaving it and coming back below would switch nothing.
  ASSERT_GT(roulette, 0);
  tabs.SelectTab(0);
  auto event = OperationActivityDataCenter::GetActivityByTYpe(ActivityTypes::ROULETTE_ACTIVITY);
  // The event vanishes while another tab is in front, so returning to its tab must fill the grid
  // without it.
  OperationActivityDataCenter::RemoveActivityFromList(*event);
  tabs.SelectTab(roulette);
  Run(0.5);
  EXPECT_TRUE(goods.Owner().Active());
  EXPECT_GT(goods.shopItemGrid->Count(), 0);
}

TEST_F(ShopScreens, AHigherVipLevelCountsInTheShopThatIsLookedAt) {
  NorvikLocalization::SetLanguage("English");
  auto* shops = OpenPanel(UIPanelDefine::CombineShopPanel, 1);
  Run(0.5);
  // Looks the label up on each call, so it also holds if the page replaces it.
  auto refreshes = [&] { return shops->Owner().Descendant("mysteryPage")->Get<UIMysteryShopPanel>()->tadayrfresh->text; };
  auto before = refreshes();
  servers.As(player, [] { Me().Get<RoleInfoBean>().vipLv = 5; });
  // Only the mall list is requested, not the role; its answer must be enough to renew the number
  // of refreshes on the open page.
  MallCGMessage::CG_Request_Mall_List(true);
  Run(1);
  EXPECT_NE(refreshes(), before);
}

TEST_F(ShopScreens, ABoughtOfferOfTheMysteryShopStaysSoldUntilARefresh) {
  auto* shops = OpenPanel(UIPanelDefine::CombineShopPanel, 1);
  Run(0.5);
  // Kept in a variable because the iterator found below points into it.
  auto cards = shops->Owner().AllBelow<UIShopItemDetail>();
  auto isBought = [](auto* card) { return card->Owner().Active() && card->buyLabel->text == Get("Shop_Bought"); };
  auto affordable = std::ranges::find_if(
      cards, [](auto* card) { return card->Owner().Active() && card->data.press && card->data.price.kind == ItemKinds::Silver; });
  ASSERT_NE(affordable, cards.end());
  (*affordable)->OnButtonClick();
  Run(0.5);
  EXPECT_EQ(std::ranges::count_if(shops->Owner().AllBelow<UIShopItemDetail>(), isBought), 1);
  auto* page = shops->Owner().Descendant("mysteryPage");
  // Selecting the current tabs again must not load the page anew: the grid keeps its 8 offers. A
  // real refresh afterwards removes the bought mark.
  for (auto* tabs : shops->Owner().AllBelow<UITabCtrl>()) tabs->ReSelect();
  EXPECT_EQ(page->Get<UIMysteryShopPanel>()->shopItemGrid->Count(), 8) << "the shop that is looked at isn't entered anew";
  page->Tell("OnRefreshBtnClick");
  Run(0.5);
  EXPECT_EQ(std::ranges::count_if(shops->Owner().AllBelow<UIShopItemDetail>(), isBought), 0);
}

TEST_F(ShopScreens, AHastySecondTapRefreshesTheMysteryShopOnceAlsoForDiamondsAlone) {
  auto setting = MysticalShopSettingTemplateVODataCenter::GetTemplateVO(1);
  // With an empty item the refresh can only be paid in diamonds. The shared setting is changed in
  // place.
  const_cast<ShopRefresh&>(setting->refresh).item = {};  // not every server has an item for it
  auto* page = OpenPanel(UIPanelDefine::CombineShopPanel, 1)->Owner().Descendant("mysteryPage")->Get<UIMysteryShopPanel>();
  Run(0.5);
  page->OnRefreshBtnClick();  // the free one
  Run(0.5);
  EXPECT_EQ(page->refreshMoney->text, "20");
  // Enough for several refreshes, so a second one wouldn't fail for lack of diamonds but would
  // show as a loss of more than 20.
  servers.As(player, [] { Give({ItemKinds::Diamond, 0, 1000}); });
  RoleCGMessage::CG_Update_Role(true);
  Run(0.5);
  auto diamonds = Owns(ItemKinds::Diamond);
  auto buttons = page->Owner().AllBelow<Button>();
  // Finds the button by the method it calls, not by its place on the page.
  TapHastily(*this, (*std::ranges::find(buttons, "OnRefreshBtnClick", &Button::calls))->Owner());
  Run(0.5);
  EXPECT_EQ(Owns(ItemKinds::Diamond), diamonds - 20);
}

TEST_F(ShopScreens, SellByTheArenasRankAlsoWhenItWasFirstRefused) {
  servers.Refuse(1);
  OpenPanel(UIPanelDefine::ArenaShop);
  Run(1);
  EXPECT_FALSE(ArenaDataCenter::HasArenaInfo());
  servers.Refuse(0);
  // The test sends no arena request of its own; the open shop has to ask again within these six
  // seconds.
  Run(6);
  EXPECT_TRUE(ArenaDataCenter::HasArenaInfo());
}

// A second one would be refused, or tell him that there are no more.
TEST_F(ShopScreens, ASecondQuickTapBuysNothingMore) {
  servers.As(player, [] {
    for (auto money : {ItemKinds::Silver, ItemKinds::Diamond, ItemKinds::ClubContribute}) Give(RewardSlot{money, 0, 100'000});
    auto& me = Me().Get<RoleInfoBean>();
    me.clubId = 1;
    // The club's own level and the player's copy of it are raised together, for the club shop
    // among the three visited.
    me.clubLv = ClubOf(Me())->lv = 5;
  });
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  Instead waits(SystemGCHandler::waitForNewHeroes, [](auto&) { return true; });  // no news of rewards lies over the buttons
  constexpr int mystery = 1, ofClub = 2, specialPrices = 1;
  for (auto [shop, tab] : {std::pair(UIPanelDefine::CombineShopPanel, mystery),
                           {UIPanelDefine::CombineShopPanel, ofClub},
                           {UIPanelDefine::UITotalShop, specialPrices}}) {
    auto* screen = OpenPanel(shop, tab);
    Run(1);
    int bought = 0;
    for (auto* card : screen->Owner().AllBelow<UIShopItemDetail>()) {
      // Affordability is checked anew for each card, since the purchases before it have spent some
      // of the money.
      if (!card->Owner().Active() || !card->data.press || !RoleDataCenter::Has(card->data.price)) continue;
      TapHastily(*this, card->buyBtn->Owner());
      Run(1);
      // A second purchase that got through would show itself by a message here.
      EXPECT_FALSE(UIPanelManagerGlobal::instance->IsPanelOpen(UIPanelDefine::UILogPanel)) << shop;
      UIPanelManagerGlobal::instance->ClearPanel(false);
      manager->ClosePanel(UIPanelDefine::ShopMulBuy);
      ++bought;
    }
    // Keeps the test from passing on a shop where hardly anything could be tapped.
    EXPECT_GT(bought, 1) << shop;
    manager->ClosePanel(shop);
  }
}

// The client only knows the rank from the player's last visit.
TEST_F(ShopScreens, SayThatThePlayersArenaRankIsTooLowNow) {
  constexpr int forTheBest = 1212;
  ArenaCGMessage::CG_Show_Arena(true);  // whoever is new there is the last
  Run(0.5);
  // Sent directly and not through a card, so that the client's own idea of the rank can't stop it
  // and the server's answer has to be shown.
  MallCGMessage::CG_Buy_Mall(ShopTypes::ARENA_JUNIOR_SHOP, forTheBest, 1, true);
  Touch(*this, "expect Global/UILogPanel " + Get("RankLess"));
}

TEST_F(ShopScreens, TheOpenMysteryShopShowsTheNewDaysOffers) {
  auto* page = OpenPanel(UIPanelDefine::CombineShopPanel, 1)->Owner().Descendant("mysteryPage");
  Run(0.5);
  auto names = [&] {
    std::string all;
    for (auto* card : page->AllBelow<UIShopItemDetail>()) all += card->nameLabel->text;
    return all;
  };
  auto before = names();
  // The clock jumps by 86,400,000 ms, one day, instead of running through it, so the page still
  // shows yesterday's offers when it is first clicked.
  servers.SetTime(SystemDataCenter::Now() + 86'400'000);
  servers.As(player, [] { Give({ItemKinds::Diamond, 0, 10000}); });
  RoleCGMessage::CG_Update_Role(false);
  Run(0.5);
  // Clicks one old offer after another, but only while the names are still the old ones; once new
  // offers stand there, nothing more is bought.
  for (auto* card : page->AllBelow<UIShopItemDetail>())
    if (names() == before) card->OnButtonClick(), Run(1);
  EXPECT_NE(names(), before);
}

TEST_F(ShopScreens, TheFirstFightOfADayOpensTheBlackMarketUntilItsEnd) {
  constexpr double day = 86'400;
  // Called with 1 and then 2, so that the last fight changes on each of the two days. The role
  // must be up to date before the check that brings up the prompt, whose button then opens the
  // shop.
  auto fightAndEnter = [&](int fight) {
    servers.As(player, [&] {
      Me().Get<RoleInfoBean>().lv = 20;
      Me().Get<CampaignState>().lastFight = fight;
    });
    RoleCGMessage::CG_Update_Role(true);
    Run(0.5);
    ShopDataCenter::CheckIsShowBlackMarket();
    manager->TryGetPanel(UIPanelDefine::BlackMarketOpenPromptPanel)->Owner().Tell("OnOpenBlackMarketBtnClick");
    Run(0.5);
  };
  // Recognises the black market by an active card priced in herosoul.
  auto takesSouls = [&] {
    return std::ranges::any_of(manager->TryGetPanel(UIPanelDefine::CombineShopPanel)->Owner().AllBelow<UIShopItemDetail>(),
                               [](auto* card) { return card->Owner().Active() && card->data.price.kind == ItemKinds::herosoul; });
  };
  fightAndEnter(1);
  EXPECT_TRUE(takesSouls());
  manager->ClosePanel(UIPanelDefine::CombineShopPanel);
  Run(day, day / 100);
  fightAndEnter(2);
  EXPECT_TRUE(takesSouls()) << "what was counted yesterday doesn't close today's";
  // Uses a refresh today, so that the end of the day finds an open page with a refresh already
  // counted.
  manager->TryGetPanel(UIPanelDefine::CombineShopPanel)->Owner().Descendant("mysteryPage")->Tell("OnRefreshBtnClick");
  Run(0.5);
  // Both are static so that the replacement below needs no captures and can be stored as a plain
  // function pointer.
  static int refusals = 0;
  static auto* shown = GCMessage::ShowGCMessageError;
  GCMessage::ShowGCMessageError = [](int32_t feedback) {
    bool isRefusal = shown(feedback);
    refusals += isRefusal;
    return isRefusal;
  };
  Run(day, day / 100);
  Run(1);
  // Put back at once, or the counting wrapper would stay in place for later tests.
  GCMessage::ShowGCMessageError = shown;
  EXPECT_EQ(refusals, 0) << "nobody asks a closed market for another free refresh";
  EXPECT_FALSE(takesSouls());
  EXPECT_FALSE(ShopDataCenter::IsBlackMarketOpen());
}

TEST_F(ShopScreens, TurnThePagesOfWhatGoldenLeavesBuy) {
  auto* shop = OpenPanel(UIPanelDefine::GoldenLeafShopPanel);
  Run(0.5);
  auto* page = shop->Owner().GetBelow<UIGoodsTab>();
  // Twelve goods at eight a page make 8 + 4. Each end hides the arrow that would lead beyond it.
  EXPECT_EQ(page->shopItemGrid->Count(), 8);
  EXPECT_FALSE(page->leftBtn->ActiveSelf());
  page->OnRightPageClick();
  EXPECT_EQ(page->shopItemGrid->Count(), 4);
  EXPECT_FALSE(page->rightBtn->ActiveSelf());
  // Dots count from 0, so this is the second page's.
  EXPECT_TRUE(page->dotGrid->GetBaseData<bool>(1));
}

TEST_F(ShopScreens, LetAGuidePointAtTheFirstGood) {
  auto* shop = OpenPanel(UIPanelDefine::UITotalShop);
  Run(0.5);
  shop->Call("SetRewardShopGuideMountpoint");
  Run(0.5);
  auto* point = BeginnersGuideLogic::GetMountPoint(2800001);
  ASSERT_TRUE(point);
  // Compares addresses: the guide must hold the very object of the first cell, not one that looks
  // like it.
  EXPECT_EQ(point->Target(), &shop->Owner().GetBelow<UIGoodsTab>()->shopItemGrid->Cells().at(0)->Owner());
}
