/*
 * Plays the sign-in tracks over several days: the panel's tips and grid, the reward sent by mail,
 * and the heroes given away. Days pass by running the clock between calls of
 * SignInLogic::SignedIn, and the effect is read from the client's sign-in, mail and hero data. The
 * last test only reads tables and the new player's heroes.
 */
#include "commerce/sign_in/sign_in_logic.h"

#include "city/ids.h"
#include "core/localization.h"
#include "hero/hero_bag.h"
#include "hero/hero_data_center.h"
#include "hero/hero_sharing.h"
#include "servers/commerce/payments.h"
#include "servers/game.h"
#include "social/mail/mail_data_center.h"
#include "staticdata/battle/campaign.h"
#include "staticdata/commerce/daily_rewards.h"
#include "tests/playing_screens.h"
#include "tests/touching.h"
#include "ui/buttons.h"
#include "ui/ids.h"
#include "ui/super_grid.h"

TEST_F(PlayingScreens, ALockedLuxuryDaySaysWhichPurchaseUnlocksIt) {
  using enum SignInTrack;
  auto& panel = OpenPanel(UIPanelDefine::SignInPanel)->Owner();
  Run(0.5);
  servers.As(player, [] {
    // Hands the client a prepared state, so no days have to be played to reach a locked luxury
    // track on day 2.
    Reply(GC_Show_SignIn_Msg{
        .signInList = {{.type = Month, .progress = 4}, {.type = Luxury, .progress = 2, .status = SignInState::NeedsPurchase}}});
  });
  Run(0.5);
  auto* tip = panel.Descendant("myItemTipPanel");
  auto* recharge = panel.Descendant("rechargeBtn")->Get<UIButton3>();
  // Cells count from 0: cell 1 is day 2, where the luxury track stands, so a purchase is offered.
  // Cell 3, clicked later, is day 4 and still ahead.
  Touch(*this, "click City/SignInPanel/tabs/1\nseconds 1\nclick City/SignInPanel/thirtyDaysGrid/1/signInBtn\nseconds 0.5");
  EXPECT_TRUE(tip->Active() && recharge->isEnabled());
  Touch(*this, "tap 0,-500\nseconds 0.5");
  EXPECT_FALSE(tip->Active());
  Touch(*this, "click City/SignInPanel/thirtyDaysGrid/3/awardGrid\nseconds 0.5");
  EXPECT_TRUE(tip->Active() && !recharge->isEnabled()) << "its day hasn't come";
}

TEST_F(PlayingScreens, NoArrowPromisesMoreThanTheWholeWeek) {
  auto& panel = OpenPanel(UIPanelDefine::SignInPanel)->Owner();
  Run(1);
  auto* days = panel.Descendant("sevenDays");
  EXPECT_EQ(days->GetBelow<UISuperGrid>()->Count(), 7);
  EXPECT_FALSE(days->Descendant("goesOn")->Active());
}

TEST_F(PlayingScreens, AnUnlockedLuxuryRewardThatWasntTakenComesByMail) {
  // Copies the list on each call, so it shows the state after the latest answer.
  auto tracks = [] { return *SignInLogic::signInDataList; };
  SignInCGMessage::CG_Show_SignIn(true);
  for (int day = 0; day < 8; ++day) {
    // Days 0 to 6 fill the week; the eighth sign-in is the first of the month. The clock moves
    // only after the first seven, so the month's sign-in and the purchase below fall on the same
    // day.
    SignInLogic::SignedIn(day < 7 ? SignInTrack::SevenDays : SignInTrack::Month);
    Run(0.5);
    if (day < 7) Playing::Run(86400, 3600);
  }
  SignInCGMessage::CG_Show_SignIn(true);
  Run(0.5);
  ASSERT_EQ(tracks().size(), 2);
  servers.As(player, [] {
    // Runs what a payment for product 1 sets off, without placing an order.
    for (auto* also : whenPaid) also(*ProductOf(1));
  });
  SignInCGMessage::CG_Show_SignIn(true);
  Run(0.5);
  EXPECT_EQ(tracks()[1].status, SignInState::CanSign);
  // The expected count after each of two nights: the reward comes by mail once and isn't sent
  // again on the second.
  for (int mails : {1, 1}) {
    Playing::Run(86400, 3600);
    EmailCGMessage::CG_Get_EmailList(true);
    Run(0.5);
    EXPECT_EQ(
        std::ranges::count(MailDataCenter::mails->mailList.value(), "Function_SignIn", [](auto& mail) { return mail->title; }),
        mails);
  }
}

TEST_F(PlayingScreens, SharingTheHeroOfAWeekOfSigningInNamesTheSignIn) {
  SignInCGMessage::CG_Show_SignIn(true);
  for (int day = 0; day < 7; ++day) {
    SignInLogic::SignedIn(SignInTrack::SevenDays);
    Run(0.5);
    // Six nights lie between seven sign-ins, so the sharing happens on the seventh day itself.
    if (day < 6) Playing::Run(86400, 3600);
  }
  auto last = Days7CheckinsTemplateVODataCenter::GetTemplateVO(7)->rewards[0];
  ASSERT_EQ(last.kind, ItemKinds::Hero);
  auto hero = HeroDataCenter::GetHeroDataByHeroId(last.id);
  ASSERT_TRUE(hero);
  SystemDataCenter::ShareHero(hero->heroServerData->key, true);
  Touch(*this, "expect City/UITalkPanel " + NorvikLocalization::Get("SIGNINADD_HEROORFRAGMENT"));
}

TEST_F(PlayingScreens, HeroesForTheFirstStarsAndTheFirstWeekAreNewToThePlayer) {
  // A multiset, so that a hero given twice, within one table or by both, has a count above 1 and
  // fails.
  std::multiset<int> coming;
  auto look = [&](auto& rewards) {
    for (auto& reward : rewards)
      if (reward.kind == ItemKinds::Hero) coming.insert(reward.id);
  };
  for (auto* day : Days7CheckinsTemplateVODataCenter::Rows()) look(day->rewards);
  for (auto* stars : BattleStarRewardTemplateVODataCenter::Rows()) look(stars->starGift);
  for (int hero : coming) EXPECT_TRUE(coming.count(hero) == 1 && !RoleDataCenter::CheckHeroIsOwend(hero)) << hero;
}
