#pragma once
#include <optional>

#include "core/per_player.h"
#include "net/messages.h"
#include "net/reward_data.h"

// The player's mailbox as the server last sent it. Reading, taking attachments and deleting are requests to the server.

struct Email {
  enum Status { NON_READ = 1, READED, USED_REWARD };  // USED_REWARD: the attachments were taken
  enum StatusType { DELETE, ADD };
  int64_t key = 0;
  std::string title;  // the key of a text with placeholders, like `content`
  std::vector<std::string> titleParamList;
  std::string content;
  std::vector<std::string> contentParamList;  // for the placeholders: plain texts or keys of texts, some with a $ before them
  int64_t createtime = 0;
  int32_t status = NON_READ;
  int32_t statusType = ADD;  // whether an update adds, changes or removes the mail
  int64_t battleinfoid = 0;  // id of a duel whose replay can be watched; 0: none
  std::vector<RewardData> rewardDataList;
  Extension extension;
};

struct GC_Get_Email_List_Msg {
  static constexpr int16_t wireId = 10901;
  int32_t feedback = 0;
  std::vector<Ptr<Email>> getEmailList;
  Extension extension;
};
struct GC_UpDate_Email_List_Msg {
  static constexpr int16_t wireId = 10902;
  int32_t feedback = 0;
  std::vector<Ptr<Email>> updateEmailList;
  Extension extension;
};
struct GC_Read_Email_Msg {
  static constexpr int16_t wireId = 10904;
  int32_t feedback = 0;
  int64_t key = 0;
  Extension extension;
};
struct GC_Receive_Annex_Msg {
  static constexpr int16_t wireId = 10906;
  int32_t feedback = 0;
  int64_t key = 0;
  std::vector<Ptr<RewardData>> rewardDataList;
  Extension extension;
};
struct GC_Receive_All_Annex_Msg {
  static constexpr int16_t wireId = 10910;
  int32_t feedback = 0;
  Extension extension;
};

// Replies that bring nothing but their result code.
using GC_Delete_Email_Msg = BareReply<10908>;

class EmailCGMessage : CGMessage {
 public:
  static constexpr Request<10900> CG_Get_EmailList{};
  static constexpr Request<10903, int64_t> CG_Read_Email{"key"};
  static constexpr Request<10905, int64_t> CG_Receive_Annex{"key"};
  static constexpr Request<10907> CG_Delete_Email{};  // the server decides which mails it deletes
  static constexpr Request<10909> CG_Receive_All_Annex{};
};

namespace MailDataCenter {
struct Mails {
  std::optional<std::vector<Ptr<Email>>> mailList;  // sorted by status, then by date with the newest first
};
extern PerPlayer<Mails> mails;
Asked CheckMailList(bool showLoadingFlower);  // a GET_MAIL_LIST event follows, once the server has told the list
}  // namespace MailDataCenter
