#pragma once
#include <cstdint>
#include <vector>

const std::vector<int64_t>& RingOrder(int ring);  // who fights in a ring of the old arena, by their keys, the best first
