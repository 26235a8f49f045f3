#pragma once
#include "gear/other_hero.h"
#include "servers/hero/heroes.h"
#include "staticdata/battle/growth.h"
#include "staticdata/gear/equipment.h"
#include "staticdata/shared/attributes.h"

// Bonuses that equipment gives a hero.
void Add(HeroWorth& worth, EmHeroAttributes attribute, int value);
void AddShare(HeroWorth& worth, EmHeroAttributes attribute, int share);  // `share`: hundredths of a percent
// The equipment master that a hero has reached, which depends on the lowest level of his equipment. Sends a change to the client.
void FollowMaster(int32_t& reached, EquipMasterType master, int lowest);
// Called when heroes' equipment has changed. Sends the heroes whose attributes are different now.
void TellWhoGained(OwnedHeroes& heroes);
// Functions that take one kind of equipment off a hero. Each feature adds its own.
inline std::vector<void (*)(int64_t heroKey)> takesOff;
// Functions that put the best free equipment of one kind on a hero. Each feature adds its own.
inline std::vector<void (*)(int64_t heroKey)> wearsBest;
// Functions that show a hero's equipment of one kind to other players. Each feature adds its own.
inline std::vector<void (*)(Player& owner, int64_t hero, GC_Requset_Hero_Data_Msg& seen)> heroLooks;
std::vector<HeroEquipInfo> GearOf(Player& owner, int64_t hero);  // a short form for lists
