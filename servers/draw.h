#pragma once
#include "servers/game.h"

// Chooses an element at random. `weight` tells how likely each one is: Draw(rows, [](auto* row) { return row->weight; })
template <class List, class Weight>
auto Draw(const List& list, Weight weight) {
  int all = 0;
  for (auto&& one : list) all += weight(one);
  int at = GameServer::Roll(1, std::max(all, 1));
  for (auto&& one : list) {
    at -= weight(one);
    if (at <= 0) return one;
  }
  throw std::logic_error("there is nothing to draw from");
}
// Chooses an element at random. All are equally likely.
template <class List>
auto Draw(const List& list) {
  return Draw(list, [](auto&&) { return 1; });
}
