#pragma once
#include <string>

#include "engine/hook.h"

// Tells the player why a function isn't open: when it opens, or that it is closed for a while.
inline Hook<std::string(int functionID)> whyClosed;
