#pragma once
#include "pve/elegy/elegy_messages.h"

// The player's progress in the lost battle hymn.
struct HymnProgress {
  int32_t now = 0;  // the outpost that he has to win next; 0: not calculated yet
  std::vector<ElegyHistoryBean> won;
  int32_t Now();
  bool Has(int32_t outpost) const;
};
