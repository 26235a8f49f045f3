#pragma once
#include "staticdata/table.h"

// What the game server's reply codes mean to the player. Success has no row.
struct ErrorTemplateVO {
  int errorCode = 0;
  std::string name;     // key of the text that the player sees
  std::string display;  // for the log
};
using ErrorTemplateVODataCenter = StaticTable<ErrorTemplateVO>;
