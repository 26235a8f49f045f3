/*
 * Plays the altar where heroes, fragments and gear are turned back into what they cost. A test
 * sets up the server's state inside servers.As, loads the role again or takes the news so that the
 * client follows, then selects a tab, chooses cells by key and presses the button. Resets of
 * heroes take effect at once, while dismissals and rebirths first show a result panel that has to
 * be confirmed. Requests are answered while Run lets time pass, so amounts are noted before a
 * request and compared after a Run.
 */
#include "gear/retrieve/ids.h"
#include "gear/retrieve/retrieve_panel.h"
#include "hero/bag/count_panels.h"
#include "hero/hero_data_center.h"
#include "net/system_module.h"
#include "player/equip_refine.h"
#include "player/granted_rewards.h"
#include "player/role_data_center.h"
#include "servers/game.h"
#include "servers/hero/heroes.h"
#include "servers/player/bag.h"
#include "tests/instead.h"
#include "tests/playing_screens.h"
#include "tests/touching.h"
#include "ui/ids.h"
#include "ui/purse.h"

using namespace HeroDataCenter;

namespace {
// These values go to SelectTab as they are, so their order has to match that of the altar's tabs.
enum Ways { Reset, SplitHeroes, SplitFragments, RebirthHero, SplitGear, RebirthGear };
struct Retrieving : PlayingScreens {
  UIRetrievePanel* altar = nullptr;
  // Changes hero 1 on the server's side and then loads the role again, because the client keeps
  // its own copy and would go on showing the old hero.
  void ChangeHero(auto change) {
    servers.As(player, [&] {
      auto& hero = Me().Get<OwnedHeroes>().Find(1);
      change(hero);
      UpdateHero(hero);
    });
    RoleCGMessage::CG_Loading_Role(true);
    Run(0.5);
  }
  void SetUp() override {
    PlayingScreens::SetUp();
    // Level 4 gives hero 1 something to return. It is set before the altar opens, so the grid is
    // filled with it from the start.
    ChangeHero([](auto& hero) { hero.lv = 4; });
    altar = Open<UIRetrievePanel>(UIPanelDefine::UIRetrievePanel);
    Run(0.2);
  }
  // Goes through the handler for a touched cell, so the altar may still refuse the choice. A key
  // without a cell fails the test, but FAIL leaves only this method and the caller runs on.
  void Choose(int64_t key) {
    for (auto* cell : altar->grid->Cells())
      if (auto* item = dynamic_cast<UIChooseEquipItem*>(cell); item->data.key == key) return altar->OnItemCheckClick(item);
    FAIL() << "it can't be chosen";
  }
  // The panel can still be found after it was closed, so a test that wants to know whether it is
  // showing must ask isUIActive too.
  UIRetrieveResultPanel* Result() {
    return manager->TryGetPanelCtrl<UIRetrieveResultPanel>(UIPanelDefine::UIRetrieveResultPanel);
  }
  // Does it, and agrees to what that brings.
  void DoAndConfirm() {
    // The assertion below returns from this helper only. A test that calls it goes on even when no
    // result came up.
    altar->OnDoBtnClick();
    Run(0.5);
    ASSERT_TRUE(Result());
    Result()->OnConfirmClick();
    Run(0.5);
  }
};
}  // namespace

TEST_F(Retrieving, AHeroWhoIsResetGivesBackWhatItsLevelsCost) {
  auto items = BagDataCenter::GetItemNumByID(50004);
  auto diamonds = RoleDataCenter::Resources().diamond;
  EXPECT_EQ(altar->grid->Count(), 1) << "only who has grown";
  Choose(1);
  altar->OnDoBtnClick();
  Run(0.5);
  EXPECT_EQ(GetHeroDataByHeroKey(1)->heroServerData->lv, 1);
  // From level 4 down to 1 there are three steps, which had cost 5, 7 and 9, so 21 come back. The
  // reset itself takes the 50 diamonds.
  EXPECT_EQ(BagDataCenter::GetItemNumByID(50004), items + 5 + 7 + 9);
  EXPECT_EQ(RoleDataCenter::Resources().diamond, diamonds - 50);
}

