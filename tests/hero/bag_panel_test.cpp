/*
 * Goes through the bag and the screens around it, where things are used, sold, composed or traced
 * to their origin. Most tests give the player something on the server, load the role so that the
 * client knows of it, and then press buttons or use a BagEntry directly. The results are read from
 * BagDataCenter, HeroDataCenter and the open panels after a Run, which leaves time for the
 * answers. Cells picked by a fixed index rely on the things that the test player starts with and
 * on their order in the grid.
 */
#include "hero/bag/bag_panel.h"

#include "core/localization.h"
#include "hero/bag/bag_entry.h"
#include "hero/bag/count_panels.h"
#include "hero/bag/ids.h"
#include "hero/ids.h"
#include "player/equip_refine.h"
#include "player/go_to.h"
#include "player/ids.h"
#include "player/material_origin_panel.h"
#include "player/role_data_center.h"
#include "player/role_messages.h"
#include "scene/ids.h"
#include "servers/game.h"
#include "servers/player/bag.h"
#include "tests/errors.h"
#include "tests/playing_screens.h"
#include "ui/ids.h"
#include "ui/item_icon.h"

namespace {
struct BagScreens : PlayingScreens {};
}  // namespace

TEST_F(BagScreens, SeveralGiftsAreOpenedAtOnce) {
  auto gold = RoleDataCenter::Resources().gold;
  auto* bag = Open<UIBagPanel>(UIPanelDefine::BagPanel);
  Run(0.5);
  // Taken before anything is used: the whole stack will go, so exactly one cell must be missing at
  // the end.
  auto count = bag->bagItemGrid->Count();
  EXPECT_FALSE(bag->leftDetailTab->Owner().Active());
  bag->bagItemGrid->GetItemObjectByDataIndex(4)->Tell("OnClick");
  EXPECT_TRUE(bag->leftDetailTab->Owner().Active());
  bag->leftDetailTab->useButton->OnClick();

  auto* howMany = manager->TryGetPanelCtrl<UIBagBatchUse>(UIPanelDefine::BagBatchUse);
  ASSERT_TRUE(howMany && howMany->isUIActive());
  // Both buttons stop at the limits instead of refusing: ten less gives 1, and ten more than that
  // would be 11 but gives 3, the size of the stack. Three gifts then bring 15000 gold, 5000 each.
  howMany->OnReduceTenClick();
  EXPECT_EQ(howMany->numberInput->value, "1");
  howMany->OnAddTenClick();
  EXPECT_EQ(howMany->numberInput->value, "3") << "all that there are";
  howMany->OnConfirmClick();
  Run(1);
  EXPECT_FALSE(howMany->isUIActive());
  EXPECT_EQ(RoleDataCenter::Resources().gold, gold + 15000);
  EXPECT_EQ(bag->bagItemGrid->Count(), count - 1);
}

TEST_F(BagScreens, AGiftWithAChoiceGivesOneOfItsThings) {
  auto* bag = Open<UIBagPanel>(UIPanelDefine::BagPanel);
  Run(0.5);
  bag->bagItemGrid->GetItemObjectByDataIndex(5)->Tell("OnClick");
  bag->leftDetailTab->useButton->OnClick();
  auto* choice = manager->TryGetPanel(UIPanelDefine::GiftpackageChoose);
  ASSERT_TRUE(choice && choice->isUIActive());
  // Confirming without a choice must keep the window open and the gift unspent.
  choice->Call("OnClickSureBtn");
  Run(1);
  EXPECT_TRUE(choice->isUIActive()) << "nothing has been chosen";
  auto* things = choice->Owner().GetBelow<UISuperGrid>();
  // The second click has to take the mark off the first thing, since only one may be chosen.
  for (int index : {0, 1}) things->GetItemObjectByDataIndex(index)->Tell("OnClick");
  for (int index : {0, 1})
    EXPECT_EQ(things->GetItemObjectByDataIndex(index)->Descendant("checkmark")->ActiveSelf(), index == 1) << index;
  choice->Call("OnClickSureBtn");
  Run(1);
  EXPECT_FALSE(choice->isUIActive());
  EXPECT_EQ(BagDataCenter::GetItemNumByID(50001), 20);
  EXPECT_EQ(BagDataCenter::GetItemNumByID(50002), 12);
  EXPECT_EQ(BagDataCenter::GetItemNumByID(50012), 0);
}

