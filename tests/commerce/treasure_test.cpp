/*
 * Plays the treasure hunt: draws that are free or paid with keys or diamonds, the luck they
 * gather, the lucky prize and the panels around them. Draws go out as lottery messages or as
 * clicks on a chest, and the answers end up in the shared `treasure`, from which the tests read
 * luck, prizes and the luck of others. Time has to run after each request before its result is
 * there. Several tests hold back or refuse answers, or touch too early, to check the order in
 * which panels open and close.
 */
#include "commerce/treasure/ids.h"
#include "commerce/treasure/treasure_data_center.h"
#include "net/data_bus.h"
#include "net/server_time.h"
#include "servers/game.h"
#include "staticdata/commerce/vip.h"
#include "tests/next_login.h"
#include "tests/playing_screens.h"
#include "tests/touching.h"
#include "ui/ids.h"
#include "ui/purse.h"
#include "ui/super_grid.h"

using TreasureDataCenter::treasure;

// Free draws come back with the new day, and the bar hears of another prize.
TEST_F(PlayingScreens, TheTreasureHuntGoesOnTheNextDay) {
  // Static because the handler is passed as a plain function pointer and can't capture. It is set
  // to 0 separately, as a static keeps its value if the test runs again in the same process.
  static int news;
  news = 0;
  DynamicDataCenter::RequestData(
      EmDataType::TREASURE_UPDATESLIDER, +[](const Args&) { ++news; });
  LotteryCGMessage::CG_Lottery(1, 1, true);
  Run(0.5);
  // One of three free draws is used. The draw itself doesn't notify the bar, but the change of
  // prize below does.
  EXPECT_EQ(TreasureDataCenter::GetLotteryInfo(1)->leftTimes, 2);
  EXPECT_EQ(news, 0);
  LotteryCGMessage::CG_Ref_Prop(true);
  Run(0.5);
  EXPECT_EQ(news, 1);
  Playing::Run(24 * 3600, 3600);
  LogInAgain(*this);
  LotteryCGMessage::CG_Show_Lottery(true);
  Run(1);
  EXPECT_EQ(TreasureDataCenter::GetLotteryInfo(1)->leftTimes, 3);
}

// The bar stays open while its luck runs out.
TEST_F(PlayingScreens, LuckThatNobodyAddsToIsLostAfterADay) {
  LotteryCGMessage::CG_Lottery(1, 1, true);
  Run(0.5);
  ASSERT_GT(treasure->overview->luck, 0);
  manager->TryGetPanel(UIPanelDefine::TreasureRewardPanel)->Call("OnClickClose");
  auto* panel = OpenPanel(UIPanelDefine::TreasureUIPanel);
  // Ten seconds more than a day, in steps of a minute, with the panel open throughout: it must set
  // its label back without being opened again.
  Playing::Run(24 * 3600 + 10, 60);
  Run(2);
  EXPECT_EQ(treasure->overview->luck, 0);
  EXPECT_EQ(panel->Owner().Descendant("LuckNumLabel")->Get<Label>()->text, "0/300");
  treasure->askedForOthers = LotteryCGMessage::CG_Get_Lottery_BroadCast(true);
  Run(0.5);
  // The message may be at most 8 * 3,600,000 ms, eight hours, old.
  EXPECT_GT(treasure->othersLuck.at(0).msgTime, SystemDataCenter::Now() - 8 * 3'600'000) << "others were lucky meanwhile";
}

