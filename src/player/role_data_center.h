#pragma once
#include "core/per_player.h"
#include "player/role_records.h"

// The player's own role, as the game server last told it. Every feature reads it here; only the replies' handlers write it.
namespace RoleDataCenter {
struct RoleState {
  GC_Loading_Role_Msg roleInfoData;
};
inline PerPlayer<RoleState> role;

inline const RoleInfoBean& Info() { return role->roleInfoData.roleInfoBean; }
inline const RoleResBean& Resources() { return role->roleInfoData.roleResBean; }
inline const RoleWarBean& War() { return role->roleInfoData.roleWarBean; }

void SetRoleInfo(GC_Loading_Role_Msg message);
}  // namespace RoleDataCenter