TEST_F(Retrieving, HeroesCanBeDismissedButOneStays) {
  altar->tabCtrl->SelectTab(SplitHeroes);
  Run(0.2);
  // Hero 1 is touched last, so it is the one refused: of three heroes two can be chosen, and the
  // third touch leaves the label at 2.
  for (int64_t key : {2, 3, 1}) Choose(key);
  EXPECT_EQ(altar->countLabel->text, "2 / 6") << "one stays";
  altar->OnDoBtnClick();
  Run(0.5);
  ASSERT_TRUE(Result() && Result()->isUIActive());
  EXPECT_FALSE(Result()->awardGrid->Cells().empty());
  EXPECT_EQ(GetAllHero().size(), 3) << "so far it is only shown";
  Result()->OnConfirmClick();
  Run(0.5);
  EXPECT_EQ(GetAllHero().size(), 1);
  EXPECT_FALSE(Result()->isUIActive());
  EXPECT_EQ(altar->countLabel->text, "0 / 6");
}

TEST_F(Retrieving, AHeroInTheLineUpCanBeResetButNotReborn) {
  for (auto& [way, chosen] : std::initializer_list<std::pair<Ways, const char*>>{{RebirthHero, "0 / 1"}, {Reset, "1 / 1"}}) {
    altar->tabCtrl->SelectTab(way);
    Run(0.2);
    Choose(1);
    EXPECT_EQ(altar->countLabel->text, chosen);
  }
}

TEST_F(Retrieving, AStationedHeroCanBeResetAndDismissed) {
  ChangeHero([](auto& hero) { hero.stationedWaveId = 10161; });
  // Reset has to come last: the button pressed after the loop acts on the tab that is then open,
  // and level 1 is what a reset leaves.
  for (auto& [way, chosen] : std::initializer_list<std::pair<Ways, const char*>>{{SplitHeroes, "1 / 6"}, {Reset, "1 / 1"}}) {
    altar->tabCtrl->SelectTab(way);
    Run(0.2);
    Choose(1);
    EXPECT_EQ(altar->countLabel->text, chosen);
  }
  altar->OnDoBtnClick();
  Run(0.5);
  EXPECT_EQ(GetHeroDataByHeroKey(1)->heroServerData->lv, 1);
}

TEST_F(Retrieving, ALockedHeroCanBeRebornUnlessHeStandsGuard) {
  int64_t key = 0, guard = 0;
  servers.As(player, [&] {
    // A hero in the line-up can't be reborn, so its places are taken before the two heroes under
    // test arrive.
    for (int i = 0; i < 5; ++i) GrantHero(10010).lv = 10;  // who fill the line-up
    // Both get the same level and lock and differ in the station alone, so nothing else can
    // explain why one is refused. The address tells which of the two is being made.
    for (auto* one : {&key, &guard}) {
      auto& hero = GrantHero(10010);
      hero.lv = 4;
      hero.lockHero = 1;
      if (one == &guard) hero.stationedWaveId = 1;
      *one = hero.key;
    }
  });
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  altar->tabCtrl->SelectTab(RebirthHero);
  Run(0.2);
  Choose(guard);
  EXPECT_EQ(altar->countLabel->text, "0 / 1");
  // The altar picks by itself here. The level checked at the end shows that it took the locked
  // hero and passed over the guard.
  altar->OnAddBtnClick();
  EXPECT_EQ(altar->countLabel->text, "1 / 1") << "one touch chooses him too";
  DoAndConfirm();
  EXPECT_EQ(GetHeroDataByHeroKey(key)->heroServerData->lv, 1);
}

TEST_F(Retrieving, NotAllHeroesOfTheShownCampCanBeChosen) {
  altar->tabCtrl->SelectTab(SplitHeroes);
  int camp = GetHeroDataByHeroKey(2)->heroTmpl->campType;
  altar->OnCampTypeSelect(camp);
  Run(0.2);
  // Counted after the camp has narrowed the grid, so the expectation follows the heroes at hand:
  // with two shown, the second touch is refused and the label reads 1 / 6.
  auto left = altar->grid->Count();
  for (auto& hero : GetHeroData(camp)) Choose(hero->heroServerData->key);
  EXPECT_EQ(altar->countLabel->text, Str(left - 1, " / 6"));
}

