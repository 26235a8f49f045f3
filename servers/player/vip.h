#pragma once
#include "player/role_records.h"

// The VIP level that other players see. A player can hide it.
inline int32_t SeenVip(const RoleInfoBean& role) { return role.vipSwitch == 1 ? 0 : role.vipLv; }
