#pragma once
#include "player/rankings.h"
#include "servers/game.h"
#include "staticdata/shared/social.h"

// Sets a player's score in a ranking. Features use it for scores that can't be calculated from the heroes, such as the progress
// in the tower.
void SetRankScore(Player& player, ERankingType type, int64_t score);
std::vector<RankInfo> RankListOf(ERankingType type);  // all players with a place

// Sorts the records, highest first, and writes the place into each of them.
template <class Records, class Measure, class Place>
void RankBy(Records& records, Measure measure, Place place) {
  std::ranges::stable_sort(records, std::greater<>(), measure);
  for (int16_t next = 0; auto& one : records) one.*place = ++next;
}
