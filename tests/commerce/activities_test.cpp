/*
 * Plays the activities, exchanges, races and limited offers of the city and checks what they pay,
 * when they begin and end, and what their panels show. A typical test changes the player on the
 * server inside servers.As, sends a request, lets simulated time pass with Run and then reads the
 * client's data or the rows on the screen. The request matters, since the client learns of a
 * change on the server through an answer. The fixture holds the shared steps: asking for an
 * activity's details, choosing it in the hall and paying for a product. The last test reads
 * progress texts without a server.
 */
#include "battle/hud/result_panel.h"
#include "city/ids.h"
#include "commerce/activity/activity_hall.h"
#include "commerce/activity/activity_requests.h"
#include "commerce/activity/ids.h"
#include "commerce/activity/limit_offers.h"
#include "net/server_time.h"
#include "player/bag_data_center.h"
#include "player/functions.h"
#include "player/new_offers.h"
#include "player/role_data_center.h"
#include "pve/campaign/ids.h"
#include "scene/game_state.h"
#include "servers/commerce/payments.h"
#include "servers/game.h"
#include "servers/hero/heroes.h"
#include "servers/hero/recruit.h"
#include "servers/player/bag.h"
#include "servers/pve/campaign.h"
#include "social/mail/mail_data_center.h"
#include "social/ranking/ids.h"
#include "staticdata/battle/campaign.h"
#include "staticdata/battle/heroes.h"
#include "staticdata/commerce/gifts.h"
#include "staticdata/commerce/recruit.h"
#include "staticdata/shared/function_ids.h"
#include "tests/playing_screens.h"
#include "tests/touching.h"
#include "ui/ids.h"

using namespace OperationActivityDataCenter;

namespace {
struct ActivityScreens : PlayingScreens {
  // The activity as its page shows it.
  OperationActivityPtr Look(int type) {
    auto activity = GetActivityByTYpe(type);
    // Asks anew on each call, so a second Look shows what has changed on the server since the
    // first. Without the wait the old details would be read.
    activity->AskForDetail(true);
    Run(0.3);
    return activity;
  }
  // Brings up an activity's page as a player would. The activity must be among those shown in the
  // hall. Its row is scrolled to first and given a moment, because the click needs the object that
  // displays it.
  void Choose(UIOperationActivityPanel& hall, int type) {
    auto shown = GetOperationActivityListShowInPanel();
    int at = static_cast<int>(std::ranges::find(shown, GetActivityByTYpe(type)) - shown.begin());
    hall.activityItemGrid->SelectItem(at, true);
    Run(0.1);
    hall.OnActivityItemClick(hall.activityItemGrid->GetItemObjectByDataIndex(at)->Get<UIOperationItem>());
    Run(1);
  }
  int64_t Diamonds() { return RoleDataCenter::Resources().diamond; }
  // Acts as a purchase that has gone through: finds the product's row in the charge table and
  // hands it to the handlers in whenPaid. No request of the client is involved, so a test has to
  // ask before it can see the effect. The product must exist in the table.
  void PayFor(int product) {
    servers.As(player, [product] {
      auto row = ChargeTemplateVODataCenter::First([&](auto& one) { return one.statusID == product; });
      for (auto* also : whenPaid) also(*row);
    });
  }
};
}  // namespace

TEST_F(ActivityScreens, SpentDiamondsReachTheSpendingGoalsAndEachPaysOnce) {
  // Asks for the details and lists the state of each goal: 0 is not reached, 1 can be taken, 2 has
  // been taken.
  auto states = [&] {
    std::vector<int> states;
    for (auto& one : Look(CONSUME_GOAL)->activityItemDetail->activityItemBeanList) states.push_back(one.rewardState);
    return states;
  };
  EXPECT_EQ(states(), (std::vector{0, 0, 0, 0}));
  servers.As(player, [] { Pay({ItemKinds::Diamond, 0, 320}); });
  EXPECT_EQ(states(), (std::vector{1, 1, 0, 0}));

  auto gold = RoleDataCenter::Resources().gold;
  // Takes the same reward twice. The state goes from 1 to 2 and the gold rises by 5000 once, not
  // by 10000, so the second request pays nothing.
  for (int i = 0; i < 2; ++i) {
    ActivityCGMessage::CG_Activity_GetReward(CONSUME_GOAL, 1);
    Run(0.3);
  }
  EXPECT_EQ(states(), (std::vector{2, 1, 0, 0}));
  EXPECT_EQ(RoleDataCenter::Resources().gold, gold + 5000);
  // Requests count the goals from 1 and the list counts from 0, so goal 3 is states()[2].
  ActivityCGMessage::CG_Activity_GetReward(CONSUME_GOAL, 3);
  EXPECT_EQ(states()[2], 0) << "it isn't reached";
}

