#pragma once
#include "gear/ornament/ornament_data_center.h"
#include "servers/game.h"

// A player's ornaments.
struct OwnedOrnaments {
  int64_t lastKey = 0;
  std::vector<OrnamentsInfo> ornaments;
  std::vector<OrnamentsChipInfo> chips;

  OrnamentsInfo& Find(int64_t key);  // throws if there is none
};
void TellOrnament(UpdateKind kind, const OrnamentsInfo& ornament);
