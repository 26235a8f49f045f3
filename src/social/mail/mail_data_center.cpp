/*
 * Keeps the player's mailbox in step with the server. Replies change the stored list and then
 * raise an event on the data bus, from which screens redraw. Until a full list has arrived,
 * updates and status changes are dropped, since that list will contain them.
 */
#include "social/mail/mail_data_center.h"

#include "core/notices.h"
#include "net/data_bus.h"
#include "player/functions.h"
#include "social/mail/ids.h"
#include "staticdata/shared/function_ids.h"

PerPlayer<MailDataCenter::Mails> MailDataCenter::mails;

WHEN_OPENED(Functions::Mail, MailDataCenter::CheckMailList(true));

// The list must exist, as it is dereferenced unchecked. The comparison swaps the two dates, so
// lower statuses come first and newer mails lead within a status: unread from 200, unread from
// 100, read from 300.
static void Publish(DataType type) {
  auto& list = *MailDataCenter::mails->mailList;
  std::stable_sort(list.begin(), list.end(),
                   [](auto& a, auto& b) { return std::pair(a->status, b->createtime) < std::pair(b->status, a->createtime); });
  DynamicDataCenter::ReceiveData(type);
}
Asked MailDataCenter::CheckMailList(bool showLoadingFlower) {
  // With a stored list no request is sent and the event is published from inside this call, so
  // callers must follow it beforehand.
  if (!mails->mailList) return EmailCGMessage::CG_Get_EmailList(showLoadingFlower);
  Publish(EmDataType::GET_MAIL_LIST);
  return {};
}

namespace EmailGCHandler {
using MailDataCenter::mails;
// The list is not sorted again, so a mail that was just read keeps its place until the next
// Publish.
static void SetStatus(int64_t key, Email::Status status) {
  if (!mails->mailList) return;
  for (auto& mail : *mails->mailList)
    if (mail->key == key) mail->status = status;
}

static void GC_Get_Email_List(const GC_Get_Email_List_Msg& msg) {
  mails->mailList = msg.getEmailList;
  Publish(EmDataType::GET_MAIL_LIST);
}
static void GC_UpDate_Email_List(const GC_UpDate_Email_List_Msg& msg) {
  if (!mails->mailList) return;  // the whole list will be requested
  auto& list = *mails->mailList;
  for (auto& told : msg.updateEmailList) {
    if (told->statusType != Email::DELETE && told->statusType != Email::ADD) continue;
    // Removing the key first lets ADD replace a mail that is already listed instead of doubling
    // it.
    std::erase_if(list, [&](auto& mail) { return mail->key == told->key; });
    if (told->statusType == Email::ADD) list.push_back(told);
  }
  Publish(EmDataType::UPDATE_MAIL_LIST);
}
static void GC_Read_Email(const Ptr<GC_Read_Email_Msg>& msg) {
  SetStatus(msg->key, Email::READED);
  DynamicDataCenter::ReceiveData(EmDataType::CHECK_MAIL, msg);
}
static void GC_Receive_Annex(const Ptr<GC_Receive_Annex_Msg>& msg) {
  SetStatus(msg->key, Email::USED_REWARD);
  DynamicDataCenter::ReceiveData(EmDataType::CHECK_ANNEX, msg);
}
static void GC_Receive_All_Annex(GC_Receive_All_Annex_Msg) {
  MUtils::ShowNoticeWithoutCancel("mail_get_all_tips");
  mails->mailList.reset();  // the screen requests the list again
}
}  // namespace EmailGCHandler

MESSAGES(EmailGCMessage);
void EmailGCMessage::CollectObservers() {
  On(EmailGCHandler::GC_Get_Email_List);
  On(EmailGCHandler::GC_UpDate_Email_List);
  On(EmailGCHandler::GC_Read_Email);
  On(EmailGCHandler::GC_Receive_Annex);
  On<GC_Delete_Email_Msg>();  // an update names the deleted mails
  On(EmailGCHandler::GC_Receive_All_Annex);
}
