#pragma once
#include <string>

#include "engine/hook.h"

// What the player reads of a function that isn't open: when it will be, or that it is closed for a while.
inline Hook<std::string(int functionID)> whyClosed;
