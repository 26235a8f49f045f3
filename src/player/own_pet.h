#pragma once
#include "engine/hook.h"
#include "player/role_records.h"

// The player's own pet, as lists of players show it.
inline Hook<RolePet()> ownPet;
// Ids of the player's installed beast souls; 0: an empty place.
inline Hook<std::array<int32_t, 5>()> ownPetSouls;
