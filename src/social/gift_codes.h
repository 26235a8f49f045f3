/*
 * Declares the request that carries a gift code and the reply with its result.
 */
#pragma once
#include "net/messages.h"

struct GC_Draw_Cdk_Msg {
  static constexpr int16_t wireId = 10501;
  int32_t feedback = 0;
  int32_t cdkCode = 0;  // result code
  Extension extension;
};
class CdkCGMessage : CGMessage {
 public:
  static constexpr Request<10500, std::string> CG_Draw_Cdk{"cdk"};
};
