/*
 * Plays the city's activity games (golden eggs, dice board, money tree, betting reels, roulette)
 * through their panels and requests, and checks what the client then holds and shows. Fixture
 * tests send a request or touch a button, let time pass with Run, and only then read the data
 * centres, because replies and animations need that time. Work inside servers.As happens on the
 * server's side for the player, and the client learns of it with a later reply. The plain tests at
 * the end call the games' logic directly and set the shared state it reads by hand.
 */
#include "city/ids.h"
#include "commerce/activity/activity_requests.h"
#include "commerce/activity/games/betting_panel.h"
#include "commerce/activity/games/golden_eggs.h"
#include "commerce/activity/games/happy_go_board.h"
#include "commerce/activity/games/ids.h"
#include "commerce/activity/games/money_tree.h"
#include "commerce/activity/games/roulette.h"
#include "commerce/activity/operation_activity_data_center.h"
#include "commerce/ids.h"
#include "engine/input.h"
#include "net/service.h"
#include "player/role_data_center.h"
#include "player/shops/mall_messages.h"
#include "servers/game.h"
#include "staticdata/static_data_center.h"
#include "tests/changed_table.h"
#include "tests/instead.h"
#include "tests/playing_screens.h"
#include "tests/touching.h"
#include "ui/ids.h"
#include "ui/images.h"
#include "ui/purse.h"
#include "ui/reward_panel.h"

namespace {
struct ActivityGames : PlayingScreens {
  // Adds the items on the server's side only. A test that reads them on the client has to send a
  // request and Run first, so that a reply can bring the new count.
  void Give(int kind, int id, int count) {
    servers.As(player, [=] { GameServer::Give({static_cast<EItemType>(kind), id, count}); });
  }
};
}  // namespace

// Walks one nest through its whole life with exactly the 9 hammers that it costs. The first egg is
// free, so the count is still 9 after egg 4 is broken.
TEST_F(ActivityGames, EachEggOfANestTakesMoreHammersThanTheLast) {
  using namespace GoldenDataCenter;
  Give(ItemKinds::NormalItem, StaticDataCenter::GetConstVO()->commerce.goldenEggItemId, 9);
  ActivityCGMessage::CG_Show_Egg_Data();
  Run(0.5);
  EXPECT_EQ(GetCurHammerCost(), 0);
  EXPECT_EQ(GetAllBrokenHammerCost(), 9);
  ActivityCGMessage::CG_Egg_Frenzy(4);
  Run(0.5);
  EXPECT_TRUE(GetBroken(4) && !GetBroken(1));
  EXPECT_EQ(GetMyHammerCount(), 9);
  // Zero stands for all eggs that are still whole. The free blow is already used, so the rest cost
  // the full 9 hammers and leave none.
  ActivityCGMessage::CG_Egg_Frenzy(0);
  Run(0.5);
  EXPECT_EQ(GetMyHammerCount(), 0);
  // A nest without a whole egg has no next price, which is told as -1; 0 would mean a free blow,
  // as it does again after the refresh below.
  EXPECT_EQ(GetCurHammerCost(), -1);
  EXPECT_EQ(egg->curScore, eggs);
  ActivityCGMessage::CG_Refresh_Egg_Data();
  Run(0.5);
  EXPECT_EQ(GetCurHammerCost(), 0);
  // With no hammers left the request for all eggs fails as a whole: not even the free egg is
  // struck, so the hit count stays 0.
  ActivityCGMessage::CG_Egg_Frenzy(0);
  Run(0.5);
  EXPECT_EQ(hitTimes(), 0) << "there are no hammers for all";
}

// No hammers are given here, so the first click uses the free blow and the second must lead to the
// panel of origins instead of a hit. The last second leaves time for a wrongly sent hit to be
// counted.
TEST_F(ActivityGames, HittingASecondEggWithoutAHammerShowsWhereToGetOne) {
  OpenPanel(UIPanelDefine::OperationGoldenEggPanel);
  Run(0.5);
  Touch(*this,
        "click City/OperationGoldenEggPanel/goldenEggCtrlList0\n"
        "click City/OperationGoldenEggPanel/goldenEggCtrlList1\nwait City/MaterialOriginPanel\nseconds 1");
  EXPECT_EQ(GoldenDataCenter::hitTimes(), 1) << "the free one";
}

