#pragma once
#include "servers/player/bag.h"

// Gives a piece of equipment to a hero, or puts it back into the bag: 0. The client is told.
void Wear(EquipBagInfo& piece, int64_t heroKey);
// What a piece's levels have cost: less than the table says when luck brought some of them.
int64_t& SilverIn(OwnedItems& owned, const EquipBagInfo& piece);
void TellRefined(const OwnedItems& owned);  // all that refining has made of the pieces
