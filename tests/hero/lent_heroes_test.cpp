/*
 * Checks that each new list of lent heroes replaces the one before, and that leaving the session
 * empties it.
 */
#include <gtest/gtest.h>

#include "core/per_player.h"
#include "hero/lent_heroes.h"

using namespace HeroDataCenter;

TEST(LentHeroes, StayForOneBattleAndOnePlayer) {
  auto hero = [](int64_t key, int32_t id) { return Make<HeroAttributeBean>(HeroAttributeBean{.key = key, .heroId = id}); };
  SetHeroHelpList({{.rolekey = 5, .roleName = "Anna", .heroDetailed = hero(1, 10010)}});
  EXPECT_EQ(GetHeroHelpList().at(0).roleName, "Anna");
  // These heroes come without their players, so each entry takes the hero's own key as its
  // rolekey: 8 for the second.
  SetHeroHelpListInWarhighest({hero(7, 10020), hero(8, 10030)});
  ASSERT_EQ(GetHeroHelpList().size(), 2u) << "the battle before is over";
  EXPECT_EQ(GetHeroHelpList()[1].rolekey, 8);
  SetHeroHelpList();
  EXPECT_TRUE(GetHeroHelpList().empty());
  SetHeroHelpList({{.heroDetailed = hero(1, 10010)}});
  Session::Leave();
  EXPECT_TRUE(GetHeroHelpList().empty());
}
