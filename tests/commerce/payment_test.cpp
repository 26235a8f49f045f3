/*
 * Follows purchases from the choice of a product to what the player gets for it: diamonds, VIP
 * points, gifts, cards, growth funds, mails and the red points that lead to them. Most tests buy
 * through the fixture, let time pass for the delivery and compare the client's numbers with those
 * from before. Where the state of a role matters, it is changed on the server and then loaded
 * again by the client. Other tests hold answers back or replace the platform to see what the
 * screens do in between.
 */
#include "city/ids.h"
#include "commerce/activity/activity_requests.h"
#include "commerce/activity/games/chaos_belle.h"
#include "commerce/payment/growth_fund.h"
#include "commerce/payment/ids.h"
#include "commerce/sign_in/sign_in_logic.h"
#include "core/localization.h"
#include "core/text.h"
#include "net/server_time.h"
#include "platform/platform_manager.h"
#include "player/role_data_center.h"
#include "scene/game_state.h"
#include "servers/accounts.h"
#include "servers/commerce/payments.h"
#include "servers/game.h"
#include "social/mail/mail_data_center.h"
#include "staticdata/static_data_center.h"
#include "tests/commerce/paying.h"
#include "tests/host_calls.h"
#include "tests/instead.h"
#include "tests/touching.h"
#include "ui/ids.h"
#include "ui/purse.h"
#include "ui/red_points.h"

namespace {
struct Payments : PayingPlayer {};
}  // namespace

TEST_F(Payments, BringDiamondsVipPointsAndTheFirstGiftOnce) {
  auto diamonds = RoleDataCenter::Resources().diamond;
  auto gifts = [] {
    return RoleDataCenter::GetMoneyNum(ItemKinds::GoodieBag, StaticDataCenter::GetConstVO()->commerce.firstRecharge);
  };
  auto before = gifts();
  Buy(3);
  constexpr int ofTheLevel = 55;
  // The product's 980 and 160 make up the 1140 used below; the 55 come with the level that the
  // purchase brings.
  EXPECT_EQ(RoleDataCenter::Resources().diamond, diamonds + 980 + 160 + ofTheLevel);
  EXPECT_EQ(RoleDataCenter::Info().vipIntegral, 149);
  EXPECT_EQ(RoleDataCenter::Info().vipLv, 1);
  EXPECT_EQ(gifts(), before + 1);
  EXPECT_EQ(RedPointManager::eventDispatcher.GetData("FirstRechargeCanGet").Get<int64_t>(0), 0) << "it was given, nothing waits";
  Run(3);
  EXPECT_EQ(RoleDataCenter::Resources().diamond, diamonds + 1140 + ofTheLevel) << "an order is delivered once";
  Buy(1);
  // The gift belongs to the first purchase alone, so another product adds none.
  EXPECT_EQ(gifts(), before + 1);
}

TEST_F(Payments, ABestOfferThatWasMetLightsItsButtonUntilItsRewardIsTaken) {
  // Without any news the data falls back to 0, which counts as nothing waiting.
  auto waits = [] { return RedPointManager::eventDispatcher.GetData("BestSellCanGet").Get<int64_t>(0) > 0; };
  Main::startingCity();
  Buy(1);
  Run(3);  // the news are handed out one by one
  EXPECT_TRUE(waits());
  ChargeCGMessage::CG_Get_SeckillReward(true);
  Run(1);
  EXPECT_FALSE(waits());
}

TEST_F(Payments, TheRewardOfABestOfferComesByMailToWhoHasLeftItBehind) {
  auto mails = [&] {
    // The old list is thrown away first, so the count can only come from the answer to this
    // request.
    MailDataCenter::mails->mailList.reset();
    MailDataCenter::CheckMailList(true);
    Run(1);
    return std::ranges::count(*MailDataCenter::mails->mailList, "Mail_BestSell", [](auto& mail) { return mail->content; });
  };
  Buy(1);
  Run(1);
  EXPECT_EQ(mails(), 0);
  for (int day = 1; day <= 2; ++day) {
    // Both rounds move the servers' time on. The first brings the mail, and the second still finds
    // a single one: it isn't sent again.
    servers.SetTime(SystemDataCenter::Now() + day * 86'400'000ll);
    EXPECT_EQ(mails(), 1) << day;
  }
}