TEST_F(ActivityScreens, TheHallShowsEachActivityOnThePageOfItsKind) {
  auto* hall = Open<UIOperationActivityPanel>(UIPanelDefine::OperationActivityPanel);
  Run(1);
  // Names the pages that are active. Comparing the whole list also shows that no second page was
  // left visible behind the right one.
  auto shown = [&] {
    std::vector<std::string> pages;
    for (auto* page : hall->Owner().AllBelow<UIOperationActivityTemplate>())
      if (page->Owner().ActiveSelf()) pages.push_back(page->Class().name);
    return pages;
  };
  EXPECT_EQ(shown(), std::vector<std::string>{"UIOperationActivityTemplateDaily"});
  EXPECT_FALSE(hall->Owner().Descendant("daysList0")->Descendant("lblNumber")->Active()) << "a day is a gift without a number";
  auto diamonds = Diamonds();
  hall->Owner().GetBelow<UIOperationActivityTemplateDaily>()->OnTodayBtnClick();
  Run(1);
  EXPECT_GT(Diamonds(), diamonds);

  // When the activity that is looked at ends, its neighbour shows.
  RemoveActivityFromList(*GetActivityByTYpe(DAILY_CHARGE));
  Run(1);
  EXPECT_EQ(shown(), std::vector<std::string>{"UIOperationActivityTemplateCommon"});
}

TEST_F(ActivityScreens, OpenOnceTheServerHasToldTheActivities) {
  for (bool isLimited : {true, false}) {
    auto* panel = isLimited ? UIPanelDefine::OperationLimitActivityPanel : UIPanelDefine::OperationActivityPanel;
    // The panel opens with the answer and not with the request: it is still closed right after
    // asking and open a second later.
    RequestOperationActivityStaticData(true, isLimited);
    EXPECT_FALSE(manager->IsPanelOpen(panel));
    Run(1);
    EXPECT_TRUE(manager->IsPanelOpen(panel));
  }
}

TEST_F(ActivityScreens, ALateAnswerLeavesTheHallsListWhereThePlayerHasScrolledIt) {
  servers.Fail("", Fault::Hold, 1000);
  auto* hall = Open<UIOperationActivityPanel>(UIPanelDefine::OperationActivityPanel);
  Run(1);
  auto& list = *hall->activityItemGrid;
  // The hall opens while the answers are held back, and the list is moved to its last row. The
  // offset must be above 0, or staying in place would prove nothing once the answers arrive.
  list.SelectItem(list.Count() - 1, true, true, false);
  Run(1);
  float before = list.GetOffsetNow();
  ASSERT_GT(before, 0);
  servers.LetGo();
  Run(1);
  EXPECT_EQ(list.GetOffsetNow(), before);
}

// Also for who plays on while they do.
TEST_F(ActivityScreens, EventsBeginAnewWhenTheirRoundEnds) {
  auto types = [] {
    std::set<int> types;
    for (auto& one : GetOperationActivityListShowInPanel()) types.insert(one->activityListData.type);
    return types;
  };
  auto lookAtAll = [&] {
    Open<UIOperationActivityPanel>(UIPanelDefine::OperationActivityPanel);
    Run(1);
    for (auto& one : GetOperationActivityListShowInPanel()) one->AskForDetail(true);
    Run(1);
  };
  lookAtAll();
  auto before = types();
  // Two weeks pass, the first with the hall open and the second with it closed, so activities have
  // to be renewed both under the player's eyes and away from them.
  for (bool isOpen : {true, false}) {
    if (!isOpen) manager->ClosePanel(UIPanelDefine::OperationActivityPanel);
    Run(7 * 24 * 3600, 3600);
    lookAtAll();
    EXPECT_EQ(types(), before) << isOpen;
    // The same types could also be leftovers of the old round; an end that lies ahead shows that a
    // new one runs.
    EXPECT_GT(GetActivityByTYpe(LOGIN_GOAL)->activityListData.endTime, SystemDataCenter::Now());
  }
}

TEST_F(ActivityScreens, ActivitiesOnOnePageKeepTheirOwnRows) {
  auto* hall = Open<UIOperationActivityPanel>(UIPanelDefine::OperationActivityPanel);
  Run(1);
  // The three activities share one page but not one kind of row. The order with bar, without, with
  // bar makes the page change its rows at both switches.
  for (auto [type, hasBar] : {std::pair{LEVEL_GOAL, true}, {LOGIN_GOAL, false}, {CONSUME_GOAL, true}}) {
    Choose(*hall, type);
    auto rows = hall->Owner().GetBelow<UIOperationActivityTemplateCommon>()->conditionGrid->Cells();
    ASSERT_FALSE(rows.empty());
    EXPECT_EQ(dynamic_cast<UIOperationConditionItemWithProgressBar*>(rows[0]) != nullptr, hasBar) << NameOf(type);
  }
}