TEST_F(BagScreens, UniversalFragmentsBecomeAHeros) {
  constexpr int sivakka = 10050, universal = 50026;
  servers.As(player, [] {
    // A hero's fragments have the hero's id times 100, so 10050 becomes 1005000. The player starts
    // with one of them and 13 universal ones.
    Give({ItemKinds::HeroDebris, sivakka * 100, 1});
    Give({ItemKinds::NormalItem, universal, 13});
  });
  RoleCGMessage::CG_Loading_Role();
  Run(0.5);
  auto* panel = OpenPanel(UIPanelDefine::UICommonlyFragmentPanel, RewardData{ItemKinds::HeroDebris, sivakka * 100, 30});
  // What must be left of the universal fragments, and what the hero must have, after each press.
  // Ten of 13 leave 3 and make 1 + 10 = 11; one more gives 2 and 12. The next ten finds only 2 and
  // takes those, which makes 14. With none left, neither button may change anything.
  struct {
    const char* button;
    int left, own;
  } exchanges[] = {{"OnExchangeTenClick", 3, 11},
                   {"OnExchangeOnceClick", 2, 12},
                   {"OnExchangeTenClick", 0, 14},
                   {"OnExchangeTenClick", 0, 14},
                   {"OnExchangeOnceClick", 0, 14}};
  for (auto& exchange : exchanges) {
    panel->Call(exchange.button);
    Run(0.5);
    EXPECT_EQ(BagDataCenter::GetItemNumByID(universal), exchange.left);
    EXPECT_EQ(HeroDataCenter::GetHeroDebrisDataByID(sivakka * 100)->heroDebrisServerData.count, exchange.own);
  }
}

// Also heroes whom the player has never had.
TEST_F(BagScreens, HeroesMadeOfFragmentsAreShownAsRewards) {
  constexpr int sivakka = 10050;
  servers.As(player, [] { Give({ItemKinds::HeroDebris, sivakka * 100, 60}); });
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  // The hero must be unknown to the player at first, or the test would miss the case it is for.
  ASSERT_FALSE(HeroDataCenter::GetHeroDataByHeroId(sivakka));
  // The 60 fragments are enough for both heroes asked for here.
  BagEntry(*HeroDataCenter::GetHeroDebrisDataByID(sivakka * 100)).Use(2);
  Run(1);
  EXPECT_EQ(HeroDataCenter::GetHerosByHeroId(sivakka).size(), 2u);
  EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::UIHeroComposePanel));
  // Rewards appear in the global panel manager, not in the one that holds the game's other
  // screens. Two equal heroes share one icon with the number 2.
  auto* rewards = UIPanelManagerGlobal::instance->TryGetPanel(UIPanelDefine::CommonRewardPanel);
  ASSERT_TRUE(rewards && rewards->isUIActive());
  auto icons = rewards->Owner().AllBelow<UIIconCtrl>();
  EXPECT_TRUE(std::ranges::any_of(icons, [](auto* icon) { return icon->Owner().Active() && icon->lblNumber->text == "2"; }));
}

TEST_F(BagScreens, FragmentsOfACampBringOneOfItsHeroes) {
  constexpr int stray = 9001000;
  servers.As(player, [] { Give({ItemKinds::HeroDebrisNotSingle, stray, 25}); });
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  // Which hero comes isn't settled beforehand, so the test counts all those of the camp instead of
  // looking for a certain one.
  auto ofCamp = [] {
    return std::ranges::count_if(HeroDataCenter::GetAllHero(), [](auto& hero) { return hero->heroTmpl->campType == 1; });
  };
  auto before = ofCamp();
  BagEntry entry(*HeroDataCenter::GetHeroDebrisDataByID(stray));
  EXPECT_EQ(entry.thing.kind, ItemKinds::HeroDebrisNotSingle);
  entry.Use();
  Run(1);
  EXPECT_EQ(ofCamp(), before + 1);
  // One hero costs 20 of the 25 fragments.
  EXPECT_EQ(HeroDataCenter::GetHeroDebrisCountByID(stray), 5);
}

