#pragma once
#include "gear/other_hero.h"
#include "servers/hero/heroes.h"
#include "staticdata/battle/growth.h"
#include "staticdata/gear/equipment.h"
#include "staticdata/shared/attributes.h"

// What gear adds to a hero.
void Add(HeroWorth& worth, EmHeroAttributes attribute, int value);
void AddShare(HeroWorth& worth, EmHeroAttributes attribute, int share);  // in hundredths of a percent
// The level of a master that a hero has reached, by the least that it wears. The client is told of a change.
void FollowMaster(int32_t& reached, EquipMasterType master, int lowest);
// After something that heroes wear has changed: those whose worth is another are told.
void TellWhoGained(OwnedHeroes& heroes);
// Takes it off a hero who begins anew, by the features that keep it.
inline std::vector<void (*)(int64_t heroKey)> takesOff;
// Puts on the best of it that no other hero wears, likewise.
inline std::vector<void (*)(int64_t heroKey)> wearsBest;
// What of it others see at a hero, by the features that keep it.
inline std::vector<void (*)(Player& owner, int64_t hero, GC_Requset_Hero_Data_Msg& seen)> heroLooks;
std::vector<HeroEquipInfo> GearOf(Player& owner, int64_t hero);  // in short