TEST_F(ActivityScreens, AGoalReachedOnAnotherScreenShowsWhenTheHallIsSeenAgain) {
  auto* hall = Open<UIOperationActivityPanel>(UIPanelDefine::OperationActivityPanel);
  Run(1);
  Choose(*hall, CONSUME_GOAL);
  // Reads the state from the first row on the screen and not from the activity, as the display is
  // what is tested. Without rows it gives -1, which matches no state.
  auto first = [&] {
    auto rows = hall->Owner().GetBelow<UIOperationActivityTemplateCommon>()->conditionGrid->Cells();
    return rows.empty() ? -1 : dynamic_cast<UIOperationConditionItem&>(*rows[0]).data.activityItemBean.rewardState;
  };
  EXPECT_EQ(first(), ActivityItemBean::NotReached);
  // A second panel is opened after the hall, and the diamonds are spent before it closes. The test
  // doesn't ask for the details itself, so coming back to the hall has to refresh the row.
  OpenPanel(UIPanelDefine::OperationActivityEquipExchangePanel);
  Run(1);
  servers.As(player, [] { Pay({ItemKinds::Diamond, 0, 100}); });
  manager->ClosePanel(UIPanelDefine::OperationActivityEquipExchangePanel);
  Run(1);
  EXPECT_EQ(first(), ActivityItemBean::Reached);
}

TEST_F(ActivityScreens, AHeroWhoseGiftWasTakenHasNoLink) {
  servers.As(player, [] {
    // Pretends a draw of hero 10010 by calling the server's own handlers. The draw is marked as a
    // fragment and counts all the same: the first row loses its link, while the second keeps it.
    GC_Hero_Recruit_Msg drawn{.recruitHeroList = {{.isFragment = 1, .heroId = 10010}}};
    for (auto* count : whenRecruited) count(RecruitTypes::Senior, drawn);
  });
  auto& heroes = Look(RECRUIT_HEROAWARD)->activityItemDetail->activityItemBeanList;
  EXPECT_EQ(heroes[0].jumpTo, "");
  EXPECT_NE(heroes[1].jumpTo, "");
}

TEST_F(ActivityScreens, AnActivityWithNothingToTakeLosesItsDotOnceItWasOpened) {
  SystemDataCenter::newDay = true;
  EXPECT_TRUE(HasReward(SPECIAL_SHOP_REFRESH)) << "nobody knows what it holds";
  Look(SPECIAL_SHOP_REFRESH);
  EXPECT_FALSE(HasReward(SPECIAL_SHOP_REFRESH));
}

TEST_F(ActivityScreens, HeroesOfAllCampsBringAnAdditionalReward) {
  // Step 100 stands for the reward for all camps together, whose state is kept in
  // globalRewardState. Steps such as 1 belong to a single camp and are found in the list.
  constexpr int all = 100;
  auto take = [&](int step) {
    ActivityCGMessage::CG_Activity_GetReward(HERO_ACTIVITY, step);
    Run(0.3);
    return Look(HERO_ACTIVITY)->activityItemDetail;
  };
  EXPECT_EQ(take(all)->globalRewardState, ActivityItemBean::NotReached);
  servers.As(player, [] {
    for (int camp = 1; camp <= 3; ++camp)
      for (auto* hero : HeroTemplateVODataCenter::Rows())
        if (hero->campType == camp) GrantHero(hero->heroID);
  });
  EXPECT_EQ(Look(HERO_ACTIVITY)->activityItemDetail->globalRewardState, ActivityItemBean::Reached);
  EXPECT_EQ(take(all)->globalRewardState, ActivityItemBean::Taken);
  EXPECT_EQ(take(1)->activityItemBeanList[0].rewardState, ActivityItemBean::Taken) << "each camp still pays by itself";
}

TEST_F(ActivityScreens, AnExchangeIsPaidAndLimited) {
  servers.As(player, [] { Give({ItemKinds::Diamond, 0, 5000}); });
  auto& trades = Look(HALF_PRICE_EXCHANGE)->activityExchangeDetail;
  int id = trades->activityId;
  auto diamonds = Diamonds();
  // Four trades at 125 diamonds cost 500. Ten are allowed, so the seven asked for next exceed the
  // six left and are refused as a whole: neither the purse nor the count of 4 changes.
  ActivityCGMessage::CG_Get_ActivityReward(id, 1, 4);
  Run(0.3);
  EXPECT_EQ(Diamonds(), diamonds - 4 * 125);
  ActivityCGMessage::CG_Get_ActivityReward(id, 1, 7);  // six are left
  Run(0.3);
  EXPECT_EQ(Diamonds(), diamonds - 4 * 125);
  EXPECT_EQ(Look(HALF_PRICE_EXCHANGE)->activityExchangeDetail->exchangeActivityItemList[0].getExchangeTimes, 4);
}

