#pragma once
#include <cstdint>

// Whether the team exists and has a free place.
bool CanBeJoined(int64_t team);
