#pragma once
#include "player/role_records.h"

// The level that others see. A player may hide his.
inline int32_t SeenVip(const RoleInfoBean& role) { return role.vipSwitch == 1 ? 0 : role.vipLv; }
