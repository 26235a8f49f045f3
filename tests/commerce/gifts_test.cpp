/*
 * These tests buy, claim and play through the game's gift events as a player would, then compare
 * the diamonds, items, buttons and panels that result. The fixture starts from a paying player; a
 * test opens a panel, acts by buying, calling a handler by name or sending a scripted touch, and
 * lets simulated time run so that requests and replies get through. Code given to servers.As runs
 * on the server's side for a player and can hand out items or reply with made-up data. Balances
 * are read before and after an action, so the expected values are mostly differences. The order
 * matters: a balance or button that is read before time has run may still show the old state.
 */
#include "city/ids.h"
#include "commerce/activity/activity_hall.h"
#include "commerce/activity/activity_requests.h"
#include "commerce/activity/games/ids.h"
#include "commerce/activity/games/money_tree.h"
#include "commerce/activity/games/thunder_god.h"
#include "commerce/activity/ids.h"
#include "commerce/gifts/hero_gift.h"
#include "commerce/gifts/huge_award.h"
#include "commerce/gifts/ids.h"
#include "commerce/gifts/stage_gift.h"
#include "commerce/payment/ids.h"
#include "commerce/sign_in/online_reward.h"
#include "core/keys.h"
#include "core/localization.h"
#include "core/text.h"
#include "engine/random.h"
#include "hero/ids.h"
#include "hero/recruit/recruit_messages.h"
#include "net/server_time.h"
#include "net/service.h"
#include "net/system_module.h"
#include "player/city_buttons.h"
#include "player/go_to.h"
#include "player/membership_badge.h"
#include "player/rank_row.h"
#include "player/role_data_center.h"
#include "servers/game.h"
#include "servers/hero/recruit.h"
#include "servers/player/bag.h"
#include "social/mail/mail_data_center.h"
#include "staticdata/commerce/recruit.h"
#include "staticdata/static_data_center.h"
#include "tests/changed_table.h"
#include "tests/commerce/paying.h"
#include "tests/touching.h"
#include "ui/awards.h"
#include "ui/countdown.h"
#include "ui/ids.h"
#include "ui/purse.h"
#include "ui/super_grid.h"

namespace {
// Adds to the paying player what these tests share: reading balances, labels and buttons, counting
// mails, choosing an event in the hall, and logging in as a second player.
struct Gifts : PayingPlayer {
  // This reads the client's own record and asks nothing of the server, so let a reply arrive first
  // if a change is expected.
  static int64_t Diamonds() { return RoleDataCenter::Resources().diamond; }
  std::string Text(UIPanelCtrlBase* panel, const char* label) { return panel->Owner().Descendant(label)->Get<Label>()->text; }
  bool CanPress(UIPanelCtrlBase* panel, const char* button) {
    return panel->Owner().Descendant(button)->Get<Button>()->interactable;
  }
  // Fetches the list anew and gives the reply half a second, then counts exact matches of the
  // title. A count of 1 therefore also proves that a mail wasn't sent twice.
  int64_t MailsCalled(const char* title) {
    EmailCGMessage::CG_Get_EmailList(true);
    Run(0.5);
    return std::ranges::count(MailDataCenter::mails->mailList.value(), title, [](auto& mail) { return mail->title; });
  }
  // Selects an event as a click in the hall's list would. The type has to be among the events
  // shown in the panel, since the click carries a position in that list and not the type.
  void Choose(UIOperationActivityPanel& hall, int type) {
    auto all = OperationActivityDataCenter::GetOperationActivityListShowInPanel();
    UIOperationItem item;
    // The index is the distance from the list's start, so the third event shown gives 2. The list
    // is fetched anew in each call because replies can change it.
    item.nDataIndex =
        static_cast<int>(std::ranges::find(all, OperationActivityDataCenter::GetActivityByTYpe(type)) - all.begin());
    hall.OnActivityItemClick(&item);
    Run(1);
  }
  // As somebody else, and the same each time.
  void LogInFromHall() {
    // The signature covers the same number, game code and token that stand in the query. Whoever
    // changes one of them here has to change it in both places.
    auto account = Ask(Str(address, "loginQQGame.py?sdkUin=7&sdkToken=key&gameCode=", Keys::gameCode,
                           "&safeMd5=", Keys::Sign(Str("7", Keys::gameCode, "key"), false)));
    // Replies are fields joined by "&". Fields 1 and 2 of the account reply go into the session
    // request, and field 4 of the session reply is the player's number. A reply that is too short
    // throws at at() instead of going on with a wrong player.
    auto welcome = MUtils::Split(account, "&");
    auto game = servers.AddressOf(Host::Game);
    auto session = Ask(Str(game, "/checkLogin?uid=", welcome.at(1), "&usercode=", welcome.at(2), "&serverId=3"), true);
    // The fixture and the client have to name the same player, or servers.As(player, ...) would
    // act on somebody other than the one who sends the requests.
    player = NetService::uniqueId = MUtils::PraseInt(MUtils::Split(session, "&").at(4), 0);
    NetService::SetUrl(Str(game, "/hr?uid=", welcome.at(1)));
    // The role is loaded only after the number and the address are set, because the request
    // depends on both.
    RoleCGMessage::CG_Loading_Role(true);
    Run(1);
  }
};
}  // namespace

// The same button sells all three stages, so it must be free again before each purchase and grey
// after the last. The total is 100 + 400 + 1200 for the stages, plus 55 that comes once and not
// per purchase, which makes 1755.
TEST_F(Gifts, TheStagesAreSoldOneAfterTheOther) {
  auto* panel = OpenPanel(UIPanelDefine::OperationSecondsKillPanel);
  Run(0.5);
  auto diamonds = Diamonds();
  for (int product : {41, 42, 43}) {
    EXPECT_TRUE(CanPress(panel, "buyBtn"));
    Buy(product);
  }
  constexpr int ofTheLevel = 55;
  EXPECT_EQ(Diamonds(), diamonds + 100 + 400 + 1200 + ofTheLevel);
  EXPECT_TRUE(panel->Owner().Descendant("buyBtn")->Get<Sprite>()->grey);
}

