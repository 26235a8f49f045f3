#pragma once
#include "net/messages.h"

class RedpointCGMessage : CGMessage {
 public:
  static void CG_Red_Point(bool needWait);
};
