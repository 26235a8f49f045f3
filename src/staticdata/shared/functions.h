#pragma once
#include "staticdata/shared/function_ids.h"
#include "staticdata/table.h"

// A function of the game, which opens at some point of the player's progress. The server decides which functions are open; the
// conditions here are only shown to the player.
struct NewFunctionTemplateVO {
  int ID = 0;
  std::string functionName;
  int openVIP = 0;
  int openWave = 0;
  int openWaveType = 0;  // 1: opens when the wave is cleared, else when it is reached
  int openLv = 0;
  int isPrompt = 0;  // 1: the game announces that it has opened
  int picture = 0;
  TextKey desID;
  TextKey clickTips;  // shown when the player taps the closed function
  int banList = 0;    // 1: listed among the coming functions when the player reaches a new level
  TextKey functionNameLang;
  int functionShowLv = 0;  // from this level on the button is visible, even if the function is closed
  // The city announces this function as the next one while the player's level or highest wave lies in one of these ranges
  // (without the end).
  int promptLv = 0, promptCloseLv = 0;
  TextKey prompt;
  int promptWave = 0, promptCloseWave = 0;
  int auditServiceSwitch = 0;
};
using NewFunctionTemplateVODataCenter = StaticTable<NewFunctionTemplateVO>;

// How the game presents a function that has opened. For functions without a row the guide shows a tip.
struct NewFunctionOpenTemplateVO {
  int ID = 0;
  TextKey functionNameLang;
  std::string functionName;
  TextKey function;  // what the function is good for
  int pictureID = 0;
  int icon = 0;
  std::string functionEffect;
};
using NewFunctionOpenTemplateVODataCenter = StaticTable<NewFunctionOpenTemplateVO>;

// An activity without an end. It runs as soon as the server has switched its function on.
struct FunctionTemplateVO {
  int FunctionID = 0;
  int TypeID = 0;         // type of the activity
  int statusID = 0;       // number of the template's view that shows it
  std::string pictureID;  // pictures, separated by |
  TextKey ActivityName;   // with "_02" added, the key of its name in the list of limited activities
  std::string langActivityName1, chActivityName1, langActivityName2;
  TextKey langActivityName3;  // text of the notice
  std::string chActivityName2;
};
using FunctionTemplateVODataCenter = StaticTable<FunctionTemplateVO>;
