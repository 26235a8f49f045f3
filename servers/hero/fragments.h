#pragma once
#include <cstdint>

int32_t FragmentCount(int32_t id);  // that the player who asks owns
