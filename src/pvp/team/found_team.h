#pragma once
#include <cstdint>

#include "core/per_player.h"

// The team that the next opened room shows, if it isn't the player's own; 0: none.
inline PerPlayer<int64_t> foundTeamId;
