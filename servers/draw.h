#pragma once
#include "servers/game.h"

// One of a list, the heavier the more often: Draw(rows, [](auto* row) { return row->weight; })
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
// Any of them.
template <class List>
auto Draw(const List& list) {
  return Draw(list, [](auto&&) { return 1; });
}
