#pragma once
#include <set>

#include "servers/player/bag.h"

// Gives a piece of equipment to a hero, or puts it back into the bag: 0. The client is told.
void Wear(EquipBagInfo& piece, int64_t heroKey);
// What a piece's levels have cost: less than the table says when luck brought some of them.
int64_t& SilverIn(OwnedItems& owned, const EquipBagInfo& piece);
// By the piece's key the stages that it has reached without a copy, with what serves in its place: that comes back.
struct ReplacedCopies {
  std::map<int64_t, std::set<int32_t>> stages;
  bool Has(int64_t key, int32_t stage) const {
    auto own = stages.find(key);
    return own != stages.end() && own->second.contains(stage);
  }
};
void TellRefined(const OwnedItems& owned);  // all that refining has made of the pieces
