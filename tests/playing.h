#pragma once
#include <gtest/gtest.h>

#include "servers/servers.h"

// A game that is logged in to sample servers of its own, for tests of what a feature asks and is answered:
//
//   TEST_F(Playing, BuysASlotInTheHeroBag) {
//     servers.As(player, [] { Give({ItemKinds::Diamond, 0, 50}); });
//     HeronewCGMessage::CG_Hero_Bag_Dilatation(true);
//     Run(1);
//     EXPECT_EQ(...);
//   }
struct Playing : testing::Test {
  Servers servers{{}};
  int32_t player = 0;  // as servers.As knows it

  void SetUp() override;
  void TearDown() override;
  void LogIn();  // anew, as the same player
  // Steps the game and moves the servers' clock with it. Time stands still while an answer is on its way, unless it is held back.
  void Run(double seconds, double step = 0.1);
  std::string Ask(const std::string& address, bool saveSession = false);  // the text of a web page

 private:
  double began_ = 0;
  std::vector<std::string> account_;
};