TEST_F(BagScreens, NotEverythingIsUsedOnTheSpot) {
  constexpr int letter = 50001, dew = 50133, ofTheGrown = 51303;
  servers.As(player, [] {
    for (int id : {dew, ofTheGrown}) Give({ItemKinds::GoodieBag, id, 1});
  });
  RoleCGMessage::CG_Loading_Role(true);
  auto* bag = Open<UIBagPanel>(UIPanelDefine::BagPanel);
  Run(0.5);
  // Finds the cell by the thing's id, as its place depends on what else is in the bag. Every cell
  // must be a UIBagItemDetail, because the cast isn't checked. A failed ASSERT_NE leaves only this
  // lambda, and the test goes on.
  auto touch = [&](int id) {
    auto cells = bag->bagItemGrid->Cells();
    auto cell = std::ranges::find(cells, id, [](auto* one) { return dynamic_cast<UIBagItemDetail*>(one)->data.thing.id; });
    ASSERT_NE(cell, cells.end()) << id;
    (*cell)->Owner().Tell("OnClick");
  };
  touch(ofTheGrown);
  // This gift doesn't perish, so no remaining time is shown, unlike for the dew below.
  EXPECT_FALSE(bag->leftDetailTab->timeRemain->Owner().Active());
  bag->leftDetailTab->useButton->OnClick();
  Run(0.5);
  EXPECT_EQ(BagDataCenter::GetItemNumByID(ofTheGrown), 1) << "the player is too young";
  touch(dew);
  EXPECT_TRUE(bag->leftDetailTab->timeRemain->Owner().Active()) << "it won't last";
  EXPECT_TRUE(bag->leftDetailTab->useButton->interactable);
  touch(letter);
  // Using the letter spends nothing by itself; it leads to the screen where letters are spent.
  bag->leftDetailTab->useButton->OnClick();
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::RecruitPanel));
}

TEST_F(BagScreens, ASkinIsUnpackedOnce) {
  constexpr int redBanner = 50040;
  servers.As(player, [] { Give({ItemKinds::NormalItem, redBanner, 2}); });
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  // The first use takes one of the two. The second must leave the other alone, as the player has
  // the skin by then. It also needs that remaining one, since the result of GetItemByID is
  // dereferenced.
  for (int time : {1, 2}) {
    BagEntry(*BagDataCenter::GetItemByID(redBanner)).Use();
    Run(1);
    EXPECT_EQ(BagDataCenter::GetItemNumByID(redBanner), 1) << "after the use " << time;
  }
}

