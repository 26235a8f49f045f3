#pragma once
#include <map>
#include <span>

#include "net/reward_data.h"
#include "player/equip_refine.h"
#include "staticdata/gear/items.h"
#include "staticdata/shared/reward.h"

// What the server keeps of a player's bag.
struct OwnedItems {
  int64_t lastKey = 0;
  std::vector<ItemBagInfo> items, fragments;
  std::vector<EquipBagInfo> equips;
  std::map<int64_t, EquipRefineInfo> refined;  // by the piece's key
  std::map<int64_t, int64_t> levelSilver;      // the same; SilverIn tells it

  ItemBagInfo& Item(int64_t key);  // these throw when there is none
  ItemBagInfo& Fragment(int64_t key);
  EquipBagInfo& Equip(int64_t key);
};

// What using items of a type, or those with an id, does, where the gift table has nothing. They have been taken by then.
inline std::map<int, void (*)(const ItemTemplateVO& item, int count)> itemUses;

// What the player is given before his eyes.
void GiveAndShow(const std::vector<RewardSlot>& rewards);
template <size_t N>
void GiveAndShow(const std::array<RewardSlot, N>& rewards) {
  GiveAndShow({rewards.begin(), rewards.end()});
}
bool PayAll(std::span<const RewardSlot> prices);  // or nothing of it
RewardSlot Times(RewardSlot one, int64_t count);
void AddTo(std::vector<RewardSlot>& all, const RewardSlot& reward);     // one entry for each thing, wherever it comes from
std::vector<RewardData> Shown(const std::vector<RewardSlot>& rewards);  // as messages tell them,
RewardSlot SlotOf(const RewardData& told);                              // and back

// After a piece of the player who asks has changed.
void TellEquip(UpdateKind kind, const EquipBagInfo& piece);
void Remove(OwnedItems& owned, const EquipBagInfo& piece);  // with all that was put into it
