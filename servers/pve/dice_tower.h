#pragma once
#include <cstdint>

int32_t FloorsClimbed();  // of the dice tower, by the player who asks