TEST_F(BagScreens, EachStackOfPerishableItemsExpiresByItself) {
  constexpr int dew = 50133;
  servers.As(player, [] {
    // Given one by one, as each gift keeps its own time of receipt and mustn't be merged with the
    // earlier one.
    for (int i = 0; i < 2; ++i) Give({ItemKinds::GoodieBag, dew, 1});
  });
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  auto stacks = BagDataCenter::GetItemByType(ItemKinds::GoodieBag);
  std::erase_if(stacks, [](auto& stack) { return stack->itemBagInfo.itemId != dew; });
  ASSERT_EQ(stacks.size(), 2U) << "the new one lasts longer than the old one";
  // The later stack is used on purpose. Comparing the keys afterwards shows that the server took
  // from the stack it was told and not simply from the first with this id.
  BagEntry(*stacks[1]).Use();
  Run(0.5);
  ASSERT_EQ(BagDataCenter::GetItemNumByID(dew), 1);
  EXPECT_EQ(BagDataCenter::GetItemByID(dew)->Key(), stacks[0]->Key());

  auto* bag = Open<UIBagPanel>(UIPanelDefine::BagPanel);
  // Waits before looking, so that the grid can take in the latest data. A missing cell throws,
  // because it would otherwise pass for one without a dot.
  auto hasDot = [&] {
    Run(0.5);
    for (auto* cell : bag->bagItemGrid->Cells())
      if (auto* item = dynamic_cast<UIBagItemDetail*>(cell); item->data.thing.id == dew) return item->redPointObj->ActiveSelf();
    throw std::runtime_error("it isn't in the bag");
  };
  EXPECT_TRUE(hasDot());
  servers.As(player, [] {
    // Times of receipt are in milliseconds, so this moves them back by two days, 172,800,000,
    // which is more than the dew lasts.
    for (auto& stack : Me().Get<OwnedItems>().items)
      if (stack.itemId == dew) stack.getTime -= 2 * 24 * 3'600'000;
  });
  RoleCGMessage::CG_Loading_Role(true);
  EXPECT_FALSE(hasDot()) << "nobody can open it any more";
}

TEST_F(BagScreens, TellsWhereToGetThings) {
  auto* origin = Open<MaterialOriginPanel>(UIPanelDefine::MaterialOriginPanel, Args::Of(50005, ItemKinds::NormalItem));
  Run(0.5);
  ASSERT_EQ(origin->ways->Count(), 2);
  // Gets the row anew at each call, by its place in the list.
  auto way = [&](int index) { return origin->ways->GetItemObjectByDataIndex(index)->Get<MaterialOriginListItem>(); };
  EXPECT_TRUE(way(0)->goToBtn->Owner().Active());
  EXPECT_FALSE(way(1)->goToBtn->Owner().Active()) << "a wave that the player hasn't reached";
  EXPECT_FALSE(way(1)->openCondition->text.empty());
  // The way leads to the shop and must also close this screen behind it.
  way(0)->goToBtn->OnClick();
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::UITotalShop));
  EXPECT_FALSE(origin->isUIActive());
}

// A level's record is asked for once somebody wants to see it.
TEST_F(BagScreens, TellsHowOftenAWaveCanStillBeFoughtToday) {
  constexpr int item = 50012, wave = 10101;
  // A row made for this test, with a single way, so that the wave is sure to be at index 0
  // whatever the tables say.
  obtainTemplateVO row;
  row.ways[0] = {.obtainType = "Obtain_Campaign", .goTo = Str(UIPanelDefine::UIFbLevelPanel, ',', wave)};
  obtainTemplateVODataCenter::AddTemplateVO(obtainTemplateVO::KeyOf(ItemKinds::NormalItem, item), row);
  // Must come before the screen opens. The row is then first drawn without the record, and has to
  // show the remaining times by itself once LetGo brings the answer.
  servers.Fail("13607", Fault::Hold);  // it takes a while
  auto* origin = Open<MaterialOriginPanel>(UIPanelDefine::MaterialOriginPanel, Args::Of(item, ItemKinds::NormalItem));
  Run(0.5);
  servers.LetGo();
  Run(0.5);
  auto* way = origin->ways->GetItemObjectByDataIndex(0)->Get<MaterialOriginListItem>();
  EXPECT_TRUE(way->instancePlayTimes->Owner().Active());
}