// Free draws come first, then keys, then diamonds; luck wins a prize.
TEST_F(PlayingScreens, TheTreasureHuntIsPaidWithWhatThereIs) {
  // A single key, so that the three draws below each have to be paid in another way: free, with
  // the key, with diamonds.
  servers.As(player, [] {
    Give({ItemKinds::NormalItem, 50141, 1});
    Give({ItemKinds::Diamond, 0, 20000});
  });
  Run(0.5);
  auto* panel = OpenPanel(UIPanelDefine::TreasureUIPanel);
  Run(0.5);
  ASSERT_TRUE(Screen::Save("build/gallery/treasure_hunt.png"));
  EXPECT_TRUE(TreasureDataCenter::IsFree(*LotteryTemplateVODataCenter::GetTemplateVO(1)));
  auto& cellar = *panel->Owner().Descendant("treasureItemCollection")->GetBelow<UISuperGrid>()->Cells()[0];
  auto keys = [] { return RoleDataCenter::GetMoneyNum(ItemKinds::NormalItem, 50141); };
  auto diamonds = [] { return RoleDataCenter::GetMoneyNum(ItemKinds::Diamond); };
  auto drawOnce = [&] {
    cellar.Call("TreasureOneTimes");
    Run(1.5);
  };

  int64_t had = diamonds();
  drawOnce();
  EXPECT_EQ(keys(), 1) << "it was free";
  drawOnce();
  EXPECT_EQ(keys(), 0) << "the next free one takes five minutes";
  // Not an exact match: a draw may bring diamonds, but these two must not have cost any.
  EXPECT_GE(diamonds(), had);
  EXPECT_GT(treasure->overview->luck, 0);

  had = diamonds();
  drawOnce();  // asks first: the keys are used up
  ASSERT_TRUE(UIPanelManagerGlobal::instance->IsPanelOpen(UIPanelDefine::UILogPanel));
  // The question alone costs nothing; the diamonds go only after OK.
  EXPECT_EQ(diamonds(), had);
  UIPanelManagerGlobal::instance->TryGetPanel(UIPanelDefine::UILogPanel)->Owner().Descendant("OKBtn")->Tell("OnClick");
  Run(1.5);
  EXPECT_LT(diamonds(), had);

  int prize = treasure->overview->luckypropsid;
  // Up to ten times ten draws. Winning the lucky prize puts another in its place, so a changed id
  // is the sign of the win, and the old id is kept to look for it among others' luck.
  for (int i = 0; i < 10 && treasure->overview->luckypropsid == prize; ++i) {
    LotteryCGMessage::CG_Lottery(2, 10, true);
    Run(0.5);
  }
  EXPECT_NE(treasure->overview->luckypropsid, prize);
  ASSERT_TRUE(Screen::Save("build/gallery/treasure_found.png"));
  ASSERT_FALSE(treasure->wonProps.empty());
  manager->TryGetPanel(UIPanelDefine::TreasureRewardPanel)->Call("OnClickClose");
  // The won prize stays in wonProps until the reward panel is closed, and the list is empty once
  // the bar has shown it.
  Run(3);  // luck comes with a star, and the prize out of the bar
  EXPECT_TRUE(treasure->wonProps.empty());
  ASSERT_TRUE(Screen::Save("build/gallery/treasure_prize.png"));
  treasure->askedForOthers = LotteryCGMessage::CG_Get_Lottery_BroadCast(true);
  Run(0.5);
  ASSERT_FALSE(treasure->othersLuck.empty());
  EXPECT_EQ(treasure->othersLuck[0].msgId, prize);
}

TEST_F(PlayingScreens, AHastyTouchNeitherOpensAnotherChestNorHidesThePrize) {
  Run(0.5);
  OpenPanel(UIPanelDefine::TreasureUIPanel);
  Run(0.5);
  constexpr auto onFirstChest = "tap -660,-160";
  // The tap on the first chest follows the click on the second at once, while that one is still
  // being opened.
  Touch(*this, std::string("click City/TreasureUIPanel/treasureItemCollection/1/TreasureOneTimes\n") + onFirstChest);
  auto isFound = [&] { return manager->IsPanelOpen(UIPanelDefine::TreasureRewardPanel); };
  auto touchBeside = [&] { manager->TryGetPanel(UIPanelDefine::TreasureRewardPanel)->Call("CloseClick"); };
  // Looks every 0.05 seconds, for 3 seconds at most, so that the touch below comes right after the
  // panel has appeared.
  for (int i = 0; i < 60 && !isFound(); ++i) Run(0.05);
  ASSERT_TRUE(isFound());
  touchBeside();
  EXPECT_TRUE(isFound());
  Run(2);
  // The first chest's free draw is still there, so the hasty tap drew nothing.
  EXPECT_TRUE(TreasureDataCenter::IsFree(*LotteryTemplateVODataCenter::GetTemplateVO(1)));
  touchBeside();
  Run(0.5);
  EXPECT_FALSE(isFound());
}
// Who looks in twice before the first answer has come isn't taken there once more.
TEST_F(PlayingScreens, TheTreasureHuntDoesntOpenByItselfOnASlowLine) {
  // No time runs between opening and closing, so the answers arrive when both visits are already
  // over.
  for (int i = 0; i < 2; ++i) OpenPanel(UIPanelDefine::TreasureUIPanel)->CloseClick();
  Run(1);
  EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::TreasureUIPanel));
}

