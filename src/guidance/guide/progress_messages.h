#pragma once
#include "net/messages.h"

// Saves how far the guide has come.
class GuideProgressCGMessage : CGMessage {
 public:
  static Asked CG_Sync_Newguide(int32_t step, int32_t detailedStep, bool needWait);  // a group and its step
  static Asked CG_Eventguide(int32_t step, int32_t detailedStep, bool needWait);     // of a group that an event opened
};
