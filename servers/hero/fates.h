#pragma once
#include "hero/hero_records.h"

// Those that are complete with what the player has; the hero is the stronger for them.
void FindFates(HeroAttributeBean& hero);