TEST_F(Gifts, TheStageGiftRemembersThatItIsntToOpenByItself) {
  // Returns the old tick and sets a new one in a single step, then closes the panel. The second
  // call can see true only if the tick outlived the closing.
  auto isTicked = [&] {
    auto* panel = OpenPanel(UIPanelDefine::OperationSecondsKillPanel);
    Run(0.5);
    auto* box = panel->Owner().Descendant("checkBox")->Get<Toggle>();
    bool was = std::exchange(box->value, true);
    panel->CloseClick();
    Run(0.5);
    return was;
  };
  EXPECT_FALSE(isTicked());
  EXPECT_TRUE(isTicked());
}

TEST_F(Gifts, PurchasesBringPointsThatALevelsOfferTakes) {
  GoToPanel(UIPanelDefine::OperationLevelPreferentialPanel);
  Run(0.5);
  auto* panel = manager->TryGetPanel(UIPanelDefine::OperationLevelPreferentialPanel);
  // TryGetPanel gives null when the link opened nothing, so the test has to stop here before the
  // panel is used.
  ASSERT_TRUE(panel);
  Buy(2);
  auto points = RoleDataCenter::Resources().lvPreferential;
  // The purchase brings 49 points. The first offer takes 11 of them, which leaves 38, and pays 55
  // diamonds.
  EXPECT_EQ(points, 49);
  auto diamonds = Diamonds();
  auto* offer = panel->Owner().GetBelow<UISuperGrid>()->Cells().at(0);
  offer->Call("OnBtnClick");
  Run(0.5);
  EXPECT_EQ(RoleDataCenter::Resources().lvPreferential, points - 11);
  EXPECT_EQ(Diamonds(), diamonds + 55);
  EXPECT_FALSE(offer->Owner().GetBelow<Button>()->interactable);
}

TEST_F(Gifts, LinksLeadToTheRecruitingEvents) {
  // Following the link isn't enough, as the event's own panel must be open afterwards. The panel's
  // name is printed so that a failure tells which of the two it was.
  for (auto* event : {UIPanelDefine::LimitRecruitPanel, UIPanelDefine::OperationLimitGodHeroPanel})
    EXPECT_TRUE(FollowLead(event) && manager->IsPanelOpen(event)) << event;
}

TEST_F(Gifts, TheLimitedRecruitBeginsAnewWhileThePlayerLooks) {
  constexpr int letters = 50002;
  // The letter is given on the server's side before the recruit is requested, so that the player
  // holds one when the request is handled.
  servers.As(player, [] { Give({ItemKinds::NormalItem, letters, 1}); });
  RecruitCGMessage::CG_Hero_Recruit(RecruitTypes::LimitRecruitOne, 4, false, false, true);
  auto* panel = OpenPanel(UIPanelDefine::LimitRecruitPanel);
  Run(0.5);
  auto* points = panel->Owner().Descendant("scoreBar")->Get<ProgressBar>();
  EXPECT_GT(points->value, 0);
  // A week passes in 168 steps of an hour while the panel stays open. It isn't opened again, so
  // the bar can fall to 0 only if the panel itself takes notice of the new round.
  Playing::Run(7 * 86400, 3600);
  Run(0.5);
  EXPECT_EQ(points->value, 0);
}

TEST_F(Gifts, TheOpenLimitedRecruitShowsThatThePlayerWasOvertaken) {
  // Calls the listeners for recruits directly with a message that holds the given number of blank
  // heroes. The ranking counts them as draws, although nobody recruits or pays.
  auto draws = [](size_t times) {
    GC_Hero_Recruit_Msg drawn{.recruitHeroList = std::vector<RecruitHeroInfo>(times)};
    for (auto* count : whenRecruited) count(RecruitTypes::LimitRecruitOne, drawn);
  };
  servers.As(player, [&] { draws(50); });
  auto* panel = OpenPanel(UIPanelDefine::LimitRecruitPanel);
  Run(1);
  auto* place = panel->Owner().Descendant("selfRankScoreDetail")->Get<UIRankItemDetail>();
  EXPECT_EQ(place->data.rank, 1);
  int32_t somebody = 0;
  // Takes the first player the server knows as the rival. The check below is needed because that
  // could be the player himself, who can't overtake himself.
  servers.As(player, [&] { somebody = static_cast<int32_t>(Players().begin()->first); });
  ASSERT_NE(somebody, player);
  // 100 draws against 50 put the rival ahead. The panel is left open and nothing is called on it,
  // so the new place has to reach it within the 12 seconds.
  servers.As(somebody, [&] { draws(100); });
  Run(12);
  EXPECT_EQ(place->data.rank, 2);
}

