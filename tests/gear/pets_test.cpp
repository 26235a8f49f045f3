#include "servers/gear/pets.h"
#include "gear/pets/ids.h"
#include "gear/pets/pet_data_center.h"
#include "net/system_module.h"
#include "player/ids.h"
#include "servers/game.h"
#include "tests/playing_screens.h"
#include "ui/ids.h"
#include "ui/purse.h"

using PetDataCenter::pet;

static void LackOneWish(int leaves) {  // the pet comes on with the next one
  Give({ItemKinds::NormalItem, 50131, leaves});
  auto& owned = Me().Get<OwnedPet>();
  owned.wishes = owned.Row().thresholdValueOfBlessing - 1;
  owned.wishedAt = Now();
}

// Wishes fill the bar, and the pet comes on once it is full; a coat can be worn and taken off.
TEST_F(PlayingScreens, ThePetGrowsByWishes) {
  servers.As(player, [] {
    Give({ItemKinds::NormalItem, 50131, 100});
    Give({ItemKinds::NormalItem, 50132, 5});
  });
  Run(0.5);
  auto* panel = OpenPanel(UIPanelDefine::PetPanel);
  Run(1);
  ASSERT_EQ(pet->curPetID, 1);
  panel->Call("OnAdvanceClick");
  Run(1);
  EXPECT_GT(pet->openWishValue, 0);
  ASSERT_TRUE(Screen::Save("build/gallery/pet.png"));
  panel->Call("StartAuto");
  auto grown = [&] {
    auto* success = manager->TryGetPanel(UIPanelDefine::PetUpSuccessPanel);
    return success && success->isUIActive();
  };
  for (int i = 0; i < 30 && !grown(); ++i) Run(1);
  ASSERT_TRUE(grown());
  Run(1);
  ASSERT_TRUE(Screen::Save("build/gallery/pet_grown.png"));
  manager->ClosePanel(UIPanelDefine::PetUpSuccessPanel);
  Run(2);  // a star lands, and what is left of the wishes flows in
  EXPECT_EQ(pet->curPetID, 2);
  servers.As(player, [] { EXPECT_EQ(pet->openWishValue, Me().Get<OwnedPet>().wishes); });

  auto* coats = OpenPanel(UIPanelDefine::PetUnrealPanel);
  Run(0.5);
  for (int worn : {0, 101, 0}) {  // unlocked, put on, taken off
    coats->Call("ChangeBeastUnreal");
    Run(0.5);
    EXPECT_EQ(pet->curUnrealID, worn);
  }
  EXPECT_EQ(RoleDataCenter::GetMoneyNum(ItemKinds::NormalItem, 50132), 0);
  ASSERT_TRUE(Screen::Save("build/gallery/pet_coats.png"));

  // Without new ones they are forgotten.
  PetCGMessage::CG_Pet_Up(true);
  Run(1);
  EXPECT_GT(pet->openWishValue, 0);
  PetCGMessage::CG_Show_Pet_Info(true);
  Run(1);
  Playing::Run(2 * 24 * 3600, 3600);
  Run(1);
  EXPECT_EQ(pet->openWishValue, 0);
}
TEST_F(PlayingScreens, APetInACoatIsSeenAtItsOwnStage) {
  auto* details = OpenPanel(UIPanelDefine::RoleGodBeastDetailPanel, RolePet{.petId = 7, .dressId = 101});
  EXPECT_EQ(details->Owner().Descendant("iconAdvance")->Get<Sprite>()->spriteName, "headgrade_02");
}
TEST_F(PlayingScreens, WishesLastAsLongForAPetInACoat) {
  constexpr int coat = 101;
  const_cast<PetTemplateVO&>(*PetTemplateVODataCenter::GetTemplateVO(coat)).cleaningTime = 0;  // as all else about it
  *pet = {.curPetID = 1, .openWishValue = 5, .lastTime = 1000};
  int64_t ends = PetDataCenter::WishEnds();
  pet->curUnrealID = coat;
  EXPECT_EQ(PetDataCenter::WishEnds(), ends);
}
TEST_F(PlayingScreens, APetThatAdvancesAfterItsScreenClosedIsKnown) {
  servers.As(player, [] { LackOneWish(1); });
  auto* panel = OpenPanel(UIPanelDefine::PetPanel);
  Run(1);
  panel->Call("OnAdvanceClick");
  panel->CloseClick();
  Run(1);
  EXPECT_EQ(pet->curPetID, 2);
  EXPECT_GT(pet->openWishValue, 0);  // more than the one that was missing has come
  EXPECT_LT(pet->openWishValue, 28);
}
TEST_F(PlayingScreens, ThePetPanelClosesWithoutAWarningWhileThePetAdvances) {
  constexpr int last = 20;
  servers.As(player, [] {
    Me().Get<OwnedPet>().id = last - 1;
    LackOneWish(5);
  });
  auto* panel = OpenPanel(UIPanelDefine::PetPanel);
  Run(1);
  panel->Call("OnAdvanceClick");
  Run(0.4);
  panel->Call("EnsureQuit");
  Run(1);
  EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::PetPanel));
  EXPECT_EQ(pet->curPetID, last);
}
// Who taps on while the bar still moves wastes no wish, and sees what has become of the pet.
TEST_F(PlayingScreens, HastyTouchesDontHideThatThePetComesOn) {
  constexpr int given = 9;
  servers.As(player, [] { LackOneWish(given); });
  auto* panel = OpenPanel(UIPanelDefine::PetPanel);
  Run(1);
  for (int i = 0; i < 30; ++i) {
    if (!manager->IsPanelOpen(UIPanelDefine::PetUpSuccessPanel)) panel->Call("OnAdvanceClick");
    Run(0.05);
  }
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::PetUpSuccessPanel));
  EXPECT_EQ(RoleDataCenter::GetMoneyNum(ItemKinds::NormalItem, 50131), given - 1);
}
// Even if the server sends other news together with the last wish.
TEST_F(PlayingScreens, AFullWishBarAdvancesThePet) {
  servers.As(player, [] { LackOneWish(1); });
  OpenPanel(UIPanelDefine::PetPanel);
  Run(1);
  servers.As(player, [] { Reply(GC_Pet_Up_Msg{.wishNum = 1}); });
  SystemCGMessage::CG_Sys_GetTime(false);  // whose answer brings it
  Run(2);
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::PetUpSuccessPanel));
}
TEST_F(PlayingScreens, ARefusedWishEndsWishingOnAndCanBeMadeAnew) {
  servers.As(player, [] { Give({ItemKinds::NormalItem, 50131, 10}); });
  auto* panel = OpenPanel(UIPanelDefine::PetPanel);
  Run(1);
  servers.Refuse(1);
  panel->Call("StartAuto");
  Run(1);
  servers.Refuse(0);
  UIPanelManagerGlobal::instance->ClosePanel(UIPanelDefine::UILogPanel);
  Run(1);
  EXPECT_EQ(pet->openWishValue, 0) << "it went on";
  panel->Call("OnAdvanceClick");
  Run(1);
  EXPECT_GT(pet->openWishValue, 0);
}
TEST_F(PlayingScreens, ACoatThatWasPaidForIsKnownThoughTheServerFirstWontTell) {
  servers.As(player, [] { Give({ItemKinds::NormalItem, 50132, 5}); });
  PetCGMessage::CG_Show_Pet_Info(true);
  Run(1);
  servers.Fail("11222", Fault::Hold);
  PetCGMessage::CG_Pet_Unlock_Dress(101, false);
  Run(1);
  servers.Refuse(1);
  servers.LetGo();
  Run(0.5);
  servers.Refuse(0);
  Run(3);
  EXPECT_EQ(std::ranges::count(pet->ownPetUnrealList, 101), 1);
}