// Elite waves open by normal ones, nightmares only by elite ones that were won.
TEST_F(BagScreens, LeadsToNoNightmareThatIsStillClosed) {
  constexpr int item = 50009;
  obtainTemplateVO row;
  for (int i = 0; int wave : {10161, 10261, 10251})
    row.ways[i++] = {.obtainType = "Obtain_Campaign", .goTo = Str(UIPanelDefine::UIFbLevelPanel, ',', wave)};
  obtainTemplateVODataCenter::AddTemplateVO(obtainTemplateVO::KeyOf(ItemKinds::NormalItem, item), row);
  // Written straight into the client's role, so no loading may follow before the screen has read
  // it.
  auto& war = RoleDataCenter::role->roleInfoData.roleWarBean;
  // This value lies above all three waves, so judging by it alone would open them all. With 10161
  // as the hardest, nightmare 10161 leads on and 10261 doesn't. The elite wave 10251 still does,
  // though its number is higher than 10161, since that limit isn't meant for it.
  war.maxWaveEssence = 10351;
  war.maxHardWave = 10161;
  auto* origin = Open<MaterialOriginPanel>(UIPanelDefine::MaterialOriginPanel, Args::Of(item, ItemKinds::NormalItem));
  Run(0.5);
  std::vector<bool> leads;
  for (int i = 0; i < origin->ways->Count(); ++i)
    leads.push_back(origin->ways->GetItemObjectByDataIndex(i)->Get<MaterialOriginListItem>()->goToBtn->Owner().Active());
  // The inner parentheses keep the commas in the braces from splitting the macro's arguments.
  EXPECT_EQ(leads, (std::vector{true, false, true}));
}

TEST_F(BagScreens, SellingAStackAlsoSellsTheItemsThatWereAddedToItMeanwhile) {
  auto* bag = Open<UIBagPanel>(UIPanelDefine::BagPanel);
  Run(0.5);
  // From here on a click on a cell marks it for sale instead of showing its details.
  bag->onSellClick();
  auto* purses = bag->bagItemGrid->GetItemObjectByDataIndex(4);
  int id = purses->Get<UIBagItemDetail>()->data.thing.id;
  purses->Tell("OnClick");
  // Two more arrive between the marking and the confirmation. A count remembered from the click
  // would leave them in the bag.
  servers.As(player, [id] { Give({ItemKinds::NormalItem, id, 2}); });
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  bag->OnSellConfirmClick();
  Run(0.5);
  EXPECT_EQ(BagDataCenter::GetItemNumByID(id), 0) << "those that came meanwhile go too";
}

TEST_F(BagScreens, EquipmentIsSoldAndComposed) {
  auto* bag = Open<UIBagPanel>(UIPanelDefine::BagPanel);
  Run(0.5);
  // The places of the tabs, as SelectTab takes them.
  enum { Equipment = 2, Parts = 3 };
  bag->tabs->SelectTab(Equipment);
  ASSERT_EQ(bag->bagItemGrid->Count(), 1);
  // Raises the piece on the server, so the open bag has to learn its new level from the answer.
  // The first piece that no hero wears is also the only one in the grid.
  EquipCGMessage::CG_Streng_Equip(BagDataCenter::GetEquipsNotInHero()[0]->equipBagInfo.key, true);  // which doesn't keep it
  Run(0.5);
  // Read after the strengthening, so that nothing but the sale counts towards the 100.
  auto gold = RoleDataCenter::Resources().gold;
  auto* piece = bag->bagItemGrid->GetItemObjectByDataIndex(0);
  EXPECT_EQ(piece->Get<UIBagItemDetail>()->artifactLv->text, "Lv.1") << "he sees what he sells";
  piece->Tell("OnClick");
  bag->leftDetailTab->sellButton->OnClick();
  manager->TryGetPanelCtrl<UIBagMulSell>(UIPanelDefine::BagMulSell)->OnConfirmClick();
  Run(1);
  EXPECT_EQ(bag->bagItemGrid->Count(), 0);
  EXPECT_EQ(RoleDataCenter::Resources().gold, gold + 100);
  bag->emptyObj->Get<UIEmptyGoToCtrl>()->ClickGoToBtn();  // nothing is left, but traders have some
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::UITotalShop));

  // There are 12 parts and a piece takes 10, hence the green label and a button that works.
  bag->tabs->SelectTab(Parts);
  bag->bagItemGrid->GetItemObjectByDataIndex(0)->Tell("OnClick");
  EXPECT_EQ(bag->fragmentDetailTab->synthesisLabel->text, "[00ff00]12/10[-]");
  bag->fragmentDetailTab->button->OnClick();
  Run(1);
  EXPECT_EQ(BagDataCenter::GetEquipNumById(60011), 1);
  EXPECT_TRUE(UIPanelManagerGlobal::instance->IsPanelOpen(UIPanelDefine::UIEquipDetailPanel)) << "the player sees what was made";
  bag->tabs->SelectTab(Equipment);
  EXPECT_EQ(bag->bagItemGrid->Count(), 1);
  // The new piece is still owned, but the lowest grade filters it out, so the grid is empty
  // although the tab had one a moment ago.
  bag->OnBottomTabClick(0);
  bag->gradeTabs->OnTabSelected(0);
  EXPECT_EQ(bag->bagItemGrid->Count(), 0) << "it is of a better quality";
}

