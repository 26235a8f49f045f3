#pragma once
#include <cstdint>
#include <vector>

std::vector<int64_t>& RingOrder(int ring);  // who fights in a ring of the old arena, by their keys, the best first

// Where the player who asks stands in the old arena; ring 0: he hasn't been there yet.
struct ArenaStanding {
  int32_t ring = 0, rank = 0;
};
ArenaStanding StandingInArena();
