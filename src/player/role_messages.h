#pragma once
#include "net/messages.h"

class RoleCGMessage : CGMessage {
 public:
  static void CG_Loading_Role(bool needWait);
};

namespace RoleGCHandler {
// The game server lets the player in; the start-up installs what follows.
inline void (*EnterGame)() = [] {};
}  // namespace RoleGCHandler
