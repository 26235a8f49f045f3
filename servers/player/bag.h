#pragma once
#include "player/bag_records.h"
#include "staticdata/shared/reward.h"

// What the server keeps of a player's bag.
struct OwnedItems {
  int64_t lastKey = 0;
  std::vector<ItemBagInfo> items, fragments;
  std::vector<EquipBagInfo> equips;

  ItemBagInfo& Item(int64_t key);  // these throw when there is none
  ItemBagInfo& Fragment(int64_t key);
  EquipBagInfo& Equip(int64_t key);
};

// After a piece of the player who asks has changed.
void TellEquip(UpdateKind kind, const EquipBagInfo& piece);