TEST_F(ActivityScreens, AnExchangeShowsItsUsualPriceIfThatDiffers) {
  auto* hall = Open<UIOperationActivityPanel>(UIPanelDefine::OperationActivityPanel);
  Run(1);
  Choose(*hall, HALF_PRICE_EXCHANGE);
  // Works on a copy, so the details that the activity holds stay as they are until the changed
  // message is shown.
  GC_Show_ExchangeDetail_Msg detail = *GetActivityByTYpe(HALF_PRICE_EXCHANGE)->activityExchangeDetail;
  auto trade = detail.exchangeActivityItemList[0];
  detail.exchangeActivityItemList.clear();
  constexpr int silver = ItemKinds::Silver, diamond = ItemKinds::Diamond;
  // Four usual prices against an actual one of 5000 silver: another currency, another amount, the
  // same price, and none. The first two differ and show the old cost; the last two don't.
  for (auto& usual : std::vector<std::vector<RewardData>>{{{diamond, 0, 50}}, {{silver, 0, 9000}}, {{silver, 0, 5000}}, {}}) {
    trade.beforeConsumeList = usual;
    trade.afterConsumeList = {{silver, 0, 5000}};
    detail.exchangeActivityItemList.push_back(trade);
  }
  ShowActivityDetail(Make<GC_Show_ExchangeDetail_Msg>(detail));
  Run(0.1);
  std::vector<bool> shown;
  for (auto* row : hall->Owner().GetBelow<UIOperationActivityTemplateExchange>()->conditionGrid->Cells())
    shown.push_back(row->Owner().Descendant("oldCost")->Active());
  EXPECT_EQ(shown, (std::vector{true, true, false, false}));
}

TEST_F(ActivityScreens, OldGearIsTakenWhateverItsLevel) {
  constexpr int helmet = 60002, whetstone = 50005;
  servers.As(player, [] {
    for (auto& piece : Me().Get<OwnedItems>().equips)
      if (piece.equipId == helmet) piece.lv = 3;
  });
  int helmets = BagDataCenter::GetEquipNumById(helmet), whetstones = BagDataCenter::GetItemNumByID(whetstone);
  OpenPanel(UIPanelDefine::OperationActivityEquipExchangePanel);
  Run(0.5);
  Touch(*this, "click City/EquipExchangePanel/exchangeGrid/2/exchengeHander\nseconds 1");
  EXPECT_EQ(BagDataCenter::GetItemNumByID(whetstone), whetstones + 2);
  EXPECT_EQ(BagDataCenter::GetEquipNumById(helmet), helmets - 1);
}

TEST_F(ActivityScreens, RefinedGearIsTakenLast) {
  static constexpr int helmet = 60002;
  int64_t refined = 0;
  servers.As(player, [&] {
    Give({ItemKinds::EquipmentAndDebris, helmet, 2});
    auto& owned = Me().Get<OwnedItems>();
    // The first helmet in the bag becomes the refined one, so an exchange that simply took the
    // first match would take it. Its key tells it apart from the plain helmets given above.
    refined = std::ranges::find(owned.equips, helmet, &EquipBagInfo::equipId)->key;
    owned.refined[refined].equipFinishSuccinct = {.key = refined, .curValue1 = 5};
  });
  OpenPanel(UIPanelDefine::OperationActivityEquipExchangePanel);
  Run(0.5);
  Touch(*this, "click City/EquipExchangePanel/exchangeGrid/2/exchengeHander\nseconds 1");
  servers.As(player, [&] { EXPECT_EQ(std::ranges::count(Me().Get<OwnedItems>().equips, refined, &EquipBagInfo::key), 1); });
}

