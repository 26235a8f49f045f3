/*
 * Checks how requests and screens behave when the servers refuse. Refuse(1) makes the servers turn
 * down what is asked until Refuse(0), so the tests set it just around the touches in question. The
 * first test looks at the request's own state, the second at the price paid after a refusal and
 * after a success, and the third at lists that a screen must ask for again by itself. Touches are
 * written as text, one step a line, with panel and button as a path.
 */
#include "net/service.h"
#include "player/role_messages.h"
#include "player/role_records.h"
#include "pve/daily/daily_instance_data_center.h"
#include "pve/dice_tower/dice_tower.h"
#include "social/friends/friend_data_center.h"
#include "social/sharing/share_data_center.h"
#include "tests/instead.h"
#include "tests/playing_screens.h"
#include "tests/touching.h"
#include "ui/ids.h"
#include "ui/purse.h"
#include "world/boss/world_boss.h"

// What a refused request leaves behind.
TEST_F(PlayingScreens, ARefusedRequestSaysSo) {
  servers.Refuse(1);
  auto refused = RoleCGMessage::CG_ReFreshname(true);
  // The answer can't have come before Run, so the request is still open here; the same object
  // later tells how it ended.
  EXPECT_TRUE(refused.IsOpen());
  Run(1);
  EXPECT_TRUE(refused.WasRefused());
  servers.Refuse(0);
  auto taken = RoleCGMessage::CG_ReFreshname(true);
  Run(1);
  EXPECT_TRUE(taken.WasTaken());
}

// No screen waits for an answer that has come, whatever it says; and what is refused costs nothing.
TEST_F(PlayingScreens, ATouchWorksAgainRightAfterItWasRefused) {
  static constexpr int wish = 50131;
  const int dice = ClimbTowerDataCenter::DiceItem();
  servers.As(player, [dice] {
    for (int item : {wish, dice}) Give({ItemKinds::NormalItem, item, 100});
    Give({ItemKinds::Diamond, 0, 100'000});
  });
  RoleCGMessage::CG_Update_Role();  // its answer brings them
  Run(0.5);
  const RewardSlot diamonds{ItemKinds::Diamond, 0};
  const std::string luck = "click City/TreasureUIPanel/OnClickRefreshLuckyItem";
  struct {
    std::string panel, touches;
    RewardSlot pays;
  } const cases[] = {
      {"City/PetPanel", "click City/PetPanel/OnAdvanceClick", {ItemKinds::NormalItem, wish}},
      {"City/ClimbEntercePanel", "click City/ClimbEntercePanel/OnDiceClick", {ItemKinds::NormalItem, dice}},
      {"City/HeroPanel", "click City/HeroPanel/BagAddBtn\nclick Global/UILogPanel/OKBtn", diamonds},
      {"City/UIGoldMetallurgyPanel", "click City/UIGoldMetallurgyPanel/OnDiamondGold1Click", diamonds},
      {"City/AllStarBuyChallege", "click City/AllStarBuyChallege/OnOkClick", diamonds},
      {"City/TreasureUIPanel", luck + "\nseconds 1\n" + luck, diamonds},  // the first one is free
  };
  for (auto& [panel, touches, pays] : cases) {
    SCOPED_TRACE(panel);
    // Makes the same touches with the servers refusing or not and returns what they cost. The
    // panel is left open between the two calls, and the notices that came up are closed so that
    // they don't cover it.
    auto spent = [&](int refused) {
      if (!manager->IsPanelOpen(panel)) OpenPanel(panel);
      Run(2);
      auto before = RoleDataCenter::GetMoneyNum(pays.kind, pays.id);
      servers.Refuse(refused);
      Touch(*this, touches + "\nseconds 2");
      servers.Refuse(0);
      for (auto* news : {UIPanelDefine::UILogPanel, UIPanelDefine::CommonRewardPanel})
        UIPanelManagerGlobal::instance->ClosePanel(news);
      return before - RoleDataCenter::GetMoneyNum(pays.kind, pays.id);
    };
    // The order matters: a screen that still waited after the refusal would ignore the next touch,
    // and the second call would give 0. For the lucky item a refused free turn stays free, so the
    // second call has one free touch and one that is paid.
    EXPECT_EQ(spent(1), 0);
    EXPECT_GT(spent(0), 0);
    manager->ClosePanel(panel);
  }
}

// Whoever turns to a page whose list is refused doesn't have to turn away and back.
TEST_F(PlayingScreens, ARefusedListComesByItself) {
  servers.As(player, [] { Me().Get<RoleInfoBean>().lv = 60; });  // there are trials for him every day
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  for (auto [panel, tab, list] : {std::tuple("City/FriendPanel", "friendFuncTabCtrl/1", NewfriendCGMessage::CG_Friend_Operate.id),
                                  {"City/InviteActivePanel", "tabCtrl/1", ShareCGMessage::CG_Get_ActionCount.id},
                                  {"City/DailyInstance", "grid/0", WarDailyCGMessage::CG_WarDaily_Show_Hero.id},
                                  {"City/WorldBossUIPanel", "OnBtnLastRankClicked", BossCGMessage::CG_Get_BossRanking.id}}) {
    SCOPED_TRACE(panel);
    Asked last;
    // Keeps the newest answered request for the list, as the screen may ask more than once. It is
    // declared after last, which it writes to, so it is taken away first when the pass ends.
    Instead answered(NetService::screens::answered, [&last, list](const MsgWriter& request, int64_t) {
      if (request.messageID == list) last = request.asked;
    });
    OpenPanel(panel);
    Run(1);
    // Refusing begins after the panel has opened, so what the panel asks for at its opening is
    // still answered.
    servers.Refuse(1);
    Touch(*this, std::string("click ") + panel + '/' + tab + "\nseconds 1");
    EXPECT_TRUE(last.WasRefused());
    servers.Refuse(0);
    // Nothing is touched in these 20 seconds, so a request that was taken by their end was sent by
    // the screen itself.
    Run(20);
    EXPECT_TRUE(last.WasTaken());
    UIPanelManagerGlobal::instance->ClosePanel(UIPanelDefine::UILogPanel);
    manager->ClosePanel(panel);
  }
}
