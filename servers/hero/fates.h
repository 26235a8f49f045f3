#pragma once
#include "hero/hero_records.h"

// Finds the fates of a hero that are complete. They make the hero stronger.
void FindFates(HeroAttributeBean& hero);
