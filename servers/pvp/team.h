#pragma once
#include <cstdint>

// Whether there is a team of this id that others can still join.
bool CanBeJoined(int64_t team);
