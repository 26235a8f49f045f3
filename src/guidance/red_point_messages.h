#pragma once
#include "net/messages.h"
#include "ui/red_points.h"

class RedpointCGMessage : CGMessage {
 public:
  static Asked CG_Red_Point(bool needWait);
};
