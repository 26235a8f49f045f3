#pragma once
#include "engine/hook.h"
#include "player/role_records.h"

// As lists of players show the player himself.
inline Hook<RolePet()> ownPet;
// The beast souls that he carries; 0: none at that place.
inline Hook<std::array<int32_t, 5>()> ownPetSouls;
