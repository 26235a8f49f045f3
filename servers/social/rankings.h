#pragma once
#include "player/rankings.h"
#include "servers/game.h"
#include "staticdata/shared/social.h"

// Features tell what they rank their players by, unless it can be seen from the heroes: how far somebody has come in the tower.
void SetRankScore(Player& player, ERankingType type, int64_t score);
std::vector<RankInfo> RankListOf(ERankingType type);  // everybody who has a place

// Puts those with the most first, and writes its place into each record.
template <class Records, class Measure, class Place>
void RankBy(Records& records, Measure measure, Place place) {
  std::ranges::stable_sort(records, std::greater<>(), measure);
  for (int16_t next = 0; auto& one : records) one.*place = ++next;
}
