#pragma once
#include <algorithm>
#include <functional>

#include "net/wire.h"

// What an update of the server says of a record: that it was added, changed or removed.
enum class UpdateKind : int32_t { Deleted, Added, Changed };

// Applies an update to the records that are held; `key` is the member, or a function of the record, that tells them apart. The
// record itself is changed, so all that hold it see the change:
//   for (auto& stack : message.updateHeroFragmentList)
//     MergeUpdate(stacks, stack.statusType, HeroDebrisData(stack), &HeroDebrisData::key);
template <class T>
void MergeUpdate(std::vector<Ptr<T>>& held, UpdateKind kind, T told, auto key) {
  auto at = std::find_if(held.begin(), held.end(), [&](auto& one) { return std::invoke(key, *one) == std::invoke(key, told); });
  if (at != held.end())
    kind == UpdateKind::Deleted ? void(held.erase(at)) : void(** at = std::move(told));
  else if (kind == UpdateKind::Added)
    held.push_back(Make<T>(std::move(told)));
}
