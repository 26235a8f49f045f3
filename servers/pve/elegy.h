#pragma once
#include "pve/elegy/elegy_messages.h"

// How far a player has come with the lost battle hymn.
struct HymnProgress {
  int32_t now = 0;  // the outpost to win next; 0 until it was asked for
  std::vector<ElegyHistoryBean> won;
  int32_t Now();
  bool Has(int32_t outpost) const;
};