TEST_F(Payments, GiftsThatWaitMarkTheButtonThatLeadsToThem) {
  auto waits = [](const char* key) { return RedPointManager::HasServerPoints(key); };
  auto isAmongEvents = [](int64_t activity) {
    auto told = RedPointManager::eventDispatcher.GetData("OperationActivity");
    // The entry may hold no list yet, so its type is checked before it is read.
    return told.Has<RedPointInfos>(0) && std::ranges::count(*told.Get<RedPointInfos>(0), activity, &RedPointInfo::param1) > 0;
  };
  EXPECT_FALSE(waits("ChaosBelle") || waits("ThorPowerActivity"));
  Buy(1);
  EXPECT_TRUE(waits("ChaosBelle"));
  BellesCGMessage::CG_Get_Belles_Award(1);
  Run(0.5);
  EXPECT_FALSE(waits("ChaosBelle"));

  constexpr int thunder = 118, step = 1;
  // The button is kept by reference while the panel stays open, so the later check shows that the
  // open panel renews itself.
  auto& take = *OpenPanel(UIPanelDefine::UIThorPowerPanel)->Owner().Descendant("awardButton")->Get<Button>();
  Run(0.5);
  EXPECT_FALSE(take.interactable);
  // Enough for the first step of the event. Loading the role lets the client and its red points
  // catch up.
  servers.As(player, [] { Me().Get<RoleInfoBean>().fightpower = 5000; });
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  EXPECT_TRUE(waits("ThorPowerActivity"));
  EXPECT_TRUE(take.interactable) << "he needn't open it again";
  EXPECT_FALSE(isAmongEvents(thunder)) << "they don't show it";
  ActivityCGMessage::CG_Get_ActivityReward(thunder, step, 0);
  Run(0.5);
  EXPECT_FALSE(waits("ThorPowerActivity"));

  constexpr int welcomeOfHall = 171, privilegesOfHall = 174;
  servers.As(player, [] {
    Shared<Accounts>()->Find(&Account::id, Me().Get<Admission>().account)->device = "loginQQGame.py 1";
    // The account now counts as coming from the hall, and the fight power changes once more, from
    // 5000 to 5001, before the role is loaded again.
    Me().Get<RoleInfoBean>().fightpower = 5001;
  });
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  EXPECT_TRUE(isAmongEvents(welcomeOfHall));
  EXPECT_FALSE(isAmongEvents(privilegesOfHall)) << "they are only told, and nothing puts the dot out";
}

TEST_F(Payments, OnlyATesterNeedsNoShop) {
  // Replaces the login that the fixture has set. The client's wish to pay directly isn't enough by
  // itself: the first purchase brings nothing, and only after the server knows the tester does the
  // second one.
  RechargeManager::login = [] { return RechargeManager::Login{.server = address, .paysDirectly = true}; };
  auto diamonds = RoleDataCenter::Resources().diamond;
  auto buy = [&] {
    ChargeDataCenter::ChooseWayToCharge(ChargeDataCenter::GetChargeTemplateVOByStatus(1));
    Run(1);
  };
  buy();
  EXPECT_EQ(RoleDataCenter::Resources().diamond, diamonds);
  servers.As(player, [] { Me().Get<Tester>().isKnown = true; });
  buy();
  EXPECT_FALSE(manager->TryGetPanel(UIPanelDefine::RECHRGERESULTPANEL));
  // At least 60, since a purchase may bring more than its own diamonds; the VIP points are exact.
  EXPECT_GE(RoleDataCenter::Resources().diamond, diamonds + 60);
  EXPECT_EQ(RoleDataCenter::Info().vipIntegral, 9);
}

// On servers that don't give rewards automatically, the templates show these buttons.
TEST_F(Payments, RewardsAreClaimedByAButtonWhereTheServersRequireIt) {
  for (auto [id, button, request] : {std::tuple{UIPanelDefine::MonthCardPanel, "btnGetReward", "12001"},
                                     {UIPanelDefine::UIFirstRechargePanel, "btnGetGiftBag", "10602"}}) {
    auto* panel = OpenPanel(id);
    auto* shown = panel->Owner().Descendant(button);
    Run(0.5);
    EXPECT_FALSE(shown->ActiveSelf()) << "here they do";
    // A held request can be counted. One held after the touch means that the button has sent
    // exactly the request named in the table.
    servers.Fail(request, Fault::Hold);
    // Shown by hand, as a template for such servers would do it.
    shown->SetActive(true);
    Run(0.1);
    Touch(*this, Str("click ", id, "/", button, "\nseconds 0.5"));
    EXPECT_EQ(servers.Held(), 1) << button;
    servers.LetGo();
    manager->ClosePanel(id);
  }
}