TEST_F(PlayingScreens, HowLongLuckLastsIsKnownThoughTheServerFirstWontTell) {
  Run(0.5);
  servers.Fail("11702", Fault::Hold);
  LotteryCGMessage::CG_Lottery(1, 1, false);
  Run(0.5);
  servers.Refuse(1);
  // The held answer to the draw is let go while new requests are refused. The client thus knows of
  // the draw but not yet how long the luck lasts, and has to ask again once refusals end.
  servers.LetGo();
  Run(0.5);
  servers.Refuse(0);
  Run(6);
  EXPECT_GT(TreasureDataCenter::LuckEnds(), SystemDataCenter::Now());
}

TEST_F(PlayingScreens, AnotherLuckyPrizeIsFreeForAWhileAndCostsTheLuck) {
  servers.As(player, [] { Give({ItemKinds::Diamond, 0, 1000}); });
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  OpenPanel(UIPanelDefine::TreasureUIPanel);
  auto diamonds = [] { return RoleDataCenter::GetMoneyNum(ItemKinds::Diamond); };
  int free = VipPrivilegeTemplateVODataCenter::GetTemplateVO(1)->treasureTimes;
  // Goes two rounds beyond the free ones, to meet the first two prices.
  for (int i = 0; i < free + 2; ++i) {
    auto had = diamonds();
    int prize = treasure->overview->luckypropsid;
    Touch(*this, "seconds 0.5\nclick City/TreasureUIPanel/OnClickRefreshLuckyItem\nseconds 0.5");
    // Number of the paid change, 0 or less while it is free. With 3 free ones, i = 2 gives 0 and i
    // = 3 gives 1, the first row of the price table; the condition below keeps lower numbers from
    // being looked up.
    int paid = i + 1 - free;
    EXPECT_EQ(diamonds(), had - (paid > 0 ? luckyRefreshTemplateVODataCenter::GetTemplateVO(paid)->cost : 0)) << i;
    EXPECT_NE(treasure->overview->luckypropsid, prize);
  }
  LotteryCGMessage::CG_Lottery(1, 1, true);
  Run(2);
  manager->TryGetPanel(UIPanelDefine::TreasureRewardPanel)->Call("OnClickClose");
  Run(2);
  int luck = treasure->overview->luck;
  ASSERT_GT(luck, 0);
  // With luck gathered, changing the prize asks first, and cancelling must leave the luck
  // untouched.
  Touch(*this, "click City/TreasureUIPanel/OnClickRefreshLuckyItem\nseconds 0.5\nclick Global/UILogPanel/CancelBtn\nseconds 0.5");
  EXPECT_EQ(treasure->overview->luck, luck) << "the player was warned";
}

TEST_F(PlayingScreens, TenMoreTreasuresAskBeforeDiamondsTakeThePlaceOfTickets) {
  servers.As(player, [] {
    // Exactly enough for one round of ten, so that drawing again from the reward panel can only be
    // paid with diamonds.
    Give({ItemKinds::NormalItem, 50141, 10});
    Give({ItemKinds::Diamond, 0, 20000});
  });
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  OpenPanel(UIPanelDefine::TreasureUIPanel);
  Touch(*this,
        "seconds 0.5\nclick City/TreasureUIPanel/treasureItemCollection/0/TreasureTenTimes\nseconds 0.5\n"
        "click Global/UILogPanel/OKBtn\nseconds 4");
  ASSERT_EQ(RoleDataCenter::GetMoneyNum(ItemKinds::NormalItem, 50141), 0);
  auto diamonds = RoleDataCenter::GetMoneyNum(ItemKinds::Diamond);
  Touch(*this,
        "click City/TreasureRewardPanel/OnBtnTreasureAgainClick\nseconds 0.5\nclick Global/UILogPanel/CancelBtn\nseconds 1");
  EXPECT_EQ(RoleDataCenter::GetMoneyNum(ItemKinds::Diamond), diamonds);
  // Declining the diamonds also closes the reward panel, so the player isn't left in front of the
  // old prizes.
  EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::TreasureRewardPanel));
}