TEST_F(Gifts, AfterFourHeroGiftsTheLargeBoxIsFreeOnce) {
  auto* panel = OpenPanel(UIPanelDefine::HeroGiftUIPanel);
  auto* global = UIPanelManagerGlobal::instance.Get();
  Run(0.5);
  auto event = OperationActivityDataCenter::GetActivityByTYpe(ActivityTypes::HERO_GIFT);
  auto left = panel->Owner().Descendant("heroGiftcountDownTimer")->Get<UICountDownTimer>()->Left();
  // The times are in milliseconds, so the panel's countdown and the event's end may differ by two
  // seconds.
  EXPECT_NEAR(left, event->EndTime() - SystemDataCenter::Now(), 2000) << "as among the events";
  for (int i = 0; i < 4; ++i) {
    Buy(44);
    Uncover(panel);  // the purchase brings other things too
    Run(0.5);
    EXPECT_FALSE(global->IsPanelOpen(UIPanelDefine::CommonRewardPanel)) << "the light runs first, and is seen";
    // For i from 0 to 2 the button is free again while the light runs. After the fourth purchase,
    // at i = 3, it stays blocked.
    EXPECT_EQ(CanPress(panel, "btnBuy"), i < 3) << "nobody pays for a fifth one meanwhile";
    // Only the last round closes the panel in the middle of the light. The reward must still
    // appear, so showing it may not depend on the panel being open.
    if (i == 3) panel->ClosePanel();
    Run(4);
    EXPECT_TRUE(global->IsPanelOpen(UIPanelDefine::CommonRewardPanel)) << "also when the player has left";
    // Closed in each round, since the next one starts by expecting that no reward is open.
    global->ClosePanel(UIPanelDefine::CommonRewardPanel);
  }
  // The pointer from the first opening is used further on, which relies on the panel remaining the
  // same object when it is closed and opened again.
  OpenPanel(UIPanelDefine::HeroGiftUIPanel);
  Run(0.5);
  EXPECT_FALSE(CanPress(panel, "btnBuy"));
  auto diamonds = Diamonds();
  panel->Call("GetLargeGift");
  Run(0.5);
  EXPECT_EQ(Diamonds(), diamonds + 500);
  EXPECT_FALSE(global->IsPanelOpen(UIPanelDefine::CommonRewardPanel)) << "it would cover the hero who comes out of it";
  // No time runs between this closing and the next check, so closing the hero's panel has to open
  // the waiting reward at once.
  manager->ClosePanel(UIPanelDefine::UIHeroComposePanel);
  EXPECT_TRUE(global->IsPanelOpen(UIPanelDefine::CommonRewardPanel));
  // A second call pays nothing, so the balance stays at 500 more than before, and it opens the
  // panel with the contents instead.
  panel->Call("GetLargeGift");
  Run(0.5);
  EXPECT_EQ(Diamonds(), diamonds + 500);
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::HeroGiftBoxPanel)) << "it only tells what was in it";
}

TEST_F(Gifts, OfTwoHeroGiftsThatComeTogetherBothAreShown) {
  OpenPanel(UIPanelDefine::HeroGiftUIPanel);
  Run(0.5);
  // Two results are handed over half a second apart, without purchases. Their rewards are 1 and 2
  // diamonds, and the second arrives before the first reward has been closed.
  for (int box : {1, 2}) {
    auto drawn = Make<GC_Get_Hero_Gift_Award_Msg>();
    drawn->id = box;
    drawn->rewardList = {{ItemKinds::Diamond, 0, box}};
    HeroGiftDataCenter::ReceiveHeroGiftLargeAwardData(drawn);
    Run(0.5);
  }
  auto* global = UIPanelManagerGlobal::instance.Get();
  for (int box : {1, 2}) {
    EXPECT_TRUE(global->IsPanelOpen(UIPanelDefine::CommonRewardPanel)) << box;
    // The second reward may appear only after the first is closed, within the five seconds that
    // follow. If the later result replaced the earlier one, the second round would find nothing
    // open.
    global->ClosePanel(UIPanelDefine::CommonRewardPanel);
    Run(5);
  }
}

TEST_F(Gifts, AnUnfinishedMoneyTreeGameIsPaidBack) {
  Buy(StaticDataCenter::GetConstVO()->commerce.moneyTreeStatusId);
  auto diamonds = Diamonds();
  // The price of the first level comes from the table, so the sums below still hold when the table
  // changes.
  auto price = MoneyTreeTemplateVODataCenter::GetTemplateVO(1)->useDiamond;
  // Done twice, because the refund must also leave the game in a state in which it can be started,
  // paid and refunded again.
  for (int times = 0; times < 2; ++times) {
    OpenPanel(UIPanelDefine::MoneyTreePanel);
    GoldtreeCGMessage::CG_Challenge_GoldTree(1, false);
    Run(0.5);
    EXPECT_EQ(Diamonds(), diamonds - price);
    manager->ClosePanel(UIPanelDefine::MoneyTreePanel);
    Run(30, 0.1);  // it isn't played without him
    OpenPanel(UIPanelDefine::MoneyTreePanel);
    Run(0.5);
    EXPECT_EQ(Diamonds(), diamonds) << "he has them again when he comes back";
  }
  // Here the game is started with requests alone and the role is loaded again, so the refund can't
  // depend on the panel being opened.
  GoldtreeCGMessage::CG_Challenge_GoldTree(1, false);
  Run(0.5);
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  EXPECT_EQ(Diamonds(), diamonds) << "also who has closed the game, before he sees the tree again";
  GoldtreeCGMessage::CG_Challenge_GoldTree(1, false);
  // The same catch of 20 is reported twice. The balance is the start less the price plus 20 after
  // both, where counting it again would give 40.
  for (int times = 0; times < 2; ++times) {
    GoldtreeCGMessage::CG_Award_GoldTree(1, false, 20);
    Run(0.5);
    EXPECT_EQ(Diamonds(), diamonds - price + 20) << "a catch counts once";
  }
  diamonds = Diamonds();
  // A game of the second level is left unfinished, and merely asking for the tree returns its
  // price.
  GoldtreeCGMessage::CG_Challenge_GoldTree(2, false);
  Run(0.5);
  EXPECT_LT(Diamonds(), diamonds);
  GoldtreeCGMessage::CG_Show_GoldTree();
  Run(0.5);
  EXPECT_EQ(Diamonds(), diamonds) << "else he might not be able to play again";
  // The second level is paid and a day goes by before the first level is started. Only the first
  // level's price may be missing afterwards, so the older payment has to come back in the same
  // step.
  GoldtreeCGMessage::CG_Challenge_GoldTree(2, false);
  Playing::Run(86400, 3600);
  GoldtreeCGMessage::CG_Challenge_GoldTree(1, false);
  Run(0.5);
  EXPECT_EQ(Diamonds(), diamonds - price) << "yesterday's price comes back, too";
  // Read again after the first level was paid, so the award on the next day must add exactly 20,
  // without a refund on top.
  diamonds = Diamonds();
  Playing::Run(86400, 3600);
  GoldtreeCGMessage::CG_Award_GoldTree(1, false, 20);
  GoldtreeCGMessage::CG_Show_GoldTree();
  Run(0.5);
  EXPECT_EQ(Diamonds(), diamonds + 20);
  EXPECT_EQ(MoneyTreeDataCenter::tree->treeLv, 1) << "a play that lasts into the next day leaves that day's levels alone";
}