TEST_F(Payments, OfOfficialBuildsGoThroughTheirVendor) {
  // Creating the platform below puts another shop in place, so the present one is kept and
  // restored at the end.
  auto shop = RechargeManager::shop;
  Instead branch(PlatformManager::roof::branchNumber, [] { return "ostrel_dalu_guanwang_android_zs001"; });
  Instead login(RoleDataCenter::shopHooks::roleLoaded, nullptr);  // the platform answers it from now on
  auto* main = SceneObject::Create("Main");
  PlatformManager::CreatePlatform(*main);
  HostCalls vendor("com.calderwyn.jieshen.JieShenPay", "Pay");
  auto diamonds = RoleDataCenter::Resources().diamond;
  ChargeDataCenter::ChooseWayToCharge(ChargeDataCenter::GetChargeTemplateVOByStatus(2));
  Touch(*this, "click City/JieShenPayPanel/OnPayMaiMaiClick\nseconds 1");
  auto told = HostCalls::last;
  // The size is made sure of first, because told[1] is read next.
  ASSERT_EQ(told.size(), 7);
  // The order's number isn't known in advance, so it is compared with itself here and looked up
  // among the orders below.
  EXPECT_EQ(told, (std::vector<std::string>{"1", told[1], "499", NorvikLocalization::Get("Charge_Diamonds_300"),
                                            address + "chargeJshy.py", "", ""}));
  EXPECT_TRUE(RechargeManager::FindOrder(MUtils::PraseInt(told[1], 0)));
  // The check at the head of the second round covers code 1: it must not have delivered anything.
  // Code 0 completes the purchase, which is checked after the loop.
  for (int code : {1, 0}) {
    EXPECT_EQ(RoleDataCenter::Resources().diamond, diamonds);
    main->Tell("OnJieShenCallback", Str(R"({"callbackType": "JieShenPay", "code": )", code, "}"));
    Run(1);
  }
  EXPECT_GE(RoleDataCenter::Resources().diamond, diamonds + 300);
  RechargeManager::shop = shop;
}

TEST_F(Payments, ACardRunsOnFromItsEndAndTheFirstOneIsSoldOnce) {
  using namespace ChargeDataCenter;
  auto first = GetOfferedCard(Card::Month);
  EXPECT_EQ(first->isMonthCard, EmMonthCardType::FirstMonthCardType);
  // An end of 0 stands for a card that doesn't run.
  EXPECT_EQ(CardEndOf(*first), 0);
  Buy(first->statusID);
  // Asked for again, because the offer changes once the first card is sold.
  auto general = GetOfferedCard(Card::Month);
  auto end = CardEndOf(*general);
  EXPECT_GT(end, 0) << "the first card still runs";
  EXPECT_EQ(general->isMonthCard, EmMonthCardType::GeneralMonthCardType);
  // In milliseconds a month is 2,592,000,000, too much for 32 bits, hence the 64-bit literal.
  constexpr int64_t month = 30 * 86'400'000ll;
  for (int renewed = 1; renewed <= 2; ++renewed) {
    Buy(general->statusID);
    // Each renewal is added to the end and not to the present moment, so no day that was paid for
    // is lost: two of them make 60 days more.
    EXPECT_EQ(CardEndOf(*general), end + renewed * month);
  }
}

TEST_F(Payments, ACardForEverCountsNoDays) {
  constexpr int monthCard = 4;
  auto card = ChargeDataCenter::GetChargeTemplateVOByStatus(monthCard);
  // The template is turned into a card for ever before the purchase, so that the panel shows it as
  // one.
  const_cast<ChargeTemplateVO&>(*card).isMonthCard = EmMonthCardType::ForeverCardType;
  Buy(monthCard);
  auto* panel = OpenPanel(UIPanelDefine::UIRechargePanel);
  Run(1);
  auto names = panel->Owner().AllBelow<Label>();
  auto name = std::ranges::find(names, NorvikLocalization::Get(card->nameLangId), &Label::text);
  // Must hold before the iterator is followed to the label's row and its countdown.
  ASSERT_NE(name, names.end());
  EXPECT_FALSE((*name)->Owner().Parent()->Descendant("countDownCtrl")->ActiveSelf());
}

TEST_F(Payments, ACardPaysForEachOfItsDaysAlsoWhenThePlayerWasAway) {
  constexpr int firstMonthCard = 11, monthCard = 4;
  constexpr int64_t day = 86'400'000, days = 60;
  Buy(firstMonthCard);
  Buy(monthCard);
  // Read after both purchases, so that their own diamonds don't count as daily ones.
  int64_t before = RoleDataCenter::Resources().diamond,
          daily = ChargeDataCenter::GetChargeTemplateVOByStatus(monthCard)->monthCardDailyGet;
  // The two cards run one after the other, 30 days each. Of the 70 days away, 60 are paid and the
  // last ten bring nothing.
  servers.SetTime(SystemDataCenter::Now() + 70 * day);
  // Looked up on the server, as the client hasn't been told about the days that passed.
  servers.As(player, [&] { EXPECT_EQ(Me().Get<RoleResBean>().diamond, before + days * daily); });
}