// The clicks follow each other without a pause, so the second one arrives while the hammer is
// still at work on the first egg.
TEST_F(ActivityGames, AnEggUnderTheHammerBreaksInItsOwnNestAndOnce) {
  Give(ItemKinds::NormalItem, StaticDataCenter::GetConstVO()->commerce.goldenEggItemId, 9);
  OpenPanel(UIPanelDefine::OperationGoldenEggPanel);
  Run(0.5);
  Touch(*this,
        "click City/OperationGoldenEggPanel/goldenEggCtrlList0\n"
        "click City/OperationGoldenEggPanel/OnRefreshButtonClick\nseconds 1");
  EXPECT_EQ(GoldenDataCenter::hitTimes(), 1);
  // A full number of free refreshes proves that the refresh click was ignored. Had it gone
  // through, the broken egg would have been lost with its nest.
  EXPECT_EQ(GoldenDataCenter::egg->canFreeRefreshTime, StaticDataCenter::GetConstVO()->commerce.goldenEggRefreshTime);
  UIPanelManagerGlobal::instance->ClosePanel(UIPanelDefine::CommonRewardPanel);
  // A single hit is followed at once by the blow on all eggs. Every egg must end up broken, with
  // the egg already under the hammer not asked for twice.
  Touch(*this,
        "click City/OperationGoldenEggPanel/goldenEggCtrlList1\n"
        "click City/OperationGoldenEggPanel/OnHitAllEggsButtonClick\nseconds 1");
  EXPECT_EQ(GoldenDataCenter::hitTimes(), GoldenDataCenter::eggs);
  EXPECT_FALSE(UIPanelManagerGlobal::instance->IsPanelOpen(UIPanelDefine::UILogPanel)) << "no second blow is refused";
}

// Guards the balance of the game: if the free egg paid more than a refresh costs, refreshing
// forever would yield diamonds. The sum over 100 nests is compared, so one nest that pays well
// doesn't decide the result.
TEST_F(ActivityGames, TheFreeEggOfEachNestEarnsLessThanANewNestCosts) {
  Give(ItemKinds::Diamond, 0, 10000);
  // Reads the balance from the server's own bean, so it doesn't depend on what the client has
  // heard so far.
  auto diamonds = [&] {
    int32_t owned = 0;
    servers.As(player, [&] { owned = Me().Get<RoleResBean>().diamond; });
    return owned;
  };
  auto before = diamonds();
  for (int nest = 0; nest < 100; ++nest) {
    ActivityCGMessage::CG_Refresh_Egg_Data();
    ActivityCGMessage::CG_Egg_Frenzy(1);
    Run(0.1);
  }
  Run(0.5);
  EXPECT_LT(diamonds(), before);
}

// The 45 hammers pay for five whole nests at 9 each. The reward is due with the fifth, so its
// panel must stay closed after the first four and open after the last, although no animation leads
// up to it.
TEST_F(ActivityGames, TheRewardForAFullBasketIsShownEvenIfTheAnimationIsSkipped) {
  Give(ItemKinds::NormalItem, StaticDataCenter::GetConstVO()->commerce.goldenEggItemId, 45);
  OpenPanel(UIPanelDefine::OperationGoldenEggPanel);
  Touch(*this, "click City/OperationGoldenEggPanel/animaSkipToggle\nseconds 0.5");
  for (int nest = 1; nest <= 5; ++nest) {
    Touch(*this, "click City/OperationGoldenEggPanel/OnHitAllEggsButtonClick\nseconds 0.5");
    EXPECT_EQ(UIPanelManagerGlobal::instance->IsPanelOpen(UIPanelDefine::CommonRewardPanel), nest == 5);
    if (nest < 5) Touch(*this, "click City/OperationGoldenEggPanel/OnRefreshButtonClick\nseconds 0.5");
  }
}

