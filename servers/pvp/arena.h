#pragma once
#include <cstdint>
#include <vector>

std::vector<int64_t>& RingOrder(int ring);  // the ranking of a league of the old arena: role keys, best first

// The present player's rank in the old arena. `ring`: the league; 0: he hasn't entered the arena yet.
struct ArenaStanding {
  int32_t ring = 0, rank = 0;
};
ArenaStanding StandingInArena();