TEST_F(Payments, ACardIsRenewedOnceItRunsForLessThanItsTerm) {
  auto shown = [&] {
    auto* card = OpenPanel(UIPanelDefine::MonthCardPanel)->Owner().Descendant("monthcardCtrl25");
    // Joins the names of all that is visible, so comparing with a single name also proves that the
    // other two are hidden.
    std::string names;
    for (auto* name : {"btnBuy", "btnContinueBuy", "objAlreadyGetReward"})
      if (card->Descendant(name)->ActiveSelf()) names += name;
    manager->ClosePanel(UIPanelDefine::MonthCardPanel);
    return names;
  };
  constexpr int monthCard = 4;
  EXPECT_EQ(shown(), "btnBuy");
  Buy(monthCard);
  // After five seconds the card has a little less than its 30 days left, so it may be renewed. The
  // second purchase makes that almost 60, and the button goes.
  Run(5);
  EXPECT_EQ(shown(), "btnContinueBuy");
  Buy(monthCard);
  EXPECT_EQ(shown(), "objAlreadyGetReward");
}

TEST_F(Payments, TheGrowthFundPaysAtItsLevelsOnly) {
  LevelupfundCGMessage::CG_Show_LevelUpFund(true);
  Buy(10);
  EXPECT_TRUE(GrowthFundDataCenter::fund->IsActive);
  auto diamonds = RoleDataCenter::Resources().diamond;
  LevelupfundCGMessage::CG_Award_LevelUpFund(5, true);
  Run(0.5);
  EXPECT_EQ(RoleDataCenter::Resources().diamond, diamonds) << "the role is of level 1";
  // The level is raised on the server, which decides about the award, so the same request that
  // failed above now succeeds.
  servers.As(player, [] { Me().Get<RoleInfoBean>().lv = 5; });
  LevelupfundCGMessage::CG_Award_LevelUpFund(5, true);
  // Asked twice on purpose: 200 diamonds come, not 400.
  LevelupfundCGMessage::CG_Award_LevelUpFund(5, true);
  Run(0.5);
  EXPECT_EQ(RoleDataCenter::Resources().diamond, diamonds + 200) << "once";
  Buy(10);  // with what any purchase brings at this level
  // Taken only now, so that the other gifts of the purchase above stay out of the sum. The next
  // fund, bought at level 5, brings its 200 at once.
  diamonds = RoleDataCenter::Resources().diamond;
  Buy(10);
  EXPECT_EQ(RoleDataCenter::Resources().diamond, diamonds + 200) << "each fund pays, also one bought before the first was known";
  servers.As(player, [] { Me().Get<RoleInfoBean>().lv = 10; });
  LevelupfundCGMessage::CG_Show_LevelUpFund(true);
  Run(0.5);
  diamonds = RoleDataCenter::Resources().diamond;
  LevelupfundCGMessage::CG_Award_LevelUpFund(10, true);
  Run(0.5);
  // Three funds were bought by now, and one request collects the 300 of each: 900.
  EXPECT_EQ(RoleDataCenter::Resources().diamond, diamonds + 3 * 300);
}

TEST_F(Payments, TheGrowthFundIsSoldOnceItIsKnownWhetherThePlayerHasIt) {
  // Holds back the answer that tells about the fund. Until it comes the button must stay off, or a
  // player could buy what he already has.
  servers.Fail("11500", Fault::Hold);
  auto& buy = *OpenPanel(UIPanelDefine::UIGrowthFundPanel)->Owner().Descendant("buyBtn")->Get<Button>();
  Run(0.5);
  EXPECT_FALSE(buy.interactable);
  servers.LetGo();
  Run(0.5);
  EXPECT_TRUE(buy.interactable);
}

TEST_F(Payments, SigningInGoesOnFromDayToDay) {
  using namespace SignInLogic;
  SignInCGMessage::CG_Show_SignIn(true);
  Run(0.5);
  ASSERT_EQ(signInDataList->size(), 1);
  EXPECT_FALSE(IsTodaySignIned());
  // Despite its name this is the gold of the resources, which the sign-in pays.
  auto silver = RoleDataCenter::Resources().gold;
  SignInCGMessage::CG_SignIn(SignInTrack::SevenDays, true);
  SignInCGMessage::CG_SignIn(SignInTrack::SevenDays, true);
  Run(0.5);
  EXPECT_TRUE(IsTodaySignIned());
  // Two requests were sent, but only one day may be paid: 5000 and not 10000.
  EXPECT_EQ(RoleDataCenter::Resources().gold, silver + 5000) << "once a day";
  auto days = DaysOf(signInDataList->front());
  EXPECT_EQ(days[0].state, SignInState::Signed);
  // The first day is signed and the second is marked as the next, though it can't be signed before
  // tomorrow.
  EXPECT_TRUE(days[1].isNext);
}
