#pragma once
#include "hero/hero_records.h"

// Finds the fates of a hero that are complete with what the player owns. They make the hero stronger.
void FindFates(HeroAttributeBean& hero);
