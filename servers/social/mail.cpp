/*
 * Stores each player's mails, tells the client about new and removed ones, and hands out their
 * rewards. New mail passes through SendMail, which sets the key and time; SendPay and SendWon
 * first merge it with a similar unread mail. A mail's status decides the rest: USED_REWARD means
 * that its rewards were taken, and a mail can be deleted once it isn't unread and HasAnnex is
 * false.
 */
#include "servers/social/mail.h"
#include "social/mail/mail_data_center.h"

#include "servers/guidance/red_points.h"
#include "servers/player/bag.h"
#include "servers/promises.h"

COMES_UNASKED(GC_UpDate_Email_List_Msg);

// The players' mailboxes.

namespace {
constexpr int alreadyReceived = -7, nothingToDelete = -10908, noGifts = -10910;
struct Mailbox {
  // Counts up and isn't lowered when mails are deleted, so a key isn't used twice in one mailbox.
  int64_t lastKey = 0;
  std::vector<Email> mails;

  Email& At(int64_t key) {
    auto found = std::find_if(mails.begin(), mails.end(), [&](auto& mail) { return mail.key == key; });
    return found == mails.end() ? throw BadData("no such mail") : *found;
  }
};
bool HasAnnex(const Email& mail) { return mail.status != Email::USED_REWARD && !mail.rewardDataList.empty(); }
// The reward list stays in the mail for display, so the status alone prevents a second payment. It
// also makes an unread mail count as read.
void TakeAnnex(Email& mail) {
  for (auto& reward : mail.rewardDataList) Give(SlotOf(reward));
  mail.status = Email::USED_REWARD;
}
template <class Message>
Message With(std::vector<Ptr<Email>> Message::*list, const std::vector<Email>& mails) {
  Message message;
  for (auto& mail : mails) (message.*list).push_back(Make<Email>(mail));
  return message;
}
}  // namespace

void SendMail(Player& to, Email mail) {
  auto& box = to.Get<Mailbox>();
  mail.key = ++box.lastKey;
  if (mail.createtime == 0) mail.createtime = Now();
  box.mails.push_back(mail);
  to.Send(With(&GC_UpDate_Email_List_Msg::updateEmailList, {mail}));
}
// Replaces a similar unread mail with a new one that holds the rewards of both, so that frequent
// payments don't fill the mailbox. A mail that was read is left alone.
static void SendTogether(Player& to, Email mail, const std::function<bool(const Email& waiting)>& isAlike) {
  auto& mails = to.Get<Mailbox>().mails;
  auto last = std::ranges::find_if(mails, [&](auto& one) {
    return one.title == mail.title && one.content == mail.content && one.status == Email::NON_READ && isAlike(one);
  });
  if (last != mails.end()) {
    Rewards both;
    for (auto* rewards : {&last->rewardDataList, &mail.rewardDataList})
      for (auto& reward : *rewards) both.AddItem(reward.rewardKind, reward.rewardId, reward.rewardCount);
    mail.rewardDataList = both;
    // The client is told to remove the old mail while `last` is still valid; erase ends that. The
    // merged mail then gets a new key from SendMail.
    last->statusType = Email::DELETE;
    to.Send(With(&GC_UpDate_Email_List_Msg::updateEmailList, {*last}));
    mails.erase(last);
  }
  SendMail(to, std::move(mail));
}
// Merges even if the parameters of the text differ. The merged mail shows those of the newer one.
void SendPay(Player& to, Email mail) {
  SendTogether(to, std::move(mail), [](auto&) { return true; });
}
void SendWon(Player& to, Email mail) {
  // Copied first, because `mail` is moved away in the call while the comparison still needs its
  // parameters.
  auto names = mail.contentParamList;
  SendTogether(to, std::move(mail), [&](auto& waiting) { return waiting.contentParamList == names; });
}
void SendLeft(Player& to, const std::string& title, const std::vector<RewardSlot>& left) {
  if (!left.empty()) SendPay(to, {.title = title, .content = "Mail_Left", .rewardDataList = Shown(left)});
}

// Initial mails get the time of the player's first login.
AT_LOGIN(Mailbox& box) {
  for (auto& mail : box.mails)
    if (mail.createtime == 0) mail.createtime = Now();
}
CHANGED(Mailbox& box) {
  constexpr int hasNew = 5;
  SetRedPoint(hasNew, std::any_of(box.mails.begin(), box.mails.end(), [](auto& mail) { return mail.status == Email::NON_READ; }));
}

ON(EmailCGMessage::CG_Get_EmailList, Mailbox& box) { Reply(With(&GC_Get_Email_List_Msg::getEmailList, box.mails)); }
ON(EmailCGMessage::CG_Read_Email, Mailbox& box, int64_t key) {
  auto& mail = box.At(key);
  // Only an unread mail changes. If USED_REWARD were set back to READED, the rewards could be
  // taken again.
  if (mail.status == Email::NON_READ) mail.status = Email::READED;
  Reply(GC_Read_Email_Msg{.key = key});
}
ON(EmailCGMessage::CG_Receive_Annex, Mailbox& box, int64_t key) {
  auto& mail = box.At(key);
  if (!HasAnnex(mail)) return Reply(GC_Receive_Annex_Msg{.feedback = alreadyReceived});
  TakeAnnex(mail);
  GC_Receive_Annex_Msg taken{.key = key};
  for (auto& reward : mail.rewardDataList) taken.rewardDataList.push_back(Make<RewardData>(reward));
  Reply(taken);
}
// Deletes all mails that were read and have no reward left.
ON(EmailCGMessage::CG_Delete_Email, Mailbox& box) {
  std::vector<Email> gone;
  for (auto& mail : box.mails)
    if (mail.status != Email::NON_READ && !HasAnnex(mail)) {
      // Copies are kept for the message to the client, because the originals are erased before it
      // is sent. Both conditions must stay the same, or the client would show other mails than the
      // box holds.
      gone.push_back(mail);
      gone.back().statusType = Email::DELETE;
    }
  if (gone.empty()) return Reply(GC_Delete_Email_Msg{nothingToDelete});
  std::erase_if(box.mails, [](auto& mail) { return mail.status != Email::NON_READ && !HasAnnex(mail); });
  Reply(GC_Delete_Email_Msg());
  Reply(With(&GC_UpDate_Email_List_Msg::updateEmailList, gone));
}
ON(EmailCGMessage::CG_Receive_All_Annex, Mailbox& box) {
  // Answers with an error code if there is nothing to take. Otherwise mails without rewards are
  // passed over and keep their status, so an unread one stays unread.
  if (std::ranges::none_of(box.mails, HasAnnex)) return Reply(GC_Receive_All_Annex_Msg{.feedback = noGifts});
  for (auto& mail : box.mails)
    if (HasAnnex(mail)) TakeAnnex(mail);
  Reply(GC_Receive_All_Annex_Msg());
}