TEST_F(Retrieving, SomeOfAHerosFragmentsAreGiven) {
  int id = heroes->heroDebrisDataList.at(0)->heroDebrisServerData.heroFragmentId;
  servers.As(player, [id] { Give({ItemKinds::HeroDebris, id, 20}); });
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  altar->tabCtrl->SelectTab(SplitFragments);
  Run(0.2);
  // Looked up after the role was loaded again, so that the count includes the 20 fragments just
  // given.
  auto& stack = *heroes->heroDebrisDataList.at(0);
  int count = stack.heroDebrisServerData.count;
  auto souls = RoleDataCenter::GetMoneyNum(ItemKinds::herosoul);
  Choose(stack.Key());
  auto* howMany = manager->TryGetPanelCtrl<UICountPanel>(UIPanelDefine::UIRetrieveBatchUse);
  ASSERT_TRUE(howMany && howMany->isUIActive());
  // The count starts at one, so two touches make three. Those three fragments still fill a single
  // one of the six places.
  howMany->OnAddClick();
  howMany->OnAddClick();
  howMany->OnConfirmClick();
  EXPECT_EQ(altar->countLabel->text, "1 / 6");
  altar->OnDoBtnClick();
  Run(0.5);
  Instead waits(SystemGCHandler::waitForNewHeroes, [](auto&) { return true; });  // no news of rewards lies over the button
  TapHastily(*this, Result()->btnConfirm->Owner());
  Run(0.5);
  EXPECT_EQ(GetHeroDebrisCountByID(id), count - 3);
  EXPECT_EQ(RoleDataCenter::GetMoneyNum(ItemKinds::herosoul), souls + 3) << "a thirtieth of the hero's for each";
  EXPECT_EQ(altar->herosoulLabel->text, std::to_string(souls + 3));
}

TEST_F(Retrieving, TheAltarShowsWhatComesWhileItIsOpen) {
  // The role isn't loaded again here: the open altar has to follow the server's news by itself.
  auto bring = [this](const RewardSlot& what) {
    servers.As(player, [=] { Give(what); });
    TakeNews();
  };
  altar->tabCtrl->SelectTab(SplitFragments);
  Run(1);
  auto stacks = altar->grid->Count();
  bring({ItemKinds::HeroDebris, 1006000, 5});
  EXPECT_EQ(altar->grid->Count(), stacks + 1);
  altar->tabCtrl->SelectTab(SplitGear);
  // The same label shows hero souls on the fragments' tab and essence on this one, so the tab must
  // be changed before the essence arrives.
  bring({ItemKinds::Essence, 0, 30});
  EXPECT_EQ(altar->herosoulLabel->text, std::to_string(RoleDataCenter::Resources().essence));
}

TEST_F(Retrieving, WornGearStaysAndPreciousGearTakesASecondYes) {
  altar->tabCtrl->SelectTab(SplitGear);
  Run(0.2);
  Choose(7);
  altar->OnDoBtnClick();
  Run(0.5);
  ASSERT_TRUE(Result());
  auto essence = RoleDataCenter::Resources().essence;
  EXPECT_TRUE(Result()->btnConfirm->interactable);
  Result()->OnConfirmClick();
  Run(0.5);
  EXPECT_TRUE(BagDataCenter::GetEquipsInBag().empty());
  EXPECT_EQ(RoleDataCenter::Resources().essence, essence + 10);
  EXPECT_EQ(altar->herosoulLabel->text, std::to_string(essence + 10));

  // This piece is only described to the panel and needn't be owned, as nothing is confirmed. Its
  // grade of 5 keeps the button off until the toggle is set, while piece 7 could be confirmed at
  // once.
  std::vector<ItemInfo> precious{{.key = 9, .itemType = ItemKinds::EquipmentAndDebris, .itemId = 60011, .count = 1, .grade = 5}};
  OpenPanel(UIPanelDefine::UIRetrieveResultPanel, "", ERetrieveType::Split, ERetrieveItemType::Equip, precious, 0);
  EXPECT_FALSE(Result()->btnConfirm->interactable);
  Result()->OnToggle(true);
  EXPECT_TRUE(Result()->btnConfirm->interactable);
}