TEST_F(ActivityScreens, GoldThatComesWhileThePlayerLooksCanBeExchanged) {
  constexpr int armour = 60012;
  auto tell = [&] {
    RoleCGMessage::CG_Loading_Role(true);
    Run(0.5);
  };
  // Without gold the exchange can't be paid when the panel opens. The money comes afterwards, and
  // the panel isn't opened again before the click.
  servers.As(player, [] { Me().Get<RoleResBean>().gold = 0; });
  tell();
  OpenPanel(UIPanelDefine::OperationActivityEquipExchangePanel);
  Run(0.5);
  servers.As(player, [] { Give({ItemKinds::Silver, 0, 100'000}); });
  tell();
  Touch(*this, "click City/EquipExchangePanel/exchangeGrid/1/exchengeHander\nseconds 1");
  EXPECT_EQ(BagDataCenter::GetEquipNumById(armour), 1);
}

TEST_F(ActivityScreens, FragmentsThatComeWhileThePlayerLooksCanBeExchanged) {
  static constexpr int hero = 10060;
  OpenPanel(UIPanelDefine::OperationActivityInstanceMaterialExchangePanel);
  Run(1);
  servers.As(player, [] { Give({ItemKinds::HeroDebris, hero * 100, 20}); });  // somebody of his club has sent them
  // Nothing here asks for the bag or the panel's data; the answer about mails has to be enough for
  // the fragments to be noticed.
  EmailCGMessage::CG_Get_EmailList(true);
  Run(0.5);
  Touch(*this, "click City/OperationActivityInstanceMaterialExchangePanel/exchangeGrid/1/exchengeHander\nseconds 1");
  servers.As(player, [] { EXPECT_TRUE(Me().Get<OwnedHeroes>().everOwned.contains(hero)); });
}

TEST_F(ActivityScreens, RacesPayByMailWhenTheyAreOver) {
  auto prizes = [&](const char* title) {
    EmailCGMessage::CG_Get_EmailList(true);
    Run(0.5);
    return std::ranges::count(MailDataCenter::mails->mailList.value(), title, [](auto& mail) { return mail->title; });
  };
  servers.As(player, [] {  // so far that he sees them; and one draw of the limited recruit
    Me().Get<RoleInfoBean>().lv = 10;
    // One entry without further details is enough to count as a draw; without a draw he would have
    // no place in that race.
    GC_Hero_Recruit_Msg drawn{.recruitHeroList = {{}}};
    for (auto* count : whenRecruited) count(RecruitTypes::LimitRecruitOne, drawn);
  });
  Playing::Run(14 * 24 * 3600, 3600);
  Run(0.5);
  for (auto* race : {"LevelRace_01", "PowerRace_01"}) EXPECT_EQ(prizes(race), 1) << race;
  EXPECT_EQ(prizes("ThunderEvent_01"), 1) << "with the prizes of two weeks";
  EXPECT_EQ(prizes("Function_LimitRecruit"), 2) << "his place, and the box that he hasn't opened";
}

TEST_F(ActivityScreens, AnOpenRankingShowsThePrizesOfTheNextRace) {
  for (auto* id : {UIPanelDefine::LevelRankPanel, UIPanelDefine::PowerRankPanel}) {
    auto* race = OpenPanel(id);
    // Counts the visible labels called lblNumber, which here stand for the prizes. Hidden ones are
    // left out, since rows that are switched off would be counted too.
    auto prizes = [race] {
      return std::ranges::count_if(race->Owner().AllBelow<Label>(),
                                   [](auto* label) { return label->Owner().Active() && label->Owner().name == "lblNumber"; });
    };
    Run(1);
    EXPECT_GT(prizes(), 0) << id;
    // The ranking stays open for two weeks, so the race it was opened for ends meanwhile and the
    // prizes of the next have to appear without reopening.
    Run(14 * 24 * 3600, 3600);
    Run(2);
    EXPECT_GT(prizes(), 0) << id;
  }
}

TEST_F(ActivityScreens, APrizeBearsTheDayOnWhichItsRoundEnded) {
  servers.As(player, [] {
    GC_Hero_Recruit_Msg drawn{.recruitHeroList = {{}}};
    for (auto* count : whenRecruited) count(RecruitTypes::LimitRecruitOne, drawn);
  });
  // Read before time passes, because the activity may have begun a new round afterwards and would
  // give another end.
  auto ends = OperationActivityDataCenter::GetActivityByTYpe(ActivityTypes::LIMIT_RECRUIT)->EndTime();
  constexpr double tenDays = 10 * 24 * 3600;
  Playing::Run(tenDays, tenDays);  // nobody plays meanwhile
  EmailCGMessage::CG_Get_EmailList(true);
  Run(0.5);
  auto& mails = MailDataCenter::mails->mailList.value();
  // The title alone isn't enough: the prize for a place and the unopened box share it, so the
  // content decides.
  auto prize = std::ranges::find_if(
      mails, [](auto& mail) { return mail->title == "Function_LimitRecruit" && mail->content == "Mail_Race"; });
  ASSERT_NE(prize, mails.end());
  // Ten days pass in one step, so the server comes to the prize long after the round. The mail
  // must still bear the end of the round, within two seconds.
  EXPECT_NEAR((*prize)->createtime, ends, 2000);
}

TEST_F(ActivityScreens, ALevelOpensOffersForADay) {
  auto offered = [] {
    std::set<int> products;
    for (auto& offer : LimitOffers::All())
      if (offer.IsOpen()) products.insert(offer.product);
    return products;
  };
  auto look = [&] {
    ActivityCGMessage::CG_Resident_Info();
    Run(0.5);
  };
  // The list remembers which offers have already popped up. Emptied, it makes the client behave as
  // if just started.
  LimitOffers::limitActivityPopedList.clear();
  look();
  EXPECT_EQ(LimitOffers::offers->_limitActivityNewTarge, 0) << "at first nothing is new";
  constexpr int levelFive = 26, levelTen = 27;
  EXPECT_FALSE(offered().contains(levelFive));
  // Level 7 lies between the two offers: the one for level five opens, the one for level ten
  // doesn't yet.
  servers.As(player, [] { Me().Get<RoleInfoBean>().lv = 7; });
  look();
  EXPECT_TRUE(offered().contains(levelFive) && !offered().contains(levelTen));
  EXPECT_EQ(RoleDataCenter::Info().isLimitActivity, 1);
  for (bool isNew : {true, false}) {
    showNewOffers();
    EXPECT_EQ(manager->IsPanelOpen(UIPanelDefine::OperationLimitActivityPanel), isNew) << "it shows itself once";
    manager->ClosePanel(UIPanelDefine::OperationLimitActivityPanel);
  }

  PayFor(levelFive);
  look();
  EXPECT_FALSE(offered().contains(levelFive));
  servers.As(player, [] { Me().Get<RoleInfoBean>().lv = 10; });
  look();
  EXPECT_TRUE(offered().contains(levelTen));
  EXPECT_TRUE(LimitOffers::offers->_limitActivityIsShowNew);
  // Opening the panel by hand counts as having seen the new offers, so showNewOffers must not
  // bring them up again.
  servers.As(player, [] { Me().Get<RoleInfoBean>().lv = 20; });
  OpenPanel(UIPanelDefine::OperationLimitActivityPanel);
  Run(0.5);
  manager->ClosePanel(UIPanelDefine::OperationLimitActivityPanel);
  showNewOffers();
  EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::OperationLimitActivityPanel)) << "he has just seen it there";
  Run(25 * 3600, 3600);
  EXPECT_FALSE(offered().contains(levelTen));
  LimitOffers::limitActivityPopedList.clear();  // the game was started anew
  look();
  showNewOffers();
  EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::OperationLimitActivityPanel)) << "for what is over";
}