TEST_F(ActivityGames, AfterAThrowThePieceStandsWhereTheServerSays) {
  Give(ItemKinds::NormalItem, StaticDataCenter::GetConstVO()->commerce.happyGOItemId, 40);
  auto* panel = Open<UIOperationHappyGoPanel>(UIPanelDefine::OperationHappyGoPanel);
  Run(0.5);
  // Several throws in a row check that errors in the piece's position don't add up, and give it a
  // chance to meet a cell that starts a hand game.
  for (int i = 0; i < 4; ++i) {
    panel->gameCtrl->OnPlayBtnClicked();
    Run(5);
    // A throw may end in a hand game, which has to be played out before the next throw. Closing
    // its panel has no effect until a hand is chosen and the result has come.
    if (auto* morra = manager->TryGetPanelCtrl<UIOperationHappyGoMorra>(UIPanelDefine::OperationHappyGoMorraPanel);
        morra && morra->isUIActive()) {
      morra->CloseClick();
      EXPECT_TRUE(morra->isUIActive()) << "somebody waits for a game";
      morra->OnHandClick(1);
      Run(2);
      morra->CloseClick();
      Run(1);
      EXPECT_FALSE(morra->isUIActive());
    }
    // gridId counts from 1 and runs on over the rounds, while the array starts at 0. So gridId 1
    // gives place 0, and MAX_ROAD_CELL_COUNT + 1 gives place 0 again.
    int place = (HappyGoDataCenter::GetHappyGoDetail()->gridId - 1) % UIOperationHappyGoGameCtrl::MAX_ROAD_CELL_COUNT;
    EXPECT_EQ(panel->gameCtrl->moveObject->Owner().position,
              panel->gameCtrl->roadCellArray[static_cast<size_t>(place)]->Owner().position);
  }
}

// Closes the board half a second into a throw. The same panel object is read again after
// reopening, so the piece must be placed anew from the data and not stay where its animation broke
// off.
TEST_F(ActivityGames, APanelClosedDuringAThrowReopensWithThePieceAtItsNewPlace) {
  auto* panel = Open<UIOperationHappyGoPanel>(UIPanelDefine::OperationHappyGoPanel);
  Run(0.5);
  Touch(*this, "click City/OperationHappyGoPanel/OnPlayBtnClicked\nseconds 0.5");
  manager->ClosePanel(UIPanelDefine::OperationHappyGoPanel);
  Run(10);
  EXPECT_FALSE(UIPanelManagerGlobal::instance->IsPanelOpen(UIPanelDefine::CommonRewardPanel)) << "nobody looks at the board";
  OpenPanel(UIPanelDefine::OperationHappyGoPanel);
  Run(0.5);
  auto place = static_cast<size_t>(HappyGoDataCenter::GetHappyGoDetail()->gridId - 1);
  // Shows that the throw counted although the board was closed. Without this, the comparison below
  // would also hold for a piece that never left the start.
  EXPECT_GT(place, 0u);
  EXPECT_EQ(panel->gameCtrl->moveObject->Owner().position, panel->gameCtrl->roadCellArray[place]->Owner().position);
}

// The doubling in force when the throw's result arrives must hold until its reward is shown, even
// if the flag changes while the piece is moving.
TEST_F(ActivityGames, RewardsTakenDuringAThrowDontChangeItsResult) {
  using HappyGoDataCenter::GetHappyGoDetail;
  auto* panel = Open<UIOperationHappyGoPanel>(UIPanelDefine::OperationHappyGoPanel);
  Run(0.5);
  auto place = HappyGoTemplateVODataCenter::First(
      [](auto& row) { return row.level == 1 && row.roadType == EmHappyGoGameRoadCellType::Item; });
  GetHappyGoDetail()->isDouble = true;
  // Hands the board a chosen result instead of asking the server. The piece starts on cell 1, so a
  // result of 3 takes it to cell 4, hence number - 1.
  panel->gameCtrl->OnPlayResultReceivedFromSvr(place->number - 1);
  Run(0.5);
  GetHappyGoDetail()->isDouble = false;  // as the server tells it with a box that is taken now: for the next throw
  Run(5);
  auto* shown = UIPanelManagerGlobal::instance->TryGetPanelCtrl<CommonRewardPanel>(UIPanelDefine::CommonRewardPanel);
  ASSERT_TRUE(shown && shown->isUIActive());
  EXPECT_EQ(shown->awardCtrl->Cells().at(0)->rewardData.rewardCount, 2 * place->item.count);
}

TEST_F(ActivityGames, ACellOfUnknownKindIsHiddenAndTheOthersStillShow) {
  // Empties the fourth field in the row of cell 2, which is index 1 on the board. The leading line
  // break ties the match to the start of a row. The table must be changed before the panel opens
  // and builds its cells.
  LoadChanged("HappyGoTemplateVO", {{"\n2,1,2,5,", "\n2,1,2,,"}});
  auto& board = *Open<UIOperationHappyGoPanel>(UIPanelDefine::OperationHappyGoPanel)->gameCtrl;
  Run(0.5);
  EXPECT_FALSE(board.roadCellArray[1]->itemCtrl->Owner().ActiveSelf());
  EXPECT_TRUE(board.roadCellArray[2]->itemCtrl->Owner().ActiveSelf());
}

