#pragma once
#include "engine/hook.h"

namespace RoleGCHandler {
inline Hook<void()> lineupChanged;  // called when the server has changed the line-up for the arena
}
