#pragma once
#include "servers/hero/heroes.h"
#include "staticdata/battle/growth.h"
#include "staticdata/shared/attributes.h"

// What gear adds to a hero.
void Add(HeroAttrs& worth, EmHeroAttributes attribute, int value);
void AddShare(HeroAttrs& worth, EmHeroAttributes attribute, int share);  // in hundredths of a percent
// After something that heroes wear has changed: those whose worth is another are told.
void TellWhoGained(OwnedHeroes& heroes);