TEST_F(Gifts, ACatchThatTheServerRefusesIsSentAgain) {
  Random::Seed(7);  // some of the gold falls into the bowl by itself
  Buy(StaticDataCenter::GetConstVO()->commerce.moneyTreeStatusId);
  Uncover(OpenPanel(UIPanelDefine::MoneyTreePanel));
  auto diamonds = Diamonds();
  // A touch script holds one command per line: a click on a path, or seconds to let pass. These 18
  // seconds end while the game is still running, with the price already paid.
  Touch(*this, "click City/MoneyTreePanel/OnStartBtnClick\nseconds 18");
  auto price = MoneyTreeTemplateVODataCenter::GetTemplateVO(1)->useDiamond;
  EXPECT_EQ(Diamonds(), diamonds - price);
  // Refusing begins before the game ends, so the report of the catch meets it. After 12 more
  // seconds the client knows what was caught, but the balance is still short of it.
  servers.Refuse(1);
  Run(12);
  auto caught = MoneyTreeDataCenter::GetPlayOverGoldNum();
  EXPECT_GT(caught, 0);
  EXPECT_EQ(Diamonds(), diamonds - price);
  servers.Refuse(0);
  // Nothing is clicked in these ten seconds. The client has to repeat the report by itself for the
  // catch to be paid.
  Run(10);
  EXPECT_EQ(Diamonds(), diamonds - price + caught);
  Touch(*this, "click City/MoneyTreePanel/CloseAwardObj\nseconds 0.5");
  EXPECT_EQ(MoneyTreeDataCenter::tree->treeLv, 2) << "the next level";
  Touch(*this, "click City/MoneyTreePanel/OnStartBtnClick\nseconds 1");
  // Both labels must be empty in the new game, or the last one's catch and time would still be
  // seen.
  for (auto* last : {"caughtLabel", "playTimer"})
    EXPECT_EQ(manager->TryGetPanel(UIPanelDefine::MoneyTreePanel)->Owner().Descendant(last)->Get<Label>()->text, "") << last;
}

TEST_F(Gifts, APaidMoneyTreeGameIsPlayedThoughTheScreenAsksTheServerAgain) {
  Buy(StaticDataCenter::GetConstVO()->commerce.moneyTreeStatusId);
  auto* panel = OpenPanel(UIPanelDefine::MoneyTreePanel);
  Run(0.5);
  manager->ClosePanel(UIPanelDefine::MoneyTreePanel);
  // Only the requests made on reopening are refused. The server answers again before the game is
  // started, so the start, the play and the award go through.
  servers.Refuse(1);
  OpenPanel(UIPanelDefine::MoneyTreePanel);  // it will ask again
  Run(0.5);
  servers.Refuse(0);
  UIPanelManagerGlobal::instance->ClosePanel(UIPanelDefine::UILogPanel);
  Uncover(panel);
  auto diamonds = Diamonds();
  auto price = MoneyTreeTemplateVODataCenter::GetTemplateVO(1)->useDiamond;
  // 35 seconds cover the whole game and the award's reply, so price and catch can be checked in
  // one sum.
  Touch(*this, "click City/MoneyTreePanel/OnStartBtnClick\nseconds 35");
  EXPECT_EQ(Diamonds(), diamonds - price + MoneyTreeDataCenter::GetPlayOverGoldNum());
  EXPECT_TRUE(panel->Owner().Descendant("awardObj")->Active());
}