// The row of the first cell loses its number, so the piece's place can't be found by it. The piece
// must then stand on the first cell.
TEST_F(ActivityGames, APlaceWithoutANumberLeavesThePieceOnTheBoard) {
  LoadChanged("HappyGoTemplateVO", {{"\n1,1,1,", "\n1,1,,"}});
  auto& board = *Open<UIOperationHappyGoPanel>(UIPanelDefine::OperationHappyGoPanel)->gameCtrl;
  Run(0.5);
  EXPECT_EQ(board.moveObject->Owner().position, board.roadCellArray[0]->Owner().position);
}

TEST_F(ActivityGames, DiceGainedInTheShopShowOnTheOpenBoard) {
  auto& board = *Open<UIOperationHappyGoPanel>(UIPanelDefine::OperationHappyGoPanel)->gameCtrl;
  Run(0.5);
  // Marks the free throws as used up, so that the board has to show how many dice the player owns.
  HappyGoDataCenter::GetHappyGoDetail()->count = StaticDataCenter::GetConstVO()->commerce.happyGOFreeTime;
  auto* shop = OpenPanel(UIPanelDefine::UIRechargePanel);
  Give(ItemKinds::NormalItem, StaticDataCenter::GetConstVO()->commerce.happyGOItemId, 3);
  MammonCGMessage::CG_Mammon_Broad();  // any reply brings them
  Run(0.5);
  shop->CloseClick();
  Run(0.5);
  EXPECT_TRUE(board.diceGroup->Active());
  EXPECT_EQ(board.diceCountLabel->text, "3");
}

// Takes the key field out of a row of the icon table, so that a factor finds no pictures. Levels 1
// and 2 are touched in turn, and the icon must keep some sprite each time instead of going blank.
TEST_F(ActivityGames, AFactorWithoutPicturesOfItsOwnKeepsTheLastOnes) {
  LoadChanged("MoneyTreeIconTemplateVO", {{",18000,", ",,"}});
  auto& tree = OpenPanel(UIPanelDefine::MoneyTreePanel)->Owner();
  Run(0.5);
  for (const char* level : {"1", "2"}) {
    Touch(*this, std::string("click City/MoneyTreePanel/levels/") + level + "\nseconds 0.5");
    EXPECT_NE(tree.Descendant("doubleOffIcon")->Get<UIImageCtrl>()->spriteName, "") << level;
  }
}

// Opens the hand game without a throw that leads to it, so the server refuses the chosen hand. The
// refusal must unlock the panel, or the player would be stuck in it.
TEST_F(ActivityGames, AGameCanBeLeftWhenTheServerRefusesIt) {
  auto* hands = Open<UIOperationHappyGoMorra>(UIPanelDefine::OperationHappyGoMorraPanel);
  Run(6);
  hands->CloseClick();
  Run(1);
  EXPECT_TRUE(hands->isUIActive()) << "nobody runs away from a fight";
  hands->OnHandClick(0);  // but no fight is due
  Run(6);
  hands->CloseClick();
  Run(1);
  EXPECT_FALSE(hands->isUIActive());
  auto* wheel = OpenPanel(UIPanelDefine::RoulettePanel);
  wheel->CloseClick();  // before the server has told its prizes
  Run(1);
  EXPECT_FALSE(wheel->isUIActive());
}

