#pragma once
#include <set>

#include "servers/player/bag.h"

// Puts a piece of equipment on a hero; 0: puts it back into the bag. Tells the client.
void Wear(EquipBagInfo& piece, int64_t heroKey);
// The silver spent on a piece's levels. It may be less than the table says, because luck gives additional levels.
int64_t& SilverIn(OwnedItems& owned, const EquipBagInfo& piece);
// For each piece the refining stages that were paid with a substitute item instead of a copy. Resetting the piece returns the
// substitute.
struct ReplacedCopies {
  std::map<int64_t, std::set<int32_t>> stages;
  bool Has(int64_t key, int32_t stage) const {
    auto own = stages.find(key);
    return own != stages.end() && own->second.contains(stage);
  }
};
void TellRefined(const OwnedItems& owned);  // sends the refining data of all pieces
