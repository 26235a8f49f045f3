#pragma once
#include "net/messages.h"
#include "ui/red_points.h"

class RedpointCGMessage : CGMessage {
 public:
  static void CG_Red_Point(bool needWait);
};

namespace RedpointGCHandler {
// Team fights count their draws in the points of their own type; they install this.
inline void (*tellTeamFighting)(const std::vector<RedPointInfo>& points) = [](auto&) {
  NotBuiltYet("TeamFightingDataCenter.ReceiveTeamRedPointInfo");
};
}  // namespace RedpointGCHandler
