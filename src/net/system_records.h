#pragma once
#include "net/wire.h"

// What the game server says of the connection itself.

// The requests that it has received.
struct GC_Aync_Request_Msg {
  int32_t feedback = 0;
  std::vector<int16_t> requestIdList;
  Extension extension;
};
struct GC_System_Time_Msg {
  int32_t feedback = 0;
  int64_t time = 0;           // ms since 1970
  int64_t countDownTime = 0;  // ms from there to the next refresh of everything daily
  std::string timeZone;       // +08:00
  Extension extension;        // begins, when there is one, with a number above 0 on servers that were several
};
// The numbers by which bodies are scrambled from now on; the extension is the key.
struct GC_Key_Msg {
  int32_t feedback = 0;
  uint8_t b1 = 0;
  int32_t pq = 0;
  int32_t e = 0;
  int32_t d = 0;
  Extension extension;
};
struct GC_Sys_Exit_Msg {
  int32_t feedback = 0;
  Extension extension;
};
struct GC_Client_SwitchLanguage_Msg {
  int32_t feedback = 0;
  int32_t languageType = 0;
  Extension extension;
};