TEST_F(Retrieving, APieceThatBeginsAnewGivesBackItsRefiningStones) {
  // It is static because the lambda below captures nothing, yet operator[] binds a reference to
  // it.
  static constexpr int64_t piece = 7;
  constexpr int stone = 50006;
  servers.As(player, [] {
    auto& refined = Me().Get<OwnedItems>().refined[piece];
    // Nine refinings are recorded, and one stone for each is expected back at the end.
    refined.equipCurSuccinct = {.key = piece, .succinctTimes = 9};
    refined.equipFinishSuccinct = {.key = piece, .curValue1 = 5};
  });
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  altar->tabCtrl->SelectTab(RebirthGear);
  Run(0.2);
  auto stones = BagDataCenter::GetItemNumByID(stone);
  Choose(piece);
  altar->OnDoBtnClick();
  Run(0.5);
  ASSERT_TRUE(Result());
  EXPECT_EQ(Result()->awardGrid->Cells().size(), 1u);
  Result()->OnConfirmClick();
  Run(0.5);
  EXPECT_EQ(BagDataCenter::GetItemNumByID(stone), stones + 9);
  EXPECT_EQ(altar->grid->Count(), 0) << "nothing is left to give back";
}

TEST_F(Retrieving, TheMaterialThatReplacedACopyComesBackInsteadOfTheCopy) {
  constexpr int kind = 60021, crystal = 50007;
  int64_t piece = 0;
  servers.As(player, [&] {
    Me().Get<RoleInfoBean>().lv = 40;
    for (auto& thing : {RewardSlot{ItemKinds::EquipmentAndDebris, kind, 1},
                        {ItemKinds::NormalItem, 50006, 20},
                        {ItemKinds::NormalItem, crystal, 5}})
      Give(thing);
    auto& owned = Me().Get<OwnedItems>();
    // Relies on a new piece being appended to the list, so the one just given is the last.
    piece = owned.equips.back().key;
    constexpr int32_t full = 1000;
    // All four values are full, so that the piece can be promoted at once. With no second copy in
    // the bag, the promotion takes the five crystals.
    owned.refined[piece].equipFinishSuccinct = {
        .key = piece, .curValue1 = full, .curValue2 = full, .curValue3 = full, .curValue4 = full};
  });
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  auto crystals = BagDataCenter::GetItemNumByID(crystal);
  EquipCGMessage::CG_SuccinctPromotion_Equip(piece, false);
  Run(0.5);
  // Without this the test could pass for nothing: had the promotion failed, the crystals would be
  // unspent and the last comparison would hold anyway.
  ASSERT_EQ(BagDataCenter::GetEquipRefineLev(piece), 1);
  EXPECT_EQ(BagDataCenter::GetItemNumByID(crystal), crystals - 5);
  altar->tabCtrl->SelectTab(RebirthGear);
  Run(0.2);
  Choose(piece);
  DoAndConfirm();
  EXPECT_EQ(BagDataCenter::GetItemNumByID(crystal), crystals);
  EXPECT_EQ(BagDataCenter::GetEquipNumByIdNotInHero(kind), 1);
}

TEST_F(Retrieving, ARaisedPieceGivesBackNoMoreThanItsLevelsHaveCost) {
  constexpr int64_t piece = 7;
  servers.As(player, [] {
    auto& role = Me().Get<RoleInfoBean>();
    role.lv = 40;
    role.vipLv = 5;  // luck brings some levels for nothing
    Give({ItemKinds::Silver, 0, 1'000'000});
  });
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  // Noted before the first level is paid for, so equality at the end means that exactly the silver
  // spent came back.
  auto silver = RoleDataCenter::Resources().gold;
  for (int i = 0; i < 5; ++i) EquipCGMessage::CG_QuickStreng_Equip(piece, false);
  Run(0.5);
  // Levels that cost nothing are what the test is about. A refund reckoned from the level alone
  // would pay for them too and leave more silver than before.
  ASSERT_GT(BagDataCenter::GetEquipByKey(piece)->equipBagInfo.lv, 25) << "by luck";
  altar->tabCtrl->SelectTab(SplitGear);
  Run(0.2);
  Choose(piece);
  DoAndConfirm();
  EXPECT_EQ(RoleDataCenter::Resources().gold, silver);
}
