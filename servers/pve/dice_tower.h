#pragma once
#include <cstdint>

int32_t FloorsClimbed();  // floors of the dice tower that the present player has won