TEST_F(BagScreens, WhatGoesBadWhileItIsReadSaysSo) {
  constexpr int dew = 50133;
  servers.As(player, [] {
    Give({ItemKinds::GoodieBag, dew, 1});
    // Leaves the dew five seconds of its day: 86,400,000 - 5,000 milliseconds are already over.
    for (auto& stack : Me().Get<OwnedItems>().items)
      if (stack.itemId == dew) stack.getTime -= 24 * 3'600'000 - 5000;
  });
  RoleCGMessage::CG_Loading_Role(true);
  auto* bag = Open<UIBagPanel>(UIPanelDefine::BagPanel);
  Run(0.5);
  auto cells = bag->bagItemGrid->Cells();
  auto cell = std::ranges::find(cells, dew, [](auto* one) { return dynamic_cast<UIBagItemDetail*>(one)->data.thing.id; });
  ASSERT_NE(cell, cells.end());
  (*cell)->Owner().Tell("OnClick");
  auto& detail = *bag->leftDetailTab;
  EXPECT_TRUE(detail.useButton->interactable);
  // Six seconds outlast the five that were left. The role isn't loaded again, so the open details
  // and the cell's dot must notice the end by themselves.
  Run(6);
  EXPECT_TRUE(detail.Owner().Active());
  EXPECT_EQ(detail.timeRemain->text, NorvikLocalization::Get("ID_General_Item_TimeOut"));
  EXPECT_FALSE(detail.useButton->interactable);
  EXPECT_FALSE(dynamic_cast<UIBagItemDetail*>(*cell)->redPointObj->ActiveSelf());
}

TEST_F(BagScreens, ThingsThatTheTablesDontKnowAreEmptyPlaces) {
  constexpr int item = 777777, fragments = 7777700;
  // Both errors are announced before the role is loaded, since they may come up as soon as the
  // client looks up the things.
  ExpectError("Id=777777 isn't found in ItemTemplateVO");
  ExpectError("Id=7777700 isn't found in EquipTemplateVO");
  servers.As(player, [] {
    auto& owned = Me().Get<OwnedItems>();
    // Put into the lists directly, since these ids have no row that Give could go by. Each takes
    // the next key, so that it can't clash with another thing's.
    owned.items.push_back({.key = ++owned.lastKey, .itemId = item, .count = 3});
    owned.fragments.push_back({.key = ++owned.lastKey, .itemId = fragments, .count = 3});
  });
  RoleCGMessage::CG_Loading_Role(true);
  auto* bag = Open<UIBagPanel>(UIPanelDefine::BagPanel);
  // Items are under tab 0 and fragments under tab 3. The unknown thing must be the last cell of
  // its tab, keep its id but show no number, and open no details when clicked.
  for (auto [tab, id] : {std::pair(0, item), std::pair(3, fragments)}) {
    bag->tabs->SelectTab(tab);
    Run(0.5);
    auto* last = dynamic_cast<UIBagItemDetail*>(bag->bagItemGrid->Cells().back());
    EXPECT_EQ(last->data.thing.id, id);
    EXPECT_FALSE(last->iconCtrl->lblNumber->Owner().Active());
    last->Owner().Tell("OnClick");
    EXPECT_FALSE(bag->leftDetailTab->Owner().Active() || bag->fragmentDetailTab->Owner().Active());
  }
}
