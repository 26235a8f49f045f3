/*
 * Plays the worship panel and the ballot panel inside it. Each worship brings gold and one draw, a
 * draw leaves a record, and ranked draws are paid by mail when the day is over. The requests are
 * answered with a delay, so each step needs a Run before its result can be read.
 */
#include "player/role_data_center.h"
#include "social/mail/mail_data_center.h"
#include "social/worship/impress_panel.h"
#include "tests/next_login.h"
#include "tests/playing_screens.h"
#include "ui/ids.h"

TEST_F(PlayingScreens, WorshipBringsGoldAndASticksPrizeComesByMail) {
  auto gold = RoleDataCenter::Resources().gold;
  auto* panel = Open<ImpressPanel>(UIPanelDefine::ImpressPanel);
  Run(0.5);
  EXPECT_EQ(panel->lblImpressGetGold->text, "5000");
  panel->OnImpressClicked();
  Run(0.5);
  EXPECT_EQ(RoleDataCenter::Resources().gold, gold + 5000);
  EXPECT_EQ(panel->lblImpressCostDiamond->text, "10");

  panel->OnImpressClicked();
  Run(0.5);
  panel->OnBallotClicked();
  Run(0.5);
  auto* ballots = panel->panelImpressBallot.Get();
  ballots->OnBallotClicked();
  // The second click comes while the first draw is still under way. It must not start another,
  // which is why one record is expected after two clicks.
  ballots->OnBallotClicked();
  Run(2);
  EXPECT_TRUE(ballots->resultPanel->ActiveSelf());
  EXPECT_EQ(ballots->gridCQRecords->Count(), 1);
  ballots->OnBallotClicked();
  Run(0.5);
  EXPECT_EQ(ballots->gridCQRecords->Count(), 1) << "the cup waits until the sticks are put away";
  ballots->Ballot();
  Run(0.5);
  EXPECT_EQ(ballots->gridCQRecords->Count(), 2) << "and these come without it";
  EXPECT_FALSE(ballots->btnDrawAgain->Owner().ActiveSelf()) << "that was the last";

  auto& side = *ballots->rankEffect;
  // The side list starts outside the panel. A click moves it left by its own width, so its place
  // is kept first to compare with.
  float away = side.impressRankAndRewardList->position.x;
  side.OnBtnClicked();
  Run(1);
  EXPECT_EQ(side.impressRankAndRewardList->position.x, away - side.listWidth);
  EXPECT_EQ(ballots->ObjCQList->gridLeaders->Count(), 4) << "others draw too";
  int best = 0;
  // The comparison is made before the addition, so a draw adds 1 if it has a rank and 0 if not.
  // With two records the sum lies between 0 and 2, and as many mails must come.
  for (int i = 0; i < 2; ++i) best += ballots->gridCQRecords->GetBaseData<BallotBeanItemData>(i).data.rank != 0;

  Playing::Run(24 * 3600, 600);
  ImpressCGMessage::CG_Show_Ranks(true);
  MailDataCenter::CheckMailList(true);
  Run(1);
  auto won = std::ranges::count(*MailDataCenter::mails->mailList, "Mail_Ballot", [](auto& mail) { return mail->content; });
  EXPECT_EQ(won, best) << "each of the player's that was among them";
}

TEST_F(PlayingScreens, WorshipWaitsUntilItsPriceIsKnown) {
  // Holds the answer with the price back, so that the panel can be seen in the time before it is
  // known.
  servers.Fail("11400", Fault::Hold);
  auto* panel = Open<ImpressPanel>(UIPanelDefine::ImpressPanel);
  Run(0.5);
  EXPECT_FALSE(panel->btnImpressNormal->Active());
  servers.LetGo();
  Run(0.5);
  EXPECT_TRUE(panel->btnImpressNormal->Active());
}

TEST_F(PlayingScreens, ADrawThatWasClosedEarlyDoesntAppearInTheNextOne) {
  auto* panel = Open<ImpressPanel>(UIPanelDefine::ImpressPanel);
  auto worship = [&] {
    panel->OnImpressClicked();
    Run(0.5);
  };
  Run(0.5);
  worship();
  worship();
  panel->OnBallotClicked();
  Run(0.5);
  auto* ballots = panel->panelImpressBallot.Get();
  ballots->OnBallotClicked();
  Run(0.5);
  // Closed half a second after the draw began, before its result is shown. The draw still counts
  // on the server, so its record remains, but the result must not open later on.
  panel->CloseBallotPanel();
  worship();
  panel->OnBallotClicked();
  Run(2);
  EXPECT_FALSE(ballots->resultPanel->ActiveSelf());
  EXPECT_EQ(ballots->gridCQRecords->Count(), 1);
  // Two worships and one draw leave 1, and the third worship makes it 2. Both panels have to show
  // the same number.
  EXPECT_EQ(ballots->lblTodayCanChouQianTimes->text, panel->lblTodayCanChouQianTimes->text) << "two, with the new one";
}

TEST_F(PlayingScreens, SticksThatTheServerOnceRefusedToCountCanBeDrawn) {
  auto* panel = Open<ImpressPanel>(UIPanelDefine::ImpressPanel);
  Run(0.5);
  panel->OnImpressClicked();
  Run(0.5);
  // Opening the ballot panel asks for the number of sticks, and this request fails. The 6 seconds
  // below give the client time to ask again by itself, since the panel isn't opened anew.
  servers.Refuse(1);
  panel->OnBallotClicked();
  Run(1);
  servers.Refuse(0);
  Run(6);
  panel->panelImpressBallot->OnBallotClicked();
  Run(2);
  EXPECT_EQ(panel->panelImpressBallot->gridCQRecords->Count(), 1);
}

TEST_F(PlayingScreens, TheSticksOfYesterdayAreGoneInTheMorning) {
  auto* panel = Open<ImpressPanel>(UIPanelDefine::ImpressPanel);
  Run(0.5);
  panel->OnImpressClicked();
  Run(0.5);
  panel->OnBallotClicked();
  Run(0.5);
  auto* ballots = panel->panelImpressBallot.Get();
  // The button has to be there today, or its absence tomorrow would prove nothing.
  ASSERT_TRUE(ballots->btnCQ->Owner().ActiveSelf());
  manager->ClosePanel(UIPanelDefine::ImpressPanel);
  Playing::Run(24 * 3600, 600);
  LogInAgain(*this);
  Open<ImpressPanel>(UIPanelDefine::ImpressPanel);
  Run(0.5);
  panel->OnBallotClicked();
  Run(0.5);
  EXPECT_FALSE(ballots->btnCQ->Owner().ActiveSelf());
  // Goes past the hidden button straight to the server, which has to refuse the draw on its own
  // account.
  auto draw = ImpressCGMessage::CG_Ballot(1);
  Run(1);
  EXPECT_TRUE(draw.WasRefused()) << "whoever drew one in that moment hears why there is none";
}
