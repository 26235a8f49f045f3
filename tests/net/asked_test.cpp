#include "player/bag_data_center.h"
#include "player/role_messages.h"
#include "pve/dice_tower/dice_tower.h"
#include "tests/playing_screens.h"
#include "tests/touching.h"
#include "ui/ids.h"

// What a refused request leaves behind.
TEST_F(PlayingScreens, ARefusedRequestSaysSo) {
  servers.Refuse(1);
  auto refused = RoleCGMessage::CG_ReFreshname(true);
  EXPECT_TRUE(refused.IsOpen());
  Run(1);
  EXPECT_TRUE(refused.WasRefused());
  servers.Refuse(0);
  auto taken = RoleCGMessage::CG_ReFreshname(true);
  Run(1);
  EXPECT_TRUE(taken.WasTaken());
}

// No screen waits for an answer that has come, whatever it says.
TEST_F(PlayingScreens, ATouchWorksAgainRightAfterItWasRefused) {
  static constexpr int wish = 50131;
  const int dice = ClimbTowerDataCenter::DiceItem();
  servers.As(player, [dice] {
    for (int item : {wish, dice}) Give({ItemKinds::NormalItem, item, 100});
  });
  RoleCGMessage::CG_Update_Role();  // its answer brings them
  Run(0.5);
  struct {
    std::string panel, button;
    int pays;
  } const cases[] = {{"City/PetPanel", "OnAdvanceClick", wish}, {"City/ClimbEntercePanel", "OnDiceClick", dice}};
  for (auto& [panel, button, pays] : cases) {
    SCOPED_TRACE(panel);
    OpenPanel(panel);
    Run(2);
    auto touch = "click " + panel + '/' + button + "\nseconds 2";
    auto held = [&] { return BagDataCenter::GetItemNumByID(pays); };
    auto before = held();
    servers.Refuse(1);
    Touch(*this, touch);
    servers.Refuse(0);
    EXPECT_EQ(held(), before);
    UIPanelManagerGlobal::instance->ClosePanel(UIPanelDefine::UILogPanel);
    Touch(*this, touch);
    EXPECT_LT(held(), before);
    manager->ClosePanel(panel);
  }
}
