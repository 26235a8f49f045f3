#pragma once
#include "gear/ornament/ornament_data_center.h"
#include "servers/game.h"

// What the server keeps of a player's ornaments.
struct OwnedOrnaments {
  int64_t lastKey = 0;
  std::vector<OrnamentsInfo> ornaments;
  std::vector<OrnamentsChipInfo> chips;

  OrnamentsInfo& Find(int64_t key);  // throws when there is none
};
void TellOrnament(UpdateKind kind, const OrnamentsInfo& ornament);
