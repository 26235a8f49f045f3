#pragma once
#include <set>

#include "core/per_player.h"
#include "net/asked.h"

namespace HeroDataCenter {
// Heroes that the player returns to their first state. The server then sends them with a lower level.
struct HeroRebirth {
  Asked asked;
  std::set<int64_t> keys;
  bool Has(int64_t key) const { return keys.contains(key) && !asked.WasRefused(); }
};
extern PerPlayer<HeroRebirth> rebirth;  // the last request
}  // namespace HeroDataCenter
