#pragma once
#include <set>

#include "core/per_player.h"
#include "net/asked.h"

namespace HeroDataCenter {
// Heroes who begin anew, and so come with a lower level than they had.
struct HeroRebirth {
  Asked asked;
  std::set<int64_t> keys;
  bool Has(int64_t key) const { return keys.contains(key) && !asked.WasRefused(); }
};
extern PerPlayer<HeroRebirth> rebirth;  // the last one that was asked for
}  // namespace HeroDataCenter