TEST_F(ActivityScreens, AGiftThatOpensLaterProlongsTheTimeInTheHall) {
  // Gives the first two characters of the gift's countdown in the hall, which are the hours. The
  // hall is closed again so that the next call builds the text anew.
  auto left = [&] {
    auto* hall = Open<UIOperationActivityPanel>(UIPanelDefine::OperationActivityPanel);
    Run(1);
    auto shown = GetOperationActivityListShowInPanel();
    int at = static_cast<int>(std::ranges::find(shown, GetActivityByTYpe(DAILY_GIFT)) - shown.begin());
    hall->activityItemGrid->SelectItem(at, true);
    Run(0.1);
    auto text = hall->activityItemGrid->GetItemObjectByDataIndex(at)->Get<UIOperationItem>()->countDownTimer->text;
    hall->CloseClick();
    return text.substr(0, 2);
  };
  servers.As(player, [] { Me().Get<RoleInfoBean>().lv = 7; });
  left();
  Look(DAILY_GIFT);
  // Of the gift's 24 hours 22 are gone and some seconds more, so a little less than two are left
  // and the hours read 01.
  Run(22 * 3600, 3600);
  EXPECT_EQ(left(), "01");
  // Level 12 opens a further gift with a day of its own. The hall goes by the gift that ends last,
  // so the hours read 23 again.
  servers.As(player, [] { Me().Get<RoleInfoBean>().lv = 12; });
  EXPECT_EQ(left(), "23");
}

// Also one that was made before the player knew that nothing was left.
TEST_F(ActivityScreens, EachPaymentBringsWhatItIsFor) {
  // Measures one payment by the diamonds before and after it. Called twice for the same product it
  // must give the same amount, though the first payment may have used up the offer.
  auto brings = [&](int product) {
    auto before = Diamonds();
    PayFor(product);
    Look(CONSUME_GOAL);  // the purse comes with any answer
    return Diamonds() - before;
  };
  constexpr int diamonds = 2, levelGift = 26, bargain = 55, dealOfTheDay = 23;
  brings(diamonds);  // the first purchase of all has gifts of its own
  for (int product : {levelGift, bargain, dealOfTheDay}) {
    auto first = brings(product);
    EXPECT_GT(first, 0) << product;
    EXPECT_EQ(brings(product), first) << product;
  }
}

TEST_F(ActivityScreens, TheWayToTheOffersStaysWhileEventsSell) {
  // Each call really pays, so the two checks build on each other: after the bargain there is still
  // something to sell, after the small card nothing is left and the way to the offers goes.
  auto isShown = [&](int product) {
    PayFor(product);
    ActivityCGMessage::CG_Resident_Info();
    Run(0.5);
    return RoleDataCenter::Info().isLimitActivity == 1;
  };
  constexpr int bargain = 55, smallCard = 5;
  EXPECT_TRUE(isShown(bargain));
  EXPECT_FALSE(isShown(smallCard));
}

TEST_F(ActivityScreens, OffersBeginAtTheirTopEachTime) {
  servers.As(player, [] { Me().Get<RoleInfoBean>().lv = 20; });
  auto open = [&] {
    auto* panel = OpenPanel(UIPanelDefine::OperationLimitActivityPanel);
    Run(1);
    return panel->Owner().GetBelow<UISuperGrid>();
  };
  auto* offers = open();
  offers->SelectItem(offers->Count() - 1, true);
  Run(0.1);
  // The list must have moved, or finding it at 0 after reopening would prove nothing.
  ASSERT_GT(offers->GetOffsetNow(), 0);
  manager->ClosePanel(UIPanelDefine::OperationLimitActivityPanel);
  EXPECT_EQ(open()->GetOffsetNow(), 0);

  manager->ClosePanel(UIPanelDefine::OperationLimitActivityPanel);
  // The second half opens the panel while answers are held back. The player scrolls before they
  // arrive, and letting them go must not reset the list.
  servers.Fail("", Fault::Hold, 1000);
  offers = open();
  offers->SelectItem(offers->Count() - 1, true);
  Run(1);
  float before = offers->GetOffsetNow();
  servers.LetGo();
  Run(1);
  EXPECT_EQ(offers->GetOffsetNow(), before) << "a late answer doesn't take the player elsewhere";
}

