#pragma once
#include "staticdata/shared/function_ids.h"
#include "staticdata/table.h"

// A part of the game that opens as the player comes on. The server says which are open; the conditions here are for telling.
struct NewFunctionTemplateVO {
  int ID = 0;
  std::string functionName;
  int openVIP = 0;
  int openWave = 0;
  int openWaveType = 0;  // 1: opens when the wave is cleared, else when it is reached
  int openLv = 0;
  int isPrompt = 0;  // 1: its opening is announced
  int picture = 0;
  TextKey desID;
  TextKey clickTips;  // what a tap says while it is closed
  int banList = 0;    // 1: the level-up view names it among those to come
  TextKey functionNameLang;
  int functionShowLv = 0;  // from here on its button shows, open or not
  // While the player's level or highest wave lies in one of these windows (the end excluded), the city shows what comes next.
  int promptLv = 0, promptCloseLv = 0;
  TextKey prompt;
  int promptWave = 0, promptCloseWave = 0;
  int auditServiceSwitch = 0;
};
using NewFunctionTemplateVODataCenter = StaticTable<NewFunctionTemplateVO>;

// How the opening of a function is celebrated. Those without a row get a tip of the guide.
struct NewFunctionOpenTemplateVO {
  int ID = 0;
  TextKey functionNameLang;
  std::string functionName;
  TextKey function;  // what it is good for
  int pictureID = 0;
  int icon = 0;
  std::string functionEffect;
};
using NewFunctionOpenTemplateVODataCenter = StaticTable<NewFunctionOpenTemplateVO>;

// An activity that is always there once the server switches its function on.
struct FunctionTemplateVO {
  int FunctionID = 0;
  int TypeID = 0;         // the activity's type
  int statusID = 0;       // the template view that shows it
  std::string pictureID;  // images, divided by |
  TextKey ActivityName;   // with "_02" behind it, the name in the list of limited activities
  std::string langActivityName1, chActivityName1, langActivityName2;
  TextKey langActivityName3;  // the notice
  std::string chActivityName2;
};
using FunctionTemplateVODataCenter = StaticTable<FunctionTemplateVO>;
