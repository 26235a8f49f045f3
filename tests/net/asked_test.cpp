#include "pve/tower/infinite_tower.h"
#include "tests/playing_screens.h"
#include "tests/touching.h"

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
