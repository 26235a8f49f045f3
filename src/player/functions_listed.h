#pragma once
#include "engine/hook.h"

namespace RoleDataCenter {
inline Hook<void()> functionsListed;  // called when the server has sent the list of all open functions
}
