/*
 * Drives the event hall and the windows around it by touches, as a player would, and then checks
 * what reached the servers: orders, claimed rows, spent diamonds. The fixture selects an event in
 * the hall and fetches its details anew, so that the checks rest on a fresh answer and not on what
 * the screen showed before. The last test is about codes that arrive before the city is there and
 * have to wait for it.
 */
#include "city/ids.h"
#include "commerce/activity/activity_hall.h"
#include "commerce/activity/activity_requests.h"
#include "commerce/activity/ids.h"
#include "commerce/activity/limit_offers.h"
#include "net/service.h"
#include "player/new_offers.h"
#include "player/role_data_center.h"
#include "pve/campaign/ids.h"
#include "scene/game_state.h"
#include "servers/game.h"
#include "servers/hero/heroes.h"
#include "servers/player/bag.h"
#include "social/red_packets/ids.h"
#include "social/red_packets/red_packets.h"
#include "staticdata/battle/heroes.h"
#include "staticdata/static_data_center.h"
#include "tests/commerce/paying.h"
#include "tests/instead.h"
#include "tests/touching.h"
#include "ui/super_grid.h"

using namespace OperationActivityDataCenter;

// What the buttons of the events ask the servers for.
struct HallTouches : PayingPlayer {
  // Opens the hall and chooses an event as a click on its entry would. The position in the shown
  // list serves as the index in the grid, so both must have the same order, and the type has to be
  // among the shown events: find would else give an index one past the last.
  void Look(int type) {
    auto* hall = Open<UIOperationActivityPanel>(UIPanelDefine::OperationActivityPanel);
    Run(1);
    auto shown = GetOperationActivityListShowInPanel();
    auto at = std::ranges::find(shown, GetActivityByTYpe(type)) - shown.begin();
    hall->activityItemGrid->SelectItem(static_cast<int>(at), true);
    Run(0.1);
    hall->OnActivityItemClick(hall->activityItemGrid->GetItemObjectByDataIndex(static_cast<int>(at))->Get<UIOperationItem>());
    Run(1);
  }
  OperationActivityPtr Told(int type) {
    auto activity = GetActivityByTYpe(type);
    // The details are asked for again and given 0.3 seconds to arrive, because a caller wants the
    // state after its last action.
    activity->AskForDetail(true);
    Run(0.3);
    return activity;
  }
  bool WasOrdered(int status) {
    // Orders are looked up by the store's product id, so the status is first translated through
    // the charge template.
    return RechargeManager::TakeOrderByProductId(ChargeDataCenter::GetChargeTemplateVOByStatus(status)->appstoreType).has_value();
  }
};

TEST_F(HallTouches, OrderTheOffersOwnProduct) {
  int first = StaticDataCenter::GetConstVO()->commerce.shouchonglibao;
  OpenPanel(UIPanelDefine::OperationLimitActivityPanel);
  Run(1);
  auto* offers = manager->TryGetPanel(UIPanelDefine::OperationLimitActivityPanel)->Owner().GetBelow<UISuperGrid>();
  std::set<EmLimitActivityType> kinds;
  for (int at = 0; at < 2; ++at) {
    auto offer = offers->GetBaseData<LimitActivityData>(at);
    kinds.insert(offer.limitActivityType);
    Touch(*this, Str("click City/LimitActivityPanel/activitySuperGrid/", at, "/OnClickGo\nseconds 1"));
    // The offer for the first purchase is ordered as the product named in the constants; the other
    // one carries its own product.
    EXPECT_TRUE(WasOrdered(offer.limitActivityType == EmLimitActivityType::FirstCharge ? first : offer.product)) << offer.product;
    manager->ClosePanel(UIPanelDefine::RECHRGERESULTPANEL);
  }
  // A set drops duplicates, so two entries mean that the rows really differ and both branches
  // above were tried.
  EXPECT_EQ(kinds.size(), 2) << "one of them is the first purchase";
}

TEST_F(HallTouches, BuyOneOfTheDaysDeals) {
  Look(DAILY_RECHARGE);
  Touch(*this, "click City/OperationActivity/activityDailyRecharge/listGrid/1/OnBuyBtnClicked\nseconds 1");
  Touch(*this, "click City/RechrgeResultPanel/OnSuccessBtnClick\nseconds 1");
  auto* page = manager->TryGetPanel(UIPanelDefine::OperationActivityPanel)->Owner().Descendant("activityDailyRecharge");
  std::vector<bool> bought;
  for (auto* deal : page->GetBelow<UISuperGrid>()->Cells()) bought.push_back(deal->Owner().Descendant("boughtBtn")->Active());
  // Rows count from 0: the touched row 1 is the middle one, and its neighbours must stay unsold.
  EXPECT_EQ(bought, (std::vector{false, true, false}));
}

TEST_F(HallTouches, PayForEachExchange) {
  servers.As(player, [] { Give({ItemKinds::Diamond, 0, 5000}); });
  Run(0.5);
  Look(HALF_PRICE_EXCHANGE);
  auto diamonds = RoleDataCenter::Resources().diamond;
  // Trade 1 is opened and cancelled, then trade 0 is raised by one and confirmed. Only the second
  // may cost anything: 2 * 125 = 250 diamonds for two exchanges.
  Touch(
      *this,
      "click City/OperationActivity/activityShop/conditionGrid/1/OnButtonClick\nclick City/OperationActiviyMulBuy/OnCancelClick\n"
      "click City/OperationActivity/activityShop/conditionGrid/0/OnButtonClick\nclick City/OperationActiviyMulBuy/+1\n"
      "click City/OperationActiviyMulBuy/OnConfirmClick\nseconds 1");
  EXPECT_EQ(RoleDataCenter::Resources().diamond, diamonds - 2 * 125);
  auto& trades = Told(HALF_PRICE_EXCHANGE)->activityExchangeDetail->exchangeActivityItemList;
  EXPECT_EQ(trades[0].getExchangeTimes, 2);
  EXPECT_EQ(trades[1].getExchangeTimes, 0);
}

