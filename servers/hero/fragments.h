#pragma once
#include <cstdint>

int32_t FragmentCount(int32_t id);  // of the present player
