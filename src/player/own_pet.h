#pragma once
#include "engine/hook.h"
#include "player/role_records.h"

// As lists of players show the player himself.
inline Hook<RolePet()> ownPet;
