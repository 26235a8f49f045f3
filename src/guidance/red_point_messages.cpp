/*
 * Passes the server's red dots to the red point manager first, and then to team fighting as well,
 * but only if the player has opened that function.
 */
#include "guidance/red_point_messages.h"

#include "player/functions.h"
#include "pvp/team/team_fighting.h"
#include "staticdata/shared/function_ids.h"
#include "ui/red_points.h"

namespace RedpointGCHandler {
static void GC_Red_Point(const GC_Red_Point_Msg& msg) {
  RedPointManager::HandleRedPointMessage(msg);
  if (RoleDataCenter::IsFunctionOpened(Functions::TeamFighting))
    TeamFightingDataCenter::ReceiveTeamRedPointInfo(msg.redPointsList);
}
}  // namespace RedpointGCHandler

MESSAGES(RedpointGCMessage);
void RedpointGCMessage::CollectObservers() { On(RedpointGCHandler::GC_Red_Point); }
