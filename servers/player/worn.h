#pragma once
#include "servers/player/bag.h"

// Gives a piece of equipment to a hero, or puts it back into the bag: 0. The client is told.
void Wear(EquipBagInfo& piece, int64_t heroKey);
void TellRefined(const OwnedItems& owned);  // all that refining has made of the pieces
