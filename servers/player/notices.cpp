#include "player/horns.h"
#include "servers/game.h"

// Notices that all players see from time to time.
namespace {
struct Notices {
  std::vector<Broadcast> all;
};
}  // namespace

ON(BroadcastCGMessage::CG_Get_SystemBroadcastList, Shared<Notices> notices) {
  GC_Get_SystemBroadcastList_Msg pool;
  for (auto& notice : notices->all) pool.systemBroadcastList.push_back(Make<Broadcast>(notice));
  Reply(pool);
}
