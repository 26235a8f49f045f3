#pragma once
#include <cstdint>

#include "core/per_player.h"

// Whom the next team room is about, when it isn't the player's own team.
inline PerPlayer<int64_t> foundTeamId;