TEST_F(ActivityGames, ABetIsPaidAndItsWinShownOnTheReels) {
  auto* panel = Open<BettingPanel>(UIPanelDefine::BettingPanel);
  Run(0.5);
  auto before = RoleDataCenter::Resources().diamond;
  panel->OnPlayBtnClicked();
  auto stands = [&] { return UIPanelManagerGlobal::instance->IsPanelOpen(UIPanelDefine::CommonRewardPanel); };
  // Looks once a second, for at most 30 seconds, whether the reward panel has opened, which
  // happens after the reels have stopped.
  for (int i = 0; i < 30 && !stands(); ++i) Run(1);
  int shown = 0;
  // Reel 0 holds the ones, so the digits are read from the last reel down. Texts "8", "3", "0" on
  // reels 0, 1, 2 give 0, then 3, then 38.
  for (int i = SlotMachineAnimationCtrl::reels; i-- > 0;)
    shown = shown * 10 + std::stoi(panel->slotMachineAnima->numberCtrlArray[static_cast<size_t>(i)]->text);
  EXPECT_GE(shown, 10);
  // The stake is 20 and the win is added to it: with 38 on the reels the balance ends 18 above
  // where it began.
  EXPECT_EQ(RoleDataCenter::Resources().diamond, before - 20 + shown);
  EXPECT_EQ(BettingLogic::PlaysMade(), 1);
  auto spending = OperationActivityDataCenter::GetActivityByTYpe(ActivityTypes::CONSUME_GOAL);
  spending->AskForDetail(true);
  Run(0.5);
  EXPECT_EQ(spending->activityItemDetail->activityItemBeanList.at(0).param, "20") << "whatever it has won";
  constexpr double hour = 3600;
  // Passes a whole day in steps of an hour while the player stays in the game, so the count must
  // be reset without a new login.
  Run(24 * hour, hour);
  EXPECT_EQ(BettingLogic::PlaysMade(), 0) << "a new day, also for who has stayed";
}

TEST_F(ActivityGames, ABetThatIsRefusedCostsNothing) {
  auto* panel = Open<BettingPanel>(UIPanelDefine::BettingPanel);
  Run(0.5);
  // A reference into the client's data, so each reply that lowers the count is seen by the loop
  // below. The Run in the loop is what lets those replies arrive.
  auto& left = BettingLogic::betting->bettingData.surpluscount;
  for (; left > 0; Run(0.5)) MammonCGMessage::CG_Mammon_Betting();
  ++left;  // as long as the client hasn't heard of it
  auto before = RoleDataCenter::Resources().diamond;
  panel->OnPlayBtnClicked();
  // The client takes the stake off at once, before the server answers. The refusal must then give
  // back exactly that amount.
  EXPECT_LT(RoleDataCenter::Resources().diamond, before);
  Run(1);
  EXPECT_EQ(RoleDataCenter::Resources().diamond, before);
  EXPECT_FALSE(panel->slotMachineAnima->IsPlaying()) << "nothing will come to stop it";
  EXPECT_EQ(left, 0) << "now the client has heard of it";
  // Closing must not settle the bet a second time: the stake was already returned with the
  // refusal.
  panel->CloseClick();
  Run(1);
  EXPECT_EQ(RoleDataCenter::Resources().diamond, before);
}

// Lets days pass until the diamondclon edition is the current one, then checks that its panel and
// its button use that edition's message numbers.
TEST_F(ActivityGames, EachEditionOfTheBetHasItsOwnRequests) {
  while (BettingLogic::betting->functionID != BettingLogic::diamondclon) Playing::Run(86400, 3600);
  // A held request stays with the server unanswered, so Held tells how many with this number the
  // client has sent. LetGo has to come before the next check, or the earlier request would be
  // counted again.
  servers.Fail("20402", Fault::Hold);
  OpenPanel(UIPanelDefine::BettingPanel);
  Playing::Run(0.5);
  EXPECT_EQ(servers.Held(), 1) << "who else has won";
  servers.LetGo();
  Run(0.5);
  servers.Fail("20400", Fault::Hold);
  Touch(*this, "click City/BettingPanel/OnPlayBtnClicked\nseconds 0.5");
  EXPECT_EQ(servers.Held(), 1);
  servers.LetGo();
}

// Uses up the day's bets, then raises the VIP level on the server to the next one that allows
// more. One further bet must appear, while the bets already made stay counted.
TEST_F(ActivityGames, AHigherVipLevelBetsOnAtOnce) {
  Run(0.5);
  auto& left = BettingLogic::betting->bettingData.surpluscount;
  for (; left > 0; Run(0.5)) MammonCGMessage::CG_Mammon_Betting();
  int made = BettingLogic::PlaysMade(), level = BettingLogic::GetNextMoreMammonVip();
  auto& whoMay = *Open<BettingPanel>(UIPanelDefine::BettingPanel)->labelInsufficientVIP;
  Run(0.5);
  EXPECT_NE(whoMay.text, "");
  auto* shop = OpenPanel(UIPanelDefine::UIRechargePanel);
  Run(0.5);
  servers.As(player, [level] { Me().Get<RoleInfoBean>().vipLv = level; });
  // This request is only the carrier: its reply brings the new level to the client.
  MammonCGMessage::CG_Mammon_Broad();
  Run(0.5);
  EXPECT_EQ(left, 1);
  EXPECT_EQ(BettingLogic::PlaysMade(), made);
  shop->CloseClick();
  Run(1);
  EXPECT_EQ(whoMay.text, "") << "he comes back from where he has bought it";
}