TEST_F(HallTouches, TakeTheRowsReward) {
  // Collects the ids of the rows already taken. Since it goes through Told, each call asks the
  // server again.
  auto taken = [&](int type) {
    std::vector<int> rows;
    for (auto& row : Told(type)->activityItemDetail->activityItemBeanList)
      if (row.rewardState == ActivityItemBean::Taken) rows.push_back(row.activityItemId);
    return rows;
  };
  Look(LOGIN_GOAL);
  Touch(*this, "click City/OperationActivity/activityCommon/conditionGrid/0/OnRewardBtnClick\nseconds 1");
  EXPECT_EQ(taken(LOGIN_GOAL), std::vector{1});
  // Owning each hero with a campType above 0 fulfils the event's last row, which is about all of
  // them.
  servers.As(player, [] {
    for (auto* hero : HeroTemplateVODataCenter::Rows())
      if (hero->campType > 0) GrantHero(hero->heroID);
  });
  Run(1);
  auto* hall = manager->TryGetPanel(UIPanelDefine::OperationActivityPanel);
  // Windows that have opened over the hall in the meantime would catch the touches meant for it.
  Uncover(hall);
  Look(HERO_ACTIVITY);
  hall->Owner().GetBelow<UIOperationActivityTemplateCommon>()->conditionGrid->SelectItem(3, true);
  Touch(*this, "click City/OperationActivity/activityCommon/conditionGrid/3/OnRewardBtnClick\nseconds 1");
  // Row 3 isn't in the list of items: its state is kept in globalRewardState, so the list of taken
  // rows stays empty although the reward was given.
  EXPECT_EQ(taken(HERO_ACTIVITY), std::vector<int>());
  EXPECT_EQ(Told(HERO_ACTIVITY)->activityItemDetail->globalRewardState, ActivityItemBean::Taken) << "the row about all of them";
}

// Its news come a second after the reward, and until then the row looks as before.
TEST_F(HallTouches, ClaimARowOnce) {
  // Spent in advance, so that CONSUME_GOAL has a row to claim in the second round of the loop.
  servers.As(player, [] { Pay({ItemKinds::Diamond, 0, 100}); });
  std::map<int, int> asked;
  // Counts the requests by message id, so that a second claim is noticed even if the server would
  // refuse it.
  Instead answered(NetService::screens::answered, [&](const MsgWriter& request, int64_t) { ++asked[request.messageID]; });
  auto* hall = OpenPanel(UIPanelDefine::OperationActivityPanel);
  // The two events claim their rewards by different requests, hence the pairs.
  for (auto [type, request] : {std::pair(LOGIN_GOAL, ActivityCGMessage::CG_Get_ActivityReward.id),
                               {CONSUME_GOAL, ActivityCGMessage::CG_Activity_GetReward.id}}) {
    Look(type);
    // With the details held back, the reward is answered but the row keeps its old look. That is
    // the moment in which an impatient player taps again.
    servers.Fail(std::to_string(ActivityCGMessage::CG_Show_ActivityDetail.id), Fault::Hold);
    auto* row = "click City/OperationActivity/activityCommon/conditionGrid/0/OnRewardBtnClick";
    Touch(*this, row);
    Run(1);
    Uncover(hall);
    auto& button =
        *hall->Owner().GetBelow<UIOperationActivityTemplateCommon>()->conditionGrid->Cells()[0]->Owner().Descendant("rewardBtn");
    // The row was claimed once by the touch above, so none of these taps may send anything: the
    // count has to stay 1.
    TapHastily(*this, button);
    servers.LetGo();
    Run(1);
    EXPECT_EQ(asked[request], 1) << NameOf(type);
    // Only now, with the details let go, does the button vanish.
    EXPECT_FALSE(button.Active());
  }
}

TEST_F(HallTouches, ShowEachCodeThatCameWhileTheCityWasStillFar) {
  // exchange puts the game back to the login state and keeps the real one, which is restored
  // below.
  auto before = std::exchange(Main::curState, Main::GS_LOGIN);
  servers.As(player, [] {
    for (auto* code : {"FIRST", "SECOND"}) Me().Send(GC_FeeRmb_Info_Msg{.feeCode = code, .roleName = "Yrsa"});
  });
  Run(6);
  auto* panel = manager->TryGetPanel(UIPanelDefine::UIGetCashRedPacketPanel);
  // The panel may be missing or merely hidden; either will do while the codes wait.
  EXPECT_FALSE(panel && panel->isUIActive());
  Main::curState = before;
  Run(0.5);
  UIPanelManagerLocal::Release();  // the next scene comes
  Run(0.5);
  // Looked up again, since the pointer from before the release must not be used any more.
  panel = manager->TryGetPanel(UIPanelDefine::UIGetCashRedPacketPanel);
  ASSERT_TRUE(panel);
  for (auto* code : {"FIRST", "SECOND"}) {
    EXPECT_TRUE(panel->isUIActive());
    EXPECT_EQ(panel->Owner().Descendant("cashCDKey")->Get<Label>()->text, code);
    // Closing the window for one code makes room for the next, in the order of arrival; after the
    // second it stays closed.
    panel->CloseClick();
    Run(1);
  }
  EXPECT_FALSE(panel->isUIActive());
}