// A row that has shown what was sold out shows the next offer later.
TEST_F(ActivityScreens, OnlySoldOutOffersAreGrey) {
  servers.As(player, [] { Me().Get<RoleInfoBean>().lv = 20; });
  auto askForGifts = [&] {
    ActivityCGMessage::CG_Resident_Info();
    Run(0.5);
  };
  askForGifts();
  auto open = [&] {
    auto* panel = OpenPanel(UIPanelDefine::OperationLimitActivityPanel);
    Run(1);
    return panel->Owner().GetBelow<UISuperGrid>();
  };
  // Looks at the first row's button and tells whether the picture on it is grey, which marks an
  // offer as sold out.
  auto isFirstGrey = [](UISuperGrid& offers) {
    return offers.Cells()[0]->Owner().GetBelow<UIButton3>()->Owner().GetBelow<Sprite>()->grey;
  };
  auto* offers = open();
  EXPECT_FALSE(isFirstGrey(*offers));
  constexpr int levelFive = 26;
  PayFor(levelFive);
  askForGifts();
  EXPECT_TRUE(isFirstGrey(*offers)) << "it stays while the player looks";
  // Closing and reopening drops the bought offer, and the first row now shows another one. The
  // grey of its former content must not stay with it.
  manager->ClosePanel(UIPanelDefine::OperationLimitActivityPanel);
  EXPECT_FALSE(isFirstGrey(*open()));
}

TEST_F(ActivityScreens, OffersComeAlsoWhenTheServerRefusesThemAtFirst) {
  auto entersCity = [] {
    RoleDataCenter::OnNewFunctionOpened({Functions::LimitActivity});
    RequestOperationActivityStaticData(false, false);
  };
  servers.As(player, [] { Me().Get<RoleInfoBean>().lv = 20; });
  UISuperGrid* shown = nullptr;
  auto offers = [&] {
    std::set<int> products;
    for (int i = 0; i < shown->Count(); ++i) products.insert(shown->GetBaseData<LimitActivityData>(i).product);
    return products;
  };
  // Refuses requests until Refuse(0), so neither entering the city nor opening the panel gets its
  // data.
  servers.Refuse(1);
  entersCity();
  Run(1);
  auto* panel = OpenPanel(UIPanelDefine::OperationLimitActivityPanel);
  shown = panel->Owner().GetBelow<UISuperGrid>();
  Run(1);
  servers.Refuse(0);
  // The test sends nothing in these twenty seconds; the client has to ask again on its own for the
  // offers to appear.
  Run(20);
  auto late = offers();
  manager->ClosePanel(UIPanelDefine::OperationLimitActivityPanel);
  entersCity();
  Run(1);
  OpenPanel(UIPanelDefine::OperationLimitActivityPanel);
  Run(1);
  // Two empty lists would be equal as well, so the late one must hold more than five offers.
  EXPECT_GT(late.size(), 5);
  EXPECT_EQ(late, offers());
}

TEST_F(ActivityScreens, TheNextLevelsGiftIsOfferedThoughTheLastHadTheSameProduct) {
  constexpr int levelFive = 26;
  // Gives the second gift the product of the first, so the two differ by level alone. Whether a
  // gift was bought can then not be told from the product.
  const_cast<int&>(GiftsTemplateVODataCenter::GetTemplateVO(2)->statusID) = levelFive;
  auto reach = [&](int level) {
    servers.As(player, [level] { Me().Get<RoleInfoBean>().lv = level; });
    ActivityCGMessage::CG_Resident_Info();
    Run(0.5);
  };
  reach(7);
  PayFor(levelFive);
  reach(10);
  auto* shown = OpenPanel(UIPanelDefine::OperationLimitActivityPanel)->Owner().GetBelow<UISuperGrid>();
  Run(1);
  // Collects the levels of the rows that sell this product. The gift for level five is paid, so 10
  // alone remains.
  std::vector<int> levels;
  for (int i = 0; i < shown->Count(); ++i)
    if (auto offer = shown->GetBaseData<LimitActivityData>(i); offer.product == levelFive) levels.push_back(offer.openlevel);
  EXPECT_EQ(levels, std::vector{10});
}

TEST_F(ActivityScreens, FightsTellThatTheyPayDoubleThoughTheServerRefusesToSayAtFirst) {
  auto elite = BattleNormalSetVODataCenter::First([](auto& wave) { return EnumCollection::IsElite(wave); });
  // Builds a message that names the activity twice: first as ended, with operType 0, then with the
  // given one. With 1 it ends and begins anew, so the client must ask for its details again; with
  // 0 it just ends.
  auto list = [&](int operType) {
    GC_Show_Activity_Msg news{.activityList = {GetActivityByTYpe(WAR_REWARD_DOUBLE)->activityListData}};
    news.activityList[0].operType = 0;
    news.activityList.push_back(news.activityList[0]);
    news.activityList[1].operType = operType;
    ShowAcitivity(Make<GC_Show_Activity_Msg>(news));
  };
  servers.Refuse(1);
  // Forgets what an earlier answer has told, so the factor of 2 can come from a later attempt
  // alone. Six seconds are left for that after the refusals stop.
  doubleWar = {};
  list(1);
  Run(1);
  servers.Refuse(0);
  Run(6);
  EXPECT_EQ(FbJieSuanWinUIPanel::rewardMultiplier(*elite), 2);
  list(0);
  EXPECT_EQ(FbJieSuanWinUIPanel::rewardMultiplier(*elite), 1) << "it has ended";
}