// Ten turns are asked for without tickets, which opens the purchase instead. Confirming it must
// buy the tickets and then make the turns without another click.
TEST_F(ActivityGames, TheRouletteTurnsOnceItsMissingTicketsAreBought) {
  MallCGMessage::CG_Request_Mall_List(true);
  auto& wheel = OpenPanel(UIPanelDefine::RoulettePanel)->Owner();
  Run(0.5);
  wheel.Tell("ClickTenTimes");
  Run(0.5);
  EXPECT_EQ(RoleDataCenter::Resources().turntableEssence, 0);
  manager->TryGetPanel(UIPanelDefine::ShopMulBuy)->Owner().Tell("OnConfirmClick");
  Run(1);
  EXPECT_EQ(RoleDataCenter::Resources().turntableEssence, 0) << "it isn't seen behind the tickets";
  UIPanelManagerGlobal::instance->TryGetPanel(UIPanelDefine::CommonRewardPanel)->CloseClick();
  Run(1);
  // The gain shows only after the reward panel for the tickets is closed: ten turns at 10 essence
  // each give 100.
  EXPECT_EQ(RoleDataCenter::Resources().turntableEssence, 10 * 10);
}

TEST_F(ActivityGames, ASecondQuickTapPaysNothingMore) {
  Give(ItemKinds::NormalItem, 50020, 30);  // tickets
  RoleCGMessage::CG_Update_Role();
  Run(0.5);
  std::map<int, int> asked;
  // Counts the client's requests by message number for as long as this object lives.
  Instead answered(NetService::screens::answered, [&](const MsgWriter& request, int64_t) { ++asked[request.messageID]; });
  for (auto [panel, button, request] :
       {std::tuple(UIPanelDefine::RoulettePanel, "ClickTenTimes", TurntableCGMessage::CG_Play_TurnTable.id),
        {UIPanelDefine::OperationGoldenEggPanel, "OnRefreshButtonClick", ActivityCGMessage::CG_Refresh_Egg_Data.id}}) {
    auto buttons = OpenPanel(panel)->Owner().AllBelow<Button>();
    Run(0.5);
    // Finds the button by the name of the method it calls, then taps it in quick succession. One
    // request must result, whether the button turns the wheel or refreshes the eggs.
    TapHastily(*this, (*std::ranges::find(buttons, button, &Button::calls))->Owner());
    Run(0.5);
    EXPECT_EQ(asked[request], 1) << button;
    manager->ClosePanel(panel);
  }
}

TEST_F(ActivityGames, TheRouletteTurnsToItsPrizeWhoeverHasPlayedMeanwhile) {
  auto& wheel = OpenPanel(UIPanelDefine::RoulettePanel)->Owner();
  Run(0.5);
  // Writes the server's answer by hand, with a pool that need not match the one the client last
  // saw. The turn wins a tenth of 9000 and adds 5, so the reply tells 9000 - 900 + 5 = 8105.
  // Adding the win back gives 9005, whose tenth is 900 again, so the prize can be found from the
  // reply alone.
  servers.As(player, [] {
    constexpr int pool = 9000, won = pool / 10, givesPool = 5;
    Reply(GC_Play_TurnTable_Msg{.poolDiamond = pool - won + givesPool,
                                .rewardItemDataList = {{.rewardKind = ItemKinds::Diamond, .rewardCount = won}}});
  });
  // The egg request has no part in the roulette; its exchange brings the replies prepared above to
  // the client.
  ActivityCGMessage::CG_Show_Egg_Data();
  Run(0.5);
  EXPECT_TRUE(wheel.Descendant("tureRotateParent")->ActiveSelf());
}

