#pragma once
#include "engine/hook.h"

namespace RoleDataCenter {
inline Hook<void()> functionsListed;  // the server has told which functions are open, all of them
}
