#pragma once
#include "engine/hook.h"

namespace RoleGCHandler {
inline Hook<void()> lineupChanged;  // the arena's, by the server
}