TEST_F(ActivityScreens, AnOfferThatTheServerEndsLeavesTheOpenListUntilItBeginsAnew) {
  auto* offers = OpenPanel(UIPanelDefine::OperationLimitActivityPanel)->Owner().GetBelow<UISuperGrid>();
  Run(1);
  int before = offers->Count();
  GC_Show_Activity_Msg news{.activityList = {GetActivityByTYpe(BARGAINPRICE_GIFT)->activityListData}};
  // As operType false is 0 and ends the offer, true is 1 and begins it. The open list loses one
  // row and gets it back without being reopened.
  for (bool begins : {false, true}) {
    news.activityList[0].operType = begins;
    ShowAcitivity(Make<GC_Show_Activity_Msg>(news));
    Run(1);
    EXPECT_EQ(offers->Count(), begins ? before : before - 1);
  }
}

TEST_F(ActivityScreens, WinningWavesOpensOffers) {
  constexpr int fiveWaves = 51, threeElites = 53;
  auto isOffered = [&](int product) {
    ActivityCGMessage::CG_Resident_Info();
    Run(0.5);
    return std::ranges::any_of(LimitOffers::All(), [=](auto& offer) { return offer.product == product && offer.IsOpen(); });
  };
  EXPECT_FALSE(isOffered(fiveWaves));
  servers.As(player, [] {
    // Five waves won with three stars open the offer for five waves but not the one for three
    // elites.
    for (int wave : {10101, 10102, 10103, 10201, 10202}) Me().Get<CampaignState>().Wave(wave).star = 3;
  });
  EXPECT_TRUE(isOffered(fiveWaves));
  EXPECT_FALSE(isOffered(threeElites));
}

TEST_F(ActivityScreens, ALinkLeadsIntoTheArenaOnceTheArenaIsOpen) {
  // The jump is tried as from within the city. The state is global, so it is set back at the end,
  // or later tests would start with it.
  Main::curState = Main::GS_CITY;
  auto goesThere = [&](const std::vector<int32_t>& functions) {
    RoleDataCenter::OnOpenedFunctionDataReceived(functions);
    Jump("ArenaPanel");
    return manager->IsPanelOpen(UIPanelDefine::ArenaPanel);
  };
  EXPECT_FALSE(goesThere({}));
  EXPECT_TRUE(goesThere({Functions::Arena}));
  Main::curState = Main::GS_NONE;
}

TEST_F(ActivityScreens, ADotTellsWhereSomethingCanBeTaken) {
  // Reads the last value sent for the activity's dot. If none was sent the dot counts as dark, as
  // it does for 0.
  auto isLit = [](int type) {
    auto told = RedPointManager::eventDispatcher.GetData(RedPointOf(type));
    return !told.empty() && told.Get<int64_t>(0) > 0;
  };
  Look(CONSUME_GOAL);
  EXPECT_FALSE(HasReward(CONSUME_GOAL) || isLit(CONSUME_GOAL));
  servers.As(player, [] { Pay({ItemKinds::Diamond, 0, 100}); });
  Look(CONSUME_GOAL);
  EXPECT_TRUE(HasReward(CONSUME_GOAL) && isLit(CONSUME_GOAL));
}

TEST(ActivityProgress, ReadsWhatTheServerWrites) {
  // The text comes first and its values follow, parted by #: {0} becomes 10, {1} becomes 3, and
  // {2} has no value and vanishes.
  ActivityItemBean condition{.progress = "Key {0}/{1}{2}#10#3"};
  EXPECT_EQ(GetProgressText(condition), "Key 10/3_Red") << "a place without a value is empty";
  // The bar takes the same values with the goal first: 3 of 10 are reached, a share of 0.3.
  auto bar = GetProgressBarValue(condition);
  EXPECT_EQ(bar.Text(), "3/10");
  EXPECT_FLOAT_EQ(bar.Share(), 0.3f);
  // Here the first number is what was used and the second the limit: 3#5 leaves 2, and 5#3 gives 0
  // instead of -2. Three numbers or plain text give 0 as well.
  for (auto [progress, left] : {std::pair{"3#5", 2}, {"5#3", 0}, {"2#5#1", 0}, {"x", 0}}) {
    condition.progress = progress;
    EXPECT_EQ(GetLimitNum(condition), left) << progress;
  }
  OperationActiviyData activity;
  activity.activityItemDetail = Make<GC_Show_ActivityDetail_Msg>();
  // The progress of these entries is a range from first to last: 10 falls into 6#20, while 21 lies
  // beyond both and yields nothing.
  for (auto* range : {"1#5", "6#20"}) activity.activityItemDetail->activityItemBeanList.push_back({.progress = range});
  EXPECT_EQ(activity.GetBeanInRange(10)->progress, "6#20");
  EXPECT_FALSE(activity.GetBeanInRange(21));
}
