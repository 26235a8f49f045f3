#pragma once
#include <map>
#include <span>

#include "net/reward_data.h"
#include "player/equip_refine.h"
#include "staticdata/gear/items.h"
#include "staticdata/shared/reward.h"

// A player's bag.
struct OwnedItems {
  int64_t lastKey = 0;
  std::vector<ItemBagInfo> items, fragments;
  std::vector<EquipBagInfo> equips;
  std::map<int64_t, EquipRefineInfo> refined;  // by the piece's key
  std::map<int64_t, int64_t> levelSilver;      // silver spent on levels, by the piece's key; use SilverIn to read it

  ItemBagInfo& Item(int64_t key);  // these functions throw if there is none
  ItemBagInfo& Fragment(int64_t key);
  EquipBagInfo& Equip(int64_t key);
};

// What using an item does, if the gift table has no entry for it. By the item's type or id. The items have already been taken
// from the bag.
inline std::map<int, void (*)(const ItemTemplateVO& item, int count)> itemUses;

// Gives the present player rewards and shows them on his screen.
void GiveAndShow(const std::vector<RewardSlot>& rewards);
template <size_t N>
void GiveAndShow(const std::array<RewardSlot, N>& rewards) {
  GiveAndShow({rewards.begin(), rewards.end()});
}
bool PayAll(std::span<const RewardSlot> prices);  // pays all prices, or nothing if one can't be paid
RewardSlot Times(RewardSlot one, int64_t count);
void AddTo(std::vector<RewardSlot>& all, const RewardSlot& reward);     // adds the amount if the list already has the item
std::vector<RewardData> Shown(const std::vector<RewardSlot>& rewards);  // in the form that messages use
RewardSlot SlotOf(const RewardData& told);                              // the reverse of Shown

// Called when a piece of the present player has changed.
void TellEquip(UpdateKind kind, const EquipBagInfo& piece);
void Remove(OwnedItems& owned, const EquipBagInfo& piece);  // also removes what belongs to the piece
