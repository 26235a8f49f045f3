/*
 * Throws into the well twice by touch and checks that the two throws bring 700 together, counted
 * in the field gold, and that the offer then reads as dry.
 */
#include "player/role_data_center.h"
#include "social/well/ids.h"
#include "tests/playing_screens.h"
#include "tests/touching.h"

TEST_F(PlayingScreens, TheWellGivesSilverTwiceADay) {
  auto* panel = manager->OpenPanel(UIPanelDefine::WellPanel);
  Run(1);
  auto before = RoleDataCenter::Resources().gold;
  Touch(*this, "click City/WellPanel/Throw\nseconds 1\nclick City/WellPanel/Throw\nseconds 1");
  EXPECT_EQ(RoleDataCenter::Resources().gold, before + 700);
  EXPECT_EQ(panel->Owner().Descendant("offer")->Get<Label>()->text, "Well_Dry");
}
