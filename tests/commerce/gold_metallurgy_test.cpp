/*
 * Exchanges for gold are made twice over, first by bare requests and then through the panel, and
 * the gold and diamonds held by the client are compared before and after. The expected yields come
 * from GoldOf, which depends on role level and VIP level. Requests need time to be answered, so a
 * Run or a script's seconds stand between asking and comparing.
 */
#include "commerce/metallurgy/gold_metallurgy.h"

#include "core/text.h"
#include "guidance/red_point_messages.h"
#include "player/role_data_center.h"
#include "servers/game.h"
#include "staticdata/static_data_center.h"
#include "tests/playing_screens.h"
#include "tests/touching.h"
#include "ui/ids.h"
#include "ui/purse.h"
#include "ui/red_points.h"

// Free gold comes back after some hours; the other kinds cost diamonds, three times a day.
TEST_F(PlayingScreens, GoldIsFreeEveryFewHoursAndElseCostsDiamonds) {
  auto gold = [] { return RoleDataCenter::GetMoneyNum(ItemKinds::Silver); };
  // Gives the gain and not the balance, so a refused exchange shows as 0.
  auto take = [&](int type) {
    int64_t before = gold();
    GoldmetallurgyCGMessage::CG_Receive_Goldmetallurgy(type, true);
    Run(0.5);
    return gold() - before;
  };
  auto amounts = GoldOf(RoleDataCenter::Info().lv, 0);
  EXPECT_EQ(take(GoldmetallurgyCGMessage::Free), amounts[0]);
  EXPECT_EQ(take(GoldmetallurgyCGMessage::Free), 0);
  int64_t diamonds = RoleDataCenter::GetMoneyNum(ItemKinds::Diamond);
  for (int i = 0; i < 3; ++i) EXPECT_EQ(take(GoldmetallurgyCGMessage::First), amounts[1]);
  EXPECT_EQ(take(GoldmetallurgyCGMessage::First), 0);
  // The fourth request brought nothing and must cost nothing either: 60 diamonds are gone, not 80.
  EXPECT_EQ(RoleDataCenter::GetMoneyNum(ItemKinds::Diamond), diamonds - 3 * 20);
  // Multiplying first matters with whole numbers: 1000 gives 1020, while 102 / 100 alone would be
  // 1 and lose the bonus.
  EXPECT_EQ(GoldOf(1, 1)[0], GoldOf(1, 0)[0] * 102 / 100);

  auto isMarked = [] { return RedPointManager::HasServerPoints("GOLDMETALLURGY"); };
  EXPECT_FALSE(isMarked());
  Run(8 * 3600, 60);
  RedpointCGMessage::CG_Red_Point(true);  // as whoever comes back to the city
  Run(0.5);
  EXPECT_TRUE(isMarked());
}

// He can become a VIP from here, by the purse above the screen.
TEST_F(PlayingScreens, TheShownGoldFollowsTheVipLevel) {
  auto* first = &OpenPanel(UIPanelDefine::SystemGoldMetallurgyPanel)->Owner();
  auto isTold = [&](int vipLevel) {
    auto amount = std::to_string(GoldOf(RoleDataCenter::Info().lv, vipLevel)[0]);
    return first->Descendant("gold0")->Get<Label>()->text.ends_with("+" + amount);
  };
  Run(0.5);
  EXPECT_TRUE(isTold(0));
  // This changes the server's bean only; the client learns of it by loading the role again.
  servers.As(player, [] { Me().Get<RoleInfoBean>().vipLv = 5; });
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  EXPECT_TRUE(isTold(5));
}

TEST_F(PlayingScreens, GoldIsBoughtForWhatTheButtonsSay) {
  auto& rules = StaticDataCenter::GetConstVO()->commerce;
  auto diamonds = [] { return RoleDataCenter::GetMoneyNum(ItemKinds::Diamond); };
  OpenPanel(UIPanelDefine::SystemGoldMetallurgyPanel);
  Run(0.5);
  for (auto [button, price] : {std::pair("buttons1", rules.freeGold1Num), std::pair("buttons2", rules.freeGold2Num)}) {
    auto had = diamonds();
    Touch(*this, Str("click City/UIGoldMetallurgyPanel/", button, "\nseconds 1"));
    EXPECT_EQ(diamonds(), had - price);
    // The reward window is closed before the next button is touched.
    UIPanelManagerGlobal::instance->ClosePanel(UIPanelDefine::CommonRewardPanel);
  }
  servers.As(player, [] { Me().Get<RoleResBean>().diamond = 1; });
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  // One diamond is too little, so it stays and the panel closes instead.
  Touch(*this, "click City/UIGoldMetallurgyPanel/buttons1\nseconds 1");
  EXPECT_EQ(diamonds(), 1);
  EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::SystemGoldMetallurgyPanel)) << "it leads to where there are some";
}
