#pragma once
#include "net/messages.h"

// Saves the player's progress in the guide.
class GuideProgressCGMessage : CGMessage {
 public:
  // `step` is a group, `detailedStep` a step in it.
  static constexpr Request<12200, int32_t, int32_t> CG_Sync_Newguide{"step", "detailedStep"};
  // The same for a group that an event opened.
  static constexpr Request<12210, int32_t, int32_t> CG_Eventguide{"step", "detailedStep"};
};
