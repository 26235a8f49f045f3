/*
 * Reads, empties and deletes mail through the panel and the client's messages, with new mail sent
 * from the server's side. The label of the panel counts the unread out of all, and diamonds show
 * whether a gift was paid. New mail reaches an open panel only after an update of the role, and
 * the counts in the first test build on each other from step to step.
 */
#include "servers/social/mail.h"
#include "core/localization.h"
#include "core/players_words.h"
#include "player/role_data_center.h"
#include "tests/playing_screens.h"
#include "tests/touching.h"
#include "ui/ids.h"

using MailDataCenter::mails;

TEST_F(PlayingScreens, MailBringsItsGiftsOnceAndGoesWhenItIsDoneWith) {
  int diamonds = RoleDataCenter::Resources().diamond;
  auto* panel = OpenPanel(UIPanelDefine::MailPanel);
  Run(1);
  auto* count = panel->Owner().Descendant("mailNum")->Get<Label>();
  EXPECT_EQ(count->text, "2/3") << "the first mail opens by itself, and is read then";

  auto* content = panel->Owner().Descendant("contentview");
  content->Tell("OnAnnexClick");
  // Pressed twice before the server can answer; the 100 diamonds may come only once.
  content->Tell("OnAnnexClick");
  Run(1);
  EXPECT_EQ(RoleDataCenter::Resources().diamond, diamonds + 100);

  servers.As(player, [] {
    SendMail(Me(), {.title = "Mail_Road_Title", .content = "Mail_Road"});
    SendMail(Me(), {.title = "Mail_Gift_Title", .rewardDataList = {{ItemKinds::Diamond, 0, 5}}});
  });
  RoleCGMessage::CG_Update_Role(true);
  Run(1);
  // Three mails were there and two came. All but the one that is open are unread, which makes 4 of
  // 5.
  EXPECT_EQ(mails->mailList->size(), 5);
  EXPECT_EQ(count->text, "4/5") << "new mail doesn't take the place of what the player reads";
  panel->Owner().GetBelow<UISuperGrid>()->Cells().at(1)->Call("OnCheckClick");
  Run(0.5);
  EXPECT_EQ(count->text, "3/5") << "a row's own button marks it as read";
  // The mail whose gift was taken has nothing left to do and therefore comes last.
  EXPECT_EQ(mails->mailList->back()->status, Email::USED_REWARD) << "they are sorted by what is left to do";

  EmailCGMessage::CG_Delete_Email(true);
  Run(1);
  for (auto& mail : *mails->mailList) EXPECT_NE(mail->status, Email::USED_REWARD);
  EmailCGMessage::CG_Receive_All_Annex(true);
  Run(1);
  // Just 5 more than before: the second mail's gift is paid, and the first one's 100 are not paid
  // again.
  EXPECT_EQ(RoleDataCenter::Resources().diamond, diamonds + 105);
}

TEST_F(PlayingScreens, MailThatWasRefusedComesByItself) {
  // Without a list the panel has to ask. It is refused, stays open and must get the mail by asking
  // again within the 6 s.
  mails->mailList.reset();
  servers.Refuse(1);
  auto* panel = OpenPanel(UIPanelDefine::MailPanel);
  Run(1);
  servers.Refuse(0);
  Run(6);
  EXPECT_GT(panel->Owner().GetBelow<UISuperGrid>()->Count(), 0);
}

TEST_F(PlayingScreens, MailNamesPlayersAsTheyAreCalled) {
  servers.As(player, [] {
    // A dollar sign at the front marks a key to be translated, but only if there is a text for it:
    // "$RankLess" is replaced, while "$tefan" stays a name.
    SendMail(Me(),
             {.title = "Mail_Gift_Title", .content = "{0}, {1}, {2}", .contentParamList = {"[b]$am", "$tefan", "$RankLess"}});
  });
  auto* panel = OpenPanel(UIPanelDefine::MailPanel);
  Run(1);
  Touch(*this, "click City/MailPanel/mailItemGrid/0");
  auto words = panel->Owner().Descendant("contentview")->Descendant("content")->Get<Label>()->text;
  // Literal keeps the "[b]" as letters of the name, so that the label doesn't take it for a sign
  // to print in bold.
  EXPECT_EQ(words, MUtils::Literal("[b]$am, $tefan, ") + NorvikLocalization::Get("RankLess"));
}
