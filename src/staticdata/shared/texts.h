#pragma once
#include "staticdata/table.h"

// What the game server's reply codes mean to the player. Success has no row.
struct ErrorTemplateVO {
  int errorCode = 0;
  TextKey name;
  std::string display;  // for the log
};
using ErrorTemplateVODataCenter = StaticTable<ErrorTemplateVO>;

// A question of the settings' help page.
struct HelpTemplateVO {
  int ID = 0;
  // The answer's paragraphs, divided by |, each a name, a text key, an order, a type and a texture, divided by &. The last three
  // may be missing. The paragraph of the highest order comes first.
  std::string HelpTitle;
};
using HelpTemplateVODataCenter = StaticTable<HelpTemplateVO>;

// What a friend request says. The ids run from 1 to the number of rows, so that one can be drawn.
struct FriendApplyMsgTemplateVO {
  int ID = 0;
  TextKey msgKey;
  std::string msg;
};
using FriendApplyMsgTemplateVODataCenter = StaticTable<FriendApplyMsgTemplateVO>;

// A broadcast of the server. A row stands for several that differ in parameter1 and lie at the ids above it; StaticDataCenter
// makes them from otherid.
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

// The server's mails bring their texts along.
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

// The authors' own texts. Players read those of the language files.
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
