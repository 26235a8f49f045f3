#pragma once
#include "core/per_player.h"
#include "ui/item_info.h"

// How many of each of their hero fragments the player has put on the altar.
namespace RetrieveDataCenter {
inline PerPlayer<std::map<int, int>> chooseSplitList;  // by their id

inline void AddToSplitList(int fragmentId, int count) { (*chooseSplitList)[fragmentId] = count; }
inline void DeleteFromSplitListById(int fragmentId) { chooseSplitList->erase(fragmentId); }
inline int GetCountFromSplitListById(int fragmentId) {
  auto chosen = chooseSplitList->find(fragmentId);
  return chosen == chooseSplitList->end() ? 0 : chosen->second;
}
inline void ReleaseSplitList() { chooseSplitList->clear(); }
}  // namespace RetrieveDataCenter