TEST_F(Gifts, AnEventThatIsOverDoesntHideTheNextOfItsKind) {
  // Runs the given replies on the server and then sends a harmless request, since they reach the
  // client with the answer to it.
  auto tell = [&](auto news) {
    servers.As(player, news);
    SystemCGMessage::CG_Sys_GetTime(false);  // its reply brings them
    Run(0.5);
  };
  auto* panel = OpenPanel(UIPanelDefine::UIThorPowerPanel);
  Run(0.5);
  auto event = OperationActivityDataCenter::GetActivityByTYpe(ActivityTypes::THORPOWERACTIVITY)->activityListData;
  // The detail makes the event end in 60 seconds, so the 90 seconds further down pass that end.
  tell([&] { Reply(GC_Show_Thunder_GodDetail_Msg{.activityId = event.activityId, .endTime = Now() + 60'000}); });
  panel->CloseClick();
  tell([&] {
    // Both rows are copies of the same event, the ended one first and the running one after it.
    // The end must not take the second away with the first.
    auto over = event, next = event;
    over.operType = 0;
    next.operType = 1;
    Reply(GC_Show_Activity_Msg{.activityList = {over, next}});
  });
  Run(90, 1);
  EXPECT_TRUE(CityButtons::HasSomethingToShow(Functions::ThorPower));
  OpenPanel(UIPanelDefine::UIThorPowerPanel);
  Run(1);
  EXPECT_TRUE(panel->isUIActive());
}

TEST_F(Gifts, AnEventMayBeginBeforeTheLastOfItsKindEnds) {
  auto* panel = OpenPanel(UIPanelDefine::OperationSecondsKillPanel);
  Run(0.5);
  servers.As(player, [] {
    // The new event gets its own number, and the end of the old one is told last. If the end were
    // matched by the kind alone, it would remove the event that has just begun.
    auto over = OperationActivityDataCenter::GetActivityByTYpe(ActivityTypes::STAGEGIFT)->activityListData, next = over;
    constexpr int another = 900;
    next.operType = 1;
    next.activityId = another;
    over.operType = 0;
    Reply(GC_Show_Activity_Msg{.activityList = {next}});
    Reply(GC_Show_SeckillGift_Detail_Msg{
        .activityId = another, .charge = 42, .pictureId = 9000203, .activityItemId = 1, .seckillGifList = {{.id = 1}}});
    Reply(GC_Show_Activity_Msg{.activityList = {over}});
  });
  // The replies have to be taken in before the button is used, or it would still act on the old
  // event.
  TakeNews();
  panel->Call("OnChargeBtnClick");
  Run(1);
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::RECHRGERESULTPANEL)) << "the present pack can be bought";
}

TEST_F(Gifts, ARefusedClaimShowsHowThingsStandNow) {
  Buy(2);
  auto* tasting = OpenPanel(UIPanelDefine::OperationChaosBellePanel);
  Run(0.5);
  tasting->Call("OnChaosBelleItemClick", Store<Component*>(tasting->Owner().Descendant("leftBoxList0")->Get<Touchable>()));
  EXPECT_TRUE(CanPress(tasting, "receiveBtn"));
  Playing::Run(7 * 86400, 3600);  // the next round begins without purchases
  // The panel was opened in the round before and its button was free then. The claim is refused,
  // and the panel has to take its new state from that, as it isn't opened again.
  tasting->Call("OnReceiveBtnClick");
  Run(1);
  EXPECT_FALSE(CanPress(tasting, "receiveBtn"));
}

TEST_F(Gifts, TheSelectedBoxIsTheOneThatIsPaid) {
  Buy(2);
  Uncover(OpenPanel(UIPanelDefine::OperationChaosBellePanel));
  auto diamonds = Diamonds();
  // Both boxes are clicked before the claim, so a panel that kept its first choice would pay the
  // wrong goal. The right sum is 100.
  Touch(*this,
        "click City/OperationChaosBellePanel/leftBoxList0\nclick City/OperationChaosBellePanel/leftBoxList1\n"
        "click City/OperationChaosBellePanel/OnReceiveBtnClick\nseconds 1");
  EXPECT_EQ(Diamonds(), diamonds + 100) << "for the second goal";

  while (SystemDataCenter::GetRemoteServerDateTime().hour != 23) Playing::Run(3600, 3600);
  // The server's clock has been moved on to its last hour of the day. The touch goes to the second
  // cell, so bag 50012 must grow by one while 50009, the first, stays as it was.
  Uncover(OpenPanel(UIPanelDefine::UIRedPacket_star));
  auto bags = [](int id) { return RoleDataCenter::GetMoneyNum(ItemKinds::GoodieBag, id); };
  auto first = bags(50009), second = bags(50012);
  Touch(*this, "click City/UIRedPacket_star/grid/1/GetRewardHander\nseconds 1");
  EXPECT_EQ(bags(50012), second + 1);
  EXPECT_EQ(bags(50009), first);

  // The player leaves before the eight days pass in one single step, and the role is loaded
  // afterwards. Otherwise he would have been present all the time and not be one who comes back.
  SystemCGMessage::CG_Sys_Exit(false);
  Run(0.5);
  constexpr double away = 8 * 86400;
  Playing::Run(away, away);
  RoleCGMessage::CG_Loading_Role(true);
  Run(1);
  Uncover(OpenPanel(UIPanelDefine::OperationComebackRolePanel));
  // The balance is read again because the claims above have changed it.
  diamonds = Diamonds();
  Touch(*this, "click City/OperationComebackRolePanel/OnGetAwardClicked\nseconds 1");
  EXPECT_EQ(Diamonds(), diamonds + 200) << "the welcome's number was among the request";
}

TEST_F(Gifts, TheThankYouGiftIsTakenOnceAndItsDrawIsOnceADay) {
  auto* panel = OpenPanel(UIPanelDefine::OperationGreateFeedback);
  Run(0.5);
  auto diamonds = Diamonds();
  panel->Call("OnFeedbackTimeClick");
  Run(0.5);
  EXPECT_EQ(Diamonds(), diamonds + 10);
  EXPECT_FALSE(CanPress(panel, "btnFeedbackTime"));
  panel->Call("OnFeedbackDayRaffleClick");
  Run(1);
  panel->Call("OnFeedbackVipClick");
  Run(1);
  EXPECT_FALSE(CanPress(panel, "btnFeedbackVip")) << "also while the prizes still flicker";
  Run(4);
  EXPECT_FALSE(CanPress(panel, "btnFeedbackRaffle"));
  EXPECT_EQ(Text(panel, "lblTimeDesFeedbackRaffle"), NorvikLocalization::Get("Feedback_draw_time_des", 1));
  // The kind is 0 when a cell holds no award, so this shows that the first one was really filled.
  EXPECT_GT(panel->Owner().GetBelow<UISuperGrid>()->Cells().at(0)->Owner().GetBelow<AwardCtrl>()->rewardData.rewardKind, 0);
  // The level is changed on the server alone, and the panel learns of it with the next reply. At
  // level 15 the award it looks for is 15 * 2000 = 30000.
  servers.As(player, [] { Me().Get<RoleInfoBean>().lv = 15; });
  SystemCGMessage::CG_Sys_GetTime(false);  // its reply brings the news
  Run(1);
  auto awards = panel->Owner().AllBelow<AwardCtrl>();
  EXPECT_TRUE(std::ranges::any_of(awards, [](auto* one) { return one->rewardData.rewardCount == 15 * 2000; }))
      << "for his new level";
  Playing::Run(14 * 86400, 3600);
  EXPECT_EQ(MailsCalled("The great thanks"), 1) << "with those for his levels, which he hasn't taken";
}

TEST_F(Gifts, PurchasesOpenTheBoxesOfTheLimitedOffer) {
  auto* panel = OpenPanel(UIPanelDefine::OperationLimitedTimeOffersPanel);
  Run(0.5);
  panel->Call("OnReceiveBtnClick");
  Run(0.5);
  EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::CommonRewardPanel)) << "the first box is closed";
  Buy(1);
  // Resuming is called by hand so that the panel looks at the purchases again. It then shows the
  // next box, which is why the first has to be selected with index 0 before it is claimed.
  panel->_OnResume();
  Run(0.5);
  EXPECT_TRUE(panel->Owner().Descendant("buyObj")->Active()) << "the next box";
  panel->Call("OnBoxClick", Store(0));
  EXPECT_TRUE(panel->Owner().Descendant("canReceiveObj")->Active());
  panel->Call("OnReceiveBtnClick");
  Run(0.5);
  // The first box is selected again after the claim, so that its own state is shown and not that
  // of another box.
  panel->Call("OnBoxClick", Store(0));
  EXPECT_TRUE(panel->Owner().Descendant("alreadyReceiveObj")->Active());
}