TEST_F(ActivityGames, APrizeThatHasNoPlaceOnTheWheelIsShownAtOnce) {
  OpenPanel(UIPanelDefine::RoulettePanel);
  Run(0.5);
  constexpr int more = 40;  // than the wheel has places
  servers.As(player, [] {
    GC_Show_TurnTable_Msg told{.poolDiamond = 9000};
    // Each prize has a different count, so the last one, with 40, can't be mistaken for one that
    // has a place on the wheel.
    for (int i = 1; i <= more; ++i) told.rewardItemDataList.push_back({.rewardKind = ItemKinds::Silver, .rewardCount = i});
    Reply(told);
    Reply(GC_Play_TurnTable_Msg{.rewardItemDataList = {told.rewardItemDataList.back()}});
  });
  ActivityCGMessage::CG_Show_Egg_Data();
  Run(5);
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::RoulettleRewardPanel));
}

// The player makes no turn and no bet here, so all entries found must come from others.
TEST_F(ActivityGames, PrizesOfOtherPlayersAreListed) {
  auto& wheel = OpenPanel(UIPanelDefine::RoulettePanel)->Owner();
  Run(0.5);
  wheel.Tell("ClickAllLog");
  EXPECT_GT(wheel.Descendant("logGrid")->GetBelow<UISuperGrid>()->Count(), 0);
  Open<BettingPanel>(UIPanelDefine::BettingPanel);
  Run(0.5);
  auto& wins = BettingLogic::betting->playerBettingMsgList;
  EXPECT_FALSE(wins.empty());
  EXPECT_TRUE(std::ranges::is_sorted(wins, std::greater<>(), &Rolemammon::time)) << "the newest stands first";
}

// Kind 2 counts in ten-thousandths of the pool: 1000 of a pool of 5000 stands for 500. A win of
// 498 is close enough to match, 503 is not. The other kinds are compared by their own count and,
// as the entry of kind 8 shows, by id; -1 means no match.
TEST(Roulette, FindsThePrizeThatAWinStandsFor) {
  std::vector<RewardItemData> ring = {{.rewardKind = 1, .rewardCount = 500},
                                      {.rewardKind = 2, .rewardCount = 1000},
                                      {.rewardKind = 8, .rewardId = 5, .rewardCount = 1}};
  auto at = [&](int kind, int id, int count) {
    return RouletteLogic::GetIndex(ring, {.rewardKind = kind, .rewardId = id, .rewardCount = count}, 5000);
  };
  EXPECT_EQ(at(2, 0, 498), 1);
  EXPECT_EQ(at(2, 0, 503), -1);
  EXPECT_EQ(at(8, 5, 1), 2);
  EXPECT_EQ(at(8, 6, 1), -1);
  EXPECT_EQ(at(1, 0, 500), 0);
  EXPECT_EQ(RouletteLogic::GetIndex(ring, ring[0], 0), -1) << "an empty pool turns no wheel";
}
TEST(HappyGo, TheRivalsHandFollowsFromThePlayersHandAndTheResult) {
  using namespace OperationHappyGoMorraDataCenter;
  // The player's hand is read from the shared morra state, so it must be set before each call. The
  // result is seen from the player's side.
  auto other = [](MorraType mine, int result) {
    morra->leftMorra = mine;
    return GetMorraTypeByResult(result);
  };
  EXPECT_EQ(other(PAPER, WON), ROCK);
  EXPECT_EQ(other(ROCK, WON), SCISSORS);
  EXPECT_EQ(other(PAPER, LOST), SCISSORS);
  EXPECT_EQ(other(SCISSORS, DRAW), SCISSORS);
}
// The tables must be loaded and the level set before the diamond values are worked out. The tree
// is shared state, so it is emptied at the end for the tests that follow.
TEST(MoneyTree, TheBowlTakesDiamondsUpToItsLimit) {
  using namespace MoneyTreeDataCenter;
  Table::LoadAll("sample/tables");
  tree->treeLv = 2;
  tree->curReceiveGold = 0;
  tree->isDouble = true;
  SetMoneyTreeDiamondValues();
  int fallen = 0;
  // Catches every piece that falls; a piece of 0 means that nothing more is to come and ends the
  // loop. The 40 pieces add up to the limit of 300, and with isDouble set the final sum is one and
  // a half times that, 450.
  for (; int piece = GetCurDropDiamondNum(); ++fallen) Catch(piece);
  EXPECT_EQ(fallen, 40);
  EXPECT_EQ(tree->curReceiveGold, 300);
  EXPECT_EQ(GetPlayOverGoldNum(), 450);
  *tree = {};
}
