#pragma once
#include "engine/ui/widgets.h"

// Gives a list at least so many items: first those of its template, then copies of `cell`, which itself stays hidden. Its grid,
// if it has one, lays them out anew.
template <class T>
void ProvideItems(std::vector<Handle<T>>& items, SceneObject& list, const Handle<T>& cell, int count) {
  if (items.empty())
    for (auto& child : list.Children())
      if (auto* item = child->Get<T>(); item && item != cell) items.emplace_back(item);
  if (cell) cell->Owner().SetActive(false);
  const SceneObject* from = cell ? &cell->Owner() : items.empty() ? nullptr : &items[0]->Owner();
  while (from && static_cast<int>(items.size()) < count) items.emplace_back(from->Clone(&list)->template Get<T>());
  if (auto* grid = list.Get<Grid>()) grid->dirty = true;
}
