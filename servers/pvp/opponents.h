#pragma once
#include "servers/pvp/duel.h"

struct ArenaRobot;

// Who can be fought in the arenas: players, by their ids, and those whom the server has made up. Their keys lie beyond.
constexpr int64_t firstRobot = 1'000'000;
constexpr int64_t RingRobot(int ring, int id) { return firstRobot + ring * 10'000 + id; }  // of an arena level, 12 to 14
constexpr int64_t SeasonRobot(int id) { return RingRobot(15, id); }
Duelist DuelistOf(int64_t key);  // throws when there is none
