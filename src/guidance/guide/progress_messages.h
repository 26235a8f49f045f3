#pragma once
#include "net/messages.h"

// Saves how far the guide has come.
class GuideProgressCGMessage : CGMessage {
 public:
  static constexpr Request<12200, int32_t, int32_t> CG_Sync_Newguide{"step", "detailedStep"};  // a group and its step
  static constexpr Request<12210, int32_t, int32_t> CG_Eventguide{"step", "detailedStep"};     // of a group that an event opened
};
