#pragma once
#include "staticdata/table.h"

// The text for a reply code of the game server. Successful replies have no row.
struct ErrorTemplateVO {
  int errorCode = 0;
  TextKey name;
  std::string display;  // only for the log
};
using ErrorTemplateVODataCenter = StaticTable<ErrorTemplateVO>;

// A question on the settings' help page.
struct HelpTemplateVO {
  int ID = 0;
  // The paragraphs of the answer, separated by |. The parts of a paragraph are separated by &: name, text key, sorting number,
  // type and texture. The last three are optional. Higher sorting numbers come first.
  std::string HelpTitle;
};
using HelpTemplateVODataCenter = StaticTable<HelpTemplateVO>;

// A text for a friend request. One is chosen at random, so the ids must run from 1 without gaps.
struct FriendApplyMsgTemplateVO {
  int ID = 0;
  TextKey msgKey;
  std::string msg;
};
using FriendApplyMsgTemplateVODataCenter = StaticTable<FriendApplyMsgTemplateVO>;

// A notice that the server sends to all players. Some rows stand for several notices that differ only in parameter1 and have the
// following ids; StaticDataCenter creates those from otherid.
struct messageTemplateVO {
  int ID = 0;
  int theTrigger = 0;
  int parameter1 = 0, parameter2 = 0, parameter3 = 0, parameter4 = 0;
  std::string message, messageTriggerID;
  int priority = 0;
  int vip = 0;
  int isCommonPool = 0;
  int startVip = 0, endVip = 0;
  std::vector<std::string> otherid;
};
using messageTemplateVODataCenter = StaticTable<messageTemplateVO>;

struct mesCountTemplateVO {
  int ID = 0;
  int vipLevel = 0;
  int count = 0;
};
using mesCountTemplateVODataCenter = StaticTable<mesCountTemplateVO>;

// Not used by the client: the server's mails contain their texts.
struct MailTemplateVO {
  int ID = 0;
  std::string title, text;
};
using MailTemplateVODataCenter = StaticTable<MailTemplateVO>;

struct keyWord {
  int id = 0;
  std::string word;
};
using keyWordDataCenter = StaticTable<keyWord>;

// The original texts of the authors. The game shows those of the language files.
struct LocalizationTemplateVO {
  int key = 0;
  std::string value, remarks;
};
using LocalizationTemplateVODataCenter = StaticTable<LocalizationTemplateVO>;
struct LocalizationoneTemplateVO {
  int key = 0;
  std::string value, remarks;
};
using LocalizationoneTemplateVODataCenter = StaticTable<LocalizationoneTemplateVO>;