TEST_F(Gifts, UnclaimedEventRewardsForPurchasesAreMailedAfterTheEvent) {
  Buy(1);
  for (int week = 0; week <= 2; ++week) {
    // In week 0 no mail may be there, and in weeks 1 and 2 exactly one for each event. The last
    // round proves that a later week doesn't send it again.
    for (auto* event : {"LimitedOffers_01", "TastingEvent_01", "ChargeGoal_01"})
      EXPECT_EQ(MailsCalled(event), week > 0) << event << week;
    Playing::Run(7 * 86400, 3600);
  }
}

TEST_F(Gifts, TheNextGiftsOfTheWeekAreThereWhenTheLastOnesEnd) {
  // The checks are half a day apart and reach from 0 to 17 half days. That is 8.5 days, more than
  // a week, so they cross a change of the week wherever the test starts.
  for (int half = 0; half < 18; ++half) {
    ActivityCGMessage::CG_Resident_Info();
    Run(0.5);
    auto gifts = OperationActivityDataCenter::GetActivityByTYpe(ActivityTypes::WEEK_GIFT);
    ASSERT_TRUE(gifts);
    EXPECT_GT(gifts->activityListData.endTime, SystemDataCenter::Now()) << "after " << half << " half days";
    Playing::Run(43'200, 3600);
  }
}

TEST_F(Gifts, APaidGiftIsGivenAlthoughItsChainHasBegunAnew) {
  auto letters = [] { return RoleDataCenter::GetMoneyNum(ItemKinds::NormalItem, 50002); };
  constexpr int secondOfDay = 31, secondStage = 42;
  // Neither first link is bought, so both products are out of turn. What was paid must still bring
  // its 2 and 5 letters.
  for (auto [product, held] : {std::pair(secondOfDay, 2), std::pair(secondStage, 5)}) {
    auto before = letters();
    Buy(product);  // both chains stand at their begin
    EXPECT_EQ(letters(), before + held) << product;
  }
}

TEST_F(Gifts, TheOnlineRewardWaitsForWhoeverHasEarnedIt) {
  using namespace OnlineRewardDataCenter;
  LogInFromHall();
  // Taken one second after the login, in milliseconds like the client's own timer.
  int64_t wait = timeLeft();
  Run(30);
  SystemCGMessage::CG_Sys_Exit(false);
  Run(0.5);
  Playing::Run(200, 200);  // he is away
  LogInFromHall();
  // About 31 seconds were spent online: 30, half a second to leave and one to log in. Had the 200
  // seconds away counted, the difference would be far beyond the tolerance of 5 seconds.
  EXPECT_NEAR(static_cast<double>(timeLeft()), static_cast<double>(wait - 31'000), 5000);
  Playing::Run(86400, 3600);
  auto silver = RoleDataCenter::Resources().gold;
  OnBtnClick();
  Run(0.5);
  EXPECT_GT(RoleDataCenter::Resources().gold, silver);
  EXPECT_EQ(online->trData->ID, 1) << "the next day's first";
}

TEST_F(Gifts, TheSurveyPaysOnceAfterItWasAnswered) {
  auto* panel = OpenPanel(UIPanelDefine::SurveyPanel);
  Run(0.5);
  EXPECT_FALSE(CanPress(panel, "rewardBtn"));
  // The answer is sent as a request of its own, and the panel stays open, so its button has to
  // become free from the reply.
  ActivityCGMessage::CG_Complete_Questionnaire();
  Run(0.5);
  EXPECT_TRUE(CanPress(panel, "rewardBtn"));
  auto diamonds = Diamonds();
  panel->Call("OnRewardClick");
  Run(0.5);
  EXPECT_EQ(Diamonds(), diamonds + 50);
  EXPECT_FALSE(CanPress(panel, "rewardBtn"));
}

TEST_F(Gifts, TheHallSellsForMoneyAndForLeaves) {
  auto* hall = Open<UIOperationActivityPanel>(UIPanelDefine::OperationActivityPanel);
  Run(2);
  // Chooses an event and returns its first visible offer. Cells of the hall's other pages exist as
  // well but are inactive, so both the state and the class are checked. It throws when nothing
  // fits, so callers never get null.
  auto open = [&](int type) {
    Choose(*hall, type);
    for (auto* offer : hall->Owner().AllBelow<UISuperGridItemCtrl>())
      if (offer->Owner().Active() && offer->Class().name == "OperationLimitRechargeItem") return offer;
    throw std::invalid_argument("nothing is offered");
  };
  auto diamonds = Diamonds();
  open(ActivityTypes::GIFT_ACTIVITY)->Call("OnBuyBtnClicked");
  Run(1);
  manager->TryGetPanel(UIPanelDefine::RECHRGERESULTPANEL)->Call("OnSuccessBtnClick");
  Run(1);
  // A lower bound, because a purchase can bring more than the pack itself.
  EXPECT_GE(Diamonds(), diamonds + 120);

  auto letters = [] { return RoleDataCenter::GetMoneyNum(ItemKinds::NormalItem, 50002); };
  servers.As(player, [] { Give({ItemKinds::NormalItem, 50016, 4}); });
  Run(0.5);
  auto before = letters();
  // Four leaves pay for one exchange. The second try must bring nothing, so the letters rise by 2
  // and not by 4. The offer is looked up again each time, as the list may have been refilled.
  for (int i = 0; i < 2; ++i) {
    open(ActivityTypes::CHANGE_ACTIVITY)->Call("OnBuyBtnClicked");
    Run(0.5);
  }
  EXPECT_EQ(letters(), before + 2) << "the leaves are enough for one";
  auto* name = open(ActivityTypes::CHANGE_ACTIVITY)->Owner().Descendant("itemNameLab")->Get<Label>();
  EXPECT_EQ(name->text, "Sealed Letter") << "the player sees what the leaves bring";

  Choose(*hall, ActivityTypes::WEEK_GIFT);
  auto& page = *hall->activityMonthAndWeekGiftBag;
  // Looks up the second gift's label on each call, so that it doesn't hold on to a cell that was
  // filled anew. The number in it goes from 3 to 2 for diamonds and then to 1 for nothing.
  auto left = [&] {
    return page.Owner().GetBelow<UISuperGrid>()->Cells().at(1)->Owner().Descendant("limitBuyTimesLab")->Get<Label>()->text;
  };
  EXPECT_EQ(left(), NorvikLocalization::Get("LimitBuyTimes", 3));
  Uncover(hall);
  Touch(*this, "click City/OperationActivity/activityMonthAndWeekGiftBag/itemsGrid/1/OnBuyBtnClicked\nseconds 1");
  EXPECT_EQ(left(), NorvikLocalization::Get("LimitBuyTimes", 2)) << "for diamonds, without a shop";
  // Empties the price's two fields in the table. The event has to be chosen again afterwards so
  // that the page shows the changed row.
  LoadChanged("GiftsTemplateVO", {{",3,2,2,100", ",3,2,,"}});
  Uncover(hall);
  Choose(*hall, ActivityTypes::WEEK_GIFT);
  Touch(*this, "click City/OperationActivity/activityMonthAndWeekGiftBag/itemsGrid/1/OnBuyBtnClicked\nseconds 1");
  EXPECT_EQ(left(), NorvikLocalization::Get("LimitBuyTimes", 1)) << "without a price it is free";
}

TEST_F(Gifts, AGrowingGiftIsSoldForTheTimeThatItsServerTells) {
  constexpr int id = 900;
  servers.As(player, [] {
    ActivityList row{.operType = 1, .modelType = static_cast<int>(ActivtyTemplateType::GrowUpGiftBag)};
    row.activityKind = ActivityList::ForEveryone;
    // The number serves as the type, too, because Choose looks the event up by its type.
    row.activityId = row.activityType = row.type = id;
    row.activityName = "Resident_GrowBag";
    row.activityPic = "9000204";
    row.endTime = Now() + 86'400'000;
    Reply(GC_Show_Activity_Msg{.activityList = {row}});
    auto gift = [](const char* progress, const char* product) {
      return ActivityItemBean{.progress = progress, .jumpTo = product, .itemRewardList = {{ItemKinds::Diamond, 0, 100}}};
    };
    // The two gifts differ in the fourth field, 0 and 3600000. After two seconds less than an hour
    // is left, so the timer starts with "00:", while the event's end, a day away, would give a
    // larger hour.
    Reply(GC_Show_ActivityDetail_Msg{
        .activityId = id, .activityItemBeanList = {gift("0#1#9#0#0#0#13#5", "47"), gift("0#1#9#3600000#0#0#14#12", "48")}});
  });
  auto* hall = Open<UIOperationActivityPanel>(UIPanelDefine::OperationActivityPanel);
  Run(1);
  Choose(*hall, id);
  auto& page = hall->activityGrowUpGiftBag->Owner();
  EXPECT_EQ(page.Descendant("countDownTimer")->Get<Label>()->text.substr(0, 3), "00:");
  EXPECT_FALSE(page.Descendant("buyBtn")->Get<Sprite>()->grey) << "the first is over, the second isn't";
}

TEST_F(Gifts, AGrowingGiftNamesItsLevelOnceThatIsKnown) {
  auto* hall = Open<UIOperationActivityPanel>(UIPanelDefine::OperationActivityPanel);
  Run(1);
  // A reference to the label's text, so both checks below read what it says at that moment.
  auto& title = hall->activityGrowUpGiftBag->titleLabel->text;
  // The reply is held back before the event is chosen, so the title is seen in the time when the
  // level isn't known yet.
  servers.Fail("10044", Fault::Hold);
  Choose(*hall, ActivityTypes::DAILY_GIFT);
  EXPECT_EQ(title, NorvikLocalization::Get("Resident_GrowBag_01")) << "not with a place that nothing fills";
  servers.LetGo();
  Run(1);
  EXPECT_EQ(title, NorvikLocalization::Get("Resident_GrowBag_02", 1));
}

TEST_F(Gifts, TheSecondPurchaseBringsTheGreatPrizeToo) {
  auto* panel = OpenPanel(UIPanelDefine::OperationHugeAwardArrivePanel);
  Run(0.5);
  auto diamonds = Diamonds();
  constexpr int product = 45;
  Buy(product);
  constexpr int ofTheLevel = 55;
  // The first purchase gives 300 and a single 55. The second adds 300 and the prize of 1500, so
  // both together make 2155.
  EXPECT_EQ(Diamonds(), diamonds + 300 + ofTheLevel);
  EXPECT_TRUE(CanPress(panel, "secondBuyBtn"));
  Buy(product);
  EXPECT_EQ(Diamonds(), diamonds + 2 * 300 + 1500 + ofTheLevel);
  EXPECT_FALSE(CanPress(panel, "secondBuyBtn"));
  // After one week the first button is free and is used. A week later the second must be free, as
  // the purchase of the week before still counts.
  for (auto* next : {"firstBuyBtn", "secondBuyBtn"}) {  // who has begun again may end it in the week after
    Playing::Run(7 * 86400, 3600);
    ActivityCGMessage::CG_Show_Favorable_Data();
    Run(0.5);
    EXPECT_TRUE(CanPress(panel, next)) << next;
    Buy(product);
  }
}

TEST_F(Gifts, TheGreatPrizeIsSoldOnceItsWaitIsOver) {
  auto* panel = OpenPanel(UIPanelDefine::OperationHugeAwardArrivePanel);
  Run(0.5);
  constexpr int hour = 3600;
  servers.As(player, [] { Reply(GC_Show_Favorable_Data_Msg{.day = 1, .buyNum = 1, .rechargeId = 45, .lastTime = hour * 1000}); });
  TakeNews();
  // In the first round the hour still runs and only the timer is shown. The run at its end lets
  // the hour pass, so the second round finds the button and its effect in the timer's place.
  for (bool waits : {true, false}) {
    EXPECT_EQ(CanPress(panel, "secondBuyBtn"), !waits);
    EXPECT_EQ(panel->Owner().Descendant("secondEffect")->Active(), !waits);
    EXPECT_EQ(panel->Owner().Descendant("activityCountTimer")->Active(), waits);
    Run(hour, 10);
  }
  // Without a first purchase and with a wait of one second. The reply with the offer is held for
  // two, so the button may not become free from the wait alone, only once the offer is known.
  servers.As(player, [] { Reply(GC_Show_Favorable_Data_Msg{.day = 1, .rechargeId = 45, .lastTime = 1000}); });
  SystemCGMessage::CG_Sys_GetTime(false);
  Run(0.5);
  manager->ClosePanel(UIPanelDefine::OperationHugeAwardArrivePanel);
  servers.Fail("10051", Fault::Hold);
  OpenPanel(UIPanelDefine::OperationHugeAwardArrivePanel);
  Run(2);  // the wait ends before the screen knows the offer
  EXPECT_FALSE(CanPress(panel, "firstBuyBtn"));
  servers.LetGo();
  Run(0.5);
  EXPECT_TRUE(CanPress(panel, "firstBuyBtn"));
}

TEST_F(Gifts, PartOfWhatWasBoughtComesBackOnTheNextDay) {
  auto* panel = OpenPanel(UIPanelDefine::UIRedPacket_backmoney);
  Buy(2);
  // The panel was opened before the purchase, so the 30 has to come from this new request.
  ActivityCGMessage::CG_GET_RECHARGE_GIFT_DATA();
  Run(0.5);
  EXPECT_EQ(Text(panel, "rewardLabel"), "30");
}

TEST_F(Gifts, OnlyTheGameHallsPlayersSeeItsGifts) {
  using namespace ActivityTypes;
  EXPECT_FALSE(OperationActivityDataCenter::IsActivityOpen(QQZONE_DAILY));
  constexpr int welcome = 171;
  auto before = Diamonds();
  // The claim is sent past the panel, so that the server itself has to turn it down.
  ActivityCGMessage::CG_Get_ActivityReward(welcome, 1, 0);
  Run(0.5);
  EXPECT_EQ(Diamonds(), before) << "others can't take them either";
  LogInFromHall();
  ASSERT_TRUE(OperationActivityDataCenter::IsActivityOpen(QQZONE_DAILY));
  auto* panel = OpenPanel(UIPanelDefine::YellowDiamondDailyGiftPanel);
  Run(0.5);
  // Read after the login, because that has changed the player and with it the balance.
  auto diamonds = Diamonds();
  panel->Call("OnLeftBtnClicked");
  Run(0.5);
  EXPECT_EQ(Diamonds(), diamonds + 15) << "that of the second level";
  panel->Call("OnLeftBtnClicked");
  Run(0.5);
  EXPECT_EQ(Diamonds(), diamonds + 15) << "once a day";
  panel->Call("OnRightBtnClicked");
  Run(0.5);
  EXPECT_EQ(Diamonds(), diamonds + 15 + 60);

  // The reward panel would otherwise cover the screens that are saved below.
  UIPanelManagerGlobal::instance->ClosePanel(UIPanelDefine::CommonRewardPanel);
  constexpr const char* screens[] = {UIPanelDefine::YellowDiamondNewPlayerGiftPanel, UIPanelDefine::YellowDiamondLvUpGiftPanel,
                                     UIPanelDefine::YellowDiamondDailyGiftPanel,     UIPanelDefine::OperationTencentActivity,
                                     UIPanelDefine::BlueDiamondGiftBagPanel,         UIPanelDefine::MainCityPanel};
  for (auto* screen : screens) {
    OpenPanel(screen);
    Run(1);
    // The offset cuts the leading "City/" from the name, since a slash in it would point to
    // another folder. It fits only names that begin that way.
    Screen::Save(Str("build/gallery/hall_", screen + std::string_view("City/").size(), ".png"));
    manager->ClosePanel(screen);
  }
}

TEST_F(Gifts, TheHallsMembershipSignStandsBeforeAPlayersName) {
  auto* name = SceneObject::Create("name", &manager->Owner())->Add<Label>();
  name->Owner().SetActive(false);  // lines come and lists are filled before they are seen
  name->SetText("Ash");
  UIBlueDiamondCtrl::ShowBefore(*name, {});
  EXPECT_EQ(name->text, "Ash");
  HallMember member{.blueState = HallMember::Lit | HallMember::Year, .blueLevel = 3};
  // Called twice because a label can be filled again. The old spaces must be replaced, which
  // leaves 11 before the name and not 22.
  for (int i = 0; i < 2; ++i) UIBlueDiamondCtrl::ShowBefore(*name, member);
  EXPECT_EQ(name->text, std::string(11, ' ') + "Ash");
  EXPECT_EQ(name->Owner().GetBelow<UIImageCtrl>()->originId, 9040003);
  // The level alone shows nothing. Without a lit state the sign's spaces must go again, though the
  // level is still 3.
  UIBlueDiamondCtrl::ShowBefore(*name, {.blueState = HallMember::None, .blueLevel = 3});
  EXPECT_EQ(name->text, "Ash");
  EXPECT_EQ(UIBlueDiamondCtrl::GetBlueVipImgID(2, HallMember::LuxuryGrey), 9041102);

  // Two lines are allowed in a narrow label, so the longer name wraps. The sign belongs to the
  // upper line and not to the middle of the label.
  name->SetSize(190, 58);
  name->maxLines = 2;
  name->SetText("Delphine Ashdown");
  UIBlueDiamondCtrl::ShowBefore(*name, member);
  EXPECT_GT(name->Owner().GetBelow<UIImageCtrl>()->Owner().position.y, 5) << "they stand in the first line of two";
  // Arabic is written from right to left, so the line begins at the right and the sign has to
  // stand there.
  name->SetText("قائد");
  UIBlueDiamondCtrl::ShowBefore(*name, member);
  EXPECT_GT(name->Owner().GetBelow<UIImageCtrl>()->Owner().position.x, 0) << "and at the right, where that begins";
}
