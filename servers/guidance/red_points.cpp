/*
 * Keeps the red dots that are lit for a player; sends the whole list at login and on request, and
 * otherwise a single dot when it changes.
 */
#include "servers/guidance/red_points.h"
#include "guidance/red_point_messages.h"

#include "servers/game.h"
#include "servers/promises.h"

COMES_UNASKED(GC_Red_Point_Msg);

namespace {
struct RedPoints {
  std::vector<RedPointInfo> lit;
};
void Tell(const RedPoints& points) { Reply(GC_Red_Point_Msg{.redPointsList = points.lit}); }
}  // namespace

AT_LOGIN(RedPoints& points) { Tell(points); }
ON(RedpointCGMessage::CG_Red_Point, RedPoints& points) {
  for (auto look : timedRedPoints) look();
  Tell(points);
}

void SetRedPoint(int type, bool lit, int64_t param1) {
  auto& points = Me().Get<RedPoints>().lit;
  RedPointInfo point{.type = type, .isLight = lit, .param1 = param1};
  // The old entry goes in either case, so a dot can't be listed twice, and `was` tells whether it
  // was lit.
  bool was = std::erase_if(points, [&](auto& one) { return one.type == type && one.Params() == point.Params(); }) > 0;
  if (lit) points.push_back(point);
  if (was == lit) return;
  Reply(GC_Red_Point_Msg{.redPointsList = {point}});
}
