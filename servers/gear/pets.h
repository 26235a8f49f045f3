#pragma once
#include "player/role_records.h"
#include "servers/game.h"
#include "staticdata/gear/pets.h"

struct OwnedPet {
  int32_t id = 1;
  int32_t wishes = 0;
  int64_t wishedAt = 0;
  std::set<int32_t> dresses;
  int32_t dress = 0;
  const PetTemplateVO& Row() const;
  int64_t Power() const;
  RolePet Seen() const { return {.petId = id, .dressId = dress, .battleValue = Power()}; }
};

RolePet PetOf(Player& player);  // the pet as other players see it; empty before the function is open
